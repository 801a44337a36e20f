"""Painting with arrays: noise, gradients and antialiased shapes on layers that a camera can move apart."""
import dataclasses
import zlib

import numpy as np
from PIL import Image, ImageDraw

WIDTH, HEIGHT = 1920, 1080
X = np.arange(WIDTH, dtype=np.float32)[None, :]
Y = np.arange(HEIGHT, dtype=np.float32)[:, None]


def color(code):
    return np.array([int(code[i : i + 2], 16) / 255 for i in (1, 3, 5)], np.float32)


def mix(a, b, amount):
    amount = np.asarray(amount, np.float32)
    if amount.ndim == 2:
        amount = amount[..., None]
    return a + (b - a) * amount


def smooth(first, last, value):
    t = np.clip((value - first) / (last - first), 0, 1)
    return t * t * (3 - 2 * t)


def gradient(stops, value):
    """The colors of `stops`, a list of (position, code), at each position in the 2D array `value`."""
    positions = [position for position, _ in stops]
    colors = np.array([color(code) for _, code in stops])
    return np.stack([np.interp(value, positions, colors[:, i]) for i in range(3)], -1).astype(np.float32)


def random_for(name):
    return np.random.default_rng(zlib.crc32(name.encode()))


def noise(name, cell_width, cell_height, octaves=5, size=(WIDTH, HEIGHT), roughness=0.5):
    """Fractal noise around 0.5. The first octave's cells have the given size in pixels, and each further one half of it."""
    random, total, weight = random_for(name), 0, 0
    for octave in range(octaves):
        cells = [max(2, round(s * 2**octave / c) + 1) for s, c in zip(size, (cell_width, cell_height))]
        grid = Image.fromarray(random.random(cells[::-1], dtype=np.float32))
        total = total + np.asarray(grid.resize(size, Image.BICUBIC)) * roughness**octave
        weight += roughness**octave
    return total / weight


def skyline(name, cell):
    """One height from 0 to 1 for each column, with pointed summits."""
    heights = 1 - np.abs(2 * noise(name, cell, 1, 8, (WIDTH, 2), 0.56)[0] - 1)
    return (heights - heights.min()) / (heights.max() - heights.min())


def shape(points, detail=2):
    """The coverage of a polygon, or of several."""
    polygons = points if isinstance(points[0][0], (tuple, list)) else [points]
    x, y = np.concatenate([np.array(polygon, float) for polygon in polygons]).T
    left, right = (int(np.clip(edge, 0, WIDTH)) for edge in (x.min() - 1, x.max() + 2))
    top, bottom = (int(np.clip(edge, 0, HEIGHT)) for edge in (y.min() - 1, y.max() + 2))
    cover = np.zeros((HEIGHT, WIDTH), np.float32)
    if left < right and top < bottom:
        image = Image.new("L", ((right - left) * detail, (bottom - top) * detail))
        draw = ImageDraw.Draw(image)
        for polygon in polygons:
            draw.polygon([((px - left) * detail, (py - top) * detail) for px, py in polygon], fill=255)
        cover[top:bottom, left:right] = np.asarray(image.reduce(detail), np.float32) / 255
    return cover


def curve(points, steps=12):
    """A closed smooth outline through the points."""
    points = np.array(points, float)
    before, after, later = (np.roll(points, -shift, 0) for shift in (-1, 1, 2))
    outline = []
    for p0, p1, p2, p3 in zip(before, points, after, later):
        for t in np.arange(steps) / steps:
            outline.append(tuple(p1 + t / 2 * (p2 - p0 + t * (2 * p0 - 5 * p1 + 4 * p2 - p3 + t * (3 * (p1 - p2) + p3 - p0)))))
    return outline


def blur(values, radius):
    """Three box blurs, which are close to a Gaussian one."""
    for axis in (0, 1) * 3:
        width = [(radius, radius + 1) if i == axis else (0, 0) for i in range(values.ndim)]
        sums = np.cumsum(np.pad(values, width, mode="edge"), axis, dtype=np.float64)
        ends, starts = np.split(sums, [2 * radius + 1], axis)[1], np.split(sums, [-(2 * radius + 1)], axis)[0]
        values = ((ends - starts) / (2 * radius + 1)).astype(np.float32)
    return values


@dataclasses.dataclass
class Layer:
    """`depth` is 0 at infinity and 1 in the foreground."""

    colors: np.ndarray
    cover: np.ndarray
    depth: float = 0

    def paint(self, colors, cover):
        """Paints over this layer, which grows where it was transparent."""
        cover = np.broadcast_to(cover, (HEIGHT, WIDTH))
        total = cover + self.cover * (1 - cover)
        share = np.divide(cover, total, out=np.zeros_like(total), where=total > 0)
        self.colors = mix(self.colors, np.broadcast_to(colors, self.colors.shape), share)
        self.cover = total

    def lighten(self, light):
        self.colors = self.colors + light


def empty_layer(depth):
    return Layer(np.zeros((HEIGHT, WIDTH, 3), np.float32), np.zeros((HEIGHT, WIDTH), np.float32), depth)


def flatten(layers, seconds=0.0):
    picture = layers[0].colors
    for layer in layers[1:]:
        layer = layer(seconds) if callable(layer) else layer
        picture = mix(picture, layer.colors, layer.cover)
    return picture


def to_image(picture):
    dither = random_for("dither").random(picture.shape[:2], dtype=np.float32)[..., None] - 0.5  # hides the steps of slow gradients
    return Image.fromarray(np.clip(picture * 255 + 0.5 + dither, 0, 255).astype(np.uint8))
