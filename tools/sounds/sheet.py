#!/usr/bin/python3
"""Draws what `sounds write` wrote: sheet.py OUT.png FILE.wav...

Each sound: waveform with its loudness (red), spectrogram, third octaves (grey: what a phone does not play).
Tunes also get their notes, drums at the bottom. Needs Debian's python3-matplotlib; the game does not."""
import sys
import wave
from pathlib import Path

import matplotlib
matplotlib.use("Agg")
import matplotlib.pyplot as plt
import numpy as np

INK, FIRE = "#3b2340", "#e2512f"
HERTZ = [100, 200, 400, 1000, 2000, 4000, 8000]
NAMES = ["100", "200", "400", "1k", "2k", "4k", "8k"]
ROW = 20                                                            # seconds of a long tune in a row


def read(path):
    with wave.open(str(path)) as file:
        data = np.frombuffer(file.readframes(file.getnframes()), np.int16).reshape(-1, file.getnchannels())
        return data.mean(axis=1) / 32768, file.getframerate()


def spectra(x, rate, columns):
    size = 512 if len(x) < rate * .7 else 1024 if len(x) < rate * 3 else 4096
    x = np.concatenate([np.zeros(size // 2), x, np.zeros(size)])
    starts = np.linspace(0, len(x) - size - size // 2, columns).astype(int)
    rows = np.fft.rfft(np.stack([x[s:s + size] for s in starts]) * np.hanning(size), n=max(size, 4096), axis=1)
    return np.abs(rows) ** 2, np.fft.rfftfreq(max(size, 4096), 1 / rate)


def draw_sound(path, wide, picture, thirds):
    x, rate = read(path)
    time = np.arange(len(x)) / rate
    wide.plot(time, x, lw=.4, color=INK)
    wide.set(xlim=(0, time[-1]), title=path.stem)
    window = max(rate // 100, len(x) // 100)
    total = np.cumsum(np.concatenate([np.zeros(window // 2 + 1), x ** 2, np.zeros(window - window // 2)]))
    loud = np.sqrt(np.maximum(0, total[window:window + len(x)] - total[:len(x)]) / window)
    scale = wide.twinx()
    scale.plot(time, 20 * np.log10(loud + 1e-4), lw=.8, color=FIRE)
    scale.set(ylim=(-75, -5))
    power, hertz = spectra(x, rate, 700)
    bins = np.geomspace(80, 16000, 250)
    level = 10 * np.log10(np.stack([np.interp(bins, hertz, row) for row in power], axis=1) + 1e-9)
    picture.pcolormesh(np.linspace(0, time[-1], 700), bins, level, vmin=level.max() - 60, vmax=level.max(), cmap="magma", shading="nearest")
    picture.set(yscale="log", yticks=HERTZ, yticklabels=NAMES)
    middles = 2 ** np.arange(6.6, 14, 1 / 3)
    bands = [power[:, (hertz >= m / 2 ** (1 / 6)) & (hertz < m * 2 ** (1 / 6))].sum() for m in middles]
    thirds.bar(np.log2(middles), 50 + 10 * np.log10(np.array(bands) / max(bands) + 1e-9), width=.28, bottom=-50, color=FIRE)
    thirds.axvspan(6.4, np.log2(400), color="#bbb", alpha=.5)
    thirds.set(ylim=(-50, 2), xticks=np.log2(HERTZ), xticklabels=NAMES)
    thirds.set_title(f"middle {(power.sum(0) * hertz).sum() / power.sum():.0f} Hz")


def draw_notes(notes, axes, seconds):
    players = sorted({note[0] for note in notes})
    colours = dict(zip(players, list(plt.cm.tab10.colors) + list(plt.cm.Set2.colors)))
    drums = [p for p in players if len({note[3] for note in notes if note[0] == p}) == 1]
    for row, axis in enumerate(axes):
        for player, start, length, pitch, loud in notes:
            if not row * ROW - .05 <= start < (row + 1) * ROW - .05:
                continue
            if player in drums:
                axis.scatter(start, 36 - 2 * drums.index(player), s=60 * loud, marker="s", color=colours[player])
            else:
                key = 69 + 12 * np.log2(pitch / 440)
                axis.barh(key, min(length, 2), left=start, height=.9, color=colours[player], alpha=min(1, .3 + loud), ec=INK, lw=.3)
        axis.set(xlim=(row * ROW, min((row + 1) * ROW, max(seconds, row * ROW + 1))), yticks=range(36, 97, 12), yticklabels=["C2", "C3", "C4", "C5", "C6", "C7"])
        axis.grid(alpha=.4)
    axes[0].legend(handles=[plt.Rectangle((0, 0), 1, 1, color=colours[p], label=p) for p in players], ncol=12, loc="upper left", fontsize=8)


out, files = sys.argv[1], [Path(name) for name in sys.argv[2:]]
tunes = {}
for path in files:
    notes = [line.split() for line in path.with_suffix(".notes").read_text().splitlines()]
    notes = [(n[0], *map(float, n[1:])) for n in notes]
    if all(note[2] < 100 for note in notes):                        # notes without an end: a sound, no tune
        tunes[path] = notes
rolls = {path: int(np.ceil(max(n[1] for n in notes) / ROW)) for path, notes in tunes.items()}
figure = plt.figure(figsize=(18, 2.7 * len(files) + 3.6 * sum(rolls.values())))
grid = iter(figure.add_gridspec(len(files) + sum(rolls.values()), 1, height_ratios=sum([[2.7] + [3.6] * rolls.get(p, 0) for p in files], [])))
for path in files:
    row = next(grid).subgridspec(1, 3, width_ratios=[5, 6, 3], wspace=.16)
    draw_sound(path, *(figure.add_subplot(row[i]) for i in range(3)))
    if path in tunes:
        seconds = len(read(path)[0]) / 44100
        draw_notes(tunes[path], [figure.add_subplot(next(grid)) for _ in range(rolls[path])], seconds)
figure.tight_layout()
figure.savefig(out, dpi=60)
