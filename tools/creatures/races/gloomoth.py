from creature import Creature
from pieces import *

MOON = "-10,-40 -40,-10 -30,34 10,40! -8,20 -14,-6 0,-30!"


def wing(name, x, flip):
    return part(name, x, 400, "Body",
        area("c3", put("0,20 90,30 170,80 190,150 150,190 110,170 90,200 40,150 0,90", x, 400, flip, 1),
            mark("c9", put("20,50 90,60 140,100 130,140 80,130 30,100", x, 400, flip, 1)), shade=18),
        area("c9", put("0,30 30,-80 120,-180 230,-210 270,-150 250,-60 260,10 190,50 80,60", x, 400, flip, 1),
            mark("c3", put("200,-240! 300,-220! 300,40! 250,20 230,-60 250,-130", x, 400, flip, 1))
            + mark("c10", put(MOON, x + flip * 150, 400 - 80, flip * 1.1, 1.1)), shade=22),
        line(5, put("20,10 60,-50 110,-100", x, 400, flip, 1), put("30,30 110,20 190,10", x, 400, flip, 1)))


def feeler(x, flip):
    return area("c2",
        put("0,10! 10,-40 50,-90 110,-110! 100,-84! 120,-78! 92,-60! 104,-46! 70,-40! 76,-20! 40,-18! 20,12!", x, 150, flip, 1),
        shade=6, w=7)


def lamp(x, y):
    return area("c3", put("-10,-40! 10,-40! 10,-26! 34,-14! 34,34! 0,48 -34,34! -34,-14! -10,-26!", x, y),
        mark("c7", disc(x, y + 10, 24, 26)) + mark("c10", disc(x, y + 12, 9, 10)), shade=0, w=7)


def view(behind):
    wings = [wing("WingRight", 380, 1), wing("WingLeft", 280, -1)]
    mood = dict(slant=-.12, open=.95, iris="#f0a83a", dark="#1c1230", glint="#ffe6a0", brow=.8)
    return [
        wings if not behind else [],
        part("Tail", 330, 540, "Body",
            area("c2", "270,480 330,460 390,480 400,550 360,620 330,650 300,620 260,550",
                mark("c3", "230,530! 330,550 430,530! 430,560! 330,580 230,560!",
                    "240,590! 330,606 420,590! 420,616! 330,632 240,616!"), shade=20), line(7, "330,650 332,680"),
            lamp(332, 722)),
        part("Body", 330, 500, "Figure", area("c1", cloud(330, 420, 104, 84, 9), shade=20)),
        wings if behind else [],
        part("EarRight", 380, 160, "Head", feeler(380, 1)),
        part("EarLeft", 280, 160, "Head", feeler(280, -1)),
        part("Head", 330, 380, "Body",
            area("c2", "200,280 214,190 330,140 446,190 460,280 420,360 330,384 240,360",
                mark("c3", "290,120! 370,120! 350,190 330,220! 310,190"), shade=26,
                gloss="222,240 238,200 276,174 256,206 240,246")),
        [eye(216, 282, 18, 44, **mood), part("Mouth", 230, 340, "Head", line(6, "222,340 238,346 252,340"))] if behind else [*mouths(306,
                346, 30), eyes([(258, 276, 36, 46), (376, 274, 41, 49)], **mood)],
    ]


creature = Creature(name="Gloomoth", note="its lamp gives darkness, and it flies toward it.",
    colors=dict(c9=("#5a3f8a", "#9a7ad0"), c1="#f0e8ff", c2="#b8a6d8", c3="#372659", c7="#120c24", c10=("#f0b83a", "#fff0a8")),
    density=410, feet=(330, 800), head=dict(small=dict(EarLeft=.8, EarRight=.8)), view=view)
