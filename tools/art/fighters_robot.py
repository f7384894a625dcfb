"""Android: a kitchen robot that does its best work lying down."""
from fighters import Fighter, eyes
from kit import move, tube

ENAMEL = ('#7FE0CC', '#46A89C', '#DCFFF6')
MITT = {1: ('#F2705E', '#FFC0A8'), 2: ('#FFC83D', '#FFF1A8'), 3: ('#5A4A9A', '#9C8CE0'), 4: ('#C8324E', '#FF9AA8')}
SLIPPER = {1: '#FFF4DC', 2: '#FF8FC0', 3: '#8C99AC', 4: '#C8324E'}


def draw():
    for tier in 1, 2, 3, 4:
        robot(tier)


def robot(tier):
    s = Fighter('2x1', tier)
    light, dark, gleam = ENAMEL
    if tier == 4:
        s.part('prop', '90 46', sofa(s))
    s.part('tail', '108 26', tube('M104 30Q128 30 122 2M104 34Q142 38 138 8', '#8C99AC', 5, 3) + slipper(122, 2, SLIPPER[tier]) + slipper(138, 8, SLIPPER[tier]))
    s.part('body', '44 46',
           s.shape('bin', 'M30 4H98Q114 6 114 25T98 46H30Z', light, f'<path d="M20 32H130V50H20Z" fill="{dark}"/><path d="M60 11H92" stroke="{gleam}" stroke-width="5"/>')
           + '<circle cx="74" cy="27" r="7" fill="#FFF4DC" stroke-width="3"/><circle cx="94" cy="27" r="7" fill="#FFF4DC" stroke-width="3"/><path d="M74 27V22M94 27L98 24" stroke-width="3"/>', counter='52 20')
    cloth, cuff = MITT[tier]
    s.part('arm', '40 24', tube('M44 26Q34 42 16 34', '#8C99AC', 6, 3), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '0 26', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '40 24', f'<path d="M20 44Q4 48 0 36Q-2 26 8 25Q10 18 16 21Q18 24 16 28L24 30Z" fill="{cloth}"/><path d="M22 28L20 45" stroke-width="10"/><path d="M22 28L20 45" stroke="{cuff}" stroke-width="4"/>', parent='arm')
    # The head comes last: whatever is raised beside it must not hide the face.
    s.part('head', '32 14', move(34, -12, HEADS[tier](s)))
    s.save('Android')


def slipper(x, y, cloth):
    return f'<path d="M{x - 6} {y + 4}L{x - 7} {y - 10}Q{x - 4} {y - 18} {x + 2} {y - 12}L{x + 6} {y + 4}Z" fill="{cloth}"/>'


def sofa(s):
    return (s.shape('arm-rest', 'M104 46Q118 30 112 -4H140Q136 30 142 46Z', '#FFE594', '<path d="M126 -10H150V50H122Z" fill="#F0A13C"/>')
            + s.shape('bolster', 'M126 -28A18 15 0 0 1 126 2A18 15 0 0 1 126 -28Z', '#8A4FC4', '<path d="M130 -30H150V10H110Q134 0 130 -30Z" fill="#643494"/>') + '<path d="M126 -13h.1" stroke-width="11"/><path d="M126 -13h.1" stroke="#FFC83D" stroke-width="5"/>')


# Head

def kettle(s, lid=True):
    return (s.shape('spout', 'M-24 16Q-46 14 -46 -8L-54 -14L-46 -22L-34 -12Q-34 -2 -24 -2Z', ENAMEL[0], f'<path d="M-60 0H-10V30H-60Z" fill="{ENAMEL[1]}"/>')
            + ('<path d="M-17 -30Q-16 -47.5 2 -47.5T21 -30" fill="none" stroke-width="11"/><path d="M-17 -30Q-16 -47.5 2 -47.5T21 -30" fill="none" stroke="#F2705E" stroke-width="4.5"/>' if lid else '')
            + s.shape('face', 'M-30 -8C-30 -26 -16 -34 2 -34S34 -26 34 -8L37 16Q38 27 26 27H-22Q-34 27 -33 16Z', ENAMEL[0], f'<path d="M20 -44Q36 0 14 44H60V-44Z" fill="{ENAMEL[1]}"/><path d="M-22 -12Q-20 -24 -8 -27" stroke="{ENAMEL[2]}" stroke-width="5" fill="none"/>')
            + eyes(-14, 11, -3, 8.6, 'calm', ENAMEL)
            + '<path d="M-18 11Q-2 16 15 10Q15 22 -2 22.5Q-18 22 -18 11Z" fill="#4A3358" stroke-width="3"/><path d="M-10 14V20M-2 14.5V21M7 13.5V20" stroke="#FFC83D" stroke-width="3.4" stroke-linecap="butt"/>')


def cosy(s):
    return (kettle(s, False)
            + s.shape('cosy', 'M-34 -12C-36 -36 -20 -46 2 -46S40 -36 39 -10Q2 -24 -34 -12Z', '#FF8FC0', '<path d="M-40 -34Q0 -46 44 -32V-24Q0 -38 -40 -26Z" fill="#FFF4DC"/><path d="M18 -50Q38 -30 26 0H50V-50Z" fill="#5A2A6A" opacity=".2"/>')
            + '<path d="M2 -43.5h.1" stroke-width="18"/><path d="M2 -43.5h.1" stroke="#FFF4DC" stroke-width="11"/>')


def colander(s):
    """Holes keep a clear head."""
    return (kettle(s, False) + '<path d="M-36 -20H-46M40 -18H48" stroke-width="13"/><path d="M-36 -20H-46M40 -18H48" stroke="#FFE594" stroke-width="5.5"/>'
            + s.shape('colander', 'M-34 -14C-36 -40 -20 -52 2 -52S40 -40 39 -12Q2 -26 -34 -14Z', '#FFC83D', '<path d="M18 -60Q38 -34 26 0H50V-60Z" fill="#DA7C2B"/><path d="M-22 -30Q-18 -42 -8 -45" stroke="#FFF" stroke-width="4.5" fill="none"/>')
            + '<path d="M-10 -27h.1M4 -29h.1M18 -27h.1M30 -22h.1M-3 -38h.1M11 -39h.1M24 -35h.1" stroke-width="6"/>'
            + '<path d="M-37 -13Q2 -28 42 -11" fill="none" stroke-width="10"/><path d="M-37 -13Q2 -28 42 -11" fill="none" stroke="#FFE594" stroke-width="4"/>')


def laurels(s):
    """He came, he saw, he lay down again."""
    leaf = lambda x, y, turn: move(x, y, '<path d="M0 4Q-8 -4 0 -17Q8 -4 0 4Z" fill="#FFC83D" stroke-width="3"/>', turn=turn)
    return (kettle(s, False) + '<path d="M-33 -14Q2 -28 37 -13" fill="none" stroke-width="9"/><path d="M-33 -14Q2 -28 37 -13" fill="none" stroke="#DA7C2B" stroke-width="3"/>'
            + leaf(-30, -16, -55) + leaf(-21, -19, -30) + leaf(-10, -21, -12) + leaf(14, -21, 12) + leaf(25, -19, 30) + leaf(35, -15, 55)
            + '<path d="M2 -22h.1" stroke-width="14"/><path d="M2 -22h.1" stroke="#F25FA6" stroke-width="7"/>')


HEADS = {1: kettle, 2: cosy, 3: colander, 4: laurels}


# Appliances

def toaster(s):
    return ('<path d="M-28 10H-39Q-41 5 -49 5Q-59 6 -59 15V39Q-59 47 -49 48Q-41 48 -39 43H-28Z" fill="#C97B3C"/><path d="M-28 15H-42Q-44 10 -49 10Q-54 11 -54 16V38Q-54 42 -49 43Q-44 43 -42 38H-28Z" fill="#FFE7AE" stroke="none"/><path d="M-46 22H-37V31H-46Z" fill="#FFD23F" stroke-width="2.6"/>'
            + s.shape('toaster', 'M-30 6H6Q18 6 18 18V46H-30Z', '#F2705E', '<path d="M-40 30H20V50H-40Z" fill="#B84452"/><path d="M-20 13H-2" stroke="#FFC0A8" stroke-width="4.5"/>'))


def mixer(s):
    whisk = lambda y: (f'<path d="M-56 {y}Q-53 {y - 9} -40 {y - 7}T-16 {y}Q-30 {y + 6} -40 {y + 7}T-56 {y}ZM-56 {y}H-14" fill="none" stroke-width="8"/>'
                       f'<path d="M-56 {y}Q-53 {y - 9} -40 {y - 7}T-16 {y}Q-30 {y + 6} -40 {y + 7}T-56 {y}ZM-56 {y}H-14" fill="none" stroke="#E4EDF6" stroke-width="2.8"/>')
    return (whisk(19) + whisk(36) + tube('M-10 12Q-8 0 4 0H14Q24 0 22 12', '#5A4A9A', 5, 3.2)
            + s.shape('mixer', 'M-18 10H14Q26 12 26 28T14 46H-18Z', '#FFF4DC', '<path d="M-20 32H30V50H-20Z" fill="#D3BE98"/><path d="M-20 8H-8V50H-20Z" fill="#F2705E"/>'))


def microwave(s):
    return (s.shape('horn', 'M-57 2L-34 12V40L-57 50Z', '#FFE04A', '<path d="M-60 28H-30V54H-60Z" fill="#F0A13C"/>')
            + s.shape('box', 'M-38 4H14Q20 4 20 10V46H-38Z', '#8C99AC', '<path d="M8 0H30V50H8Z" fill="#5F6B82"/>')
            + '<path d="M-30 12H4V38H-30Z" fill="#FFB52E" stroke-width="3"/><path d="M-12 15L-22 27H-13L-16 36L-4 24H-12Z" fill="#FFF7B8" stroke-width="2.6"/><path d="M12 14h2" stroke="#F2574A" stroke-width="5"/>')


def grinder(s):
    """Fresh ammunition, and nobody asks what is in it."""
    link = lambda x, y, turn: move(x, y, '<path d="M-8 0H8" stroke-width="17"/><path d="M-8 0H8" stroke="#E0705A" stroke-width="10"/><path d="M-7 -2H1" stroke="#FFB8A0" stroke-width="3"/>', turn=turn)
    return (link(-47, 28, 0) + link(-24, -4, -105) + link(-10, -3, -70)
            + s.shape('barrel', 'M-40 14H8Q20 14 20 28T8 44H-40Z', '#FFC83D', '<path d="M-50 31H30V50H-50Z" fill="#DA7C2B"/><path d="M-18 20H4" stroke="#FFF1A8" stroke-width="4.5"/>')
            + s.shape('hopper', 'M-34 0H0L-8 16H-26Z', '#FFE594', '<path d="M-14 -4H10V20H-14Z" fill="#F0A13C"/>')
            + '<path d="M-40 12V46" stroke-width="13"/><path d="M-40 12V46" stroke="#FFE594" stroke-width="5.5"/>')


TOOLS = {1: (toaster, '-56 28'), 2: (mixer, '-60 28'), 3: (microwave, '-57 26'), 4: (grinder, '-58 28')}
