"""The name of the game, sewn out of stuffed cloth. The only drawing with letters: it is never mirrored."""
from icons import Picture
from kit import INK

# One thick stroke is one strip of cloth. Baseline at 0, small letters 118 high, tall ones 190.
LETTERS = {
    'T': (122, 'M0 -184H118M59 -184V0'),
    'i': (44, 'M10 -108V0'),
    'n': (112, 'M10 0V-114M10 -58Q18 -114 57 -114T100 -60V0'),
    'd': (118, 'M98 -190V0M98 -57A44 56 0 1 0 10 -57A44 56 0 1 0 98 -57'),
    'e': (112, 'M12 -56H98Q98 -114 54 -114Q10 -114 10 -56Q10 0 56 0Q84 0 98 -20'),
    'r': (86, 'M10 0V-114M10 -58Q18 -112 76 -112'),
    'v': (114, 'M6 -114L54 0L102 -114'),
    'a': (118, 'M98 -114V0M98 -57A44 56 0 1 0 10 -57A44 56 0 1 0 98 -57'),
    'l': (62, 'M10 -190V-34Q10 0 42 0'),
}
GAP = 44


def draw():
    s = Picture('-800 -250 1600 440')
    logo(s)
    s.save('menu/logo')


def word(s, name, text, middle, baseline, bow):
    """Lays the letters of a word on a bow; they keep their thickness."""
    widths = [LETTERS[letter][0] + GAP for letter in text]
    x = middle - (sum(widths) - GAP) / 2
    letters = ''
    for letter, width in zip(text, widths):
        off = (x + width / 2 - middle) / sum(widths) * 2
        letters += (f'<path d="{LETTERS[letter][1]}" transform="translate({x:.0f} {baseline + bow * off * off:.0f}) '
                    f'rotate({off * bow * .16:.1f} {(width - GAP) / 2:g} 0)"/>')
        x += width
    s.defs.append(f'<g id="{name}" fill="none" stroke-linecap="round" stroke-linejoin="round">{letters}</g>')


def cloth(name, face, shade, light):
    return (f'<use href="#{name}" y="8" stroke="{shade}" stroke-width="42"/><use href="#{name}" stroke="{face}" stroke-width="38"/>'
            f'<use href="#{name}" y="-8" stroke="{light}" stroke-width="6.5" stroke-dasharray="14 16"/>')


def logo(s):
    word(s, 'name', 'Tindervale', 0, 50, 60)
    flame = 'M4 -62C28 -34 40 -22 36 6C32 30 16 38 0 38S-32 30 -36 6C-38 -14 -24 -22 -20 -38Q-8 -32 -8 -20Q6 -36 4 -62Z'
    dot = (f'<path d="{flame}" fill="#F2505E" stroke="{INK}" stroke-width="30" stroke-linejoin="round" paint-order="stroke"/>'
           f'<path d="{flame}" fill="#FFC83D" transform="translate(0 12) scale(.56)"/>')
    s.add(''.join(f'<use href="#name" y="{y}" stroke="{INK}" stroke-width="78"/>' for y in (22, 0)))
    s.add(cloth('name', '#FFB52E', '#D9622A', '#FFF1A8'))
    s.add(f'<g transform="translate(-536 -118)">{dot}</g>')
