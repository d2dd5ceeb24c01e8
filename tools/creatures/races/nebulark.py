from creature import Creature
from pieces import *


def star(x, y, size, c="c1"):
    return mark(c, put("0,-14! 4,-4! 14,0! 4,4! 0,14! -4,4! -14,0! -4,-4!", x, y, size))


# The night sky is its fan: each feather carries a star.
def fan(x, y, start, end):
    feathers = [(start + (end - start) * i / 5, length) for i, length in enumerate((300, 350, 380, 380, 350, 300))]

    def feather(turn, length):
        def at(shape):
            return put(shape, x, y, 1, length / 100, turn)

        tip = put("0,0", x, y, 1, 1, turn)[0]
        tip = tip.x + math.sin(math.radians(turn)) * length, tip.y - math.cos(math.radians(turn)) * length
        return (area("c11", at("-12,0! -40,-50 -36,-84 0,-98! 36,-84 40,-50 12,0!"),
                mark("c3", at("-6,-10! -14,-50 0,-80! 14,-50 6,-10!")) + star(*put("0,-40", x, y, 1, length / 100, turn)[0][:2], .8), shade=10)
            + area("c10", put("0,-46! 12,-15! 46,-13! 19,8! 29,40! 0,21! -29,40! -19,8! -46,-13! -12,-15!", *tip, 1, 1, turn), shade=8, w=7))

    return part("Tail", x, y, "Body", *(feather(*one) for one in feathers))


def wing(name, x, flip):
    return part(name, x, 430, "Body",
        area("c9", put("0,-50 60,-66 120,-30 160,40 208,140! 154,124! 158,176! 106,142! 96,186! 50,130 10,90", x, 430, flip, 1),
            mark("c3", put("110,50! 260,90! 220,220! 20,220! 40,100!", x, 430, flip, 1)) + star(x + flip * 70, 430, 1.2), shade=18))


def leg(name, x):
    return part(name, x, 640, "Figure",
        area("c10", put("-8,-60! 8,-60! 10,0! 40,20 10,26 -10,28 -40,20! -10,0!", x, 690), shade=0, w=7))


def view(behind):
    mood = dict(open=.86, slant=.06, iris="#7a5cff", dark="#140e38", glint="#d8ccff", brow=.8)
    tail = fan(370, 640, -30, 100) if behind else fan(400, 570, -4, 112)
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
            part("Beak", 200, 320, "Head", area("c10", "234,316 190,306 150,290! 180,330 236,340", shade=6)),
            wing("WingLeft", 260, -1),
            tail,
        ] if behind else [
            part("Mouth", 250, 320, "Head", area("c10", "290,314 240,300 186,284! 208,322 250,338 294,334", shade=8),
                line(5, "200,296 240,318 288,324")),
            hidden(part("MouthOpen", 250, 320, "Head", area("c10", "290,306 236,284 184,236! 196,300 260,324", shade=6),
                    area("c10", "196,356! 240,330 292,324! 280,360 236,372", shade=6))),
            hidden(part("MouthHurt", 250, 320, "Head", area("c10", "290,314 240,300 186,284! 208,322 250,338 294,334", shade=8),
                line(5, "200,298 216,312 232,306 248,322 264,314 288,326"))),
            eyes([(270, 272, 26, 33), (374, 270, 31, 36)], **mood),
            wing("WingLeft", 254, -1),
        ],
    ]


creature = Creature(name="Nebulark", note="Starlet found its voice; the night sky is its fan.",
    colors=dict(c9=("#3f3fa8", "#8a8af0"), c1="#ffffff", c2="#e8e4ff", c3="#1c1a54", c10=("#f0a82a", "#ffe88a"),
        c11=("#7a3fc8", "#e08af0")), density=385, feet=(330, 716), head=dict(small=dict(Crest=.85)), view=view)
