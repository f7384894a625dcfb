"""The meadow, where it all begins: picket fence, daisies, a door that stands in the grass."""
from icons import stroke
from kit import INK, tube
from themes import WOOD, Field, Island, Road, Sky, cloth, crate, gate, night, start, use
from ui import tone

THEME = 'meadow'
SAND, RIM, TURF = '#F5DFAC', '#C9A063', '#86AB45'
ROAD = Road(THEME, ('#95B24E', 88), (RIM, 78), (SAND, 69), ('#ECD19A', 8, -13, (34, 9)), ('#ECD19A', 8, 13, (48, 9)))
BUSH = ('<path d="M-44 18C-60 4 -46 -18 -28 -14C-24 -36 8 -40 16 -20C34 -30 58 -6 44 18Q0 34 -44 18Z" fill="#6E9A3A"/>'
        '<path d="M-40 8C-46 -6 -34 -14 -24 -8C-20 -28 4 -30 10 -14C24 -22 40 -10 36 4Z" fill="#8DB94C"/>'
        '<path d="M-14 -16Q-8 -22 0 -20M20 -8Q26 -10 30 -4" stroke="#B5D169" stroke-width="5" fill="none" stroke-linecap="round"/>')


def draw():
    ROAD.tiles(stroke('M-34 20h5M16 -24h7M30 24h3', RIM, 5, ' stroke-linecap="round"'),
               stroke('M-8 -8h6M-30 24h3', RIM, 5, ' stroke-linecap="round"'))
    start(THEME, ROAD, door, TURF)
    field()
    gate(THEME, ROAD, ('bags', '0 18', bags), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('lamps', '0 -70', lamps))
    cloth(THEME, ('#D17A4E', '#A8553C'), '#F7C48E', '#F0A868', ('#46315A', '#553E6C', '#38264A'))
    crate(THEME, box, '#FFF4DC', '#E0C394')
    island()
    sky()


def door(s):
    return (s.solid('M22 -74L42 -84V26L22 14Z', ('#4F86D8', '#365FB0'), shift=(-10, 0))
            + '<circle cx="37" cy="-26" r="2.6" fill="#FFC83D" stroke-width="2.4"/>\n'
            + s.solid('M-46 18V-66Q-46 -96 -14 -96T22 -66V18H8V-64Q6 -82 -14 -82T-32 -64V18Z', WOOD, shift=(-6, 0))
            + '\n' + night(s, 'M-32 16V-64Q-31 -82 -13 -82T8 -64V16Z'))


def field():
    f = Field(THEME, '#B5D169', '#ABC95F')
    f.light('#FFF3A8', '#3F7A3A')
    f.sign('tuft', stroke('M0 0Q-4 -9 -9 -11M0 0Q0 -11 1 -15M0 0Q5 -8 10 -10', TURF, 4, ' stroke-linecap="round"'))
    f.sign('daisy', '<path d="M-4 0h8M0 -4v8" stroke="#FFF" stroke-width="6" stroke-linecap="round"/><circle r="2.8" fill="#FFC83D"/>')
    f.sign('poppy',
           '<path d="M0 0V9" stroke="#6E9A3A" stroke-width="3"/><circle r="5.5" fill="#F2705E"/><circle cx="-1.5" cy="-1.5" r="2" fill="#FFC2A8"/>')
    f.sign('bush', BUSH)
    f.scatter('tuft', (38, -352), (150, -330), (262, -366), (356, -338), (452, -352), (238, -140), (352, -156), (448, -128), (548, -148),
              (655, -158), (24, -150), (70, -30), (655, -372),
              (668, -450), (560, -30), (636, -52), (30, -250), (180, -36), (330, -60), (140, -236), (430, -240), (550, -254), (320, -440),
              (120, -452))
    f.scatter('daisy', (62, -340), (180, -360), (420, -332), (326, -128), (668, -130), (640, -340), (86, -66), (590, -60), (676, -250), (20, -36),
              (258, -262), (520, -440), (220, -470))
    f.scatter('poppy', (300, -354), (478, -160), (676, -66), (20, -330), (200, -52), (390, -470))
    f.sign('stone',
           '<path d="M-16 8Q-18 -8 -2 -10T18 8Z" fill="#A9A3B8"/>'
           '<path d="M-11 1Q-9 -6 0 -6" stroke="#D5CFE0" stroke-width="4" fill="none" stroke-linecap="round"/>')
    f.plant('bush', (0, 0), (6, 0), (6, 2), (3, 3), (0, 3), (4, 1), scale=.75)
    f.plant('stone', (5, 1), (0, 1), (3, 4))
    hedge = ''.join(use('bush', x, -560 + y, k) for x, y, k in ((-20, 0, 1.3), (70, -18, 1.2), (160, 4, 1.1), (255, -16, 1.25), (350, 2, 1.15), (440,
                -14, 1.2), (530, 3, 1.1), (620, -18, 1.3), (715, 2, 1.3)))
    pickets = ''.join(f'M{x} 66V8L{x + 16} -7L{x + 32} 8V66Z' for x in range(-50, 750, 42))
    f.finish(tone('M-50 -640H750V-535Q700 -520 640 -530T500 -528T360 -530T220 -526T80 -530T-50 -528Z', '#93B64B')
             + tone('M-50 -640H750V-560H-50Z', '#5E8A38') + hedge,
             '<path d="M-55 16H755V28H-55ZM-55 42H755V54H-55Z" fill="#B5713F"/>'
             f'<path d="{pickets}" fill="#EDB374"/>'
             + stroke(''.join(f'M{x + 26} 8V64' for x in range(-50, 750, 42)), '#C98445', 8, ' stroke-linecap="butt"')
             + stroke(''.join(f'M{x + 7} 11l8 -8' for x in range(-50, 750, 42)), '#FFDDA8', 3.6)
             + stroke(''.join(f'M{x + 16} 22h.1M{x + 16} 48h.1' for x in range(-50, 750, 42)), INK, 4.4))


def bags(s):
    bag = lambda x, y: f'M{x} {y}q-5 -18 8 -18h20q13 0 8 18Z'
    return (f'<path d="{"".join(bag(x, y) for x, y in ((-126, 18), (-94, 18), (-110, 1), (58, 18), (90, 18), (74, 1)))}" fill="#F3D79E"/>'
            '<path d="M-117 9h10M-85 9h10M-101 -8h10M67 9h10M99 9h10M83 -8h10" stroke="#C49A5E" stroke-width="3"/>')


def bar(s):
    return (tube('M-54 -14H54', '#FFF9EC', 12)
            + '<path d="M-46 -14h14M-18 -14h14M10 -14h14M38 -14h14" stroke="#EA4B3C" stroke-width="12" stroke-linecap="butt"/>')


def posts(s):
    post = lambda x: s.solid(f'M{x - 15} 18V-62Q{x - 15} -70 {x} -70T{x + 15} -62V18Z', ('#E39A58', '#B5713F'), shift=(-12, 0))
    return post(-62) + '\n' + post(62) + '\n<path d="M-76 -40h28M48 -40h28M-76 -2h28M48 -2h28"/>'


def lamps(s):
    return ('<path d="M-74 -68h24l-3 -25h-18ZM50 -68h24l-3 -25h-18Z" fill="#FFE27A"/>'
            '<path d="M-62 -80v4M62 -80v4" stroke="#FF9A3C" stroke-width="8"/><path d="M-75 -95h26M49 -95h26" stroke-width="7.5"/>')


def box(s):
    return (s.flat('M-40 -34Q-40 -40 -34 -40H34Q40 -40 40 -34V36Q40 42 34 42H-34Q-40 42 -40 36Z', '#D9985A',
                   '<path d="M-44 -14H44V-9H-44ZM-44 13H44V18H-44Z" fill="#A86A3C"/><path d="M24 -44H44V46H24Z" fill="#A86A3C" opacity=".55"/>')
            + '\n' + s.flat('M-39 -27L-27 -39L39 29L27 41Z', '#EDB374', '<path d="M-30 -30L40 42H20L-42 -22Z" fill="#C98445"/>')
            + '\n<path d="M-40 -40h12v12h-12ZM28 -40h12v12H28ZM-40 30h12v12h-12ZM28 30h12v12H28Z" fill="#8C99AC" stroke-width="3"/>')


def island():
    s = Island(THEME)
    s.defs += ['<g id="pine"><path d="M-14 0H14V40H-14Z" fill="#A8653C"/><path d="M0 -170L62 -70H34L76 6H-76L-34 -70H-62Z" fill="#58AE5C"/>'
               '<path d="M0 -166L58 -72H28L70 2H6Q36 -60 0 -166Z" fill="#35855A" stroke="none"/>'
               '<path d="M-8 -140L-40 -84M-18 -62L-50 -8" stroke="#A6DD7C" stroke-width="10"/>'
               '<path d="M0 -170L62 -70H34L76 6H-76L-34 -70H-62Z" fill="none"/></g>',
               '<g id="bush"><path d="M-58 24C-80 0 -56 -34 -30 -24C-20 -56 30 -54 36 -20C64 -26 76 6 54 24Z" fill="#7FB54A"/>'
               '<path d="M-40 -6Q-34 -16 -22 -12M-8 -32Q4 -40 16 -32" fill="none" stroke="#C6E58A" stroke-width="9"/></g>']
    soil = ('M-552 20C-530 110 -480 150 -440 176L-410 262L-330 300L-270 276L-226 356L-140 396L-60 362L0 440L84 414L124 344L222 366L296 286L376 272'
            'L430 176C500 140 556 90 566 10Z')
    s.layer('earth', s.flat(soil, '#CC8353', tone('M-560 60Q0 320 580 50V0H-560Z', '#8F4F3C')
            + tone('M-330 300L-270 276L-300 150L-350 140ZM-140 396L-60 362L-96 200L-160 210ZM0 440L84 414L124 344L96 190L20 200ZM222 366L296 286'
                   'L270 170L200 180ZM376 272L430 176L460 120L360 150Z',
                   '#A25E42')
            + stroke('M-396 222h36M-210 300h50M-30 330h40M166 290h30M-120 250h20', '#F0B27C', 16, ' stroke-linecap="round"'))
            + '\n<path d="M-380 372L-340 350L-316 380L-350 410ZM180 420L222 404L240 440L204 462Z" fill="#CC8353"/>')
    s.layer('ground',
            '<path d="M-556 0C-556 40 -550 74 -512 100Q-480 158 -436 126Q-404 200 -344 156Q-300 240 -240 180Q-170 262 -110 192Q-50 270 10 196'
            'Q80 256 130 184Q200 238 254 166Q326 206 356 146Q430 172 460 110Q550 100 566 0Z" fill="#6E9A3A"/>\n'
            + s.flat(s.TOP, '#BBD86C', tone('M-580 30Q0 250 620 -10V240H-580Z', '#A3C656') + stroke(s.PATH, RIM, 106) + stroke(s.PATH, SAND, 90)
                     + stroke('M-470 0l14 -20l10 20M-150 -110l14 -20l10 20M410 60l14 -20l10 20M-20 -20l14 -20l10 20M330 110l14 -20l10 20', '#7FA843',
                              8)
                     + stroke('M-420 40h.1M-60 -96h.1M420 -10h.1M20 140h.1M-200 -20h.1', '#FFF', 20, ' stroke-linecap="round"')
                     + stroke('M-420 40h.1M-60 -96h.1M420 -10h.1M20 140h.1M-200 -20h.1', '#FFC83D', 8, ' stroke-linecap="round"')))
    s.layer('trees', use('pine', -380, -96) + use('pine', -262, -140, .84) + use('pine', 452, -72, .84) + use('bush', -480, -40)
            + use('bush', -150, -152, .7) + use('bush', 520, 10, .85))
    s.finish(door(s))


def sky():
    s = Sky(THEME, (0, '#4FA9E4'), (.38, '#A9E0F0'), (.62, '#FFF0C4'))
    s.rays()
    s.defs.append('<path id="cloud" d="M-150 40C-200 30 -190 -30 -140 -28C-130 -86 -50 -96 -24 -50C10 -86 86 -66 84 -14C140 -24 176 30 130 40Z"/>')
    s.add('<g fill="#FFF" opacity=".9">' + ''.join(use('cloud', *c) for c in ((190, 560, 1.1), (1270, 430), (1330, 1180, 1.3), (90, 1330, 1.1)))
          + '</g>')
    s.hills(('M0 1800Q220 1640 470 1760T940 1730T1440 1780', '#A9D07A'), ('M0 1930Q330 1790 700 1910T1440 1890', '#8CBF5C'),
            ('M0 2120Q420 1990 820 2100T1440 2070', '#74AC4B'), ('M0 2420Q500 2320 900 2400T1440 2380', '#5F963F'))
    s.finish()
