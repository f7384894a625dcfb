"""The beach: a boardwalk between palms, a windbreak for a fence, a bathing hut that leads into the night."""
from effects import plain
from icons import stroke
from kit import INK, move, tube
from themes import Field, Island, Road, Sky, cloth, crate, gate, night, start, use
from ui import rays, tone

THEME = 'beach'
SAND, WET, DUNE = '#F8E2AE', '#E2C184', '#D3AC6A'
PLANK, GAP = '#D9A066', '#9A6240'
ROAD = Road(THEME, (WET, 92), (GAP, 78), (PLANK, 70, 0, (17.6, 2.4)), (GAP, 66, 0, (0.01, 39.99)), ('#E8B980', 22, -14, (17.6, 2.4)),
            ('#F2DDB0', 6, -35), ('#F2DDB0', 6, 35))
ROUND = ' stroke-linecap="round"'
SEA = '#3FA9D8', '#62C6E4', '#9CE4EE'
CANVAS = '#FFF9EC', '#F2705E'


def draw():
    ROAD.tiles(stroke('M-40 -27h.1M-40 27h.1M-20 -27h.1M-20 27h.1M0 -27h.1M0 27h.1M20 -27h.1M20 27h.1M40 -27h.1M40 27h.1', GAP, 4, ROUND), '')
    start(THEME, ROAD, door, DUNE)
    field()
    gate(THEME, ROAD, ('castles', '0 18', castles), ('bar', '-58 -14', bar), ('posts', '0 18', posts), ('rings', '0 -40', rings))
    cloth(THEME, ('#46B6C4', '#2A8098'), '#FFF4DC', '#FFF4DC', ('#42365E', '#524673', '#352A50'), stripes())
    crate(THEME, box, '#FFF4DC', '#E0C394')
    island()
    sky()


def stripes():
    """Sailcloth: broad white stripes round the opening."""
    return tone(''.join(f'M{x} -530h32v40h-32ZM{x} -5h32v40h-32Z' for x in range(80, 640, 64))
                + ''.join(f'M-30 {y}h40v32h-40ZM690 {y}h40v32h-40Z' for y in range(-420, -80, 64)), '#FFF4DC', .55)


def door(s):
    """A bathing hut."""
    return (s.flat('M-46 20V-52L-12 -84L24 -52V20Z', CANVAS[0], tone(''.join(f'M{x} -90h9V24h-9Z' for x in range(-46, 30, 18)), '#58A8E0')
                   + tone('M10 -90H30V24H10Z', INK, .12))
            + '<path d="M-56 -46L-12 -92L34 -46L26 -38L-12 -76L-48 -38Z" fill="#F2705E"/>\n'
            + night(s, 'M-32 18V-30Q-32 -50 -13 -50T6 -30V18Z', -13, -20)
            + '\n' + s.solid('M6 -42L32 -50V26L6 16Z', ('#FFC83D', '#DA8A2B'), stroke('M12 -36V13M20 -40V17M27 -42V20', '#DA8A2B', 2.4), (-8, 0))
            + '<circle cx="25" cy="-10" r="2.6" fill="#FFF" stroke-width="2.4"/>')


def palm():
    """Seen with its shade, so that it stands."""
    fronds = ('M0 -34Q-22 -56 -40 -34Q-22 -40 0 -34ZM0 -34Q-32 -42 -38 -14Q-22 -32 0 -34ZM0 -34Q20 -60 40 -38Q22 -42 0 -34ZM0 -34Q32 -44 38 -14'
              'Q24 -32 0 -34ZM0 -34Q-4 -62 14 -64Q12 -50 0 -34Z')
    return (tone('M-6 14Q20 8 40 14Q20 22 -6 14Z', DUNE) + stroke('M2 14Q-6 -10 0 -34', '#9A6240', 8)
            + stroke('M2 14Q-6 -10 0 -34', '#C98F5A', 4, ' stroke-dasharray="5 3"')
            + tone(fronds, '#3E9A5E') + stroke('M0 -34Q-20 -50 -34 -36M0 -34Q20 -54 34 -40M0 -34Q2 -52 10 -58', '#86D07C', 3, ROUND)
            + stroke('M-3 -30h.1M5 -29h.1', '#7A4630', 8, ROUND))


def ball():
    return ('<ellipse cx="4" cy="14" rx="18" ry="5" fill="#D3AC6A"/><circle r="17" fill="#FFF9EC"/>'
            + tone('M0 -17A17 17 0 0 1 15 -8Q6 -8 -2 -2Q-4 -10 0 -17ZM15 8A17 17 0 0 1 -6 16Q-6 6 -2 -2Q8 0 15 8ZM-17 3A17 17 0 0 1 -12 -12'
                   'Q-6 -8 -2 -2Q-10 0 -17 3Z',
                   '#F2505E')
            + tone('M-17 3Q-10 0 -2 -2Q-6 6 -6 16A17 17 0 0 1 -17 3Z', '#FFC83D') + tone('M15 -8A17 17 0 0 1 15 8Q8 0 -2 -2Q6 -8 15 -8Z', '#4FB4E4'))


def towel():
    return (tone('M-32 -12L22 -20L34 10L-22 18Z', '#FFF9EC')
            + tone('M-32 -12L-20 -14L-10 16L-22 18ZM-8 -15.600L4 -17.400L14 13L2 14.600ZM16 -19L22 -20L34 10L26 11Z', '#F58CA8')
            + tone('M-28 -10L-14 -12L-10 0L-24 2Z', '#8ADCE4'))


def castle():
    return (tone('M-26 14V-6H-20V-12H-14V-6H-8V-16H-4V-22H4V-16H8V-6H14V-12H20V-6H26V14Q0 20 -26 14Z', '#E0B468')
            + tone('M8 -16V-6H14V-12H20V-6H26V14Q14 18 8 17Z', '#C4935048') + tone('M-5 16V6Q0 0 5 6V16Z', '#A8743C')
            + stroke('M0 -22V-34', '#9A6240', 2.6) + tone('M0 -34L13 -30L0 -25Z', '#F2505E'))


def field():
    f = Field(THEME, SAND, '#F3DAA2')
    f.light('#FFFFFF', '#C0763A')
    f.sign('ripple', stroke('M-16 0Q-8 -6 0 0T16 0M-8 7Q0 1 8 7', WET, 3.6, ROUND))
    f.sign('shell', tone('M0 7Q-11 2 -9 -5Q-5 -10 0 -8Q5 -10 9 -5Q11 2 0 7Z', '#F9B7B0')
           + stroke('M0 5V-5M-1 4L-5 -4M1 4L5 -4', '#D97F80', 1.8, ROUND))
    f.sign('star', tone('M0 -10L3 -3L10 -3L5 2L7 9L0 5L-7 9L-5 2L-10 -3L-3 -3Z', '#F58A4B')
           + stroke('M0 -4h.1M-3 2h.1M3 2h.1', '#FFD0A0', 2.6, ROUND))
    f.sign('grass', stroke('M0 0Q-4 -10 -11 -12M0 0Q-1 -14 -3 -18M0 0Q4 -12 9 -16M0 0Q8 -6 13 -6', '#8FA84C', 3.6, ROUND))
    f.sign('pebble', tone('M-6 3Q-7 -4 0 -4T7 3Z', '#B8A9B4'))
    f.scatter('ripple', (38, -352), (236, -452), (440, -150), (655, -40), (344, -240), (140, -40), (560, -340), (30, -140), (520, -460), (260, -150),
              (640, -250), (420, -440))
    f.scatter('shell', (180, -360), (326, -128), (668, -130), (86, -66), (590, -60), (258, -262), (30, -430), (470, -246))
    f.scatter('star', (300, -354), (478, -170), (676, -66), (200, -52), (630, -380))
    f.scatter('grass', (62, -344), (262, -372), (452, -352), (352, -156), (70, -26), (668, -450), (560, -30), (30, -250), (430, -240), (120, -452))
    f.scatter('pebble', (420, -332), (390, -40), (556, -240), (140, -160), (520, -440))
    for name, sign in ('palm', palm()), ('ball', ball()), ('towel', towel()), ('castle', castle()):
        f.sign(name, sign)
    f.plant('palm', (0, 0), (6, 2), (3, 3), scale=1.15)
    f.plant('ball', (0, 3), (5, 1), scale=.8)
    f.plant('towel', (6, 0), (2, 1), (3, 4), scale=1.1)
    f.plant('castle', (4, 1), (0, 1), scale=1.1)

    def surf(y):
        return f'M-50 -640H750V{y + 8}Q700 {y + 8} 650 {y}T540 {y + 4}T430 {y - 2}T310 {y + 6}T190 {y - 2}T70 {y + 6}T-50 {y}Z'

    waves = ''.join(stroke(f'M{x} {y}q9 -8 18 0t18 0', SEA[2], 4, ROUND)
                    for x, y in ((-30, -610), (70, -588), (170, -614), (270, -592), (420, -610), (500, -586), (590, -608), (690, -590)))
    boat = tone('M330 -604H374L366 -592H338Z', '#F2705E') + tone('M350 -608V-636L330 -608ZM354 -608V-632L370 -608Z', '#FFF9EC')
    panels = range(-58, 750, 58)
    f.finish(tone(surf(-540), WET) + tone(surf(-558), '#FFF') + tone(surf(-572), SEA[1])
             + tone('M-50 -640H750V-604Q600 -596 440 -602T140 -600T-50 -604Z', SEA[0]) + waves + boat,
             ''.join(f'<path d="M{x} 10Q{x + 29} 22 {x + 58} 10V64H{x}Z" fill="{("#FFF4DC", "#F2705E", "#FFF4DC", "#4FB4C8")[i % 4]}"/>'
                     for i, x in enumerate(panels))
             + plain(''.join(f'M{x + 44} 15L{x + 58} 10V64H{x + 44}Z' for x in panels), INK, .14)
             + tube(''.join(f'M{x} 66V-6' for x in panels), '#D9A066', 5, 3) + stroke(''.join(f'M{x} -9h.1' for x in panels), INK, 14)
             + stroke(''.join(f'M{x} -9h.1' for x in panels), '#FFC83D', 7))


def castles(s):
    return (''.join(f'<path d="M{x - 20} 18V-4H{x - 14}V-10H{x - 6}V-4H{x + 6}V-10H{x + 14}V-4H{x + 20}V18Z" fill="#F0CB85"/>'
                    f'<path d="M{x - 5} 18V8Q{x} 2 {x + 5} 8V18" fill="#A8743C" stroke-width="3"/>'
                    for x in (-104, 104))
            + '<path d="M-104 -10V-26L-90 -21L-104 -16M104 -10V-26L118 -21L104 -16" fill="#F2505E" stroke-width="3"/>')


def bar(s):
    """An oar."""
    return (tube('M-54 -14H28', '#E3A45C', 7) + s.solid('M24 -23Q40 -27 56 -22V-6Q40 -1 24 -5Z', ('#4FB4C8', '#2A8098'),
            '<path d="M44 -30H50V2H44Z" fill="#FFF4DC"/>', (0, -5)))


def posts(s):
    pile = lambda x: (s.solid(f'M{x - 13} 18V-78Q{x} -86 {x + 13} -78V18Z', ('#D9A066', '#9A6240'),
            stroke(f'M{x - 3} -66v16M{x - 4} -8v14', '#9A6240', 3), (-10, 0))
                      + (f'<path d="M{x - 13} -62H{x + 13}M{x - 13} -54H{x + 13}" stroke-width="10"/>'
                         f'<path d="M{x - 13} -62H{x + 13}M{x - 13} -54H{x + 13}" stroke="#FFF4DC" stroke-width="4"/>'))
    gull = (('<path d="M-16 -6Q-4 -12 2 -12Q0 -22 8 -22T16 -14L22 -12L15 -9Q14 4 0 4T-16 -6Z" fill="#FFF"/>'
             '<path d="M-14 -4Q-4 -8 4 -3" fill="none" stroke-width="2.8"/>')
            + stroke('M9 -16h.1', INK, 4) + stroke('M-2 4V9M4 4V9', '#FF9A3C', 3))
    return pile(-62) + '\n' + pile(62) + '\n' + move(-62, -91, gull) + move(62, -91, f'<g transform="scale(-1 1)">{gull}</g>')


def rings(s):
    ring = lambda x: (f'<circle cx="{x}" cy="-26" r="18" fill="none" stroke-width="17"/>'
                      f'<circle cx="{x}" cy="-26" r="18" fill="none" stroke="#FFF9EC" stroke-width="10"/>'
                      f'<circle cx="{x}" cy="-26" r="18" fill="none" stroke="#F2505E" stroke-width="10" stroke-dasharray="14.140 14.140" stroke-linecap="butt"/>')
    return ring(-62) + ring(62)


def box(s):
    """Washed ashore: bleached planks, a rope, a starfish."""
    return (s.flat('M-40 -36Q-40 -40 -36 -40H36Q40 -40 40 -36V38Q40 42 36 42H-36Q-40 42 -40 38Z', '#9CC9CC',
                   tone('M-44 -22H44V-18H-44ZM-44 0H44V4H-44ZM-44 22H44V26H-44Z', '#5F989E') + tone('M26 -44H44V46H26Z', '#5F989E', .5)
                   + tone('M-44 -44H44V-36H-44Z', '#D3EDEA'))
            + tube('M-24 -41V43M24 -41V43', '#F0D9A0', 6, 3)
            + stroke('M-26 -34l4 4M-26 -22l4 4M-26 24l4 4M-26 34l4 4M22 -34l4 4M22 -22l4 4M22 24l4 4M22 34l4 4', '#C49A5E', 2.4)
            + '<path d="M-30 -44L-25 -34L-14 -34L-22 -26L-19 -15L-30 -21L-40 -15L-38 -26L-46 -34L-35 -34Z" fill="#F58A4B" stroke-width="3"/>')


def island():
    s = Island(THEME)
    fronds = ('M0 -150Q-46 -206 -100 -164Q-50 -168 0 -150ZM0 -150Q-80 -174 -96 -100Q-54 -146 0 -150ZM0 -150Q40 -216 100 -172Q52 -172 0 -150ZM0 -150'
              'Q82 -176 98 -104Q56 -146 0 -150ZM0 -150Q-12 -224 34 -230Q34 -190 0 -150Z')
    s.defs += ['<g id="palm"><path d="M-2 30Q-30 -60 0 -150" fill="none" stroke-width="32"/>'
               '<path d="M-2 30Q-30 -60 0 -150" fill="none" stroke="#C98F5A" stroke-width="16"/>'
               f'{stroke("M-22 -20l18 -4M-26 -56l18 -2M-22 -92l18 0", "#8E5A38", 6)}<path d="{fronds}" fill="#4FB268"/>'
               f'{stroke("M0 -150Q-46 -186 -80 -166M0 -150Q40 -194 80 -174M0 -150Q4 -196 24 -212", "#A6E08C", 8)}<path d="M-12 -140h.1'
               'M14 -136h.1" stroke-width="30"/><path d="M-12 -140h.1M14 -136h.1" stroke="#8E5A38" stroke-width="15"/></g>']
    soil = ('M-540 30C-520 150 -440 190 -400 250C-350 330 -240 320 -200 370C-140 430 -60 380 0 436C70 390 150 420 200 360C260 330 350 320 390 250'
            'C450 190 540 140 556 20Z')
    fall = ''.join(f'M{x} 90V{y}' for x, y in ((-500, 160), (-410, 236), (-300, 250), (-180, 310), (-60, 286), (60, 330), (190, 296), (300, 262),
            (400, 210), (490, 150)))
    s.layer('earth', s.flat(soil, '#E8C48A', tone('M-560 60Q0 330 580 50V0H-560Z', '#B98454')
                            + stroke('M-340 290h40M-120 360h60M120 340h50M260 290h30M20 396h26', '#FFE9BE', 15, ROUND)
                            + tone('M0 436C70 390 150 420 200 360C260 330 350 320 390 250L200 200Z', '#CC9F66', .5))
            + stroke(fall, INK, 62, ROUND) + stroke(fall, SEA[1], 46, ROUND) + stroke(fall, SEA[2], 14, ROUND))
    s.layer('ground', f'<path d="M-556 0C-556 60 -540 100 -490 122C-320 240 300 250 480 130C550 100 566 40 566 0Z" fill="{SEA[1]}"/>\n'
            + s.flat(s.TOP, SEA[1], stroke('M-520 20Q-480 80 -400 100M-430 140Q-300 200 -140 200M40 190Q240 190 380 130M430 110Q520 70 530 10',
                    SEA[2], 9, ROUND)
                     + tone('M-500 -6C-500 -86 -370 -144 -140 -150C60 -166 310 -156 430 -94C530 -48 530 50 410 92C270 150 -50 160 -276 122'
                            'C-420 100 -500 60 -500 -6Z',
                            '#FFF')
                     + tone('M-484 -8C-484 -80 -360 -134 -140 -140C60 -154 300 -146 416 -88C510 -44 510 42 396 80C260 136 -50 144 -270 108'
                            'C-406 86 -484 52 -484 -8Z',
                            SAND)
                     + stroke(s.PATH, GAP, 104) + stroke(s.PATH, PLANK, 88, ' stroke-dasharray="26 4"')
                     + stroke('M-420 20q14 -10 28 0t28 0M-130 -106q14 -10 28 0t28 0M380 30q14 -10 28 0t28 0M-20 -20q14 -10 28 0t28 0', DUNE, 8, ROUND)
                     + tone('M330 84l6 14l16 0l-12 10l5 15l-15 -9l-15 9l5 -15l-12 -10l16 0Z', '#F58A4B')))
    umbrella = ('<path d="M0 30V-60" stroke-width="18"/><path d="M0 30V-60" stroke="#FFF4DC" stroke-width="6"/>'
                + s.flat('M-70 -40Q-60 -104 0 -106T70 -40Q48 -52 34 -42Q18 -52 0 -42Q-18 -52 -34 -42Q-48 -52 -70 -40Z', '#FFF9EC',
                         tone('M-34 -42Q-34 -90 0 -106Q34 -90 34 -42Q18 -52 0 -42Q-18 -52 -34 -42ZM-80 -30Q-70 -110 -50 -90L-54 -30ZM54 -30'
                              'Q60 -90 80 -90V-30Z',
                              '#F2705E')))
    s.layer('trees', use('palm', -392, -78, 1.05) + use('palm', -300, -110, .8, True) + use('palm', 452, -54, .95) + s.put(-476, 10, umbrella, .8))
    s.finish(door(s))


def sky():
    """The sun over the sea."""
    s = Sky(THEME, (0, '#2FA3DE'), (.34, '#8FE0EC'), (.55, '#FFF3C8'))
    s.add(rays(1080, 420, 2400, '#FFF', .12, 12, .1)
          + '<circle cx="1080" cy="420" r="210" fill="#FFF6C0" opacity=".45"/><circle cx="1080" cy="420" r="150" fill="#FFE16E"/>')
    s.defs.append('<path id="cloud" d="M-150 40C-200 30 -190 -30 -140 -28C-130 -86 -50 -96 -24 -50C10 -86 86 -66 84 -14C140 -24 176 30 130 40Z"/>')
    s.add('<g fill="#FFF" opacity=".92">' + ''.join(use('cloud', *c) for c in ((240, 480, 1.2), (1350, 900, .9), (60, 1120, 1))) + '</g>')
    s.add(stroke('M400 600q26 -26 50 0q24 -26 50 0M540 690q20 -20 38 0q18 -20 38 0', '#FFF', 12, ROUND))
    s.hills(('M0 1560H1440', SEA[0]), ('M0 1720Q180 1680 360 1720T720 1720T1080 1720T1440 1720', '#4DB7DD'),
            ('M0 1890Q180 1840 360 1890T720 1890T1080 1890T1440 1890', SEA[1]),
            ('M0 2080Q240 2020 480 2080T960 2080T1440 2080', '#86DAE8'), ('M0 2200Q240 2130 480 2200T960 2190T1440 2210', '#FFF'),
            ('M0 2236Q240 2166 480 2236T960 2226T1440 2246', SAND), ('M0 2560Q500 2450 900 2540T1440 2510', '#EFD093'))
    s.add(stroke('M120 1640h120M420 1610h90M900 1640h150M1220 1600h100M260 1800h140M700 1780h90M1130 1810h130', '#C9F2F4', 12, ROUND)
          + tone('M60 1560Q130 1460 230 1490Q300 1440 370 1560Z', '#3B9A86'))
    s.finish()
