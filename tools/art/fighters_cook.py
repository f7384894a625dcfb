"""Molotov: a hot cook all moustache, beside an oven that is hotter still."""
from fighters import Fighter, eyes, fist, nose
from kit import INK, move, tube

SKIN = ('#D9936A', '#AE6A48')
FIRE = ('#FF8A2C', '#FFE04A')
TACHE = ('#6A4490', '#A880D0')
JACKET = {1: ('#FFF9EC', '#D3C9DA'), 2: ('#FFF9EC', '#D3C9DA'), 3: ('#F2574A', '#B52F3A'), 4: ('#8A4FC4', '#643494')}


def draw():
    for tier in 1, 2, 3, 4:
        cook(tier)


def cook(tier):
    s = Fighter('2x1', tier)
    jacket, dark = JACKET[tier]
    s.part('prop', '0 46', oven(s, tier))
    s.part('body', '94 46',
           s.shape('jacket', 'M76 8H114C132 12 141 28 141 46H52C52 30 60 12 76 8Z', jacket, f'<path d="M112 -4Q130 20 112 50H150V-4Z" fill="{dark}"/>')
           + f'<path d="M84 26h.1M84 38h.1M102 26h.1M102 38h.1" stroke="{"#FFC83D" if tier > 2 else INK}" stroke-width="6"/>', counter='120 20')
    s.part('scarf', '94 14', f'<path d="M72 12Q94 26 116 11L118 20Q96 34 74 22Z" fill="{SCARVES[tier]}" stroke-width="3"/>')
    s.part('head', '94 14', move(94, -7, tache(s) + HATS[tier](s)))
    s.part('arm', '94 20', tube('M66 20Q48 28 30 20M120 20Q112 40 60 24', jacket, 9), aim=180)
    tool, muzzle = TOOLS[tier]
    s.part('weapon', '60 4', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '94 20', fist(20, 13, 8.5, SKIN[0]) + fist(51, 15, 8.5, SKIN[0]), parent='arm')
    s.save('Molotov')


SCARVES = {1: '#F2574A', 2: '#6FC544', 3: '#FFC83D', 4: '#F25FA6'}


def flame(x, y, size=1, turn=0):
    return move(x, y, f'<path d="M-10 2C-17 -8 -11 -15 -8 -24Q-3 -19 -2 -15Q2 -23 1 -32C12 -24 18 -10 10 2Z" fill="{FIRE[0]}" stroke-width="{3 / size:.1f}"/><path d="M-5 1C-8 -5 -3 -9 0 -15C6 -9 8 -5 5 1Z" fill="{FIRE[1]}" stroke="none"/>', size, turn)


# The oven shows what is for dinner.

def oven(s, tier):
    case, dark, top = {1: ('#C9705A', '#9A4A48', '#E8A08A'), 2: ('#FFF4DC', '#D9C3A2', '#F2705E'), 3: ('#7F8CA2', '#5A667E', '#C7D2DF'), 4: ('#FFC83D', '#DA7C2B', '#FFF1A8')}[tier]
    return (s.shape('oven', 'M-46 20H44V46H-46Z', case, f'<path d="M30 10H50V50H26Z" fill="{dark}"/>' + ('<path d="M-50 33H50M-36 20V33M-12 33V50M12 20V33M32 33V50" stroke="#9A4A48" stroke-width="3"/>' if tier == 1 else ''))
            + '<path d="M-30 46V34Q-30 26 -20 26H14Q24 26 24 34V46Z" fill="#5E2A3C" stroke-width="3"/>' + DINNERS[tier]
            + f'<path d="M-47 20H45" stroke-width="10"/><path d="M-47 20H45" stroke="{top}" stroke-width="4"/>')


DINNERS = {
    1: flame(-12, 44, .5) + flame(6, 44, .42),
    2: '<path d="M-20 42Q-3 26 14 42Z" fill="#FFD15C" stroke-width="2.8"/><path d="M-8 38h.1M2 38h.1" stroke="#E4483C" stroke-width="5"/>',
    3: '<path d="M-18 43C-20 32 -4 30 4 34Q12 30 14 36Q12 38 9 38Q8 44 2 44Z" fill="#E8924A" stroke-width="2.8"/>',
    4: '<path d="M-14 44V38H8V44ZM-9 38V32H3V38Z" fill="#FFB8DA" stroke-width="2.8"/>',
}


# Head

def tache(s):
    return (f'<ellipse cx="29" cy="-2" rx="6" ry="7" fill="{SKIN[1]}"/>'
            + s.shape('face', 'M-25 -14H29C32 8 20 24 1 24S-28 10 -25 -14Z', SKIN[0], f'<path d="M18 -40Q32 -4 0 30H40V-40Z" fill="{SKIN[1]}"/><path d="M-30 -20H40V-10H-30Z" fill="{SKIN[1]}"/>')
            + eyes(-12, 8, -3, 6.8, 'grim', SKIN)
            + f'<path d="M-4 10C-10 4 -20 6 -25 13Q-30 18 -36 14Q-39 9 -35 6Q-44 5 -44 13C-42 25 -22 26 -4 17C14 27 35 25 39 13Q39 5 31 6Q35 9 31 14Q26 18 20 13C14 6 2 4 -4 10Z" fill="{TACHE[0]}" stroke-width="3"/><path d="M-24 14Q-18 9 -11 10M10 10Q18 9 22 14" fill="none" stroke="{TACHE[1]}" stroke-width="3.4"/>'
            + nose(-7, 6, 6.5, '#F58E74', ''))


def toque(s, cloth='#FFF9EC', dark='#D3C9DA', more=''):
    return s.shape('toque', 'M-27 -10L-29 -28Q-40 -36 -32 -46Q-26 -54 -15 -50Q-6 -58 6 -53Q16 -58 25 -50Q38 -51 39 -40Q39 -32 32 -28L31 -10Q2 -20 -27 -10Z', cloth, f'<path d="M16 -64Q32 -40 18 -4H50V-64Z" fill="{dark}"/>' + more)


def plain_toque(s):
    return toque(s) + '<path d="M-28 -22Q2 -32 31 -22" fill="none" stroke-width="3"/>'


def chilli_toque(s):
    return (toque(s, more='<path d="M-40 -26Q0 -36 40 -26V0H-40Z" fill="#6FC544"/>')
            + '<path d="M-18 -38C-8 -50 8 -50 20 -40Q30 -34 34 -42Q36 -26 20 -25Q4 -24 -4 -32Q-12 -36 -18 -32Z" fill="#E4483C" stroke-width="3"/><path d="M-18 -35L-26 -39" stroke="#3F8A3A" stroke-width="5"/>')


def steel_toque(s):
    return (toque(s, '#B4C0D0', '#8390A6', '<path d="M-40 -26Q0 -36 40 -26V-20Q0 -30 -40 -20Z" fill="#67748A"/><path d="M-22 -38Q-20 -46 -12 -44" stroke="#FFF" stroke-width="5" fill="none"/>')
            + '<path d="M-20 -16h.1M-4 -19h.1M12 -18.5h.1M25 -16h.1" stroke-width="4.5"/>')


def muffin(s):
    """It rose."""
    return (s.shape('cup', 'M-26 -9L-33 -32H38L31 -9Q2 -20 -26 -9Z', '#FFC83D', '<path d="M-22 -40L-16 0M-9 -40L-6 0M5 -40L4 0M19 -40L14 0M32 -40L25 0" stroke="#DA7C2B" stroke-width="4"/>')
            + s.shape('dough', 'M-36 -28Q-48 -38 -36 -45Q-30 -56 -16 -53Q-4 -59 10 -54Q26 -57 34 -46Q50 -40 40 -28Q30 -22 22 -29Q12 -22 3 -29Q-8 -22 -16 -29Q-26 -22 -36 -28Z', '#F25FA6', '<path d="M18 -64Q36 -40 22 -10H60V-64Z" fill="#C03E86"/><path d="M-28 -40Q-24 -48 -14 -48" stroke="#FFC0DC" stroke-width="4.5" fill="none"/>')
            + '<path d="M-6 -38l5 2M14 -44l2 5M22 -34l5 -1M-22 -33l4 1" stroke="#FFF1A8" stroke-width="3.4"/>')


HATS = {1: plain_toque, 2: chilli_toque, 3: steel_toque, 4: muffin}


# What burns

def sauce(s, name, y, lit=.85):
    """A bottle of the cook's own, lying with its neck to the left."""
    return (flame(-43.5, y + 2, lit, -36)
            + s.shape(name, f'M-42 {y - 6}H-24Q-14 {y - 13} 0 {y - 13}H42Q48 {y - 13} 48 {y - 7}V{y + 7}Q48 {y + 13} 42 {y + 13}H0Q-14 {y + 13} -24 {y + 6}H-42Z', '#E4483C',
                      f'<path d="M-60 {y + 3}H60V{y + 20}H-60Z" fill="#A82A44"/><path d="M2 {y - 20}H32V{y + 20}H2Z" fill="#FFF4DC"/><path d="M-14 {y - 7}H-6" stroke="#FFB09C" stroke-width="4"/>')
            + f'<path d="M-42 {y - 7}V{y + 7}" stroke-width="9"/><path d="M-42 {y - 6}V{y + 6}" stroke="#FFF4DC" stroke-width="3"/>')


def bottle(s):
    return sauce(s, 'bottle', 4) + '<path d="M24 -6Q14 -2 13 10Q24 8 24 -6Z" fill="#F58A4B" stroke-width="2.4"/>'


def flambe(s):
    return (flame(-36, -2, 1) + flame(-2, -2, .9) + flame(-18, 0, 1.35) + tube('M6 8H62', '#6B4636', 6, 3.2)
            + s.shape('pan', 'M-52 -2H14L6 17H-43Z', '#5F6B82', '<path d="M-60 8H30V30H-60Z" fill="#434D66"/><path d="M-42 4H-26" stroke="#B4C0D0" stroke-width="4"/>'))


def battery(s):
    return (sauce(s, 'top', -18, .6) + sauce(s, 'bottom', 8, .6)
            + '<path d="M-4 -34V24M36 -34V24" stroke-width="13"/><path d="M-4 -33V23M36 -33V23" stroke="#B4C0D0" stroke-width="6"/><path d="M-4 -26h.1M-4 16h.1M36 -26h.1M36 16h.1" stroke-width="4"/>')


def cake(s):
    """Blow out the candle if you can."""
    icing = lambda x, y, h: f'<path d="M{x} {y}V{y + h}Q{x + 6} {y + h + 7} {x + 10} {y + h - 2}V{y}Z" fill="#FFF9EC" stroke="none"/>'
    return move(9, 0, flame(-50, -4, .85, -46) + '<path d="M-46 -5H-32" stroke-width="12"/><path d="M-46 -5H-34" stroke="#9BE8FF" stroke-width="5"/>'
            + s.shape('top', 'M-32 -18H-12V8H-32Z', '#FFB8DA', '<path d="M-40 0H0V20H-40Z" fill="#E07AA8"/><path d="M-32 -20H-26V20H-32Z" fill="#FFF9EC"/>')
            + s.shape('middle', 'M-12 -28H14V18H-12Z', '#C77B4A', '<path d="M-20 3H20V30H-20Z" fill="#9A5734"/><path d="M-12 -30H-5Q-1 -22 -5 -16Q0 -8 -5 -2Q-1 8 -5 20H-12Z" fill="#FFF9EC"/>')
            + s.shape('base', 'M14 -38H42V22H14Z', '#FFB8DA', '<path d="M0 6H50V40H0Z" fill="#E07AA8"/><path d="M14 -40H22Q26 -32 22 -26Q27 -18 22 -10Q26 -2 22 4Q26 12 22 26H14Z" fill="#FFF9EC"/>')
            + '<path d="M33 -27h.1M33 -11h.1M4 -16h.1M4 -2h.1" stroke="#E4404E" stroke-width="7"/>'
                + '<path d="M46 -42V22" stroke-width="12"/><path d="M46 -42V22" stroke="#FFF1A8" stroke-width="5"/>')


TOOLS = {1: (bottle, '-56 -2'), 2: (flambe, '-50 -10'), 3: (battery, '-56 -8'), 4: (cake, '-58 -8')}
