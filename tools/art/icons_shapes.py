"""The cells that a fighter takes in the backpack. Names tell the rows from above: x is a cell, o is none."""
from icons import icon

SHAPES = 'x', 'xx', 'xxx', 'x-x', 'x-x-x', 'xx-xx', 'xx-xo', 'ox-xx', 'oxo-xxx'
GRID, CELL, GAP = 3, 23, 4


def draw():
    for shape in SHAPES:
        icon('shape-' + shape, lambda _: cells(shape.split('-')))


def cells(rows):
    """The shape lies on a piece of the backpack, since two bare cells read as the digit 8."""
    left, top = (GRID - len(rows[0])) // 2, (GRID - len(rows)) // 2
    taken = {(left + x, top + y) for y, row in enumerate(rows) for x, cell in enumerate(row) if cell == 'x'}
    step = CELL + GAP
    first = (GAP - step * GRID) / 2
    return '<rect x="-46" y="-46" width="92" height="92" rx="14" fill="#46315A"/>' + ''.join(
        f'<rect x="{first + x * step:g}" y="{first + y * step:g}" width="{CELL}" height="{CELL}" rx="5" stroke="none" '
        f'fill="{"#FFF4DC" if (x, y) in taken else "#67508A"}"/>'
        for y in range(GRID) for x in range(GRID))
