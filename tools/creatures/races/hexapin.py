from creature import Creature
from pieces import *

HEX = "0,-1! .87,-.5! .87,.5! 0,1! -.87,.5! -.87,-.5!"
TOYS = [lambda x, y: area("c10",
        put("-26,-26! -8,-26! -12,-44 12,-44 8,-26! 26,-26! 26,-8! 44,-12 44,12 26,8! 26,26! -26,26!", x, y), shade=10, w=6),
    lambda x, y: area("c11", put(HEX, x, y, 36),
        mark("#ffffff50", put("0,-1! .87,-.5! 0,0! -.87,-.5!", x, y, 36))
        + line(5, put("-.87,-.5! 0,0! .87,-.5!", x, y, 36), put("0,0! 0,1!", x, y, 36)), shade=0, w=6),
    lambda x, y: area("c10", Holed(disc(x, y, 34), [disc(x, y, -16, 16)]), shade=8, w=6),
    lambda x, y: area("c11", put("0,-36! 36,28! -36,28!", x, y), shade=10, w=6),
    lambda x, y: area("c10", put("0,-36! 10,-12! 36,-10! 16,8! 24,34! 0,18! -24,34! -16,8! -36,-10! -10,-12!", x, y), shade=8,
        w=6),
    lambda x, y: area("c11", put("-26,-26! -8,-26! -12,-8 12,-8 8,-26! 26,-26! 26,-8! 44,-12 44,12 26,8! 26,26! -26,26!", x, y),
        shade=10, w=6)]


def arm(x, y, u, v, toy):
    return (line(20, [(x, y), ((x + u) / 2, max(y, v) + 16), (u, v + 34)]) + TOYS[toy](u, v)
        + area("c3", disc(u, v + 36, 17), shade=5, w=6))


def wing(name, x, flip):
    return part(name, x, 360, "Body",
        area("c1", put("0,0 60,-110 160,-190 230,-170 220,-90 130,-10 40,30", x, 360, flip, 1),
            mark("#ffffff70", put("60,-60 130,-150 200,-160 150,-80", x, 360, flip, 1)), shade=14),
        line(5, put("20,0 110,-90 190,-140", x, 360, flip, 1)),
        area("c1", put("0,10 90,-10 190,10 200,60 130,80 40,50", x, 370, flip, 1), shade=12))


def view(behind):
    wings = [wing("WingRight", 380, 1), wing("WingLeft", 280, -1)]
    mood = dict(slant=-.05, open=.95, iris="#b03fc0", dark="#2a0e3a", glint="#ffc8ff", brow=.8)
    return [
        wings if not behind else [],
        part("Tail", 330, 520, "Body",
            area("c9", "256,500 330,470 404,500 414,580 376,660 336,740! 318,740! 284,660 246,580",
                mark("c3", "220,540! 330,564 440,540! 440,580! 330,604 220,580!",
                    "250,630! 330,650 410,630! 410,664! 330,684 260,664!"), shade=24)),
        part("ArmRight", 400, 430, "Body", arm(390, 400, 560, 330, 3 if behind else 0), arm(396, 440, 600, 450, 1),
            arm(390, 480, 556, 570, 2)),
        part("ArmLeft", 260, 430, "Body", arm(270, 400, 100, 330, 0 if behind else 3), arm(264, 440, 60, 450, 4),
            arm(270, 480, 104, 570, 5)),
        part("Body", 330, 520, "Figure", area("c9", "262,400 330,360 398,400 410,470 370,530 290,530 250,470", shade=20),
            area("c1", "236,374 280,400 300,380 330,412 360,380 380,400 424,374 400,330 260,330", shade=10)),
        wings if behind else [],
        part("EarRight", 390, 110, "Head", line(10, "380,140 400,70 450,30"), area("c3", disc(458, 24, 22), shade=8)),
        part("EarLeft", 270, 110, "Head", line(10, "280,140 260,70 210,30"), area("c3", disc(202, 24, 22), shade=8)),
        part("Head", 330, 350, "Body",
            area("c9", smooth(put(HEX, 330, 230, 148, 138)),
                mark("c3", put(HEX, 340 if behind else 330, 230 if behind else 120, 60 if behind else 44))
                + (mark("c9", put(HEX, 340, 230, 34)) if behind else ""), shade=26,
                gloss="214,210 226,170 270,140 246,180 234,220")),
        [eye(212, 236, 17, 40, **mood), part("Mouth", 224, 300, "Head", line(6, "216,302 232,308 248,302"))] if behind else [
            mouths(306, 306, 32),
            part("Cheeks", 300, 290, "Head", mark("#ff9fb0", disc(226, 296, 16, 10), disc(402, 294, 16, 10))),
            eyes([(252, 238, 32, 42), (372, 236, 37, 45)], **mood),
            part("Glasses", 310, 238, "Head",
                line(7, [*disc(252, 240, 46, 52), disc(252, 240, 46, 52)[0]],
                    [*disc(372, 238, 50, 54), disc(372, 238, 50, 54)[0]], "298,236 322,236")),
        ],
    ]


creature = Creature(name="Hexapin", note="Buzzlet went to school: six hands, six puzzles.",
    colors=dict(c9=("#7a9a24", "#c0e45a"), c1="#f4f0ff", c3="#5a2f7a", c10=("#2fa8b8", "#8af0e0"), c11=("#e0408a", "#ff9ac4")),
    density=365, feet=(330, 770), head=dict(small=dict(EarLeft=.8, EarRight=.8)), view=view)
