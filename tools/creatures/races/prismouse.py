from creature import Creature
from pieces import *


# Ears like cut glass; each facet is a colour of its own.
def ear(name, x, flip, behind):
    return part(name, x, 230, "Head",
        area("c10", sharp(put("-10,30! -60,-50 -40,-150 60,-190 130,-110 110,-10 40,40", x, 220, flip, 1)),
            mark("c11", sharp(put("-40,-150 60,-190 40,-80", x, 220, flip, 1)))
            + mark("c12", sharp(put("130,-110 110,-10 40,-80", x, 220, flip, 1)))
            + mark("#ffffff66", sharp(put("60,-190 130,-110 40,-80", x, 220, flip, 1)))
            + mark("#ffffff30", sharp(put("-60,-50 -40,-150 40,-80", x, 220, flip, 1))), shade=0))


def tail(behind):
    return part("Tail", 380 if behind else 430, 560, "Body",
        *[area(c,
            move("360,590! 450,610 540,570 570,480 530,400 470,420! 500,470 490,530 430,560 360,550!"
                if behind else "420,590! 520,610 620,560 650,460 600,370 530,390! 580,440 570,520 510,560 420,550!", -i * 4,
                14 - i * 15), shade=0, w=6) for i, c in enumerate(("c10", "c11", "c12"))])


def foot(name, x):
    return part(name, x, 590, "Figure", area("c2", disc(x, 606, 50, 24), shade=8))


def view(behind):
    mood = dict(open=.95, iris="#e0508a", dark="#3a1030", glint="#ffd0e8", brow=.8)
    return [
        [tail(0)] if not behind else [],
        foot("LegRight", 390),
        foot("LegLeft", 270),
        part("Body", 330, 600, "Figure",
            area("c9", "220,510 250,430 330,400 410,430 440,510 410,590 330,614 250,590",
                mark("c2", "270,470 330,440 390,470 400,560 330,600 264,560") if not behind else "", shade=24)),
        ear("EarRight", 420, 1, behind),
        ear("EarLeft", 240, -1, behind),
        [part("Snout", 200, 380, "Head", area("c2", "240,330 186,350 150,376 160,398 206,408 256,400", shade=8),
                area("c3", disc(152, 374, 14, 12), shade=0, w=5))]
        if behind else [],
        part("Head", 330, 450, "Body",
            area("c9", "186,340 206,250 330,204 454,250 474,340 420,420 330,450 240,420",
                (mark("c2", "206,360 250,330 300,340 350,330 440,360 400,450 250,450") if not behind else "")
                + mark("c10", sharp(put("0,-34! 32,22! -32,22!", 340 if behind else 316, 300 if behind else 258)))
                + mark("c11", sharp(put("0,-34! 32,22! 0,6!", 340 if behind else 316, 300 if behind else 258))), shade=26,
                gloss="212,310 232,266 268,238 246,272 232,314")),
        [eye(204, 338, 16, 34, **mood), tail(1)] if behind else [
            mouths(286, 408, 30),
            nose(286, 376, 16, "#c83f7a"),
            part("Whiskers", 286, 390, "Head",
                line(4, "216,390 170,380", "216,402 172,410", "368,388 420,376", "368,400 420,408")),
            eyes([(244, 334, 29, 38), (366, 332, 33, 41)], **mood),
        ],
        part("ArmRight", 390, 500, "Body", area("c2", disc(384, 500, 24, 20), shade=6)),
        part("ArmLeft", 270, 500, "Body", area("c2", disc(270, 504, 25, 21), shade=6)),
    ]


creature = Creature(name="Prismouse", note="ears of cut glass, and a tail of what comes out of them.",
    colors=dict(c9=("#c8b4e8", "#f8f0ff"), c2="#ffe6f0", c3="#e0508a", c10=("#ff5a8a", "#ffa04a"), c11=("#ffd03a", "#6ae08a"),
        c12=("#4ab8f4", "#9a6af4")), density=440, feet=(330, 626), head=dict(small=dict(EarLeft=.86, EarRight=.86)),
    view=view)
