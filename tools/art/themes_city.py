"""The city at dusk: kerbs and hydrants, roadworks for a fence, a lift that comes up from the night."""
from effects import plain
from icons import stroke
from kit import INK, tube
from themes import Field, Island, Road, Sky, cloth, crate, gate, night, start, use
from ui import tone

THEME = 'city'
TAR, KERB, JOINT = '#9A95B4', '#EDE9F4', '#A39DBB'
ROAD = Road(THEME, ('#8F89A8', 92), (KERB, 84, 0, (30, 3.3)), ('#7A7596', 74), (TAR, 68), ('#FFF4DC', 6, 0, (30, 20)), ('#A9A4C0', 3, -27),
            ('#A9A4C0', 3, 27))
ROUND = ' stroke-linecap="round"'
BRICKS = ('#E58A6E', '#B85A54'), ('#7C8FD0', '#5263A8'), ('#F2C46E', '#C88E44'), ('#8CC0B0', '#5A9088'), ('#C88AC0', '#945A94')


def draw():
    ROAD.tiles('', stroke('M-30 22l6 -4l5 5l7 -3', '#7A7596', 3, ROUND))
    start(THEME, ROAD, door, '#8F89A8')
    field()
    gate(THEME, ROAD, ('cones', '0 18', cones), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('lamps', '0 -70', lamps))
    cloth(THEME, ('#5B78C4', '#3C5296'), '#FFB25E', '#3C4A86', ('#3A3254', '#4A4268', '#2F2846'), zip_teeth())
    crate(THEME, carton, '#FFF9EC', '#D5CDE4')
    island()
    sky()


def zip_teeth():
    return stroke(''.join(f'M{x} -524v6' for x in range(72, 632, 11)) + ''.join(f'M{x} 12v6' for x in range(72, 632, 11)), '#E4E0F0', 5)


def door(s):
    """A lift; nobody has pressed the button."""
    return (s.solid('M-52 20V-78Q-52 -88 -42 -88H20Q30 -88 30 -78V20Z', ('#C7CBE0', '#8A8FB0'), '', (-9, 0))
            + '<path d="M-40 -80H18V-66H-40Z" fill="#33205A" stroke-width="3"/>' + stroke('M-28 -70l5 -6l5 6M-2 -76l5 6l5 -6', '#FFD93B', 3.4)
            + '\n' + night(s, 'M-40 18V-58H18V18Z', -10, -24) + f'\n<path d="M-40 18V-58H-30V18ZM8 18V-58H18V18Z" fill="#AEB4D0"/>'
            + '<circle cx="24" cy="-20" r="3.400" fill="#F2505E" stroke-width="2.4"/>')


def tree():
    return (tone('M-24 16H24L20 4H-20Z', '#C46A50') + tone('M4 16H24L20 4H4Z', '#94464A') + stroke('M0 4V-16', '#8A5A48', 7)
            + '<circle cy="-28" r="20" fill="#4F9E72"/>' + '<circle cx="-4" cy="-32" r="14" fill="#74C088"/>'
            + stroke('M-12 -36Q-8 -42 -2 -42', '#B8EAB0', 4, ROUND))


def hydrant():
    return (tone('M-12 16V-10Q-12 -22 0 -22T12 -10V16Z', '#F2505E') + tone('M4 16V-21Q12 -18 12 -10V16Z', '#BE2C50')
            + tone('M-16 16H16V10H-16ZM-17 -6H-11V4H-17ZM11 -6H17V4H11ZM-4 -28H4V-20H-4Z', '#BE2C50')
            + '<circle cx="-2" cy="-1" r="5" fill="#FFC83D"/>')


def manhole():
    return '<circle r="27" fill="#8F89A8"/><circle r="23" fill="#6E698A"/>' + stroke('M-14 -10H14M-18 0H18M-14 10H14', '#8F89A8', 5, ROUND)


def bench():
    return (tone('M-32 -14H32V-6H-32ZM-32 -2H32V6H-32Z', '#D98A4C') + tone('M-32 2H32V6H-32ZM-32 -8H32V-6H-32Z', '#A65E36')
            + stroke('M-24 -16V16M24 -16V16', '#4B4680', 5, ROUND))


def field():
    f = Field(THEME, '#CBC6DA', '#C1BBD2')
    f.light('#FFD9A0', '#4A3F8A')
    slabs = ''.join(f'M{x} -640V80' for x in range(-50, 751, 50)) + ''.join(f'M-50 {y}H750' for y in range(-600, 81, 50))
    f.ground.insert(2, stroke(slabs, JOINT, 2, ' opacity=".55"'))
    f.sign('grass', stroke('M0 0Q-3 -6 -7 -7M0 0V-9M0 0Q3 -6 7 -6', '#7FAE6A', 3.4, ROUND))
    f.sign('crack', stroke('M-14 -4L-6 2L0 -3L6 6L14 4M0 -3L4 -10', '#9A94B2', 2.8, ROUND))
    f.sign('paper', tone('M-8 -5L6 -8L9 5L-5 8Z', '#FFF9EC') + stroke('M-3 -1L5 -3M-2 3L5 2', '#C9C3DA', 1.8))
    f.sign('drain', tone('M-15 -7H15V7H-15Z', '#6E698A') + stroke('M-9 -4V4M-3 -4V4M3 -4V4M9 -4V4', '#CBC6DA', 2.6))
    f.scatter('grass', (50, -350), (200, -350), (300, -450), (450, -350), (250, -150), (350, -250), (650, -150), (100, -50), (600, -50), (50, -200),
              (650, -400), (150, -400))
    f.scatter('crack', (120, -340), (430, -240), (560, -130), (30, -130), (340, -130), (520, -450), (660, -260), (250, -30))
    f.scatter('paper', (284, -360), (476, -140), (180, -246), (676, -60), (70, -450))
    f.scatter('drain', (380, -344), (80, -140), (560, -340), (420, -30), (640, -460))
    for name, sign in ('tree', tree()), ('hydrant', hydrant()), ('manhole', manhole()), ('bench', bench()):
        f.sign(name, sign)
    f.plant('tree', (0, 0), (6, 2), (3, 3), scale=1.1)
    f.plant('hydrant', (0, 3), (5, 1), scale=.9)
    f.plant('manhole', (4, 1), (3, 4))
    f.plant('bench', (6, 0), (0, 1), (2, 1))
    houses, x = '', -50
    for i, width in enumerate((92, 70, 106, 80, 96, 74, 104, 84, 94)):
        light, dark = BRICKS[i * 2 % 5]
        houses += tone(f'M{x} -640h{width}v96h{-width}Z', light) + tone(f'M{x + width - 10} -640h10v96h-10Z', dark)
        houses += tone(''.join(f'M{x + 10 + k * 24} -632h14v18h-14ZM{x + 10 + k * 24} -606h14v18h-14Z' for k in range((width - 18) // 24)),
                       '#FFE9A0' if i % 3 else '#4B4680')
        houses += tone(f'M{x + 6} -580h{width - 22}l5 16h{12 - width}Z', ('#F2505E', '#FFF4DC', '#46B8A4')[i % 3])
        x += width
    barriers = range(-46, 750, 100)
    f.finish(houses + tone('M-50 -546H750V-528H-50Z', '#9A94B2') + tone('M-50 -534H750V-528H-50Z', '#7A7596'),
             tube(''.join(f'M{x + 10} 70V0M{x + 78} 70V0' for x in barriers), '#C7CBE0', 6, 3.2)
             + ''.join(f'<path d="M{x} 6H{x + 88}V30H{x}ZM{x} 42H{x + 88}V58H{x}Z" fill="#FFF9EC"/>' for x in barriers)
             + plain(''.join(f'M{x + k} 8h13l-10 20h-13ZM{x + k} 44h13l-6 12h-13Z' for x in barriers for k in (16, 42, 68)), '#F2705E')
             + ''.join(f'<circle cx="{x + 10}" cy="-6" r="7" fill="#FFC83D"/>' for x in barriers))


def cones(s):
    cone = lambda x: (f'<path d="M{x - 17} 18V12H{x - 11}L{x - 4} -22H{x + 4}L{x + 11} 12H{x + 17}V18Z" fill="#FF8A3C"/>'
                      f'<path d="M{x - 7} -6H{x + 7}L{x + 9} 3H{x - 9}Z" fill="#FFF9EC" stroke="none"/>')
    return ''.join(cone(x) for x in (-116, -92, 92, 116))


def bar(s):
    return (tube('M-54 -14H54', '#FFF9EC', 12)
            + '<path d="M-44 -8l10 -12h12l-10 12ZM-14 -8l10 -12h12l-10 12ZM16 -8l10 -12h12l-10 12Z" fill="#F2505E" stroke="none"/>')


def posts(s):
    post = lambda x: s.solid(f'M{x - 12} 18V-40H{x + 12}V18Z', ('#7C82A8', '#4F5480'),
        f'<path d="M{x - 14} -4l28 -14v10l-28 14ZM{x - 14} 16l28 -14v10l-28 14Z" fill="#FFC83D"/>', (-7, 0))
    return post(-62) + '\n' + post(62)


def lamps(s):
    """Traffic lights: red for those who come."""
    light = lambda x: ((f'<rect x="{x - 14}" y="-108" width="28" height="70" rx="9" fill="#3A3560"/>'
                        f'<circle cx="{x}" cy="-94" r="8" fill="#F2505E" stroke-width="2.6"/>'
                        f'<circle cx="{x}" cy="-73" r="8" fill="#8A7A50" stroke-width="2.6"/>'
                        f'<circle cx="{x}" cy="-52" r="8" fill="#3F7A5C" stroke-width="2.6"/>')
                       + stroke(f'M{x - 3} -97h.1', '#FFF', 4))
    return light(-62) + light(62)


def carton(s):
    """A removal box, taped up."""
    return (s.solid('M-40 -32L-34 -41H34L40 -32V38Q40 42 36 42H-36Q-40 42 -40 38Z', ('#D9A468', '#A8744A'), tone('M-44 -33H44V-29H-44Z', '#A8744A')
                    + tone('M-9 -44H9V-8L4 -4L0 -9L-4 -4L-9 -8Z', '#F5DFAC')
                    + stroke('M18 34V24M18 24l-4 5M18 24l4 5M29 34V24M29 24l-4 5M29 24l4 5', '#8A5A3A', 3), (-8, 0))
            + '\n<path d="M-40 -32H40" stroke-width="3"/>')


def island():
    s = Island(THEME)
    s.defs.append('<g id="windows"><path d="M-30 -8h16v22h-16ZM-8 -8h16v22h-16ZM14 -8h16v22h-16Z" fill="#FFE27A" stroke="none"/></g>')
    soil = 'M-552 20L-540 150H-450V230H-340V300H-220V372H-110V420H130V370H230V296H340V226H450V150H540L566 10Z'
    s.layer('earth', s.flat(soil, '#A8A2C2', tone('M-560 60Q0 300 580 50V0H-560Z', '#6E688E')
                            + tone('M-460 150H460V160H-460ZM-350 230H350V240H-350ZM-230 302H240V312H-230Z', '#7F799E')
                            + tone('M60 60H580V440H130V370H60Z', '#6E688E', .35))
            + '<path d="M-210 296V236Q-210 200 -130 200H70Q150 200 150 236V296Z" fill="#33205A"/>'
              '<path d="M-150 296V246Q-150 226 -124 226H150V296Z" fill="#F2705E"/>'
              '<path d="M-126 246H-96V270H-126ZM-76 242H-40V268H-76ZM-24 242H12V268H-24ZM28 242H64V268H28Z'
              'M80 242H116V268H80Z" fill="#FFE9A0" stroke-width="6"/>'
            + '<circle cx="-400" cy="190" r="26" fill="#6FA89A"/><circle cx="-400" cy="190" r="10" fill="#33205A"/>'
              '<circle cx="390" cy="190" r="26" fill="#6FA89A"/><circle cx="390" cy="190" r="10" fill="#33205A"/>')
    s.layer('ground', '<path d="M-556 0C-556 80 -460 130 -306 178C-60 226 300 210 446 138C540 100 566 50 566 0Z" fill="#EDE9F4"/>\n'
            + s.flat(s.TOP, '#D2CDE0',
                     stroke('M-600 -120L200 240M-440 -200L420 200M-240 -220L600 170M-40 -220L640 90M-600 0L0 260M600 -120L-260 230M420 -190L-480 180'
                            'M200 -210L-600 120M0 -210L-620 40M640 0L0 260',
                            '#B9B2CC', 4)
                     + tone('M-580 30Q0 250 620 -10V240H-580Z', '#8A84AC', .28)
                     + stroke(s.PATH, KERB, 112) + stroke(s.PATH, '#7A7596', 98) + stroke(s.PATH, TAR, 88)
                     + stroke(s.PATH, '#FFF4DC', 8, ' stroke-dasharray="40 28"')))
    def house(x, y, w, h, tones, roof):
        rows = ''.join(use('windows', x, y - h + 34 + i * 44, round(w / 84, 2)) for i in range((h - 30) // 44))
        return (s.solid(f'M{x - w / 2:g} {y}V{y - h}H{x + w / 2:g}V{y}Z', tones, rows, (-16, 0))
                + f'<path d="M{x - w / 2 - 10:g} {y - h}h{w + 20}v-18h{-w - 20}Z" fill="{roof}"/>')
    lamp = (stroke('M0 30V-90Q0 -110 22 -110', INK, 24) + stroke('M0 30V-90Q0 -110 22 -110', '#7C82A8', 9)
            + '<path d="M8 -108H42L34 -90H16Z" fill="#FFE27A"/>')
    s.layer('trees', house(-430, -44, 92, 170, BRICKS[0], '#B85A54') + house(-336, -88, 86, 230, BRICKS[1], '#5263A8')
            + house(40, -148, 84, 120, BRICKS[3], '#5A9088') + house(470, -50, 90, 190, BRICKS[2], '#C88E44') + s.put(-500, 10, lamp, 1)
            + s.put(530, 40, lamp, .9))
    s.finish(door(s))


def sky():
    """Dusk over the roofs."""
    s = Sky(THEME, (0, '#3B3A8C'), (.28, '#9A5FB4'), (.46, '#F58C8C'), (.6, '#FFD9A0'))
    s.add(stroke('M140 160h.1M400 90h.1M640 230h.1M900 130h.1M1190 200h.1M1340 90h.1M260 360h.1M1060 330h.1', '#FFF', 10, ROUND)
          + tone('M1120 300A120 120 0 1 0 1240 470A100 100 0 0 1 1120 300Z', '#FFF0B8')
          + stroke('M60 830H330M-20 870H210M1010 700H1260M1120 740H1460', '#FFD0C0', 26, ROUND + ' opacity=".45"'))
    for base, colour, glass, blocks in ((2960, '#9A6CB0', '#FFC99A',
            ((0, 150, 1120), (170, 120, 1300), (320, 170, 1000), (520, 130, 1260), (680, 160, 1100), (860, 120, 1340), (1010, 180, 980),
             (1220, 110, 1240), (1350, 120, 1080))),
                                        (2960, '#6A4F96', '#FFE27A',
                                         ((-30, 200, 1520), (200, 150, 1660), (380, 210, 1460), (620, 160, 1700), (800, 220, 1500),
                                          (1050, 170, 1640), (1250, 220, 1440)))):
        s.add(tone(''.join(f'M{x} {top}h{w}V{base}h{-w}Z' for x, w, top in blocks), colour))
        s.add(tone(''.join(f'M{x + 24 + i * 40} {top + 40 + j * 74}h18v32h-18Z' for k, (x, w, top) in enumerate(blocks)
                           for i in range((w - 30) // 40) for j in range(5) if (i * 3 + j * 5 + k) % 4),
                   glass, .8))
    s.hills(('M0 1950H130V1900H330V1960H520V1880H560V1830H600V1880H760V1950H980V1890H1210V1960H1440', '#4F3F84'),
            ('M0 2150H210V2090H470V2160H640V2120H700V2070H740V2120H900V2170H1130V2100H1300V2150H1440', '#41346F'),
            ('M0 2440H330V2390H700V2450H1010V2400H1440', '#352A5C'))
    s.finish()
