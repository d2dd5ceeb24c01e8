from creature import Creature
from pieces import *


def fork(name, x, flip):
    return part(name, x, 180, "Head",
        area("c3",
            put("-12,30! -8,-40 20,-70 10,-120 30,-130 44,-90! 50,-74 66,-90! 60,-130 80,-134 92,-90 70,-44 34,-30 14,30!", x,
                180, flip, 1), shade=8))


def hole(x, y, size=1):
    return mark("c4", put("-13,0 -17,-18 0,-34 17,-18 13,0! 20,44! -20,44!", x, y, size))


def key(x, y, turn):
    return (area("c10", put("-9,-40! 9,-40! 9,46! 34,46! 34,60! 20,60! 20,72! 34,72! 34,88! -9,88!", x, y, 1, 1, turn), shade=6,
            w=7)
        + area("c10",
            Holed(put("0,-1 .71,-.71 1,0 .71,.71 0,1 -.71,.71 -1,0 -.71,-.71", x, y, 38, 38, turn),
                [put("0,-1 .71,-.71 1,0 .71,.71 0,1 -.71,.71 -1,0 -.71,-.71", x, y, -16, 16, turn)]), shade=8, w=7))


def view(behind):
    mood = dict(slant=.1, open=.66, iris="#e04ab0", dark="#2a1040", glint="#ffd0f4", brow=.8)
    tail = part("Tail", 400, 590, "Body", line(12, "400,600 450,640 500,610"), key(520, 590, -50))
    return [
        [tail] if not behind else [],
        fork("EarRight", 400, 1),
        fork("EarLeft", 260, -1),
        part("Body", 330, 600, "Figure",
            area("c9",
                "240,430 330,400 420,430 440,510 420,580 440,640! 390,620 360,660! 330,626 290,656! 276,610 236,630! 246,570 "
                "224,510", hole(330, 520, 1.1) if not behind else "", shade=26)),
        part("Head", 330, 440, "Body",
            area("c9", "170,320 190,216 330,160 470,216 490,320 440,410 330,446 220,410",
                mark("c2",
                    "280,230 330,200 380,230 390,300 330,350 270,300"
                    if behind else "190,330 230,270 330,280 430,270 470,330 420,440 240,440")
                + (hole(330, 286, 1.2) if behind else mark("c3", put("0,-30! 22,0! 0,30! -22,0!", 322, 214))), shade=28,
                gloss="200,290 220,240 262,206 238,246 220,292")),
        [eye(184, 324, 17, 36, **mood), tail] if behind else [*mouths(296, 392, 30, fang=True, side=18),
            eyes([(250, 330, 31, 36), (374, 328, 35, 39)], **mood)],
        part("ArmRight", 430, 500, "Body", area("c9", "420,470 470,460 500,490 480,520 430,520", shade=10)),
        part("ArmLeft", 230, 500, "Body", area("c9", "240,470 190,460 158,490 180,520 230,520", shade=10)),
    ]


creature = Creature(name="Mindle", note="two forks that listen, and a tail that opens.",
    colors=dict(c9=("#c04a9a", "#f4a0dc"), c2="#ffe0f4", c3="#5a2f8a", c4="#2f1450", c10=("#f0a82a", "#ffe27a")), density=440,
    feet=(330, 690), head=dict(small=dict(EarLeft=.8, EarRight=.8)), view=view)
