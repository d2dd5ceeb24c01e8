from creature import Creature
from pieces import *


def ear(name, x, flip, flop):
    return part(name, x, 280, "Head",
        area("c9",
            put("-30,30 -34,-60 10,-140 90,-170 150,-110 150,-40 110,-24 84,-60 60,-90 40,-40 30,30"
                if flop else "-34,30 -50,-70 -40,-190 0,-240 44,-190 50,-70 34,30", x, 270, flip, 1),
            mark("c3",
                put("-4,0 0,-60 40,-120 90,-136 60,-104 30,-50 14,0"
                    if flop else "-14,0 -22,-80 -14,-170 4,-196 22,-160 24,-80 14,0", x, 270, flip, 1)), shade=16))


def leaf(behind):
    return part("Crest", 330, 230, "Head",
        area("c11", "330,250! 250,240 216,190 230,150! 290,146 326,180! 360,140 430,140 446,180! 420,236 350,250", shade=12),
        line(5, "326,236 290,196 256,176", "336,236 376,192 414,170"))


def view(behind):
    mood = dict(open=.96, iris="#c8506a", dark="#3a1424", glint="#ffd0d8", brow=.6)
    return [
        [part("Tail", 540, 500, "Body", area("c9", disc(556, 500, 46, 42), shade=12))] if not behind else [],
        ear("EarRight", 410, 1, 1),
        ear("EarLeft", 250, -1, 0),
        part("Body", 330, 580, "Figure",
            area("c9", "96,480 120,350 210,270 330,250 450,270 540,350 564,480 520,560 330,586 140,560",
                mark("c2", "130,520! 330,560 530,520! 530,640! 130,640!") if not behind else "", shade=44,
                gloss="150,400 180,330 240,292 200,350 172,416")),
        part("Head", 330, 480, "Body"),
        leaf(behind),
        [eye(142, 420, 17, 32, **mood), part("Tail", 380, 500, "Body", area("c9", disc(390, 480, 58, 52), shade=14))] if behind else [
            mouths(290, 466, 30),
            part("Cheeks", 300, 450, "Head", mark("c3", disc(182, 458, 28, 16), disc(412, 456, 30, 17))),
            eyes([(226, 408, 25, 34), (360, 406, 29, 37)], **mood),
        ],
        part("LegRight", 430, 560, "Figure", area("c9", disc(430, 570, 52, 28), shade=10)),
        part("LegLeft", 230, 560, "Figure", area("c9", disc(222, 572, 54, 29), shade=10)),
    ]


creature = Creature(name="Mochibun", note="round again, since somebody praised it.",
    colors=dict(c9=("#e8c8d4", "#fffafa"), c2="#f4e8d8", c3="#ffa8b8", c11=("#3f8a4a", "#8ad07a")), density=440, feet=(330, 598),
    head=dict(also=("Body",), small=dict(EarLeft=.8, EarRight=.8)), view=view)
