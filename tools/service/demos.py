#!/usr/bin/python3
"""Writes the three guardian demos of the crowns shop: data/*TowerDemo.xml and packages/*TowerDemo.svg.

Each demo is a function that says what stands where in one frame. docs/packages.md describes the files."""
import math
from pathlib import Path

HERE = Path(__file__).resolve().parent
FRAMES = 150
ROAD_Y = 114  # Where feet stand.
ENTRANCE_X = 268
GUARDIAN_SCALE = 1.25
GROUND, FIGURES, EFFECTS = 1, 2, 3  # Layers.
NOTE = "<!-- Written by tools/service/demos.py. -->\n"

SCENE = """<clipPath id="window"><rect x="2" y="2" width="296" height="128" rx="14"/></clipPath>
<g id="scene"><g clip-path="url(#window)">
  <g class="{world}">
    <rect fill="#9dd15e" width="300" height="132"/>
    <path fill="#93c955" d="M20 0H60V132H20ZM100 0H140V132H100ZM180 0H220V132H180ZM260 0H300V132H260Z"/>
    <path fill="#ecce95" stroke="#cda267" stroke-width="3"
          d="M-6 92C60 86 110 96 170 91C220 87 260 94 306 90V120C250 124 220 117 170 121C110 126 60 116 -6 122Z"/>
  </g>
  <use xlink:href="world_{world}.svg#{props}_Prop_1" transform="translate(14 10)"/>
  <use xlink:href="world_{world}.svg#{props}_Prop_4" transform="translate(74 8)"/>
</g>
<rect x="2" y="2" width="296" height="128" rx="14" fill="none" stroke="#3b2340" stroke-width="3"/></g>"""


def share(frame, start, end):
    """0 up to the start, 1 from the end on."""
    return min(max((frame - start) / (end - start), 0), 1)


class Demo:
    def __init__(self, name, world):
        self.name = name
        self.world = world
        self.drawings = {}
        self.lines = []

    def place(self, name, symbol, matrix, alpha, layer):
        numbers = "".join(f"<{key}>{round(value, 2):g}</{key}>" for key, value in zip("a b c d tx ty".split(), matrix))
        self.lines.append(
            f'<animationObject name="{name}" symbolName="{symbol}"><matrix>{numbers}</matrix><visible>true</visible>'
            f"<alpha>{round(100 * alpha)}</alpha><layer>{layer}</layer></animationObject>")

    def show(self, role, art, size, x, y, pose=1, scale=(1, 1), turn=0, alpha=1, layer=FIGURES, zoom=1):
        """Shows one frame of a piece of the game's art with its middle at x, y. Unlike a scale, a zoom stays sharp."""
        if alpha <= 0:
            return
        symbol = f"{art.split('#')[1]}_{pose}"
        self.drawings[symbol] = f'<use xlink:href="{art}" data-frame="{pose}" transform="scale({zoom})"/>'
        size = (size[0] * zoom, size[1] * zoom)
        a, b = scale[0] * math.cos(turn), scale[0] * math.sin(turn)
        c, d = -scale[1] * math.sin(turn), scale[1] * math.cos(turn)
        left, top = x - (a * size[0] + c * size[1]) / 2, y - (b * size[0] + d * size[1]) / 2
        self.place(f"{role}_{symbol}", symbol, (a, b, c, d, left, top), alpha, layer)

    def guardian(self, school, x, frame, throws=(), holds=False):
        """A guardian that breathes, and throws at the given frames."""
        pose = (1, 10, 19, 10)[frame * 16 // FRAMES % 4]
        for throw in throws:
            if -6 <= frame - throw < 8:
                pose = 37 + (frame - throw + 6) // 2 * 2
        self.show(school, f"guardians.svg#{school}Tower_3", (48, 56), x, 50, 43 if holds else pose,
                  zoom=GUARDIAN_SCALE)

    def monster(self, art, size, x, frame, born, dies, health):
        """A monster with its health bar. It fades in, and ends in a puff of flour."""
        y = ROAD_Y - size[1] / 2
        if 0 <= frame - dies < 12:
            self.show(art, "effects.svg#EnemyDeath", (32, 32), x, y, (frame - dies) // 2 * 2 + 1, zoom=1.4)
        if frame >= dies:
            return
        alpha = share(frame, born, born + 8)
        self.show(art, f"monsters.svg#{art}", size, x, y, (1, 5, 11, 15)[frame // 5 % 4], alpha=alpha)
        top = ROAD_Y - size[1] - 4
        if health < 1:
            self.show(art, "effects.svg#HealthMeter", (32, 10), x, top, layer=EFFECTS)
            self.show(art, "effects.svg#HealthBar", (26, 4), x - 13 * (1 - health), top, scale=(health, 1),
                      layer=EFFECTS + 1)

    def shot(self, school, start, end, frame, thrown, lands, arc=0):
        if thrown <= frame < lands:
            way = share(frame, thrown, lands)
            x = start[0] + (end[0] - start[0]) * way
            y = start[1] + (end[1] - start[1]) * way - arc * math.sin(way * math.pi)
            self.show("shot", f"shots.svg#{school}Shot", (20, 20), x, y, frame // 2 % 4 * 2 + 1, layer=EFFECTS)

    def write(self, play):
        for count in range(FRAMES + 1):
            self.lines.append(f'<frame count="{count}">')
            self.place("scene", "scene", (1, 0, 0, 1, 0, 0), 1, 0)
            play(self, count)
            self.lines.append("</frame>")
        (HERE.parents[1] / "data" / f"{self.name}.xml").write_text(NOTE + "\n".join(["<xml>", *self.lines, "</xml>\n"]))

        self.drawings["scene"] = '<use xlink:href="#scene"/>'
        children = "".join(f'  <g data-name="{name}">{use}</g>\n' for name, use in sorted(self.drawings.items()))
        (HERE / "packages" / f"{self.name}.svg").write_text(
            '<?xml-stylesheet type="text/css" href="art.css"?>\n'
            '<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink" width="300" height="132">\n'
            f"{NOTE}<defs>\n{SCENE.format(world=self.world, props=self.world.upper())}\n</defs>\n"
            f'<svg id="{self.name}" width="300" height="132" data-frames="{FRAMES + 1}/{FRAMES + 1}">\n{children}</svg>\n</svg>\n')


def moon(demo, frame):
    """A fire guardian fells a monster in the moonlight, and more silver rises than usual."""
    throws, flight, dies = (38, 62, 86), 9, 95

    def x_at(moment):
        return ENTRANCE_X - 1.6 * min(moment, dies)

    demo.guardian("Moon", 160, frame)
    demo.guardian("Fire", 250, frame, throws)
    x = x_at(frame)
    if 25 <= frame < dies:
        demo.show("moonlight", "effects.svg#MoonEnemyEffect", (40, 40), x, ROAD_Y - 12, frame // 5 % 6 * 5 + 1,
                  (1.6, 1.4), alpha=share(frame, 25, 32), layer=GROUND)
    hits = sum(frame >= throw + flight for throw in throws)
    demo.monster("Gobbler", (46, 44), x, frame, 0, dies, 1 - hits / len(throws))
    for throw in throws:
        demo.shot("Fire", (226, 38), (x_at(throw + flight), 92), frame, throw, throw + flight)
    for index, side in enumerate((0, -24, 24)):
        start = dies + 4 + 9 * index
        rise = share(frame, start, start + 14)
        alpha = min(4 * rise, 1 - share(frame, FRAMES - 8, FRAMES))
        demo.show(f"silver{index}", "effects.svg#MoneyIncrease", (24, 28), x + side * rise,
                  100 - (12 + abs(side) / 3) * math.sin(rise * math.pi / 2), alpha=alpha, layer=EFFECTS)


def star(demo, frame):
    """The beam stays on one monster, and grows through its four strengths."""
    locks, dies = 32, 128
    has_beam = locks <= frame < dies
    held = share(frame, locks, dies)
    x = ENTRANCE_X - 1.5 * min(frame, dies)
    demo.guardian("Star", 250, frame, holds=has_beam)
    demo.monster("Cyclops", (54, 50), x, frame, 0, dies, 1 - held**2.2)
    if not has_beam:
        return
    level, pose = 1 + int(held * 4), frame // 2 % 2 * 4 + 1
    ladle, target = (226, 42), (x, 90)
    dx, dy = target[0] - ladle[0], target[1] - ladle[1]
    demo.show("beam", f"shots.svg#StarShot_{level}", (64, 8 + 4 * level), ladle[0] + dx / 2, ladle[1] + dy / 2, pose,
              (math.hypot(dx, dy) / 64, 1), math.atan2(dy, dx), layer=EFFECTS)
    for role, end in (("ladle", ladle), ("target", target)):
        demo.show(role, f"shots.svg#StarShotGlow_{level}", (32, 32), *end, pose, layer=EFFECTS + 2)


def sun(demo, frame):
    """A shot leaves a crater, which slows and burns the two monsters that walk into it."""
    thrown, lands, crater_x, rim_x = 22, 40, 128, 168
    # The crater lasts, fades and slows as that of a third-level guardian does on a map.
    gone, fading, slow = lands + 66, 30, 0.62
    walk, burn = 45, 45
    pace = (ENTRANCE_X - rim_x) / walk
    demo.guardian("Sun", 250, frame, [thrown])
    demo.shot("Sun", (226, 38), (crater_x, 104), frame, thrown, lands, arc=34)
    grown = 0.6 + 0.4 * share(frame, lands, lands + 4)
    heat = (frame >= lands) * (1 - share(frame, gone - fading, gone))
    demo.show("crater", "effects.svg#CraterBack", (136, 96), crater_x, 105, scale=(grown, 0.45 * grown), alpha=heat,
              layer=GROUND)
    demo.show("heat", "effects.svg#SunCrater", (96, 96), crater_x, 105, scale=(grown, 0.45 * grown),
              alpha=heat * (0.8 + 0.2 * math.sin(frame / 3)), layer=GROUND)
    for art, size, born in (("Skeleton", (42, 44), 0), ("CatBandit", (44, 42), 20)):
        steps_in, dies = born + walk, born + walk + burn
        burnt = share(frame, steps_in, dies)
        x = ENTRANCE_X - pace * (walk * share(frame, born, steps_in) + slow * burn * burnt)
        demo.monster(art, size, x, frame, born, dies, 1 - burnt)
        if 0 < burnt < 1:
            demo.show(art, "effects.svg#FireEffect", (22, 28), x + 6, 80, 9 + frame // 3 % 3 * 4, (0.8, 0.8),
                      layer=EFFECTS)


Demo("moonTowerDemo", "lu").write(moon)
Demo("starTowerDemo", "ri").write(star)
Demo("sunTowerDemo", "vo").write(sun)
