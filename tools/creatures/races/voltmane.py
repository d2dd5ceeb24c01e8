from creature import Creature
from pieces import *

BOLT = "-10,-70! 34,-74! 14,-16! 44,-20! -22,74! -2,12! -34,16!"


def hand(x, y, flip):
    return area("c9", put("-44,10 -40,-26 -14,-44! -8,-24 10,-50! 16,-24 40,-40! 44,-4 30,34 -10,44", x, y, flip, 1),
        mark("c2", put("-24,10 0,-8 24,6 10,28 -12,28", x, y, flip, 1)), shade=14)


def spark(x, y, size, turn):
    return area("c10", put(BOLT, x, y, size, size, turn), shade=0, w=6)


def hair(x, y, size, behind=False):
    return area("c9", burst(x, y, 170 * size, 330 * size, 19, -128, 128, 1.06, .1),
        mark("c10", burst(x, y, 150 * size, 262 * size, 19, -128, 128, 1.06, .1))
        + (mark("c9", burst(x, y, 90 * size, 190 * size, 13, -128, 128, 1.06, .1)) if behind else ""), shade=0)


def body(inside):
    return area("c9", "232,450 260,390 330,372 402,392 428,452 410,530 380,580 400,640 450,680! 370,690 310,650 262,560", inside,
        shade=26)


def front():
    return [
        part("Crest", 330, 420, "Head", hair(330, 330, 1)),
        part("Tail", 350, 600, "Body"),
        part("Body", 340, 640, "Figure", body(mark("c10", put(BOLT, 330, 500, .62)))),
        part("Head", 330, 410, "Body",
            area("c9", "184,320 200,220 330,166 460,220 476,320 430,410 330,440 230,410", shade=26,
                gloss="210,270 232,222 280,196 254,230 230,278"),
            area("c2", "222,330 240,262 330,240 424,262 440,330 400,392 330,406 260,392", shade=18)),
        part("Cheeks", 330, 370, "Head", mark("#ffb0a0", "240,362 258,352 276,362 258,372", "384,362 402,352 420,362 402,372")),
        mouths(316, 372, 40, fang=True, side=24),
        eyes([(276, 314, 27, 34), (376, 312, 31, 36)], slant=.06, open=.95, iris="#18b0a8", dark="#0e3a44", glint="#b8fff4",
            brow=1),
        part("ArmRight", 560, 480, "Figure", spark(610, 390, .8, 20), hand(572, 480, 1)),
        part("ArmLeft", 100, 480, "Figure", spark(52, 390, .8, -20), hand(92, 486, -1)),
    ]


def back():
    return [
        part("ArmRight", 100, 470, "Figure", spark(52, 380, .8, -20), hand(96, 470, -1)),
        part("Body", 340, 640, "Figure", body(mark("c10", put(BOLT, 340, 520, .62)))),
        part("Crest", 350, 420, "Head", hair(352, 330, 1, 1)),
        part("Snout", 210, 330, "Head", area("c9", "260,210 206,250 190,330 214,400 280,430", shade=12),
            area("c2", "250,260 212,280 200,330 216,380 260,390", shade=8)),
        eye(224, 316, 16, 33, slant=.06, open=.95, iris="#18b0a8", dark="#0e3a44", glint="#b8fff4", brow=1),
        part("Head", 340, 410, "Body",
            area("c9", "228,340 250,262 352,230 456,262 476,340 430,416 350,436 270,412", shade=26,
                gloss="270,300 296,264 340,250 312,278 288,312")),
        part("ArmLeft", 570, 480, "Figure", spark(620, 390, .86, 20), hand(584, 486, 1)),
    ]


creature = Creature(name="Voltmane", note="Zapbit with a full charge: all of its hair stands on end.",
    colors=dict(c9=("#e88a1a", "#ffd44a"), c2="#fff6cf", c10=("#ffd21f", "#fffbc0")), density=370, feet=(350, 720),
    head=dict(small=dict(Crest=.84)), front=front, back=back)
