"""Signs that must read at a glance: status badges, the marks of helpers, and what falls in a storm."""
from kit import INK, Svg

# Each helper's badge has a corner of its own: a cell can have several.
HELPERS = (
    ('DamageFlag', '#2FD6B5', 'M0 -8L7 0H3V7H-3V0H-7Z', '-37 37'),
    ('SpeedFlag', '#3FA9EE', 'M-8 -6H-4L1 0L-4 6H-8L-3 0ZM-1 -6H3L8 0L3 6H-1L4 0Z', '-37 -37'),
    ('Mine', '#F2A52E', 'M0 -8L2.4 -2.4L8 0L2.4 2.4L0 8L-2.4 2.4L-8 0L-2.4 -2.4Z', '37 -37'),
)


def draw():
    badges()
    storms()
    for helper in HELPERS:
        helper_marks(*helper)
    write('slowed', '-46 -30 92 44', '<g stroke="#2F7FC8" stroke-width="3" stroke-linejoin="round">',
          body('M-38 2L-41 -16L-30 -8L-25 -25L-16 -7L-9 -14L-2 -5L6 -15L14 -6L24 -24L29 -8L41 -15L37 2Q0 16 -38 2Z', '#E4F8FF'),
          patch('M-25 -20L-19 -4L-24 2ZM24 -19L27 -3L20 3ZM6 -11L11 -3L5 5Z', '#9FDDF7'), '</g>')
    write('critical-mark', '-42 -70 84 140',
          f'<g stroke="{INK}" stroke-width="10" stroke-linejoin="round" transform="translate(-3 0) rotate(13)">',
          body('M-25 -56H25L12 14H-12Z', '#FFD23D'), '<circle cy="43" r="18" fill="#FFD23D"/>', patch('M7 -51H19L8 9H1Z', '#FF7A2E'), '</g>')


def write(name, box, *lines):
    s = Svg(box)
    s.add('\n'.join(lines))
    s.save('effects/' + name)


def outlined(name, size, width, *shapes):
    """Writes a square drawing whose shapes share one ink line."""
    write(name, f'{-size // 2} {-size // 2} {size} {size}',
          f'<g stroke="{INK}" stroke-width="{width}" stroke-linejoin="round" stroke-linecap="round">', *shapes, '</g>')


def body(d, colour):
    return f'<path d="{d}" fill="{colour}"/>'


def patch(d, colour):
    return f'<path d="{d}" fill="{colour}" stroke="none"/>'


def line(d, width, colour=None):
    return f'<path d="{d}" fill="none"' + (f' stroke="{colour}"' if colour else '') + f' stroke-width="{width}"/>'


def badges():
    """Each status has an outline of its own, so that the badges differ at 20 pixels."""
    outlined('status-slow', 50, 5, body('M0 -22L19 -11V11L0 22L-19 11V-11Z', '#3FA9EE'),
             line('M0 -13V13M-11.3 -6.5L11.3 6.5M-11.3 6.5L11.3 -6.5', 5.4, '#FFF'))
    outlined('status-poison', 50, 5, body('M0 -22C9 -12 19 -5 19 6C19 16 10 22 0 22S-19 16 -19 6C-19 -5 -9 -12 0 -22Z', '#8FE03C'),
             line('M-7 3v1M7 3v1', 8), line('M-4 13H4', 4))
    outlined('status-healing', 50, 5, body('M0 21C-30 0 -25 -20 -12 -20Q-4 -20 0 -12Q4 -20 12 -20C25 -20 30 0 0 21Z', '#6FC544'),
             line('M0 -9V9M-9 0H9', 6, '#FFF'))
    outlined('status-corrosion', 50, 5, body('M-21 -19H21V2Q20 16 0 22Q-20 16 -21 2Z', '#FF8A2E'),
             patch('M-18 -16H0L-7 -4L3 2L-2 18Q-17 13 -18 2Z', '#FFD9A8'), line('M3 -18L-5 -4L5 2L0 20', 4))
    write('status-electrified', '-25 -25 50 50',
          f'<path d="M-7 -22H16L7 -7H20L-10 22L-4 5H-19Z" fill="#FFD93B" stroke="{INK}" stroke-width="4.6" stroke-linejoin="round"/>')


def storms():
    outlined('storm-acid', 100, 3.6, body('M0 -45C12 -22 28 -4 28 17A28 28 0 0 1 -28 17C-28 -4 -12 -22 0 -45Z', '#D3E03A'),
             patch('M23 8Q28 38 0 41Q-12 41 -19 32Q18 38 23 8Z', '#9DB52C'), line('M-16 14Q-15 2 -8 -8', 6, '#F7FBB0'))
    outlined('storm-fire', 100, 3.6,
             body('M2 -46C8 -26 22 -24 20 -6L30 -16C44 14 30 45 0 45S-42 16 -27 -12L-19 -2C-22 -22 -6 -30 2 -46Z', '#F58A4B'),
             patch('M1 -10C6 4 19 10 18 24S8 40 0 40S-19 36 -18 24S-4 6 1 -10Z', '#FFD93B'))
    outlined('storm-frost', 100, 3.6, body('M0 46L-17 -22L-9 -44L12 -42L18 -20Z', '#BDEBFF'),
             patch('M1 34L5 -20L10 -37L15 -20Z', '#6CCBF2'), line('M-7 -34L-10 -22L-6 -4', 4, '#FFF'))
    outlined('storm-shock', 100, 3.6, body('M-6 -46H22L8 -14H26L-16 46L-5 2H-24Z', '#FFD93B'), line('M-1 -38L-14 -5', 5, '#FFF8C8'))


def helper_marks(name, colour, sign, corner):
    """Writes the cell that a helper strengthens, and the particle that rises during its ability."""
    def disc(width):
        return f'<circle r="11.5" fill="{colour}" stroke="{INK}" stroke-width="{width}"/>'

    # Each kind keeps to the quarter at its badge's corner, since several auras can share a cell.
    quarter = ' '.join(f'{int(value) * 0.46:.0f}' for value in corner.split())
    write('rally-' + name, '-15 -15 30 30', disc(2.4), body(sign, '#FFF'))
    write('aura-' + name, '-52 -52 104 104',
          '<g id="lining" data-pivot="0 0">',
          f'<rect x="-41" y="-41" width="82" height="82" rx="14" fill="{colour}" fill-opacity=".2"'
          f' stroke="{colour}" stroke-opacity=".75" stroke-width="3.6"/>',
          f'<path d="{sign}" transform="translate({quarter}) scale(1.8)" fill="{colour}" opacity=".7"/>', '</g>',
          f'<g id="badge" data-pivot="{corner}">', f'<g transform="translate({corner})">{disc(3)}{body(sign, "#FFF")}</g>', '</g>')
