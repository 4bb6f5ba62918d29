/** The painted scene: the board in the sand, and the one who sits behind it on his rug. */
import type {PaintedScene} from '../../src/lib/voz/look/scene-12'
import {DAYLIGHT, SAND} from './board'
import {FIGURE, figureValues, type Pose} from './figure'
import type {Shot} from './studio'

/** The camera that the scene's holes were worked out with, in tenths of a metre and degrees. */
const VIEW = {high: 9.5, back: 7, down: 41, reach: 1.106687, middle: 0.454842}

/**
 * `map` skips the man and his things in front of `front`, which follows the nearer hand: at rest
 * 3.05 - 0.9 = 2.15. He must fit a box 6 wide, 4.2 deep and 6.1 high behind it, or he is cut off.
 * `skin` finds what was hit by measuring everything again and comparing with the least, so a shape
 * added to `map` needs a branch there. `sampleAt` starts each ray at height 6.6, which works only
 * while every ray points down. A shine above 1.2 marks the metal, which mirrors a painted sky
 * instead of going through `litAt`.
 */
const SCENE = /* glsl */ `
${FIGURE}
float box2(vec2 p, vec2 b) { vec2 q = abs(p) - b; return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0); }
const vec2 RUG = vec2(0.0, 5.6), RUG_HALF = vec2(4.9, 2.75);
const vec3 TRAY = vec3(3.55, 0.12, 4.35);
float rug(vec3 p) {
  float b = box2(p.xz - RUG, RUG_HALF);
  return b > 0.2 || p.y > 0.4 ? max(b, p.y - 0.1) : max(b, p.y - 0.055 - 0.03 * noise(p.xz * 1.4) - 0.008 * sin(p.x * 60.0));
}
float pot(vec3 p) {
  p -= TRAY + vec3(-0.25, 0.1, 0.25);
  if (length(p - vec3(0, 0.8, 0)) > 1.9) return length(p - vec3(0, 0.8, 0)) - 1.6;
  float r = length(p.xz);
  float d = ball(p - vec3(0, 0.56, 0), vec3(0.55, 0.54, 0.55));
  d = smin(d, limb(p, vec3(0, 0.95, 0), vec3(0, 1.22, 0), 0.26, 0.22), 0.12);
  d = smin(d, ball(p - vec3(0, 1.28, 0), vec3(0.27, 0.24, 0.27)), 0.05);
  d = smin(d, limb(p, vec3(0, 1.46, 0), vec3(0, 1.62, 0), 0.05, 0.065), 0.06);
  d = smin(d, max(r - 0.36, abs(p.y - 0.05) - 0.05), 0.06);
  d = smin(d, limb(p, vec3(-0.42, 0.5, -0.12), vec3(-0.78, 0.92, -0.24), 0.13, 0.075), 0.10);
  d = smin(d, limb(p, vec3(-0.78, 0.92, -0.24), vec3(-0.98, 1.16, -0.30), 0.075, 0.065), 0.05);
  vec3 q = p - vec3(0.52, 0.80, 0.12);
  return smin(d, length(vec2(length(q.xy / vec2(0.8, 1.15)) - 0.36, q.z)) - 0.052, 0.05);
}
float glasses(vec3 p) {
  float d = 9.0;
  for (int i = 0; i < 3; i++) {
    vec3 q = p - TRAY - vec3(i == 0 ? -0.72 : i == 1 ? -0.12 : 0.52, 0.1, i == 1 ? -0.74 : -0.52);
    float r = length(q.xz), wall = 0.155 + 0.05 * q.y;
    d = min(d, smax(r - wall, abs(q.y - 0.24) - 0.24, 0.02));
  }
  return d;
}
float tray(vec3 p) {
  vec3 q = p - TRAY;
  float r = length(q.xz);
  float d = max(r - 1.25, abs(q.y - 0.02) - 0.03);
  return min(d, ring(q - vec3(0, 0.08, 0), 1.24, 0.055));
}
float cushion(vec3 p) {
  vec3 q = p - vec3(-3.65, 0.42, 5.1);
  if (length(q) > 1.7) return length(q) - 1.4;
  q.xz = turn(0.3) * q.xz;
  float r = length(q.xz);
  float d = ball(q, vec3(1.18, 0.46, 1.18)) - 0.02 * cos(atan(q.z, q.x) * 12.0) * smoothstep(0.1, 0.6, r);
  return smax(d, -(length(q - vec3(0, 0.60, 0)) - 0.24), 0.2);
}
float things(vec3 p) {
  float d = min(rug(p), cushion(p));
  if (length(p - TRAY) < 2.6) d = min(d, min(tray(p), min(pot(p), glasses(p))));
  else d = min(d, length(p - TRAY) - 2.2);
  return d;
}
float map(vec3 p) {
  float d = (p.y - heightAt(p.xz)) * 0.75;
  float front = min(2.7, min(handR.z, handL.z) - 0.9 - mood.z * 0.6);
  if (p.z < front - 0.4) return min(d, front - p.z);
  vec3 near_ = max(abs(p - vec3(0, 2.5, front + 2.1)) - vec3(3.0, 3.6, 2.1), 0.0);
  float out_ = length(near_);
  if (out_ > 0.4) d = min(d, out_); else d = min(d, man(p));
  return p.y > 2.2 ? min(d, p.y - 1.9) : min(d, things(p));
}

vec3 carpet(vec2 p) {
  vec2 q = p - RUG, e = RUG_HALF - abs(q);
  float edge = min(e.x, e.y);
  vec3 red = vec3(0.34, 0.045, 0.040), dark = vec3(0.115, 0.020, 0.025), gold = vec3(0.70, 0.42, 0.13), blue = vec3(0.030, 0.070, 0.16), cream = vec3(0.74, 0.62, 0.44);
  vec3 c = red;
  if (edge < 0.85) c = dark;
  if (edge > 0.14 && edge < 0.24 || edge > 0.62 && edge < 0.70) c = gold;
  float along = e.x < e.y ? q.y : q.x;
  float tooth = abs(fract(along * 1.55) - 0.5) * 0.62;
  if (abs(edge - 0.43) < 0.17 - tooth * 0.55 + 0.02) c = cream;
  if (abs(edge - 0.43) < 0.07 - tooth * 0.35) c = red;
  if (edge > 0.85) {
    vec2 g = vec2(abs(mod(q.x + 0.95, 1.9) - 0.95), abs(q.y));
    float gem = g.x / 0.86 + g.y / 1.55;
    if (gem < 1.0) c = gold;
    if (gem < 0.86) c = blue;
    if (gem < 0.58) c = cream;
    if (gem < 0.44) c = red;
    if (gem < 0.16) c = gold;
  }
  return c * (0.72 + 0.5 * noise(p * vec2(46.0, 30.0))) * (0.85 + 0.3 * noise(p * 1.7));
}
Skin skin(vec3 p, vec3 n) {
  float sand = (p.y - heightAt(p.xz)) * 0.75, b = rug(p), c = cushion(p), t = tray(p), k = pot(p), g = glasses(p), m = man(p);
  float best = min(min(min(sand, b), min(c, t)), min(min(k, g), m));
  if (best == m) return manSkin(p, n);
  if (best == k || best == t) return Skin(k < t ? vec3(0.74, 0.70, 0.64) : vec3(0.80, 0.50, 0.17), 0.25, 1.5, 0.0);
  if (best == g) {
    vec3 q = p - TRAY;
    vec3 tea = q.y > 0.52 ? vec3(0.78, 0.62, 0.36) : q.y > 0.44 ? vec3(0.75, 0.72, 0.66) : vec3(0.46, 0.175, 0.035);
    return Skin(tea, 0.1, 0.6, 0.05);
  }
  if (best == c) {
    vec3 q = p - vec3(-3.65, 0.42, 5.1);
    float a = atan(q.z, q.x) + 0.3, r = length(q.xz);
    vec3 hide = abs(fract(a * 6.0 / 3.14159) - 0.5) < 0.25 ? vec3(0.55, 0.22, 0.065) : vec3(0.66, 0.42, 0.16);
    if (r > 0.92 || abs(r - 0.42) < 0.04) hide = vec3(0.20, 0.055, 0.028);
    return Skin(hide * (0.85 + 0.3 * noise3(p * 9.0)), 0.45, 0.25, 0.0);
  }
  if (best == b) return Skin(carpet(p.xz), 0.95, 0.0, 0.0);
  vec3 s = mix(vec3(0.56, 0.33, 0.145), vec3(0.74, 0.485, 0.245), clouds(p.xz * 2.3, 4));
  return Skin(s * (0.84 + 0.32 * hash(p.xz * 80.0)), 0.9, 0.0, 0.0);
}
vec4 sampleAt(vec2 at) {
  vec3 from, way;
  look(at, from, way);
  float t;
  if (!meets(from, way, (eye.y - 6.6) / -way.y, 60.0, 260, t)) return vec4(0, 0, 0, 1);
  vec3 p = from + way * t, n = normalAt(p, 0.006);
  Skin s = skin(p, n);
  vec3 c;
  if (s.shine > 1.2) {
    vec3 to = normalize(reflect(way, n) + 0.1 * (vec3(chance(), chance(), chance()) - 0.5));
    float t2;
    vec3 seen = mix(vec3(0.30, 0.17, 0.09), vec3(0.95, 0.78, 0.62), smoothstep(-0.3, 0.9, to.y));
    seen += vec3(5.0, 3.8, 2.6) * smoothstep(0.90, 0.985, dot(to, normalize(sunFrom)));
    if (meets(p + n * 0.006, to, 0.006, 3.0, 40, t2)) seen = vec3(0.22, 0.10, 0.05);
    c = s.colour * (seen + 0.12 * sunAt(p, n) * sunColour);
  } else c = litAt(p, n, way, s);
  // The evening closes in from above.
  vec2 off = (at - vec2(0.5, 0.52)) / vec2(0.66, 0.66);
  c *= mix(1.08, 0.34, smoothstep(0.45, 1.12, length(off)));
  c = mix(c, c * vec3(0.62, 0.42, 0.40) + vec3(0.012, 0.004, 0.004), smoothstep(0.20, -0.02, at.y));
  return vec4(c * 0.52, 1);
}
`

/**
 * Width of the whole picture unless the caller asks for another; the height follows from the shape
 * of the painted scene.
 */
const PIXELS = 1000

/**
 * A window on the whole picture, each number from 0 to 1. x and w are shares of its width, y and h
 * of its height, and y counts from the top. The numbers are not checked here.
 */
export interface Part {
  x: number
  y: number
  w: number
  h: number
}

/** The scene in a pose, whole or a part of it (in fractions). */
export function sceneShot(
  {pits, width, height}: PaintedScene,
  pose: Pose,
  part?: Part,
  wide = PIXELS,
): Shot {
  // This `reach` is the width of the camera's view. The uniform of the same name below is
  // something else: how far a shadow ray is followed.
  const {high, back, down, reach, middle} = VIEW
  // Height of the whole picture in pixels, even when just a part is drawn. It stays unrounded so
  // that rounding happens once, at the end.
  const tall = (wide * height) / width
  const {x, y, w, h} = part ?? {x: 0, y: 0, w: 1, h: 1}
  // Later entries win, so `sunFrom` has to stay after the spread of DAYLIGHT. The camera stands at
  // negative z and looks towards positive z, 41 degrees down, which is 0.716 in radians. `middle`
  // is the height in the picture, measured in picture widths, that the camera's axis passes
  // through. `top` must clear the raised hands, since rising rays give up above it, and has to
  // stay below the 6.6 where `sampleAt` starts. `pace` below 1 shortens each step, because joined
  // and rippled shapes give distances that are only nearly right. `pits` needs at least one row.
  const values = {
    ...DAYLIGHT,
    sunFrom: [-0.85, 0.66, -0.12],
    ...figureValues(pose),
    eye: [0, high, -back],
    down: (down * Math.PI) / 180,
    frame: [reach, middle, height / width],
    rowZ: [0, 0.7, 1.4, 2.1],
    rowX: pits.map(() => -3.85),
    lip: -0.42,
    holes: pits[0].length,
    top: 6.5,
    pace: 0.85,
    reach: 5,
  }
  // A part keeps the camera of the whole: its offset and the full width go along, so each pixel
  // gets the ray it would have there. With 1000 pixels across and a scene of 4 to 3, the part {x:
  // 0.25, y: 0.2, w: 0.5, h: 0.3} becomes 500 by 225 pixels, starting at 250, 150. Start and size
  // are rounded separately, so parts laid side by side may meet a pixel off. The relief is needed
  // because `map` calls `heightAt`; its area is given as least x, least z, greatest x, greatest z.
  return {
    width: Math.round(w * wide),
    height: Math.round(h * tall),
    rays: part ? 14 : 24,
    scene: SCENE,
    values,
    relief: {ground: SAND, area: [-13, -5, 13, 22], width: 4096, height: 4096, furnished: true},
    part: {x: Math.round(x * wide), y: Math.round(y * tall), of: wide},
  }
}
