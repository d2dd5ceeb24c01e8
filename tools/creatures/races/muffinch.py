from creature import Creature
from pieces import *


def cup():
    return area("c3",
        "170,410! 206,440! 236,412! 270,442! 300,414! 334,444! 366,414! 400,442! 430,412! 462,440! 494,410! 450,590 330,604 "
        "214,590",
        mark("c1",
            *[[(x, y, 1) for x, y in ((a - 14, 430), (a + 14, 430), (330 + (a + 10 - 330) * .78, 610),
                (330 + (a - 10 - 330) * .78, 610))] for i, a in enumerate((206, 270, 334, 400, 462))]), shade=30)


def cherry():
    return part("Crest", 330, 130, "Head", line(8, "334,96 350,50 392,30"),
        area("c3", "330,30! 372,4 420,10 440,36! 400,48 356,46", shade=6, w=7),
        area("c11", disc(330, 120, 44, 40), shade=16, gloss=disc(314, 104, 11, 8)))


def crumbs(mk):
    return mk("#7a4a2a", disc(250, 190, 13, 10), disc(390, 170, 13, 10), disc(440, 250, 13, 10), disc(206, 270, 11, 9),
        disc(330, 178, 11, 8))


def wing(name, x, flip):
    return part(name, x, 400, "Body",
        area("c9", put("0,-40 60,-50 110,-10 130,50! 90,44 96,84! 50,66 10,50", x, 410, flip, 1), shade=14))


def feet():
    return part("LegLeft", 330, 590, "Figure",
        *[area("c10", put("-10,-30! 10,-30! 12,0! 40,22 10,26 -10,28 -40,22! -12,0!", x, 614), shade=0, w=7) for x in (270, 390)])


def beak():
    return [
        part("Mouth", 270, 350, "Head", area("c10", "222,340 270,318 318,340 270,374", shade=8),
            line(5, "226,342 270,350 314,342")),
        hidden(part("MouthOpen", 270, 350, "Head", area("#a3263f", "226,346! 314,346! 270,402", shade=0, w=6),
                area("c10", "222,338 270,310 318,338! 270,350", shade=6),
                area("c10", "236,376! 270,390 304,376! 270,410", shade=0))),
    ]


def view(behind):
    mood = dict(open=.95, iris="#8a4a2a", dark="#2a120c", glint="#ffd0a0", brow=.7)
    return [
        feet(),
        [part("Tail", 480, 500, "Body", area("c9", "460,470 540,440 590,400! 584,450 620,460! 560,520 470,530", shade=10))]
        if not behind else [],
        wing("WingRight", 464, 1),
        part("Body", 330, 590, "Figure", cup()),
        cherry(),
        part("Head", 330, 420, "Body",
            area("c9", cloud(330, 290, 196, 160, 9, .5, .9),
                crumbs(mark)
                + (mark("c2", "210,320 250,260 330,250 420,262 450,330 400,400 330,420 240,400") if not behind else ""), shade=32,
                gloss="186,250 214,200 260,174 232,214 208,262")),
        [
            eye(160, 306, 18, 38, **mood),
            part("Mouth", 140, 352, "Head", area("c10", "172,330 130,338 100,362! 140,372 176,366", shade=6)),
            part("Tail", 340, 500, "Body",
                area("c9", "300,470 380,470 400,560 420,620! 370,600 340,640! 310,600 262,620! 280,560", shade=14)),
        ] if behind else [
            beak(),
            part("Cheeks", 300, 350, "Head", mark("#ff9f9a", disc(196, 346, 20, 12), disc(392, 344, 22, 12))),
            eyes([(222, 296, 28, 37), (348, 294, 33, 40)], **mood),
        ],
        wing("WingLeft", 198, -1),
    ]


creature = Creature(name="Muffinch", note="a finch that hatched in the wrong tin.",
    colors=dict(c9=("#c8823f", "#f4c07a"), c1="#fff4ec", c2="#ffe6bc", c3="#e0608a", c10=("#f09a2a", "#ffd05a"),
        c11=("#c81f3f", "#ff5a6a")), density=430, feet=(330, 640), head=dict(also=("Body",), small=dict(Crest=.8)),
    view=view)
