"""Pictures of the camp and its menus: tabs, tent and fire, gifts and chests, backgrounds, dungeon banners."""
from icons import BLUE, CORAL, GOLD, IRON, LEAF, ORANGE, PINK, RED, STAR, STEEL, VIOLET, WOOD, Picture, backpack, cord, put, small_coin, stroke
from icons_menu import cart
from icons_perks import stall
from kit import INK, move, tube
from ui import PAPER, Piece, block, seam, tone


def draw():
    for tab, paint in (('camp', tent_icon), ('squad', backpack), ('shop', stall), ('talents', tree)):
        picture('tab-' + tab, '-50 -50 100 100', paint, 5.5)
    tent()
    campfire()
    gifts()
    chests()
    backgrounds()
    banners()
    roots()
    results()
    awning()
    shelf()


def picture(name, box, paint, line):
    s = Picture(box)
    s.add(f'<g stroke="{INK}" stroke-width="{line}" stroke-linejoin="round" stroke-linecap="round">{paint(s)}</g>')
    s.save('menu/' + name)


def tent_icon(s):
    return ('<path d="M0 -36V-47M0 -46L18 -40L0 -34" fill="#F2505E"/>'
            + s.solid('M0 -36Q16 2 44 38H-44Q-16 2 0 -36Z', GOLD, stroke('M-10 -8Q-18 10 -30 24', GOLD[2], 5), (-14, 0))
            + '<path d="M0 -8Q-4 18 -17 38H17Q4 18 0 -8Z" fill="#5B2350"/>')


def tree(s):
    fruit = 'M-16 -10h.1M8 -22h.1M16 -2h.1'
    return ('<path d="M-7 6H7V30L16 42H-16L-7 30Z" fill="#A8653C"/>'
            + s.solid('M-26 14C-48 12 -48 -14 -30 -18C-30 -44 6 -52 16 -34C38 -36 50 -10 34 2C32 16 14 18 6 10C-2 20 -18 22 -26 14Z', ('#6FC04C', '#3F9445'),
                      '', (-7, -7))
            + stroke(fruit, INK, 13) + stroke(fruit, GOLD[0], 6.5))


def tent():
    def paint(s):
        return (s.solid('M0 -120Q40 -20 110 40H-110Q-40 -20 0 -120Z', BLUE, stroke('M-14 -80Q-30 -30 -64 10', BLUE[2], 9), (-34, 0))
                + '<path d="M0 -60Q-8 0 -40 40H40Q8 0 0 -60Z" fill="#33205A"/><path d="M0 -120V-160M0 -158L38 -146L0 -130" fill="#FFC83D"/>')
    picture('tent', '-140 -180 280 240', paint, 6)


def campfire():
    """The flame is a part of its own, so that it can flicker."""
    s = Picture('-60 -90 120 120')
    s.add('<ellipse cy="2" rx="56" ry="22" fill="#FFE27A" opacity=".45"/>')
    s.part('logs', '0 6', '<g stroke-width="4.5">' + tube('M-30 10L26 -2M30 10L-26 -2', '#B5713F', 8, 4) + '</g>')
    s.part('flame', '0 4', '<path d="M2 -72C22 -48 36 -32 30 -12C26 2 12 6 0 6S-26 2 -30 -12C-32 -28 -20 -34 -16 -48Q-6 -44 -6 -34Q6 -46 2 -72Z" fill="#F2705E" stroke-width="4.5"/>'
           '<path d="M2 -44C12 -30 18 -22 15 -10C12 -1 6 0 0 0S-13 -2 -15 -10C-16 -18 -8 -22 -6 -28Q0 -24 2 -44Z" fill="#FFD75E" stroke="none"/>')
    s.save('menu/campfire')


def gifts():
    for name, box, band in (('red', CORAL, GOLD), ('blue', BLUE, PINK), ('violet', VIOLET, LEAF)):
        picture(f'parcel-{name}', '-90 -122 180 214', lambda s: parcel(s, box, band), 8)
    for name, opened in (('gift-blue', False), ('gift-blue-open', True)):
        picture(name, '-112 -150 224 250', lambda s: gift(s, BLUE, PINK, opened), 8)


def parcel(s, box, band):
    """A gift with a paper label, on which the game shows what it holds."""
    bow = f'<path d="M-4 -80C-18 -122 -66 -122 -56 -96Q-48 -76 -4 -80ZM4 -80C18 -122 66 -122 56 -96Q48 -76 4 -80Z" fill="{band[0]}"/><circle cy="-84" r="11" fill="{band[0]}"/>'
    return (s.solid('M-60 -80H60Q84 -80 84 -56V62Q84 86 60 86H-60Q-84 86 -84 62V-56Q-84 -80 -60 -80Z', box, '', (-6, -10))
            + '<rect x="-66" y="-62" width="132" height="126" rx="14" fill="#FFF4DC" stroke="none"/>' + bow)


def gift(s, box, band, opened):
    bow = f'<path d="M-4 -46C-20 -96 -72 -96 -60 -64Q-52 -42 -4 -46ZM4 -46C20 -96 72 -96 60 -64Q52 -42 4 -46Z" fill="{band[0]}"/><circle cy="-50" r="11" fill="{band[0]}"/>'
    lid = s.solid('M-82 -44H82V-8H-82Z', box, tone('M-18 -60H18V0H-18Z', band[2]), (-10, -8)) + bow
    return (s.solid('M-70 -10H70V78Q70 90 58 90H-58Q-70 90 -70 78Z', box, tone('M-18 -20H18V100H-18Z', band[0]) + tone('M-80 -20H80V2H-80Z', box[1]), (-14, -4))
            + (f'<path d="M-62 -10H62V4H-62Z" fill="#FFF6C8" stroke="none"/>' + move(20, -40, lid, .96, 16) if opened else lid))


def chests():
    for name, body, metal, opened in (('wood', WOOD, STEEL, False), ('wood-open', WOOD, STEEL, True), ('gold-open', GOLD, RED, True)):
        picture('chest-' + name, '-140 -130 280 250', lambda s: chest(s, body, metal, opened), 9)


def chest(s, body, metal, opened):
    bands = f'M-84 -140H-58V130H-84ZM58 -140H84V130H58Z'
    box = s.solid('M-112 -6H112V84Q112 104 92 104H-92Q-112 104 -112 84Z', body, tone(bands, metal[0])
                  + tone('M-130 -10H130V8H-130Z', body[1]), (-16, -12)) + stroke('M-84 -6V102M-58 -6V102M58 -6V102M84 -6V102', INK, 6)
    lock = s.solid('M-26 -18H26V22Q26 42 0 42T-26 22Z', metal, '', (-7, -5)) + stroke('M0 4V16', INK, 13)
    if opened:
        lid = s.solid('M-112 -52C-108 -104 -92 -120 -60 -120H60C92 -120 108 -104 112 -52Z', body, tone(bands, metal[0])
                      + tone('M-130 -78H130V-40H-130Z', '#5B2350'), (0, 8))
        goods = ''.join(small_coin(x, y, .62) for x, y in ((-70, -16), (-34, -30), (6, -26), (44, -32), (78, -14))) + put(-4, -44,
                f'<path d="M-22 -38H22L43 -11L0 41L-43 -11Z" fill="{PINK[0]}"/>' + stroke('M-40 -11H40', INK, 3), .7, -8)
        return lid + goods + box + lock
    lid = s.solid('M-112 0V-20C-110 -74 -92 -96 -60 -96H60C92 -96 110 -74 112 -20V0Z', body, tone(bands, metal[0])
                  + stroke('M-50 -80H36', body[2], 8), (-14, -6)) + stroke('M-84 -88V-4M-58 -94V-4M58 -94V-4M84 -88V-4', INK, 6)
    return box + lid + lock


def backgrounds():
    """Cloth behind the other sections: quilted, quiet, darker than everything on it."""
    def cloth(name, ground, light, dark, sign):
        s = Picture('0 0 1440 2960')
        s.defs.append(f'<path id="sign" d="{sign}"/>')
        lines = ''.join(f'M{x} 0L{x + 1480} 2960M{x} 2960L{x + 1480} 0' for x in range(-1480, 1440, 360))
        signs = ''.join(f'<use href="#sign" x="{x}" y="{y}"/>' for row, y in enumerate(range(0, 2961, 360)) for x in range(180 * (row % 2), 1441, 360))
        s.add(tone('M0 0H1440V2960H0Z', ground) + seam(lines, dark, 7, 22) + f'<g fill="{light}">{signs}</g>')
        s.save('menu/' + name)
    cloth('back-shop', '#46315A', '#553E6C', '#382549', 'M-34 -18Q-34 -36 0 -36T34 -18V30Q34 38 26 38H-26Q-34 38 -34 30Z')
    cloth('back-squad', '#3D5A80', '#4B6C96', '#2F4868', 'M0 -42L12 -14L42 -12L19 8L26 38L0 22L-26 38L-19 8L-42 -12L-12 -14Z')
    cloth('back-pass', '#5A2E58', '#6E3D6A', '#452145', 'M0 -42L34 -30V0Q34 26 0 42Q-34 26 -34 0V-30Z')
    cloth('back-talents', '#35624A', '#427658', '#284D39', 'M0 40C-40 20 -40 -20 0 -44C40 -20 40 20 0 40Z')


def banners():
    """Tiles of the dungeons and what stands behind their windows; the left half stays quiet for words."""
    for name, wall, brick, floor, light, paint in (
            ('hell', '#8C3A44', '#A34B4C', '#4A1F33', '#FF9A5C', boiler),
            ('sewage', '#3B6B5C', '#4B7F6A', '#23453F', '#A6E04A', sewer),
            ('attic', '#5A4880', '#6B5892', '#33264D', '#FFE9A0', attic),
            ('mine', '#6A5078', '#7C618A', '#3B2A4C', '#FFC83D', mine)):
        s = Picture('0 0 1240 420')
        s.defs.append(f'<clipPath id="tile"><path d="{block(0, 0, 1240, 420, 28)}"/></clipPath>')
        s.add('<g clip-path="url(#tile)">' + tone('M0 0H1240V420H0Z', wall) + bricks(brick)
              + ''.join(f'<circle cx="920" cy="220" r="{r}" fill="{light}" opacity=".13"/>' for r in (330, 250, 180))
              + tone('M0 346Q300 326 620 346T1240 342V420H0Z', floor)
              + f'<g stroke="{INK}" stroke-width="9" stroke-linejoin="round" stroke-linecap="round">{paint(s)}</g></g>')
        s.save('menu/banner-' + name)


def mine(s):
    """A way into the hill, and what came out of it."""
    def crystal(x, y, scale, tones):
        return move(x, y, s.solid('M-26 0L-34 -70L0 -120L34 -70L26 0Z', tones, stroke('M-14 -14L-18 -62L0 -92', tones[2], 9), (-14, 0)), scale)
    props = 'M1006 372V110M1196 372V110M980 104H1222'
    return ('<path d="M1016 372V140H1186V372Z" fill="#2A1A3A"/>' + cord(props, WOOD[0], 26, 9) + stroke('M1072 262v.1M1124 262v.1', '#FFE98A', 26)
            + cord('M600 384H1240', IRON[0], 8, 7) + put(820, 270, cart(s), 2.5, 0, 9)
            + crystal(640, 380, .9, PINK) + crystal(690, 386, .6, BLUE) + crystal(970, 384, .6, LEAF))


def bricks(colour):
    """Here and there a brick shows through the plaster."""
    return tone(''.join(block(x, y, 96, 42, 10) for x,
                        y in ((60, 60), (168, 60), (114, 112), (430, 30), (484, 82), (376, 82), (300, 230), (408, 230), (354, 282), (90, 250), (640, 180),
                              (1120, 60), (1066, 112), (1174, 112), (1130, 260))), colour)


def boiler(s):
    return (cord('M1240 60H1130Q1090 60 1090 100V180M700 -20V110Q700 150 740 150H800', IRON[0], 30, 9) + stroke('M1060 150H1120M676 60H724', INK, 40)
            + stroke('M1062 150H1118M678 60H722', IRON[2], 22)
            + s.solid('M810 96H1060Q1096 96 1096 132V392H774V132Q774 96 810 96Z', ('#C4524E', '#8C3046'),
                      stroke('M806 170V146Q806 124 828 124H860', '#F29A80', 12), (-22, -14))
            + '<path d="M836 372V270Q836 184 935 184T1034 270V372Z" fill="#33205A"/><path d="M858 368Q842 304 880 280Q884 304 898 304Q900 252 938 226Q936 274 964 294Q972 276 972 264Q1018 304 1010 368Z" fill="#FF9A3C" stroke="none"/>'
            '<path d="M892 368Q886 330 918 306Q924 330 940 330Q966 340 962 368Z" fill="#FFE27A" stroke="none"/>' + stroke('M824 372H1046', INK, 16)
            + stroke('M902 318v.1M966 318v.1', INK, 17) + '<circle cx="1000" cy="142" r="24" fill="#FFF9EC"/>' + stroke('M1000 142L1010 130', RED[0], 7)
            + s.solid('M640 400Q640 362 676 366Q690 336 720 352Q752 340 764 372Q790 380 786 400Z', ('#4B4470', '#2F2850'), '', (-6, -8)))


def sewer(s):
    return (cord('M700 -20V70Q700 106 664 106H620', '#7FA08E', 34, 9) + stroke('M624 78V134', INK, 26) + stroke('M624 82V130', '#C2DCC8', 10)
            + '<path d="M612 170C626 190 634 202 634 214a22 22 0 0 1 -44 0C590 202 598 190 612 170Z" fill="#A6E04A"/>'
            + s.solid('M756 372V236A164 164 0 0 1 1084 236V372Z', ('#8FB09C', '#5F8474'), stroke('M790 236A130 130 0 0 1 850 136', '#D2E8D6', 12), (-16, -12))
            + '<path d="M806 372V240A114 114 0 0 1 1034 240V372Z" fill="#1F3B3A"/>'
            + stroke('M884 236v.1M960 236v.1', '#FFE98A', 46) + stroke('M888 242v.1M964 242v.1', INK, 17) + stroke('M862 212H984', '#1F3B3A', 16)
            + s.solid('M700 352Q760 322 830 334Q900 304 980 326Q1060 312 1120 346Q1190 360 1196 396H640Q650 356 700 352Z', ('#A6E04A', '#5FA030'),
                      stroke('M720 366H780M1010 346H1060', '#E2FAA0', 11), (0, -16))
            + '<circle cx="1130" cy="306" r="16" fill="#A6E04A"/><circle cx="1164" cy="266" r="9" fill="#A6E04A"/><circle cx="740" cy="312" r="11" fill="#A6E04A"/>')


def attic(s):
    return (tone('M850 130L560 420H1180L1000 130Z', '#FFE9A0', .2).replace('/>', ' stroke="none"/>')
            + s.solid('M700 -20L1250 300V240L790 -20Z', WOOD, '', (0, -12))
            + '<circle cx="926" cy="150" r="94" fill="#FFE9A0"/><path d="M926 56V244M832 150H1020" fill="none"/>'
            + move(770, 296, chest(s, WOOD, STEEL, False), .86) + move(1110, 312, gift(s, VIOLET, LEAF, False), .8)
            + f'<path d="{STAR}" transform="translate(962 366) scale(.7)" fill="{RED[0]}" stroke-width="13"/>'
            + stroke('M0 0L120 90M0 60Q50 50 60 0M0 120Q100 100 120 0', '#8873BE', 6))


def roots():
    """The foot of the talent tree: the lines of both tracks grow out of it."""
    s = Picture('0 0 1440 360')
    s.add(f'<g stroke="{INK}" stroke-width="9" stroke-linejoin="round" stroke-linecap="round">'
          + s.solid('M312 -20Q330 170 560 230Q600 250 590 300Q570 330 470 345H970Q870 330 850 300Q840 250 880 230Q1110 170 1128 -20H1072Q1060 110 860 140Q760 156 720 176Q680 156 580 140Q380 110 368 -20Z', WOOD,
                    stroke('M660 210V270M720 230V300M780 206V256', WOOD[1], 9) + stroke('M352 50Q390 130 500 172', WOOD[2], 11), (-14, -10)) + '</g>'
          + tone('M0 330Q360 296 720 326T1440 320V360H0Z', '#284D39'))
    s.save('menu/talent-roots')


def results():
    """Above the list of rewards."""
    def win(s):
        return (cord('M-40 0C-110 10 -120 -90 -60 -92M40 0C110 10 120 -90 60 -92', GOLD[1], 14, 9) + s.solid('M-16 20H16V70H-16Z', GOLD, '', (-8, 0))
                + s.solid('M-76 -120H76V-60C76 20 40 44 0 44S-76 20 -76 -60Z', GOLD, stroke('M-52 -96V-50Q-50 -20 -34 -2', GOLD[2], 13), (-20, -6))
                + s.solid('M-52 66H52Q62 66 62 76V106H-62V76Q-62 66 -52 66Z', WOOD, '', (-12, -10))
                + f'<path d="{STAR}" transform="translate(0 -48)" fill="#FFF" stroke-width="9"/>'
                + ''.join(f'<path d="M-7 -10H7V10H-7Z" transform="translate({x} {y}) rotate({a})" fill="{c}" stroke="none"/>' for x, y, a, c in
                          ((-140, -90, 20, RED[0]), (-120, 30, 60, BLUE[0]), (140, -110, 40, LEAF[0]), (128, 20, 10, PINK[0]), (-96, -136, 70, GOLD[0]),
                           (102, -146, 25, VIOLET[0]), (-150, -20, 0, LEAF[0]), (154, -40, 75, ORANGE[0]))))

    def lose(s):
        cap = s.solid('M-96 -34C-92 -150 44 -156 92 -84Q126 -40 122 10Q112 22 100 12Q90 -28 62 -30Q-20 -66 -96 -34Z', BLUE,
                      stroke('M-52 -82h.1M-4 -112h.1M44 -92h.1M-6 -70h.1M88 -46h.1', GOLD[2], 17), (-10, -10))
        return (s.solid('M0 -100A104 104 0 0 1 0 108A104 104 0 0 1 0 -100Z', ('#FFE9A0', '#E8B85A'),
                        tone('M-60 50a14 14 0 1 0 .1 0ZM40 66a10 10 0 1 0 .1 0Z', '#E8B85A', .6), (-14, -10))
                + stroke('M-56 2Q-38 18 -20 2M16 2Q34 18 52 2', INK, 10) + '<ellipse cx="0" cy="50" rx="18" ry="14" fill="#5B2350"/>' + cap
                + s.solid('M-104 -40Q-14 -84 76 -36Q88 -28 82 -14T62 -8Q-14 -46 -90 -12Q-102 -10 -108 -22T-104 -40Z', VIOLET, '', (0, -9))
                + f'<path d="{STAR}" transform="translate(114 18) scale(.62)" fill="{GOLD[0]}" stroke-width="14"/>')
    picture('result-win', '-170 -170 340 300', win, 9)
    picture('result-lose', '-170 -170 340 300', lose, 9)


def awning():
    """The roof of the shop's stall, hanging over what is scrolled below it."""
    s = Piece(1440, 250, '0 40 0 110')
    edge = ''.join('a60 62 0 0 1 -120 0' for _ in range(12))
    cloth = f'M-12 -12H1452V170H1440{edge}H-12Z'
    stripes = ''.join(f'M{x} -12H{x + 120}V250H{x}Z' for x in range(0, 1440, 240))
    s.inked(cloth, PAPER, tone(stripes, CORAL[0]) + tone('M-12 -12H1452V26H-12Z', INK, .16) + tone('M-12 150H1452V250H-12Z', INK, .12)
            + seam('M0 146H1440', '#FFF', 5, 16), 9)
    s.save('menu/shop-awning')


def shelf():
    """Goods stand on its upper edge."""
    s = Piece(600, 96, '80 50 80 40')
    s.inked('M44 48H92V64Q92 88 68 88T44 64ZM508 48H556V64Q556 88 532 88T508 64Z', IRON[1])
    s.inked(block(5, 5, 590, 58, 18), WOOD[1], tone(block(5, -11, 590, 58, 18), WOOD[0]) + tone('M0 0H600V16H0Z', WOOD[2], .7)
            + stroke('M60 30H150M220 36H300M380 28H470', WOOD[1], 5, ' stroke-linecap="round"'))
    s.save('menu/shop-shelf')
