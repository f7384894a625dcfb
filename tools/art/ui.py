"""What the pieces of the interface share.

They are drawn in canvas units (the canvas is 1440 wide) with a line of 7. `slice` tells which edges
(left, top, right, bottom) keep their size when the game stretches a piece; corners and gleams lie inside.
"""
import math

# The colours are passed on: pieces import all from here.
from icons import BLUE, CORAL, GOLD, ICE, IRON, LEAF, ORANGE, PINE, PINK, RED, STEEL, VIOLET, WOOD, Picture, stroke
from kit import INK

LINE = 7

PAPER = '#FFF4DC'
TAN = '#EFD7AC'             # price strips and boxes on paper
SEAM = '#D9B988'            # seams on paper
LEATHER = '#D17A4E', '#A8553C', '#F7C48E'
LINING = '#46315A', '#33224A', '#6C5684'
GREY = '#B5AAB6', '#85798C', '#DAD2DA'

RARITY = {'Common': '#A9B7C4', 'Rare': '#34B3A4', 'Epic': '#E0559A', 'Legendary': '#FF7A3C'}
DAMAGE = {'None': ('#B7BBD0', '#757A9A', '#E4E6F2'), 'Physical': ORANGE, 'Electric': ('#FFD93B', '#D98E1F', '#FFF3B0'),
          'Frost': ICE, 'Poison': ('#8FD047', '#4B8F35', '#D6F2A4')}


class Piece(Picture):
    """An interface piece with its own size, its left top corner at (0, 0)."""

    def __init__(self, width, height, slice=None):
        super().__init__(f'0 0 {width} {height}')
        self.width, self.height = width, height
        if slice:
            self.data['slice'] = slice

    def inked(self, d, colour, more='', line=LINE):
        """A shape with tones inside and the ink line around it."""
        return self.add(f'<g stroke="{INK}" stroke-width="{line:g}" stroke-linejoin="round">{self.flat(d, colour, more)}</g>')


def block(x, y, width, height, radius):
    """A rectangle with round corners."""
    r, w, h = radius, width - 2 * radius, height - 2 * radius
    return (f'M{x + r:g} {y:g}h{w:g}a{r:g} {r:g} 0 0 1 {r:g} {r:g}v{h:g}a{r:g} {r:g} 0 0 1 {-r:g} {r:g}h{-w:g}a{r:g} {r:g} 0 0 1 {-r:g} {-r:g}v{-h:g}a{r:g} {r:g} 0 0 1 {r:g} {-r:g}Z')


def seam(d, colour, width=5, stitch=16):
    """Thread."""
    return stroke(d, colour, width, f' stroke-dasharray="{stitch} {stitch * .85:g}" stroke-linecap="round"')


def tone(d, colour, opacity=1):
    """A flat area without a line."""
    sheer = f' opacity="{opacity:g}"' if opacity != 1 else ''
    return f'<path d="{d}" fill="{colour}"{sheer}/>'


def rays(x, y, length, colour, opacity, count=12, turn=0):
    """Light that comes from behind something."""
    d = ''
    for i in range(count):
        a = 2 * math.pi * i / count + turn
        b = a + math.pi / count
        d += f'M{x} {y}L{x + length * math.cos(a):.0f} {y + length * math.sin(a):.0f}L{x + length * math.cos(b):.0f} {y + length * math.sin(b):.0f}Z'
    return tone(d, colour, opacity)


def gleam(d, width=9, opacity=.85):
    return stroke(d, '#FFF', width, f' stroke-linecap="round" opacity="{opacity:g}"')
