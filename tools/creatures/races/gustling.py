from creature import Creature
from pieces import *


# Paper, four times folded, on a stick.
def pinwheel(x, y):
    def blade(turn, color):
        return area(color, put("0,0! 8,-70 -10,-128! 76,-150 128,-110! 84,-44!", x, y, 1, 1, turn),
            mark("#ffffff55", put("0,0! 8,-70 -10,-128! 60,-80!", x, y, 1, 1, turn)), shade=8)

    return part("Crest", x, y, "Head", *(blade(turn, color) for turn, color in ((10, "c10"), (100, "c11"), (190, "c10"), (280, "c11"))),
        area("c1", disc(x, y, 20), shade=5))


def wing(name, x, flip):
    def w(shape):
        return put(shape, x, 430, flip, 1)

    return part(name, x, 400, "Body",
        area("c9", w("-20,40 0,-20 70,-70 150,-84 204,-50 200,6 160,24 136,-2! 160,-12 160,-34 130,-32! 150,30 110,76 40,80"),
            mark("c3", w("170,-120! 240,-90! 240,40! 130,40! 136,-2 170,0 180,-50")), shade=14),
        line(5, w("100,-30 70,-10 40,20"), w("110,20 80,34 54,46")))


def foot(name, x, turn):
    return part(name, x, 530, "Body",
        area("c10", put("-8,-30! 8,-30! 12,14 36,44! 12,36 0,56! -12,36 -36,44! -12,14", x, 560, 1, 1, turn), shade=0, w=7))


def view(behind):
    mood = dict(open=.95, iris="#2fa89a", dark="#12383c", glint="#b8fff0", brow=.8)
    tail = part("Tail", 460, 470, "Body",
        area("c9", "430,430! 520,440 590,400 680,380! 640,436! 710,460! 640,490! 670,550! 560,550 450,520!", mark("c3", "610,360! 720,380! 700,580! 600,560! 620,500 600,450"),
            shade=12)) if not behind else part("Tail", 350, 500, "Body",
        area("c9", "300,460! 400,460! 424,530 480,610! 410,600! 390,656! 350,610! 310,656! 290,600! 220,610! 276,530", mark("c3", "200,570! 350,590 500,570! 500,660! 200,660!"), shade=14))
    return [
        [] if behind else tail,
        foot("LegRight", 380, -14),
        foot("LegLeft", 280, 10),
        wing("WingRight", 480, 1),
        part("Stick", 330, 200, "Head", area("c1", "320,90! 340,90! 344,230! 318,230!", shade=5, w=7)),
        part("Body", 330, 540, "Figure",
            area("c9", "140,380 160,270 240,206 340,192 440,212 512,290 522,400 470,500 340,546 210,510",
                mark("c3", "300,180! 380,180! 340,300!", "230,200! 280,190! 270,270!", "410,190! 460,220! 410,276!") if behind else
                mark("c2", "170,420 190,320 250,290 320,320 400,290 460,340 480,430 420,520 330,560 220,530") + mark("c3", "296,180! 360,180! 326,256!"),
                shade=36, gloss="166,340 188,280 246,236 208,290 184,346")),
        part("Head", 330, 470, "Body"),
        [eye(166, 350, 17, 37, **mood), part("Beak", 130, 400, "Head", area("c10", "172,372 124,384 84,416! 134,426 178,414", shade=6))] if behind else [
            part("Mouth", 250, 400, "Head", area("c10", "196,392 250,364 306,392 252,434", shade=8), line(5, "200,394 252,404 302,394")),
            hidden(part("MouthOpen", 250, 400, "Head", area("#a3263f", "202,396! 302,396! 254,452", shade=0, w=6),
                area("c10", "194,390 250,354 308,390! 252,404", shade=6), area("c10", "214,428! 252,442 290,428! 254,468", shade=0))),
            hidden(part("MouthHurt", 250, 400, "Head", area("c10", "196,392 250,364 306,392 252,434", shade=8),
                line(5, "206,398 222,390 238,402 252,392 268,402 284,390 300,398"))),
            part("Cheeks", 300, 390, "Head", mark("#ff9f9a", disc(174, 404, 18, 11), disc(382, 402, 21, 12))),
            eyes([(208, 342, 31, 41), (338, 340, 36, 44)], **mood)],
        pinwheel(330, 76),
        wing("WingLeft", 164, -1),
        tail if behind else [],
    ]


creature = Creature(name="Gustling", note="a chick that hasn't landed yet; its pinwheel sees to that.",
    colors=dict(c9=("#46a89c", "#8fe0d8"), c1="#fffaf0", c2="#e4fcf6", c3="#3f6fa0", c10=("#f0a02a", "#ffd86a"), c11=("#e0604a", "#ff9a7a")),
    density=460, feet=(330, 690), head=dict(also=("Body", "Stick"), small=dict(Crest=.8)), view=view)
