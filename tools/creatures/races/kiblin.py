from creature import Creature
from pieces import *


def pebble(x, y, width, height, turn, color="c7"):
    def at(shape):
        return put(shape, x, y, width, height, turn)

    return area(color, at("-1,.1 -.8,-.7 0,-1 .8,-.75 1,.1 .7,.85 0,1 -.75,.85"), mark("#ffffff66", at("-1,.1 -.8,-.7 0,-1 .3,-.9 -.3,-.3")), shade=14)


def ear(name, x, flip):
    return part(name, x, 250, "Head",
        area("c9", put("0,20 -6,-40 34,-66 66,-36 58,20 30,44", x, 240, flip, 1),
            mark("c2", put("16,10 10,-28 34,-44 50,-24 44,12", x, 240, flip, 1)), shade=10))


# It sits cross-legged: a knee on each side, and the paw of the other leg before it.
def knee(name, x, flip, behind):
    return part(name, x, 590, "Figure",
        area("c9", put("-60,-70 30,-76 110,-40 150,10 120,44 40,52 -60,50", x, 590, flip, 1), shade=18),
        "" if behind else area("c2", put("-84,8 -60,-14 -24,-12 -8,14 -26,40 -70,40", x, 600, flip, 1), shade=8))


def tail():
    return part("Tail", 430, 590, "Body",
        area("c9", "400,560 470,590 530,560 540,500 510,440 520,370 580,330 650,350! 630,380 660,430 670,520 630,600 550,640 440,640",
            mark("c3", "500,420! 560,440 690,410! 690,470! 570,500 510,480!", "520,540! 590,550 690,530! 680,590! 590,610 500,590!"), shade=24))


# What shows that it hasn't moved for hours.
def tower():
    return part("Crest", 330, 230, "Head", flame(334, 34, 84, 84), pebble(336, 58, 92, 34, 9), pebble(318, 118, 46, 34, -12, "c1"),
        pebble(332, 186, 126, 44, -3))


def view(behind):
    mood = dict(open=.3, iris="#18a88a", dark="#123c40", glint="#b6ffe6", brow=.7)
    return [
        [] if behind else tail(),
        part("Body", 330, 620, "Figure",
            area("c9", "190,560 220,450 330,410 440,450 470,560 440,620 330,634 220,620",
                mark("c3", "290,430! 370,430! 330,560!") if behind else mark("c2", "250,520 330,470 410,520 410,600 330,630 250,600"),
                shade=26)),
        knee("LegRight", 410, 1, behind),
        knee("LegLeft", 250, -1, behind),
        ear("EarRight", 412, 1),
        ear("EarLeft", 248, -1),
        part("Snout", 210, 390, "Head", area("c2", "250,340 196,354 164,380 170,408 210,422 260,416", shade=10),
            area("#3b2450", disc(170, 378, 15, 12), shade=0, w=5)) if behind else [],
        # Its cheeks end in tufts.
        part("Head", 330, 470, "Body",
            area("c9", "150,350 186,256 330,210 474,256 510,350 560,400! 500,410 520,450! 440,450 330,476 220,450 140,450! 160,410 100,400!",
                (mark("c3", "290,190! 370,190! 330,330!") if behind else
                mark("c2", "90,420! 190,400 220,360 270,366 306,350 346,366 430,360 470,400 570,420! 500,500 160,500")
                + mark("c3", "284,190! 372,190! 330,262!") + mark("c10", disc(322, 290, 11, 17))), shade=28,
                gloss="190,320 208,276 262,246 240,282 210,324")),
        [eye(190, 354, 17, 34, **mood), part("Mouth", 200, 406, "Head", line(6, "186,402 206,406 224,398"))] if behind else [
            part("Teeth", 300, 426, "Head",
                area("#fff", "284,416! 316,416! 314,440! 286,440!", line(4, "300,416 300,442"), shade=0, w=5)),
            mouths(300, 426, 34),
            nose(300, 390, 20, "#3b2450"),
            part("Cheeks", 300, 410, "Head", mark("#ff9fc0", disc(218, 404, 20, 12), disc(408, 402, 22, 12))),
            eyes([(246, 350, 30, 37), (376, 348, 34, 40)], **mood),
            part("Lids", 310, 350, "Head", line(9, "214,342 246,350 278,342", "340,340 376,348 412,340")),
        ],
        tower(),
        part("ArmRight", 410, 500, "Body", area("c9", "400,480 460,500 500,550 490,584 456,588 400,540", shade=12)),
        part("ArmLeft", 250, 500, "Body", area("c9", "260,480 200,500 160,550 170,584 204,588 260,540", shade=12)),
        tail() if behind else [],
    ]


creature = Creature(name="Kiblin", note="a marmot pup that has sat still for hours; the stones on its head are the proof.",
    colors=dict(c9=("#8a6ad4", "#c8aef8"), c1="#fff6e6", c2="#efe4ff", c3="#5f3f9c", c7="#a79cb0", c10=("#3fd0b8", "#b0ffe4")),
    density=430, feet=(330, 640), head=dict(small=dict(Crest=.7)), view=view)
