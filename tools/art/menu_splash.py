"""The first picture of the game: the squad looks out of its backpack, the Sleepless come over the hills."""
from fighters_boy import head as boy
from fighters_marine import gull
from fighters_snake import skull as snake
from icons import Picture, stroke
from kit import INK, move, tube
from menu_logo import logo
from ui import block, rays, seam, tone

LINE = 18


def draw():
    splash()
    app_icon()


def splash():
    s = Picture('0 0 1440 2960')
    sky(s)
    s.add(move(720, 640, '%LOGO%', .86))
    s.add(walkers(s))
    s.add(tone('M0 1960Q380 1800 760 1930T1440 1860V2960H0Z', '#4E8A4A') + tone('M0 2330Q420 2200 860 2300T1440 2270V2960H0Z', '#3B6F45'))
    backpack(s)
    letters = Picture()
    logo(letters)
    s.defs += letters.defs
    s.body = [b.replace('%LOGO%', ''.join(letters.body)) for b in s.body]
    s.save('menu/splash')


def sky(s):
    s.defs.append('<linearGradient id="dusk" x1="0" y1="0" x2="0" y2="1"><stop offset="0" stop-color="#2C2060"/><stop offset=".3" stop-color="#6A469E"/>'
                  '<stop offset=".5" stop-color="#E0709A"/><stop offset=".66" stop-color="#FFC070"/></linearGradient>')
    s.add('<path d="M0 0H1440V2960H0Z" fill="url(#dusk)"/>' + rays(720, 1700, 2200, '#FFE9B0', .12, 14, .1)
          + stroke('M120 150v.1M330 90v.1M560 190v.1M900 110v.1M70 420v.1M1370 560v.1M1340 900v.1M110 980v.1M230 1180v.1M1200 1130v.1', '#FFF3C8', 13,
                   ' stroke-linecap="round"')
          + tone('M1180 90A110 110 0 1 0 1310 250A130 130 0 0 1 1180 90Z', '#FFF1B8'))


def walkers(s):
    """Only shapes and eyes: who comes there?"""
    colour = '#6B4488'
    one = (f'<g fill="{colour}" stroke="{colour}" stroke-linecap="round"><circle r="54"/><path d="M-48 -20C-40 -74 20 -74 46 -20M-30 -46Q-74 -54 -92 2" stroke-width="24"/><circle cx="-92" cy="12" r="13"/>'
           '<path d="M-38 40H38L46 150H-46ZM-24 150V180M26 150V180" stroke-width="22"/><path d="M8 74L94 68" stroke-width="28"/></g>'
           '<path d="M4 -2h.1M38 -2h.1" stroke="#FFE98A" stroke-width="25" stroke-linecap="round"/>' + stroke('M-12 -12H54', colour, 14))

    s.defs.append(f'<g id="walker">{one}</g>')

    def walker(x, y, scale):
        return f'<use href="#walker" transform="translate({x} {y}) scale({scale if x < 720 else -scale} {scale})"/>'
    return (tone('M0 1690Q300 1560 640 1650T1440 1600V2300H0Z', colour) + walker(320, 1440, .8) + walker(1160, 1480, .76) + walker(130, 1430, 1.12)
            + walker(1318, 1400, 1.16))


def backpack(s):
    pen = f'stroke="{INK}" stroke-width="{LINE}" stroke-linejoin="round" stroke-linecap="round"'
    leather = '#E8785A', '#B84A48'
    s.add('<ellipse cx="720" cy="2740" rx="620" ry="80" fill="#2C5238"/>')
    s.add(f'<g {pen}>' + tube('M270 2010C70 2060 90 2480 260 2600M1170 2010C1370 2060 1350 2480 1180 2600', '#A8553C', 44, 16)
          + '<path d="M262 1960Q240 1760 420 1750H1020Q1200 1760 1178 1960Z" fill="#46315A"/></g>')
    s.add(f'<g stroke="{INK}" stroke-width="3.6" stroke-linejoin="round" stroke-linecap="round">' + move(438, 2098, gull(1), 5)
          + move(940, 1800, snake(s), 5, 4) + move(500, 1790, boy(s, 1), 5.9, -5) + '</g>')
    s.add(f'<g {pen}>' + s.solid('M262 1930Q720 2010 1178 1930Q1206 1930 1212 1970Q1270 2300 1226 2640Q1210 2750 1080 2750H360Q230 2750 214 2640Q170 2300 228 1970Q234 1930 262 1930Z', leather, '', (-46, -26))
          + s.solid('M340 2290H1100L1110 2580Q1110 2670 1030 2670H410Q330 2670 330 2580Z', leather, '', (-30, -20))
          + s.solid('M310 2230H1130Q1150 2230 1150 2260Q1130 2470 720 2470T290 2260Q290 2230 310 2230Z', ('#FFC83D', '#F2962E'), '', (-20, -26))
          + '<path d="M660 2390H780V2520Q780 2550 750 2550H690Q660 2550 660 2520Z" fill="#FFF4DC"/>' + paw(340, 1950, '#FCD0A6') + paw(640, 1976, '#FCD0A6')
          + paw(1090, 1956, '#5CC24E') + '</g>')
    s.add(seam('M290 2030Q720 2100 1150 2030M350 2270Q420 2420 720 2425T1090 2270M385 2520V2570Q385 2620 435 2620H1005Q1055 2620 1055 2570V2520', '#FFE0B0', 9,
               28) + stroke('M720 2440V2490', INK, 22, ' stroke-linecap="round"'))


def paw(x, y, colour):
    """Fingers over the edge."""
    return f'<path d="M{x - 58} {y - 10}Q{x - 58} {y - 52} {x} {y - 52}T{x + 58} {y - 10}V{y + 14}a19 19 0 0 1 -38.600 0a19 19 0 0 1 -38.600 0a19 19 0 0 1 -38.600 0Z" fill="{colour}"/>' + stroke(f'M{x - 19.4} {y + 14}V{y - 14}M{x + 19.4} {y + 14}V{y - 14}', INK, 12)


def app_icon():
    s = Picture('0 0 512 512')
    s.defs.append(f'<clipPath id="tile"><path d="{block(0, 0, 512, 512, 112)}"/></clipPath>')
    s.add('<g clip-path="url(#tile)"><path d="M0 0H512V512H0Z" fill="#F2705E"/>' + rays(256, 300, 520, '#FFA34E', 1, 9, .1)
          + '<circle cx="256" cy="280" r="206" fill="#FFD75E"/>'
          + f'<g stroke="{INK}" stroke-width="3.6" stroke-linejoin="round" stroke-linecap="round">' + move(238, 306, boy(s, 1), 5.7, -5) + '</g>'
          + f'<path d="M-20 452Q256 500 532 452V540H-20Z" fill="#E8785A" stroke="{INK}" stroke-width="20"/>' + seam('M0 490Q256 536 512 490', '#FFE0B0', 9, 26)
          + '</g>')
    s.save('ui/app-icon')
