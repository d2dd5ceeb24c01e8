from creature import Creature
from pieces import *


# Each horn is a wheel as large as its head.
def wheel(name, x, y, radius, flip):
    return part(name, x - flip * radius * .6, y, "Head",
        area("c3", disc(x, y, radius), mark("#ffffff28", disc(x - radius * .2, y - radius * .25, radius * .62)), shade=24),
        line(8, spiral(x, y, radius * .86, 1.9, 170 if flip > 0 else 170, flip)),
        *[line(5,
            [(x + math.cos(a * .01745 + d) * radius * q, y + math.sin(a * .01745 + d) * radius * q) for q, d in ((.98, 0),
                (.74, .06))]) for a in (20, 65, 110, 155, 200, 245, 290, 335)])


def wrap(x, y):
    return (area("c1", disc(x, y, 54, 50), shade=16)
        + line(5, [(x - 46, y - 14), (x, y - 2), (x + 46, y - 18)], [(x - 50, y + 10), (x, y + 24), (x + 46, y + 8)]))


def sash(x=0):
    return area("c11", f"{206 + x},560! {330 + x},590 {462 + x},556! {470 + x},604! {330 + x},640 {200 + x},608!", shade=8)


def knot(x, y):
    return (area("c11", put("-10,0! -50,60 -60,130! -20,110! 0,20!", x, y), shade=8)
        + area("c11", put("0,0! 30,70 70,120! 76,70! 20,0!", x, y), shade=8) + area("c11", disc(x, y, 24, 20), shade=6))


def tail(shape):
    return part("Tail", 430, 640, "Body", area("c9", shape, shade=20))


def front():
    return [
        tail("390,580 480,640 570,640 640,570 690,590 680,660 590,730 470,730 400,700"),
        leg("LegRight", "far", 412, 620, 800, 110, sock("c3", 412, 764, 80)),
        part("ArmRight", 470, 460, "Body", area("c9", "430,420 500,420 560,490 560,560 510,566 440,500", shade=14),
            wrap(540, 590)),
        part("Body", 330, 690, "Figure",
            area("c9", "180,500 220,400 330,370 440,400 486,500 470,640 340,690 200,640",
                mark("c2", "220,440! 330,420 400,440! 400,600 330,690 240,640") + line(6, "240,500 320,516 400,496"), shade=30),
            sash(), knot(270, 604)),
        leg("LegLeft", "fore", 254, 600, 812, 128, sock("c3", 254, 776, 90)),
        wheel("EarRight", 486, 250, 118, 1),
        wheel("EarLeft", 150, 256, 126, -1),
        part("Head", 316, 420, "Body",
            area("c9", "192,290 206,200 316,150 426,200 440,290 410,380 310,430 222,384",
                mark("c2", "200,350 240,310 290,320 340,308 400,344 370,450 240,450") + mark("c3", "286,140! 346,140! 316,230!"),
                shade=26)),
        part("Band", 316, 210, "Head", area("c11", "198,216! 316,180 434,216! 440,248! 316,212 192,248!", shade=6, w=7)),
        mouths(290, 374, 38),
        nose(290, 330, 22),
        eyes([(246, 284, 26, 32), (364, 282, 30, 35)], slant=.3, open=.62, iris="#3a9a5a", dark="#12301c", glint="#c8ffd0",
            brow=0),
        part("ArmLeft", 190, 460, "Body", area("c9", "230,420 160,420 96,490 96,566 146,574 220,500", shade=16), wrap(118, 600)),
    ]


def back():
    return [
        part("ArmRight", 190, 460, "Body", area("c9", "230,420 160,420 96,490 96,560 146,566 220,500", shade=16), wrap(118, 590)),
        wheel("EarRight", 166, 240, 112, -1),
        part("Snout", 210, 360, "Head", area("c2", "250,290 200,316 170,346 180,380 230,394 270,384", shade=10),
            area("#5a2440", disc(176, 344, 18, 14), shade=0, w=5), line(6, "186,372 210,376 230,368")),
        leg("LegRight", "far", 262, 620, 796, 110, sock("c3", 262, 760, 80)),
        part("Head", 330, 420, "Body",
            area("c9", "212,290 222,200 330,150 440,200 454,290 420,380 330,430 250,384",
                mark("c3", "300,140! 360,140! 330,240!"), shade=26)),
        part("Band", 330, 210, "Head", area("c11", "212,216! 330,180 448,216! 454,248! 330,212 206,248!", shade=6, w=7)),
        eye(234, 296, 16, 32, slant=.3, open=.62, iris="#3a9a5a", dark="#12301c", glint="#c8ffd0", brow=0),
        wheel("EarLeft", 500, 256, 126, 1),
        part("Body", 330, 690, "Figure",
            area("c9", "180,500 220,400 330,370 440,400 486,500 470,640 340,690 200,640",
                mark("c3", "296,390! 370,390! 334,470!", "296,480! 370,480! 334,560!"), shade=30), sash()),
        leg("LegLeft", "fore", 410, 600, 812, 128, sock("c3", 410, 776, 90)),
        part("ArmLeft", 480, 460, "Body", area("c9", "440,420 510,420 570,490 570,566 520,574 450,500", shade=16),
            wrap(548, 600)),
        tail("300,600 370,600 440,680 540,680 600,620 646,640 630,710 540,770 420,760 320,680"),
    ]


creature = Creature(name="Roundhorn", note="Jabroo’s buds have rolled up into two wheels.",
    colors=dict(c9=("#a8402f", "#e88a5a"), c1="#fff6ea", c2="#ffe0c0", c3="#6f4a3a", c11=("#2f7a3f", "#7ac85a")), density=360,
    feet=(340, 812), front=front, back=back)
