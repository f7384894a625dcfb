"""ElectricCoil: the engineer's humming spool. It knows one note, and that one by heart."""
from fighters import Fighter
from kit import tube

WIRE = {1: ('#FF9A4A', '#C8602E', '#FFD0A0'), 2: ('#5FD0B8', '#2F948A', '#C8F8E8'), 3: ('#FFD23F', '#DA8A2B', '#FFF3A8'), 4: ('#7C8CF4', '#4F5AC0', '#CBD4FF')}
REEL = {1: ('#D9A868', '#A5733F'), 2: ('#FFF4DC', '#D3BE98'), 3: ('#7F8CA2', '#5A667E'), 4: ('#FFC83D', '#DA7C2B')}


def draw():
    for tier in 1, 2, 3, 4:
        coil(tier)


def coil(tier):
    s = Fighter('1x1', tier)
    reel, shade = REEL[tier]
    s.part('body', '10 46', disc(s, 'foot', 34, 46, reel, shade), counter='10 20')
    s.part('head', '10 36', TOPS[tier](s) + singer(s, *WIRE[tier]) + disc(s, 'rim', -33, -21, reel, shade) + TIES.get(tier, ''))
    tool, muzzle = TOOLS[tier]
    s.part('arm', '-12 14', tube('M-14 14Q-22 24 -30 13', '#5A4A78', 4, 3), aim=180)
    s.part('weapon', '-30 12', tool(s), parent='arm', muzzle=muzzle)
    s.part('hand', '-12 14', '<circle cx="-30" cy="13" r="6" fill="#5A4A78"/>', parent='arm')
    s.save('ElectricCoil')


def disc(s, name, top, bottom, reel, shade):
    middle = (top + bottom) / 2
    return s.shape(name, f'M-22 {top}H42Q47 {top} 47 {middle}T42 {bottom}H-22Q-27 {bottom} -27 {middle}T-22 {top}Z', reel, f'<path d="M20 -60H60V60H16Z" fill="{shade}"/>')


def singer(s, wire, dark, gleam):
    turns = 5
    right, left = 'a8 5.5 0 0 1 0 11' * turns, 'a8 5.5 0 0 1 0 -11' * turns
    seams = ''.join(f'M-30 {-10 + 11 * i}H50' for i in range(turns - 1))
    return (s.shape('wire', f'M-15 -21H35{right}H-15{left}Z', wire, f'<path d="M24 -30Q40 10 20 40H60V-30Z" fill="{dark}"/><path d="{seams}" stroke="{dark}" stroke-width="3.4"/><path d="M-18 -15H-12M-18 -4H-14M-18 7H-14" stroke="{gleam}" stroke-width="4"/>')
            + '<path d="M-16 7Q-16 -14 10 -14T36 7T10 28T-16 7Z" fill="#FFF4DC" stroke-width="3"/><path d="M-7 11h.1M27 11h.1" stroke="#FF9AA8" stroke-width="8"/>'
              '<path d="M-7 3Q-1 -9 5 2M15 2Q21 -10 28 2" fill="none" stroke-width="4.6"/>'
              '<path d="M1 11Q10 6 19 11Q20 24 10 24.5Q0 24 1 11Z" fill="#8C2440" stroke-width="3"/><path d="M6 21Q10 17 15 21" stroke="#FF8FA8" stroke-width="4" fill="none"/>')


# On top

def knob(x, y, r, fill='#FFE04A'):
    return f'<circle cx="{x}" cy="{y}" r="{r}" fill="{fill}"/><path d="M{x - r * .5} {y - r * .2}Q{x - r * .4} {y - r * .6} {x} {y - r * .6}" stroke="#FFF" stroke-width="3.5" fill="none"/>'


def pin(s):
    return tube('M10 -30V-44', '#C7D2DF', 4, 3) + knob(10, -50, 11)


def feelers(s):
    return tube('M4 -30Q2 -44 -10 -46M16 -30Q18 -44 30 -46', '#C7D2DF', 3.5, 3) + knob(-12, -49, 9, '#FF8FC0') + knob(32, -49, 9, '#FF8FC0')


def ring(s):
    return (tube('M-2 -38H22M0 -46H20', '#FFF4DC', 5, 3)
            + s.shape('ring', 'M-16 -63H36Q47 -63 47 -55.5T36 -48H-16Q-27 -48 -27 -55.5T-16 -63Z', '#C7D2DF', '<path d="M-40 -55H60V-40H-40Z" fill="#8390A6"/><path d="M-16 -59H4" stroke="#FFF" stroke-width="3.4"/>'))


def maestro(s):
    """A conductor, of course."""
    return s.shape('hair', 'M-20 -30L-36 -32L-28 -40L-38 -50L-22 -48L-20 -62L-8 -52L4 -63L12 -51L26 -62L30 -49L46 -52L40 -41L49 -34L38 -28Z', '#FFF', '<path d="M16 -70L22 -44L14 -20H60V-70Z" fill="#C9C2E4"/>')


TOPS = {1: pin, 2: feelers, 3: ring, 4: maestro}
TIES = {
    2: '<path d="M10 37L-5 30V44ZM10 37L25 30V44Z" fill="#FF8FC0" stroke-width="3"/><circle cx="10" cy="37" r="4.5" fill="#FFD0E4" stroke-width="3"/>',
    3: '<path d="M-16 -27h.1M1 -27h.1M19 -27h.1M36 -27h.1" stroke="#E4EDF6" stroke-width="4.5"/>',
    4: '<path d="M2 38L-14 30V46ZM2 38L18 30V46Z" fill="#FFF" stroke-width="3"/><circle cx="2" cy="38" r="4.5" fill="#FFF" stroke-width="3"/>',
}


# What gives the note

def fork(s):
    return tube('M-22 13H-40M-56 4H-47Q-39 4 -39 13T-47 22H-56', '#C7D2DF', 4.4, 3)


def large_fork(s):
    return tube('M-20 13H-36M-55 -2H-44Q-35 -2 -35 13T-44 28H-55', '#FFC83D', 5.5, 3)


def magnet(s):
    return (s.shape('magnet', 'M-58 -8H-42Q-20 -6 -20 13T-42 34H-58V21H-43Q-34 20 -34 13T-43 5H-58Z', '#F2574A', '<path d="M-60 -10H-48V40H-60Z" fill="#E4EDF6"/><path d="M-48 16H-10V40H-48Z" fill="#B52F3A"/>')
            + '<path d="M-48 -8V5M-48 21V34" stroke-width="3"/>')


def baton(s):
    return tube('M-21.5 15L-49.5 0', '#FFF', 3, 3) + '<path d="M-52.5 -17L-48.5 -7L-38.5 -6L-46.5 1L-43.5 11L-52.5 5L-59.5 8L-57.5 -1L-60.5 -8L-55.5 -8Z" fill="#FFE04A" stroke-width="3"/>'


TOOLS = {1: (fork, '-58 13'), 2: (large_fork, '-58 13'), 3: (magnet, '-60 13'), 4: (baton, '-55 -2')}
