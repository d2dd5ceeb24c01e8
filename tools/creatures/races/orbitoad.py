from creature import Creature
from pieces import *


def moon(x, y, radius, face):
    return (area("c1", disc(x, y, radius),
            mark("c2", disc(x + radius * .35, y - radius * .3, radius * .22),
                disc(x - radius * .45, y + radius * .4, radius * .16), disc(x + radius * .3, y + radius * .5, radius * .14)),
            shade=12)
        + (mark("#3a2547", disc(x - radius * .34, y - radius * .1, 5, 8), disc(x + radius * .16, y - radius * .1, 5, 8))
        + area("#a3263f", disc(x - radius * .08, y + radius * .34, radius * .2, radius * .16), shade=0, w=5) if face else ""))


# The ring is drawn twice: its far half lies behind the toad.
FAR = "20,470 100,420 330,396 560,420 640,470! 600,470 540,446 330,426 120,446 60,470!"
NEAR = "20,470! 60,470! 130,520 330,546 530,520 600,470! 640,470! 580,548 330,586 80,548"


def ring(name, shape):
    return part(name, 330, 470, "Body",
        area("c10", shape,
            ""
            if shape == FAR else mark("c11", "40,476! 110,534 330,566 550,534 620,476! 620,490! 550,550 330,580 110,550 40,490!"),
            shade=0))


def foot(name, x, flip):
    return part(name, x, 610, "Figure",
        area("c9", put("-50,-40 30,-50 60,0 90,24 70,40 40,30 10,46 -20,32 -60,40 -70,4", x, 610, flip, 1), shade=14))


def view(behind):
    mood = dict(open=.8, slant=.04, iris="#6a5cf0", dark="#160f3a", glint="#d8d0ff", brow=.5)
    return [
        part("Crest", 330, 100, "Body", moon(420 if behind else 470, 90, 50, not behind)),
        ring("RingFar", FAR),
        foot("LegRight", 470, 1),
        part("EarRight", 420, 280, "Head", area("c9", disc(424, 236, 66, 64), shade=16)),
        part("EarLeft", 240, 280, "Head", area("c9", disc(250 if behind else 228, 240, 66, 64), shade=16)),
        part("Body", 330, 620, "Figure",
            area("c9", "110,470 130,350 220,270 330,250 440,270 530,350 550,470 500,580 330,630 160,580",
                mark("c3", "80,330! 330,370 580,320! 580,350! 330,404 80,366!",
                    "90,540! 330,600 570,540! 570,580! 330,640 90,580!")
                + (mark("c2", disc(270, 330, 24, 17), disc(430, 440, 34, 26), disc(300, 520, 24, 16))
                if behind else mark("c2", "140,440! 330,470 520,440! 500,540 330,560 160,540")), shade=40,
                gloss="150,400 180,330 240,290 206,344 176,406")),
        part("Head", 330, 420, "Body"),
        [eye(196, 238, 18, 38, **mood), part("Mouth", 140, 440, "Head", line(8, "120,430 150,448 190,448"))] if behind else [
            part("Mouth", 300, 430, "Head", line(9, "150,410 220,446 320,452 430,440 500,404")),
            hidden(part("MouthOpen", 300, 430, "Head",
                    area("#a3263f", "146,400! 320,430 506,396! 470,500 320,540 190,500",
                        mark("#ff8f8f", "220,510 320,460 430,506 320,550"), shade=0))),
            hidden(part("MouthHurt", 300, 430, "Head",
                    line(9, "150,436 200,416 250,438 300,416 350,438 400,416 450,436 496,416"))),
            part("Nostrils", 300, 350, "Head", mark("#3a2547", disc(280, 350, 7, 5), disc(316, 348, 7, 5))),
            eyes([(216, 236, 38, 41), (414, 232, 42, 44)], **mood),
        ],
        ring("RingNear", NEAR),
        foot("LegLeft", 200, -1),
        part("WingRight", 330, 420, "Body", moon(40 if behind else 640, 330, 36, 0)),
        part("WingLeft", 330, 420, "Body", moon(650 if behind else 20, 340 if behind else 350, 44, 0)),
    ]


creature = Creature(name="Orbitoad", note="three moons; the one on top is telling it about its day.",
    colors=dict(c9=("#3f8a8a", "#8ae0c8"), c1="#f4f0e0", c2="#d0e8d0", c3="#2f5f7a", c10=("#d88ad0", "#ffd0f0"),
        c11=("#8a5ad0", "#c8a0ff")), density=385, feet=(330, 652), head=dict(also=("Body",)), view=view)
