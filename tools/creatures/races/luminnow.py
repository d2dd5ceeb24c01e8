from creature import Creature
from pieces import *


# One more, and somebody could read by it.
def shade(x, y):
    def at(shape):
        return put(shape, x, y, 1, 1, 6)

    return part("Crest", x, y, "Head",
        line(6, at("96,0 100,60 98,96")), area("c10", put(disc(98, 108, 17), x, y, 1, 1, 6), shade=5, w=7),
        area("c10", at("-150,0 0,-30 150,0 140,22 0,34 -140,22"), shade=0),
        area("c3", at("-156,6! -84,-190! 84,-190! 156,6! 100,24 0,30 -100,24"),
            mark("c2", at("-100,40! -60,-200! -24,-200! -36,40!"), at("36,40! 24,-200! 60,-200! 100,40!")), shade=24),
        area("c10", at("-164,-6! -100,14 0,20 100,14 164,-6! 162,24! 100,40 0,46 -100,40 -162,24!"), shade=8),
        area("c10", at("-14,-190! 14,-190! 12,-216 0,-226 -12,-216"), shade=0, w=7))


def fin(name, x, y, flip):
    return part(name, x, y, "Body",
        area("c2", put("0,-30 60,-56 120,-56 180,-30! 140,0! 170,40! 118,46! 116,92! 50,70 0,30", x, y, flip, 1), shade=12),
        line(5, put("40,0 80,-4 110,-10", x, y, flip, 1), put("36,18 64,30 84,50", x, y, flip, 1)))


def tail(x, y):
    def at(shape):
        return move(shape, x, y)

    return part("Tail", x, y, "Body",
        area("c2", at("-20,-40! 50,-60 100,-130 190,-170! 184,-90 150,-20! 190,30 190,110! 110,90 50,50 -20,44!"),
            mark("c9", at("-40,-60! 60,-60 70,0 50,60! -40,60!")) + mark("c10", at("200,-190! 140,-130! 180,-80! 220,-100!"), at("200,130! 140,80! 180,40! 220,60!")), shade=16),
        line(5, at("50,-20 100,-70 150,-110"), at("54,20 100,46 150,74")))


def view(behind):
    mood = dict(open=.95, iris="#2a9be8", dark="#12244e", glint="#bff0ff", brow=0)
    return [
        [] if behind else tail(470, 420),
        fin("WingRight", 460, 500, 1) if not behind else fin("WingRight", 190, 490, -1),
        part("Body", 320, 560, "Figure",
            area("c9", "106,410 130,310 230,250 340,240 440,270 510,350 520,440 460,530 330,570 190,540",
                mark("c3", "300,230! 360,300! 330,360! 276,290!", "410,250! 460,320! 430,380! 384,310!") + mark("c2", "100,470! 300,540 520,470! 500,600! 150,600!") if behind else
                mark("c2", "100,470! 200,500 320,510 430,490 530,430! 520,600! 150,600!") + mark("c3", "450,280! 490,350! 470,400! 440,350!"), shade=34,
                gloss="136,370 160,320 220,284 190,326 164,376")),
        part("Head", 300, 500, "Body"),
        [eye(138, 400, 18, 38, **mood), part("Mouth", 140, 470, "Head", line(7, "124,466 144,476 166,470"))] if behind else [
            mouths(236, 466, 38, two=False),
            part("Cheeks", 260, 450, "Head", mark("#ff9fb0", disc(146, 450, 20, 12), disc(372, 448, 23, 13))),
            eyes([(186, 388, 34, 42), (322, 384, 39, 46)], **mood)],
        shade(310, 276),
        fin("WingLeft", 400, 500, 1) if not behind else fin("WingLeft", 420, 510, 1),
        tail(420, 430) if behind else [],
    ]


creature = Creature(name="Luminnow", note="a hundred of them make a good reading lamp; this one brought the shade.",
    colors=dict(c9=("#d89a2a", "#fff07a"), c1="#fffdf0", c2="#8ad0ff", c3="#2a7ad8", c10=("#ffb81f", "#ffe66a")),
    density=460, feet=(320, 660), head=dict(also=("Body",), small=dict(Crest=.9)), view=view)
