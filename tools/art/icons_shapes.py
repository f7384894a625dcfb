"""The cells that a fighter takes in the backpack. Names tell the rows from above: x is a cell, o is none."""
from icons import icon

SHAPES = 'x', 'xx', 'xxx', 'x-x', 'x-x-x', 'xx-xx', 'xx-xo', 'ox-xx', 'oxo-xxx'
CELL, GAP = 24, 3


def draw():
    for shape in SHAPES:
        icon('shape-' + shape, lambda _: cells(shape.split('-')))


def cells(rows):
    step = CELL + GAP
    left, top = -step * len(rows[0]) / 2 + GAP / 2, -step * len(rows) / 2 + GAP / 2
    return ''.join(f'<rect x="{left + x * step:g}" y="{top + y * step:g}" width="{CELL}" height="{CELL}" rx="6" fill="#FFF4DC"/>'
                   for y, row in enumerate(rows) for x, cell in enumerate(row) if cell == 'x')
