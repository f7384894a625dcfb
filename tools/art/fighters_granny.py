"""Shotgun: a granny in a rocking chair. The recoil rocks her, the cat sleeps through it all."""
from fighters import FAIR, Fighter, face, fist, nose
from kit import move, tube

DRESS = {1: ('#B56AC4', '#8A4A9C'), 2: ('#E4566A', '#B03A56'), 3: ('#4C5F8C', '#38466C'), 4: ('#F25FA6', '#C03E86')}
HAIR = ('#E6E1F2', '#B9B0D0')


def draw():
    for tier in 1, 2, 3, 4:
        granny(tier)


def granny(tier):
    s = Fighter('2x1', tier)
    dress, dark = DRESS[tier]
    s.part('prop', '70 46', CHAIRS[tier](s))
    s.part('body', '74 30',
           '<path d="M6 45Q3 35 13 34L28 31V45Z" fill="#F58CA8"/>'
           + s.shape('dress', 'M56 -2C70 -8 88 -6 98 2C108 10 110 22 104 31H48Q44 43 30 43T14 32C16 18 32 10 48 11Z', dress,
                     f'<path d="M84 -10Q94 16 64 24L30 48H114V-10Z" fill="{dark}"/><path d="M26 14L38 48M42 8L56 44M10 30L62 18" stroke="#FFF4DC" stroke-width="3.5" opacity=".6"/>'),
           counter='92 20')
    s.part('head', '74 2', move(70, -22.5, HEADS[tier](s)))
    s.part('arm', '78 2', tube('M60 2Q40 4 24 11M94 2Q104 14 76 14', dress, 10), aim=180)
    gun, muzzle = GUNS[tier]
    s.part('weapon', '64 6', gun(s), parent='arm', muzzle=muzzle)
    s.part('hand', '78 2', fist(18, 11, 8, FAIR[0]) + fist(70, 12, 8, FAIR[0]), parent='arm')
    s.part('tail', '-22 46', cat(s, tier))
    s.save('Shotgun')


def wrinkled(s):
    """Her glasses make her eyes larger than her wits need."""
    return (face(s, 'apple', FAIR, f'<path d="M-40 -36H40V-17Q0 -26 -40 -16Z" fill="{FAIR[1]}"/><ellipse cx="14" cy="11" rx="6" ry="4.5" fill="#F58E74" opacity=".7"/>', ear=False)
            + '<circle cx="-13" cy="-3" r="10.5" fill="#DDF6FF"/><circle cx="10" cy="-3" r="11.5" fill="#DDF6FF"/>'
              '<path d="M-16 -2h.1M7 -2h.1" stroke-width="11"/><path d="M-18 -4h.1M5 -4h.1" stroke="#FFF" stroke-width="4"/>'
              f'<path d="M-23 -6A10.5 10.5 0 0 1 -3 -6ZM-1 -6A11.5 11.5 0 0 1 21 -6Z" fill="{FAIR[1]}" stroke-width="2.8"/><path d="M21 -4L29 -6" stroke-width="3"/>'
            + nose(-4, 5, 4.5, *FAIR)
            + '<path d="M-14 13Q-3 18 9 11" fill="none" stroke-width="3"/><path d="M-8 15.5v5h5v-5" fill="#FFF" stroke-width="2.4"/>')


def fringe(s):
    return s.shape('hair', 'M-25 -9C-29 -28 -14 -38 1 -38S33 -28 32 2L24 4Q28 -12 5 -25Q-8 -13 -25 -9Z', HAIR[0], f'<path d="M12 -42Q34 -16 20 10H40V-42Z" fill="{HAIR[1]}"/><path d="M-14 -27Q-9 -32 -2 -33" stroke="#FFF" stroke-width="4" fill="none"/>')


def bun(s):
    return ('<path d="M24 -26L54 0M52 -30L34 4" stroke-width="8"/><path d="M24 -26L54 0" stroke="#4AA3EA" stroke-width="3"/><path d="M52 -30L34 4" stroke="#FFC83D" stroke-width="3"/>'
            f'<circle cx="40" cy="-13" r="12" fill="{HAIR[1]}"/><path d="M36 -17q6 -3 8 3" fill="none" stroke-width="2.6"/>' + wrinkled(s) + fringe(s))


def coonskin(s):
    return ('<path d="M30 -18C48 -24 56 -8 50 8C48 18 40 24 34 22C32 10 34 0 26 -8Z" fill="#B08A64"/><path d="M35 -9L51 -12M36 2L52 3M35 13L47 15" stroke="#5B4038" stroke-width="6"/>'
            + wrinkled(s) + fringe(s)
            + s.shape('fur', 'M-29 -17Q-31 -24 -26 -28Q-24 -38 -14 -37Q-6 -43 2 -39Q12 -43 19 -37Q30 -36 32 -27Q38 -22 34 -12Q28 -10 24 -15Q16 -17 12 -21Q4 -21 0 -23Q-8 -19 -12 -20Q-18 -14 -22 -16Q-26 -12 -29 -17Z', '#B08A64', '<path d="M10 -46Q26 -26 22 -4H44V-46Z" fill="#866449"/><path d="M-19 -28l5 -3M-6 -32l6 -1M-12 -24l4 -2" stroke="#DDBB92" stroke-width="3.5"/>'))


def biker(s):
    return (wrinkled(s) + fringe(s)
            + s.shape('helm', 'M-29 -16C-30 -34 -16 -41 2 -41S38 -32 38 -6C38 6 34 12 27 12Q26 -8 16 -18Q-6 -26 -29 -16Z', '#EA4B3C', '<path d="M14 -46Q36 -20 26 16H44V-46Z" fill="#B52F3A"/><path d="M-8 -46Q2 -30 -4 -14H8Q12 -30 4 -46Z" fill="#FFF4DC"/><path d="M-21 -24Q-18 -31 -12 -33" stroke="#FF9272" stroke-width="4" fill="none"/>')
            + '<path d="M-30 -15Q-4 -26 20 -17" fill="none" stroke-width="8"/><path d="M-30 -15Q-4 -26 20 -17" fill="none" stroke="#C7D2DF" stroke-width="2.6"/>')


def curlers(s):
    roll = lambda x, y, a: move(x, y, '<rect x="-8" y="-7" width="16" height="14" rx="5" fill="#FFC83D" stroke-width="3"/><path d="M-3 -6V6M3 -6V6" stroke="#DA7C2B" stroke-width="2.6"/>', turn=a)
    return (roll(40, -8, 75) + roll(37, 8, 95) + wrinkled(s) + fringe(s)
            + roll(-22, -23, -40) + roll(30, -25, 45) + roll(-7, -32, -12) + roll(12, -33, 14))


HEADS = {1: bun, 2: coonskin, 3: biker, 4: curlers}


def rockers(wood, post):
    return tube('M14 37Q70 55 134 33', wood, 6, 3.2) + tube('M44 40V28M98 42V24', post, 5, 3.2)


def rocking_chair(s):
    return (rockers('#B5713F', '#B5713F') + tube('M100 24L112 -36M110 26L124 -34', '#C98445', 4, 3)
            + s.shape('rest', 'M101 -43Q118 -52 135 -40L131 -24Q118 -32 102 -28Z', '#C98445', '<path d="M118 -60H140V-20H118Z" fill="#8F5530"/>') + tube('M34 28H108', '#C98445', 5, 3.2))


def quilted_chair(s):
    return (rockers('#B5713F', '#B5713F') + tube('M34 28H108', '#C98445', 5, 3.2)
            + s.shape('quilt', 'M98 -40Q118 -50 138 -38L128 28Q112 34 96 28Z', '#FFF4DC', '<path d="M90 -50H112V-22H90ZM112 -22H140V6H112ZM90 6H112V40H90Z" fill="#58B4C8"/><path d="M112 -50H140V-22H112ZM112 6H140V40H112Z" fill="#FFC83D"/>'))


def steel_chair(s):
    return (rockers('#8C99AC', '#67748A') + tube('M34 28H108', '#8C99AC', 5, 3.2)
            + tube('M112 30H136M114 18H138', '#C7D2DF', 6, 3) + '<path d="M137 30h.1M139 18h.1" stroke-width="7"/>'
            + s.shape('rest', 'M98 26L106 -36Q108 -44 118 -44T132 -34L124 26Z', '#4A3550', '<path d="M90 -20H140M90 0H140" stroke="#6E5578" stroke-width="4"/>') + '<path d="M113 -32h.1M112 -10h.1M110 10h.1" stroke="#FFC83D" stroke-width="5"/>')


def throne(s):
    return (rockers('#FFC83D', '#FFC83D') + tube('M34 28H108', '#FFC83D', 5, 3.2)
            + s.shape('rest', 'M96 28L100 -36Q98 -46 106 -44Q112 -60 120 -48Q128 -60 134 -44Q144 -46 140 -34L130 28Z', '#FFC83D', '<path d="M122 -60H150V40H116Z" fill="#DA7C2B"/>')
            + '<path d="M104 20L110 -28Q120 -36 130 -28L124 20Z" fill="#C8324E" stroke-width="3"/><path d="M114 -14h.1M122 -4h.1M112 4h.1" stroke="#FFC83D" stroke-width="5"/>')


CHAIRS = {1: rocking_chair, 2: quilted_chair, 3: steel_chair, 4: throne}


def cat(s, tier):
    extra = {1: '', 2: '<path d="M-34 38L-42 33V43ZM-34 38L-26 33V43Z" fill="#E4483C" stroke-width="2.8"/>',
             3: '<path d="M-42 24Q-42 11 -29 11T-15 24Q-29 19 -42 24Z" fill="#A9B6C6" stroke-width="3"/>',
             4: '<path d="M-38 18L-41 8L-34 12L-29 5L-24 12L-17 8L-20 18Q-29 15 -38 18Z" fill="#FFC83D" stroke-width="3"/>'}[tier]
    return ('<path d="M-46 47Q-50 39 -42 38H-2Q6 39 3 47Z" fill="#58B4C8"/>'
            + s.shape('cat', 'M-45 32C-46 27 -44 22 -43 17L-35 22H-24L-15 16L-14 23C-2 19 10 27 8 38Q-14 43 -38 41Q-44 40 -45 32Z', '#F0A35C', '<path d="M-6 18l-2 10M1 20l-2 10M-29 19v6" stroke="#C4703A" stroke-width="4"/>')
            + '<path d="M-40 29q3 3 6 0M-26 29q3 3 6 0M-31 34h3" stroke-width="2.6" fill="none"/>' + extra)


def shotgun(s):
    return (tube('M-38 1H36M-38 9.5H36', '#8C99AC', 5, 3) + '<path d="M-10 -2V13M-2 -2V13" stroke="#E4EDF6" stroke-width="4"/>'
            + s.shape('stock', 'M28 -4H60L98 6V22L64 14H28Z', '#B5713F', '<path d="M20 6H104V30H20Z" fill="#83502F"/>'))


def blunderbuss(s):
    return (s.shape('barrel', 'M-44 -13Q-30 -2 -14 -2H36V12H-14Q-30 12 -44 22Z', '#FFC83D', '<path d="M-50 5H40V26H-50Z" fill="#DA7C2B"/><path d="M-8 2H14" stroke="#FFF1A8" stroke-width="3.5"/>')
            + '<ellipse cx="-44" cy="4.5" rx="5" ry="17" fill="#6E3A2C"/><path d="M2 -2V12" stroke-width="3"/>'
            + s.shape('stock', 'M28 -5H60L98 6V22L64 15H28Z', '#8A4A3C', '<path d="M20 6H104V30H20Z" fill="#653440"/>') + '<path d="M36 -6L42 -14" stroke-width="6"/>')


def yarn_gun(s):
    return (tube('M-40 -4H20M-40 5H20M-40 14H20', '#8C99AC', 5, 3) + '<path d="M-30 -10V20" stroke-width="10"/><path d="M-30 -9V19" stroke="#C7D2DF" stroke-width="4"/>'
            + s.shape('stock', 'M14 -8H60L98 4V22L64 18H14Z', '#5F6B82', '<path d="M0 6H104V30H0Z" fill="#434D66"/>')
            + '<circle cx="41" cy="6" r="14" fill="#FF7AA8"/><path d="M30 0Q42 -4 52 4M28 8Q40 2 54 10M34 -4Q36 8 48 18" stroke="#FFD0E0" stroke-width="2.6" fill="none"/>')


def teapot(s):
    return (tube('M58 -1Q88 -4 84 10T56 18', '#FFE594', 5, 3.2)
            + s.shape('spout', 'M6 22C-16 24 -16 2 -24 -6Q-30 -11 -42 -10L-36 -28Q-14 -28 -6 -14Q-2 -4 8 -4Z', '#FFE594', '<path d="M-50 -14Q-18 -18 -14 2Q-12 14 10 12V30H-50Z" fill="#F0A13C"/>')
            + '<path d="M-44 -9L-36 -29" stroke-width="9.5"/><path d="M-44 -9L-36 -29" stroke="#8FE0FF" stroke-width="3.5"/>'
            + s.shape('pot', 'M-4 9C-4 -6 10 -11 29 -11S62 -6 62 9C62 21 49 26 29 26S-4 21 -4 9Z', '#FFC83D', '<path d="M36 -20Q52 6 26 32H70V-20Z" fill="#DA7C2B"/><path d="M4 3Q8 -5 18 -6" stroke="#FFF1A8" stroke-width="4.5" fill="none"/>')
            + '<path d="M15 -10Q29 -19 43 -10" fill="#FFE594"/><path d="M35 5c-4 -7 -13 0 0 9c13 -9 4 -16 0 -9Z" fill="#F25FA6" stroke-width="2.8"/>')


GUNS = {1: (shotgun, '-42 5'), 2: (blunderbuss, '-46 5'), 3: (yarn_gun, '-44 5'), 4: (teapot, '-46 -20')}
