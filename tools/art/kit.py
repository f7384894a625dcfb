"""What all drawings share: the ink line, shaded shapes, and the writer of SVG files.

Coordinates are SVG's own (y points down); 100 units are one cell of the backpack.
Inside a part everything has the ink line unless it says stroke="none".
"""
import os
import re

ART = os.path.normpath(os.path.join(os.path.dirname(os.path.abspath(__file__)), '..', '..', 'content', 'art'))
MAX_SIZE = 12_000

INK = '#2A1A3A'
LINE = 3.6                  # outer line; inner lines are 2.4 to 3


class Svg:
    """One file. Add its parts in drawing order, then save it."""

    def __init__(self, box, **data):
        """`box` is the view box; further arguments become data attributes (slice='76 66 60 74')."""
        self.box = box
        self.data = data
        self.defs = []
        self.body = []

    def add(self, markup):
        """Adds a piece that never moves by itself and has no ink line of its own."""
        self.body.append(markup.strip())
        return self

    def part(self, name, pivot, markup, ink=True, **data):
        """Adds a moving part: a top-level group that turns about its pivot ('x y').

        Further arguments become data attributes: parent='arm', muzzle='-59 -18', hidden=1.
        """
        pen = f' stroke="{INK}" stroke-width="{LINE}" stroke-linejoin="round" stroke-linecap="round"' if ink else ''
        self.body.append(f'<g id="{name}" data-pivot="{pivot}"{_data(data)}{pen}>\n{markup.strip()}\n</g>')
        return self

    def shape(self, name, d, fill, shades='', line=''):
        """A closed outline in one colour. Whatever is drawn in `shades` stays inside of it, under its line.

        `name` is the id of the outline and must be unique in the file; `line` holds attributes for the line.
        """
        if not shades:
            return f'<path d="{d}" fill="{fill}"{line}/>'
        self.defs.append(f'<path id="{name}" d="{d}"/>')
        self.defs.append(f'<clipPath id="in-{name}"><use href="#{name}"/></clipPath>')
        return (f'<g clip-path="url(#in-{name})" stroke="none"><use href="#{name}" fill="{fill}"/>{shades}</g>\n'
                f'<use href="#{name}" fill="none"{line}/>')

    def save(self, name):
        """Writes content/art/<name>.svg and reports what breaks the rules for drawings."""
        defs = '<defs>\n' + '\n'.join(self.defs) + '\n</defs>\n' if self.defs else ''
        text = (f'<svg xmlns="http://www.w3.org/2000/svg" viewBox="{self.box}"{_data(self.data)}>\n'
                f'{defs}' + '\n'.join(self.body) + '\n</svg>\n')
        text = re.sub(r'\n\s*\n', '\n', text)
        text = re.sub(r'\d+\.\d+', lambda m: short(float(m.group())), text)
        path = os.path.join(ART, name + '.svg')
        os.makedirs(os.path.dirname(path), exist_ok=True)
        with open(path, 'w', encoding='utf-8', newline='\n') as file:
            file.write(text)
        for fault in faults(text):
            print(f'{name}: {fault}')


def faults(text):
    """How a finished file breaks the rules that hold for every drawing."""
    if len(text) > MAX_SIZE:
        yield f'{len(text)} bytes, {MAX_SIZE} allowed'
    ids = re.findall(r' id="([^"]+)"', text)
    for name in sorted({i for i in ids if ids.count(i) > 1}):
        yield f'id {name} is used twice'
    for name in sorted(set(re.findall(r'(?:href="|url\()#([^")]+)', text)) - set(ids)):
        yield f'{name} is used but not drawn'
    for tag in sorted(set(re.findall(r'<(text|filter|mask|style|image)\b', text))):
        yield f'<{tag}> is not allowed'


def short(number):
    """A number with two decimals at most and no idle zeros: 7.50 is 7.5."""
    return f'{number:.2f}'.rstrip('0').rstrip('.')


def tube(d, fill, width, ink=LINE):
    """A thick line with an outline: arms, sticks, hoses. `width` is that of the coloured core."""
    return (f'<path d="{d}" fill="none" stroke-width="{width + 2 * ink:g}"/>'
            f'<path d="{d}" fill="none" stroke="{fill}" stroke-width="{width:g}"/>')


def move(x, y, markup, scale=1, turn=0):
    """The same piece at another place: moved, then turned about its own (0, 0), then scaled."""
    steps = [f'translate({x:g} {y:g})']
    if turn:
        steps.append(f'rotate({turn:g})')
    if scale != 1:
        steps.append(f'scale({scale:g})')
    return f'<g transform="{" ".join(steps)}">{markup}</g>'


def _data(values):
    return ''.join(f' data-{key.replace("_", "-")}="{value}"' for key, value in values.items())
