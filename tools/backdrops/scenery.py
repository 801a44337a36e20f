"""What the backdrops are composed of: sky, mountains, water, trees, a castle, and the knight with the banner."""
import numpy as np

from painting import HEIGHT, WIDTH, Layer, X, Y, blur, color, curve, gradient, mix, noise, random_for, shape, skyline, smooth


def sky(name, stops, light, light_color, clouds=0.5, stars=0):
    """`light` is the position of the sun or moon, which colors the clouds around it."""
    colors = gradient(stops, np.broadcast_to(Y / HEIGHT, (HEIGHT, WIDTH)))
    random = random_for(name)
    for _ in range(stars):
        x, y = random.integers(2, WIDTH - 2), int(random.random() ** 1.6 * HEIGHT * 0.45)
        colors[y, x] += random.uniform(0.15, 0.75) * (1 - y / HEIGHT * 2)
        if random.random() < 0.15:
            colors[y - 1 : y + 2, x] += 0.14
            colors[y, x - 1 : x + 2] += 0.14
    distance = np.hypot((X - light[0]) * 0.55, Y - light[1]) / HEIGHT
    drift = noise(name + "drift", 900, 300, 2) * 130 - 65
    wisps = noise(name, 620, 62, 7)
    rows = np.clip(Y + drift, 0, HEIGHT - 1).astype(int)
    wisps = wisps[rows, np.broadcast_to(X.astype(int), rows.shape)]
    cover = smooth(0.52, 0.8, wisps) * smooth(0.6, 0.3, Y / HEIGHT) * smooth(-0.05, 0.2, Y / HEIGHT) * clouds
    lit = mix(mix(colors, color("#FFFFFF"), 0.16), color(light_color), np.exp(-distance * 2.4))
    return Layer(mix(colors, lit, cover), np.ones((HEIGHT, WIDTH), np.float32))


def glow(center, tone, reach, strength=1.0):
    distance = np.hypot(X - center[0], Y - center[1])
    return color(tone) * (strength * np.exp(-distance / reach))[..., None]


def rays(name, center, tone, reach, strength=0.5):
    """Beams of different width and length from a light behind the mountains."""
    angle, distance = np.arctan2(center[1] - Y, X - center[0]), np.hypot(X - center[0], Y - center[1])
    beams = smooth(0.44, 0.9, noise(name + "beams", 30, 1, 5, (WIDTH, 2), 0.7)[0])
    beams = np.interp(angle % (2 * np.pi), np.linspace(0, 2 * np.pi, WIDTH), beams)
    fall = np.exp(-distance / reach) * smooth(20, 200, distance) * smooth(0, 0.25, np.sin(angle))
    return color(tone) * (strength * beams * fall)[..., None]


def disc(center, radius, tone, craters=0):
    distance = np.hypot(X - center[0], Y - center[1])
    spots = 1 - craters * smooth(0.42, 0.7, noise("moon", 60, 60, 4))
    return color(tone) * spots[..., None], np.clip(radius - distance + 0.5, 0, 1)


def mountains(name, base, height, near, far, light, depth, cell=420, haze=0.6, relief=0.1):
    """`near` colors the ridge and `far` the haze that fills the valley before it."""
    ridge = base - height * skyline(name, cell)
    below = Y - ridge
    rock = 1 - np.abs(2 * noise(name + "rock", 230, 170, 5) - 1)  # ridges that run down from the summits
    side = np.gradient(blur(rock, 2), axis=1)
    facing = side * np.tanh((light[0] - X) / 300) * np.exp(-np.maximum(below, 0) / (height * 0.55))
    colors = mix(color(near), color(far), smooth(0, height * 1.15, below) * haze)
    colors = colors * (1 + np.clip(facing * relief * 140, -0.22, 0.3))[..., None]
    mist = smooth(0.42, 0.75, noise(name + "mist", 420, 90, 5)) * smooth(height * 0.15, height * 0.9, below)
    colors = mix(colors, color(far) * 1.1, mist * haze * 0.5)
    edge = np.exp(-np.maximum(below, 0) / 2.5) * np.exp(-np.abs(X - light[0]) / 700)
    return Layer(colors + (edge * 0.16)[..., None], np.clip(below + 0.5, 0, 1), depth)


def hill(layer, heights, tone, edge):
    """Ground below `heights`, one for each column, with an edge that catches the light."""
    below = Y - heights
    grain = 0.75 + 0.5 * noise("ground", 130, 40, 6)
    layer.paint(color(tone) * grain[..., None] + color(edge) * np.exp(-np.maximum(below, 0) / 5)[..., None], np.clip(below + 0.5, 0, 1))


def pine(random, x, ground, height):
    """The outline of a conifer: rows of branches that hang at the tips."""
    rows = max(8, int(height / 11))
    left, right = [], []
    for row in range(rows):
        top, reach = row / rows, height * 0.17 * ((row + 0.8) / rows) ** 0.85
        for side, points in ((-1, left), (1, right)):
            tip = reach * random.uniform(0.75, 1.15)
            y = ground - height * (1 - top)
            points += [(x + side * tip * 0.62, y + height / rows * 0.4), (x + side * tip, y + height / rows * random.uniform(1.1, 1.7))]
    return [(x, ground - height), *right, (x + height * 0.02, ground + 4), (x - height * 0.02, ground + 4), *reversed(left)]


def forest(layer, name, heights, tone, spans, size, gap):
    """Pines along the ground line `heights`, in spans of (first, last) columns."""
    random, trees = random_for(name), []
    for first, last in spans:
        x = first
        while x < last:
            column = int(np.clip(x, 0, WIDTH - 1))
            rim = min(1, (x - first) / 90 + 0.45, (last - x) / 90 + 0.45)
            trees.append(pine(random, x, float(heights[column]) + 6, size * rim * random.uniform(0.55, 1.1)))
            x += gap * random.uniform(0.4, 1.6)
    layer.paint(color(tone), shape(trees))


def castle(layer, x, ground, scale, stone, roof, windows="#FFD978", flags="#D6603C"):
    """Towers of (x, width, height, roof height); without a roof a tower has battlements."""
    towers = [(-196, 34, 96, 0), (196, 34, 100, 0), (-150, 52, 170, 74), (150, 52, 158, 70), (-92, 70, 190, 0), (96, 74, 172, 0),
              (-44, 48, 262, 104), (50, 46, 238, 92), (0, 74, 226, 0), (4, 44, 360, 138)]
    flagpoles, banners, lit = [], [], []
    random = random_for(f"castle {x}")
    for at, width, height, top in towers:
        left, right, upper = x + (at - width / 2) * scale, x + (at + width / 2) * scale, ground - height * scale
        across = np.clip((X - left) / (right - left), 0, 1)
        shade = 0.62 + 0.5 * np.sin(np.pi * across * 0.8)
        courses = 1 + 0.05 * (np.floor(Y / (7 * scale)) % 2) + 0.1 * (noise("stone", 26, 9, 3) - 0.5)
        layer.paint(color(stone) * (shade * courses)[..., None], shape([(left, upper), (right, upper), (right, ground + 9), (left, ground + 9)]))
        rim = 5 * scale
        crown = [(left - rim, upper), (right + rim, upper), (right + rim, upper + 15 * scale), (right, upper + 24 * scale),
                 (left, upper + 24 * scale), (left - rim, upper + 15 * scale)]
        layer.paint(color(stone) * (shade * 1.12)[..., None], shape(crown))
        if top:
            peak = upper - top * scale
            layer.paint(color(roof) * (shade * 1.1)[..., None], shape([(left - 2 * rim, upper + 1), (x + at * scale, peak), (right + 2 * rim, upper + 1)]))
        else:
            peak, teeth = upper, max(3, round(width / 13))
            step = (right - left + 2 * rim) / (2 * teeth - 1)
            merlons = [[(left - rim + 2 * i * step + dx, upper - dy) for dx, dy in ((0, -1), (0, 9 * scale), (step, 9 * scale), (step, -1))]
                       for i in range(teeth)]
            layer.paint(color(stone) * (shade * 1.12)[..., None], shape(merlons))
        if top or width > 60:
            pole = x + at * scale
            flagpoles.append([(pole - scale, peak), (pole - scale, peak - 42 * scale), (pole + scale, peak - 42 * scale), (pole + scale, peak)])
            banners.append([(pole, peak - 41 * scale), (pole + 14 * scale, peak - 44 * scale), (pole + 34 * scale, peak - 37 * scale),
                            (pole + 25 * scale, peak - 32 * scale), (pole + 32 * scale, peak - 24 * scale), (pole + 14 * scale, peak - 28 * scale), (pole, peak - 24 * scale)])
        for floor in range(int(height // 62)):
            if random.random() < 0.8:
                wx, wy = x + (at + random.choice([-0.2, 0, 0.2]) * width) * scale, upper + (40 + floor * 56) * scale
                lit.append([(wx - 3.4 * scale, wy + 14 * scale), (wx - 3.4 * scale, wy + 4 * scale), (wx, wy), (wx + 3.4 * scale, wy + 4 * scale), (wx + 3.4 * scale, wy + 14 * scale)])
    gate = [(-17, 2), (-17, -30), (-11, -41), (0, -46), (11, -41), (17, -30), (17, 2)]
    lit.append([(x + dx * scale, ground + dy * scale) for dx, dy in gate])
    layer.paint(color(stone) * 0.5, shape(flagpoles))
    layer.paint(color(flags), shape(banners))
    panes = shape(lit)
    layer.paint(color(windows), panes)
    layer.lighten(color(windows) * (blur(panes, max(2, round(7 * scale))) * 0.5)[..., None])


def knight(layer, x, ground, size, tone, rim):
    """Seen from behind, in a cape and a plumed helmet, the right hand on a pole. `size` is the height in pixels."""
    def place(points):
        return [(x + px * size, ground - py * size) for px, py in points]

    cape = curve([(-0.06, 0.83), (0.07, 0.83), (0.13, 0.6), (0.15, 0.3), (0.12, 0.13), (0.03, 0.17), (-0.08, 0.11), (-0.2, 0.15), (-0.33, 0.08), (-0.22, 0.35), (-0.13, 0.62)])
    legs = [[(-0.09, 0.3), (-0.01, 0.3), (-0.015, 0.03), (0.02, 0), (-0.1, 0), (-0.085, 0.04)], [(0.02, 0.3), (0.1, 0.3), (0.1, 0.04), (0.15, 0), (0.03, 0), (0.035, 0.04)]]
    arm = curve([(0.06, 0.8), (0.12, 0.79), (0.2, 0.63), (0.3, 0.69), (0.325, 0.65), (0.21, 0.555), (0.15, 0.6), (0.08, 0.7)])
    head = curve([(-0.065, 0.9), (-0.06, 0.97), (0, 1.005), (0.06, 0.97), (0.068, 0.9), (0.05, 0.835), (-0.045, 0.835)])
    plume = curve([(0.02, 1.0), (-0.05, 1.06), (-0.16, 1.045), (-0.25, 0.95), (-0.2, 0.975), (-0.1, 1.0), (-0.03, 0.985)])
    shoulders = curve([(-0.11, 0.8), (-0.05, 0.85), (0.05, 0.85), (0.13, 0.79), (0.1, 0.73), (-0.09, 0.73)])
    figure = shape([place(part) for part in (cape, *legs, arm, head, plume, shoulders)])
    light = np.clip(figure - np.roll(blur(figure, 2), -3, 1), 0, 1)  # the edges that face right
    layer.paint(mix(color(tone), color(rim), light), figure)


def banner(layer, x, ground, pole, span, phase=0.0, cloth="#C23038", trim="#F0BC58", tone="#14142E"):
    """A swallow-tailed flag with a rising sun on a pole. `phase` makes it wave."""
    top = ground - pole
    layer.paint(color(tone), shape([[(x - 3, ground), (x - 3, top), (x + 3, top), (x + 3, ground)], [(x - 7, top + 6), (x, top - 34), (x + 7, top + 6)]]))
    along = np.clip((X - x) / span, 0, 1.2)
    wave = np.sin(along * 6.2 - phase) * along * span * 0.055
    v = (Y - top - 16 - wave) / (span * 0.78)
    u = (X - x - 3) / span
    notch = 1 - 0.24 * (1 - np.abs(2 * v - 1))
    width = span / 1.5

    def inside(value):
        return np.clip(value * width + 0.5, 0, 1)

    cover = inside(u) * inside(notch - u) * inside(v) * inside(1 - v)
    edge = np.minimum(np.minimum(v, 1 - v), notch - u)
    shade = 0.92 + 0.3 * np.cos(along * 6.2 - phase)
    sun_u, sun_v = (u - 0.4) / 0.78, v - 0.58
    radius, angle = np.hypot(sun_u, sun_v), np.arctan2(-sun_v, sun_u)
    above = inside(-sun_v)
    beams = inside(np.cos(angle * 8) * 0.5 - 0.2) * inside(0.33 - radius) * inside(radius - 0.23) * above
    emblem = np.maximum(np.maximum(inside(0.18 - radius) * above, beams), inside(0.2 - np.abs(sun_u)) * inside(0.02 - np.abs(sun_v - 0.06)))
    gold = np.maximum(emblem, inside(0.05 - edge))
    layer.paint(mix(color(cloth), color(trim), gold) * shade[..., None], cover)


def birds(layer, x, y, tone, phase=0.0):
    flock = []
    for i, (dx, dy) in enumerate([(0, 0), (22, 9), (45, 16), (67, 30), (92, 36), (-21, 14), (-46, 20), (-70, 35), (-96, 41)]):
        lift = 4 + 3 * np.sin(4 * np.pi * phase + i * 1.7)
        bx, by = x + dx, y + dy
        flock.append([(bx - 10, by - lift), (bx - 5, by - lift - 1), (bx, by), (bx + 5, by - lift - 1), (bx + 10, by - lift), (bx + 5, by - lift + 2), (bx, by + 3), (bx - 5, by - lift + 2)])
    layer.paint(color(tone), shape(flock, 3))


def lake(scene, shore, tone, light_x, light_color, depth):
    """Water below the line `shore` that mirrors the flattened picture `scene`."""
    below = np.maximum(Y - shore, 0)
    ripple = noise("ripple", 300, 9, 4) - 0.5
    rows = np.clip(shore - below * 1.12 - ripple * (8 + below * 0.34), 0, shore - 1).astype(int)
    columns = np.clip(X + (noise("sway", 240, 7, 3) - 0.5) * (4 + below * 0.14), 0, WIDTH - 1).astype(int)
    colors = mix(scene[rows, columns], color(tone), 0.42 + 0.3 * smooth(0, 360, below))
    glints = smooth(0.6, 0.8, noise("glints", 150, 5, 4)) * np.exp(-np.abs(X - light_x) / (90 + below * 0.8)) * smooth(330, 10, below)
    colors = colors + color(light_color) * (glints * 0.75)[..., None]
    return Layer(colors + (np.exp(-below / 2) * 0.12)[..., None], (Y >= shore) * np.ones((HEIGHT, WIDTH), np.float32), depth)
