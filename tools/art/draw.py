#!/usr/bin/env python3
"""Writes the drawings of the game into content/art/.

    python3 tools/art/draw.py              all of them
    python3 tools/art/draw.py fighters     those of the files whose names begin so

Every Python file beside this one that has a function draw() takes part.
"""
import importlib
import pathlib
import sys

sys.dont_write_bytecode = True


def main(prefixes):
    for file in sorted(pathlib.Path(__file__).parent.glob('*.py')):
        if file.stem == 'draw' or not file.stem.startswith(tuple(prefixes or [''])):
            continue
        module = importlib.import_module(file.stem)
        if hasattr(module, 'draw'):
            module.draw()


if __name__ == '__main__':
    main(sys.argv[1:])
