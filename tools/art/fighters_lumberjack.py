"""Lumberjack: all beard and axe; what he has felled lies before him."""
from fighters import ROSY, Fighter, eyes, fist, nose
from kit import INK, move, tube

BEARD = {1: ('#F08A3C', '#C4602E', '#FFB56E'), 2: ('#F08A3C', '#C4602E', '#FFB56E'), 3: ('#F08A3C', '#C4602E', '#FFB56E'), 4: ('#F08A3C', '#C4602E', '#FFB56E')}
SHIRT = {1: ('#E4483C', '#5B2A44'), 2: ('#3F8A5A', '#28503F'), 3: ('#5A6F8C', '#343F5C'), 4: ('#7A4FC0', '#4A2F80')}


def draw():
    for tier in 1, 2, 3, 4:
        lumberjack(tier)


def lumberjack(tier):
    s = Fighter('tall-right', tier)
    shirt, check = SHIRT[tier]
    hair, dark, gleam = BEARD[tier]
    s.part('prop', '-2 46', FELLED[tier](s))
    s.part('body', '100 46',
           f'<path d="M72 6H130V36H104L101 28L98 36H70Z" fill="#3F5A8C"/><path d="M60 46Q60 31 74 31H98V46ZM104 46V31H126Q140 32 140 46Z" fill="#6B4636"/>\n'
           + s.shape('shirt', 'M66 -72C84 -80 118 -80 136 -72C150 -50 148 -14 138 10C116 18 84 18 62 10C52 -14 52 -50 66 -72Z', shirt,
                     f'<path d="M68 -80V20M90 -80V20M112 -80V20M134 -80V20M40 -52H160M40 -30H160M40 -8H160" stroke="{check}" stroke-width="8" opacity=".55"/><path d="M124 -80Q138 -30 112 24H160V-80Z" fill="{INK}" opacity=".2"/>'),
           counter='100 20')
    s.part('head', '102 -74', move(100, -106, beard(s, hair, dark, gleam) + HATS[tier](s)))
    s.part('eyes-glow', '102 -74', move(100, -106, GLOW), parent='head', hidden=1)
    s.part('arm', '100 -56', tube('M68 -58Q52 -40 58 -16M134 -58Q145 -36 130 -14', shirt, 14), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '100 -14', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '100 -56', fist(58, -9, 10.5, ROSY[0]) + fist(128, -9, 10.5, ROSY[0]), parent='arm')
    s.save('Lumberjack')


GLOW = ('<ellipse cx="-15" cy="-6" rx="9" ry="8" fill="#FFE04A"/><ellipse cx="8" cy="-6" rx="9.5" ry="8.5" fill="#FFE04A"/>'
        '<path d="M-15 -6h.1M8 -6h.1" stroke="#FFF" stroke-width="7"/>')


def beard(s, hair, dark, gleam):
    """Between cap and belly nothing else is to be seen of him."""
    return (s.shape('beard', 'M-38 -18C-42 -2 -48 12 -46 28C-46 42 -38 48 -36 58L-26 54L-20 70L-8 64L2 78L12 64L24 70L28 54L40 56C40 46 48 40 47 26C48 10 42 -4 38 -18Z', hair,
                    f'<path d="M24 -30Q40 30 4 80H56V-30Z" fill="{dark}"/><path d="M-34 22Q-32 36 -24 44M-14 40Q-12 50 -6 56M14 36Q14 46 12 54" stroke="{gleam}" stroke-width="4" fill="none"/>')
            + s.shape('face', 'M-30 -24H32L34 -2Q24 10 4 6Q-16 12 -32 0Z', ROSY[0], f'<path d="M-40 -30H40V-16Q0 -22 -40 -15Z" fill="{ROSY[1]}"/><path d="M22 -30V14H40V-30Z" fill="{ROSY[1]}"/>')
            + eyes(-15, 8, -6, 6.6, 'calm', ROSY)
            + f'<path d="M-28 -14Q-18 -22 -4 -16Q10 -23 24 -14Q20 -8 10 -12Q0 -9 -6 -11Q-20 -7 -28 -14Z" fill="{hair}" stroke-width="3"/>'
            + f'<path d="M-6 12C-14 5 -28 8 -36 20C-28 24 -14 26 -5 18C4 26 20 26 30 20C22 8 6 5 -6 12Z" fill="{gleam}" stroke-width="3"/>'
            + nose(-8, 5, 7.5, '#F58E74', ''))


def knit_cap(s, wool='#3F5AA8', dark='#2E4280'):
    return (s.shape('cap', 'M-33 -20C-34 -40 -18 -50 0 -50S36 -40 36 -20Z', wool, f'<path d="M14 -60Q36 -40 26 -10H48V-60Z" fill="{dark}"/>')
            + s.shape('cuff', 'M-38 -16Q-40 -30 -34 -31Q0 -40 36 -31Q42 -30 40 -16Q0 -26 -38 -16Z', '#FFF4DC', '<path d="M-26 -40V-10M-14 -40V-10M-2 -40V-10M10 -40V-10M22 -40V-10M34 -40V-10" stroke="#D9C3A2" stroke-width="3"/>'))


def bobble(s):
    return '<circle cx="2" cy="-50" r="7.5" fill="#FFF4DC"/>' + knit_cap(s)


def earmuffs(s):
    return (knit_cap(s, '#8A5A3C', '#653F34') + '<path d="M-36 -14C-40 -44 -22 -55 1 -55S42 -44 38 -14" fill="none" stroke-width="9"/><path d="M-36 -14C-40 -44 -22 -55 1 -55S42 -44 38 -14" fill="none" stroke="#C7D2DF" stroke-width="3"/>'
            '<circle cx="37" cy="-8" r="12" fill="#58C4B0"/><path d="M-30 -17C-42 -20 -46 -4 -34 1Z" fill="#58C4B0"/>'
            '<path d="M2 58L-16 48V68ZM2 58L20 48V68Z" fill="#58C4B0"/><circle cx="2" cy="58" r="5" fill="#A4F0DC" stroke-width="3"/>')


def forester(s):
    return (s.shape('visor', 'M-43 -22Q0 -42 42 -24L36 -50Q0 -62 -34 -48Z', '#5F6B82', '<path d="M-40 -60L-30 -10M-26 -60L-18 -10M-12 -60L-6 -10M2 -60L4 -10M16 -60L15 -10M30 -60L27 -10M-50 -36Q0 -54 50 -38M-50 -28Q0 -46 50 -30" stroke="#2A1A3A" stroke-width="2.4" fill="none"/>')
            + s.shape('helm', 'M-35 -17C-36 -34 -20 -41 2 -41S38 -32 38 -15Q0 -28 -35 -17Z', '#FF7A3C', '<path d="M16 -60Q36 -34 30 -4H48V-60Z" fill="#C8502E"/><path d="M-25 -28Q-18 -34 -8 -35" stroke="#FFC08A" stroke-width="4" fill="none"/>')
            + s.shape('muff', 'M28 -20H40Q48 -20 48 -8T40 6H28Z', '#FF7A3C', '<path d="M38 -24H54V10H38Z" fill="#C8502E"/>'))


def horned_helmet(s):
    horn = 'M22 -22C38 -20 46 -34 40 -57C52 -50 56 -20 38 -9L24 -8Z'
    return (f'<path d="{horn}" fill="#FFF4DC"/><path d="{horn}" transform="matrix(-1 0 0 1 2 0)" fill="#FFF4DC"/>'
            + s.shape('helm', 'M-33 -15C-33 -38 -18 -50 1 -50S36 -38 36 -15Q0 -28 -33 -15Z', '#FFC83D', '<path d="M14 -60Q36 -40 28 -4H48V-60Z" fill="#DA7C2B"/><path d="M-23 -26Q-18 -38 -9 -42" stroke="#FFF1A8" stroke-width="4.5" fill="none"/>')
            + '<path d="M-37 -13Q0 -30 40 -13" fill="none" stroke-width="11"/><path d="M-37 -13Q0 -30 40 -13" fill="none" stroke="#FFE594" stroke-width="4.5"/><path d="M-22 -19h.1M2 -21.5h.1M26 -19h.1" stroke="#DA7C2B" stroke-width="5"/>'
            + '<path d="M-24 50H-8M14 50H30" stroke-width="13"/><path d="M-24 50H-8M14 50H30" stroke="#FFC83D" stroke-width="6"/>')


HATS = {1: bobble, 2: earmuffs, 3: forester, 4: horned_helmet}


def stump(s, grown=''):
    return (s.shape('stump', 'M-30 20H28L34 46H-38Z', '#A8683C', '<path d="M6 10H44V50H2Z" fill="#7C4A2E"/><path d="M-22 30V40M-8 32V44" stroke="#7C4A2E" stroke-width="3.5"/>')
            + '<ellipse cx="-1" cy="20" rx="29" ry="7" fill="#F0C48A"/><path d="M-12 20Q-1 16 10 20" fill="none" stroke="#C98445" stroke-width="2.6"/>' + grown)


def mushrooms(s):
    return stump(s, '<path d="M-40 46V38M40 46V36" stroke-width="12"/><path d="M-40 46V38M40 46V36" stroke="#FFF4DC" stroke-width="5"/><path d="M-50 39Q-48 27 -40 27T-30 39ZM29 37Q31 24 40 24T51 37Z" fill="#E4483C"/><path d="M-42 33h.1M39 30h.1M45 33h.1" stroke="#FFF" stroke-width="3.5"/>')


def log_pile(s):
    log = lambda x, y: f'<path d="M{x} {y - 9}H{x + 36}V{y + 9}H{x}Z" fill="#A8683C"/><circle cx="{x}" cy="{y}" r="9" fill="#F0C48A"/><path d="M{x} {y}h.1" stroke="#C98445" stroke-width="6"/>'
    return log(-32, 36) + log(14, 36) + log(-10, 20)


def gnawed(s):
    return (s.shape('stump', 'M-32 46Q-26 34 -10 30L-2 10L8 30Q24 34 32 46Z', '#F0C48A', '<path d="M6 8H44V50H4Z" fill="#D99E5E"/><path d="M-40 38H40V50H-40Z" fill="#A8683C"/>')
            + '<path d="M-44 45h5M40 45h4M-40 38h4" stroke="#F0C48A" stroke-width="4"/>')


FELLED = {1: stump, 2: mushrooms, 3: log_pile, 4: gnawed}


def axe(s):
    return (tube('M-20 -12H142', '#D9985A', 6, 3.2)
            + s.shape('blade', 'M-24 -24H2V0Q4 14 16 24Q-10 32 -36 18Q-28 6 -24 -6Z', '#C7D2DF', '<path d="M-40 10Q-10 24 24 16V40H-40Z" fill="#FFF"/><path d="M-10 -30H10V12Q0 0 -10 -4Z" fill="#8C9BB2"/>'))


def double_axe(s):
    return (tube('M-26 -12H142', '#5A4A78', 7, 3.2) + '<path d="M88 -18V-6M98 -18V-6M108 -18V-6" stroke="#FFC83D" stroke-width="4"/>'
            + s.shape('blade', 'M-22 -20Q-26 -30 -34 -38Q-10 -50 16 -38Q8 -30 4 -20V-4Q8 6 16 14Q-10 26 -34 14Q-26 6 -22 -4Z', '#9FD8F0', '<path d="M-40 -34Q-10 -42 24 -34V-56H-40ZM-40 10Q-10 18 24 10V40H-40Z" fill="#FFF"/><path d="M-8 -34H10V10H-8Z" fill="#5FA8D0"/>')
            + '<circle cx="-9" cy="-12" r="6" fill="#FFC83D" stroke-width="3"/>')


def chainsaw(s):
    return (s.shape('bar', 'M60 -24H-22Q-36 -24 -36 -12T-22 0H60Z', '#C7D2DF', '<path d="M-50 -12H60V10H-50Z" fill="#8C9BB2"/>')
            + '<path d="M52 -24H-22Q-36 -24 -36 -12T-22 0H52" fill="none" stroke-width="9" stroke-dasharray="5 6" stroke-linecap="butt"/>'
            + tube('M64 -18Q66 -42 84 -42H104', '#434D66', 6, 3.2)
            + s.shape('motor', 'M48 -30H118Q130 -30 130 -18V4H48Z', '#FF7A3C', '<path d="M40 -12H140V10H40Z" fill="#C8502E"/><path d="M58 -22H76" stroke="#FFC08A" stroke-width="4"/>')
            + '<path d="M92 -24V-14M100 -24V-14M108 -24V-14" stroke-width="3"/>')


def beaver(s):
    """Needs no petrol."""
    return (s.shape('paddle', 'M104 -20Q118 -34 138 -30Q148 -14 140 2Q120 6 104 -4Z', '#6B4636', '<path d="M110 -40L150 0M122 -40L154 -8M104 -24L136 8M150 -30L110 10M138 -36L104 0" stroke="#4A3038" stroke-width="3"/>')
            + s.shape('fur', 'M-26 -14C-28 -38 -4 -46 14 -38C40 -42 90 -42 106 -28C116 -14 108 6 88 8H10C-10 10 -24 4 -26 -14Z', '#B5713F', '<path d="M-40 -6Q40 4 120 -16V20H-40Z" fill="#83502F"/><path d="M24 -33H60" stroke="#E0A060" stroke-width="4"/>')
            + '<path d="M12 -37q0 -10 8 -9t6 11" fill="#B5713F" stroke-width="3"/>'
            + '<path d="M-34 -2H-16V16H-34Z" fill="#FFF" stroke-width="3"/><path d="M-25 -2V16" stroke-width="2.4"/>'
            + '<path d="M-38 -12C-38 -24 -18 -24 -12 -14C-8 -4 -20 2 -30 0Q-38 -2 -38 -12Z" fill="#E0A060" stroke-width="3"/><path d="M-37 -15h4" stroke-width="8"/>'
            + '<ellipse cx="-2" cy="-23" rx="7" ry="8" fill="#FFF" stroke="none"/><path d="M-4 -22h.1" stroke-width="8"/><path d="M-12 -34L8 -29" stroke-width="4.5"/>'
            + '<path d="M38 -40V8" stroke-width="12"/><path d="M38 -39V7" stroke="#FFC83D" stroke-width="5"/>' + tube('M74 -40Q76 -52 88 -52H98', '#FFC83D', 4, 3))


TOOLS = {1: (axe, '-30 -6'), 2: (double_axe, '-34 -12'), 3: (chainsaw, '-36 -12'), 4: (beaver, '-36 -4')}
