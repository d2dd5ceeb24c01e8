from creature import Creature
from pieces import *


# Sand in front of it, and a ring to swim with, in case there should be water.
def sand():
    return part("Sand", 360, 620, "",
        area("c2", "-10,640! 60,580 150,560 230,590 330,560 440,590 540,556 640,580 730,640! 640,668 360,680 80,668",
            mark("#ffffff60", "60,600! 150,574 220,596! 150,590", "460,596! 540,570 620,590! 540,586"), shade=16))


def ring():
    return part("Ring", 350, 540, "Body",
        area("c1", "90,500 180,476 350,470 520,476 610,500 620,550 540,590 350,604 160,590 80,550",
            mark("c11",
                *[f"{x - 34},440! {x + 34},440! {x + 40},620! {x - 40},620!" for x in (110, 270, 430, 570)]),
            shade=20, gloss="130,516 200,498 300,492 200,510"))


def fin(x, f=1):
    return part("Crest", x, 270, "Body",
        area("c9", put("-90,50! -50,-60 30,-170 130,-220! 96,-130 110,-50 130,50!", x, 280, f, 1),
            mark("c3", put("60,-300! 200,-260! 130,-100 100,-150 66,-160!", x, 280, f, 1)), shade=18),
        line(5, put("-10,10 20,-60 60,-110", x, 280, f, 1), put("40,20 56,-40 80,-80", x, 280, f, 1)))


def tail(x, y):
    return part("Tail", x, y + 60, "",  # it stays in the sand
        area("c9", put("-40,60! -20,0 -50,-70 -110,-120! -30,-110 10,-50! 50,-110 130,-130! 80,-60 50,0 50,60!", x, y),
            mark("c3", put("-130,-140! -40,-130! -50,-80!", x, y), put("140,-150! 60,-140! 90,-80!", x, y)), shade=14))


def teeth(p, y, d):
    return mark("#fff", *[f"{x - 15},{y}! {x + 15},{y}! {x},{y + d}!" for x in p])


def view(behind):
    mood = dict(slant=.12, open=.9, iris="#e08a2a", dark="#2a1810", glint="#ffe0a0", brow=.8)
    return [
        [tail(680, 560)] if not behind else [],
        fin(370 if behind else 390),
        part("Body", 350, 620, "Figure",
            area("c9", "120,560 130,400 200,290 340,236 480,290 570,400 590,550 540,606 170,606",
                (mark("c1", "80,470! 180,440 300,440 420,440 480,500 480,680! 80,680!") if not behind else "")
                + mark("c3", "480,330! 520,390! 500,400!", "510,350! 556,410! 534,424!"), shade=34,
                gloss="160,390 200,320 270,276 220,340 186,400")),
        part("Head", 330, 500, "Body"),
        [eye(146, 390, 18, 36, **mood), part("Mouth", 150, 460, "Head", line(7, "128,450 160,464 190,458"))] if behind else [
            part("Mouth", 260, 450, "Head",
                area("#a3263f", "150,420! 260,436 390,416! 370,476 260,496 170,476", teeth([180, 220, 262, 304, 348], 426, 26),
                    shade=0)),
            hidden(part("MouthOpen", 260, 450, "Head",
                    area("#a3263f", "140,410! 260,426 400,406! 384,500 260,530 156,500",
                        teeth([172, 216, 262, 308, 356], 418, 30) + mark("#ff8f8f", "200,510 260,476 330,506 260,540"),
                        shade=0))),
            hidden(part("MouthHurt", 260, 450, "Head", line(8, "150,450 190,434 230,452 270,434 310,452 350,434 384,446"))),
            eyes([(206, 356, 30, 37), (336, 352, 35, 40)], **mood),
        ],
        ring(),
        part("ArmRight", 560, 480, "Body", area("c9", "540,470 600,440 680,440 710,470! 660,500 560,520", shade=10)),
        part("ArmLeft", 140, 480, "Body", area("c9", "160,470 100,440 20,440 -10,470! 40,500 140,520", shade=10)),
        [tail(450, 600)] if behind else [],
        sand(),
    ]


creature = Creature(name="Dunefin", clips="monsters/HeavyDead", note="swims in sand; the ring is for water.",
    colors=dict(c9=("#b8763a", "#f0c07a"), c1="#fff6e6", c2="#f0d08a", c3="#7a4428", c11=("#e0402f", "#ff7a5a")), density=400,
    feet=(360, 660), head=dict(also=("Body",)), view=view)
