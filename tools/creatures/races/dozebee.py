from creature import Creature
from pieces import *


def wing(name, x, flip):
    """Two on each side, too tired to be held up."""
    def at(shape):
        return put(shape, x, 440, flip, 1)

    return part(name, x, 440, "Body",
        area("c1", at("0,20 60,40 130,60 176,104 170,146 120,150 60,110 0,70"), shade=12),
        area("c1", at("0,0 50,-50 130,-84 210,-76 236,-34 200,8 120,34 30,40"), shade=12),
        line(5, at("30,6 100,-24 170,-40"), at("50,66 96,84 134,116")))


def feeler(name, shape, x, y):
    """Up to its ball."""
    return part(name, *shape[0], "Head", line(11, shape), area("c3", disc(x, y, 24), shade=7))


def pillow(y):
    return part("Pillow", 330, y, "Figure",
        area("c2", "110,600! 200,612 330,600 460,612 550,600! 536,650 552,704! 440,690 330,702 220,690 108,704! 124,650",
            mark("c11", *[f"{x},580! {x + 34},580! {x + 34},720! {x},720!" for x in (180, 270, 360, 450)]), shade=18))


def cap():
    return part("Crest", 300, 200, "Head",
        area("c11", "196,230! 220,140 300,80 400,90 490,130 600,170 640,260 610,276 560,220 470,200 400,200! 400,232!",
            mark("c2", "214,170! 250,110 290,84 330,180! 290,200!", "380,70! 470,110 520,130! 480,210! 420,200! 390,180!"),
            shade=16), area("c1", "180,226 300,190 420,228 416,262 300,228 186,262", shade=8),
        area("c10", put("0,-34! 12,-12! 36,-10! 18,8! 24,32! 0,18! -24,32! -18,8! -36,-10! -12,-12!", 628, 292), shade=5, w=7))


def view(behind):
    mood = dict(open=.12, iris="#6a4ad0", dark="#1c1440", glint="#d8ccff", brow=.7)
    wings = [wing("WingRight", 400 if behind else 480, 1), wing("WingLeft", 260 if behind else 180, -1)]
    return [
        pillow(650),
        wings if not behind else [],
        part("Body", 330, 620, "Figure",
            area("c9", "140,500 180,390 330,340 480,390 520,500 470,600 330,630 190,600",
                mark("c3", "100,470! 330,510 560,470! 560,520! 330,560 100,520!",
                    "120,570! 330,600 540,570! 540,620! 330,650 120,620!"), shade=34)),
        wings if behind else [],
        part("Head", 310, 440, "Body",
            area("c9", "160,330 180,230 310,186 440,230 460,330 410,420 310,446 210,420",
                mark("c1", "170,350 220,300 310,312 400,300 450,350 400,440 220,440") if not behind else "", shade=28)),
        feeler("EarLeft", [(210, 220), (150, 160), (96, 156), (64, 190)], 60, 204),
        feeler("EarRight", [(330, 120), (340, 60), (380, 20), (424, 26)], 436, 32),
        cap(),
        [eye(174, 334, 15, 32, **mood)] if behind else [
            mouths(286, 396, 24, two=False),
            part("Cheeks", 300, 370, "Head", mark("#ff9f8a", disc(206, 378, 24, 14), disc(398, 376, 26, 15))),
            eyes([(240, 336, 30, 30), (360, 334, 34, 32)], **mood),
            part("Lids", 300, 340, "Head", line(9, "210,340 240,345 270,340", "326,338 360,344 394,338")),
        ],
        [part("ArmLeft", 250, 500, "Body",
                area("c10", "260,480 300,470 350,476 372,510 360,560 310,574 262,560 250,516",
                    mark("#ffffff60", disc(286, 510, 9, 18)), shade=12),
                area("c3", "258,470! 364,470! 368,494! 254,494!", shade=0, w=7), area("c9", disc(248, 524, 22, 20), shade=6),
                area("c9", disc(374, 524, 22, 20), shade=6))]
        if not behind else [],
    ]


creature = Creature(name="Dozebee", note="fights with a pillow, mostly against getting up.",
    colors=dict(c9=("#e8a02a", "#ffe07a"), c1="#f8f4ff", c2="#ffffff", c3="#5f3f2f", c10=("#f0902a", "#ffd04a"),
        c11=("#5a6ad0", "#a0b8f8")), density=420, feet=(330, 716), head=dict(small=dict(Crest=.75, EarLeft=.5, EarRight=.6)), view=view)
