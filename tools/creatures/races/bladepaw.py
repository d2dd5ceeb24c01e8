from creature import Creature
from pieces import *


def blade(x, y, L, turn, f=1):
    return area("c1", put([(-12, 6, 1), (-18, -L * .5), (4, -L, 1), (16, -L * .45), (12, 6, 1)], x, y, f, 1, turn), shade=7, w=7)


def claws(x, y, turn, f=1):
    return (blade(x - 22 * f, y, 100, turn - 16 * f, f) + blade(x, y - 6, 116, turn, f) + blade(x + 22 * f, y, 100, turn + 16 * f,
            f)
        + area("c9", disc(x, y + 16, 44, 36), shade=12))


# The drawer: one compartment is open, since it is fighting.
def drawers(x, y):
    return part("Drawers", x, y + 60, "Body", blade(x - 34, y - 84, 80, -14), blade(x, y - 84, 92, 0),
        blade(x + 34, y - 84, 80, 14), area("c11", sharp(move("-78,-90 78,-90 78,110 -78,110", x, y)), shade=20),
        *[area("c7", sharp(f"{x - 60},{y + d} {x + 60},{y + d} {x + 60},{y + d + 44} {x - 60},{y + d + 44}"), shade=8, w=6)
        + area("c10", disc(x, y + d + 22, 9), shade=0, w=5) for d in (-76, -10, 56)])


def tail(shape):
    return part("Tail", 400, 600, "Body", area("c9", shape, mark("c3", "560,360! 700,380! 680,470! 560,450!"), shade=16))


def ear(name, x, flip, behind=False):
    return part(name, x, 190, "Head",
        area("c9", put("-30,40! 0,-70 40,-120! 76,-50 66,50!", x, 190, flip, 1),
            mark("c2", put("-4,20! 14,-50 38,-84! 54,-30 48,30!", x, 190, flip, 1)) if not behind else "", shade=10))


def front():
    return [
        tail("390,600 480,640 570,600 590,500 560,410 590,370! 650,420 670,530 620,660 500,710 390,670"),
        drawers(440, 470),
        leg("LegRight", "far", 400, 600, 770, 84, sock("c3", 400, 736, 60)),
        part("ArmRight", 410, 450, "Body", area("c9", "390,420 440,420 500,380 520,410 460,480 400,480", shade=10),
            claws(530, 360, 24)),
        part("Body", 330, 650, "Figure",
            area("c9", "240,500 260,410 330,380 400,410 424,500 400,620 330,660 260,620",
                mark("c2", "280,430! 330,410 370,440! 370,600 330,640 280,590"), shade=24),
            area("c3", "238,560! 330,586 424,556! 426,590! 330,620 236,594!", shade=6)),
        leg("LegLeft", "fore", 276, 580, 780, 100, sock("c3", 276, 744, 70)),
        ear("EarRight", 386, 1),
        ear("EarLeft", 234, -1),
        part("Head", 310, 410, "Body",
            area("c9", "176,290 192,204 310,156 428,204 444,290 470,340! 420,346 396,392 310,420 224,392 200,346 150,340!",
                mark("c2", "200,340 240,310 284,316 330,310 400,340 370,420 240,420")
                + mark("c3", "180,256! 290,276 440,250! 440,310! 290,326 180,316!"), shade=24,
                gloss="204,240 220,206 252,184 234,212 220,244")),
        mouths(280, 372, 34, fang=True),
        nose(280, 336, 18, "#3a2547"),
        eyes([(234, 288, 27, 26), (354, 284, 31, 28)], slant=.3, open=.7, iris="#f04a3a", dark="#2a0c14", glint="#ffc8b0",
            brow=0),
        part("ArmLeft", 250, 470, "Body", area("c9", "270,430 220,430 150,450 140,490 200,510 270,500", shade=12),
            claws(120, 450, -28, -1)),
    ]


def back():
    return [
        part("ArmRight", 250, 460, "Body", area("c9", "270,430 220,430 150,430 140,470 200,490 270,500", shade=12),
            claws(118, 420, -24, -1)),
        leg("LegRight", "far", 276, 600, 770, 84, sock("c3", 276, 736, 60)),
        ear("EarRight", 238, -1, 0),
        part("Snout", 200, 340, "Head", area("c2", "240,290 190,310 156,336 166,366 210,378 250,370", shade=10),
            area("#3a2547", disc(160, 334, 15, 12), shade=0, w=5), line(6, "172,360 194,364 214,356")),
        part("Head", 320, 410, "Body",
            area("c9", "200,290 214,204 320,156 438,204 454,290 480,340! 430,346 406,392 320,420 244,392 216,340",
                mark("c3", "190,256! 300,276 450,250! 450,310! 300,326 190,316!"), shade=24)),
        eye(220, 288, 17, 28, slant=.3, open=.7, iris="#f04a3a", dark="#2a0c14", glint="#ffc8b0", brow=0),
        ear("EarLeft", 390, 1, 1),
        part("Body", 330, 650, "Figure", area("c9", "240,500 260,410 330,380 410,410 434,500 410,620 330,660 260,620", shade=24)),
        leg("LegLeft", "fore", 390, 580, 780, 100, sock("c3", 390, 744, 70)),
        tail("340,620 430,660 550,610 580,510 550,410 580,370! 640,420 660,530 610,670 460,730 340,690"),
        drawers(336, 490),
        part("ArmLeft", 410, 460, "Body", area("c9", "400,430 450,430 510,400 530,430 470,490 410,500", shade=12),
            claws(544, 390, 24)),
    ]


creature = Creature(name="Bladepaw", note="its claws are sorted by occasion; today it took the long ones.",
    clips="monsters/CandyclawAttack",
    colors=dict(c9=("#5a6a80", "#a8bccc"), c1="#f4f8ff", c2="#e8eef4", c3="#c8382f", c7="#c8884a", c10=("#d8982a", "#ffe07a"),
        c11=("#7a4428", "#b8743f")), density=385, feet=(330, 784), front=front, back=back)
