from creature import Creature
from pieces import *


def star(x, y, size, c="c1"):
    return mark(c, put("0,-14! 4,-4! 14,0! 4,4! 0,14! -4,4! -14,0! -4,-4!", x, y, size))


# Its tail is a galaxy, spread like a wheel.
def galaxy(x, y, radius):
    return part("Tail", x, y + 90, "Body",
        area("c11", [(u, v, i % 2 == 0) for i, (u, v, _) in enumerate(burst(x, y, radius * .88, radius * 1.02, 16, tall=.94, uneven=.02))],
            mark("c3", disc(x, y, radius * .70, radius * .64))
            + mark("c11", [*spiral(x, y, radius * .66, 1.1, -60), *reversed(spiral(x, y, radius * .50, 1.1, -60))],
                [*spiral(x, y, radius * .66, 1.1, 120), *reversed(spiral(x, y, radius * .50, 1.1, 120))])
            + mark("c10", disc(x, y, radius * .2, radius * .18))
            + "".join(star(x + a * radius, y + b * radius, k) for a, b, k in ((-.5, -.6, 1.6), (.55, -.55, 1.2), (.8, .1, 1.6),
                (-.82, 0, 1.2), (.1, -.82, 1.4), (-.3, -.4, .8), (.36, -.3, 1), (-.6, .5, 1.2), (.6, .5, 1))), shade=0))


def wing(name, x, flip):
    return part(name, x, 430, "Body",
        area("c9", put("0,-50 70,-60 130,-10 170,70 220,130! 150,124 160,170! 100,140 90,180! 40,120 0,60", x, 430, flip, 1),
            mark("c3", put("90,60! 260,110! 200,200! 60,200!", x, 430, flip, 1)) + star(x + flip * 70, 430, 1.2), shade=18))


def leg(name, x):
    return part(name, x, 640, "Figure",
        area("c10", put("-8,-60! 8,-60! 10,0! 40,20 10,26 -10,28 -40,20! -10,0!", x, 690), shade=0, w=7))


def view(behind):
    mood = dict(open=.86, slant=.06, iris="#7a5cff", dark="#140e38", glint="#d8ccff", brow=.8)
    tail = galaxy(370 if behind else 440, 470 if behind else 410, 190 if behind else 236)
    return [
        [tail] if not behind else [],
        leg("LegRight", 370),
        leg("LegLeft", 290),
        wing("WingRight", 410 if behind else 400, 1),
        part("Body", 330, 640, "Figure",
            area("c9", "210,500 240,390 330,350 420,390 450,500 410,610 330,650 250,610",
                mark("c2", "230,440! 270,470! 290,430! 330,480! 360,430! 390,470! 430,440! 420,600 330,660 230,600")
                + star(330, 550, 3, "c10") if not behind else "", shade=26)),
        part("Crest", 330, 180, "Head",
            area("c10", put("0,-90! 18,-34! 74,-50! 40,0! 40,60! -40,60! -40,0! -74,-50! -18,-34!", 336, 150), shade=12)),
        part("Head", 330, 400, "Body",
            area("c9", "212,290 226,206 330,160 434,206 448,290 410,370 330,400 250,370",
                star(340, 270, 2.4) if behind else mark("c2", "226,310 260,260 330,270 400,260 434,310 390,400 270,400"),
                shade=24, gloss="234,262 250,222 284,196 264,230 250,266")),
        [
            eye(224, 290, 16, 33, **mood),
            part("Mouth", 200, 320, "Head", area("c10", "234,316 190,306 150,290! 180,330 236,340", shade=6)),
            wing("WingLeft", 260, -1),
            tail,
        ] if behind else [
            part("Mouth", 250, 320, "Head", area("c10", "290,314 240,300 186,284! 208,322 250,338 294,334", shade=8),
                line(5, "200,296 240,318 288,324")),
            hidden(part("MouthOpen", 250, 320, "Head", area("c10", "290,306 236,284 184,236! 196,300 260,324", shade=6),
                    area("c10", "196,356! 240,330 292,324! 280,360 236,372", shade=6))),
            eyes([(270, 272, 26, 33), (374, 270, 31, 36)], **mood),
            wing("WingLeft", 254, -1),
        ],
    ]


creature = Creature(name="Nebulark", note="Starlet found its voice; the night sky is its fan.",
    colors=dict(c9=("#3f3fa8", "#8a8af0"), c1="#ffffff", c2="#e8e4ff", c3="#1c1a54", c10=("#f0a82a", "#ffe88a"),
        c11=("#7a3fc8", "#e08af0")), density=385, feet=(330, 716), head=dict(small=dict(Crest=.85)), view=view)
