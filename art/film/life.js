/*
 * Draws small figures on a canvas from plain strokes and fills. Each is given its place and size
 * and one running number that drives its movement, and nothing is kept between calls. person, cat
 * and dog work in units of their own height, with the ground at 0 and up as negative y, inside
 * save and restore; bird works in the units of the canvas.
 */
import { turn } from './stage.js';

/** People and animals, small, on the ground at (x, y), looking to the left; `steps` counts their strides. */
export function person(
  ctx,
  x,
  y,
  tall,
  steps,
  { coat = '#2B3A5C', legs = '#161E33', skin = '#C08A66', vest, wave, right } = {},
) {
  // Two halves of equal length from a joint. Angle 0 hangs straight down and a positive angle
  // swings to the left, which is forward; bend is taken off the angle for the lower half. So a
  // positive bend sends a shin backward and a negative one a forearm forward.
  const limb = (from, angle, bend, length, colour, wide) => {
    ctx.strokeStyle = colour;
    ctx.lineWidth = wide;
    ctx.beginPath();
    ctx.moveTo(...from);
    const knee = [from[0] - Math.sin(angle) * length * 0.5, from[1] + Math.cos(angle) * length * 0.5];
    ctx.lineTo(...knee);
    ctx.lineTo(
      knee[0] - Math.sin(angle - bend) * length * 0.5,
      knee[1] + Math.cos(angle - bend) * length * 0.5,
    );
    ctx.stroke();
  };
  const swing = turn(steps);
  ctx.save();
  ctx.translate(x, y);
  // A negative x scale mirrors the figure, so the poses are written only once, for walking left.
  ctx.scale(right ? -tall : tall, tall);
  ctx.lineCap = ctx.lineJoin = 'round';
  // Far leg and far arm come before the body, the near arm after it. Each arm swings against the
  // leg of its own side.
  limb([0.01, -0.49], -0.42 * swing, 0.25 + 0.2 * turn(steps, 1, 0.75), 0.48, legs, 0.085);
  limb([0.02, -0.78], 0.4 * swing, -0.35, 0.36, coat, 0.065);
  limb([0, -0.49], 0.42 * swing, 0.25 + 0.2 * turn(steps, 1, 0.25), 0.48, legs, 0.085);
  ctx.fillStyle = coat;
  ctx.beginPath();
  ctx.roundRect(-0.085, -0.86, 0.18, 0.42, 0.07);
  ctx.fill();
  if (vest) {
    ctx.fillStyle = vest;
    ctx.fillRect(-0.085, -0.72, 0.18, 0.035);
    ctx.fillRect(-0.085, -0.6, 0.18, 0.035);
  }
  // Tested against undefined because a wave of 0 is still a wave. An angle of 2.5 radians points
  // up and forward.
  if (wave === undefined) limb([-0.01, -0.8], -0.4 * swing, -0.35, 0.36, coat, 0.065);
  else limb([-0.02, -0.8], 2.5 + 0.25 * turn(wave), 0.2, 0.36, coat, 0.065);
  ctx.fillStyle = skin;
  ctx.beginPath();
  // An end angle of 7 is more than a full turn, so the canvas closes the circle.
  ctx.arc(-0.01, -0.93, 0.068, 0, 7);
  ctx.fill();
  ctx.fillStyle = legs;
  ctx.beginPath();
  ctx.arc(0, -0.945, 0.074, Math.PI * 0.98, Math.PI * 2.1);
  ctx.fill();
  ctx.restore();
}

/** A bird far away: two wings that beat. */
export function bird(ctx, x, y, size, beats, colour) {
  // Sets colour, width and cap without save and restore, so they stay on the context after the
  // call.
  const lift = size * (0.15 + 0.4 * turn(beats));
  ctx.strokeStyle = colour;
  ctx.lineWidth = size * 0.16;
  ctx.lineCap = 'round';
  ctx.beginPath();
  ctx.moveTo(x - size, y - lift);
  ctx.quadraticCurveTo(x - size * 0.4, y - lift * 0.7, x, y);
  ctx.quadraticCurveTo(x + size * 0.4, y - lift * 0.7, x + size, y - lift);
  ctx.stroke();
}

/** A cat that sits and moves its tail. */
export function cat(ctx, x, y, tall, t, colour) {
  ctx.save();
  ctx.translate(x, y);
  ctx.scale(tall, tall);
  ctx.strokeStyle = ctx.fillStyle = colour;
  ctx.lineCap = 'round';
  ctx.lineWidth = 0.1;
  ctx.beginPath();
  ctx.moveTo(0.25, -0.06);
  ctx.quadraticCurveTo(0.62, -0.02, 0.6 + 0.1 * turn(t, 2), -0.3 - 0.08 * turn(t, 2, 0.2));
  ctx.stroke();
  ctx.beginPath();
  ctx.moveTo(-0.18, 0);
  ctx.quadraticCurveTo(-0.2, -0.5, -0.02, -0.62);
  ctx.quadraticCurveTo(0.36, -0.4, 0.34, 0);
  ctx.fill();
  // Added to the head and to every point of the ears, which keeps them together.
  const nod = 0.02 * turn(t, 1);
  ctx.beginPath();
  ctx.ellipse(-0.08, -0.72 + nod, 0.17, 0.145, 0, 0, 7);
  ctx.fill();
  ctx.beginPath();
  ctx.moveTo(-0.23, -0.78 + nod);
  ctx.lineTo(-0.2, -0.98 + nod);
  ctx.lineTo(-0.09, -0.84 + nod);
  ctx.lineTo(0.04, -0.98 + nod);
  ctx.lineTo(0.08, -0.76 + nod);
  ctx.fill();
  ctx.restore();
}

/** A dog that stands and wags. */
export function dog(ctx, x, y, tall, t, colour) {
  ctx.save();
  ctx.translate(x, y);
  ctx.scale(tall, tall);
  ctx.strokeStyle = ctx.fillStyle = colour;
  ctx.lineCap = ctx.lineJoin = 'round';
  ctx.lineWidth = 0.13;
  ctx.beginPath();
  // The strokes stop 0.05 above the ground because the round caps add half the line width, 0.065.
  for (const leg of [-0.36, -0.24, 0.3, 0.42]) {
    ctx.moveTo(leg, -0.45);
    ctx.lineTo(leg, -0.05);
  }
  ctx.moveTo(0.46, -0.62);
  ctx.quadraticCurveTo(0.66, -0.7, 0.68 + 0.14 * turn(t, 16), -0.98);
  ctx.stroke();
  ctx.beginPath();
  ctx.roundRect(-0.46, -0.74, 0.98, 0.34, 0.16);
  ctx.fill();
  ctx.beginPath();
  ctx.ellipse(-0.52, -0.88, 0.2, 0.17, -0.2, 0, 7);
  ctx.roundRect(-0.82, -0.9, 0.3, 0.14, 0.06);
  ctx.fill();
  ctx.beginPath();
  ctx.ellipse(-0.4, -0.86, 0.07, 0.16, 0.25, 0, 7);
  ctx.fill();
  ctx.restore();
}
