"""TheBoy: a kid with a slingshot who fits into any gap."""
from fighters import FAIR, STAR, Fighter, eyes, face
from kit import INK, move, tube

MASK = ('#7348B4', '#5A3596')
SHIRT = {1: ('#FFC83D', '#FFF4D6'), 2: ('#FFC83D', '#FFF4D6'), 3: ('#C99A62', '#E4C08C'), 4: ('#5B6EE0', '#8FA2FF')}


def draw():
    for tier in 1, 2, 3, 4:
        boy(tier)


def boy(tier):
    s = Fighter('1x1', tier)
    top, band = SHIRT[tier]
    shoes = {1: '#F7F0DA', 2: '#F7F0DA', 3: '#8C97A8', 4: '#FFC83D'}[tier]
    if tier == 4:
        s.part('cape', '10 10', s.shape('cloak', 'M4 6C22 6 40 16 50 38C44 43 41 39 37 44C32 39 26 45 18 42Z', '#E4404E',
                                        '<path d="M30 0L60 50H34Z" fill="#B02848"/>'))
    elif tier == 2:
        s.part('cape', '18 8', '<path d="M14 4C26 2 36 9 48 4C51 12 47 18 43 20C34 21 26 18 14 16Z" fill="#E4483C"/>')
    s.part('body', '4 44',
           '<path d="M-13 30H22L23 41H7L5 37L2 41H-15Z" fill="#3F74BF"/>'
           f'<path d="M-21 46Q-20 39 -12 39H2V46ZM6 46V39H14Q25 39 26 46Z" fill="{shoes}"/>\n'
           + s.shape('shirt', 'M-11 8C-2 5 12 5 20 8C24 16 25 27 23 34C12 38 -5 38 -15 34C-16 24 -15 16 -11 8Z', top,
                     f'<path d="M-25 18H30V25H-25Z" fill="{band}"/><path d="M14 0H30V40H8Q18 22 14 0Z" fill="{INK}" opacity=".2"/>'),
           counter='4 20')
    s.part('head', '4 10', move(3, -12, head(s, tier)))
    sling(s, tier, top)
    s.save('TheBoy')


def head(s, tier):
    mask = '<path d="M-34 -10Q0 -19 34 -9V8Q17 10 9 12Q1 14 -8 9Q-17 14 -34 9Z" fill="#7348B4"/>' if tier == 4 else ''
    return (face(s, 'round', FAIR, '<path d="M-34 -24H36V-9Q0 -18 -34 -8Z" fill="#F0AC80"/>'
                 '<ellipse cx="12" cy="12" rx="6" ry="4" fill="#F58E74" opacity=".7"/>' + mask)
            + eyes(-17, 2, 1, 8, skin=MASK if tier == 4 else FAIR)
            + '<path d="M-18 12Q-9 15 2 11Q1 20 -8 20.5Q-16 20 -18 12Z" fill="#8C2440" stroke-width="2.6"/><path d="M-11 13.5V17H-6.5V13.5Z" fill="#FFF" stroke="none"/>'
            + ('' if tier == 4 else '<path d="M10 8h.1M15 10h.1M11 13h.1" stroke="#D08A62" stroke-width="2.6"/>')
            + HATS[tier](s))


FRINGE = '<path d="M-29 -12L-26 -4L-17 -14L-13 -6L-5 -16" fill="#A8502C" stroke-width="3"/>'


def cap(s, fill, dark, gleam):
    """Worn backwards."""
    return (s.shape('cap', 'M-29 -11C-31 -31 -16 -42 1 -42S31 -31 32 -12C40 -14 47 -9 45 -3C38 -2 30 -4 24 -9C6 -18 -13 -18 -29 -11Z', fill,
                    f'<path d="M10 -46C24 -36 29 -25 28 -8L13 -16Q18 -31 10 -46Z" fill="{dark}"/><path d="M-21 -23Q-17 -33 -6 -36" fill="none" stroke="{gleam}" stroke-width="4"/>'))


def red_cap(s):
    return FRINGE + cap(s, '#EA4B3C', '#BC3040', '#FF9272')


def goggles(s):
    return (FRINGE + cap(s, '#B5713F', '#83502F', '#E3A860')
            + '<path d="M-28 -22Q2 -34 31 -20" fill="none" stroke-width="9"/><path d="M-28 -22Q2 -34 31 -20" fill="none" stroke="#5B4038" stroke-width="3"/>'
              '<circle cx="-17" cy="-25" r="9" fill="#FFC83D"/><circle cx="3" cy="-28" r="9.5" fill="#FFC83D"/>'
              '<path d="M-17 -25h.1M3 -28h.1" stroke-width="13.5"/><path d="M-17 -25h.1M3 -28h.1" stroke="#9BE8FF" stroke-width="8.5"/>')


def saucepan(s):
    return (move(0, 3, FRINGE) + tube('M26 -30L43 -42', '#7A4A34', 6)
            + s.shape('pot', 'M-32 -14L-30 -36Q-29 -43 -20 -44L20 -46Q30 -45 31 -38L34 -16Q2 -24 -32 -14Z', '#A9B6C6',
                      '<path d="M12 -50L44 -50V-8H16Z" fill="#7C889E"/><path d="M-23 -35V-25" fill="none" stroke="#E4EDF6" stroke-width="5"/>')
            + '<path d="M-35 -13Q2 -24 37 -15" fill="none" stroke-width="8"/><path d="M-35 -13Q2 -24 37 -15" fill="none" stroke="#C7D2DF" stroke-width="2.4"/>')


def winged_helmet(s):
    return ('<path d="M22 -22C31 -24 38 -34 43 -48C49 -37 48 -29 45 -25C47 -22 44 -16 40 -15C39 -9 31 -7 23 -11Z" fill="#FFF4D6"/>'
            + s.shape('helm', 'M-32 -10C-34 -34 -18 -46 0 -46S35 -34 34 -10Q26 -14 18 -15Q2 -21 -14 -16Q-24 -14 -32 -10Z', '#FFCB3D',
                      '<path d="M12 -50C24 -38 26 -24 22 -4H44V-50Z" fill="#E8912B"/><path d="M-24 -22Q-20 -34 -10 -38" fill="none" stroke="#FFF1A8" stroke-width="4.5"/>')
            + move(-7, -29, f'<path d="{STAR}" fill="#FFF" stroke-width="3"/>', 1))


HATS = {1: red_cap, 2: goggles, 3: saucepan, 4: winged_helmet}


POISONED = ('<circle cx="1" cy="17" r="8" fill="#8FD047"/><path d="M-2 14q2 -3 5 -2" fill="none" stroke="#E4FFB0" stroke-width="3"/>'
            '<path d="M-10 6h.1M8 2h.1M-12 24h.1" stroke-width="8"/><path d="M-10 6h.1M8 2h.1M-12 24h.1" stroke="#8FD047" stroke-width="3.5"/>')


def sling(s, tier, sleeve):
    wood, rubber = {1: ('#C98445', '#E86A4A'), 2: ('#E09A4E', '#4FA8E8'), 3: ('#B4C0D0', '#B774F0'), 4: ('#FFC83D', '#FF5F6B')}[tier]
    shot = {
        1: '<circle cx="7" cy="17" r="5.5" fill="#B9C3CE" stroke-width="3"/>',
        2: '<circle cx="7" cy="17" r="6" fill="#7FE3C0" stroke-width="3"/>',
        3: '<circle cx="7" cy="16" r="7.5" fill="#EA4B3C" stroke-width="3"/><path d="M3 11l4 2l4 -3" stroke="#6FC544" stroke-width="3" fill="none"/>',
        4: '<path d="M-15 13C-17 3 -2 2 -1 11C5 13 10 9 14 10C15 25 6 30 -4 30S-18 25 -12 19Z" fill="#FFE04A" stroke-width="3"/><path d="M-14 13L-23 15L-14 20Z" fill="#FF8A3C" stroke-width="2.6"/><path d="M-9 11h.1" stroke-width="4"/>',
    }[tier]
    fork = 'M-38 37V20M-48 1Q-48 17 -38 18Q-29 17 -29 1'
    s.part('weapon', '-38 24',
           f'<path d="M-47 2L6 18L-30 2" fill="none" stroke-width="5.5"/><path d="M-47 2L6 18L-30 2" fill="none" stroke="{rubber}" stroke-width="2.4"/>'
           + tube(fork, wood, 4 + tier * .5, 3)
           + ('<path d="M-48 2v4M-29 2v4M-38 34v2" stroke="#6E4530" stroke-width="5"/>' if tier == 2 else ''),
           parent='arm', muzzle='-38 4')
    s.part('arm', '6 18', tube('M-6 16L-30 25M19 15Q30 25 14 22', FAIR[0], 5.5, 3.4)
           + f'<path d="M-10 17L-20 21M20 15L23 18" stroke-width="14"/><path d="M-10 17L-18 20M20 15L22 17" stroke="{sleeve}" stroke-width="7"/>'
           f'<circle cx="-37" cy="26" r="7" fill="{FAIR[0]}"/>', aim=180)
    s.part('hand', '6 18', shot + f'<circle cx="{11 + (tier == 4) * 2}" cy="{21 + (tier == 4) * 2}" r="6" fill="{FAIR[0]}"/>', parent='arm')
    s.part('green-stone', '6 18', POISONED, parent='arm', hidden=1)
