"""Turns letters.txt into the game's own fonts. Needs fontTools (Debian: python3-fonttools).

    python3 make.py                 writes assets/Fonts/Title.ttf and Label.ttf
"""
import math
import re
import unicodedata
from pathlib import Path

from fontTools.feaLib.builder import addOpenTypeFeaturesFromString
from fontTools.fontBuilder import FontBuilder
from fontTools.pens.ttGlyphPen import TTGlyphPen

HERE = Path(__file__).parent
FONTS = HERE / "../../assets/Fonts"
PENS = {"Title": 17, "Label": 14.5}
UNIT = 8  # font units for one of letters.txt

# What looks alike in both scripts is drawn once.
SAME = dict(zip("АВЕКМНОРСТХІЅЈаеорсухіјѕӘәҮһ", "ABEKMHOPCTXISJaeopcyxijsƏəYh"))

# Marks around the middle of a letter, over a small one; over a capital they stand 24 higher.
MARKS = {
    "\u0300": "M5 -65L-5 -74", "\u0301": "M-5 -65L5 -74", "\u0302": "M-10 -65L0 -74L10 -65", "\u030c": "M-10 -74L0 -65L10 -74",
    "\u0303": "M-12 -66C-6 -76 0 -74 2 -70C5 -65 9 -65 12 -73", "\u0308": "M-11 -69L-11 -68.9;M11 -69L11 -68.9",
    "\u0306": "M-12 -76C-9 -65 9 -65 12 -76", "\u030a": "E 0 -71 6 6", "\u0304": "M-10 -69L10 -69", "\u0307": "M0 -69L0 -68.9",
    "\u030b": "M-11 -65L-4 -74;M5 -65L12 -74", "\u0327": "M1 3L4 10L-5 16", "\u0328": "M6 0C-4 8 0 17 10 14",
}
BELOW = "\u0327\u0328"

KERNING = """
@overhang = [T uni0413 uni0422 F P uni0420 V W Y uni0423 uni0490];
@round = [a c d e g o q s uni0430 uni0435 uni043E uni0441 uni0444 uni044D uni0451 uni0434 uni043B comma period];
@slope = [A uni0410 uni0414 uni041B];
@wing = [T V W Y uni0422 uni0423 uni0427];
feature kern {
    pos @overhang @round -52;
    pos @overhang @slope -60;
    pos [A uni0410 L] @wing -56;
} kern;
"""


def read_letters():
    letters = {}
    for line in (HERE / "letters.txt").read_text("utf-8").splitlines():
        if line[1:2] == " " and line[2:3].isdigit():
            letter, width, strokes = line.split(" ", 2)
            letters[letter] = (float(width), [curve for stroke in strokes.split(";") for curve in curves(stroke)], [])
    for copy, original in SAME.items():
        letters.setdefault(copy, letters[original])
    return letters


def curves(stroke):
    """A stroke as single curves, each a list of 2 or 4 points; an ellipse as one of its middle and radii."""
    numbers = [float(x) for x in re.findall(r"-?[\d.]+", stroke)]
    if stroke.startswith("E"):
        return [("ellipse", *numbers)]
    found, at = [], None
    for command, text in re.findall(r"([MLC])([^MLC]*)", stroke):
        n = [float(x) for x in re.findall(r"-?[\d.]+", text)]
        points = list(zip(n[::2], n[1::2]))
        if command != "M":
            found.append([at, *points])
        at = points[-1]
    return found


def compose(letters):
    """Adds letters with marks from their parts."""
    for code in [*range(0xC0, 0x180), 0x218, 0x219, 0x21A, 0x21B, 0x400, 0x401, 0x403, 0x407, 0x40C, 0x40D, 0x40E, 0x419, 0x439,
                 0x450, 0x451, 0x453, 0x457, 0x45C, 0x45D, 0x45E]:
        parts = unicodedata.normalize("NFD", chr(code).replace("ș", "ş").replace("Ș", "Ş").replace("ț", "ţ").replace("Ț", "Ţ"))
        if chr(code) in letters or len(parts) != 2 or parts[1] not in MARKS:
            continue
        base = {"i": "ı", "і": "ı"}.get(parts[0], parts[0]) if parts[1] not in BELOW else parts[0]
        if base not in letters:
            continue
        width, drawn, _ = letters[base]
        rise = -24 if parts[1] not in BELOW and (parts[0].isupper() or parts[0] in "bdhkl") else 0
        mark = [shift(curve, width / 2, rise) for stroke in MARKS[parts[1]].split(";") for curve in curves(stroke)]
        letters[chr(code)] = (width, drawn, mark)


def shift(curve, x, y):
    if curve[0] == "ellipse":
        return ("ellipse", curve[1] + x, curve[2] + y, *curve[3:])
    return [(a + x, b + y) for a, b in curve]


def sample(curve):
    """Points of a curve with their directions."""
    if len(curve) == 2:
        (x0, y0), (x1, y1) = curve
        direction = math.atan2(y1 - y0, x1 - x0)
        return [(x0, y0, direction), (x1, y1, direction)]
    found = []
    for i in range(9):
        t = i / 8
        u = 1 - t
        point = [u**3 * a + 3 * u * u * t * b + 3 * u * t * t * c + t**3 * d for a, b, c, d in zip(*curve)]
        slope = [u * u * (b - a) + 2 * u * t * (c - b) + t * t * (d - c) for a, b, c, d in zip(*curve)]
        found.append((*point, math.atan2(slope[1], slope[0])))
    return found


def outline(pen, places, move):
    """Closes a smooth line through places with directions."""
    def bend(a, b):
        """Where the tangents of two places meet, or None where they run on."""
        turn = math.sin(b[2] - a[2])
        if abs(turn) < 0.01:
            return None
        way = ((b[0] - a[0]) * math.sin(b[2]) - (b[1] - a[1]) * math.cos(b[2])) / turn
        return a[0] + way * math.cos(a[2]), a[1] + way * math.sin(a[2])

    pen.moveTo(move(places[0]))
    for a, b in zip(places, places[1:] + places[:1]):
        middle = bend(a, b)
        if middle:
            pen.qCurveTo(move(middle), move(b))
        elif b is not places[0]:
            pen.lineTo(move(b))
    pen.closePath()


def draw(pen, curve, radius, move):
    """What a round pen leaves behind on its way."""
    def beside(place, angle):
        return place[0] + radius * math.cos(place[2] + angle), place[1] + radius * math.sin(place[2] + angle)

    if curve[0] == "ellipse":
        _, x, y, rx, ry = curve
        ring = []
        for i in range(24):
            a = i * math.tau / 24
            ring.append((x + rx * math.cos(a), y + ry * math.sin(a), math.atan2(ry * math.cos(a), -rx * math.sin(a))))
        outline(pen, [(*beside(p, -math.pi / 2), p[2]) for p in ring], move)
        if min(rx, ry) > radius:
            outline(pen, [(*beside(p, math.pi / 2), p[2]) for p in reversed(ring)], move)
        return
    way = sample(curve)
    places = [(*beside(p, -math.pi / 2), p[2]) for p in way]
    places += [(*beside(way[-1], a), way[-1][2] + a + math.pi / 2) for a in (-math.pi / 4, 0, math.pi / 4)]
    places += [(*beside(p, math.pi / 2), p[2] + math.pi) for p in reversed(way)]
    places += [(*beside(way[0], a), way[0][2] + a + math.pi / 2) for a in (math.pi * 3 / 4, math.pi, math.pi * 5 / 4)]
    outline(pen, places, move)


def glyph_name(letter):
    names = {",": "comma", ".": "period", " ": "space"}
    return names.get(letter) or (letter if letter.isascii() and letter.isalpha() else f"uni{ord(letter):04X}")


def build(name, width, letters):
    def move(point):
        return round((point[0] + width / 2) * UNIT), round((6.5 - point[1]) * UNIT)

    glyphs, metrics = {}, {}
    box = TTGlyphPen(None)
    for curve in curves("M4 -72L36 -72L36 -2L4 -2L4 -72"):
        draw(box, curve, 4, move)
    glyphs[".notdef"], metrics[".notdef"] = box.glyph(), (58 * UNIT, 0)
    for space, advance in ((" ", 30), ("\u00a0", 30), ("\u2009", 14), ("\u202f", 14)):
        glyphs[glyph_name(space)], metrics[glyph_name(space)] = TTGlyphPen(None).glyph(), (advance * UNIT, 0)
    for letter, (room, drawn, mark) in letters.items():
        pen = TTGlyphPen(None)
        for curve in drawn:
            draw(pen, curve, width / 2, move)
        for curve in mark:
            draw(pen, curve, width * 0.4, move)
        glyphs[glyph_name(letter)], metrics[glyph_name(letter)] = pen.glyph(), (round((room + width + 1) * UNIT), 0)

    font = FontBuilder(1000, isTTF=True)
    font.setupGlyphOrder(list(glyphs))
    font.setupCharacterMap({ord(x): glyph_name(x) for x in [*letters, " ", "\u00a0", "\u2009", "\u202f"]})
    font.setupGlyf(glyphs)
    table = font.font["glyf"]
    font.setupHorizontalMetrics({x: (advance, getattr(table[x], "xMin", 0)) for x, (advance, _) in metrics.items()})
    font.setupHorizontalHeader(ascent=950, descent=-250)
    font.setupNameTable({"familyName": f"Velmora {name}", "styleName": "Regular"})
    font.setupOS2(sTypoAscender=950, sTypoDescender=-250, usWinAscent=980, usWinDescent=260, sxHeight=504, sCapHeight=696)
    font.setupPost()
    addOpenTypeFeaturesFromString(font.font, KERNING)
    font.font["head"].created = font.font["head"].modified = 0
    font.font.recalcTimestamp = False
    font.save(FONTS / f"{name}.ttf")
    print(f"{name}: {len(letters)} letters")


if __name__ == "__main__":
    all_letters = read_letters()
    compose(all_letters)
    for font_name, pen_width in PENS.items():
        build(font_name, pen_width, all_letters)
