"""How the places of the game are put together: road tiles, field, gate, backpack, chapter picture, menu.

A place is a module themes_<id>.py that writes the eleven drawings of content/art/themes/<id>/. The frame is the same
everywhere, so that the game can exchange them: where the road runs, where the pockets of the backpack lie, where
figures stand on the chapter picture. Ground, plants, fence, door and sky are each place's own.

What stands about without playing (plants, stones, clouds) has no ink line; what monsters touch has one.
"""
import math

from icons import Picture, put, stroke
from kit import INK
from ui import rays, seam, tone

COLUMNS, ROWS = 7, 5
NIGHT = '#2E2A6E', '#5B4AA8', '#A07BE0'
WOOD = '#D98A4C', '#A65E36', '#F0B27C'
BLEED = 2                                       # a road goes on this far over its cell, so that no seams show
TILE_BLEED = 6                                  # past a tile's last pixel: in a pixel that all layers half cover, the lower ones shine through


class Road:
    """The layers of a road from the ground up, each a line along it: colour, width, side step, (dash, gap)."""

    def __init__(self, theme, *layers):
        self.theme = theme
        self.layers = [(layer + (0, None))[:4] if len(layer) < 4 else layer for layer in layers]

    def tiles(self, straight='', corner=''):
        """Writes both tiles; the arguments are what lies on them."""
        for name, loose in ('straight', straight), ('corner', corner):
            s = Picture('-51 -51 102 102')
            s.add(self.along(name) + loose)
            s.save(f'themes/{self.theme}/road-{name}')

    def along(self, tile):
        return f'<g fill="none">{"".join(self._line(tile, *layer) for layer in self.layers)}</g>'

    @staticmethod
    def _line(tile, colour, width, side, dash):
        radius = 50 - side
        length = radius * math.pi / 2 if tile == 'corner' else 100
        bleed = TILE_BLEED if tile in ('straight', 'corner') else BLEED
        end = 50 + bleed
        d = {'straight': f'M{-end} {side}H{end}',
             'corner': f'M{-end} {side}H-50A{radius} {radius} 0 0 1 {-side} 50V{end}',
             'start': f'M{-12 if not dash else 4} {side}H{end}',
             'gate': f'M{-side} {-end}V{end}'}[tile]
        more = ' stroke-linecap="round"' if tile == 'start' and not dash else ''
        if dash:                                # whole stitches on every tile, so that they go on in the next one
            on, off = dash
            period = length / max(round(length / (on + off)), 1)
            on *= period / (on + off)
            more += f' stroke-dasharray="{on:.2f} {period - on:.2f}" stroke-dashoffset="{period - bleed:.2f}"'
        return stroke(d, colour, width, more)


class Field(Picture):
    """Seven by five cells with a margin; (0, 0) is the lower left corner of the field.

    `plant-X-Y` stands in the middle of a cell: the game leaves it out where the road runs.
    """

    def __init__(self, theme, ground, check):
        super().__init__('-50 -640 800 720')
        self.theme = theme
        squares = ''.join(f'M{x * 100} {-y * 100}v-100h100v100Z' for y in range(-1, 7) for x in range(-1, 8) if (x + y) % 2 == 0)
        self.ground = [tone('M-50 -640H750V80H-50Z', ground), tone(squares, check)]
        self.plants = []

    def light(self, sun, shade):
        """Light from the upper left, shade at the lower right."""
        self.defs.append('<linearGradient id="light" x1="0" y1="0" x2="1" y2="1">'
                         f'<stop offset="0" stop-color="{sun}" stop-opacity=".42"/><stop offset=".55" stop-color="{sun}" stop-opacity="0"/>'
                         f'<stop offset="1" stop-color="{shade}" stop-opacity=".25"/></linearGradient>')
        self.ground.append(tone('M-50 -640H750V80H-50Z', 'url(#light)'))

    def sign(self, name, markup):
        """Something small that comes back in many places."""
        self.defs.append(f'<g id="{name}">{markup}</g>')

    def scatter(self, name, *places):
        """Strews a sign over the ground: (x, y) or (x, y, scale)."""
        self.ground += [use(name, *place) for place in places]

    def plant(self, name, *cells, scale=1):
        """Puts a sign that is as big as a cell on some of them, a little off the middle."""
        for column, row in cells:
            shift = (column * 7 + row * 11) % 17 - 8
            place = use(name, column * 100 + 50 + shift, -row * 100 - 44, round(scale * (.9 + (column + row) % 3 * .08), 2))
            self.plants.append((f'plant-{column}-{row}', f'{column * 100 + 50} {-row * 100 - 50}', place))

    def finish(self, edge, fence):
        """`edge` lies behind the field at its upper end, `fence` before it at the lower one."""
        self.add('<g id="ground">\n' + '\n'.join(self.ground + [edge]) + '\n</g>')
        for plant in self.plants:
            self.part(*plant, ink=False)
        self.part('fence', '350 60', fence)
        self.save(f'themes/{self.theme}/field')


class Island(Picture):
    """A chapter picture: a slice of the place, floating. (0, 0) is the middle of its top."""

    TOP = ('M-556 0C-556 -86 -390 -160 -140 -168C60 -186 340 -172 460 -104C590 -48 590 62 446 116'
           'C300 184 -60 200 -306 156C-460 128 -556 80 -556 0Z')
    PATH = 'M270 -110C150 -136 20 -100 96 -58S340 10 190 62S-170 50 -330 116'
    LINE = 8

    def __init__(self, theme):
        super().__init__('-600 -420 1200 900')
        self.theme = theme

    def layer(self, name, markup):
        self.part(name, '0 0', f'<g stroke-width="{self.LINE}">{markup}</g>')

    def put(self, x, y, markup, scale=1):
        return put(x, y, markup, scale, line=self.LINE)

    def finish(self, door):
        """The door stands where the monsters step out."""
        self.part('door', '314 -104', self.put(314, -104, door, 1.78))
        self.save(f'themes/{self.theme}/chapter')


def lump(d, colour):
    """Moss, slime or snow that lies on something inked: its line is a little thinner."""
    return f'<path d="{d}" fill="{colour}" stroke-width="3"/>'


def use(name, x, y, scale=1, mirrored=False):
    """A drawing from the file's own definitions at another place."""
    size = f' scale({-scale:g} {scale:g})' if mirrored else f' scale({scale:g})' if scale != 1 else ''
    return f'<use href="#{name}" transform="translate({x} {y}){size}"/>'


def start(theme, road, door, shade):
    """The first tile: the monsters step out of the night. The road leaves to the right.

    For other directions the game turns `road` and mirrors the rest.
    """
    s = Picture('-70 -112 122 162')
    s.part('road', '0 0', road.along('start'), ink=False)
    s.part('door', '-14 16', f'<ellipse cx="-10" cy="18" rx="44" ry="11" fill="{shade}" stroke="none" opacity=".6"/>\n' + door(s))
    s.save(f'themes/{theme}/road-start')


def night(s, outline, x=-12, y=-40):
    """What lies behind every door: the night, with a moon at (x, y - 20)."""
    sky, dusk, glow = NIGHT
    return (s.flat(outline, sky,
                   f'<path d="M{x - 30} {y + 20}q30 -14 54 4v50h-54Z" fill="{dusk}"/><path d="M{x - 30} {y + 42}q30 -14 54 0v40h-54Z" fill="{glow}"/>')
            + f'<path d="M{x + 4} {y - 30}A13 13 0 1 0 {x + 14} {y - 12}A11 11 0 0 1 {x + 4} {y - 30}Z" fill="#FFE9A0" stroke="none"/>'
            f'<path d="M{x - 12} {y - 10}h.1M{x + 10} {y + 4}h.1M{x - 10} {y + 12}h.1" stroke="#FFF" stroke-width="3.5"/>')


def gate(theme, road, *parts):
    """Stands in the cell below the field's last row; the bar of the base hangs under it.

    Each part is (name, pivot, markup); `bar` falls when the base is lost.
    """
    s = Picture('-130 -130 260 180')
    s.part('road', '0 0', road.along('gate'), ink=False)
    for name, pivot, paint in parts:
        s.part(name, pivot, paint(s))
    s.save(f'themes/{theme}/gate')


def cloth(theme, rim, thread, patch, lining, extra=''):
    """The open backpack: rim, lining, 7 x 5 pockets. (0, 0) is the lower left corner of the grid.

    `rim` is light and shade, `lining` is the bottom, a pocket, and a pocket's upper edge.
    """
    s = Picture('-30 -530 760 560')
    edge = 'M-25 -495Q-25 -525 5 -525H695Q725 -525 725 -495V-5Q725 25 695 25H5Q-25 25 -25 -5Z'
    corner = 'M-25 -440V-495Q-25 -525 5 -525H60Q58 -442 -25 -440Z'
    s.defs.append(f'<g id="pocket"><rect x="4" y="-96" width="92" height="92" rx="17" fill="{lining[2]}"/>'
                  f'<rect x="4" y="-90" width="92" height="86" rx="17" fill="{lining[1]}"/></g>')
    s.add(f'<g stroke="{INK}" stroke-width="4" stroke-linejoin="round">' + s.solid(edge, rim, extra, (0, -8))
          + seam('M7 -515H693Q715 -515 715 -493V-13Q715 9 693 9H7Q-15 9 -15 -13V-493Q-15 -515 7 -515Z', thread, 3, 11)
          + f'<path id="corner" d="{corner}" fill="{patch}"/><use href="#corner" transform="translate(700 0) scale(-1 1)"/>'
          '<use href="#corner" transform="translate(0 -500) scale(1 -1)"/><use href="#corner" transform="translate(700 -500) scale(-1 -1)"/>'
          f'<rect x="-5" y="-505" width="710" height="510" rx="22" fill="{lining[0]}"/></g>')
    s.add('<g id="pockets">' + ''.join(f'<use href="#pocket" x="{x * 100}" y="{-y * 100}"/>' for y in range(ROWS) for x in range(COLUMNS)) + '</g>')
    s.save(f'themes/{theme}/cloth')


def crate(theme, paint, plate, rim):
    """What covers a blocked cell, and its two labels: a plate for the price, and a chain where no price is asked.

    All three share the middle of the cell; the price stands about (0, 2).
    """
    s = Picture()
    s.part('crate', '0 44', paint(s))
    s.save(f'themes/{theme}/crate')
    s = Picture()
    s.part('label', '0 4', s.solid('M-24 -13H24Q32 -13 32 -5V9Q32 17 24 17H-24Q-32 17 -32 9V-5Q-32 -13 -24 -13Z', (plate, rim), shift=(0, -4)))
    s.save(f'themes/{theme}/label-1')
    s = Picture()
    links = ''.join(f'M{x} {y}l7 {7 * k}' for k, row in ((1, [(-40, -36), (-28, -24), (21, 21), (33, 33)]), (-1, [(-40, 38), (-28, 26), (21, -19),
                    (33, -31)])) for x, y in row)
    s.part('label', '0 4', stroke(links, INK, 13) + stroke(links, '#B8BFD4', 6)
           + stroke('M-9 -6V-12Q-9 -21 0 -21T9 -12V-6', INK, 11) + stroke('M-9 -6V-12Q-9 -21 0 -21T9 -12V-6', '#D5DAE8', 4.5)
           + s.solid('M-13 -7H13Q17 -7 17 -3V13Q17 18 12 18H-12Q-17 18 -17 13V-3Q-17 -7 -13 -7Z', ('#A9A3B8', '#7C7796'), shift=(0, -5))
           + '<path d="M0 3v5" stroke-width="5.5"/>')
    s.save(f'themes/{theme}/label-2')


class Sky(Picture):
    """The background of the menu, 1440 x 2960 canvas units. The chapter picture floats about y 1270."""

    def __init__(self, theme, *stops):
        super().__init__('0 0 1440 2960')
        self.theme = theme
        self.defs.append('<linearGradient id="air" x1="0" y1="0" x2="0" y2="1">'
                         + ''.join(f'<stop offset="{offset:g}" stop-color="{colour}"/>' for offset, colour in stops) + '</linearGradient>')
        self.add(tone('M0 0H1440V2960H0Z', 'url(#air)'))

    def rays(self, colour='#FFF', opacity=.13):
        self.add(rays(720, 1000, 2200, colour, opacity))

    def hills(self, *layers):
        """Bands from far to near: (outline up to the right edge, colour)."""
        for d, colour in layers:
            self.add(tone(d + 'V2960H0Z', colour))

    def finish(self):
        self.save(f'themes/{self.theme}/menu')
