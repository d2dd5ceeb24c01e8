from creature import Creature
from pieces import *

STAR = ("0,-1.05! .16,-.74 .34,-.42 .66,-.36 1.02,-.30! .80,-.04 .56,.20 .60,.50 .66,.86! .36,.72 0,.56 -.36,.72 -.66,.86! "
    "-.60,.50 -.56,.20 -.80,-.04 -1.02,-.30! -.66,-.36 -.34,-.42 -.16,-.74")
ROUND = smooth(put(STAR, 0, 0, 1))


def trail(behind):
    return part("Tail", 360 if behind else 430, 420, "Body",
        area("c11",
            "300,420! 360,330 470,260 600,130! 590,230 690,200! 620,310 700,330! 560,420 440,480!"
            if behind else "400,330! 500,280 600,190 700,60! 690,180 780,170! 700,270 770,310! 640,390 520,460!",
            mark("c10",
                "330,420! 400,350 500,290 560,230! 560,320 600,330! 500,410 420,460!"
                if behind else "430,340! 520,300 610,220 650,160! 650,250 690,260! 600,360 520,420!"), shade=0))


def cap():
    return part("Crest", 330, 130, "Head",
        area("c3", "276,176! 300,110 350,70 420,80 450,140 430,150 400,120 384,176! 330,200", shade=10),
        area("c1", "264,166 330,190 396,166 400,194 330,220 262,196", shade=8), area("c1", disc(442, 156, 20), shade=6))


def view(behind):
    mood = dict(open=.95, iris="#4a6ae0", dark="#141a44", glint="#c8d8ff", brow=.8)
    return [
        [trail(0)] if not behind else [],
        part("LegRight", 420, 560, "Figure", area("c3", disc(428, 588, 44, 26), shade=8)),
        part("LegLeft", 240, 560, "Figure", area("c3", disc(232, 590, 46, 27), shade=8)),
        part("Body", 330, 580, "Figure",
            area("c9", put(ROUND, 330, 360, 250, 250),
                mark("c2",
                    put("0,-60! 16,-16! 60,0! 16,16! 0,60! -16,16! -60,0! -16,-16!", 340, 370)
                    if behind else put(ROUND, 320, 374, 150, 150)), shade=34, gloss="250,280 280,200 320,150 304,210 280,282")),
        part("Head", 330, 480, "Body"),
        cap(),
        [eye(208, 360, 17, 36, **mood), trail(1)] if behind else [
            mouths(300, 424, 34, two=False),
            part("Cheeks", 300, 400, "Head", mark("#ff9f9a", disc(222, 412, 20, 12), disc(400, 410, 22, 12))),
            eyes([(256, 366, 30, 39), (372, 364, 34, 42)], **mood),
        ],
    ]


creature = Creature(name="Starlet", note="it was told to be home before dawn, and wears its nightcap to prove it.",
    colors=dict(c9=("#f0a82a", "#ffe88a"), c1="#ffffff", c2="#fff6cf", c3="#3f4aa8", c10=("#ffd86a", "#fff8d0"),
        c11=("#6a5ae0", "#a8c0ff")), density=440, feet=(330, 616), head=dict(also=("Body",), small=dict(Crest=.9)),
    view=view)
