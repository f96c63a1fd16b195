/* Solid bodies from the side views in art/parts/truck.svg: x and y as there, in cm, z across the truck. */

const ROAD = 400;
const ROUND = Math.cos((50 * Math.PI) / 180);

/** Points as an SVG polygon names them: 'x,y x,y'. */
const pointsOf = (points) =>
  typeof points === 'string' ? points.split(' ').map((point) => point.split(',').map(Number)) : points;

const rectangle = (x, y, width, height) =>
  pointsOf(`${x},${y} ${x + width},${y} ${x + width},${y + height} ${x},${y + height}`);

/** A mesh: nine numbers a corner, which are place, normal, colour. */
function createMesh() {
  const data = [];
  const corner = ([x, y, z], normal, colour) => data.push(x, ROAD - y, z, ...normal, ...colour);

  function triangle(places, normals, colour) {
    places.forEach((place, index) => corner(place, normals[index] ?? normals[0], colour));
  }
  function quad([a, b, c, d], [na, nb = na, nc = na, nd = na], colour) {
    triangle([a, b, c], [na, nb, nc], colour);
    triangle([a, c, d], [na, nc, nd], colour);
  }

  /** A side view as thick as from z0 to z1, its edges rounded off. */
  function prism(outline, z0, z1, colour, edge = 2) {
    const drawn = pointsOf(outline);
    const points = areaOf(drawn) < 0 ? [...drawn].reverse() : drawn;
    const sides = points.map((from, index) => outward(from, points[(index + 1) % points.length]));
    const before = (index) => sides[(index + sides.length - 1) % sides.length];
    const inner = points.map(([x, y], index) => {
      const [a, b] = [before(index), sides[index]];
      const reach = edge / Math.max(0.5, 1 + a[0] * b[0] + a[1] * b[1]);
      return [x - (a[0] + b[0]) * reach, y - (a[1] + b[1]) * reach];
    });
    // A soft bend is round, a hard one an edge.
    const soft = (one, other) =>
      one[0] * other[0] + one[1] * other[1] > ROUND ? unit([one[0] + other[0], one[1] + other[1], 0]) : one;

    points.forEach((from, index) => {
      const next = (index + 1) % points.length;
      const to = points[next];
      const side = sides[index];
      const start = soft(side, before(index));
      const end = soft(side, sides[next]);
      const wall = [start, end].map(([x, y]) => [x, -y, 0]);
      quad(
        [
          [...from, z0 + edge],
          [...to, z0 + edge],
          [...to, z1 - edge],
          [...from, z1 - edge],
        ],
        [wall[0], wall[1], wall[1], wall[0]],
        colour,
      );
      for (const [z, out] of [
        [z0, -1],
        [z1, 1],
      ]) {
        const tilted = wall.map(([x, y]) => unit([x, y, out]));
        quad(
          [
            [...from, z - out * edge],
            [...to, z - out * edge],
            [...inner[next], z],
            [...inner[index], z],
          ],
          [tilted[0], tilted[1], tilted[1], tilted[0]],
          colour,
        );
      }
    });
    for (const [a, b, c] of cut(inner)) {
      triangle(
        [a, b, c].map((point) => [...point, z0]),
        [[0, 0, -1]],
        colour,
      );
      triangle(
        [a, b, c].map((point) => [...point, z1]),
        [[0, 0, 1]],
        colour,
      );
    }
  }

  /** The same shape on both sides of the truck. */
  const pair = (outline, z0, z1, colour, edge) => {
    prism(outline, z0, z1, colour, edge);
    prism(outline, -z1, -z0, colour, edge);
  };

  const box = (x, y, width, height, z0, z1, colour, edge) =>
    prism(rectangle(x, y, width, height), z0, z1, colour, edge);

  /**
   * A turned body: [place on the axis, radius] from end to end. `along` is the axis, and `colour` may depend on how far
   * along and round it is.
   */
  function turned([x, y, z], along, outline, colour, steps = 32) {
    const profile = pointsOf(outline);
    const at = ([place, radius], angle) => {
      const [a, b] = [Math.cos(angle) * radius, Math.sin(angle) * radius];
      return along === 'z' ? [x + a, y + b, z + place] : [x + place, y + a, z + b];
    };
    const normalAt = (slope, angle) => {
      const [a, b] = [Math.cos(angle), Math.sin(angle)];
      return unit(along === 'z' ? [a, -b, slope] : [slope, -a, b]);
    };
    for (let ring = 1; ring < profile.length; ring++) {
      const [from, to] = [profile[ring - 1], profile[ring]];
      const length = to[0] - from[0];
      const slope = length ? (from[1] - to[1]) / length : Math.sign(from[1] - to[1]) * 1e3;
      for (let step = 0; step < steps; step++) {
        const [a, b] = [step, step + 1].map((count) => (count / steps) * 2 * Math.PI);
        const [start, end] = [normalAt(slope, a), normalAt(slope, b)];
        quad(
          [at(from, a), at(from, b), at(to, b), at(to, a)],
          [start, end, end, start],
          typeof colour === 'function' ? colour((from[0] + to[0]) / 2, step / steps) : colour,
        );
      }
    }
  }

  return { data, prism, pair, box, turned };
}

const unit = ([x, y, z = 0]) => {
  const length = Math.hypot(x, y, z) || 1;
  return [x / length, y / length, z / length];
};

const outward = (from, to) => unit([to[1] - from[1], from[0] - to[0]]);

const areaOf = (points) =>
  points.reduce((sum, [x, y], index) => {
    const [nextX, nextY] = points[(index + 1) % points.length];
    return sum + x * nextY - nextX * y;
  }, 0);

/** Any outline in triangles, one corner cut off after the other. */
function cut(outline) {
  const left = [...outline];
  const triangles = [];
  const turn = (a, b, c) => (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  while (left.length > 3) {
    const ear = left.findIndex((corner, index) => {
      const [a, b] = [left.at(index - 1), left[(index + 1) % left.length]];
      const holds = (point) =>
        turn(a, corner, point) > 0 && turn(corner, b, point) > 0 && turn(b, a, point) > 0;
      return turn(a, corner, b) > 0 && !left.some(holds);
    });
    if (ear < 0) break;
    triangles.push([left.at(ear - 1), left[ear], left[(ear + 1) % left.length]]);
    left.splice(ear, 1);
  }
  return [...triangles, left.slice(0, 3)];
}

Object.assign(window, { createMesh, pointsOf, rectangle });
