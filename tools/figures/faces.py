#!/usr/bin/env python3
"""faces.py OUT: draws the faces of the trainers: eyes, eyebrows, mouths, the nose, and what is painted on them. Each is a picture of the whole face, so that they fit together.
1000 pixels are one unit of the world; the picture's middle lies on the object's place."""
import pathlib
import re
import sys

out = pathlib.Path(sys.argv[1]) / "pictures/trainers"
out.mkdir(parents=True, exist_ok=True)
INK = "#3a2547"


def write(name, says, body):
    (out / f"{name}.svg").write_text(f'''<!-- {says} -->
<svg xmlns="http://www.w3.org/2000/svg" width="520" height="400" data-recolor="yes" data-density="1000" data-pivot="0.5 0.5">
  <style>.c1{{fill:#8a5a3a}}</style>
  <g stroke="{INK}" stroke-linejoin="round" stroke-linecap="round">{body}
  </g>
</svg>
''')


def group(name, joint, body, hidden=False):
    return f'''
    <g id="{name}" data-joint="{joint}"{' data-hidden="yes"' if hidden else ""}>{body}</g>'''


def eyes(name, top, low, tilt=0, lash=0, lid=15, iris=33, pupil=18, star=False, apart=111, size=1.2):
    """top, low: how far the eye opens above and below its middle; lash: so many lashes."""
    y = 226
    white = (f"M-42 6C-43 {-top * .6:.0f} -24 {-top} 4 {-top}C32 {-top} 47 {-top * .57:.0f} 46 4"
             f"C45 {low * .68:.0f} 28 {low} 2 {low}C-24 {low} -41 {low * .71:.0f} -42 6z")
    upper = f"M-46 {-top * .22:.0f}C-41 {-top * .78:.0f} -20 {-top - 4} 6 {-top - 4}C32 {-top - 4} 48 {-top * .75:.0f} 54 -8"
    if lash: upper += "L67 -23"
    lashes = f'<path fill="none" stroke-width="9" d="M46 {-top * .64:.0f}L63 {-top * .64 - 15:.0f}"/>' if lash > 1 else ""
    tall = iris * 1.34
    light = ('<path fill="#fff" d="M-13 -38L-7 -25L6 -19L-7 -13L-13 0L-19 -13L-32 -19L-19 -25z"/>' if star else
             '<circle fill="#fff" cx="-12" cy="-19" r="14"/>')
    opened = ""
    for side in (-1, 1):
        x = 260 + side * apart
        flip = f"translate({x} {y}) rotate({tilt * side}) scale({side * size} {size})"
        opened += f'''
      <clipPath id="white{side + 1}"><path transform="{flip}" d="{white}"/></clipPath>
      <path transform="{flip}" fill="#fff" stroke="none" d="{white}"/>
      <g clip-path="url(#white{side + 1})" stroke="none"><g transform="translate({x - 3 * side} {y + 3}) scale({size})">
        <ellipse class="c1" rx="{iris}" ry="{tall:.0f}"/>
        <ellipse class="shade" fill="{INK}" fill-opacity=".35" cy="-12" rx="{iris}" ry="{tall - 12:.0f}"/>
        <ellipse fill="#2a1838" rx="{pupil}" ry="{pupil * 1.45:.0f}" cy="-2"/>
        <path class="light" fill="#fff" fill-opacity=".45" d="M-20 {tall * .48:.0f}C-10 {tall * .8:.0f} 10 {tall * .8:.0f} 20 {tall * .48:.0f}C10 {tall * .62:.0f} -10 {tall * .62:.0f} -20 {tall * .48:.0f}z"/>
        {light}<circle fill="#fff" cx="13" cy="17" r="6.500"/>
      </g></g>
      <g transform="{flip}" fill="none"><path stroke-width="8" d="{white}"/><path stroke-width="{lid}" d="{upper}"/>{lashes}</g>'''
    closed = "".join(f'<path fill="none" stroke-width="13" d="M-44 0C-26 24 24 24 46 -4{"L60 -16" if lash else ""}" '
                     f'transform="translate({260 + s * apart} {y + 10}) scale({s} 1)"/>' for s in (-1, 1))
    smiling = "".join(f'<path fill="none" stroke-width="13" d="M-44 12C-24 -20 24 -20 46 12" '
                      f'transform="translate({260 + s * apart} {y}) scale({s} 1)"/>' for s in (-1, 1))
    write("eyes_" + name, "A trainer's eyes; c1 the iris.", group("Open", f"260 {y}", opened) +
          group("Closed", f"260 {y}", closed, True) + group("Smiling", f"260 {y}", smiling, True))


def paler(path, width, transform=""):
    """The skin around a line is a little paler, so that the line also shows on dark skin."""
    return f'<path fill="none" stroke="#fff" stroke-opacity=".07" stroke-width="{width}" d="{path}"{transform}/>'


def brows(name, path, y=134, apart=112, turn=0):
    write("brows_" + name, "A trainer's eyebrows.", group("Brows", f"260 {y}", "".join(
        paler(path, 22, place) + f'<path class="c1" stroke-width="7" d="{path}"{place}/>'
        for place in (f' transform="translate({260 + s * apart} {y}) scale({s * 1.05} 1.1) rotate({turn})"' for s in (-1, 1)))))


def mouth(name, rest):
    """rest: as it is most of the time; the others come with moods."""
    laugh = ('<path fill="#a3263f" stroke-width="8" d="M214 296C242 305 278 305 306 296C306 332 288 350 260 350C232 350 214 332 214 296z"/>'
             '<path fill="#ff8f8f" stroke="none" d="M236 336C246 322 274 322 284 336C277 344 268 346 260 346C252 346 243 344 236 336z"/>'
             '<path fill="#fff" stroke="none" d="M224 303C246 309 274 309 296 303L292 313C274 317 246 317 228 313z"/>')
    sad = '<path fill="none" stroke-width="10" d="M234 322C244 306 276 306 286 322"/>'
    line = re.search(r'<path fill="none" stroke-width="(?:11|9)" d="(M[^M"]*)', rest) or re.search(r' d="(M[^M"]*)', rest)
    lips = paler(line[1], 30)
    write("mouth_" + name, "A trainer's mouth.", group("Rest", "260 312", lips + rest) + group("Laughing", "260 312", laugh, True) +
          group("Sad", "260 312", sad, True))


eyes("round_f", 56, 56, lash=2)
eyes("cat_f", 50, 46, tilt=-9, lash=2, iris=31)
eyes("gentle_f", 50, 58, tilt=6, lash=1, iris=36, pupil=20)
eyes("star_f", 58, 56, lash=2, star=True, iris=36, pupil=16)
eyes("dreamy_f", 32, 56, tilt=5, lash=2, lid=17, iris=35)
eyes("fox_f", 40, 36, tilt=-14, lash=2, iris=29, pupil=15)
eyes("doll_f", 62, 60, lash=2, iris=41, pupil=25)
eyes("button_f", 42, 44, lash=1, iris=40, pupil=34, lid=13)
eyes("round_m", 48, 50)
eyes("sharp_m", 34, 44, tilt=-8, lid=18, iris=30)
eyes("calm_m", 26, 46, tilt=3, lid=17, iris=32)
eyes("bright_m", 55, 52, iris=34, pupil=19)
eyes("sleepy_m", 14, 46, tilt=2, lid=20, iris=32)
eyes("fox_m", 30, 34, tilt=-13, lid=17, iris=28, pupil=15)
eyes("star_m", 54, 50, star=True, iris=36, pupil=16)
eyes("button_m", 40, 42, iris=38, pupil=33, lid=13)

brows("soft_f", "M-36 4C-18 -14 18 -18 44 -2C18 -8 -14 -4 -36 4z", 130)
brows("high_f", "M-34 8C-14 -18 20 -20 46 4C20 -8 -12 -6 -34 8z", 122)
brows("bold_f", "M-40 8C-20 -16 20 -20 48 -4C46 6 40 6 34 4C12 -4 -16 0 -36 12z", 128)
brows("shy_f", "M-34 -8C-14 -16 18 -10 42 8C18 -2 -12 -8 -34 -8z", 126)
brows("arched_f", "M-36 10C-22 -14 6 -26 44 2C16 -14 -10 -8 -36 10z", 124)
brows("straight_f", "M-38 -2C-12 -8 18 -8 44 0L42 7C16 2 -12 2 -36 6z", 130)
brows("thick_f", "M-42 8C-26 -18 20 -24 50 -2C46 12 36 10 28 6C6 0 -16 4 -34 16C-42 18 -46 14 -42 8z", 130)
brows("dots_f", "M-17 -2C-17 -14 17 -14 17 -2C17 10 -17 10 -17 -2z", 124)
brows("soft_m", "M-42 10C-20 -16 22 -22 50 -4C46 6 40 6 34 4C12 -2 -16 2 -36 16C-42 18 -44 14 -42 10z", 140)
brows("sharp_m", "M-46 16L-40 4C-12 -14 24 -20 54 -14C30 -6 0 0 -34 20z", 140)
brows("flat_m", "M-42 -8C-14 -14 20 -14 48 -6L46 6C18 2 -14 2 -40 8z", 138)
brows("bushy_m", "M-46 10L-40 -6L-30 -4L-22 -16L-10 -12L2 -22L14 -16L28 -20L34 -12L52 -6C46 4 38 6 30 4C8 0 -16 4 -34 18C-42 20 -48 16 -46 10z", 138)
brows("raised_m", "M-42 14C-24 -14 18 -26 50 -6C44 4 36 2 28 0C6 -8 -14 0 -36 18z", 128)
brows("thin_m", "M-42 4C-16 -8 18 -10 48 -2C18 -2 -12 2 -40 10z", 138)
brows("dots_m", "M-19 -2C-19 -15 19 -15 19 -2C19 11 -19 11 -19 -2z", 132)
brows("split_m", "M-44 10C-34 -2 -24 -8 -12 -12L-8 0C-18 2 -28 8 -38 16zM0 -14C20 -18 36 -14 52 -4C46 6 38 4 32 2C20 -2 10 -2 2 -1z", 138)

smile = '<path fill="none" stroke-width="11" d="M224 303C240 321 280 321 296 303"/>'
grin = ('<path fill="#a3263f" stroke-width="8" d="M226 300C246 308 276 308 296 299C296 326 280 340 261 340C242 340 227 326 226 300z"/>'
        '<path fill="#ff8f8f" stroke="none" d="M242 329C250 319 272 319 280 328C275 334 268 336 261 336C254 336 247 334 242 329z"/>'
        '<path fill="#fff" stroke="none" d="M235 306C250 310 272 310 287 306L284 313C270 316 252 316 238 313z"/>')
smirk = '<path fill="none" stroke-width="11" d="M222 304C240 322 274 324 300 298M293 293C299 295 303 299 305 304"/>'
cat = '<path fill="none" stroke-width="9" d="M226 300C230 320 252 320 260 304C268 320 290 320 294 300"/>'
teeth = ('<path fill="#fff" stroke-width="8" d="M220 300C246 307 276 307 302 299C298 324 282 331 261 331C240 331 224 324 220 300z"/>'
         '<path fill="none" stroke-width="4" d="M228 316C250 320 272 320 296 315"/>')
tongue = ('<path fill="#ff8f8f" stroke-width="7" d="M262 314C262 336 290 336 288 308"/>'
          '<path fill="none" stroke-width="11" d="M222 300C240 320 280 320 298 300"/>')
fang = ('<path fill="#fff" stroke-width="6" d="M278 308L284 326L292 304z"/>'
        '<path fill="none" stroke-width="11" d="M222 300C240 316 280 316 302 296"/>')
oh = ('<path fill="#a3263f" stroke-width="8" d="M243 314C243 300 277 300 277 314C277 334 243 334 243 314z"/>'
      '<path fill="#ff8f8f" stroke="none" d="M250 324C255 317 265 317 270 324C265 329 255 329 250 324z"/>')
laugh = ('<path fill="#a3263f" stroke-width="8" d="M216 296C244 305 276 305 304 296C304 328 286 344 260 344C234 344 216 328 216 296z"/>'
         '<path fill="#ff8f8f" stroke="none" d="M238 332C247 320 273 320 282 332C276 339 268 341 260 341C252 341 244 339 238 332z"/>'
         '<path fill="#fff" stroke="none" d="M225 302C246 308 274 308 295 302L291 312C274 316 246 316 229 312z"/>')
for gender in "fm":
    for name, drawn in (("tongue", tongue), ("fang", fang), ("oh", oh), ("laugh", laugh)): mouth(f"{name}_{gender}", drawn)
    for name, drawn in (("smile", smile), ("grin", grin), ("smirk", smirk), ("cat" if gender == "f" else "teeth", cat if gender == "f" else teeth)):
        mouth(f"{name}_{gender}", drawn)

write("nose", "A trainer's nose and cheeks.", group("Nose", "260 258", "".join(
    f'<ellipse cx="{260 + s * 176}" cy="296" rx="27" ry="15" fill="#ff6f5e" fill-opacity=".4" stroke="none"/>' for s in (-1, 1)) +
    '<path fill="none" stroke="#a8503f" stroke-width="9" d="M251 258C256 264 265 264 269 257"/>'))


def paint(name, *drawn, mirrored=""):
    """mirrored: for both cheeks, drawn on the left one."""
    other = f'<g transform="translate(520 0) scale(-1 1)">{mirrored}</g>' if mirrored else ""
    write("paint_" + name, "Painted on a trainer's face.", group("Paint", "260 230", "".join(drawn) + mirrored + other))


def star(x, y, size, colour):
    return (f'<path fill="{colour}" stroke-width="{7 / size:.1f}" transform="translate({x} {y}) scale({size})" '
            'd="M0 -30L9 -11L30 -8L15 7L18 28L0 18L-18 28L-15 7L-30 -8L-9 -11z"/>')


def heart(x, y, size, colour):
    return (f'<path fill="{colour}" stroke-width="{7 / size:.1f}" transform="translate({x} {y}) scale({size})" '
            'd="M0 -10C-8 -30 -34 -24 -30 -2C-28 12 -12 20 0 30C12 20 28 12 30 -2C34 -24 8 -30 0 -10z"/>')


for name, colour in (("hero", "#3f4fb0"), ("red", "#e8504a")):
    paint(name, f'<path fill="{colour}" stroke-width="9" d="M14 128C90 96 190 112 260 158C330 112 430 96 506 128C508 230 476 312 396 316'
          'C336 318 306 296 290 250C280 232 240 232 230 250C214 296 184 318 124 316C44 312 12 230 14 128z"/>')
paint("whiskers", '<path fill="#f77f9a" stroke-width="7" d="M242 250C250 242 270 242 278 250C276 264 266 270 260 271C254 270 244 264 242 250z"/>',
      mirrored='<path fill="none" stroke-width="8" d="M122 292L52 278M120 308L46 308M124 324L56 338"/>')
paint("star", star(420, 300, 1.25, "#ffd84a"), star(378, 330, 0.6, "#ffd84a"))
paint("heart", heart(100, 304, 1.05, "#f0567a"))
paint("stripes", mirrored='<path fill="none" stroke="#e8504a" stroke-width="17" d="M58 284L128 300"/>'
      '<path fill="none" stroke="#fff" stroke-width="15" d="M70 312L132 326"/>')
paint("plaster", '<g transform="translate(260 232) rotate(-9)"><rect x="-42" y="-15" width="84" height="30" rx="14" fill="#f3c79a" stroke-width="6"/>'
      '<rect x="-14" y="-12" width="28" height="24" fill="#e0a878" stroke="none"/></g>')
paint("freckles", mirrored='<g fill="#a8603f" fill-opacity=".8" stroke="none"><circle cx="112" cy="306" r="7"/><circle cx="138" cy="316" r="7"/>'
      '<circle cx="164" cy="306" r="6"/><circle cx="126" cy="334" r="6"/><circle cx="152" cy="338" r="6"/></g>')
paint("tiger", '<path fill="#3a2547" stroke="none" d="M246 96L260 168L274 96z"/>',
      mirrored='<path fill="#3a2547" stroke="none" d="M186 92L214 150L212 88zM20 250L88 282L24 276zM34 306L110 314L44 330z"/>')
paint("moustache", '<path fill="#5a3440" stroke-width="7" d="M260 280C244 262 208 264 198 288C184 292 174 284 172 272C162 302 196 318 224 312'
      'C242 308 254 300 260 292C266 300 278 308 296 312C324 318 358 302 348 272C346 284 336 292 322 288C312 264 276 262 260 280z"/>')
