"""What the game's sounds are made of: struck and blown notes, shaped noise, a room, and the way onto the disk."""
import subprocess
import wave
from pathlib import Path

import numpy as np

RATE = 44100
chance = np.random.default_rng()


def times(seconds):
    return np.arange(int(seconds * RATE)) / RATE


def hertz(note):
    """'A4' is 440; 'Bb3' and 'F#5' are what they say."""
    step = 'C D EF G A B'.index(note[0]) + note.count('#') - note.count('b')
    return 440 * 2 ** ((step - 9) / 12 + int(note[-1]) - 4)


def edged(sound, rise=0.004, fall=0.03):
    """Begins and ends in silence."""
    t = np.arange(len(sound)) / RATE
    return sound * np.minimum(t / rise, 1) * np.minimum(t[::-1] / fall, 1)


def struck(pitch, seconds, partials, rise=0.004):
    """Each partial is a multiple of the pitch, a strength, and the seconds in which it dies away."""
    t = times(seconds)
    sound = sum(strength * np.sin(2 * np.pi * pitch * multiple * t) * np.exp(-t / life)
                for multiple, strength, life in partials if pitch * multiple < 9000)
    return edged(sound, rise, min(0.3, seconds / 3))


def music_box(pitch, seconds=2.5):
    return struck(pitch, seconds, [(1, 1, 0.8), (2, 0.12, 0.4), (4.02, 0.1, 0.15), (6.3, 0.04, 0.05)])


def piano(pitch, seconds=3):
    strings = [(n * (1 + 0.0003 * n * n) * tuning, n ** -1.9, 1.3 / n ** 0.7)
               for n in range(1, 8) for tuning in (0.9994, 1.0006)]
    return struck(pitch, seconds, strings, rise=0.012) / 2


def wood(pitch, life=0.035):
    return struck(pitch, life * 7, [(1, 1, life), (2.3, 0.35, life / 2), (3.9, 0.12, life / 4)], rise=0.001)


def recorder(pitch, seconds):
    t = times(seconds)
    phase = 2 * np.pi * pitch * t + 0.35 * np.minimum(t, 1) * np.sin(2 * np.pi * 4.8 * t)
    breath = 0.02 * noise(seconds, pitch * 0.8, pitch * 3)
    return edged(np.sin(phase) + 0.08 * np.sin(2 * phase) + 0.1 * np.sin(3 * phase) + breath, 0.07, 0.15)


def glide(start, end, seconds):
    """A whistle from one pitch to another."""
    pitch = np.geomspace(start, end, int(seconds * RATE))
    return np.sin(2 * np.pi * np.cumsum(pitch) / RATE) * np.hanning(len(pitch))


def noise(seconds, low, high):
    """Between two pitches, of strength 1. Its end runs into its beginning."""
    count = int(seconds * RATE)
    pitch = np.fft.rfftfreq(count, 1 / RATE) + 1e-9
    band = 1 / np.sqrt((1 + (low / pitch) ** 6) * (1 + (pitch / high) ** 6) * pitch)
    sound = np.fft.irfft(np.fft.rfft(chance.normal(size=count)) * band, count)
    return sound / sound.std()


def puff(seconds, low, high):
    sound = noise(seconds, low, high)
    return sound * np.hanning(len(sound))


def swell(seconds, *counts):
    """Rises and falls between 0 and 1, so many times in each of several ways, and ends as it began."""
    turn = 2 * np.pi * times(seconds) / seconds
    return 0.5 + sum(np.sin(count * turn + chance.uniform(0, 6)) for count in counts) / (2 * len(counts))


def as_heard(sound):
    """The ear makes less of low sounds. This is half of the A curve, which is meant for the very quiet."""
    square = np.fft.rfftfreq(len(sound), 1 / RATE) ** 2
    curve = 1.26 * 12194 ** 2 * square ** 2 / (
        (square + 20.6 ** 2) * np.sqrt((square + 107.7 ** 2) * (square + 737.9 ** 2)) * (square + 12194 ** 2))
    return np.fft.irfft(np.fft.rfft(sound, axis=0) * np.sqrt(curve)[:, None], len(sound), axis=0)


class Tape:
    """Sounds are laid onto it. On a loop, what runs over the end comes in at the beginning."""

    def __init__(self, seconds, loops=False, stereo=False):
        self.samples = np.zeros((int(seconds * RATE), 2 if stereo else 1))
        self.loops = loops

    def add(self, sound, at=0, strength=1, side=0):
        places = int(at * RATE) + np.arange(len(sound))
        shares = np.sqrt([(1 - side) / 2, (1 + side) / 2]) if self.samples.shape[1] == 2 else [1]
        kept = slice(None) if self.loops else places < len(self.samples)
        np.add.at(self.samples, places[kept] % len(self.samples), np.outer(sound[kept], shares) * strength)
        return self

    def in_room(self, seconds, share):
        count = len(self.samples) + (0 if self.loops else int(seconds * RATE))
        for channel in self.samples.T:
            echo = noise(seconds, 200, 3500) * np.exp(-6 * times(seconds) / seconds)
            wet = np.fft.irfft(np.fft.rfft(channel, count) * np.fft.rfft(echo / np.linalg.norm(echo), count), count)
            channel += share * wet[:len(channel)]
        return self

    def save(self, file, loudness):
        """As Ogg, with its loudest 0.3 seconds at that many decibels for the ear, and no peak above -6."""
        samples = self.samples if self.loops else self.samples * edged(np.ones(len(self.samples)), 0.001)[:, None]
        window = int(0.3 * RATE)
        energy = np.cumsum(np.pad((as_heard(samples) ** 2).mean(axis=1), window))
        loudest = np.sqrt((energy[window:] - energy[:-window]).max() / window)
        samples = samples * min(10 ** (loudness / 20) / loudest, 0.5 / np.abs(samples).max())
        raw = Path(file).with_suffix('.wav')
        raw.parent.mkdir(parents=True, exist_ok=True)
        with wave.open(str(raw), 'wb') as out:
            out.setparams((samples.shape[1], 2, RATE, 0, 'NONE', ''))
            out.writeframes((samples * 32767).astype('<i2').tobytes())
        subprocess.run(['oggenc', '--quiet', '--serial', '1', '--quality', '2', raw], check=True)
        raw.unlink()
