"""Tomahawk: a clown who keeps ice axes in the air and himself on one wheel."""
from fighters import STAR, Fighter, eyes, fist
from kit import INK, move, tube

SKIN = ('#FFE3CC', '#F2B496')
HAIR = ('#4CC3E8', '#2B8FC0', '#B8EEFF')
ICE = ('#9BE0FA', '#4FA8DC')
SUIT = {1: ('#FF7A5C', '#C84A48', '#FFD75E'), 2: ('#FFD23F', '#DA8A2B', '#F2574A'), 3: ('#4F8FE0', '#3566B4', '#E4EDF6'), 4: ('#FFFDF4', '#CFC6E2', '#F25FA6')}


def draw():
    for tier in 1, 2, 3, 4:
        juggler(tier)


def juggler(tier):
    s = Fighter('1x2', tier)
    suit, dark, trim = SUIT[tier]
    s.part('prop', '4 46', WHEELS[tier](s) + IN_THE_AIR.get(tier, ''))
    shoes = {1: '#FFC83D', 2: '#FFF4DC', 3: '#C7D2DF', 4: '#FFC83D'}[tier]
    s.part('body', '4 -18',
           tube('M0 -20Q-16 -14 -10 4', '#40357A', 9) + tube('M16 -20Q32 -10 24 4L20 18', '#5F50AC', 9)
           + f'<path d="M-26 14Q-26 5 -14 5H-3V14ZM2 29Q2 19 15 19H27V29Z" fill="{shoes}"/>\n'
           + s.shape('shirt', 'M-6 -64H22C32 -50 34 -28 30 -12Q10 -4 -12 -12C-18 -30 -16 -50 -6 -64Z', suit,
                     f'<path d="M-11 -52l10 14l-10 14l-10 -14ZM9 -52l10 14l-10 14l-10 -14ZM29 -52l10 14l-10 14l-10 -14ZM-1 -24l10 14l-10 14l-10 -14ZM19 -24l10 14l-10 14l-10 -14Z" fill="{trim}"/><path d="M20 -80Q36 -30 12 6H50V-80Z" fill="{INK}" opacity=".2"/>'), counter='8 -22')
    s.part('head', '8 -62', move(11, -95, HEADS[tier](s)))
    s.part('wind', '4 -50', WIND, hidden=1)
    s.part('arm', '8 -52', tube('M-6 -54Q-28 -42 -6 -30M22 -56Q44 -52 38 -34', suit, 9), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '-4 -30', move(-3, -29, tool(s), turn=-70), parent='arm', muzzle=muzzle)
    s.part('hand', '8 -52', fist(-3, -29, 8.5, '#FFF') + fist(38, -32, 8.5, '#FFF'), parent='arm')
    s.save('Tomahawk')


GUSTS = 'M-46 -2Q-50 18 -26 30M44 -128Q54 -100 46 -76M-46 -96Q-50 -134 -20 -152M46 -20Q50 -4 42 8'
WIND = f'<path d="{GUSTS}" fill="none" stroke-width="10"/><path d="{GUSTS}" fill="none" stroke="#FFF" stroke-width="4.5"/>'


# What he rides

def wheel(rim, more=''):
    return ('<path d="M6 -18V20" stroke-width="12"/><path d="M6 -18V20" stroke="#C7D2DF" stroke-width="5"/>'
            f'<circle cx="4" cy="21" r="23" fill="#FFF4DC" stroke-width="8"/><circle cx="4" cy="21" r="18" fill="none" stroke="{rim}" stroke-width="5"/>'
            f'<path d="M4 1V41M-16 21H24M-10 7L18 35M-10 35L18 7" stroke-width="2.4"/><circle cx="4" cy="21" r="5" fill="{rim}" stroke-width="3"/>' + more)


def mirror_ball(s):
    return (s.shape('ball', 'M4 -8A27 27 0 0 1 4 46A27 27 0 0 1 4 -8Z', '#B9E6FA',
                    '<path d="M10 -12Q34 20 6 50H40V-12Z" fill="#6FB0E4"/><path d="M-14 2L-4 -4L-4 6L-14 11ZM8 12H19V24H8ZM-18 22H-6V33H-18ZM20 2H28V12H20Z" fill="#FFF"/><path d="M2 32H12V42H2ZM-20 12L-8 10V20H-20Z" fill="#F9A8D4"/>'
                    f'<path d="M-30 10Q4 2 40 10M-30 22H40M-30 34Q4 42 40 34M-8 -12Q-18 20 -8 50M4 -12V50M16 -12Q28 20 16 50" stroke="{INK}" stroke-width="2.4" fill="none"/>'))


WHEELS = {1: lambda s: wheel('#FF7A5C'), 2: lambda s: wheel('#35B8A6'),
          3: lambda s: wheel('#8C99AC', '<path d="M-13 5h.1M21 5h.1M-13 37h.1M21 37h.1M4 -2h.1M-19 21h.1M27 21h.1M4 44h.1" stroke="#E4EDF6" stroke-width="4.5"/>'), 4: mirror_ball}


# Head

def clown(s):
    return (f'<ellipse cx="27" cy="0" rx="6" ry="7" fill="{SKIN[1]}"/>'
            + s.shape('face', 'M-27 -6C-27 -24 -14 -32 0 -32S27 -24 27 -6C27 16 16 28 -1 28S-27 16 -27 -6Z', SKIN[0], f'<path d="M18 -40Q32 0 0 34H40V-40Z" fill="{SKIN[1]}"/>'
                      '<path d="M-28 9Q-8 2 16 9Q20 25 -4 27Q-26 25 -28 9Z" fill="#FFF"/>' + move(9, -6, f'<path d="{STAR}" fill="#4FA8DC"/>', 1.35))
            + eyes(-14, 8, -6, 7.4, 'merry', SKIN)
            + '<path d="M-20 12Q-6 16 13 10Q11 23 -4 23Q-18 22 -20 12Z" fill="#8C2440" stroke-width="2.8"/><path d="M-14 15Q-4 17 7 14" stroke="#FFF" stroke-width="3.4" fill="none"/>'
            + '<circle cx="-8" cy="4" r="7.5" fill="#F2472E" stroke-width="3"/><path d="M-12 2q1 -3 4 -3" stroke="#FFB09C" stroke-width="3" fill="none"/>')


def curls(s):
    return s.shape('hair', 'M-20 -24Q-36 -22 -33 -11Q-40 -1 -29 5Q-22 -4 -18 -16ZM20 -24Q38 -26 38 -12Q46 -2 36 6Q34 16 24 10Q26 -4 20 -14Z', HAIR[0], f'<path d="M32 -30V20H50V-30Z" fill="{HAIR[1]}"/>')


def bowler(s):
    return (curls(s) + clown(s)
            + move(2, -25, s.shape('bowler', 'M-24 2C-26 -26 -12 -32 0 -32S26 -26 24 2Z', '#5A4A9A', '<path d="M8 -40Q24 -20 14 10H40V-40Z" fill="#40357A"/><path d="M-30 -10H30V4H-30Z" fill="#FFD75E"/><path d="M-14 -18Q-12 -25 -4 -26" stroke="#9C8CE0" stroke-width="4.5" fill="none"/>')
                   + '<path d="M-32 2Q0 9 32 2" fill="none" stroke-width="12"/><path d="M-32 2Q0 9 32 2" fill="none" stroke="#5A4A9A" stroke-width="5"/>', turn=-7))


def jester(s, left, right, band, bell):
    return (curls(s) + clown(s)
            + s.shape('horn', 'M2 -20Q-22 -20 -28 -18C-30 -40 -40 -48 -48 -38Q-46 -62 -24 -60Q-6 -58 4 -42Z', left[0], f'<path d="M-50 -34Q-28 -54 -16 -16H-60Z" fill="{left[1]}"/>')
            + s.shape('horn-2', 'M0 -20Q22 -20 30 -18C28 -40 34 -46 35 -32Q46 -62 26 -62Q8 -60 0 -42Z', right[0], f'<path d="M20 -70Q26 -40 20 -10H60V-70Z" fill="{right[1]}"/>')
            + f'<path d="M-29 -16Q0 -26 30 -16" fill="none" stroke-width="12"/><path d="M-29 -16Q0 -26 30 -16" fill="none" stroke="{band}" stroke-width="5"/>' + bell(-45, -34) + bell(33, -28))


def bells(s):
    bell = lambda x, y: f'<circle cx="{x}" cy="{y}" r="6.5" fill="#FFF1A8" stroke-width="3"/><path d="M{x} {y + 2}v3" stroke-width="2.6"/>'
    return jester(s, ('#F2574A', '#B52F3A'), ('#35B8A6', '#23847E'), '#FFF4DC', bell)


def maces(s):
    spikes = lambda x, y: f'<path d="M{x - 9} {y}h18M{x} {y - 9}v18M{x - 6.5} {y - 6.5}l13 13M{x - 6.5} {y + 6.5}l13 -13" stroke-width="4"/><circle cx="{x}" cy="{y}" r="6" fill="#E4EDF6" stroke-width="3"/>'
    return jester(s, ('#F2574A', '#B52F3A'), ('#8C99AC', '#5F6B82'), '#E4EDF6', spikes)


def afro(s):
    return (s.shape('afro', 'M-24 12Q-36 10 -34 -2Q-44 -12 -36 -24Q-40 -42 -24 -46Q-18 -62 0 -56Q18 -64 28 -48Q44 -44 39 -26Q46 -12 37 -2Q36 12 24 12Z', HAIR[0],
                    f'<path d="M22 -70Q38 -20 10 20H60V-70Z" fill="{HAIR[1]}"/><path d="M-26 -24Q-26 -38 -14 -42M-8 -49Q-2 -52 4 -50" stroke="{HAIR[2]}" stroke-width="5" fill="none"/>')
            + clown(s) + '<path d="M-28 -19Q0 -31 29 -19" fill="none" stroke-width="13"/><path d="M-28 -19Q0 -31 29 -19" fill="none" stroke="#F25FA6" stroke-width="6"/>'
            + '<path d="M-25 -9H-4Q-2 1 -8 3H-18Q-26 2 -25 -9ZM0 -9H24Q24 2 14 4H6Q0 2 0 -9Z" fill="#FFC83D"/><path d="M-25 -9H24" stroke-width="5"/><path d="M-19 -3L-14 -5M6 -3L11 -5" stroke="#FFF" stroke-width="3.4"/>')


HEADS = {1: bowler, 2: bells, 3: maces, 4: afro}


# Axes, upright above a fist at (0, 0)

def pick(s):
    return (tube('M0 21.5V-44.5', '#E09A4E', 5, 3.2)
            + s.shape('blade', 'M6 -54.5H-7Q-21 -52.5 -24 -30.5Q-14 -38.5 -4 -38.5H6L18 -40.5Q20 -48.5 16 -56.5Z', ICE[0], f'<path d="M-28 -44.5H26V-24.5H-28Z" fill="{ICE[1]}"/><path d="M-16 -42.5Q-12 -48.5 -6 -48.5" stroke="#FFF" stroke-width="4" fill="none"/>')
            + '<path d="M0 -56.5V-36.5" stroke-width="12"/><path d="M0 -55.5V-37.5" stroke="#FFD75E" stroke-width="5"/>')


def double_pick(s):
    return (tube('M0 29.5V-46.5', '#F2574A', 5, 3.2)
            + s.shape('blade', 'M0 -52.5Q-20 -54.5 -25 -28.5Q-14 -34.5 -10 -28.5Q-6 -32.5 0 -30.5Q6 -32.5 10 -28.5Q14 -34.5 24 -28.5Q20 -54.5 0 -52.5Z', ICE[0], f'<path d="M-34 -39.5H36V-18.5H-34Z" fill="{ICE[1]}"/><path d="M-17 -38.5Q-13 -45.5 -6 -46.5" stroke="#FFF" stroke-width="4" fill="none"/>')
            + '<path d="M0 -56.5V-30.5" stroke-width="12"/><path d="M0 -55.5V-31.5" stroke="#FFF1A8" stroke-width="5"/>')


def iceberg_axe(s):
    """Heavy: all of it is ice."""
    return ('<path d="M5 -40L25 -29L5 -18Z" fill="#4FA8DC"/>' + tube('M0 24V-44', '#8C99AC', 6, 3.2)
            + s.shape('blade', 'M0 -42L-13 -41L-27 -49L-35 -29L-29 -6L-14 -15L0 -16Z', ICE[0], f'<path d="M0 -50H-13L-16 -28L-14 0H4Z" fill="{ICE[1]}"/><path d="M-40 -6L-35 -29L-16 -28L-14 -15L-20 4Z" fill="#6FC2EC"/><path d="M-28 -33L-25 -42" stroke="#FFF" stroke-width="5"/>')
            + '<path d="M0 -45V-13" stroke-width="14"/><path d="M0 -44V-14" stroke="#B4C0D0" stroke-width="7"/><path d="M0 -38h.1M0 -20h.1" stroke-width="4"/>')


def lolly(s):
    """Every shot is a lick."""
    return (tube('M0 30.5V-11.5', '#F0C48A', 6, 3.2)
            + s.shape('ice', 'M-20 -9.5V-39.5Q-20 -58.5 -1 -58.5Q2 -58.5 5 -57.5Q0 -51.5 7 -48.5Q3 -41.5 10 -39.5Q10 -32.5 18 -33.5V-9.5Z', '#FF8FC0', '<path d="M-24 -23.5H36V-1.5H-24Z" fill="#FFF1A8"/><path d="M-24 -40.5H36V-23.5H-24Z" fill="#8FE0FF"/><path d="M10 -61.5V-1.5H36V-61.5Z" fill="#7A3A9A" opacity=".25"/><path d="M-12 -17.5V-39.5Q-11 -47.5 -5 -49.5" stroke="#FFF" stroke-width="5" fill="none"/>'))


TOOLS = {1: (pick, '-56 -48'), 2: (double_pick, '-58 -48'), 3: (iceberg_axe, '-58 -48'), 4: (lolly, '-58 -48')}


def flying(shaft, blade):
    return (f'<path d="M0 -16V22" stroke-width="11"/><path d="M0 -16V22" stroke="{shaft}" stroke-width="4.5"/>'
            f'<path d="M6 -22H-6Q-20 -20 -22 2Q-13 -6 -4 -6H6L16 -8Q18 -16 14 -24Z" fill="{blade}"/>')


IN_THE_AIR = {  # beside hats that leave room
    1: move(-34, -122, flying('#E09A4E', ICE[0]), .8, -38),
    4: move(-37, -126, flying('#FFF1A8', '#FF8FC0'), .8, -30),
}
