const AXIS = 6378245;
const FLATTENING = 0.00669342162296594323;

const wave = (value: number, ...parts: [height: number, length: number][]) =>
  parts.reduce((sum, [height, length]) => sum + (height * Math.sin((value / length) * Math.PI) * 2) / 3, 0);

/**
 * Satellites give WGS-84; Chinese maps, and the cloud with them, draw everything in GCJ-02, up to 700 m beside it.
 * Outside mainland China the two are the same.
 */
export function toChineseMap(latitude: number, longitude: number) {
  if (longitude < 72.004 || longitude > 137.8347 || latitude < 0.8293 || latitude > 55.8271) {
    return { latitude, longitude };
  }
  const x = longitude - 105;
  const y = latitude - 35;
  const ripple = wave(x, [20, 1 / 6], [20, 1 / 2]);
  const north =
    -100 +
    2 * x +
    3 * y +
    0.2 * y * y +
    0.1 * x * y +
    0.2 * Math.sqrt(Math.abs(x)) +
    ripple +
    wave(y, [20, 1], [40, 3], [160, 12], [320, 30]);
  const east =
    300 +
    x +
    2 * y +
    0.1 * x * x +
    0.1 * x * y +
    0.1 * Math.sqrt(Math.abs(x)) +
    ripple +
    wave(x, [20, 1], [40, 3], [150, 12], [300, 30]);

  const radians = (latitude / 180) * Math.PI;
  const bend = 1 - FLATTENING * Math.sin(radians) ** 2;
  return {
    latitude: latitude + (north * 180 * bend ** 1.5) / (AXIS * (1 - FLATTENING) * Math.PI),
    longitude: longitude + (east * 180 * Math.sqrt(bend)) / (AXIS * Math.cos(radians) * Math.PI),
  };
}
