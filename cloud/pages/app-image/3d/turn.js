/* Draws the truck that the address asks for, and lets a finger turn it. */
/* global buildTruck */

// Inside the app the document has no address of its own, but its base is the page's.
const kind = new URL(document.baseURI).searchParams.get('kind');
const truck = buildTruck(kind);
document.querySelector('h1').textContent = truck.name;

const canvas = document.querySelector('canvas');
const gl = canvas.getContext('webgl', { alpha: true, antialias: true, premultipliedAlpha: true });

function program(vertex, fragment) {
  const made = gl.createProgram();
  for (const [type, source] of [
    [gl.VERTEX_SHADER, vertex],
    [gl.FRAGMENT_SHADER, fragment],
  ]) {
    const shader = gl.createShader(type);
    gl.shaderSource(shader, source);
    gl.compileShader(shader);
    gl.attachShader(made, shader);
  }
  gl.linkProgram(made);
  return made;
}

const body = gl && {
  program: program(
    `attribute vec3 place, normal, colour;
     uniform mat4 view, turn;
     varying vec3 paint, facing, seen;
     void main() {
       vec4 turned = turn * vec4(place, 1.0);
       paint = colour;
       facing = mat3(turn) * normal;
       seen = turned.xyz;
       gl_Position = view * turned;
     }`,
    `precision mediump float;
     uniform vec3 eye;
     varying vec3 paint, facing, seen;
     void main() {
       vec3 away = normalize(facing);
       vec3 toEye = normalize(eye - seen);
       vec3 sun = normalize(vec3(-0.45, 0.8, 0.6));
       float sky = 0.74 + 0.12 * away.y;
       float light = sky + 0.34 * max(0.0, dot(away, sun));
       float gloss = pow(max(0.0, dot(away, normalize(sun + toEye))), 36.0) * 0.3;
       gl_FragColor = vec4(paint * light + gloss, 1.0);
     }`,
  ),
  data: truck.data,
  size: 9,
  inputs: { place: [3, 0], normal: [3, 3], colour: [3, 6] },
};

// The shadow lies under the truck, as a sheet that fades towards its rim.
const half = truck.length / 2 + 60;
const shadow = gl && {
  program: program(
    `attribute vec2 corner;
     uniform mat4 view, turn;
     varying vec2 way;
     void main() {
       way = corner;
       gl_Position = view * turn * vec4(corner.x * ${half.toFixed(1)} + ${(truck.length / 2).toFixed(1)}, 1.0, corner.y * 190.0, 1.0);
     }`,
    `precision mediump float;
     varying vec2 way;
     void main() {
       vec2 inside = smoothstep(vec2(1.0), vec2(0.55), abs(way));
       gl_FragColor = vec4(0.02, 0.06, 0.1, 1.0) * inside.x * inside.y * 0.42;
     }`,
  ),
  data: [-1, -1, 1, -1, 1, 1, -1, -1, 1, 1, -1, 1],
  size: 2,
  inputs: { corner: [2, 0] },
};

const multiply = (a, b) =>
  Array.from({ length: 16 }, (_, place) => {
    const [column, row] = [Math.floor(place / 4), place % 4];
    return [0, 1, 2, 3].reduce((sum, step) => sum + a[step * 4 + row] * b[column * 4 + step], 0);
  });

let angle = 0.66;
let height = 0.16;
let zoom = 1;
const LENS = 0.26;

function draw() {
  const ratio = Math.min(window.devicePixelRatio || 1, 2);
  const [width, tall] = [canvas.clientWidth * ratio, canvas.clientHeight * ratio].map(Math.round);
  if (canvas.width !== width || canvas.height !== tall) Object.assign(canvas, { width, height: tall });
  gl.viewport(0, 0, width, tall);
  gl.clear(gl.COLOR_BUFFER_BIT | gl.DEPTH_BUFFER_BIT);

  // Far enough for the whole truck, whichever way it stands.
  const narrow = Math.min(1, width / tall);
  const distance = ((truck.length / 2 + 50) / (LENS * narrow) + 160) / zoom;
  const [near, far] = [distance / 4, distance * 3];
  const lens = 1 / LENS;
  const project = [
    ...[(lens * tall) / width, 0, 0, 0],
    ...[0, lens, 0, 0],
    ...[0, 0, (far + near) / (near - far), -1],
    ...[0, 0, (2 * far * near) / (near - far), 0],
  ];
  const [up, level] = [Math.sin(height), Math.cos(height)];
  const look = [1, 0, 0, 0, 0, level, up, 0, 0, -up, level, 0, 0, -150 * level, -150 * up - distance, 1];
  const [side, ahead] = [Math.sin(angle), Math.cos(angle)];
  const middle = truck.length / 2;
  const turn = [ahead, 0, -side, 0, 0, 1, 0, 0, side, 0, ahead, 0, -middle * ahead, 0, middle * side, 1];
  const view = multiply(project, look);
  const eye = [0, 150 + distance * up, distance * level];

  for (const part of [shadow, body]) {
    gl.useProgram(part.program);
    gl.bindBuffer(gl.ARRAY_BUFFER, part.buffer);
    for (const [name, [count, from]] of Object.entries(part.inputs)) {
      const place = gl.getAttribLocation(part.program, name);
      gl.enableVertexAttribArray(place);
      gl.vertexAttribPointer(place, count, gl.FLOAT, false, part.size * 4, from * 4);
    }
    gl.uniformMatrix4fv(gl.getUniformLocation(part.program, 'view'), false, view);
    gl.uniformMatrix4fv(gl.getUniformLocation(part.program, 'turn'), false, turn);
    gl.uniform3fv(gl.getUniformLocation(part.program, 'eye'), eye);
    gl.depthMask(part === body);
    gl.drawArrays(gl.TRIANGLES, 0, part.data.length / part.size);
  }
}

const fingers = new Map();
/** What is left of a push once the finger has let go, a frame. */
let push = 0;
let pushedAt = 0;
let frame = 0;
/** Draws once, and on for as long as the truck still turns. */
function redraw() {
  frame ||= requestAnimationFrame(() => {
    frame = 0;
    if (!fingers.size) {
      angle += push;
      push *= 0.94;
    }
    draw();
    if (!fingers.size && Math.abs(push) > 0.0005) redraw();
  });
}

const gap = () => {
  const [one, other] = [...fingers.values()];
  return Math.hypot(one.x - other.x, one.y - other.y);
};

canvas.addEventListener('pointerdown', (event) => {
  canvas.setPointerCapture(event.pointerId);
  fingers.set(event.pointerId, { x: event.clientX, y: event.clientY });
  push = 0;
  document.body.classList.add('turned');
});
canvas.addEventListener('pointermove', (event) => {
  const finger = fingers.get(event.pointerId);
  if (!finger) return;
  const [before, across, down] = [
    fingers.size > 1 && gap(),
    event.clientX - finger.x,
    event.clientY - finger.y,
  ];
  fingers.set(event.pointerId, { x: event.clientX, y: event.clientY });
  if (before) {
    zoom = Math.min(2.2, Math.max(1, (zoom * gap()) / before));
  } else {
    // The whole page across is more than half a turn.
    const turned = (across / canvas.clientWidth) * 4;
    angle += turned;
    push = Math.max(-0.06, Math.min(0.06, turned));
    pushedAt = event.timeStamp;
    height = Math.min(0.7, Math.max(0.02, height + down / 400));
  }
  redraw();
});
for (const name of ['pointerup', 'pointercancel']) {
  canvas.addEventListener(name, (event) => {
    fingers.delete(event.pointerId);
    // Held still before it let go.
    if (event.timeStamp - pushedAt > 60) push = 0;
    redraw();
  });
}
canvas.addEventListener('keydown', ({ key }) => {
  push = { ArrowLeft: -0.05, ArrowRight: 0.05 }[key] ?? 0;
  redraw();
});

if (gl) {
  for (const part of [shadow, body]) {
    part.buffer = gl.createBuffer();
    gl.bindBuffer(gl.ARRAY_BUFFER, part.buffer);
    gl.bufferData(gl.ARRAY_BUFFER, new Float32Array(part.data), gl.STATIC_DRAW);
  }
  gl.enable(gl.DEPTH_TEST);
  gl.enable(gl.BLEND);
  gl.blendFunc(gl.ONE, gl.ONE_MINUS_SRC_ALPHA);
  new ResizeObserver(redraw).observe(canvas);
} else {
  // A phone that can't draw it still shows the truck.
  const picture = new Image();
  picture.src = `/pictures/app-image/vehicles/${encodeURIComponent(kind ?? 'tractor-electric')}.png`;
  picture.style = 'width: 86%; margin-top: 50vh; transform: translateY(-70%)';
  canvas.replaceWith(picture);
}
