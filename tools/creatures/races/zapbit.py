from creature import Creature
from pieces import *


def plug(x, y, turn):
    def at(shape):
        return put(shape, x, y, 1, 1, turn)

    return (area("c1", at("-24,-84! -8,-84! -8,-40! -24,-40!") , shade=0, w=7) + area("c1", at("8,-84! 24,-84! 24,-40! 8,-40!"), shade=0, w=7)
        + area("c3", at("-44,-44! 44,-44! 40,6 16,30 -16,30 -40,6"), shade=10))


# What it hugs, shines.
def bulb(x, y):
    return part("Bulb", x, y, "Body",
        area("c3", move("-40,84! 40,84! 36,150! 14,168 -14,168 -36,150!", x, y), shade=10), line(6, move("-38,106 0,114 38,106", x, y), move("-36,130 0,138 36,130", x, y)),
        area("c10", move("-44,92! -60,56 -104,10 -108,-50 -66,-104 0,-122 66,-104 108,-50 104,10 60,56 44,92!", x, y),
            mark("c1", move("-70,-10 -50,-76 0,-94 50,-76 70,-10 30,30 -30,30", x, y)), shade=0, gloss=move("-84,-30 -70,-74 -34,-98 -56,-62 -66,-28", x, y)),
        line(6, move("-16,88 -30,10 -10,-18 0,6 10,-18 30,10 16,88", x, y)))


def view(behind):
    mood = dict(open=.95, iris="#18b0a8", dark="#0e3a44", glint="#b8fff4", brow=.9)
    bolt = "-10,-70! 34,-74! 14,-16! 44,-20! -22,74! -2,12! -34,16!"
    return [
        part("Tail", 400, 620, "Body", line(16, "390,610 440,690 530,700 580,640 584,570"), plug(586, 540, 8)),
        bulb(210, 470) if behind else [],
        part("Body", 380, 640, "Figure",
            area("c9", "246,430 300,380 380,366 460,390 504,450 500,540 450,610 420,680! 370,650 290,600 244,520", mark("c10", put(bolt, 390, 520, 1)) if behind else "",
                shade=28)),
        # A drop, or a flame: its tip shows where the current comes from.
        part("Crest", 370, 180, "Head", area("c9", "280,210 300,130 370,80 400,0 470,-40! 460,30 500,70 480,140 456,210", mark("c10", "400,40 440,0 470,-60! 500,60 440,90"), shade=16)),
        part("Head", 360, 420, "Body",
            area("c9", "190,300 210,196 290,140 370,130 456,150 526,210 540,310 490,400 370,434 240,400", shade=30, gloss="216,270 236,210 290,172 254,216 236,276"),
            "" if behind else area("c2", "226,306 250,232 350,206 450,236 476,310 430,380 350,396 268,376", shade=16)),
        [eye(212, 300, 16, 36, **mood), part("Mouth", 220, 360, "Head", line(6, "216,362 234,368 252,362"))] if behind else [
            part("Cheeks", 340, 350, "Head", mark("#ffb0a0", disc(256, 344, 18, 11), disc(438, 342, 20, 12))),
            mouths(336, 352, 36, fang=True, side=22),
            eyes([(292, 294, 29, 37), (408, 292, 33, 40)], **mood),
            bulb(220, 500)],
        [part("ArmLeft", 300, 470, "Body", area("c9", "310,430 240,440 150,470 130,510 160,536 240,520 310,500", shade=12))] if behind else [
            part("ArmLeft", 150, 500, "Bulb", area("c9", "90,440 130,430 160,456 158,490 176,512 150,540 110,530 86,490", shade=10)),
            part("ArmRight", 440, 500, "Body", area("c9", "470,450 486,520 420,580 310,590 236,570 228,536 260,520 320,530 400,490", shade=12),
                line(5, "252,540 274,546"))],
    ]


creature = Creature(name="Zapbit", note="charges lamps by hugging them.",
    colors=dict(c9=("#e88a1a", "#ffd44a"), c1="#fffbe8", c2="#fff6cf", c3="#7a5a8a", c10=("#ffe03a", "#fffbc0")),
    density=480, feet=(360, 750), head=dict(small=dict(Crest=.9)), view=view)
