"""What effects share: their file, bursts, clouds, drops.

Each lies about its own (0, 0) in the units of the field, 100 to a cell. Things that fly point up; the game turns them.
Things have the ink line; light, smoke and water have a rim in a darker tone of their own, so that many at once stay clear.
"""
import math

from icons import Picture, star_path, stroke
from kit import INK, LINE

# light, shade, gleam
TYPES = {'Physical': ('#F58A4B', '#C2452E', '#FFE3A8'), 'Electric': ('#FFD93B', '#D9861F', '#FFFBD6'),
         'Frost': ('#6CCBF2', '#2F7FC8', '#E4F8FF'), 'Poison': ('#8FD047', '#4B8F35', '#E2F7B8')}
ACID = '#D3E03A', '#7E9A24', '#F7FBB0'
WATER = '#5CBDF0', '#2E78C4', '#D9F4FF'
FIRE = '#F2705E', '#B8304E', '#FFD75E'


def effect(name, width, height, paint):
    """Writes effects/<name>.svg. `paint` is given the Picture and returns the markup."""
    s = Picture(f'{-width / 2:g} {-height / 2:g} {width} {height}')
    markup = paint(s) if callable(paint) else paint
    if markup:
        s.add(inked(markup))
    s.save('effects/' + name)


def inked(markup, line=LINE):
    return f'<g stroke="{INK}" stroke-width="{line:g}" stroke-linejoin="round" stroke-linecap="round">{markup}</g>'


def light(s, name, pivot, markup, **data):
    """A moving part without ink: water, snow, light."""
    s.part(name, pivot, f'<g stroke-linejoin="round" stroke-linecap="round">{markup}</g>', ink=False, **data)


def glow(d, tones, width=3.4):
    """A shape of light: no ink, but a rim of its own."""
    return f'<path d="{d}" fill="{tones[0]}" stroke="{tones[1]}" stroke-width="{width:g}"/>'


def plain(d, colour, opacity=1):
    """A flat area inside of something that has a line."""
    sheer = f' fill-opacity="{opacity:g}"' if opacity != 1 else ''
    return f'<path d="{d}" fill="{colour}"{sheer} stroke="none"/>'


def disc(x, y, r, fill, more=' stroke="none"'):
    return f'<circle cx="{x:g}" cy="{y:g}" r="{r:g}" fill="{fill}"{more}/>'


def burst(points, outer, inner, tones, core=.5, turn=0):
    """A star of light with a bright middle."""
    return (glow(star_path(points, outer, inner, turn), tones)
            + plain(star_path(points, outer * core if not isinstance(outer, (list, tuple)) else [r * core for r in outer], inner * core, turn),
                    tones[2]))


def cloud(circles, tones, shift=(-3, -4)):
    """Smoke and dust: one outline round many puffs."""
    rim = ''.join(disc(x, y, r + 1.8, tones[1]) for x, y, r in circles)
    return (rim + ''.join(disc(x, y, r - 1, tones[0]) for x, y, r in circles)
            + ''.join(disc(x + shift[0] * r / 12, y + shift[1] * r / 12, r * .45, tones[2]) for x, y, r in circles))


def bolt(points, width, tones):
    """Lightning along a line."""
    d = 'M' + 'L'.join(f'{x} {y}' for x, y in points)
    return stroke(d, tones[1], width + 6) + stroke(d, tones[0], width + 1) + stroke(d, tones[2], width * .45)


def drop(x, y, r, tones, turn=0):
    """A drop that falls down."""
    return (f'<g transform="translate({x} {y}) rotate({turn}) scale({r / 10:g})">'
            f'<path d="M0 -15Q9 -4 9 2A9 9 0 0 1 -9 2Q-9 -4 0 -15Z" fill="{tones[0]}" stroke="{tones[1]}" stroke-width="{34 / r:.1f}"/>'
            f'<path d="M-4 3Q-4 -1 -2 -4" stroke="{tones[2]}" stroke-width="3" fill="none"/></g>')


def heart(tones, width=2.8):
    return ('<path d="M0 12C-18 0 -14 -14 -6 -13Q-1 -12 0 -7Q1 -12 6 -13'
            f'C14 -14 18 0 0 12Z" fill="{tones[0]}" stroke="{tones[1]}" stroke-width="{width}"/>'
            + stroke('M-8 -4Q-8 -8 -5 -9', tones[2], 2.8))


def flake(r, tones, width=4):
    """A snowflake of six arms."""
    d = ''
    for i in range(6):
        a = i * math.pi / 3
        x, y = math.sin(a), -math.cos(a)
        d += f'M0 0L{r * x:.1f} {r * y:.1f}'
        for side in -1, 1:
            b = a + side * .75
            d += f'M{r * .56 * x:.1f} {r * .56 * y:.1f}L{r * (.56 * x + .36 * math.sin(b)):.1f} {r * (.56 * y - .36 * math.cos(b)):.1f}'
    return stroke(d, tones[1], width + 5) + stroke(d, tones[2], width)
