"""Buttons, toggles, sliders, check boxes."""
from ui import *


def draw():
    for name, tones in (('primary', ('#FFB52E', '#D36A22', '#FFE27A')), ('secondary', ('#4AA3EA', '#2A62B0', '#A4DBF8')),
                        ('ad', ('#A56CEB', '#6238AC', '#DDBDFF')), ('good', ('#6FC544', '#3C8A3A', '#C2F08C')), ('boss', ('#F2705E', '#A83450', '#FFB79A')),
                        ('quiet', ('#9A92AF', '#655C80', '#C9C2D8'))):
        button(f'button-{name}', tones)
        button(f'button-{name}-pressed', tones, sunk=10)
    button('button-disabled', GREY)
    round_button('button-round', (PAPER, '#A8553C', '#E7C08C'))
    round_button('button-round-pressed', (PAPER, '#A8553C', '#E7C08C'), sunk=8)
    round_button('button-round-good', ('#8BD65F', '#3C8A3A', '#D6F5B4'))
    round_button('button-round-good-pressed', ('#8BD65F', '#3C8A3A', '#D6F5B4'), sunk=8)
    close_button('button-close')
    close_button('button-close-pressed', sunk=8)
    for name, tones in DAMAGE.items():
        ability_button(name, tones)
    toggles()
    check_boxes()


def button(name, tones, sunk=0):
    """The face stands on a darker lip; pressed, it sinks."""
    face, lip, light = tones
    s = Piece(240, 150, '76 66 60 74')
    top, height = 4 + sunk, 142 - sunk
    s.inked(block(4, top, 232, height, 44), lip, tone(block(4, top - 17 + sunk, 232, height, 44), face) + tone(f'M0 0H240V{62 + sunk}H0Z', light, .38))
    s.add(gleam(f'M27 {48 + sunk}Q27 {24 + sunk} 50 {23 + sunk}H64'))
    s.save('ui/' + name)


def round_button(name, tones, sunk=0, sign=''):
    face, lip, thread = tones
    s = Piece(160, 172)
    top = 5 + sunk
    s.add(f'<g stroke="{INK}" stroke-width="{LINE}"><path d="M5 {top + 75}A75 75 0 0 1 155 {top + 75}V92A75 75 0 0 1 5 92Z" fill="{lip}"/></g>'
          f'<circle cx="80" cy="{top + 75}" r="72" fill="{face}"/>' + seam(f'M80 {top + 11}A64 64 0 1 1 79.9 {top + 11}', thread, 4.5, 13)
          + gleam(f'M27 {top + 59}Q36 {top + 29} 66 {top + 23}', 10) + sign)
    s.save('ui/' + name)


def close_button(name, sunk=0):
    y = 80 + sunk
    cross = f'M56 {y - 24}L104 {y + 24}M104 {y - 24}L56 {y + 24}'
    round_button(name, ('#F2705E', '#A83450', '#FFB79A'), sunk, stroke(cross, INK, 32, ' stroke-linecap="round"')
                 + stroke(cross, '#FFF', 17, ' stroke-linecap="round"'))


def ability_button(name, tones):
    """The round pad on which an ability's icon lies during a wave."""
    s = Piece(160, 160)
    s.inked(block(5, 5, 150, 150, 50), tones[1], tone(block(5, -4, 150, 150, 50), tones[0]) + tone('M0 0H160V62H0Z', tones[2], .45))
    s.add(tone(block(22, 19, 116, 110, 36), LINING[0], .28) + gleam('M22 48Q23 23 48 22', 7))
    s.save('ui/button-ability-' + name)


def knob(x, y, radius):
    """A sewn-on button moves every switch."""
    hole = radius * .26
    holes = ''.join(f'M{x + a * hole:g} {y + b * hole:g}v.1' for a in (-1, 1) for b in (-1, 1))
    return (f'<circle cx="{x}" cy="{y + 5}" r="{radius}" fill="#B98A5E" stroke="{INK}" stroke-width="{LINE}"/><circle cx="{x}" cy="{y}" r="{radius}" fill="{PAPER}" stroke="{INK}" stroke-width="{LINE}"/>'
            f'<circle cx="{x}" cy="{y}" r="{radius * .68:g}" fill="{TAN}"/>' + stroke(holes, '#8F5A3C', radius * .24, ' stroke-linecap="round"'))


def toggles():
    for state, tones, x in (('on', ('#6FC544', '#3C8A3A'), 146), ('off', ('#A79CB4', '#75698A'), 54)):
        s = Piece(200, 108)
        s.inked(block(6, 12, 188, 84, 42), tones[1], tone(block(6, 24, 188, 84, 42), tones[0]))
        s.add(knob(x, 51, 42))
        s.save('ui/toggle-' + state)


def check_boxes():
    for state in ('', '-on'):
        s = Piece(100, 100)
        s.inked(block(8, 8, 84, 84, 24), PAPER, tone('M0 0H100V20H0Z', SEAM))
        if state:
            s.add(stroke('M26 50L44 68L82 22', INK, 30, ' stroke-linecap="round" stroke-linejoin="round"')
                  + stroke('M26 50L44 68L82 22', LEAF[0], 17, ' stroke-linecap="round" stroke-linejoin="round"'))
        s.save('ui/checkbox' + state)
