"""The boiler room: hot plates, valves and gauges. It only looks like a worse place."""
from effects import plain
from icons import stroke
from kit import INK, move, tube
from themes import Field, Island, Road, Sky, cloth, crate, gate, night, start, use
from ui import tone

THEME = 'hell'
PLATE, EDGE, GLOW, HOT = '#D9A78E', '#7A3B4A', '#FF8A3C', '#FFD75E'
COPPER = '#E3895A', '#A3484A', '#FFC79A'
IRON = '#7C6A86', '#4E3F5E', '#B9A6C0'
ROAD = Road(THEME, ('#5E2C42', 94), (GLOW, 86), (HOT, 80), (EDGE, 75), (PLATE, 69), ('#C48E7A', 69, 0, (2.6, 47.4)), ('#C98F7A', 5, 0, (10, 6.6)))
ROUND = ' stroke-linecap="round"'


def draw():
    rivets = 'M-40 -28h.1M-8 -28h.1M8 -28h.1M40 -28h.1M-40 28h.1M-8 28h.1M8 28h.1M40 28h.1'
    ROAD.tiles(stroke(rivets, '#9A5A58', 5.4, ROUND), stroke('M-42 -28h.1M-42 28h.1M28 42h.1M-28 42h.1M8 -22h.1M22 -8h.1', '#9A5A58', 5.4, ROUND))
    start(THEME, ROAD, door, '#4A2238')
    field()
    gate(THEME, ROAD, ('coal', '0 18', coal), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('lamps', '0 -70', lamps))
    cloth(THEME, ('#B5505A', '#7A3048'), '#FFC79A', '#6A5876', ('#3E2A48', '#513858', '#33213C'), rivets_round())
    crate(THEME, safe, '#FFE9C8', '#D9A274')
    island()
    sky()


def rivets_round():
    return stroke(''.join(f'M{x} -505h.1M{x} 16h.1' for x in range(80, 630, 60)), '#FFC79A', 7, ROUND)


def valve(r=13):
    return f'<circle r="{r}" fill="none" stroke="#F2505E" stroke-width="5"/>' + stroke(f'M{-r} 0H{r}M0 {-r}V{r}', '#F2505E', 4)


def door(s):
    """The furnace door: what burns behind it tonight is cool and blue."""
    return (s.solid('M-54 20V-50Q-54 -88 -12 -88T32 -50V20Z', COPPER,
                    stroke('M-46 12h.1M-46 -14h.1M-46 -42h.1M-34 -70h.1M-12 -80h.1M12 -70h.1M24 -42h.1M24 -14h.1', INK, 5, ROUND), (-8, 0))
            + '\n' + night(s, 'M-34 18V-44Q-34 -68 -12 -68T10 -44V18Z', -12, -30)
            + '\n' + s.solid('M12 -52L36 -62V26L12 14Z', IRON, '', (-9, 0))
            + '<path d="M18 -34L30 -38M18 -18L30 -21" stroke-width="4"/><circle cx="29" cy="-4" r="4" fill="#FFC83D" stroke-width="2.6"/>')


def boiler():
    return (tone('M-20 16V-14Q-20 -30 0 -30T20 -14V16Z', COPPER[0]) + tone('M6 16V-29Q20 -27 20 -14V16Z', COPPER[1])
            + tone('M-24 16H24V11H-24ZM-22 -6H22V-1H-22Z', '#6A3048') + '<circle cx="-4" cy="5" r="6" fill="#FFD75E"/>'
            + '<circle cx="-3" cy="-16" r="7" fill="#FFF4DC"/>'
            + stroke('M-3 -16L1 -20', '#F2505E', 2.6, ROUND) + stroke('M8 -34Q2 -42 8 -48T8 -60', '#FFF', 5, ROUND + ' opacity=".5"'))


def heap():
    return (tone('M-32 16Q-30 2 -20 2Q-16 -12 -4 -10Q4 -20 14 -8Q26 -8 26 4Q36 8 32 16Z', '#4A3A56')
            + tone('M-16 8L-8 0L0 6L-6 13ZM6 2L14 -2L18 6L10 10Z', '#6E5A7C') + stroke('M-22 10h.1M4 12h.1M22 9h.1', GLOW, 6, ROUND))


def grate():
    return (tone('M-32 -20H32V20H-32Z', '#4A2238') + tone('M-27 -15H27V15H-27Z', GLOW) + tone('M-20 -8H20V8H-20Z', HOT)
            + stroke('M-18 -16V16M-6 -16V16M6 -16V16M18 -16V16', '#4A2238', 5))


def elbow():
    return (stroke('M-24 18V-2Q-24 -12 -14 -12H14Q24 -12 24 -2V18', '#8A4450', 16) + stroke('M-27 18V-2Q-27 -15 -14 -15H14', COPPER[2], 4)
            + stroke('M-33 12H-15M15 12H33M-6 -21V-3', COPPER[1], 6) + move(8, -12, valve(10)))


def field():
    f = Field(THEME, '#A86A68', '#A06260')
    f.light('#FFD08A', '#3A1A4A')
    f.defs.append('<path id="seams" d="' + ''.join(f'M{x} 0v100' for x in range(0, 701, 100))
                  + 'M-50 0H750" stroke="#8C4F56" stroke-width="3.4"/><path id="rivets" d="'
                  + ''.join(f'M{x + 10} 10h.1M{x + 90} 90h.1' for x in range(0, 700, 100))
                  + '" stroke="#C98A80" stroke-width="6" stroke-linecap="round"/>')
    f.ground.insert(2, ''.join(f'<use href="#seams" y="{y}"/><use href="#rivets" y="{y}"/>' for y in range(-600, 1, 100)))
    f.sign('crack', stroke('M-16 2L-6 -5L2 3L12 -4', '#6E3444', 6, ROUND) + stroke('M-15 2L-6 -5L2 3L11 -4', GLOW, 2.6, ROUND))
    f.sign('nut', tone('M-7 0L-4 -6H4L7 0L4 6H-4Z', '#C7A8B0') + '<circle r="2.600" fill="#8C4F56"/>')
    f.sign('ember', tone('M0 -6Q5 0 3 4Q0 7 -3 4Q-5 0 0 -6Z', HOT))
    f.sign('slot', stroke('M-12 0H12M-12 7H12', '#7A3F4C', 4, ROUND))
    f.scatter('crack', (60, -344), (236, -452), (440, -150), (655, -40), (344, -240), (140, -40), (560, -340), (30, -140), (520, -460), (260, -140),
              (430, -344))
    f.scatter('nut', (180, -360), (326, -128), (668, -130), (86, -66), (258, -262), (480, -66), (30, -430))
    f.scatter('ember', (38, -262), (300, -354), (478, -170), (676, -66), (200, -52), (630, -380), (590, -60), (520, -430), (120, -452))
    f.scatter('slot', (150, -330), (352, -156), (548, -148), (640, -250), (330, -450), (70, -160))
    for name, sign in ('boiler', boiler()), ('heap', heap()), ('grate', grate()), ('elbow', elbow()):
        f.sign(name, sign)
    f.plant('boiler', (0, 0), (6, 2), scale=1.15)
    f.plant('heap', (0, 3), (5, 1), (2, 1))
    f.plant('grate', (4, 1), (3, 4), (0, 1))
    f.plant('elbow', (6, 0), (3, 3))
    f.sign('oven', tone('M-34 0V-48Q-34 -74 0 -74T34 -48V0Z', '#3A1C34') + tone('M-26 0V-44Q-26 -64 0 -64T26 -44V0Z', GLOW)
           + tone('M-20 0Q-22 -24 -10 -32Q-8 -22 -2 -26Q-2 -42 6 -48Q8 -28 18 -18Q22 -8 19 0Z', HOT)
           + stroke('M-14 -64V0M0 -66V0M14 -64V0', '#3A1C34', 4))
    ovens = ''.join(use('oven', x, -548) for x in range(-6, 750, 118))
    pipes = (stroke('M-50 -632H750', '#8A4450', 22) + stroke('M-50 -637H750', COPPER[2], 5)
             + stroke(''.join(f'M{x} -646V-618' for x in range(30, 750, 118)), COPPER[1], 12))
    wheel = ('<circle r="12" fill="none" stroke-width="11"/><circle r="12" fill="none" stroke="#F2505E" stroke-width="5"/>'
             '<path d="M-9 0H9M0 -9V9" stroke="#F2505E"/>')
    f.finish(tone('M-50 -640H750V-534H-50Z', '#6E3444') + stroke(''.join(f'M-50 {y}H750' for y in (-612, -590, -568)), '#5A2A3C', 3) + ovens + pipes
             + tone('M-50 -548H750V-532H-50Z', '#4A2238'),
             tube('M-60 22H760', COPPER[0], 17) + stroke('M-55 16H755', COPPER[2], 4) + tube('M-60 52H760', IRON[0], 13)
             + stroke('M-55 48H755', IRON[2], 3)
             + ''.join(f'<path d="M{x} 8h14v28h-14ZM{x + 50} 40h12v24h-12Z" fill="{COPPER[1] if i % 2 else IRON[1]}"/>'
                       for i, x in enumerate(range(-40, 750, 100)))
             + ''.join(f'<path d="M{x + 26} 12V-2" stroke-width="9"/>' + move(x + 26, -2, wheel) for x in range(60, 750, 200))
             + ''.join(f'<circle cx="{x}" cy="8" r="14" fill="#FFF4DC"/><path d="M{x} 8l6 -6" stroke="#F2505E"/>' for x in range(36, 750, 200)))


def coal(s):
    return ''.join(f'<path d="M{x - 26} 18Q{x - 26} 2 {x - 15} 2Q{x - 12} -14 {x} -14Q{x + 14} -14 {x + 15} 0'
                   f'Q{x + 27} 4 {x + 25} 18Z" fill="#5B4A6A"/>'
                   + stroke(f'M{x - 10} 8h.1M{x + 4} -2h.1M{x + 13} 10h.1', GLOW, 7) for x in (-106, 106))


def bar(s):
    """A poker, still hot."""
    return tube('M-54 -14H20', IRON[0], 8) + tube('M4 -14H54', GLOW, 8) + stroke('M26 -14H52', HOT, 4)


def posts(s):
    post = lambda x: (s.solid(f'M{x - 18} 18V-56Q{x - 18} -78 {x} -78T{x + 18} -56V18Z', COPPER,
            f'<path d="M{x - 20} -50h40v8h-40ZM{x - 20} 0h40v8h-40Z" fill="#7A3048"/>', (-10, 0))
                      + f'<circle cx="{x}" cy="-21" r="12" fill="#FFF4DC"/><path d="M{x} -21L{x + 6} -27" stroke="#F2505E" stroke-width="4"/>')
    return post(-62) + '\n' + post(62)


def lamps(s):
    """Two chimneys with a flame."""
    return ''.join(f'<path d="M{x - 9} -76V-92H{x + 9}V-76Z" fill="{IRON[0]}"/>'
                   f'<path d="M{x} -120Q{x + 14} -106 {x + 9} -96Q{x} -90 {x - 9} -96Q{x - 14} -106 {x} -120Z" fill="{GLOW}"/>'
                   f'<path d="M{x} -107Q{x + 5} -101 {x} -97Q{x - 5} -101 {x} -107Z" fill="{HOT}" stroke="none"/>'
                   for x in (-62, 62))


def safe(s):
    """An iron chest that is too hot to open."""
    return (s.solid('M-40 -34Q-40 -40 -34 -40H34Q40 -40 40 -34V36Q40 42 34 42H-34Q-40 42 -40 36Z', IRON,
                    tone('M-44 -28H44V-24H-44ZM-44 26H44V30H-44Z', IRON[1])
                    + stroke('M-32 -33h.1M-12 -33h.1M12 -33h.1M32 -33h.1M-32 36h.1M-12 36h.1M12 36h.1M32 36h.1', IRON[2], 6, ROUND), (-7, -5))
            + '\n<path d="M-28 -22H28V24H-28Z" fill="#4A2238"/>' + plain('M-23 -17H23V19H-23Z', GLOW)
            + stroke('M-13 -18V20M0 -18V20M13 -18V20', INK, 5, ' stroke-linecap="butt"'))


def island():
    s = Island(THEME)
    tank = ('<path d="M-46 36V-70Q-46 -116 0 -116T46 -70V36Z" fill="#E3895A"/><path d="M12 36V-112Q46 -106 46 -70V36Z" fill="#A3484A" stroke="none"/>'
            '<path d="M-46 36V-70Q-46 -116 0 -116T46 -70V36Z" fill="none"/><path d="M-50 -30H50M-50 14H50" stroke-width="16"/>'
            '<path d="M-50 -30H50M-50 14H50" stroke="#7A3048" stroke-width="4"/>'
            '<circle cy="-68" r="20" fill="#FFF4DC"/><path d="M0 -68L10 -78" stroke="#F2505E"/>')
    s.defs.append(f'<g id="tank">{tank}</g>')
    soil = ('M-552 20C-530 110 -480 150 -440 176L-420 270L-350 250L-300 340L-220 310L-150 400L-70 350L0 440L80 380L150 410L220 316L300 340L350 240'
            'L420 260L450 160C510 130 556 90 566 10Z')
    lava = 'M-470 120V190M-330 170V290M-190 200V300M-40 210V370M120 206V330M270 180V270M400 150V200'
    s.layer('earth', s.flat(soil, '#7A4458', tone('M-560 60Q0 320 580 50V0H-560Z', '#4A2840')
                            + tone('M-350 250L-300 340L-220 310L-250 180ZM0 440L80 380L60 190L-50 200ZM220 316L300 340L350 240L300 170L230 180Z',
                                   '#5E3048')
                            + stroke('M-400 220h30M-120 340h40M180 350h36', '#A86A78', 15, ROUND))
            + stroke(lava, INK, 44, ROUND) + stroke(lava, GLOW, 28, ROUND) + stroke(lava, HOT, 10, ROUND))
    s.layer('ground', '<path d="M-556 0C-556 70 -470 130 -306 176C-60 226 300 206 446 136C540 100 566 50 566 0Z" fill="#FF8A3C"/>\n'
            + s.flat(s.TOP, '#B0706C',
                     stroke('M-560 -60H580M-560 20H580M-560 100H580M-420 -200L-500 220M-230 -200L-280 220M-40 -200L-50 220M160 -200L180 220'
                            'M360 -200L410 220',
                            '#96545A', 6)
                     + tone('M-580 30Q0 250 620 -10V240H-580Z', '#7A3B4A', .4)
                     + stroke(s.PATH, '#4A2238', 116) + stroke(s.PATH, HOT, 106) + stroke(s.PATH, EDGE, 96) + stroke(s.PATH, PLATE, 88)
                     + stroke(s.PATH, '#B97F70', 88, ' stroke-dasharray="5 52"')
                     + stroke('M-450 40l24 -12l20 14l26 -12M380 40l24 -12l20 14l26 -12M-160 -110l20 -10l18 12', GLOW, 9, ROUND)))
    pipe = 'M-470 40V-60Q-470 -90 -440 -90H-360'
    s.layer('trees', stroke(pipe, INK, 46) + stroke(pipe, '#C2645A', 30) + use('tank', -366, -76, 1.1) + use('tank', -282, -120, .8)
            + use('tank', 470, -56, .95)
            + s.put(-470, -20,
                    '<circle r="30" fill="none" stroke-width="26"/><circle r="30" fill="none" stroke="#F2505E" stroke-width="11"/>'
                    '<path d="M-24 0H24M0 -24V24" stroke="#F2505E" stroke-width="9"/>',
                    .9)
            + '<path d="M492 44Q494 14 514 16Q520 -10 546 2Q566 4 560 30Q540 50 492 44Z" fill="#5B4A6A"/>')
    s.finish(door(s))


def sky():
    """Under the boilers."""
    s = Sky(THEME, (0, '#3A1C3E'), (.34, '#8A3348'), (.55, '#F2764A'), (.68, '#FFC05E'))
    for x, w, y, colour in ((60, 250, 760, '#6A2A44'), (1130, 270, 640, '#6A2A44'), (520, 170, 980, '#94404C')):
        s.add(tone(f'M{x} 2100V{y}Q{x} {y - w * .5:g} {x + w / 2:g} {y - w * .5:g}T{x + w} {y}V2100Z', colour)
              + tone(f'M{x - 14} {y + 90}h{w + 28}v34h{-w - 28}ZM{x - 14} {y + 470}h{w + 28}v34h{-w - 28}Z', '#4E2038')
              + f'<circle cx="{x + w / 2:g}" cy="{y + 260}" r="{w * .26:g}" fill="#FFB04E"/>'
                f'<circle cx="{x + w / 2:g}" cy="{y + 260}" r="{w * .15:g}" fill="#FFE9A0"/>')
    pipes = 'M-20 180H500Q580 180 580 260V480Q580 560 660 560H900Q980 560 980 480V120Q980 60 1060 60H1460'
    s.add(stroke(pipes, '#2E1632', 104) + stroke(pipes, '#7A3A52', 76) + stroke('M-20 160H500M660 540H900M1060 40H1460', '#A8586A', 14)
          + stroke('M300 110V250M760 490V630M1260 -10V130', '#4E2038', 40))
    s.hills(('M0 1830Q120 1750 240 1800T520 1790T800 1830T1090 1780T1440 1820', HOT),
            ('M0 1880Q120 1800 240 1850T520 1840T800 1880T1090 1830T1440 1870', GLOW), ('M0 1960Q330 1880 700 1960T1440 1930', '#B8434A'),
            ('M0 2140Q420 2040 820 2130T1440 2100', '#7A2C46'), ('M0 2430Q500 2340 900 2410T1440 2390', '#55203C'))
    s.add(stroke('M150 1400h.1M420 1250h.1M90 1100h.1M1010 1300h.1M1080 1560h.1M460 1600h.1M820 1700h.1M1350 1650h.1M700 760h.1M330 700h.1', HOT, 20,
                 ROUND + ' opacity=".9"'))
    s.finish()
