/** The board: hollows pressed into smoothed sand, or cut into a plank that lies on it. */
import type {BoardArt} from '../../src/lib/voz/look/board-art'
import type {Shot} from './studio'

/** How far the eye looks down on a board. */
const DOWN = (50 * Math.PI) / 180

/**
 * These go into the values of a board's shot under the same names, so a key renamed here must be
 * renamed in the shader that reads it. The sun is strongest in red, the upper sky in blue, which
 * makes light warm and shadow cool.
 */
export const DAYLIGHT = {
  sunFrom: [-0.62, 0.66, 0.5],
  sunColour: [3.5, 2.3, 1.32],
  sunSize: 0.09,
  skyHigh: [0.46, 0.5, 0.72],
  skyLow: [0.8, 0.52, 0.4],
  bounce: [0.42, 0.25, 0.13],
}

/** The camera that sees a board's holes where its picture has to show them. */
export function boardView({width, height, pits, foot}: BoardArt) {
  // Pits are given in parts of the picture's width and height. Multiplying y by this ratio puts
  // both directions in picture widths, the unit of all that follows. There must be four rows,
  // nearest first, each with two holes or more and centred on x = 0.5, because the eye stands at x
  // = 0.
  const ratio = height / width
  const near = pits[0]
  const far = pits[3]
  const half = (row: typeof near) => (row[row.length - 1].x - row[0].x) / 2
  // Must be below 1: rows of equal width would never meet, and the next step would divide by zero.
  // With the near row at y = 0.8, the far one at 0.4 and a narrowing of 0.6, the horizon is (0.4 -
  // 0.48) / 0.4 = -0.2, above the picture. From there the rows are 1.0 and 0.6 away, in the same
  // proportion as their widths.
  const narrow = half(far) / half(near)
  // Rows seem to meet at the horizon.
  const horizon = ((far[0].y - narrow * near[0].y) / (1 - narrow)) * ratio
  const middle = ratio / 2
  // How far the picture plane stands from the eye, in picture widths. A camera tilted down by
  // `DOWN` sees the horizon `reach * tan(DOWN)` above its middle, so the horizon that was found
  // settles the lens.
  const reach = (middle - horizon) / Math.tan(DOWN)
  const c = Math.cos(DOWN)
  const s = Math.sin(DOWN)
  // Follows the ray through a picture point down to flat ground, from an eye at height `high`. The
  // divisor reaches zero at the horizon, so only points below it have a place on the ground.
  const lie = (high: number, x: number, y: number) => {
    const across = (x - 0.5) / reach
    const up = (middle - y * ratio) / reach
    const far_ = high / (s - up * c)
    return {x: across * far_, z: (up * s + c) * far_}
  }
  // The near row is as wide as twelve holes, 7 cm apart.
  const high = 3.85 / lie(1, near[near.length - 1].x, near[0].y).x
  // The ground grows in proportion to the eye's height, so one trial from height 1 was enough to
  // find `high`. Eleven gaps of 0.7 make 7.7, half of which is 3.85: one unit is 10 cm. Boards
  // with another number of holes keep this width and change the gap.
  const rows = pits.map(row => lie(high, row[0].x, row[0].y))
  return {
    eye: [0, high, 0],
    down: DOWN,
    frame: [reach, middle, ratio],
    rowZ: rows.map(({z}) => z),
    rowX: rows.map(({x}) => x),
    lip: lie(high, 0.5, foot).z,
    holes: near.length,
  }
}

/**
 * Both kinds of ground begin with this text, and its uniforms are filled from `boardView`. `rowX`
 * holds the leftmost hole of each row, a negative number, from which the gap follows by symmetry.
 * The search for the nearest row needs `rowZ` to rise from row to row. Twelve holes have a gap of
 * 0.7, so 0.37 of it is 0.259 and the radius stays at its limit of 0.245; thirteen would bring it
 * down to about 0.237.
 */
const GROUND = /* glsl */ `
uniform vec4 rowZ, rowX;
uniform float lip, holes;

/** The nearest hole: how far, and a number of its own. */
vec3 hole(vec2 p, out float gap) {
  vec4 off = abs(rowZ - p.y);
  int r = off.x < off.y ? 0 : off.y < off.z ? 1 : off.z < off.w ? 2 : 3;
  gap = -2.0 * rowX[r] / (holes - 1.0);
  float col = clamp(round((p.x - rowX[r]) / gap), 0.0, holes - 1.0);
  return vec3(length(p - vec2(rowX[r] + col * gap, rowZ[r])), hash(vec2(col + 3.0, float(r) * 9.0 + 5.0)), 0);
}
float radius() { return min(0.245, 0.37 * -2.0 * rowX[0] / (holes - 1.0)); }
`

/**
 * The smoothed board is a rounded rectangle from `lip` to 0.62 beyond the far row, its edge made
 * uneven by noise. Each hollow is 0.62 of its radius deep, about 0.15 for a radius of 0.245, and
 * has a raised rim just outside it. `VIEW` calls `inside`, so every ground has to define it beside
 * `ground`.
 */
export const SAND = /* glsl */ `${GROUND}
/** Below 0 on the smoothed board. */
float border(vec2 p) {
  vec2 mid = vec2(0, (lip + rowZ[3] + 0.62) * 0.5);
  vec2 half_ = vec2(-rowX[0] + 0.52, (rowZ[3] + 0.62 - lip) * 0.5);
  vec2 q = abs(p - mid) - half_ + 0.42;
  return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - 0.42 + 0.10 * (noise(p * 1.3) - 0.5);
}
float inside(vec2 p) { return border(p); }
float ground(vec2 p) {
  float b = border(p);
  float out_ = smoothstep(0.0, 0.34, b);
  // The wall of sand that was pushed outwards when the board was smoothed.
  float h = -0.17 * out_ + 0.075 * exp(-pow((b - 0.02) / 0.10, 2.0));
  // Ripples of the wind, steep on the lee side.
  vec2 w = p + 0.5 * vec2(noise(p * 0.9), noise(p * 0.9 + 30.0));
  float wave = fract((w.y * 1.9 + w.x * 0.55) + 0.25 * noise(w * vec2(0.8, 2.0)));
  float ripple = wave < 0.7 ? wave / 0.7 : (1.0 - wave) / 0.3;
  ripple = ripple * ripple * (3.0 - 2.0 * ripple);
  h += out_ * 0.052 * ripple * smoothstep(0.25, 0.9, b + 0.5 * noise(p * 1.7 + 9.0)) * mix(0.4, 1.0, smoothstep(-0.3, 0.5, p.y - lip));
  // Strokes of the hand that smoothed it.
  h += (1.0 - out_) * 0.018 * noise(vec2(p.x * 1.1 + 3.0 * noise(p), p.y * 9.0));
  h += 0.05 * (noise(p * 2.1) - 0.5) * (0.35 + out_);
  float gap;
  vec3 o = hole(p, gap);
  float r = radius() * (0.95 + 0.1 * o.y) * (1.0 + 0.10 * (noise(p * 7.0) - 0.5));
  float k = o.x / r;
  h -= 0.62 * r * (1.0 - smoothstep(0.0, 1.0, pow(k, 1.35) * 0.98));
  h += 0.17 * r * exp(-pow((k - 1.14) / 0.17, 2.0)) * smoothstep(1.44, 1.24, k) * (0.6 + 0.8 * noise(p * 9.0));
  return h + 0.006 * noise(p * 42.0) + 0.004 * noise(p * 95.0);
}
`

/**
 * Goes only with `SAND`, whose `border` it calls to darken the sand around the board.
 */
const SAND_SKIN = /* glsl */ `
Skin skin(vec3 p, vec3 n) {
  float tone = clouds(p.xz * 2.3, 4);
  vec3 c = mix(vec3(0.56, 0.33, 0.145), vec3(0.74, 0.485, 0.245), tone);
  float b = border(p.xz);
  c *= mix(1.0, 0.86, smoothstep(-0.1, 0.4, b));
  // Grains: most like the sand, some dark, a few that glint.
  float g = hash(p.xz * 118.0), g2 = hash(p.xz * 61.0 + 300.0);
  c *= 0.84 + 0.32 * g;
  if (g2 > 0.985) c *= 0.55;
  if (g2 < 0.004) c = mix(c, vec3(0.95, 0.85, 0.7), 0.5);
  return Skin(c, 0.9, 0.0, 0.0);
}
`

/**
 * The higher of sand and plank is what one sees. Outside its outline the plank answers -1, lower
 * than the sand gets while noise stays between 0 and 1 (about -0.83), so there the sand wins. The
 * plank's top lies near 0, its edge is rounded over 0.05, and `smin` blends the cups into it
 * without a crease.
 */
const WOOD = /* glsl */ `${GROUND}
vec2 mid() { return vec2(0, (lip + rowZ[3] + 0.55) * 0.5); }
vec2 reach_() { return vec2(-rowX[0] + 0.52, (rowZ[3] + 0.55 - lip) * 0.5); }
float sand(vec2 p) {
  vec2 w = p + 0.5 * vec2(noise(p * 0.9), noise(p * 0.9 + 30.0));
  float wave = fract((w.y * 1.9 + w.x * 0.55) + 0.25 * noise(w * vec2(0.8, 2.0)));
  float ripple = wave < 0.7 ? wave / 0.7 : (1.0 - wave) / 0.3;
  ripple = ripple * ripple * (3.0 - 2.0 * ripple);
  vec2 q = abs(p - mid()) - reach_();
  float b = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0);
  float h = -0.30 - 0.5 * smoothstep(0.0, -0.12, b) + 0.05 * ripple * smoothstep(0.3, 1.0, b + 0.5 * noise(p * 1.7 + 9.0));
  h += 0.12 * exp(-max(b, 0.0) * 7.0) * (0.4 + noise(p * 2.6)) + 0.06 * (noise(p * 2.1) - 0.5);
  return h + 0.003 * noise(p * 31.0) + 0.004 * noise(p * 95.0);
}
float inside(vec2 p) { vec2 q = abs(p - mid()) - reach_(); return max(q.x, q.y) - 0.04; }
float grain(vec2 p) {
  p.y += 0.16 * noise(vec2(p.x * 0.42, p.y * 1.1)) + 0.05 * noise(vec2(p.x * 1.7, p.y * 3.0));
  return p.y;
}
/** Lines and teeth that a knife cut along the edge. */
float carving(vec2 p) {
  vec2 q = reach_() - abs(p - mid());
  float edge = min(q.x, q.y), along = q.x < q.y ? p.y - mid().y : p.x;
  float line = min(abs(edge - 0.05), abs(edge - 0.155));
  float tooth = abs(fract(along * 6.5) - 0.5) * 0.19;
  float cut = max(0.0, 1.0 - line / 0.011);
  cut = max(cut, 0.85 * smoothstep(0.012, -0.012, abs(edge - 0.102) - 0.036 + tooth * 0.72));
  return cut * step(0.02, edge);
}
/** The upper side of the plank. */
float plank(vec2 p) {
  vec2 q = abs(p - mid()) - reach_();
  float b = length(max(q + 0.05, 0.0)) + min(max(q.x, q.y) + 0.05, 0.0) - 0.05;
  if (b > 0.0) return -1.0;
  float gap;
  float h = -0.05 * (1.0 - sqrt(max(0.0, 1.0 - pow(max(0.0, 1.0 + b / 0.05), 2.0))));
  h -= 0.0045 * noise(vec2(p.x * 1.3, grain(p) * 60.0)) + 0.012 * carving(p);
  // The cups are round, their rims worn.
  float k = hole(p, gap).x / (radius() * 1.04);
  float cup = -0.68 * radius() * sqrt(max(0.0, 1.04 - k * k));
  return smin(h, cup + 0.015, 0.045);
}
float ground(vec2 p) { return max(sand(p), plank(p)); }
`

/**
 * Goes only with `WOOD`. It asks `sand` again for the height at this spot to tell what the ray has
 * hit, so a change to that function moves the colours along with the shape. The same `carving`
 * that lowers the plank darkens its cuts here.
 */
const WOOD_SKIN = /* glsl */ `
Skin skin(vec3 p, vec3 n) {
  vec2 q = abs(p.xz - mid()) - reach_();
  if (sand(p.xz) > p.y - 0.004 || max(q.x, q.y) > 0.012) {
    vec3 c = mix(vec3(0.56, 0.33, 0.145), vec3(0.74, 0.485, 0.245), clouds(p.xz * 2.3, 4)) * 0.86;
    return Skin(c * (0.84 + 0.32 * hash(p.xz * 118.0)), 0.9, 0.0, 0.0);
  }
  float g = grain(p.xz), gap;
  float rings = 0.5 + 0.5 * sin(g * 34.0 + 5.0 * noise(vec2(p.x * 0.35, g * 2.0)));
  float fine = noise(vec2(p.x * 2.2, g * 75.0));
  vec3 c = mix(vec3(0.105, 0.044, 0.022), vec3(0.30, 0.148, 0.072), 0.62 * rings + 0.38 * fine);
  c *= 0.8 + 0.4 * clouds(p.xz * vec2(0.7, 2.2) + 4.0, 3);
  if (fine < 0.16) c *= 0.7;
  c = mix(c, vec3(0.055, 0.022, 0.012), 0.75 * carving(p.xz));
  // Hands have polished the rims, and sand has stayed in the cups.
  vec3 o = hole(p.xz, gap);
  float k = o.x / (radius() * 1.02);
  c *= 1.0 + 0.35 * exp(-pow((k - 1.05) / 0.12, 2.0));
  c = mix(c, vec3(0.50, 0.31, 0.15), 0.55 * smoothstep(0.62, 0.1, k + 0.35 * noise(p.xz * 12.0)));
  return Skin(c, 0.55 + 0.2 * fine, 0.10, 0.0);
}
`

/**
 * Rays start at height `top`, not at the eye, which saves steps through empty air; ground higher
 * than `top` would be missed. A ray that meets nothing leaves the picture clear. The colour is
 * already multiplied by the alpha `a`, which keeps the board solid while the sand around it fades.
 */
const VIEW = /* glsl */ `
float map(vec3 p) { return p.y - heightAt(p.xz); }
/** The lamp's light ends softly: there the world shows in which the match is played. */
float fade(vec2 at) {
  vec2 off = (at / vec2(1, frame.z) - vec2(0.5, 0.53)) / vec2(0.5, vec2(0.53, 0.47)[at.y > frame.z * 0.53 ? 1 : 0]);
  off = pow(abs(off), vec2(3.4, 2.8));
  float edge = pow(off.x + off.y, 0.32) + 0.05 * (clouds(at * 9.0, 3) - 0.45);
  return 1.0 - smoothstep(0.66, 1.04, edge);
}
vec4 sampleAt(vec2 at) {
  vec3 from, way;
  look(at, from, way);
  float t, start = (eye.y - top) / -way.y;
  if (!meets(from, way, start, 40.0, 160, t)) return vec4(0);
  vec3 p = from + way * t, n = normalAt(p, 0.006);
  vec2 rim = min(at, vec2(1.0, frame.z) - at);
  // The board itself stays whole.
  float a = max(fade(at), smoothstep(0.12, -0.10, inside(p.xz)) * smoothstep(0.0, 0.045, min(rim.x, rim.y)));
  vec2 off = (at - vec2(0.46, 0.23)) / vec2(0.6, 0.34);
  float lamp = mix(1.06, 0.42, smoothstep(0.35, 1.2, length(off)));
  return vec4(litAt(p, n, way, skin(p, n)) * lamp * a * 0.50, a);
}
`

/**
 * Another `width` changes only the number of pixels: the view comes from the art's own
 * proportions. Art of 1200 by 800 drawn at 600 becomes 600 by 400.
 */
export function boardShot(art: BoardArt, kind: 'sand' | 'wood', width = art.width): Shot {
  // The relief spans 18 by 9.2 units, so 5000 by 2560 gives about 278 points a unit both ways.
  // Change `area` and these two together, or the points are no longer square.
  return {
    width,
    height: Math.round((width * art.height) / art.width),
    rays: 24,
    scene: (kind === 'wood' ? WOOD_SKIN : SAND_SKIN) + VIEW,
    relief: {
      ground: kind === 'wood' ? WOOD : SAND,
      area: [-9, 1.8, 9, 11],
      width: 5000,
      height: 2560,
    },
    values: {
      ...DAYLIGHT,
      ...boardView(art),
      pace: 0.45,
      top: 0.16,
      reach: 2.4,
    },
  }
}
