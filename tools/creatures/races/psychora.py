from creature import Creature
from pieces import *


# Mindle's open lock has become a harp.
def arm(x, flip):
    return area("c10",
        put("-20,50! -40,-30 -150,-110 -160,-230 -90,-320 -20,-300 -40,-250! -90,-262 -112,-210 -96,-130 -20,-70 30,20!", x, 220,
            flip, 1), shade=16)


def harp():
    return part("Crest", 330, 190, "Head",
        line(5, *[[(330 + d * .66, 170), (330 + d, -44 + abs(d) * .1)] for d in (-84, -50, -17, 17, 50, 84)]),
        area("c10", "196,-66! 270,-40 390,-40 464,-66! 458,-34! 390,-12 270,-12 202,-34!", shade=6), arm(276, 1), arm(384, -1))


def hole(x, y, size=1):
    return mark("c7", put("-13,0 -17,-18 0,-34 17,-18 13,0! 20,44! -20,44!", x, y, size))


def note(x, y):
    return line(9, [(x + 14, y), (x + 14, y - 56, 1), (x + 44, y - 44)]) + area("c3", disc(x, y, 17, 13), shade=0, w=6)


def view(behind):
    mood = dict(slant=-.14, open=.6, iris="#e04ab0", dark="#2a1040", glint="#ffd0f4", brow=.9)
    return [
        part("WingRight", 500, 420, "Body", note(540, 400), note(590, 510)),
        part("Tail", 330, 560, "Body",
            area("c9",
                "262,520! 270,610 330,700 430,730 510,680 520,590 450,540 380,570 380,630 430,650! 440,620 424,604! 450,590 "
                "474,620 456,670 400,670 356,620 396,520!",
                mark("c3", "240,580! 420,560! 420,586! 250,612!", "280,650! 400,600! 404,628! 300,676!"), shade=22),
            line(8, "430,648 414,700"),
            area("c10", "404,700! 430,690! 452,752! 478,742! 484,758! 458,772! 462,784! 440,792!", shade=4, w=6)),
        part("Body", 330, 600, "Figure",
            area("c9", "256,470 330,410 404,470 412,530 370,580 290,580 250,530",
                mark("c2", "330,440! 376,500 330,580 284,500") + hole(330, 520, .9), shade=26)),
        harp(),
        part("Head", 330, 440, "Body",
            area("c9", "196,320 212,226 330,176 448,226 464,320 420,406 330,440 240,406",
                (mark("c2", "214,340 250,280 330,290 410,280 448,340 400,440 260,440") if not behind else "")
                + mark("c3", put("0,-34! 24,0! 0,34! -24,0!", 340 if behind else 322, 290 if behind else 226)), shade=26,
                gloss="220,290 238,244 274,214 252,252 238,294")),
        [eye(208, 328, 16, 34, **mood)] if behind else [*mouths(300, 392, 26, two=False),
            eyes([(262, 330, 29, 35), (374, 328, 33, 38)], **mood)],
        part("ArmRight", 400, 480, "Body", area("c9", "390,456 450,450 520,400 548,420 500,490 420,520", shade=12)),
        part("ArmLeft", 260, 480, "Body", area("c9", "270,456 210,450 140,400 112,420 160,490 240,520", shade=14)),
        part("WingLeft", 160, 420, "Body", note(70, 390), note(40, 520)),
    ]


creature = Creature(name="Psychora", note="Mindle’s open lock has become a harp.",
    colors=dict(c9=("#a83f9a", "#ee9ae0"), c2="#ffe6f8", c3="#5a2f8a", c7="#2f1450", c10=("#f0a82a", "#ffe27a")), density=400,
    feet=(330, 800), head=dict(small=dict(Crest=.74)), view=view)
