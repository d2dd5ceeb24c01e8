from creature import Creature
from pieces import *


def reed(x, y, h, turn):
    return (line(9, [(x, y), (x + turn * .5, y - h * .6), (x + turn, y - h)])
        + area("c7", put("0,-44 13,-30 13,20 0,34 -13,20 -13,-30", x + turn, y - h), shade=6, w=7))


def lily(x, y):
    return (area("c3", put("0,0! 54,-20 90,0 60,24 0,30 -60,24 -90,0 -50,-22", x, y), shade=8)
        + area("c11", put("0,10! -40,-6 -46,-36! -20,-24 0,-56! 20,-24 46,-36! 40,-6", x - 6, y - 14),
            mark("c10", disc(x - 6, y - 18, 9, 7)), shade=8, w=7))


MUD = "700,700! 640,690 610,744 570,704 500,700 470,756 420,710 340,706 300,750 260,706 190,700 150,740 110,690 40,700!"


def arm(name, x, flip):
    return part(name, x, 600, "Figure",
        area("c9", put("-40,-60 40,-70 80,0 84,60 70,100 30,84 10,112 -20,86 -56,104 -60,40", x, 620, flip, 1), shade=20))


def bulb(name, x, y, behind=False):
    return part(name, x, y + 60, "Body", area("c2", disc(x, y, 76, 74), shade=20))


def view(behind):
    mood = dict(open=.72, slant=.06, iris="#f0b82a", dark="#1c1a10", glint="#fff0a0", brow=0, on="Body")
    return [
        part("Crest", 420, 240, "Body", reed(520, 300, 190, 30), reed(580, 330, 150, 50), reed(470, 270, 140, -10)),
        bulb("EarRight", 420 if behind else 470, 240),
        bulb("EarLeft", 250 if behind else 230, 244),
        part("Tail", 680, 600, "Body"),
        arm("ArmRight", 90 if behind else 660, -1 if behind else 1),
        part("Body", 370, 720, "Figure",
            area("c9", "60,640 80,440 170,300 360,240 560,300 660,440 690,640 " + MUD,
                (mark("c3", disc(300, 440, 44, 34), disc(440, 390, 34, 26), disc(520, 520, 50, 36), disc(360, 560, 30, 22))
                if behind else "")
                + mark("c3", "0,690! 100,640 200,670 300,630 400,670 500,630 600,670 740,640! 740,800! 0,800!"), shade=44,
                gloss="130,420 180,340 270,290 210,350 164,430")),
        part("Head", 370, 640, "Body"),
        [eye(196, 246, 18, 40, **mood), part("Mouth", 90, 470, "Body", line(10, "84,470 130,500 190,510"))] if behind else [
            part("Mouth", 350, 480, "Head",
                area("c7", "110,430! 240,470 370,480 500,466 620,424! 610,560 520,640 360,660 200,640 120,560",
                    mark("c11", "200,640 260,570 360,556 460,570 520,640! 360,700")
                    + mark("#fff4dc",
                        *[put("-24,-16! 24,-16! 0,44!", x, 456 + y) for x, y in zip((150, 220, 300,
                            380, 460, 540), (0, 14, 20, 20, 12, -2))],
                        *[put("-22,20! 22,20! 0,-34!", x, y) for x, y in zip((180, 270, 450, 540), (612, 650, 648, 610))]),
                    shade=0)),
            hidden(part("MouthOpen", 350, 480, "Head",
                    area("c7", "90,390! 240,420 370,430 500,416 640,384! 650,570 540,670 360,690 180,670 90,570",
                        mark("c11", "190,670 250,590 360,570 470,590 530,670! 360,730")
                        + mark("#fff4dc",
                            *[put("-26,-16! 26,-16! 0,50!", x, 410 + y) for x, y in zip((140, 220,
                                300, 380, 460, 560), (0, 14, 20, 20, 12, -4))],
                            *[put("-22,20! 22,20! 0,-38!", x, y) for x, y in zip((170, 270, 450, 550), (636, 676, 674, 634))]),
                        shade=0))),
            hidden(part("MouthHurt", 350, 480, "Head",
                    line(12, "130,500 200,470 270,510 340,470 410,510 480,470 560,500 610,470"))),
            eyes([(216, 240, 44, 46), (456, 236, 48, 49)], **mood),
        ],
        part("Lily", 370, 250, "Body", lily(340 if behind else 346, 272 if behind else 270)),
        arm("ArmLeft", 650 if behind else 80, 1 if behind else -1),
    ]


creature = Creature(name="Miremaw", note="Toxitoad let the swamp in; now the swamp has a mouth.",
    clips="monsters/HeavyAttack monsters/HeavyDead",
    colors=dict(c9=("#654a96", "#ae86d0"), c2="#cfb0ea", c3="#4f9a3a", c7="#33204a", c10=("#f0b82a", "#fff0a0"),
        c11=("#d84a7a", "#ff9ab8")), density=350, feet=(370, 748),
    head=dict(also=("Body", "EarLeft", "EarRight", "Lily", "Eyes")), view=view)
