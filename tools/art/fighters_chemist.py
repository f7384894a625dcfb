"""Chemist: a bald dome between two pink clouds, at a bench whose mouse tastes every brew."""
from fighters import FAIR, Fighter, eyes, fist, nose
from kit import move, tube

HAIR = ('#FF7DB4', '#CC4C92', '#FFC0DC')
GLOVE = '#35B8A6'
BREW = ('#A86CF0', '#7A42C4', '#DDB8FF')
COAT = {1: ('#F7F9FC', '#C3CCDF'), 2: ('#F7F9FC', '#C3CCDF'), 3: ('#FFD23F', '#E0982C'), 4: ('#7C4FD0', '#5833A2')}


def draw():
    for tier in 1, 2, 3, 4:
        chemist(tier)


def chemist(tier):
    s = Fighter('1x2', tier)
    coat, dark = COAT[tier]
    s.part('body', '6 6',
           s.shape('coat', 'M-14 -66H28C42 -52 46 -24 45 10H-31C-32 -24 -28 -52 -14 -66Z', coat,
                   f'<path d="M24 -80Q44 -30 22 14H60V-80Z" fill="{dark}"/>' + FRONTS[tier]), counter='30 -8')
    s.part('prop', '0 46', bench(s, tier))
    s.part('head', '6 -62', move(2.5, -96, HEADS[tier](s)))
    s.part('arm', '6 -52', tube('M-13 -56Q-30 -48 -26 -30M30 -56Q47 -40 27 -22', coat, 11), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '6 -28', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '6 -52', fist(-17, -18, 9, GLOVE) + fist(29, -18, 9, GLOVE), parent='arm')
    s.save('Chemist')


FRONTS = {
    1: '<path d="M-20 -80H22L4 -34Z" fill="#6FC48A"/><path d="M-8 -70L4 -34L16 -70M4 -34V20" stroke="#2A1A3A" stroke-width="3" fill="none"/>',
    2: '<path d="M-20 -80H22L4 -34Z" fill="#F58A4B"/><path d="M-8 -70L4 -34L16 -70M4 -34V20" stroke="#2A1A3A" stroke-width="3" fill="none"/>',
    3: '<path d="M4 -80V20" stroke="#2A1A3A" stroke-width="3"/>',
    4: '<path d="M-6 -80H18V20H-6Z" fill="#FFF4DC"/><path d="M-8 -80V20M20 -80V20" stroke="#FFC83D" stroke-width="6"/>',
}


# The bench and its mouse, which grows from tier to tier.

def bench(s, tier):
    wood, shade, top = {1: ('#C98445', '#9A5D34', '#E8AE6C'), 2: ('#E9EEF5', '#B9C4D6', '#FF8A5C'), 3: ('#7F8CA2', '#5A667E', '#B4C0D0'), 4: ('#FFC83D', '#DA7C2B', '#FFF1A8')}[tier]
    return (s.shape('bench', 'M-42 10H42V46H-42Z', wood, f'<path d="M-50 36H50V50H-50Z" fill="{shade}"/>')
            + '<path d="M-33 17H22V41H-33Z" fill="#4A3358" stroke-width="3"/>'
            + move(-6, 41, mouse(s, tier), {1: .62, 2: .74, 3: .86, 4: 1}[tier])
            + s.shape('top', 'M-47 2H47V13H-47Z', top, f'<path d="M-50 9H50V16H-50Z" fill="{shade}"/>'))


def mouse(s, tier):
    return ('<path d="M14 -3Q26 -4 24 -12" fill="none" stroke-width="7"/><path d="M14 -3Q26 -4 24 -12" fill="none" stroke="#F7A8B8" stroke-width="2.6"/>'
            '<path d="M-20 -7C-18 -16 -8 -21 2 -21C14 -21 19 -10 17 0H-14Q-21 -2 -20 -7Z" fill="#FFF" stroke-width="3"/>'
            '<circle cx="-1" cy="-19" r="6" fill="#F7A8B8" stroke-width="3"/><path d="M-11 -10h.1" stroke-width="5"/><path d="M-20 -6h.1" stroke="#F2577A" stroke-width="5"/>'
            + (f'<path d="M-15 -15Q-20 -22 -13 -25Q-10 -33 -2 -29Q8 -33 10 -24Q16 -20 11 -14Q4 -20 -3 -18Q-10 -18 -15 -15Z" fill="{HAIR[0]}" stroke-width="3"/>' if tier == 4 else ''))


# Heads

def skull(s):
    return (s.shape('skull', 'M-28 -8C-32 -30 -20 -45 1 -45S34 -30 30 -8C29 10 22 31 1 32S-26 14 -28 -8Z', FAIR[0],
                    f'<path d="M18 -50Q34 -6 2 36H44V-50Z" fill="{FAIR[1]}"/><path d="M-17 -28Q-14 -37 -4 -39" stroke="#FFF1DC" stroke-width="5" fill="none"/>'))


def clouds(s):
    return (s.shape('cloud', 'M-18 12Q-30 22 -38 13Q-51 10 -46 -3Q-55 -14 -44 -22Q-42 -35 -29 -31Q-20 -34 -16 -22Z', HAIR[0], f'<path d="M-60 2Q-36 12 -10 -4V30H-60Z" fill="{HAIR[1]}"/><path d="M-40 -14Q-38 -24 -30 -24" stroke="{HAIR[2]}" stroke-width="4.5" fill="none"/>')
            + s.shape('cloud-2', 'M18 12Q31 24 38 13Q50 10 46 -3Q54 -14 44 -22Q42 -37 29 -32Q20 -34 16 -22Z', HAIR[0], f'<path d="M60 -30Q46 6 10 0V30H60Z" fill="{HAIR[1]}"/>'))


def grimace():
    """One eye sees what is, the other what could be."""
    return (eyes(-15, None, -8, 7.5, 'sly') + eyes(None, 9, -8, 12.5, None, pupil=(.4, .45), look=(-3, 1))
            + '<circle cx="9" cy="-8" r="14" fill="none" stroke-width="8.5"/><circle cx="9" cy="-8" r="14" fill="none" stroke="#FFC83D" stroke-width="3"/><path d="M23 -9L30 -11" stroke-width="4"/>'
            '<path d="M-24 -24L-9 -18" stroke-width="5.5"/>'
            + nose(-8, 4, 5, *FAIR)
            + '<path d="M-20 8Q-8 16 12 11Q11 23 -2 23Q-16 22 -20 8Z" fill="#8C2440" stroke-width="2.8"/><path d="M-13 12L-12 17L-7 17L-7 13.5ZM2 13V18H7V12Z" fill="#FFF" stroke="none"/>')


def bald(s):
    return clouds(s) + skull(s) + grimace() + WISPS


WISPS = ('<path d="M2 -44Q-4 -54 4 -61M4 -44Q8 -53 16 -54" fill="none" stroke-width="8.5"/>'
         f'<path d="M2 -44Q-4 -54 4 -61M4 -44Q8 -53 16 -54" fill="none" stroke="{HAIR[0]}" stroke-width="3"/>')


def funnel(s):
    return (clouds(s) + skull(s) + grimace()
            + move(4, -34, '<path d="M-4 -14L-3 -30H5L6 -14Z" fill="#C7D2DF"/>'
                   + s.shape('funnel', 'M-30 6L-6 -16H8L32 4Q0 -6 -30 6Z', '#C7D2DF', '<path d="M8 -20L20 10H40V-20Z" fill="#8C9BB2"/><path d="M-12 -4L-2 -13" stroke="#FFF" stroke-width="4"/>')
                   + '<path d="M-31 7Q0 -7 33 5" fill="none" stroke-width="9"/><path d="M-31 7Q0 -7 33 5" fill="none" stroke="#E9EEF5" stroke-width="3"/>', turn=7))


def hazmat(s):
    """Made for a man without hair."""
    return (clouds(s)
            + s.shape('hood', 'M-34 2C-38 -34 -24 -56 2 -56S41 -34 37 2C35 22 22 34 2 34S-32 20 -34 2Z', '#FFD23F', '<path d="M20 -60Q46 -6 4 40H54V-60Z" fill="#E0982C"/><path d="M-22 -36Q-17 -47 -6 -50" stroke="#FFF3A8" stroke-width="5" fill="none"/>')
            + s.shape('pane', 'M-27 -6C-29 -26 -18 -36 1 -36S32 -26 30 -6C29 10 22 30 2 30S-26 12 -27 -6Z', FAIR[0], f'<path d="M18 -50Q34 -6 2 30H44V-50Z" fill="{FAIR[1]}"/>')
            + grimace())


def powdered_wig(s):
    curl = lambda x, y: f'<ellipse cx="{x}" cy="{y}" rx="11" ry="8.5" fill="{HAIR[0]}"/><path d="M{x - 4} {y + 2}Q{x - 3} {y - 4} {x + 3} {y - 2}" fill="none" stroke="{HAIR[1]}" stroke-width="3"/>'
    return (''.join(curl(x, y) for y in (16, 2, -12) for x in (-33, 38)) + skull(s) + grimace()
            + s.shape('wig', 'M-34 -14Q-45 -26 -36 -40Q-38 -55 -22 -59Q-8 -71 4 -65Q20 -71 30 -59Q46 -54 42 -38Q50 -26 38 -13Q34 -26 22 -29Q0 -40 -20 -29Q-30 -26 -34 -14Z', HAIR[0],
                      f'<path d="M24 -80Q44 -50 26 -24Q44 -20 36 0H64V-80Z" fill="{HAIR[1]}"/><path d="M-28 -38Q-26 -52 -14 -56M-8 -46Q-4 -58 8 -58" stroke="{HAIR[2]}" stroke-width="4.5" fill="none"/>')
            + '<path d="M4 -40L-14 -48V-32ZM4 -40L22 -48V-32Z" fill="#FFC83D" stroke-width="3"/><circle cx="4" cy="-40" r="5" fill="#FFF1A8" stroke-width="3"/><path d="M16 15h.1" stroke-width="5"/>')


HEADS = {1: bald, 2: funnel, 3: hazmat, 4: powdered_wig}


# Weapons

def bubbles(*places):
    return ''.join(f'<circle cx="{x}" cy="{y}" r="{r}" fill="{BREW[0]}" stroke-width="3"/>' for x, y, r in places)


def flask(s):
    return (bubbles((-46, -56, 5), (-37, -66, 3.5))
            + s.shape('flask', 'M-51 -46L-45 -47L-24 -38L13 -49Q25 -50 27 -39L30 -14Q30 -3 19 -4L-31 -23L-50 -30L-55 -34Z', '#E4F6FF',
                      f'<path d="M-66 -31Q-40 -26 -20 -30T40 -30V4H-66Z" fill="{BREW[0]}"/><path d="M-30 -18L40 -14V4H-30Z" fill="{BREW[1]}"/><path d="M-14 -37L12 -43" stroke="#FFF" stroke-width="5"/>')
            + '<path d="M-53 -49L-57 -32" stroke-width="10"/><path d="M-53 -49L-57 -32" stroke="#C7E8FA" stroke-width="3.5"/>'
            + f'<path d="M4 -22h.1M16 -14h.1M-8 -16h.1" stroke="{BREW[2]}" stroke-width="5.5"/>')


def spray(s):
    return (s.shape('bottle', 'M-14 -36H14Q26 -30 26 -14V2H-20V-14Q-22 -30 -14 -36Z', '#E4F6FF', f'<path d="M-30 -24Q0 -18 40 -24V10H-30Z" fill="{BREW[0]}"/><path d="M10 -40H40V10H6Z" fill="{BREW[1]}" opacity=".5"/>')
            + '<path d="M-20 -42L-30 -28" stroke-width="11"/><path d="M-20 -42L-30 -28" stroke="#FFF4DC" stroke-width="4.5"/>'
            + s.shape('nozzle', 'M-46 -58H8Q20 -56 20 -44V-36H-12L-14 -42H-46Z', '#FF7A3C', '<path d="M-50 -48H30V-30H-50Z" fill="#C8502E"/>')
            + '<path d="M-52 -58V-43" stroke-width="11"/><path d="M-52 -58V-43" stroke="#FFF4DC" stroke-width="4.5"/>')


def boiler(s):
    return (tube('M18 -46Q20 -64 2 -62H-12', '#F08A3C', 5, 3.2)
            + s.shape('pipe', 'M-56 -44H-20V-24H-56Z', '#8C99AC', '<path d="M-60 -34H-10V-20H-60Z" fill="#5F6B82"/>')
            + '<path d="M-56 -48V-20" stroke-width="12"/><path d="M-56 -48V-20" stroke="#C7D2DF" stroke-width="5"/>'
            + s.shape('boiler', 'M-20 -54H20Q36 -54 36 -34T20 -10H-20Q-32 -12 -32 -32T-20 -54Z', '#F08A3C', '<path d="M-40 -26H44V0H-40Z" fill="#BC5430"/><path d="M-20 -47H8" stroke="#FFC08A" stroke-width="4.5"/>')
            + f'<circle cx="2" cy="-32" r="13" fill="#E4F6FF"/><path d="M-11 -32A13 13 0 0 0 15 -32Q2 -38 -11 -32Z" fill="{BREW[0]}" stroke-width="2.6"/>')


def atomiser(s):
    """Eau de Swamp: one puff, and whole armies take to their heels."""
    return (tube('M10 -52Q44 -60 42 -36', '#FFF1A8', 3.5, 3) + '<circle cx="39" cy="-30" r="11" fill="#F25FA6"/><path d="M33 -34Q35 -38 39 -37" fill="none" stroke="#FFD0E4" stroke-width="3.5"/>'
            + s.shape('bottle', 'M-18 -42H8L24 -28L16 3H-26L-34 -28Z', '#E4F6FF', f'<path d="M-40 -27H40V10H-40Z" fill="{BREW[0]}"/><path d="M2 -50L-2 10H40V-50Z" fill="{BREW[1]}" opacity=".5"/><path d="M-25 -27L-14 -36" stroke="#FFF" stroke-width="5"/>')
            + '<path d="M-5 -25L3 -16L-5 -5L-13 -16Z" fill="#FFF1A8" stroke-width="3"/>'
            + s.shape('cap', 'M-42 -60H-2Q12 -60 12 -50V-41H-22V-47H-42Z', '#FFC83D', '<path d="M-50 -52H30V-36H-50Z" fill="#DA7C2B"/>')
            + '<path d="M-47 -63V-44" stroke-width="12"/><path d="M-47 -63V-44" stroke="#FFF1A8" stroke-width="5"/>')


TOOLS = {1: (flask, '-56 -40'), 2: (spray, '-56 -50'), 3: (boiler, '-58 -34'), 4: (atomiser, '-52 -54')}
