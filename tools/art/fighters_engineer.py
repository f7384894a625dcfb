"""Engineer: she leans on a spanner that is taller than she is."""
from fighters import TAN, Fighter, eyes, face, fist, nose
from kit import INK, move, tube

HAIR = ('#4A4E9A', '#33366E', '#8A90E0')
DENIM = {1: ('#3F6FC4', '#2C4F94'), 2: ('#E8503F', '#B03440'), 3: ('#4A5470', '#353D56'), 4: ('#23A095', '#17766F')}
SHIRT = {1: '#FF9FB0', 2: '#FFF4DC', 3: '#FFC83D', 4: '#FFF4DC'}


def draw():
    for tier in 1, 2, 3, 4:
        engineer(tier)


def engineer(tier):
    s = Fighter('1x2', tier)
    denim, dark = DENIM[tier]
    s.part('prop', '-26 46', BOXES[tier](s))
    s.part('body', '14 46',
           f'<path d="M-8 46Q-8 33 4 33H15V46ZM18 46V33H30Q42 33 43 46Z" fill="#7A4A34"/>\n'
           + s.shape('dungarees', 'M-2 -66H32C40 -52 42 -40 40 -22L38 36H19L16 12L13 36H-4L-8 -22C-10 -40 -8 -52 -2 -66Z', SHIRT[tier],
                     f'<path d="M-20 -40H-2V-70H5V-44H25V-70H32V-40H50V50H-20Z" fill="{denim}"/><path d="M24 -80Q38 -30 22 50H60V-80Z" fill="{INK}" opacity=".2"/>')
           + f'<path d="M4 -34H26V-20H4Z" fill="{dark}" stroke-width="2.8"/><path d="M1 -42h.1M29 -42h.1" stroke="#FFF1A8" stroke-width="6"/>', counter='16 -6')
    s.part('head', '15 -64', move(15, -92, HEADS[tier](s)))
    tool, muzzle = TOOLS[tier]
    s.part('arm', '14 -54', tube('M-1 -56Q-18 -44 -30 -52M35 -56Q50 -36 34 -22', TAN[0], 9)
           + f'<path d="M-1 -56L-9 -51M35 -56L40 -45" stroke-width="18"/><path d="M-1 -56L-8 -52M35 -56L39 -46" stroke="{SHIRT[tier]}" stroke-width="11"/>', aim=90)
    s.part('weapon', '-32 -50', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '14 -54', fist(-32, -52, 9, TAN[0]) + fist(33, -18, 8.5, TAN[0]), parent='arm')
    s.part('aura', '0 -50', AURA, hidden=1)
    s.save('Engineer')


BOLTS = 'M-46 -112L-36 -104L-44 -98L-34 -88M46 -130L38 -120L46 -114L38 -104M-46 6L-38 14L-46 20L-38 30M46 -10L38 -2L46 4L38 14'
AURA = f'<path d="{BOLTS}" fill="none" stroke-width="11"/><path d="{BOLTS}" fill="none" stroke="#FFE04A" stroke-width="5"/>'


def box(s, case, dark, gleam, more=''):
    return (tube('M-22 24Q-12 10 -3 24', gleam, 4, 3) + s.shape('box', 'M-48 22H2V46H-48Z', case, f'<path d="M-50 33H10V50H-50Z" fill="{dark}"/>')
            + f'<path d="M-48 33H2" stroke-width="3"/><path d="M-16 29H-6V37H-16Z" fill="{gleam}" stroke-width="2.8"/>' + more)


BOXES = {
    1: lambda s: box(s, '#C98445', '#9A5D34', '#F0C48A'), 2: lambda s: box(s, '#FFC83D', '#DA7C2B', '#FFF4DC'),
    3: lambda s: box(s, '#8C99AC', '#5F6B82', '#FFC83D'), 4: lambda s: box(s, '#F25FA6', '#B83A7C', '#FFF1A8'),
}


# Head

def grin(s):
    return (face(s, 'round', TAN, '<path d="M-40 -40H40V-10Q0 -20 -40 -10Z" fill="#D08A62"/><path d="M8 13l11 -4l3 6l-11 4Z" fill="#5B3A52" opacity=".5"/>')
            + '<path d="M-24 -8L-30 -12M17 -9L23 -13" stroke-width="3.4"/>' + eyes(-15, 7, -3, 8.4, 'merry', TAN)
            + nose(-7, 6, 4, *TAN)
            + '<path d="M-18 12Q-4 16 14 9Q13 21 -2 21.5Q-15 21 -18 12Z" fill="#FFF" stroke-width="2.8"/><path d="M31 11h.1" stroke-width="9"/><path d="M31 11h.1" stroke="#FFC83D" stroke-width="4"/>')


def puff(s):
    """Her hair stands in one ball above whatever she wears."""
    return s.shape('puff', 'M-8 -28Q-22 -32 -18 -43Q-22 -56 -8 -58Q0 -68 12 -62Q26 -64 27 -50Q34 -40 24 -32Q18 -24 -8 -28Z', HAIR[0],
                   f'<path d="M10 -70Q26 -46 8 -20H50V-70Z" fill="{HAIR[1]}"/><path d="M-9 -44Q-8 -51 0 -52" stroke="{HAIR[2]}" stroke-width="4.5" fill="none"/>')


def scarf(s, cloth, dark, dots):
    return (puff(s) + grin(s)
            + f'<path d="M27 -22L37 -33L35 -21L38 -11L28 -14Z" fill="{cloth}" stroke-width="3"/>'
            + s.shape('scarf', 'M-31 -8C-32 -30 -18 -38 0 -38S32 -30 31 -10Q2 -26 -31 -8Z', cloth, f'<path d="M14 -44Q30 -24 22 0H44V-44Z" fill="{dark}"/><path d="M-20 -20h.1M-8 -29h.1M4 -23h.1M14 -31h.1" stroke="{dots}" stroke-width="5.5"/>'))


def goggled(s):
    return (scarf(s, '#4FC4A8', '#2F9082', '#4FC4A8')
            + '<path d="M-30 -16Q0 -34 31 -17" fill="none" stroke-width="10"/><path d="M-30 -16Q0 -34 31 -17" fill="none" stroke="#FF9A3C" stroke-width="4"/>'
            + s.shape('lens', 'M-25 -30Q-3 -42 20 -31Q25 -20 17 -15Q6 -14 -2 -21Q-12 -13 -21 -15Q-28 -20 -25 -30Z', '#BDEBFB', '<path d="M-30 -22Q0 -34 30 -22V-8H-30Z" fill="#6FB8E4"/><path d="M-17 -26L-11 -29" stroke="#FFF" stroke-width="4"/>'))


def radar(s):
    return (puff(s) + grin(s)
            + s.shape('helmet', 'M-33 -8C-36 -34 -18 -44 1 -44S36 -34 34 -8L22 -12Q2 -24 -22 -11Z', '#FF7A5C', '<path d="M12 -50Q34 -28 22 0H44V-50Z" fill="#C4484A"/><path d="M-23 -22Q-20 -33 -10 -36" stroke="#FFC8B4" stroke-width="4.5" fill="none"/>')
            + tube('M8 -42L12 -54', '#FFC83D', 3, 3)
            + s.shape('dish', 'M-12 -68Q-10 -44 14 -47Q30 -50 34 -58Q12 -52 -12 -68Z', '#FFF4DC', '<path d="M8 -70Q20 -50 10 -40H50V-70Z" fill="#D3C3A8"/>')
            + '<path d="M14 -58L20 -67" stroke-width="4"/><path d="M20 -67h.1" stroke-width="10"/><path d="M20 -67h.1" stroke="#F2574A" stroke-width="5"/>'
            + '<path d="M21 -8Q21 -16 28.5 -16T36 -8V4Q36 12 28.5 12T21 4Z" fill="#FFC83D"/>')


def cog_crown(s):
    return (puff(s) + grin(s)
            + s.shape('cog', 'M-33 -9L-36 -27L-30 -30L-33 -39L-21 -43L-17 -34L-7 -36V-46H7V-36L17 -34L21 -43L32 -39L29 -30L35 -27L32 -9Q2 -26 -33 -9Z', '#FFC83D', '<path d="M14 -50H50V0H20Z" fill="#DA7C2B"/><path d="M-27 -21Q-20 -26 -11 -28" stroke="#FFF1A8" stroke-width="4.5" fill="none"/>')
            + '<path d="M1 -26h.1" stroke-width="13"/><path d="M1 -26h.1" stroke="#5FD0FF" stroke-width="7"/>')


HEADS = {1: lambda s: scarf(s, '#FFC83D', '#DA7C2B', '#FFF'), 2: goggled, 3: radar, 4: cog_crown}


# Tools, standing on the ground at x -32

def spanner(s):
    return (s.shape('spanner', 'M-39 30V-100Q-54 -108 -53 -126Q-51 -138 -42 -143V-124L-32 -117L-22 -124V-143Q-13 -138 -11 -126Q-10 -108 -25 -100V30Q-18 34 -18 44H-46Q-46 34 -39 30Z', '#B4C0D0',
                    '<path d="M-32 -117L-22 -124V-150H0V50H-32Z" fill="#8390A6"/><path d="M-47 -126Q-46 -116 -40 -110" stroke="#FFF" stroke-width="4.5" fill="none"/>')
            + '<path d="M-39 -84H-25M-39 -76H-25" stroke="#E8503F" stroke-width="5" stroke-linecap="butt"/>')


def pipe_wrench(s):
    return (s.shape('shaft', 'M-40 -96H-24V36Q-24 45 -32 45T-40 36Z', '#FF8A3C', '<path d="M-31 -100H-10V50H-31Z" fill="#C8502E"/>')
            + s.shape('hook', 'M-28 -86V-122H-54V-146H-28Q-11 -146 -11 -126V-86Z', '#B4C0D0', '<path d="M-21 -122V-150H0V-80H-21Z" fill="#8390A6"/><path d="M-48 -140H-30" stroke="#FFF" stroke-width="4.5"/>')
            + '<path d="M-54 -108H-28V-92H-54Z" fill="#B4C0D0"/><path d="M-50 -122l4 5l4 -5l4 5l4 -5M-50 -108l4 -4l4 4l4 -4l4 4" fill="none" stroke-width="2.8"/>'
            + '<path d="M-44 -80H-20" stroke-width="14"/><path d="M-44 -80H-20" stroke="#FFF4DC" stroke-width="7"/><path d="M-38 -83v6M-32 -83v6M-26 -83v6" stroke-width="2.6"/>')


def power_spanner(s):
    """It turns nuts the size of dinner plates."""
    return (tube('M-44 -84V6M-20 -84V6', '#FFC83D', 4, 3) + s.shape('shaft', 'M-40 -96H-24V34H-16V45H-48V34H-40Z', '#5F6B82', '<path d="M-31 -100H0V50H-31Z" fill="#434D66"/>')
            + s.shape('jaw', 'M-43 -92Q-59 -102 -58 -124Q-56 -140 -46 -148L-40 -134L-24 -134L-18 -148Q-8 -140 -7 -124Q-6 -102 -21 -92Z', '#8C99AC', '<path d="M-26 -150H0V-80H-30Z" fill="#5F6B82"/><path d="M-51 -126Q-50 -112 -44 -106" stroke="#E4EDF6" stroke-width="4.5" fill="none"/>')
            + '<path d="M-44 -124L-38 -136H-26L-20 -124L-26 -112H-38Z" fill="#FFE04A" stroke-width="3"/><path d="M-32 -124h.1" stroke-width="10"/>')


def pocket_knife(s):
    """One of the blades is a spoon. She has never said what for."""
    return (tube('M-38 -60L-50 -100', '#E4EDF6', 4, 3) + '<ellipse cx="-51" cy="-110" rx="8" ry="12" fill="#E4EDF6" transform="rotate(-14 -51 -110)"/>'
            + '<path d="M-26 -62L-20 -84" stroke-width="12"/><path d="M-26 -62L-20 -84" stroke="#5FD0C0" stroke-width="5"/><path d="M-25 -88L-18 -110L-11 -107L-16 -85Z" fill="#FFF" stroke-width="3"/>'
            + s.shape('spanner', 'M-37 -50V-116Q-46 -122 -45 -133Q-43 -141 -38 -144V-131L-32 -127L-26 -131V-144Q-20 -141 -19 -133Q-18 -122 -27 -116V-50Z', '#B4C0D0', '<path d="M-32 -127L-26 -131V-150H0V-40H-32Z" fill="#8390A6"/>')
            + '<path d="M-44 18L-56 12" stroke-width="11"/><path d="M-44 18L-56 12" stroke="#E4EDF6" stroke-width="4.5"/>'
            + s.shape('case', 'M-47 -54Q-47 -69 -32 -69T-17 -54V31Q-17 46 -32 46T-47 31Z', '#FFC83D', '<path d="M-30 -80H0V60H-26Z" fill="#DA7C2B"/><path d="M-40 -54V-30" stroke="#FFF1A8" stroke-width="5"/>')
            + '<path d="M-32 -14l4 8l9 1l-7 6l2 9l-8 -5l-8 5l2 -9l-7 -6l9 -1Z" fill="#FFF" stroke-width="2.8"/>')


TOOLS = {1: (spanner, '-32 -132'), 2: (pipe_wrench, '-44 -116'), 3: (power_spanner, '-32 -138'), 4: (pocket_knife, '-32 -136')}
