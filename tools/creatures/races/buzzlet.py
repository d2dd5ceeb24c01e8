from creature import Creature
from pieces import *


# It hums through this, and knows what others think of it.
def horn(x, y, flip=1):
    def at(shape):
        return put(shape, x, y, flip, 1)

    return part("Tail", x, y, "Body",
        area("c11", at("-50,40! -30,-20 20,-70 40,-140 30,-200 -30,-240! 60,-290 160,-290 240,-240! 170,-200 150,-130 120,-30 60,50 0,90!"),
            mark("#ffffff40", at("40,-60 70,-140 60,-210 96,-210 100,-130 70,-40")), shade=16),
        area("c11", at("-40,-244 0,-300 100,-330 210,-296 250,-236 180,-200 100,-190 20,-202"),
            mark("c3", at("0,-246 40,-284 106,-296 180,-274 206,-240 150,-220 100,-214 46,-222")), shade=8))


def wing(name, x, y, turn):
    return part(name, x, y, "Body",
        area("c1", put("0,0 -40,-60 -34,-140 10,-180 56,-140 56,-60", x, y, 1, 1, turn), mark("#ffffff80", put("4,-40 -14,-90 6,-140 30,-100", x, y, 1, 1, turn)), shade=10),
        line(5, put("6,-20 10,-80 6,-130", x, y, 1, 1, turn)))


def foot(name, x, far=False):
    return part(name, x, 560, "Figure", area("c3", move("-26,-50! 26,-50! 30,10 16,30 -20,30 -34,14", x, 600), shade=8, far=.2 if far else 0))


def feeler(name, x, flip):
    return part(name, x, 160, "Head", line(11, put("0,10 10,-50 56,-90", x, 160, flip, 1)), area("c11", disc(x + flip * 64, 62, 25), shade=8))


def view(behind):
    mood = dict(open=.72, slant=-.05, iris="#b03fc0", dark="#2a0e3a", glint="#ffc8ff", brow=.9)
    return [
        [] if behind else horn(540, 480),
        foot("ArmRight", 300, True),
        foot("LegRight", 450, True),
        wing("WingRight", 400, 400, 34),
        part("Body", 400, 590, "Figure",
            area("c9", "230,480 270,390 380,350 500,370 580,440 590,520 520,590 390,604 270,580", mark("c3", "360,330! 410,330! 440,470 410,620! 350,620! 380,470", "480,340! 530,360! 550,480 510,620! 460,620! 500,480"),
                shade=28, gloss="400,380 460,380 520,404 460,398")),
        foot("LegLeft", 500),
        foot("LegMiddle", 400),
        foot("ArmLeft", 290),
        wing("WingLeft", 370, 410, 10) if not behind else wing("WingLeft", 420, 410, 60),
        feeler("EarRight", 300, 1),
        feeler("EarLeft", 200, -1),
        part("Head", 270, 420, "Body",
            area("c9", "94,300 116,190 250,134 384,190 406,300 360,400 250,434 140,400",
                mark("c3", put("0,-1! .87,-.5! .87,.5! 0,1! -.87,.5! -.87,-.5!", 260, 270, 56)) if behind else
                mark("c3", "210,110! 290,110! 270,176 250,200 230,176") + mark("c1", "120,370 170,340 250,350 330,340 380,370 340,440 160,440"),
                shade=28, gloss="118,270 138,210 190,172 160,214 140,276")),
        [eye(116, 296, 17, 40, **mood), part("Mouth", 140, 370, "Head", line(6, "130,370 148,378 166,372"))] if behind else [
            mouths(226, 374, 36, two=False),
            part("Cheeks", 240, 360, "Head", mark("#ff9fb0", disc(140, 358, 18, 11), disc(346, 356, 20, 12))),
            eyes([(174, 290, 36, 44), (302, 288, 41, 47)], **mood)],
        horn(430, 520) if behind else [],
    ]


creature = Creature(name="Buzzlet", note="hums the same song all day, and has grown a horn for it.",
    colors=dict(c9=("#7a9a24", "#c0e45a"), c1="#f4f0ff", c3="#5a2f7a", c11=("#e0408a", "#ff9ac4")),
    density=460, feet=(390, 632), view=view)
