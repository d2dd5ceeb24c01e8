#!/usr/bin/env python3
"""Draws the faces of the trainers. 1000 pixels are one unit of the world; the middle lies on the object's place."""
import pathlib
import re
out = pathlib.Path(__file__).parent.parent.parent / "content/pictures/trainer"
INK = "#3a2547"

def eye(x, y, side, girl, scale=1.22):
    """side: 1 where the outer corner lies to the right."""
    flip = f'translate({x} {y}) scale({side * scale} {scale})'
    white = ("M-42 6C-43 -34 -24 -56 4 -56C32 -56 47 -32 46 4C45 38 28 56 2 56C-24 56 -41 40 -42 6z" if girl else
             "M-42 4C-43 -30 -26 -48 2 -48C32 -48 45 -28 45 2C44 34 28 50 2 50C-24 50 -41 36 -42 4z")
    lid = ("M-46 -12C-40 -44 -20 -60 6 -60C32 -60 48 -42 54 -8L66 -22" if girl else "M-46 -14C-38 -40 -20 -51 4 -51C30 -51 45 -38 52 -10")
    lashes = '<path fill="none" stroke-width="9" d="M45 -36L62 -50"/>' if girl else ""
    ry = 45 if girl else 39
    look = -3 * side
    return f'''
      <g transform="{flip}"><path fill="#fff" stroke="none" d="{white}"/></g>
      <g transform="translate({x + look} {y + 4}) scale({scale})" stroke="none">
        <ellipse class="c1" rx="33" ry="{ry}"/>
        <ellipse class="shade" fill="{INK}" fill-opacity=".35" cy="-12" rx="32" ry="{ry - 13}"/>
        <ellipse fill="#2a1838" rx="18" ry="{ry * .6:.0f}" cy="-2"/>
        <path class="light" fill="#fff" fill-opacity=".45" d="M-20 {ry * .48:.0f}C-10 {ry * .8:.0f} 10 {ry * .8:.0f} 20 {ry * .48:.0f}C10 {ry * .62:.0f} -10 {ry * .62:.0f} -20 {ry * .48:.0f}z"/>
        <circle fill="#fff" cx="-12" cy="-19" r="14"/><circle fill="#fff" cx="13" cy="17" r="6.500"/>
      </g>
      <g transform="{flip}">
        <path class="shade" fill="{INK}" fill-opacity=".18" stroke="none" d="M-42 -6C-38 -40 -22 -56 4 -56C32 -56 46 -38 46 -4C40 -30 26 -42 2 -42C-22 -42 -36 -30 -42 -6z"/>
        <path fill="none" stroke-width="8" d="{white}"/>
        <path fill="none" stroke-width="16" d="{lid}"/>{lashes}
      </g>'''

def face(name, girl):
    ex, ey = (112, 226) if girl else (108, 224)
    brow = ("M-36 4C-18 -14 18 -18 44 -2C18 -8 -14 -4 -36 4z" if girl else "M-42 10C-20 -16 22 -22 50 -4C46 6 40 6 34 4C12 -2 -16 2 -36 16C-42 18 -44 14 -42 10z")
    by = ey - (96 if girl else 86)
    brows = "".join(f'<path class="c2" stroke="{INK}" stroke-width="4" d="{brow}" transform="translate({260 + s * ex} {by}) scale({s} 1)"/>' for s in (-1, 1))
    closed = "".join(f'<path fill="none" stroke-width="13" d="M-44 0C-26 24 24 24 46 -4" transform="translate({260 + s * ex} {ey + 10}) scale({s} 1)"/>' for s in (-1, 1))
    cheeks = "".join(f'<ellipse cx="{260 + s * 176}" cy="{ey + 70}" rx="27" ry="15" fill="#ff7f6e" fill-opacity=".42"/>' for s in (-1, 1))
    svg = f'''<!-- The face of a trainer, which lies on its head. c1 the iris, c2 the brows. Made by tools/figures/faces.py. -->
<svg xmlns="http://www.w3.org/2000/svg" width="520" height="400" data-recolor="yes" data-density="1000" data-pivot="0.5 0.5">
  <style>.c1{{fill:#2f9e8f}}.c2{{fill:#8a4a2a}}</style>
  <g stroke="{INK}" stroke-linejoin="round" stroke-linecap="round">
    <g id="Cheeks" data-joint="260 280" stroke="none">{cheeks}</g>
    <g id="Nose" data-joint="260 256"><path fill="none" stroke="#b4584a" stroke-width="7" d="M251 258C256 264 265 264 269 257"/></g>
    <g id="Eyes" data-joint="260 {ey}">{eye(260 - ex, ey, -1, girl)}{eye(260 + ex, ey, 1, girl)}
    </g>
    <g id="EyesClosed" data-joint="260 {ey}" data-hidden="yes">{closed}</g>
    <g id="Brows" data-joint="260 {by}">{brows}</g>
    <g id="Mouth" data-joint="260 312">
      {'<path fill="#a3263f" stroke-width="8" d="M226 300C246 308 276 308 296 299C296 326 280 340 261 340C242 340 227 326 226 300z"/><path fill="#ff8f8f" stroke="none" d="M242 329C250 319 272 319 280 328C275 334 268 336 261 336C254 336 247 334 242 329z"/><path fill="#fff" stroke="none" d="M235 306C250 310 272 310 287 306L284 313C270 316 252 316 238 313z"/>' if girl else '<path fill="none" stroke-width="11" d="M222 304C240 322 274 324 300 298M293 293C299 295 303 299 305 304"/>'}
    </g>
    <g id="MouthHurt" data-joint="260 312" data-hidden="yes"><path fill="none" stroke-width="9" d="M234 318C242 306 252 306 260 314S278 322 288 310"/></g>
  </g>
</svg>
'''
    (out / f"{name}.svg").write_text(svg)

face("girl", True)
face("boy", False)

def portrait(number, girl, ground, hair, top, skin, iris, brow, cloth, trim):
    """The picture of a trainer in lists and battles: the same face in front of a plain ground."""
    drawn = (out / ("girl.svg" if girl else "boy.svg")).read_text()
    face = drawn[drawn.index("<g stroke"):drawn.rindex("</svg>")].replace('class="c1"', f'fill="{iris}"').replace('class="c2"', f'fill="{brow}"')
    face = re.sub(r'\n *<g id="(EyesClosed|MouthHurt)".*</g>', "", face)  # one mood is enough
    face = re.sub(r' (id|data-joint)="[^"]*"', "", face)                   # and nothing moves
    if girl:
        behind = (f'<path fill="{hair}" d="M184 40C250 22 268 112 234 204C222 176 206 150 196 122z"/>'
                  f'<path fill="{hair}" d="M38 130C26 52 76 16 130 16C188 16 232 56 218 132C216 164 212 190 200 206L56 206C44 188 40 160 38 130z"/>')
        front = (f'<path fill="{top}" d="M46 140C30 60 80 18 134 20C194 22 228 70 210 148C206 130 204 118 194 106C160 104 122 84 104 56C96 84 78 104 62 116C54 124 50 130 46 140z"/>'
                 f'<path fill="{top}" d="M46 136C40 164 46 192 58 210C68 186 66 150 64 112zM212 140C216 166 212 190 200 210C192 188 194 152 194 106z"/>'
                 '<path fill="none" d="M150 40C152 70 172 96 194 106"/><path fill="#fff" fill-opacity=".35" stroke="none" d="M66 74C74 48 96 36 116 34C104 46 88 62 80 82z"/>')
    else:
        behind = f'<path fill="{hair}" d="M40 128L14 96L42 90L26 52L62 52L66 22L100 28L124 4L142 22L184 8L186 40L226 46L212 76L244 96L216 128L204 176H52z"/>'
        front = (f'<path fill="{top}" d="M46 142C30 62 80 26 134 26C190 26 226 66 210 142L198 108L186 122L172 86L156 118L136 80L118 116L98 82L84 118L68 98L58 124z"/>'
                 '<path fill="none" d="M110 44C108 60 114 74 118 84M160 44C160 60 168 76 172 86"/><path fill="#fff" fill-opacity=".3" stroke="none" d="M64 80C72 56 92 44 112 42C98 54 86 66 80 86z"/>')
    svg = f'''<!-- A trainer's picture. Made by tools/figures/faces.py. -->
<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256">
  <clipPath id="round"><circle cx="128" cy="128" r="118"/></clipPath>
  <circle cx="128" cy="128" r="118" fill="{ground}"/>
  <g clip-path="url(#round)" stroke="{INK}" stroke-width="8" stroke-linejoin="round" stroke-linecap="round">
    <g transform="translate(14 24) scale(.89)">
      {behind}
      <path fill="{cloth}" d="M26 270C28 222 74 208 128 208S228 222 230 270z"/><path fill="{trim}" d="M84 214L128 250L172 214L158 196H98z"/>
      <path fill="{skin}" d="M52 120C52 168 92 194 128 194S204 168 204 120C204 70 170 42 128 42S52 70 52 120z"/>
      <g transform="translate(50 68) scale(.3)">{face}</g>
      {front}
    </g>
  </g>
  <circle cx="128" cy="128" r="118" fill="none" stroke="{INK}" stroke-width="9"/>
</svg>
'''
    (out.parent / f"Art/Trainers/trainer_{number}.svg").write_text(svg)

portrait(0, True, "#bfe3ff", "#a84c24", "#cf6a34", "#ffd9b5", "#22ab92", "#6e2d1c", "#ee5a3c", "#fff4e2")
portrait(1, False, "#ffd7a8", "#2c3f8c", "#4460c0", "#f2b988", "#c97a30", "#1d2048", "#ffc93c", "#ffe9a8")
portrait(2, True, "#d5f2b8", "#4a2f52", "#6d4a78", "#c98a5e", "#8a5ad0", "#33203a", "#3f9d8a", "#e9fff4")
portrait(3, False, "#e6d2ff", "#c08a2a", "#f0c04a", "#ffdfc0", "#3f8fd8", "#8a5a1c", "#4f62c8", "#ffffff")
