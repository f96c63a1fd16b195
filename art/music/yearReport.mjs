/**
 * The music of the annual reports: D major, 104 to the minute. A guitar sets out, the flute joins it, the strings
 * carry the refrain, and the piano brings it home. Lengths count eighths, "-" is a rest, a bar holds eight.
 */
export const tempo = 104;

/** Bass note, picked strings from low to high, and what the bowed strings hold. */
const chords = {
  D: ['D2', 'D3 A3 D4 F#4 A4', 'A3 D4 F#4'],
  'A/C#': ['C#2', 'C#3 A3 C#4 E4 A4', 'A3 C#4 E4'],
  Bm: ['B1', 'B2 F#3 B3 D4 F#4', 'B3 D4 F#4'],
  'F#m': ['F#2', 'F#3 A3 C#4 E4 A4', 'A3 C#4 F#4'],
  G: ['G2', 'G2 D3 B3 D4 G4', 'B3 D4 G4'],
  'D/F#': ['F#2', 'F#2 D3 A3 D4 F#4', 'A3 D4 F#4'],
  Em: ['E2', 'E3 B3 D4 G4 B4', 'B3 E4 G4'],
  As: ['A1', 'A2 E3 A3 D4 E4', 'A3 D4 E4'],
  A: ['A1', 'A2 E3 A3 C#4 E4', 'A3 C#4 E4'],
};

/**
 * Names between bar lines are keys of `chords`. A bar with two, such as `As A`, gives each of them
 * four eighths.
 */
const verse = 'D | A/C# | Bm | F#m | G | D/F# | Em | As A';
const turned = 'D | A/C# | Bm | F#m | G | D/F# | Em A | D';
const refrain = 'G | A | F#m | Bm | G | D/F# | Em A | D';

/**
 * Each bar adds up to eight, and each tune has as many bars as the chord line it is paired with.
 * The bar lines here are only for the eye: `notes` drops them when it splits, so a wrong length
 * would shift the rest of the part's tune against its chords.
 */
const tune = {
  verse: `F#5:3 E5:1 F#5:2 A5:2 | E5:5 -:1 D5:1 E5:1 | D5:3 B4:1 D5:2 F#5:2 | A4:5 -:1 A4:1 B4:1 |
    D5:3 B4:1 D5:2 E5:2 | F#5:3 E5:1 D5:2 A4:2 | B4:2 D5:2 E5:3 F#5:1 | E5:5 -:1 D5:1 E5:1`,
  turned: `F#5:3 E5:1 F#5:2 A5:2 | E5:5 -:1 D5:1 E5:1 | D5:3 B4:1 D5:2 F#5:2 | A4:5 -:1 A4:1 B4:1 |
    D5:3 B4:1 D5:2 E5:2 | F#5:3 E5:1 D5:2 A4:2 | B4:2 D5:2 E5:2 C#5:2 | D5:5 F#5:1 A5:1 B5:1`,
  refrain: `D6:3 B5:1 A5:2 B5:2 | A5:3 F#5:1 E5:4 | F#5:3 E5:1 F#5:2 A5:2 | B5:6 A5:1 B5:1 |
    D6:3 B5:1 A5:2 B5:2 | A5:3 F#5:1 E5:2 D5:2 | E5:3 F#5:1 E5:2 C#5:2 | D5:8`,
  home: `D5:3 B4:1 A4:2 B4:2 | A4:3 F#4:1 E4:2 D4:2 | E4:3 F#4:1 E4:2 C#4:2 | D4:8`,
};

const part = (chordLine, line, loud, players) => ({ chords: chordLine, tune: line, loud, players });

/** Each part with how loud it begins and ends, and who plays what in it. */
const form = [
  part('D | A/C# | Bm | G A', '-:8 | -:8 | -:8 | -:5 A4:1 D5:1 E5:1', [0.9, 0.94], {
    guitar: 'pick',
    pad: 'hold',
    lead: 'guitarTune',
  }),
  part(verse, tune.verse, [0.94, 0.98], {
    guitar: 'pick',
    pad: 'hold',
    lead: 'guitarTune',
    bass: 'walk',
    drums: 'shaker',
  }),
  part(turned, tune.turned, [0.88, 0.94], {
    guitar: 'pick',
    piano: 'offbeat',
    strings: 'hold',
    cello: 'answer',
    lead: 'flute',
    bass: 'drive',
    drums: 'light',
  }),
  part(refrain, tune.refrain, [0.95, 0.98], {
    guitar: 'strum',
    piano: 'pulse',
    strings: 'hold',
    high: 'strings',
    lead: 'flute',
    horn: 'answer',
    bass: 'drive',
    drums: 'full',
    bells: 'sparkle',
  }),
  part('G | D/F# | Em A | D', tune.home, [0.98, 0.86], {
    piano: 'roll',
    pad: 'hold',
    lead: 'pianoTune',
    strings: 'hold',
  }),
];

/** General MIDI program, volume, side (64 in the middle) and room of each player. */
export const players = {
  guitar: [25, 84, 40, 40],
  guitarTune: [24, 127, 70, 56],
  piano: [0, 112, 84, 46],
  pianoTune: [0, 127, 60, 60],
  flute: [73, 84, 66, 70],
  strings: [48, 90, 58, 70],
  violins: [48, 82, 48, 74],
  cello: [42, 94, 84, 60],
  horn: [60, 86, 92, 74],
  pad: [89, 78, 64, 60],
  bass: [33, 106, 64, 12],
  bells: [9, 92, 36, 76],
  drums: [0, 120, 64, 34],
};

const steps = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 };
/**
 * Semitones with C4 at 60: F#4 is 5 + 1 + 12 * 5 = 66. Only sharps are read, and the octave is the
 * last character, so a single digit.
 */
const pitch = (name) => steps[name[0]] + (name[1] === '#' ? 1 : 0) + 12 * (Number(name.at(-1)) + 1);
/**
 * Drums are chosen by number: `hit` puts these where other players have their pitch.
 */
const [kick, stick, snare, closed, open, ride, crash, shaker, tom, low] = [
  36, 37, 38, 42, 46, 51, 49, 70, 47, 43,
];

/** Every note as [player, start, length, pitch, strength], times in eighths from the beginning. */
export function notes() {
  const all = [];
  const play = (who, at, long, what, strength) => all.push([who, at, long, what, strength]);
  let start = 0;

  for (const { chords: chordLine, tune: line, loud, players: cast } of form) {
    const bars = chordLine.split('|').map((bar) => bar.trim().split(' '));
    // Loudness moves in a straight line across the part: the verse goes from 0.94 to 0.98 over 64
    // eighths, so 32 eighths in it is 0.96. It reads `start`, which therefore must not move on
    // before the part is done.
    const force = (at) => loud[0] + ((loud[1] - loud[0]) * (at - start)) / (bars.length * 8);

    let at = start;
    for (const [name, long] of line.split(/[\s|]+/).map((note) => note.split(':'))) {
      const eighths = Number(long);
      if (name !== '-') {
        // Each part begins on a multiple of eight, so `at % 8` is the place in the bar. The first
        // eighth gets 100, the other even ones 92, the odd ones 84.
        const strength = (at % 8 === 0 ? 100 : at % 2 ? 84 : 92) * force(at);
        const hold = eighths - 0.12;
        play(cast.lead, at, hold, pitch(name), strength);
        // Whatever `high` names, the violins double the tune, at its own pitch and an octave
        // below.
        if (cast.high) {
          play('violins', at, eighths, pitch(name), strength * 0.92);
          play('violins', at, eighths, pitch(name) - 12, strength * 0.8);
        }
        if (cast.bells && eighths > 1) play('bells', at, 2, pitch(name) + 12, strength * 0.7);
      }
      at += eighths;
    }

    bars.forEach((bar, number) => {
      const last = number === bars.length - 1;
      // Eight eighths for a lone chord, four for each of two. The patterns below are written for a
      // whole bar and cut to this length.
      const long = 8 / bar.length;
      bar.forEach((name, half) => {
        const from = start + number * 8 + half * long;
        const power = force(from);
        const [root, strings, bow] = chords[name];
        const low4 = pitch(root);
        const picked = strings.split(' ').map(pitch);
        // Only the last bar of a part with a rolled piano rings on. That part closes the piece, so
        // nothing follows for it to blur.
        const ending = last && cast.piano === 'roll';

        if (cast.guitar === 'pick') {
          // Positions among the five picked strings, so a chord needs all five. A half bar takes
          // the first four: Em gives E3, D4, G4, B4. The first note rings for the whole chord, the
          // others for three eighths.
          [0, 2, 3, 4, 1, 3, 2, 3].slice(0, long).forEach((string, i) => {
            play(
              'guitar',
              from + i,
              i === 0 ? long : 3,
              picked[string],
              (i % 4 === 0 ? 92 : 66 + 8 * (i % 2)) * power,
            );
          });
        }
        if (cast.guitar === 'strum') {
          for (let i = 0; i < long; i++) {
            const down = i % 2 === 0;
            const strength = [96, 54, 78, 70, 90, 56, 80, 66][i] * power;
            // Down strokes run through all five strings from the lowest, up strokes through the
            // top three from the highest. Each string comes 0.035 later and 4 weaker than the one
            // before, so the fifth is 0.14 late and 16 weaker.
            const heard = down ? picked : picked.slice(2).reverse();
            heard.forEach((note, n) => play('guitar', from + i + n * 0.035, 0.9, note, strength - 4 * n));
          }
        }
        if (cast.piano === 'offbeat') {
          for (const i of [1, 3, 6].filter((i) => i < long)) {
            picked.slice(2).forEach((note) => play('piano', from + i, 1.4, note, 60 * power));
          }
        }
        if (cast.piano === 'pulse') {
          play('piano', from, long, low4 + 12, 84 * power);
          for (let i = 0; i < long; i += 1) {
            picked
              .slice(2)
              .forEach((note) => play('piano', from + i, 0.8, note + 12, (i % 2 ? 46 : 64) * power));
          }
        }
        if (cast.piano === 'roll') {
          play('piano', from, ending ? 14 : long, low4 + 12, 78 * power);
          // Nine notes enter half an eighth apart, each shorter by as much, so they all stop
          // together 14.5 after the bar begins. The four fixed pitches are D5, F#5, A5 and D6,
          // which fit because the piece ends on D. That bar starts at 248, so sound lasts until
          // 262.5 although the bars end at 256.
          if (ending)
            [...picked, 74, 78, 81, 86].forEach((note, i) =>
              play('piano', from + 0.5 + i * 0.5, 14 - i * 0.5, note, (66 - 3 * i) * power),
            );
          else
            [1, 2, 3, 4, 3, 2, 1]
              .slice(0, long - 1)
              .forEach((string, i) => play('piano', from + 1 + i, 3, picked[string], 60 * power));
        }
        for (const who of ['strings', 'pad']) {
          if (!cast[who]) continue;
          // The extra 0.1 lets a chord overlap the next one, so that no gap opens between them.
          bow
            .split(' ')
            .forEach((note) => play(who, from, ending ? 13 : long + 0.1, pitch(note), 76 * power));
        }
        if (cast.bass === 'walk') {
          play('bass', from, long > 4 ? 5 : 3.8, low4 + 12, 84 * power);
          // Seven semitones above the first note, the fifth, leads on to the next bar. A half bar
          // has no room for it.
          if (long > 4) play('bass', from + 6, 1.8, low4 + 19, 66 * power);
        }
        if (cast.bass === 'drive') {
          // Start, length and semitones above the root. A half bar keeps only the first two
          // entries.
          const line4 = [
            [0, 2.8, 0],
            [3, 0.9, 0],
            [4, 1.8, 0],
            [6, 0.9, 7],
            [7, 0.9, 12],
          ];
          for (const [i, hold, up] of line4.filter(([i]) => i < long)) {
            // Roots below 35 go up an octave: A1 is 33 and sounds as 45, while B1, at 35, stays
            // where it is.
            play('bass', from + i, hold, low4 + (low4 < 35 ? 12 : 0) + up, (i ? 76 : 94) * power);
          }
        }
        // Long lines in the lower middle, against the tune.
        for (const who of ['cello', 'horn']) {
          if (!cast[who]) continue;
          // Needs three bowed notes in each chord. Odd bars, counted from 0 in the part, hold the
          // third; even bars move halfway through the chord, the horn to the second note and the
          // cello down an octave.
          const [first, second, third] = bow.split(' ').map(pitch);
          if (number % 2) play(who, from, long, third - (who === 'cello' ? 12 : 0), 74 * power);
          else {
            play(who, from, long / 2, first, 70 * power);
            play(who, from + long / 2, long / 2, who === 'cello' ? first - 12 : second, 74 * power);
          }
        }
      });

      const from = start + number * 8;
      // Drums go by the bar, not by the chord, and take the loudness at the bar's beginning for
      // all its hits.
      const hit = (drum, at8, strength) => play('drums', from + at8, 0.5, drum, strength * force(from));
      const { drums } = cast;
      // The shaker runs in sixteenths under every drum style, a little softer where it plays
      // alone.
      if (drums)
        for (let i = 0; i < 16; i++)
          hit(shaker, i / 2, [62, 26, 42, 30][i % 4] * (drums === 'shaker' ? 0.9 : 1));
      if (drums === 'light' || drums === 'full') {
        const full = drums === 'full';
        for (const i of full ? [0, 3, 4, 7] : [0, 3, 4]) hit(kick, i, i % 4 ? 66 : 92);
        for (const i of [2, 6]) {
          hit(full ? snare : stick, i, full ? 84 : 66);
          if (full) hit(stick, i, 50);
        }
        for (let i = 0; i < 8; i++) hit(full ? ride : closed, i, (i % 2 ? 34 : 50) * (full ? 1 : 0.8));
        if (full && number % 4 === 0) hit(crash, 0, number ? 58 : 84);
        if (!full && number % 2) hit(open, 7, 38);
        // The fill comes on top of the last bar's usual beat and grows from 56 to 91, leading into
        // the next part.
        if (last && !full)
          [
            [5, snare],
            [5.5, snare],
            [6, tom],
            [6.5, tom],
            [7, low],
            [7.5, low],
          ].forEach(([i, drum], n) => hit(drum, i, 56 + 7 * n));
      }
    });
    // Moves on by the chords' bars, not by the tune's length, and only after everything above has
    // used the old value.
    start += bars.length * 8;
  }
  // Notes stand by part, with the tune before the accompaniment, so they are not in order of time.
  // Strengths are left unrounded.
  return all;
}
