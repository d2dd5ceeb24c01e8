from creature import Creature
from pieces import *


def gear(x, y, radius):
    teeth = []
    for i in range(8):
        for along, reach in ((0, .74), (.15, 1), (.45, 1), (.6, .74)):
            angle = (i + along) / 8 * 2 * math.pi
            teeth.append((x + math.cos(angle) * radius * reach, y + math.sin(angle) * radius * reach, True))
    return area("c10", Holed(teeth, [disc(x, y, -radius * .3, radius * .3)]), shade=8, w=7)


def screw(x, y, turn):
    return (area("c7", put("-9,-20! 9,-20! 7,40! 0,58! -7,40!", x, y, 1, 1, turn), shade=0, w=6)
        + area("c7", put("-24,-40! 24,-40! 20,-18! -20,-18!", x, y, 1, 1, turn), shade=5, w=6)
        + line(5, put("-8,-2 9,4", x, y, 1, 1, turn), put("-8,14 8,20", x, y, 1, 1, turn)))


def spring(x, y):
    return line(8,
        *[[(x - 22, y + i * 18), (x, y + i * 18 + 12), (x + 22, y + i * 18), (x, y + i * 18 - 4)] for i in (0, 1, 2, 3)])


def gills(name, x, flip):
    return part(name, x, 270, "Head",
        *[area("c11", put("0,-16 50,-34 100,-30 130,-60! 140,-20 110,6! 60,10 0,16", x, 270, flip * k, k, t * flip),
            shade=8) for t, k in ((-34, 1), (4, 1.15), (40, .95))])


# A spinning top: the lower it gets, the faster.
def top(behind):
    return part("Body", 330, 640, "Figure",
        area("c9", "180,440 250,400 410,400 480,440 500,500 450,560 400,620 360,690 330,760! 300,690 260,620 210,560 160,500",
            mark("c3", "150,480! 330,530 510,470! 500,520 330,580 160,530!", "190,560! 330,610 460,560! 430,600 330,650 230,600!",
                "260,640! 330,676 400,640! 370,690 330,706 290,690!")
            + mark("c2", "180,440 330,480 480,436! 440,400! 220,400!"), shade=26))


def view(behind):
    mood = dict(slant=.08, open=.94, iris="#e0508a", dark="#2a1030", glint="#ffd0e8", brow=.8)
    return [
        part("WingRight", 330, 500, "Body", gear(100 if behind else 570, 430, 62), spring(70 if behind else 610, 540)),
        top(behind),
        gills("EarRight", 438, 1),
        gills("EarLeft", 222, -1),
        part("Head", 330, 430, "Body",
            area("c9", "176,310 200,216 330,170 460,216 484,310 440,400 330,436 220,400",
                mark("c3", disc(300, 230, 20, 14), disc(380, 260, 26, 18), disc(320, 310, 16, 11))
                if behind else mark("c2", "190,350 240,316 330,324 420,316 470,350 420,440 240,440"), shade=28,
                gloss="206,280 226,236 266,208 244,244 226,286")),
        [eye(192, 318, 17, 34, **mood)] if behind else [*mouths(300, 372, 46, two=False),
            eyes([(244, 306, 27, 34), (380, 304, 31, 37)], **mood)],
        part("WingLeft", 330, 500, "Body", screw(570 if behind else 90, 450, -24 if behind else 24),
            gear(600 if behind else 110, 570, 40)),
    ]


creature = Creature(name="Vortexel", note="it took the clock apart; these are the parts that were left over.",
    colors=dict(c9=("#5a4a8a", "#a894e0"), c2="#e4dcff", c3="#3a2a68", c7="#b8b4c8", c10=("#d88a2a", "#ffd06a"),
        c11=("#e0508a", "#ff9ac0")), density=420, feet=(330, 780), view=view)
