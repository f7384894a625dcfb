"""Mutant: three eyes and a barrel of slime, with a small one that wants to be just like him."""
from fighters import STAR, Fighter, eyes
from kit import INK, move, tube

SLIME = ('#CBE53C', '#93B326', '#F4FFA8')


def draw():
    for tier in 1, 2, 3, 4:
        mutant(tier)


def mutant(tier):
    s = Fighter('long-left', tier)
    light = SLIME[0]
    hat = HATS[tier]
    s.part('tail', '140 -46', tube('M136 -50Q176 -54 178 -14', light, 14))
    s.part('prop', '192 46', small_one(s, tier) + move(194, -14, hat(s, 'small-hat'), .5))
    tool, muzzle = TOOLS[tier]
    s.part('arm', '90 -42', tube('M94 -42Q28 -56 22 -6', light, 14), aim=180)
    s.part('weapon', '10 6', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '90 -42', f'<path d="M8 -2Q8 -16 22 -16T37 -3Q38 14 30 18Q27 22 24 17Q18 22 15 16Q8 12 8 -2Z" fill="{light}"/>', parent='arm')
    # The arm comes out from behind the slime, so its shoulder stays hidden wherever he aims.
    s.part('body', '100 46', BARRELS[tier](s), counter='100 20')
    s.part('head', '100 -36', blob(s) + move(100, -121, hat(s, 'hat')))
    s.save('Mutant')


def blob(s):
    light, dark, gleam = SLIME
    return (s.shape('slime', 'M52 -36C50 -64 48 -116 80 -124Q100 -130 120 -124C152 -114 150 -62 148 -36Q150 -24 142 -22Q136 -22 136 -30Q132 -34 128 -28V-8Q122 0 116 -8V-26Q108 -34 100 -28Q92 -22 88 -28Q82 -32 80 -24V-14Q74 -8 68 -14V-28Q62 -34 60 -26Q52 -24 52 -36Z', light,
                    f'<path d="M134 -130Q150 -56 50 -34V-20H70V0H160V-130Z" fill="{dark}"/><path d="M61 -66Q60 -84 66 -96" stroke="{gleam}" stroke-width="6" fill="none"/>')
            + eyes(71, None, -86, 8.5, 'sly', SLIME) + eyes(None, 97, -84, 14.5, 'merry', SLIME, look=(-4.5, 0)) + eyes(None, 127, -90, 8, None, SLIME, look=(1.5, -2.5))
            + '<path d="M68 -57Q92 -47 122 -59Q120 -39 95 -39Q72 -41 68 -57Z" fill="#5E3A6C" stroke-width="3"/><path d="M78 -54L82 -46L88 -52ZM108 -55L104 -46L98 -53Z" fill="#FFF" stroke="none"/>')


def small_one(s, tier):
    tin, dark, label = {1: ('#C7D2DF', '#8C9BB2', '#F2574A'), 2: ('#FFF4DC', '#D3BE98', '#35B8A6'), 3: ('#8C99AC', '#5F6B82', '#FFC83D'), 4: ('#FFC83D', '#DA7C2B', '#FFF1A8')}[tier]
    return (s.shape('small', 'M170 22C168 -4 178 -16 192 -16S216 -4 214 22Z', SLIME[0], f'<path d="M204 -20Q212 10 194 30H230V-20Z" fill="{SLIME[1]}"/>') + eyes(None, 188, 3, 8.5, 'merry', SLIME)
            + s.shape('tin', 'M168 17H216V46H168Z', tin, f'<path d="M202 10H230V50H202Z" fill="{dark}"/><path d="M160 25H230V38H160Z" fill="{label}"/>'))


# Barrels

def barrel(s, wood, dark, band, more=''):
    return s.shape('barrel', 'M60 -36H140Q150 6 140 46H60Q50 6 60 -36Z', wood, f'<path d="M40 -18H160V-8H40ZM40 24H160V34H40Z" fill="{band}"/><path d="M124 -40Q136 6 124 50H160V-40Z" fill="{INK}" opacity=".25"/>') + more


STICKER = '<path d="M100 -4L117 22H83Z" fill="#FFE04A" stroke-width="3"/><path d="M100 7Q106 14 100 18Q94 14 100 7Z" stroke-width="2.4"/>'
STRIPES = '<path d="M56 -2H144L145 22H55Z" fill="#FFC83D" stroke-width="3"/><path d="M72 -2L60 22M94 -2L82 22M116 -2L104 22M138 -2L126 22" stroke-width="8" stroke-linecap="butt"/>'


def trophy(s):
    """First prize, though nobody remembers in what."""
    return ('<path d="M64 -28Q36 -30 40 -6T74 14M136 -28Q164 -30 160 -6T126 14" fill="none" stroke-width="14"/><path d="M64 -28Q36 -30 40 -6T74 14M136 -28Q164 -30 160 -6T126 14" fill="none" stroke="#FFE594" stroke-width="6.5"/>'
            + s.shape('cup', 'M58 -36H142C144 0 130 20 110 26V34H124V46H76V34H90V26C70 20 56 0 58 -36Z', '#FFC83D', '<path d="M122 -40Q122 8 98 26V50H150V-40Z" fill="#DA7C2B"/><path d="M67 -14Q69 0 78 9" stroke="#FFF1A8" stroke-width="5" fill="none"/>')
            + move(100, 6, f'<path d="{STAR}" fill="#FFF" stroke-width="3"/>', .95))


BARRELS = {1: lambda s: barrel(s, '#F0803C', '#B8502E', '#5A4A6C'), 2: lambda s: barrel(s, '#4A6FD0', '#3350A0', '#7C9CF0', STICKER),
           3: lambda s: barrel(s, '#8C99AC', '#5F6B82', '#67748A', STRIPES), 4: trophy}


# Hats, for large and small; (0, 0) is the top of a head

def peel(s, name):
    return (s.shape(name, 'M-5 -14L-3 -27H7L9 -14C28 -12 44 4 44 24Q30 24 22 10Q20 24 6 30Q-6 20 -8 8Q-20 26 -38 24Q-38 0 -5 -14Z', '#FFE04A', '<path d="M14 -20Q26 0 16 40H60V-20Z" fill="#E8AE2C"/>')
            + '<path d="M-3 -27H7" stroke="#8A5A3C" stroke-width="6"/>')


def cone(s, name):
    return (s.shape(name, 'M-24 4L-7 -38Q1 -44 9 -38L26 4Q0 12 -24 4Z', '#FF7A2C', '<path d="M-40 -12Q0 -4 40 -12V-24Q0 -18 -40 -24Z" fill="#FFF"/><path d="M6 -50L14 20H40V-50Z" fill="#2A1A3A" opacity=".2"/>')
            + '<path d="M-32 5Q0 14 34 5" fill="none" stroke-width="14"/><path d="M-32 5Q0 14 34 5" fill="none" stroke="#FF7A2C" stroke-width="7"/>')


def manhole(s, name):
    """Sturdy, and he always has the way home with him."""
    return ('<path d="M-46 -4V6C-46 22 46 22 48 6V-4Z" fill="#434D66"/>'
            + s.shape(name, 'M1 -24C30 -24 48 -16 48 -5S30 13 1 13S-46 6 -46 -5S-28 -24 1 -24Z', '#8C99AC', '<path d="M-50 -5H50M-26 -30L-18 20M1 -30V20M28 -30L20 20M-50 -15H50M-50 5H50" stroke="#5F6B82" stroke-width="4.5"/>'))


def shower_cap(s, name):
    return (s.shape(name, 'M-38 8Q-50 -10 -36 -24Q-20 -44 2 -42Q26 -44 40 -24Q52 -8 40 8Q0 -6 -38 8Z', '#5FC4F0', '<path d="M16 -50Q40 -24 26 20H60V-50Z" fill="#3A8FC8"/><path d="M-22 -14h.1M-6 -28h.1M4 -10h.1M18 -26h.1M32 -10h.1M-34 -4h.1" stroke="#FFF" stroke-width="9" stroke-linecap="round"/>')
            + '<path d="M-36 8Q0 -6 38 8" fill="none" stroke-width="12"/><path d="M-36 8Q0 -6 38 8" fill="none" stroke="#FFF" stroke-width="5" stroke-dasharray="3 6"/>')


HATS = {1: peel, 2: cone, 3: manhole, 4: shower_cap}


# What he shoots with

def plunger(s):
    return (tube('M-26 6H46', '#E0A060', 6, 3.2)
            + s.shape('cup', 'M-22 -6H-28Q-32 -18 -54 -22Q-58 6 -54 34Q-32 30 -28 18H-22Z', '#F2574A', '<path d="M-70 10H0V50H-70Z" fill="#B52F3A"/><path d="M-46 -10Q-38 -7 -34 -2" stroke="#FFB09C" stroke-width="4.5" fill="none"/>'))


def water_pistol(s):
    return (s.shape('tank', 'M-14 -34H22Q32 -34 32 -24V-12H-24V-24Q-24 -34 -14 -34Z', '#E4F6FF', f'<path d="M-30 -24H40V0H-30Z" fill="{SLIME[0]}"/><path d="M10 -40H40V0H10Z" fill="{SLIME[1]}" opacity=".6"/>')
            + s.shape('pistol', 'M-44 -14H44Q48 -14 48 -8V10H34L38 34H18L14 12H-44Z', '#FF7A3C', '<path d="M-50 2H50V40H-50Z" fill="#C8502E"/><path d="M-32 -7H4" stroke="#FFC08A" stroke-width="4.5"/>')
            + '<path d="M-57 -16H-44V13H-57Z" fill="#4FC4F0"/><path d="M-26 -14V12" stroke-width="3"/>')


def sewer_pipe(s):
    return (tube('M0 -16V-30', '#C7D2DF', 5, 3.2) + '<path d="M-16 -33H16" stroke-width="14"/><path d="M-16 -33H16" stroke="#F2574A" stroke-width="7"/>'
            + s.shape('pipe', 'M-44 -18H30Q48 -18 48 0V34H22V20H-44Z', '#8C99AC', '<path d="M-50 4H60V40H-50Z" fill="#5F6B82"/><path d="M-30 -10H-8" stroke="#E4EDF6" stroke-width="4.5"/>')
            + '<path d="M-50 -26V28" stroke-width="17"/><path d="M-50 -25V27" stroke="#B4C0D0" stroke-width="9.5"/>'
            + f'<path d="M-57 20Q-57 38 -51 38T-45 26V20Z" fill="{SLIME[0]}" stroke-width="3"/>')


def duck(s):
    """Squeeze here."""
    return (s.shape('duck', 'M-38 -30C-36 -46 -6 -46 -4 -26Q-4 -16 -8 -10Q16 -14 30 -4Q40 -12 50 -14Q54 20 36 30Q8 40 -18 30Q-40 20 -30 -4Q-40 -14 -38 -30Z', '#FFE04A', '<path d="M-50 12Q10 30 36 -20H70V50H-50Z" fill="#F0A13C"/><path d="M-28 -32Q-24 -38 -16 -37" stroke="#FFF" stroke-width="5" fill="none"/>')
            + '<path d="M-32 -24Q-50 -30 -58 -24Q-54 -16 -36 -14Q-54 -10 -52 -4Q-40 0 -31 -8Z" fill="#FF7A2C" stroke-width="3"/><path d="M-22 -24v.1" stroke-width="8.5"/><path d="M-2 8Q14 22 28 8" fill="none" stroke-width="3"/>')


TOOLS = {1: (plunger, '-56 6'), 2: (water_pistol, '-58 0'), 3: (sewer_pipe, '-58 2'), 4: (duck, '-56 -16')}
