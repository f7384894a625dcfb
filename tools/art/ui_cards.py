"""Cards and slots: battle shop, perks, collection, menu shop, offers, talents, battle pass."""
from icons import HEART, BOLT, DROP, FLAKE, star_path
from ui import *


def draw():
    for rarity, colour in RARITY.items():
        shop_card(rarity, colour)
        if rarity != 'Legendary':
            perk_card(rarity, colour)
    for kind, tones in DAMAGE.items():
        fighter_card(kind, tones)
        fighter_back(kind, tones)
        type_back(kind, tones)
    closed_card()
    for mode, tones in (('None', GREY), ('Free', LEAF), ('Ads', VIOLET), ('Exchange', BLUE), ('Fiat', GOLD)):
        product_card(mode, tones)
    offer_cards()
    slots()
    talents()
    battle_pass()
    shape_cells()


def rim(s, colour, inset=22, radius=46):
    """The rim takes the colour of the rarity; the game may set another one (currentColor)."""
    w, h = s.width, s.height
    s.add(f'<g id="rim" color="{colour}">'
          + s.flat(block(5, 5, w - 10, h - 10, radius), 'currentColor', tone(f'M0 {h - 22}H{w}V{h}H0Z', INK, .3)
                   + tone(f'M0 0H{w}V{inset - 7}H0Z', '#FFF', .3)) + '</g>'
          + stroke(block(5, 5, w - 10, h - 10, radius), INK, LINE))


def shop_card(rarity, colour):
    """Battle shop: picture above, price below."""
    s = Piece(400, 340)
    rim(s, colour)
    s.add(f'<g id="paper">{tone(block(22, 22, 356, 292, 32), PAPER)}{tone("M22 232H378V282Q378 314 346 314H54Q22 314 22 282Z", TAN)}{seam("M40 232H362", SEAM, 5, 14)}</g>')
    s.save('ui/shop-card-' + rarity)


def perk_card(rarity, colour):
    """One of three: icon on rays above, words on paper, stars below."""
    s = Piece(420, 560, '0 270 0 120')
    rim(s, colour)
    s.add(s.flat(block(24, 24, 372, 508, 32), PAPER, f'<g color="{colour}">' + tone('M0 0H420V250H0Z', 'currentColor', .3)
                 + rays(210, 140, 420, 'currentColor', .22, 12, .13) + '</g>'
                 + f'<circle cx="210" cy="140" r="92" fill="#FFF" opacity=".7"/>' + tone('M0 250H420V460H0Z', PAPER) + tone('M0 460H420V560H0Z', TAN))
          + seam('M40 250H380M40 460H380', SEAM, 5, 14))
    s.save('ui/perk-card-' + rarity)


SIGNS = {'None': (HEART, ''), 'Physical': (star_path(8, [44, 36], 22, 8), ''), 'Electric': (BOLT, ''), 'Frost': (FLAKE, 'line'), 'Poison': (DROP, '')}


def pattern(kind, places, colour, opacity):
    """The sign of a damage type strewn over a ground."""
    d, line = SIGNS[kind]
    paint = f'fill="none" stroke="{colour}" stroke-width="11" stroke-linecap="round"' if line else f'fill="{colour}"'
    return f'<g {paint} opacity="{opacity}">' + ''.join(f'<path d="{d}" transform="translate({x} {y}) rotate({a}) scale({k})"/>' for x, y, a,
                                                        k in places) + '</g>'


def fighter_card(kind, tones):
    """Collection: the fighter stands before the colour of its damage, name and progress below."""
    s = Piece(420, 540)
    face, shade, light = tones
    s.inked(block(5, 5, 410, 530, 46), shade, tone(block(5, -11, 410, 530, 46), face) + tone(block(24, 24, 372, 350, 30), light, .55)
            + pattern(kind, [(80, 90, -14, .8), (330, 80, 12, 1), (210, 60, 0, .6), (70, 240, 10, .9), (350, 230, -10, .8), (120, 340, 0, .6),
                             (310, 350, 14, .6)], shade, .22)
            + f'<ellipse cx="210" cy="340" rx="130" ry="26" fill="{shade}" opacity=".45"/>')
    s.add(tone(block(24, 386, 372, 122, 26), PAPER) + gleam('M28 62Q29 30 62 28', 8, .7))
    s.save('ui/fighter-card-' + kind)


def closed_card():
    s = Piece(420, 540)
    s.inked(block(5, 5, 410, 530, 46), '#3A2C52', tone(block(5, -11, 410, 530, 46), '#5D4B78') + tone(block(24, 24, 372, 350, 30), '#4B3A66'))
    s.add(tone(block(24, 386, 372, 122, 26), '#75638F') + seam(block(38, 38, 344, 322, 22), '#75638F', 5, 16))
    s.save('ui/fighter-card-closed')


def fighter_back(kind, tones):
    """Behind the fighter in its own window."""
    s = Piece(1060, 560, '60 60 60 60')
    face, shade, light = tones
    s.inked(block(5, 5, 1050, 550, 44), face, rays(530, 330, 900, light, .5, 14, .05)
            + pattern(kind, [(120, 110, -14, 1.2), (900, 120, 12, 1.4), (250, 260, 8, .8), (820, 290, -8, .9), (90, 380, 10, .9), (980, 400, 0, .9)], shade, .2)
            + tone('M0 470Q530 390 1060 470V560H0Z', shade, .55) + tone('M0 505Q530 440 1060 505V560H0Z', shade, .7))
    s.save('ui/fighter-back-' + kind)


def type_back(kind, tones):
    """A pennant that hangs from the upper edge of a card; the sign of the damage type is pinned to it."""
    s = Piece(108, 136)
    face, shade, light = tones
    s.inked('M5 4H103V98Q103 106 96 110L62 129Q54 133 46 129L12 110Q5 106 5 98Z', shade, tone('M0 0H108V20H0Z', INK, .25))
    s.add(seam('M18 24V94L54 115L90 94V24', light, 4.5, 10))
    s.save('ui/type-back-' + kind)


def product_card(mode, tones):
    """Menu shop; the colour tells how the goods can be had now."""
    s = Piece(420, 520, '60 60 60 150')
    face, shade, light = tones
    s.inked(block(5, 5, 410, 510, 46), shade, tone(block(5, -11, 410, 510, 46), face))
    s.add(s.flat(block(24, 24, 372, 330, 30), PAPER, rays(210, 190, 420, light, .6, 12, .13)
                 + f'<circle cx="210" cy="190" r="110" fill="{light}" opacity=".55"/>'))
    s.save('ui/product-card-' + mode)


def offer_cards():
    """Wide cards of the menu shop's carousel and of the offer windows."""
    for name, face, shade, light, thread in (('starter_pack', '#FFB52E', '#D36A22', '#FFDF7A', '#FFF7D0'),
                                             ('mutant', '#5FB548', '#2F7A3C', '#A6E04A', '#E2FAA0'),
                                             ('firefighter', '#E8533F', '#9C2C44', '#FF9A5C', '#FFD9B0')):
        s = Piece(1300, 440, '80 80 80 90')
        s.inked(block(5, 5, 1290, 430, 56), shade, tone(block(5, -13, 1290, 430, 56), face) + rays(980, 220, 1200, light, .45, 16, .1)
                + f'<circle cx="980" cy="210" r="190" fill="{light}" opacity=".5"/>' + tone('M0 412H1300V440H0Z', shade))
        s.add(seam(block(26, 24, 1248, 372, 40), thread, 5, 18))
        s.save('ui/offer-card-' + name)


def slots():
    """Square places for rewards."""
    for name, tones in (('slot', ('#CFC4DC', '#8F83A4', '#EFE8F6')), ('slot-gold', GOLD), ('slot-epic', VIOLET)):
        s = Piece(180, 186, '60 60 60 66')
        s.inked(block(5, 5, 170, 176, 42), tones[1], tone(block(5, -9, 170, 176, 42), tones[0]) + tone('M0 0H180V66H0Z', tones[2], .45))
        s.add(gleam('M26 52Q26 26 50 25H58', 8))
        s.save('ui/' + name)


def talents():
    for state, edge, face, thread in (('Locked', ('#6C5A86', '#4F3E6C'), '#A89CB8', '#C9BFD6'), ('Reached', ('#FFC83D', '#DA7C2B'), PAPER, SEAM),
                                      ('Claimed', ('#6FC544', '#3C8A3A'), '#E9F7C4', '#A8D66A')):
        s = Piece(220, 228)
        s.inked('M110 5Q150 5 172 24Q212 46 214 100Q220 150 190 182Q160 222 110 222Q60 222 30 182Q0 150 6 100Q8 46 48 24Q70 5 110 5Z', edge[1],
                tone('M110 -9Q150 -9 172 10Q212 32 214 86Q220 136 190 168Q160 208 110 208Q60 208 30 168Q0 136 6 86Q8 32 48 10Q70 -9 110 -9Z', edge[0]))
        s.add(f'<circle cx="110" cy="106" r="80" fill="{face}"/>' + seam('M110 36A70 70 0 1 1 109.9 36', thread, 5, 14))
        s.save('ui/talent-' + state)
    for name, colour, light in (('talent-line', '#5D4B78', '#75638F'), ('talent-line-on', '#6FC544', '#B6E88A')):
        s = Piece(40, 100, '0 10 0 10')
        s.add(tone('M0 0H40V100H0Z', INK) + tone('M7 0H33V100H7Z', colour) + tone('M11 0H18V100H11Z', light))
        s.save('ui/' + name)
    s = Piece(220, 96, '60 40 60 46')
    s.inked(block(5, 5, 210, 86, 28), WOOD[1], tone(block(5, -5, 210, 86, 28), WOOD[0]) + stroke('M30 26H110M90 58H190', WOOD[1], 5, ' opacity=".5"'))
    s.add(stroke('M24 46v.1M196 46v.1', INK, 14, ' stroke-linecap="round"'))
    s.save('ui/level-plate')


def battle_pass():
    for track, tones in (('Free', STEEL), ('Plus', ICE), ('Elite', PINK), ('PlusAndElite', VIOLET)):
        s = Piece(400, 300, '60 116 60 40')
        s.inked('M5 310V60Q5 5 60 5H340Q395 5 395 60V310Z', tones[0], tone('M0 0H400V44H0Z', tones[2], .6) + tone('M0 110H400V310H0Z', tones[1], .45))
        s.add(seam('M22 98H378', tones[2], 5, 14))
        s.save('ui/pass-column-' + track)
    for name, tones in (('pass-level', GREY), ('pass-level-on', GOLD)):
        s = Piece(130, 130)
        s.add(f'<g transform="translate(65 65) rotate(45)" stroke="{INK}" stroke-width="{LINE}" stroke-linejoin="round">{s.solid(block(-41, -41, 82, 82, 20), tones, "", (-6, -6))}</g>')
        s.save('ui/' + name)


def shape_cells():
    """The little picture of a fighter's shape is put together from these."""
    for name, colour, edge in (('shape-cell', '#E6D6B8', '#D3BE98'), ('shape-cell-white', '#FFF', '#B8B8B8')):
        s = Piece(40, 40)
        s.add(tone(block(1, 1, 38, 38, 8), edge) + tone(block(1, 1, 38, 34, 8), colour))
        s.save('ui/' + name)
