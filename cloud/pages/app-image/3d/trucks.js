/* The company's trucks as solid bodies, each with its name. */
/* global createMesh, pointsOf, rectangle */

const colour = (hex) => [1, 3, 5].map((place) => parseInt(hex.slice(place, place + 2), 16) / 255);
const WHITE = colour('#F7F9FC');
const BLUE = colour('#2468F2');
const GREEN = colour('#14CC8F');
const AMBER = colour('#FFA100');
const GLASS = colour('#2A3F50');
const DARK = colour('#2B343D');
const BLACK = colour('#1B2127');
const STEEL = colour('#C4CCD5');
const GREY = colour('#8592A0');
const LAMP = colour('#E6F3FF');
const RED = colour('#F45757');

const HALF = 125;

function wheel(mesh, x, twin) {
  for (const side of [-1, 1]) {
    const rows = twin ? [112, 80] : [110];
    for (const z of rows) {
      const tyre = '-14,30 -14,46 -10,52 10,52 14,46 14,30';
      mesh.turned([x, 348, side * z], 'z', tyre, BLACK);
    }
    const z = side * rows[0];
    const face = twin ? '13,33 2,27 2,13 14,12 15,0' : '13,33 15,20 20,18 21,0';
    const rim = pointsOf(face).map(([place, radius]) => [place * side, radius]);
    mesh.turned([x, 348, z], 'z', side > 0 ? rim : rim.reverse(), (place) =>
      Math.abs(place) < 8 ? GREY : STEEL,
    );
  }
}

function cab(mesh, accent, isHigh) {
  mesh.prism(
    '9,352 5,318 7,280 13,208 21,181 43,104 64,86 154,80 220,80 230,90 230,304 204,312 194,292 174,276 146,270 118,274 96,290 82,314 76,352',
    -HALF,
    HALF,
    WHITE,
    7,
  );
  mesh.box(80, 280, 130, 40, -96, 96, BLACK);
  // What shows of the accent behind the door.
  mesh.pair('229,206 229,304 206,311 191,282 216,250', HALF - 2, HALF + 0.6, accent, 0.5);
  mesh.pair('37,205 63,109 75,100 145,100 153,108 153,205', HALF - 2, HALF + 0.8, GLASS, 0.6);
  mesh.pair('172,112 210,112 210,158 172,158', HALF - 2, HALF + 0.8, GLASS, 0.6);
  mesh.pair('128,234 152,234 152,241 128,241', HALF - 2, HALF + 3, DARK, 1);
  mesh.pair('158,92 160,92 160,285 158,285', HALF - 2, HALF + 0.4, GREY, 0.1);
  // The windscreen, the grille with its bars, and the sign between them.
  mesh.prism('13,204 20,180 41,108 45,108 24,186 18,206', -112, 112, GLASS, 1);
  mesh.prism('7,246 4,312 10,312 12,246', -70, 70, DARK, 1);
  for (let bar = 0; bar < 4; bar++) mesh.box(2, 254 + bar * 14, 5, 4, -64, 64, GREY, 1);
  mesh.prism('9,218 7,236 12,236 13,218', -16, 16, accent, 1);
  mesh.pair('6,268 40,264 36,282 6,292', 78, HALF + 1, DARK, 1.5);
  mesh.pair('4,272 32,268 28,280 4,287', 84, HALF + 2, LAMP, 1.5);
  mesh.prism('3,326 46,326 46,356 12,358 3,350', -HALF - 1, HALF + 1, DARK, 4);
  mesh.pair('2,334 8,334 8,344 2,344', 76, 110, LAMP, 1);
  mesh.pair('46,312 76,312 70,352 46,352', 96, HALF + 0.5, DARK, 1);
  // Visor and mirrors.
  mesh.prism('26,112 45,84 66,84 52,96 40,110', -114, 114, DARK, 1.5);
  mesh.pair('14,102 30,102 30,164 14,164', HALF + 8, HALF + 30, DARK, 4);
  mesh.pair('24,106 52,106 52,110 24,110', HALF - 4, HALF + 12, DARK, 1);

  if (!isHigh) return;
  mesh.prism('54,90 64,62 80,44 98,34 130,20 174,14 220,11 230,21 230,88', -118, 118, WHITE, 14);
  mesh.prism('64,80 74,56 92,41 98,44 80,60 72,82', -88, 88, GLASS, 1);
  mesh.pair('232,24 250,32 259,50 259,282 249,302 233,310', HALF - 7, HALF - 1, WHITE, 2);
}

/** What carries the energy stands right behind the cab. */
function battery(mesh, accent, x = 264) {
  mesh.box(x, 62, 98, 250, -112, 112, WHITE, 5);
  mesh.box(x - 1, 186, 100, 52, -113.5, 113.5, accent, 1);
  for (const y of [78, 98, 118, 138, 158, 254, 272, 290]) {
    mesh.pair(rectangle(x + 10, y, 78, 5), 111, 112.6, GREY, 0.2);
  }
}

function bottles(mesh, accent) {
  mesh.box(264, 52, 112, 262, -92, 92, DARK, 4);
  for (const x of [293, 347]) {
    for (const y of [84, 134, 184, 234, 284]) {
      const bottle = '-118,0 -116,12 -110,20 -98,24 98,24 110,20 116,12 118,0';
      mesh.turned([x, y, 0], 'z', bottle, (place) => (Math.abs(place) > 108 ? accent : STEEL), 24);
    }
  }
}

function chassis(mesh, length) {
  mesh.pair(rectangle(180, 284, length - 180, 26), 34, 46, DARK);
  for (let x = 260; x < length; x += 120) mesh.box(x, 290, 14, 16, -40, 40, DARK);
  mesh.box(length - 8, 292, 8, 44, -118, 118, DARK);
  mesh.pair(rectangle(length - 2, 300, 4, 22), 78, 114, RED, 0.5);
}

function tractor(mesh, accent, energy) {
  chassis(mesh, 700);
  cab(mesh, accent, true);
  energy(mesh, accent);
  mesh.pair('372,292 428,292 428,342 372,342', 60, 116, STEEL, 5);
  mesh.prism('496,284 512,264 604,264 626,284', -44, 44, GREY, 3);
  mesh.turned([558, 262, 0], 'z', '-42,6 42,6', DARK);
  [490, 625].forEach((x) => {
    mesh.pair(archOver(x), 92, 124, DARK, 1);
    wheel(mesh, x, true);
  });
  wheel(mesh, 138, false);
}

/** A mudguard: a strip bent round the wheel. */
function archOver(x) {
  const arc = (radius, from, to) =>
    Array.from({ length: 9 }, (_, step) => {
      const angle = from + ((to - from) * step) / 8;
      return [x + Math.cos(angle) * radius, 348 - Math.sin(angle) * radius];
    });
  return [...arc(62, 0.5, Math.PI - 0.5), ...arc(57, Math.PI - 0.5, 0.5)];
}

function rigid(mesh, accent, axles, length) {
  chassis(mesh, length);
  cab(mesh, accent, false);
  wheel(mesh, 138, false);
  axles.forEach(({ x, twin }) => {
    mesh.pair(archOver(x), 92, 124, DARK, 1);
    wheel(mesh, x, twin);
  });
}

const fourAxles = [{ x: 333 }, { x: 645, twin: true }, { x: 780, twin: true }];

function dump(mesh) {
  rigid(mesh, AMBER, fourAxles, 872);
  battery(mesh, AMBER, 242);
  mesh.pair('408,296 492,296 492,346 408,346', 60, 116, STEEL, 5);
  const shell = '388,88 882,88 904,122 864,274 396,274';
  mesh.pair(shell, 108, 120, AMBER, 2);
  mesh.prism('388,88 398,88 406,274 396,274', -118, 118, AMBER, 2);
  mesh.prism('396,250 872,250 864,276 396,276', -118, 118, AMBER, 2);
  mesh.prism('886,96 902,122 864,270 856,266', -116, 116, AMBER, 2);
  for (let x = 450; x < 860; x += 66) mesh.pair(rectangle(x, 102, 14, 170), 118, 125, AMBER, 2);
  mesh.pair('386,86 884,86 892,100 386,100', 106, 126, AMBER, 3);
}

function mixer(mesh) {
  rigid(mesh, BLUE, fourAxles, 872);
  battery(mesh, BLUE, 242);
  mesh.pair('376,150 402,150 402,284 376,284', 30, 50, GREY);
  mesh.pair('742,180 766,180 792,284 722,284', 30, 50, GREY);
  const drum = [];
  for (let step = 0; step <= 90; step++) {
    const share = step / 90;
    drum.push([share * 400, 34 + 82 * Math.sin(Math.PI * Math.min(1, share * 0.86 + 0.1)) ** 0.8]);
  }
  const stripes = (place, round) => ((place / 130 + round * 2) % 1 < 0.42 ? BLUE : WHITE);
  mesh.turned([392, 168, 0], 'x', [[0, 0], ...drum, [400, 0]], stripes, 120);
  mesh.prism('776,30 876,30 842,104 802,104', -50, 50, STEEL, 3);
  mesh.prism('812,112 836,118 866,180 874,240 852,246 840,190', -22, 22, STEEL, 2);
  mesh.pair('776,100 786,100 780,284 770,284', 44, 52, GREY);
}

function cargo(mesh) {
  rigid(mesh, BLUE, [{ x: 634, twin: true }], 880);
  mesh.pair('262,290 532,290 532,352 262,352', 66, 118, WHITE, 5);
  mesh.box(196, 46, 52, 62, -70, 70, WHITE, 6);
  mesh.box(250, 36, 640, 240, -HALF - 2, HALF + 2, WHITE, 4);
  const wave = '252,226 400,218 540,190 670,142 760,104 888,82 888,272 252,272';
  mesh.pair(wave, HALF, HALF + 3, BLUE, 0.5);
  mesh.pair('250,36 890,36 890,44 250,44', HALF, HALF + 4, GREY, 1);
  mesh.pair('889,50 892,50 892,262 889,262', 4, 118, STEEL, 1);
}

function sweeper(mesh) {
  rigid(mesh, GREEN, [{ x: 590, twin: true }], 754);
  bottles(mesh, GREEN);
  const shell = '394,88 670,88 696,94 708,110 766,226 772,250 762,280 394,280';
  mesh.prism(shell, -120, 120, GREEN, 10);
  mesh.pair('396,214 540,198 716,126 732,158 560,226 396,246', 117, 121, WHITE, 0.5);
  mesh.pair('414,104 456,104 456,134 414,134', 118, 122, DARK, 1);
  mesh.prism('672,78 704,78 704,90 672,90', -60, 60, AMBER, 2);
  mesh.pair('300,360 374,360 398,398 274,398', 84, 164, AMBER, 6);
  mesh.prism('412,372 474,372 484,396 402,396', -110, 110, DARK);
}

const trucks = {
  'tractor-electric': { name: '纯电牵引车', build: (mesh) => tractor(mesh, BLUE, battery), length: 700 },
  'tractor-hydrogen': { name: '氢燃料牵引车', build: (mesh) => tractor(mesh, GREEN, bottles), length: 700 },
  'dump-truck': { name: '纯电自卸车', build: dump, length: 900 },
  'mixer-truck': { name: '纯电搅拌车', build: mixer, length: 880 },
  'cargo-truck': { name: '纯电载货车', build: cargo, length: 890 },
  'sanitation-truck': { name: '氢燃料洗扫车', build: sweeper, length: 772 },
};

/** The truck's name, its length and its mesh. */
function buildTruck(kind) {
  const { name, build, length } = trucks[kind] ?? trucks['tractor-electric'];
  const mesh = createMesh();
  build(mesh);
  return { name, length, data: mesh.data };
}

window.buildTruck = buildTruck;
