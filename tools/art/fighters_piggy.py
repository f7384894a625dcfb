"""Mine: a piggy bank that digs for its own filling."""
from fighters import Fighter, eyes
from kit import tube

PINK = ('#FFA3BC', '#E0708F', '#FFD6E0')
GOLD = ('#FFD23F', '#E0902C', '#FFF3A8')
SPARK = 'l4 -12l4 12l12 4l-12 4l-4 12l-4 -12l-12 -4Z'


def draw():
    for tier in 1, 2, 3, 4:
        piggy(tier)


def piggy(tier):
    s = Fighter('2x1', tier)
    skin = GOLD if tier == 4 else PINK
    light, dark, gleam = skin
    s.part('prop', '74 -36', SAVINGS[tier](s))
    s.part('tail', '132 0', tube('M128 4Q142 3 141 -7T131 -9Q129 2 145 -1', light, 4, 3))
    s.part('body', '64 46',
           s.shape('belly', 'M62 -40C106 -40 136 -22 136 4C136 22 126 32 116 37V46H92V41H42V46H18V34C0 26 -6 14 -6 0C-6 -24 24 -40 62 -40Z', light,
                   f'<path d="M120 -50Q132 20 -10 30V60H150V-50Z" fill="{dark}"/><path d="M84 -31Q106 -27 115 -14" stroke="{gleam}" stroke-width="6" fill="none"/>' + FLANKS[tier])
           + DETAILS[tier], counter='30 20')
    s.part('head', '10 10', HEADS[tier](s, skin))
    s.part('shine', '60 0', f'<path d="M96 -50{SPARK}M114 8{SPARK}M-42 -48{SPARK}" fill="#FFF7B8" stroke-width="3"/>', hidden=1)
    s.save('Mine')


# What comes in at the top

def coin(x, y, r=13):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="#FFC83D"/><path d="M{x - 6} {y - 2}Q{x - 5} {y - 7} {x} {y - 7}" stroke="#FFF1A8" stroke-width="3.5" fill="none"/>'


def coin_and_pickaxe(s):
    return (tube('M112 -20L124 -46', '#B5713F', 5, 3.2) + s.shape('pick', 'M98 -50Q122 -66 146 -36Q132 -44 124 -42Q110 -50 98 -50Z', '#B4C0D0', '<path d="M124 -70H150V-30H120Z" fill="#8390A6"/>') + coin(72, -45))


def notes(s):
    return ('<path d="M52 -30L48 -58L66 -62L72 -32ZM70 -32L74 -60L94 -56L88 -30Z" fill="#7BCB6A"/><path d="M58 -48h.1M82 -46h.1" stroke="#D8F5C0" stroke-width="8"/>')


def wings(s):
    """So much for what will happen when pigs fly."""
    wing = 'M66 -18C56 -40 66 -62 92 -63Q86 -56 90 -54Q104 -60 118 -56Q108 -50 108 -46Q118 -48 126 -42Q112 -32 100 -26Z'
    return f'<path d="{wing}" transform="translate(-26 2)" fill="#D9D3E8"/>'


SAVINGS = {1: lambda s: coin(76, -44), 2: coin_and_pickaxe, 3: notes, 4: wings}
FLANKS = {
    1: '', 2: '',
    3: '<path d="M52 -50H114V60H52Z" fill="#8C99AC"/><path d="M96 -50H114V60H52V32Q90 26 96 -50Z" fill="#67748A"/>',
    4: '',
}
DETAILS = {
    1: '<path d="M68 2L88 -8M74 -12L82 6" stroke-width="15"/><path d="M68 2L88 -8M74 -12L82 6" stroke="#FFE6C2" stroke-width="8.5"/>',
    2: '<path d="M80 -13C70 -22 58 -8 80 8C102 -8 90 -22 80 -13Z" fill="#F2577A" stroke-width="3"/>',
    3: '<path d="M52 -39V41M114 -28V37" stroke-width="3"/><circle cx="83" cy="2" r="21" fill="#C7D2DF"/><path d="M83 -11V15M70 2H96" stroke-width="10"/><path d="M83 -11V15M70 2H96" stroke="#FFC83D" stroke-width="4"/><circle cx="83" cy="2" r="6" fill="#FFC83D" stroke-width="3"/>',
    4: '<path d="M66 -18C56 -40 66 -62 92 -63Q86 -56 90 -54Q104 -60 118 -56Q108 -50 108 -46Q118 -48 126 -42Q112 -14 86 -12Q72 -10 66 -18Z" fill="#FFF"/><path d="M76 -22Q80 -38 94 -44M88 -20Q96 -30 110 -34" fill="none" stroke="#B9AED6" stroke-width="3.4"/>',
}


# Head

def snout(s, skin):
    light, dark, _ = skin
    return (f'<path d="M-30 -20Q-46 -30 -43 -45Q-26 -46 -16 -32ZM12 -32Q20 -47 38 -45Q41 -30 28 -18Z" fill="{dark}"/>'
            + s.shape('face', 'M-44 6C-45 -22 -26 -36 -2 -36S42 -22 41 6C40 30 20 40 -2 40S-43 30 -44 6Z', light, f'<path d="M28 -44Q46 14 -10 46H50V-44Z" fill="{dark}"/>')
            + eyes(-24, 8, -10, 9.5, 'merry', (light, dark))
            + '<path d="M0 30Q16 30 20 16" fill="none" stroke-width="3"/>'
            + s.shape('snout', 'M-13 1C2 1 8 8 8 16S0 31 -14 31S-35 24 -35 16S-27 1 -13 1Z', PINK[2], f'<path d="M-40 20Q-10 30 10 10V38H-40Z" fill="{PINK[0]}"/>')
            + '<path d="M-21 13v5M-8 13v5" stroke-width="5.5"/>')


def light_at(x, y, rim='#C7D2DF'):
    return f'<circle cx="{x}" cy="{y}" r="11.5" fill="{rim}"/><circle cx="{x}" cy="{y}" r="6" fill="#FFF8C8" stroke-width="3"/>'


def lamp(s, skin):
    return snout(s, skin) + '<path d="M-37 -23Q0 -42 37 -21" fill="none" stroke-width="11"/><path d="M-37 -23Q0 -42 37 -21" fill="none" stroke="#5A4A9A" stroke-width="5"/>' + light_at(-9, -35)


def helmet(s, skin, shell, dark, gleam, rim='#C7D2DF'):
    return (snout(s, skin)
            + s.shape('helmet', 'M-30 -26C-30 -50 -18 -60 0 -60S32 -50 32 -24Q0 -38 -30 -26Z', shell, f'<path d="M12 -66Q32 -44 20 -10H50V-66Z" fill="{dark}"/><path d="M12 -54Q20 -50 23 -42" stroke="{gleam}" stroke-width="4.5" fill="none"/>')
            + f'<path d="M-40 -21Q-2 -40 40 -19" fill="none" stroke-width="11.5"/><path d="M-40 -21Q-2 -40 40 -19" fill="none" stroke="{shell}" stroke-width="5"/>' + light_at(-10, -43, rim))


def goggles(s, skin):
    return (snout(s, skin)
            + s.shape('cap', 'M-34 -22C-34 -48 -20 -56 -1 -56S36 -48 36 -20Q0 -36 -34 -22Z', '#B5713F', '<path d="M12 -66Q34 -44 22 -10H50V-66Z" fill="#83502F"/>')
            + '<path d="M-36 -24Q0 -42 38 -22" fill="none" stroke-width="9"/><path d="M-36 -24Q0 -42 38 -22" fill="none" stroke="#4A3550" stroke-width="3"/>' + light_at(-20, -36, '#FFF') + light_at(4, -40, '#FFF'))


HEADS = {
    1: lamp,
    2: lambda s, skin: helmet(s, skin, '#FFC83D', '#DA7C2B', '#FFF1A8'),
    3: lambda s, skin: helmet(s, skin, '#35B8A6', '#23847E', '#B8F4E6', '#FFC83D'),
    4: goggles,
}
