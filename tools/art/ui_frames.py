"""Panels and what lies on them: boxes, rows, tabs, ribbons, bubbles, bands, scroll bars."""
from ui import *


def draw():
    panels()
    boxes()
    tabs()
    ribbons()
    bubbles()
    bands()
    pocket()
    scrollbar()


def leather(s, rim, radius):
    """A sewn rim of leather with a darker lower lip."""
    w, h = s.width, s.height
    s.inked(block(5, 5, w - 10, h - 10, radius), LEATHER[1], tone(block(5, -9, w - 10, h - 10, radius), LEATHER[0])
            + tone(block(5, -h + 5 + radius * 1.1, w - 10, h - 10, radius), '#E39463', .55))
    s.add(seam(block(rim * .58, rim * .58, w - rim * 1.16, h - rim * 1.16 - 12, radius - rim * .4), LEATHER[2]))


def panels():
    s = Piece(1100, 1200, '100 100 100 110')
    leather(s, 32, 64)
    s.inked(block(32, 32, 1036, 1124, 40), PAPER, tone('M0 0H1100V44H0Z', SEAM, .6))
    s.save('ui/panel')
    s = Piece(520, 360, '80 80 80 90')
    leather(s, 28, 52)
    s.inked(block(28, 28, 464, 292, 32), PAPER, tone('M0 0H520V38H0Z', SEAM, .6))
    s.save('ui/panel-small')
    s = Piece(400, 300, '60 60 60 60')
    s.add(tone(block(0, 0, 400, 300, 48), INK, .86) + stroke(block(9, 9, 382, 282, 40), LINING[2], 4))
    s.save('ui/panel-dark')
    s = Piece(160, 80, '40 30 40 30')
    s.add(tone(block(0, 0, 160, 80, 34), INK, .82) + stroke(block(6, 6, 148, 68, 29), LINING[2], 3))
    s.save('ui/pill')


def boxes():
    s = Piece(400, 200, '50 50 50 50')
    s.add(tone(block(0, 0, 400, 200, 36), '#D3AF7C') + tone(block(0, 8, 400, 192, 34), TAN))
    s.save('ui/box')
    s = Piece(600, 400, '60 60 60 70')
    s.inked(block(5, 5, 590, 390, 44), SEAM, tone(block(5, -7, 590, 390, 44), '#FFFBEF'))
    s.save('ui/frame')
    for name, face, lip, thread in (('row', '#FFFBEF', '#D9B988', '#EBD6AF'), ('row-ready', '#FFE9A0', '#E2A23C', '#FFF9DC'),
                                    ('row-done', '#E2D8C8', '#B9AA9A', '#F0E9DD')):
        s = Piece(900, 200, '60 60 60 70')
        s.inked(block(4, 4, 892, 192, 40), lip, tone(block(4, -8, 892, 192, 40), face), 6)
        s.add(seam(block(20, 18, 860, 152, 28), thread, 4.5, 14))
        s.save('ui/' + name)
    s = Piece(300, 300, '70 70 70 70')
    rim = block(9, 9, 282, 282, 46)
    s.add(f'<path d="M0 0H300V300H0Z{rim}" fill="{PAPER}" fill-rule="evenodd"/>')
    s.add(stroke(block(16, 16, 268, 268, 40), '#FFF', 7, ' opacity="0.28"') + stroke(rim, INK, LINE))
    s.save('ui/picture-frame')
    s = Piece(600, 12, '10 0 10 0')
    s.add(seam('M6 6H594', SEAM, 6, 16))
    s.save('ui/divider')


def tabs():
    """Tabs stand on the upper edge of a frame; the chosen one is of the same paper and covers the line."""
    s = Piece(320, 130, '60 60 60 40')
    s.inked('M5 140V50Q5 16 42 16H278Q315 16 315 50V140Z', LEATHER[1], tone('M5 140V66Q5 28 42 28H278Q315 28 315 66V140Z', '#BF6A45'))
    s.add(seam('M24 130V56Q24 34 48 34H272Q296 34 296 56V130', LEATHER[2], 4.5))
    s.save('ui/tab')
    s = Piece(320, 130, '60 60 60 40')
    s.inked('M5 140V44Q5 5 46 5H274Q315 5 315 44V140Z', '#FFFBEF')
    s.add(seam('M24 130V48Q24 24 50 24H270Q296 24 296 48V130', SEAM, 4.5))
    s.save('ui/tab-active')


def ribbons():
    for name, front, tail, fold, thread in (('ribbon', ('#F2705E', '#FF9A80'), '#C2405A', '#7A2447', '#FFE0C0'),
                                            ('ribbon-gold', ('#FFB52E', '#FFD86A'), '#DA7C2B', '#8F4A24', '#FFF7D0'),
                                            ('ribbon-blue', ('#4A90DC', '#7FBDF0'), '#2E5FAE', '#1F3B78', '#D6EEFF'),
                                            ('ribbon-violet', ('#A56CEB', '#C79CF7'), '#6F40BC', '#432178', '#EBD9FF'),
                                            ('ribbon-grey', ('#8E86A4', '#AFA8C2'), '#655C80', '#3F3859', '#DDD8EA')):
        s = Piece(900, 170, '130 60 130 60')
        s.add(f'<g stroke="{INK}" stroke-width="{LINE}" stroke-linejoin="round"><path d="M6 48H96V160H6L38 104ZM894 48H804V160H894L862 104Z" fill="{tail}"/>'
              f'<path d="M60 132L100 160V128ZM840 132L800 160V128Z" fill="{fold}"/></g>')
        s.inked('M60 14H840V134H60Z', front[0], tone('M0 0H900V66H0Z', front[1], .75))
        s.add(seam('M74 28H826M74 120H826', thread))
        s.save('ui/' + name)


def bubbles():
    """A bubble and its tail. The tail is laid over the bubble's edge, its open side 14 units inside."""
    s = Piece(400, 240, '70 70 70 76')
    s.inked(block(5, 5, 390, 230, 56), SEAM, tone(block(5, -6, 390, 230, 56), PAPER))
    s.save('ui/bubble')
    s = Piece(100, 84)
    s.add(tone('M9 0H91L57 66Q50 77 43 66Z', PAPER) + tone('M73 0H91L57 66Q54 71 50 72Z', SEAM)
          + f'<path d="M7 10L43 68Q50 79 57 68L93 10" fill="none" stroke="{INK}" stroke-width="{LINE}" stroke-linecap="butt" stroke-linejoin="round"/>')
    s.save('ui/bubble-tail')


def bands():
    for name, partitions in (('footer', stroke('M360 84V290M720 84V290M1080 84V290', '#8F4A40', 8)), ('footer-plain', '')):
        s = Piece(1440, 290, '40 80 40 40')
        s.add(f'<path d="M-10 8H1450V300H-10Z" fill="#B9623F" stroke="{INK}" stroke-width="9"/>' + tone('M0 12H1440V40H0Z', '#E08C5C')
              + seam('M0 58H1440', '#F0B27C', 6, 20) + partitions)
        s.save('ui/' + name)
    s = Piece(376, 350, '70 120 70 20')
    s.add(f'<path d="M6 60Q6 6 60 6H316Q370 6 370 60V360H6Z" fill="#FFC83D" stroke="{INK}" stroke-width="9"/>'
          + tone('M11 60Q11 11 60 11H316Q365 11 365 60V120H11Z', '#FFE27A')
          + seam('M26 350V64Q26 26 64 26H312Q350 26 350 64V350', '#FFF7D0', 6, 18))
    s.save('ui/footer-active')
    s = Piece(1440, 220, '40 60 40 90')
    s.add(f'<path d="M-10 -10H1450V204H-10Z" fill="#8F4A40" stroke="{INK}" stroke-width="9"/>' + tone('M0 0H1440V184H0Z', '#B9623F')
          + seam('M0 162H1440', '#F0B27C', 6, 20))
    s.save('ui/header')
    s = Piece(1440, 300, '20 80 20 80')
    s.add(f'<path d="M-10 26H1450V274H-10Z" fill="#7A2447" stroke="{INK}" stroke-width="9"/>' + tone('M0 40H1440V150H0Z', '#A83450')
          + tone('M0 150H1440V260H0Z', '#8F2A4C') + seam('M0 54H1440M0 246H1440', '#F2A08C', 6, 20))
    s.save('ui/band-boss')


def pocket():
    """The front pocket of the backpack, and what closes it: a flap as high as the pocket, and two straps over it."""
    s = Piece(1440, 576)
    s.add(tone('M0 0H1440V576H0Z', '#8F4A40') + tone('M0 0H1440V20H0Z', INK, .25)
          + f'<path d="M24 66Q24 20 70 20H1370Q1416 20 1416 66V420H24Z" fill="#3F2749" stroke="{INK}" stroke-width="8"/>'
          + tone('M28 70Q28 24 74 24H1366Q1412 24 1412 70V92Q1412 50 1366 50H74Q28 50 28 92Z', INK, .45))
    s.save('ui/pocket')
    s = Piece(1440, 560)
    s.add(f'<path d="M-10 10Q720 38 1450 10V580H-10Z" fill="#B9623F" stroke="{INK}" stroke-width="8"/>'
          + tone('M-10 14Q720 42 1450 14V24Q720 52 -10 24Z', '#D17A4E')
          + tone(block(470, 318, 500, 300, 90), '#A8553C') + seam('M0 40Q720 68 1440 40' + block(492, 340, 456, 300, 70), '#F0B27C', 6, 22)
          + tone('M742 384A66 66 0 1 0 784 478A56 56 0 1 1 742 384Z', '#E39463')
          + tone('M620 400l7 17l17 7l-17 7l-7 17l-7 -17l-17 -7l17 -7ZM836 466l6 14l14 6l-14 6l-6 14l-6 -14l-14 -6l14 -6Z', '#E39463'))
    s.save('ui/pocket-flap')
    s = Piece(1440, 560)
    for x in 170, 1150:
        s.inked(f'M{x} 22h120V580h-120Z', '#8F4A40', tone(f'M{x} 0h120V580h-120Z', '#A8553C') + tone(f'M{x + 96} 0h30V580h-30Z', '#8F4A40'), 8)
        s.add(seam(f'M{x + 18} 50V560M{x + 102} 50V560', '#D98F62', 5, 18))
        s.inked(block(x - 24, 384, 168, 120, 28) + block(x + 8, 416, 104, 56, 12), GOLD[0], tone(f'M{x - 24} 384h168v36h-168Z', GOLD[2]), 8)
    s.save('ui/pocket-straps')


def scrollbar():
    s = Piece(120, 20, '12 0 12 0')
    s.add(tone(block(0, 0, 120, 20, 10), '#FFF'))
    s.save('ui/scrollbar-flat')
