"""What the Sleepless share: heavy lids, feet, closed eyes, crowns.

They walk in their sleep, in nightwear, and look right; their feet stand at y 30. Ordinary ones are about
95 units high, bosses twice that. One piece of bedding makes each silhouette.

Parts: `leg-back`, `leg-front`, `arm-far`, `arm-near`, `body`, `head` and what the monster carries. The hidden part
`eyes-shut` covers the eyes of one that is stunned: then it sleeps at last.
"""
import math

from icons import Picture
from kit import INK

# light, shade
VIOLET = '#B9A4EA', '#8B76C8'
PLUM = '#A58FE0', '#755FB8'
BLUE = '#A9BDEB', '#7088C8'
GREEN = '#93D6B8', '#5BA596'
PINK = '#E7A9DA', '#B878B6'
ICE = '#B9E0F4', '#7FB2DC'
GOLD = '#FFC83D', '#DA7C2B'
FUR = '#FFD75E', '#DFA03A'
CREAM = '#FFF4DC'
WHITE = '#FFF9EC'
STEEL = '#C7D2DF'
MOUTH = '#5B2350'
QUILT = '#E8566A', '#FFC83D', '#58B4C8', CREAM


class Monster(Picture):
    """A drawing with the parts that all monsters have."""

    def __init__(self, box='-70 -110 140 150'):
        super().__init__(box)

    def solid(self, d, tones, more='', shift=(8, -5)):
        """A body whose shade lies at its back and below: monsters look right."""
        return super().solid(d, tones, more, shift)

    def cloth(self, d, colour, pattern, shade):
        """A patterned body: `shade` is the outline of the dark strip at its back."""
        return self.flat(d, colour, f'{pattern}<path d="{shade}" fill="{INK}" opacity=".2"/>')

    def feet(self, tones, back, front, y=20, width=20):
        """Two slippers under the hem; `back` and `front` are the middles of the legs."""
        half = width / 2
        self.part('leg-back', f'{back} {y}',
                  f'<path d="M{back - half:g} {y - 6}h{width}V31H{back - half - 1:g}Z" fill="{tones[1]}"/>')
        self.part('leg-front', f'{front} {y}',
                  f'<path d="M{front - half:g} {y - 6}h{width - 2}v9q11 0 11 {28 - y}H{front - half:g}Z" fill="{tones[0]}"/>')

    def round_head(self, x, tones, top=-66):
        """The usual head, 58 units wide; `x` is the back of it."""
        return self.solid(f'M{x} {top + 26}c0 -18 14 -26 29 -26s29 10 29 28s-12 26 -28 26s-30 -10 -30 -28Z', tones, shift=(11, -6))

    def eyes_shut(self, left, right, y, skin, sizes=(8, 6.5), pivot='0 0', bubble=None):
        """The eyes of one that is stunned, and the bubble (x, y, radius) at its nose."""
        markup = ''
        for x, r in zip((left, right), sizes):
            markup += (f'<circle cx="{x}" cy="{y}" r="{r}" fill="{skin}" stroke-width="3"/>'
                       f'<path d="M{x - r * .95:.1f} {y + 1}Q{x} {y + r:.1f} {x + r * .95:.1f} {y + 1}" fill="none" stroke-width="3"/>')
        if bubble:
            x, y, r = bubble
            markup += (f'<circle cx="{x}" cy="{y}" r="{r}" fill="#D9F4FF" fill-opacity=".85" stroke-width="2.6"/>'
                       f'<path d="M{x - r * .5:.1f} {y - r * .1:.1f}q{r * .1:.1f} {-r * .5:.1f} {r * .6:.1f} {-r * .5:.1f}" '
                       f'fill="none" stroke="#FFF" stroke-width="2.6"/>')
        self.part('eyes-shut', pivot, markup, parent='head', hidden=1)

    def crown(self, x, y, width, height=22, count=3):
        """The mark of a boss: a gold band with bed springs on it. (x, y) is the middle of its lower edge."""
        half = width / 2
        feet = [(round(x - half + width * (i + .5) / count), round(y - height - (6 if 0 < i < count - 1 else 2)))
                for i in range(count)]
        band = (f'M{x - half:g} {y}L{x - half + 2:g} {y - height + 3}Q{x} {y - height - 10} {x + half - 2:g} {y - height + 3}'
                f'L{x + half:g} {y}Q{x} {y - 11} {x - half:g} {y}Z')
        gems = ''.join(f'M{a} {b + height * .38 + 6:.0f}h.1' for a, b in feet)
        return (springs(feet) + '\n' + self.solid(band, GOLD, shift=(width * .22, 0))
                + f'\n<path d="{gems}" stroke="#E8566A" stroke-width="8"/>')


def lids(left, right, y, skin, sizes=(8, 6.5), look=2):
    """Yellow eyes of two sizes under heavy lids."""
    markup = ''
    for x, r in zip((left, right), sizes):
        markup += (f'<circle cx="{x}" cy="{y}" r="{r}" fill="#FFF3A0" stroke-width="3"/>'
                   f'<circle cx="{x + look}" cy="{y + r * .35:.1f}" r="{r * .36:.1f}" fill="{INK}" stroke="none"/>'
                   f'<path d="M{x - r} {y}A{r} {r} 0 0 1 {x + r} {y}Z" fill="{skin}" stroke-width="3"/>')
    return markup


def springs(feet):
    """Bed springs, each standing on one of the points."""
    d = ''.join(f'M{x} {y}q-8 -5 4 -8t-4 -8t4 -8' for x, y in feet)
    return line(d, STEEL, 3.5, 8.5)


def line(d, colour, width, outer):
    """Something thin with an outline of its own: cords, hems, wire."""
    return (f'<path d="{d}" fill="none" stroke-width="{outer}"/>'
            f'<path d="{d}" fill="none" stroke="{colour}" stroke-width="{width}"/>')


def puff(x, y, rx, ry, bumps, height=1.18, turn=.2):
    """A closed outline of soft bumps round an ellipse: quilts, bonnets, pompoms."""
    def at(angle, k=1.0):
        return f'{x + math.cos(angle) * rx * k:.1f} {y + math.sin(angle) * ry * k:.1f}'
    step = 2 * math.pi / bumps
    d = 'M' + at(turn)
    for i in range(bumps):
        a = turn + i * step
        d += f'C{at(a + step * .22, height)} {at(a + step * .78, height)} {at(a + step)}'
    return d + 'Z'


def patches(left, top, columns, rows, size, colours=QUILT):
    """A patchwork of squares with its seams."""
    squares = ''.join(f'<path d="M{left + i * size} {top + j * size}h{size}v{size}h{-size}Z" fill="{colours[(i * 2 + j * 3 + i * j % 3) % len(colours)]}"/>'
                      for i in range(columns) for j in range(rows))
    seams = (''.join(f'M{left} {top + j * size}h{columns * size}' for j in range(1, rows))
             + ''.join(f'M{left + i * size} {top}v{rows * size}' for i in range(1, columns)))
    return squares + f'<path d="{seams}" stroke="#FFF" stroke-width="2" stroke-dasharray="4 5" opacity=".8"/>'
