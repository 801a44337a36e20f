"""The backdrops as lists of layers, from back to front.

A layer that moves is a function of the time in seconds, and repeats every CYCLE seconds.
"""
import numpy as np

import scenery as s
from painting import WIDTH, X, empty_layer, flatten, noise, smooth

CYCLE = 2.0

DAWN_SKY = [(0, "#131B3E"), (0.14, "#25407E"), (0.28, "#5870AC"), (0.38, "#B88CB8"), (0.46, "#F2A496"), (0.55, "#FFCC88"), (1, "#FFE0A0")]
NIGHT_SKY = [(0, "#0E1230"), (0.2, "#262E60"), (0.34, "#50488C"), (0.46, "#8A60A4"), (0.6, "#B682AE"), (1, "#B682AE")]


def uneven(name, base, bumps, cell):
    """A soft ground line: one height for each column."""
    return base - bumps * noise(name, cell, 1, 5, (WIDTH, 2))[0]


def mound(center, height, width, steepness=2):
    return height * np.exp(-np.abs((X[0] - center) / width) ** steepness)


def land(heights, tone, depth, edge="#000000", behind=None):
    """Ground, and what `behind` paints on its far side."""
    layer = empty_layer(depth)
    if behind:
        behind(layer)
    s.hill(layer, heights, tone, edge)
    return layer


def woods(name, heights, tone, spans, size, gap):
    return lambda layer: s.forest(layer, name, heights, tone, spans, size, gap)


def keep(x, ground, scale, stone, roof):
    return lambda layer: s.castle(layer, x, ground, scale, stone, roof)


def birds(x, y, tone):
    def flock(seconds):
        layer = empty_layer(0.1)
        s.birds(layer, x, y, tone, seconds / CYCLE)
        return layer

    return flock


def standard_bearer(x, ground, size, rim, depth):
    """The knight with the banner, which waves."""
    def figure(seconds):
        layer = empty_layer(depth)
        s.banner(layer, x + 0.328 * size, ground - 1, size * 2.2, size * 0.78, 2 * np.pi * seconds / CYCLE)
        s.knight(layer, x, ground, size, "#10132E", rim)
        return layer

    return figure


def sunrise(name, sun, clouds):
    sky = s.sky(name, DAWN_SKY, sun, "#FFE2B0", clouds, stars=70)
    sky.lighten(s.glow(sun, "#FF9C58", 380, 0.5) + s.rays(name, sun, "#FFD8A8", 560, 0.3))
    sky.paint(*s.disc(sun, 60, "#FFFBEA"))
    sky.lighten(s.glow(sun, "#FFE6A0", 90, 0.9))
    return sky


def dawn():
    """The knight with the banner looks at the sunrise."""
    sun = (905, 575)
    hill = uneven("dawn castle hill", 800, 90, 420) - mound(1415, 150, 240, 4)
    meadow = uneven("dawn meadow", 872, 60, 700)
    front = uneven("dawn front", 1042, 40, 900) - mound(330, 150, 230)
    groves = [(60, 600), (730, 1090), (1180, 1500), (1560, 1900)]
    return [
        sunrise("dawn", sun, 0.55),
        birds(1190, 395, "#3A3A66"),
        s.mountains("dawn far", 665, 175, "#A67CA6", "#F2B49A", sun, 0.1),
        s.mountains("dawn middle", 735, 170, "#80649A", "#C892A8", sun, 0.2, 520),
        land(hill, "#4A4680", 0.34, "#2A2030", keep(1415, 640, 0.6, "#57538E", "#3C3A72")),
        land(meadow, "#23284F", 0.5, "#1C1420", woods("dawn woods", meadow, "#242A58", groves, 68, 17)),
        standard_bearer(312, 897, 196, "#7C5468", 0.8),
        land(front, "#0E1229", 0.8, "#2C1C24", woods("dawn pines", front, "#0F1330", [(1330, 1410), (1480, 1560), (1610, 1920)], 270, 34)),
    ]


def night(moon_visible=True):
    """The castle under the moon. Behind panels, which would cut the moon's disc, only its light is seen."""
    moon = (1255, 275)
    sky = s.sky("night", NIGHT_SKY, moon, "#D8C8F0", 0.45, stars=190)
    sky.lighten(s.glow(moon, "#A890D8", 240, 0.4))
    if moon_visible:
        sky.paint(*s.disc(moon, 74, "#FCEFC8", craters=0.16))
        sky.lighten(s.glow(moon, "#F8E0B0", 60, 0.12))
    hill = uneven("night castle hill", 810, 80, 420) - mound(640, 165, 260, 4)
    meadow = uneven("night meadow", 885, 60, 700)
    front = uneven("night front", 1055, 50, 900)
    groves = [(0, 330), (520, 880), (960, 1300), (1420, 1920)]
    return [
        sky,
        birds(1225, 402, "#2A2650"),
        s.mountains("night far", 625, 170, "#7C5C9C", "#B484B4", moon, 0.1),
        s.mountains("night middle", 715, 160, "#5C4A8C", "#8C68A4", moon, 0.2, 520),
        land(hill, "#39386E", 0.34, "#241E38", keep(640, 636, 0.66, "#474880", "#302F62")),
        land(meadow, "#1D2148", 0.5, "#10101C", woods("night woods", meadow, "#222650", groves, 72, 18)),
        land(front, "#0A0D22", 0.8, behind=woods("night pines", front, "#0B0E26", [(0, 520), (640, 700), (1360, 1500), (1580, 1920)], 300, 36)),
    ]


def lakeside():
    """The castle above the lake, behind the title."""
    sun = (900, 590)
    cliff = 900 * smooth(240, 370, np.abs(X[0] - 1420) + 20 * noise("cliff", 30, 1, 3, (WIDTH, 2))[0])
    far = [
        sunrise("lakeside", sun, 0.7),
        s.mountains("lakeside far", 690, 165, "#9C80B0", "#E4A8B0", sun, 0.1),
        s.mountains("lakeside middle", 770, 150, "#7468A0", "#A88CB8", sun, 0.2, 500),
        s.mountains("lakeside near", 840, 125, "#4C5090", "#7472AC", sun, 0.28, 620),
        land(uneven("rock", 720, 34, 130) + cliff, "#34386E", 0.36, "#1C1830", keep(1420, 706, 1.02, "#575C98", "#3E4178")),
    ]
    shore = uneven("lakeside front", 1078, 30, 500) - mound(60, 262, 440, 14) - mound(1900, 120, 260)
    pines = woods("lakeside pines", shore, "#0E1230", [(0, 270), (1640, 1920)], 250, 34)
    return [
        *far,
        s.lake(flatten(far), 828, "#202C5C", sun[0], "#FFDCA8", 0.36),
        standard_bearer(356, 806, 150, "#80586C", 0.8),
        land(shore, "#0D112C", 0.8, "#2C1C28", pines),
    ]
