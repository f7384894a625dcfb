"""The card of each fighter: its face in a frame, cut from the finished drawing of its first tier."""
import json
import os
import re

from kit import ART, INK
from ui import DAMAGE, PAPER, Picture, block, tone

# The middle of the picture in the fighter's own units, where it does not lie right above the neck.
MIDDLES = {'DamageFlag': (0, -4), 'SpeedFlag': (0, -4), 'Android': (26, -8), 'GreenSnake': (-2, -6), 'Mine': (0, -4)}
WITHOUT_CARD = 'ElectricCoil',
LEFT_OUT = 'mat', 'tier'


def draw():
    with open(os.path.join(ART, '..', 'data', 'weapon-visuals.json'), encoding='utf-8') as file:
        weapons = json.load(file)['entries']
    for weapon in weapons:
        if weapon['weaponId'] not in WITHOUT_CARD:
            card(weapon['weaponId'], DAMAGE[weapon.get('damageType', 'None')])


def card(name, tones):
    with open(os.path.join(ART, 'fighters', name + '-1.svg'), encoding='utf-8') as file:
        fighter = file.read()
    s = Picture('-56 -68 112 136')
    s.defs += re.findall(r'<defs>\n(.*?)\n</defs>', fighter, re.S)
    parts = re.split(r'\n(?=<g id=)', fighter.removesuffix('</svg>\n'))[1:]
    figure = ''.join(re.sub(r'^<g id="[^"]+"| data-\w+="[^"]*"', lambda m: '<g' if m.group().startswith('<') else '', part)
                     for part in parts if part.split('"')[1] not in LEFT_OUT and 'data-hidden' not in part)
    x, y = MIDDLES.get(name) or above_neck(fighter)
    window = block(-41, -53, 82, 104, 8)
    s.add(f'<g stroke="{INK}" stroke-width="6" stroke-linejoin="round">{s.solid(block(-52, -64, 104, 128, 16), tones, "", (-4, -5))}</g>')
    s.defs.append(f'<clipPath id="window"><path d="{window}"/></clipPath>')
    s.add(f'<g clip-path="url(#window)">{tone(window, PAPER)}<circle cy="-6" r="40" fill="{tones[2]}"/>'
          f'<g transform="translate({-x:g} {-y:g})">{figure}</g></g>'
          f'<path d="{window}" fill="none" stroke="{INK}" stroke-width="3.6"/>')
    s.save('cards/' + name)


def above_neck(fighter):
    x, y = map(float, re.search(r'<g id="head" data-pivot="([^"]+)"', fighter).group(1).split())
    return x - 3, y - 22
