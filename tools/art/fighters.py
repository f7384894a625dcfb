"""What the fighters share: the cloth they stand on, their tier marks, eyes, hands and props.

A fighter looks left. (0, 0) is the middle of its shape's first cell; the next row up lies at y -100.
Hats may rise 15 units above the cells, muzzles may stick out 12 to the left.
"""
from kit import INK, LINE, Svg, move, tube

SKIN = {  # light, shade
    'fair': ('#FCD0A6', '#F0AC80'),
    'rosy': ('#F7BE95', '#E0936C'),
    'tan': ('#EDB184', '#D08A62'),
    'brown': ('#B87850', '#8F5638'),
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


def fist(x, y, r, fill):
    """A closed hand with its thumb up over what it holds."""
    def p(*values):
        return ' '.join(f'{x + a * r:.1f} {y + b * r:.1f}' for a, b in zip(values[::2], values[1::2]))
    return (f'<path d="M{p(-.98, .05)}C{p(-1.05, -.55, -.75, -.9, -.35, -.88)}C{p(-.35, -1.45, .4, -1.45, .42, -.82)}'
            f'C{p(.9, -.75, 1.05, -.35, 1, .1)}C{p(.95, .7, .5, 1, 0, 1)}S{p(-.92, .65, -.98, .05)}Z" fill="{fill}"/>'
            f'<path d="M{p(.42, -.82)}Q{p(.45, -.3, 0, -.25)}" fill="none" stroke-width="2.6"/>')
