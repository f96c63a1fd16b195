/**
 * Plays the score of art/music into the app. Only whoever changes the music runs it; it takes fluidsynth, a General
 * MIDI sound font (Debian's fluid-soundfont-gm, or another one's path as the first word) and ffmpeg.
 *
 *     node scripts/music.mjs
 */
import { Buffer } from 'node:buffer';
import { spawnSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { notes, players, tempo } from '../art/music/yearReport.mjs';
import { root } from './lib.mjs';

const sounds = process.argv[2] ?? '/usr/share/sounds/sf2/FluidR3_GM.sf2';
const target = path.join(root, 'src/assets/music/year_report_background.mp3');
const perEighth = 240;

/** Nobody plays like a clock; the same small slips each time. */
let state = 7;
const slip = () => ((state = (state * 16807) % 2147483647) / 2147483647) * 2 - 1;

const number = (value) => {
  const bytes = [value & 127];
  while ((value >>= 7)) bytes.unshift((value & 127) | 128);
  return bytes;
};

const names = Object.keys(players);
const channels = new Map(names.map((name, i) => [name, name === 'drums' ? 9 : i < 9 ? i : i + 1]));

function track(name) {
  const channel = channels.get(name);
  const [program, volume, side, room] = players[name];
  const events = [
    [0, [0xc0 | channel, program]],
    ...[
      [7, volume],
      [10, side],
      [91, room],
      [93, 8],
    ].map(([control, value]) => [0, [0xb0 | channel, control, value]]),
  ];
  for (const [who, at, long, pitch, strength] of notes()) {
    if (who !== name) continue;
    const from = Math.max(0, Math.round((at + 0.25 + 0.018 * slip()) * perEighth));
    const force = Math.min(127, Math.max(1, Math.round(strength * (1 + 0.05 * slip()))));
    events.push(
      [from, [0x90 | channel, pitch, force]],
      [from + Math.round(long * perEighth), [0x80 | channel, pitch, 0]],
    );
  }
  // A note ends before the same one begins again.
  events.sort((a, b) => a[0] - b[0] || (a[1][0] & 0xf0) - (b[1][0] & 0xf0) || 0);
  let now = 0;
  const bytes = events.flatMap(([at, event]) => {
    const wait = number(at - now);
    now = at;
    return [...wait, ...event];
  });
  return chunk('MTrk', [...bytes, 0, 0xff, 0x2f, 0]);
}

function chunk(kind, bytes) {
  const length = Buffer.alloc(4);
  length.writeUInt32BE(bytes.length);
  return Buffer.concat([Buffer.from(kind), length, Buffer.from(bytes)]);
}

function run(command, args) {
  const { status, stderr } = spawnSync(command, args, { encoding: 'utf8' });
  if (status !== 0) throw new Error(`${command}: ${stderr}`);
  return stderr;
}

const beat = Math.round(60e6 / tempo);
const song = Buffer.concat([
  chunk('MThd', [0, 1, 0, names.length + 1, (2 * perEighth) >> 8, (2 * perEighth) & 255]),
  chunk('MTrk', [0, 0xff, 0x51, 3, beat >> 16, (beat >> 8) & 255, beat & 255, 0, 0xff, 0x2f, 0]),
  ...names.map(track),
]);

const folder = fs.mkdtempSync(path.join(os.tmpdir(), 'music-'));
const [score, raw] = ['song.mid', 'song.wav'].map((name) => path.join(folder, name));
fs.writeFileSync(score, song);
run('fluidsynth', [
  ...['-ni', '-g', '0.5', '-r', '44100', '-R', '1', '-C', '1'],
  ...['-o', 'synth.reverb.room-size=0.62', '-o', 'synth.reverb.level=0.55', '-o', 'synth.polyphony=512'],
  ...['-F', raw, sounds, score],
]);

const last = Math.max(...notes().map(([, at, long]) => at + long));
const seconds = (last + 1.5) * (30 / tempo);
const shape = [
  'highpass=f=32',
  'equalizer=f=260:t=q:w=1:g=-1.5',
  'equalizer=f=3200:t=q:w=1:g=1.2',
  'treble=g=1.5:f=9000',
  'acompressor=threshold=-20dB:ratio=1.8:attack=25:release=260',
].join(',');
// Measured first, then moved as a whole, so that loud and soft parts keep their distance.
const goal = 'loudnorm=I=-16:TP=-1.5:LRA=14';
const measured = JSON.parse(
  run('ffmpeg', [
    '-hide_banner',
    '-i',
    raw,
    '-af',
    `${shape},${goal}:print_format=json`,
    '-f',
    'null',
    '-',
  ]).match(/\{[^}]*\}\s*$/)[0],
);
const gain = -16 - Number(measured.input_i);
const finish = `volume=${gain.toFixed(2)}dB,alimiter=limit=0.82:level=false:attack=4:release=80,afade=t=in:d=0.05,afade=t=out:st=${(seconds - 3.2).toFixed(2)}:d=3`;
fs.mkdirSync(path.dirname(target), { recursive: true });
run('ffmpeg', [
  ...['-hide_banner', '-y', '-i', raw, '-t', seconds.toFixed(2), '-af', `${shape},${finish}`],
  ...['-c:a', 'libmp3lame', '-b:a', '96k', '-joint_stereo', '1', '-map_metadata', '-1', target],
]);
fs.rmSync(folder, { recursive: true });

const report = run('ffmpeg', ['-hide_banner', '-i', target, '-af', 'ebur128=peak=true', '-f', 'null', '-']);
console.log(
  `${(fs.statSync(target).size / 1024).toFixed(1)} KB, ${seconds.toFixed(1)} s\n${report.slice(report.lastIndexOf('Summary:'))}`,
);
