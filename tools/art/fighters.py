"""What the fighters share: the cloth they stand on, their tier marks, eyes, hands and props.

A fighter looks left. (0, 0) is the middle of its shape's first cell; the next row up lies at y -100.
Hats may rise 15 units above the cells, muzzles may stick out 12 to the left.
"""
from kit import INK, Svg

# skin: light, shade
FAIR = ('#FCD0A6', '#F0AC80')
ROSY = ('#F7BE95', '#E0936C')
TAN = ('#EDB184', '#D08A62')
BROWN = ('#B87850', '#8F5638')

FACES = {  # outlines around (0, 0) and where their back is; the eyes lie at about y -4
    'round': ('M-30 -2C-31 -24 -17 -34 0 -34S31 -23 30 -1C29 16 17 24 -1 24S-29 15 -30 -2Z', 30),
    'jaw': ('M-27 -8C-28 -26 -16 -35 0 -35S29 -26 29 -8L33 12C34 27 22 35 4 35H-10C-25 35 -33 27 -32 13Z', 30),
    'long': ('M-23 -10C-24 -28 -14 -37 0 -37S23 -28 23 -8L20 15C17 30 10 37 -3 37S-19 30 -21 14Z', 22),
    'heart': ('M-26 -4C-27 -22 -14 -31 1 -31S28 -22 28 -4C28 10 14 25 -1 26S-25 12 -26 -4Z', 28),
    'apple': ('M-23 -8C-24 -22 -14 -29 0 -29S25 -22 26 -8C32 0 31 13 21 19C15 27 6 29 -4 29S-20 26 -23 19C-32 12 -31 0 -23 -8Z', 26),
    'broad': ('M-39 -4C-40 -28 -24 -38 0 -38S41 -26 41 -2L40 14C36 32 20 38 -2 38S-36 30 -38 12Z', 40),
}
LIDS = {  # how far the upper lid hangs at the outer and at the inner end: -1 is open, 0 half closed
    'merry': (-.62, -.62),
    'calm': (-.25, -.35),
    'grim': (-.8, -.15),
    'kind': (-.02, -.62),
    'sly': (-.05, -.05),
}
TIERS = {  # cloth, hem, thread
    1: ('#D8C09A', '#A5886A', '#F3E6CA'),
    2: ('#58A8E0', '#3B74BC', '#A4DBF8'),
    3: ('#A478E2', '#7348B4', '#D5B4FA'),
    4: ('#FFBC42', '#DA7C2B', '#FFE594'),
}
SHAPES = {  # cells as (column, row), row 0 at the bottom
    '1x1': [(0, 0)],
    '1x2': [(0, 0), (0, 1)],
    '1x3': [(0, 0), (0, 1), (0, 2)],
    '2x1': [(0, 0), (1, 0)],
    '3x1': [(0, 0), (1, 0), (2, 0)],
    '2x2': [(0, 0), (1, 0), (0, 1), (1, 1)],
    'tall-left': [(0, 0), (0, 1), (1, 1)],
    'tall-right': [(0, 0), (1, 0), (1, 1)],
    'long-left': [(0, 0), (1, 0), (2, 0), (1, 1)],
}
STAR = 'M0 -12L3.7 -4.2L12 -3.7L5.5 2.3L7.8 11L0 6.5L-7.8 11L-5.5 2.3L-12 -3.7L-3.7 -4.2Z'


class Fighter(Svg):
    """A drawing that begins with the cloth of its tier and ends with the tier's mark."""

    def __init__(self, shape, tier):
        cells = SHAPES[shape]
        columns, rows = max(x for x, _ in cells), max(y for _, y in cells)
        super().__init__(f'-70 {-rows * 100 - 70} {columns * 100 + 140} {rows * 100 + 140}')
        self.tier = tier
        self.right = max(x for x, y in cells if y == 0) * 100

        cloth, hem, thread = TIERS[tier]
        self.defs += [f'<path id="cells" d="{_outline(cells, 3, 17)}"/>',
                      '<clipPath id="in-cells"><use href="#cells"/></clipPath>']
        self.add(f'<g id="mat" clip-path="url(#in-cells)">\n'
                 f'<use href="#cells" fill="{hem}"/><use href="#cells" y="-6" fill="{cloth}"/>\n'
                 f'<path d="{_outline(cells, 10, 11)}" transform="translate(0 -3)" fill="none" stroke="{thread}" '
                 f'stroke-width="2.4" stroke-dasharray="7 7" stroke-linecap="round" opacity=".75"/>\n</g>')

    def save(self, name):
        if self.tier > 1:
            self.add(_tier_mark(self.tier, self.right + 40))
        super().save(f'fighters/{name}-{self.tier}')


def _tier_mark(tier, x):
    """Two studs, three studs, a star: it stands in the lower right corner."""
    if tier == 4:
        return (f'<g id="tier"><g transform="translate({x - 4} 35)" stroke-linejoin="round">'
                f'<path d="{STAR}" fill="{INK}" stroke="{INK}" stroke-width="8"/><path d="{STAR}" fill="#FFF3B0"/></g></g>')
    top = 38 - 11 * (tier - 1)
    studs = ''.join(f'M{x} {38 - 11 * i}h.1' for i in range(tier))
    return (f'<g id="tier" fill="none" stroke-linecap="round"><path d="M{x} 38V{top}" stroke="{INK}" stroke-width="14.5"/>'
            f'<path d="{studs}" stroke="{TIERS[tier][2]}" stroke-width="7.5"/></g>')


def _outline(cells, gap, radius):
    """The rounded outline of a group of cells, `gap` units inside their edges."""
    edges = {}
    for x, y in cells:                              # clockwise on the screen
        left, top = x * 100 - 50, -y * 100 - 50
        right, bottom = left + 100, top + 100
        for start, end, neighbour in (((left, top), (right, top), (x, y + 1)),
                                      ((right, top), (right, bottom), (x + 1, y)),
                                      ((right, bottom), (left, bottom), (x, y - 1)),
                                      ((left, bottom), (left, top), (x - 1, y))):
            if neighbour not in cells:
                edges[start] = end
    corner = min(edges)
    loop = []
    while not loop or corner != loop[0]:
        loop.append(corner)
        corner = edges[corner]

    def sign(value):
        return (value > 0) - (value < 0)

    steps = [(sign(b[0] - a[0]), sign(b[1] - a[1])) for a, b in zip(loop, loop[1:] + loop[:1])]
    d = ''
    for i, (x, y) in enumerate(loop):
        before, after = steps[i - 1], steps[i]
        if before == after:
            continue
        x += (-before[1] - after[1]) * gap          # inwards from both edges
        y += (before[0] + after[0]) * gap
        convex = before[0] * after[1] - before[1] * after[0] > 0
        bend = radius if convex else 11
        d += (f"{'L' if d else 'M'}{x - before[0] * bend:g} {y - before[1] * bend:g}"
              f'A{bend:g} {bend:g} 0 0 {int(convex)} {x + after[0] * bend:g} {y + after[1] * bend:g}')
    return d + 'Z'


def face(s, kind, skin, shades='', ear=True):
    """A head without hair and eyes, drawn around (0, 0); `shades` are further tones on it."""
    light, dark = skin
    outline, back = FACES[kind]
    lobe = f'<ellipse cx="{back}" cy="1" rx="7" ry="8" fill="{dark}"/>\n' if ear else ''
    return lobe + s.shape('face', outline, light,
        f'<path d="M{back - 10} -40Q{back} 0 {back - 32} 40H44V-40Z" fill="{dark}"/>' + shades)


def eyes(far, near, y, r=7.6, mood='merry', skin=FAIR, look=(-2.2, 1), iris=INK, pupil=(.62, .7), white='#FFF'):
    """Big white eyes that look where the weapon points, under lids that do the acting.

    `far` and `near` are the x of the left and the right eye (None for one that is shut), `pupil` is its width and height beside the eye's.
    """
    markup = '<g stroke="none">'
    caps = ''
    for x, size, side in ((far, .94, 1), (near, 1.04, -1)):
        if x is None:
            continue
        rx, ry = r * size, r * size * 1.18
        px, py = rx * pupil[0], ry * pupil[1]
        markup += (f'<ellipse cx="{x}" cy="{y}" rx="{rx:.1f}" ry="{ry:.1f}" fill="{white}"/>'
                   f'<ellipse cx="{x + look[0]:.1f}" cy="{y + look[1]:.1f}" rx="{px:.1f}" ry="{py:.1f}" fill="{iris}"/>'
                   f'<circle cx="{x + look[0] - px * .3:.1f}" cy="{y + look[1] - py * .45:.1f}" r="{max(px * .4, 1.5):.1f}" fill="#FFF"/>')
        if mood:
            outer, inner = LIDS[mood]
            left, right = (outer, inner) if side > 0 else (inner, outer)
            x1, x2 = x - rx * (1 - left * left) ** .5, x + rx * (1 - right * right) ** .5
            caps += f'M{x1:.1f} {y + ry * left:.1f}A{rx:.1f} {ry:.1f} 0 0 1 {x2:.1f} {y + ry * right:.1f}Z'
    markup += '</g>'
    return markup + (f'<path d="{caps}" fill="{skin[1]}" stroke-width="3"/>' if caps else '')


def nose(x, y, r, fill, dark):
    """A round nose that points to the left."""
    return (f'<path d="M{x + r * .8:.1f} {y - r * .9:.1f}C{x - r * .4:.1f} {y - r * 1.3:.1f} {x - r * 1.5:.1f} {y - r * .4:.1f} {x - r * 1.2:.1f} {y + r * .3:.1f}'
            f'C{x - r:.1f} {y + r:.1f} {x + r * .2:.1f} {y + r * 1.1:.1f} {x + r:.1f} {y + r * .5:.1f}" fill="{fill}" stroke-width="3"/>')


def fist(x, y, r, fill):
    """A closed hand with its thumb up over what it holds."""
    def p(*values):
        return ' '.join(f'{x + a * r:.1f} {y + b * r:.1f}' for a, b in zip(values[::2], values[1::2]))
    return (f'<path d="M{p(-.98, .05)}C{p(-1.05, -.55, -.75, -.9, -.35, -.88)}C{p(-.35, -1.45, .4, -1.45, .42, -.82)}'
            f'C{p(.9, -.75, 1.05, -.35, 1, .1)}C{p(.95, .7, .5, 1, 0, 1)}S{p(-.92, .65, -.98, .05)}Z" fill="{fill}"/>'
            f'<path d="M{p(.42, -.82)}Q{p(.45, -.3, 0, -.25)}" fill="none" stroke-width="2.6"/>')
