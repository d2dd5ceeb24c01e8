from creature import Creature
from pieces import *


def pebble(x, y):
    return area("c4", put("-46,6! -34,-22! 4,-34! 42,-16! 46,12! 8,26! -30,24!", x, y),
        mark("#ffffff66", put("-46,6! -34,-22! 4,-34! 0,-8!", x, y)), shade=10)


def ear(name, x, flip):
    return part(name, x, 200, "Head",
        area("c9", put("0,20 -6,-40 34,-66 66,-36 58,20 30,44", x, 190, flip, 1),
            mark("c2", put("16,10 10,-28 34,-44 50,-24 44,12", x, 190, flip, 1)), shade=10))


def foot(x):
    return area("c9", disc(x, 596, 62, 34), shade=14) + line(5, [(x - 18, 620), (x - 18, 604)], [(x + 14, 622), (x + 14, 606)])


def view(behind):
    return [
        part("Tail", 360 if behind else 440, 560, "Body",
            area("c9",
                "330,540 400,520 450,560 440,610 380,630 330,600"
                if behind else "430,540 500,500 570,510 590,560 540,600 450,600",
                mark("c3", "400,500! 470,520! 470,640! 410,640!" if behind else "540,480! 620,500! 610,610! 550,610!"),
                shade=16)),
        part("Body", 330, 610, "Figure",
            area("c9", "200,500 230,410 330,370 430,410 464,500 440,590 330,614 220,590",
                mark("c3", "290,400! 370,400! 330,500!")
                if behind else mark("c2", "250,470 330,430 400,470 410,560 330,600 250,560"), shade=26)),
        part("LegRight", 400, 590, "Figure", foot(410)),
        part("LegLeft", 260, 590, "Figure", foot(250)),
        ear("EarRight", 402, 1),
        ear("EarLeft", 258, -1),
        [part("Snout", 210, 340, "Head", area("c2", "250,290 196,304 164,330 170,358 210,372 260,366", shade=10),
                area("#3b2450", disc(170, 328, 15, 12), shade=0, w=5))]
        if behind else [],
        part("Head", 330, 420, "Body",
            area("c9", "172,300 194,206 330,160 466,206 486,300 440,390 330,424 216,390",
                (mark("c2", "200,370 220,310 270,316 306,300 346,316 430,310 460,370 400,440 240,440")
                + mark("c10", disc(316, 236, 10, 16)) if not behind else "")
                + mark("c3", "290,140! 370,140! 330,280!" if behind else "290,140! 346,140! 318,206!"), shade=28,
                gloss="204,270 222,226 262,196 240,232 222,274")),
        [
            eye(190, 304, 17, 34, open=.95, iris="#18a88a", dark="#123c40", glint="#b6ffe6", brow=.7),
            part("Mouth", 200, 356, "Head", line(6, "186,352 206,356 224,348")),
        ] if behind else [
            part("Teeth", 300, 376, "Head",
                area("#fff", "284,366! 316,366! 314,390! 286,390!", line(4, "300,366 300,392"), shade=0, w=5)),
            mouths(300, 376, 34),
            nose(300, 340, 20, "#3b2450"),
            part("Cheeks", 300, 360, "Head", mark("#ff9fc0", disc(222, 354, 18, 11), disc(404, 352, 20, 11))),
            eyes([(248, 300, 29, 37), (374, 298, 33, 40)], open=.95, iris="#18a88a", dark="#123c40", glint="#b6ffe6", brow=.7),
        ],
        part("Crest", 330, 170, "Head", flame(330, 96, 66, 80, 0), pebble(330, 142)),
        part("ArmRight", 410, 460, "Body", area("c9", "400,430 446,450 450,500 420,530 388,520 390,470", shade=12)),
        part("ArmLeft", 250, 460, "Body", area("c9", "260,430 214,450 208,500 240,532 274,520 272,470", shade=12)),
    ]


creature = Creature(name="Kiblin", note="a marmot pup that has sat still for hours; the pebble is the proof.",
    colors=dict(c9=("#8a6ad4", "#c8aef8"), c1="#fff6e6", c2="#efe4ff", c3="#5f3f9c", c4="#a79cb0", c10=("#3fd0b8", "#b0ffe4")),
    density=420, feet=(330, 626), head=dict(small=dict(Crest=.8)), view=view)
