/** The things that lie on the board: pieces, throwing sticks, and what the winner gets. */
import {DAYLIGHT} from './board'
import type {Shot} from './studio'

/** A thing seen from afar, with the shadow that it throws on the ground around its foot. */
const SEEN = /* glsl */ `
uniform vec2 foot;
uniform float shade;
vec4 sampleAt(vec2 at) {
  float c = cos(down), s = sin(down);
  vec3 up = vec3(0, c, s), way = vec3(0, -s, c);
  vec3 from = vec3(at.x - foot.x, 0, 0) + up * (foot.y - at.y) - way * 3.0;
  float t;
  if (meets(from, way, 0.0, 7.0, 220, t)) {
    vec3 p = from + way * t, n = normalAt(p, 0.0015);
    Skin s = skin(p, n);
    if (s.shine < 1.2) return vec4(litAt(p, n, way, s) * 0.62, 1);
    // Metal: it shows what is around it, in its own colour.
    vec3 to = normalize(reflect(way, n) + s.rough * 0.5 * (vec3(chance(), chance(), chance()) - 0.5));
    float t2, a = atan(to.x, -to.z);
    vec3 seen = mix(vec3(0.20, 0.10, 0.045), vec3(0.72, 0.50, 0.34), smoothstep(-0.45, 0.75, to.y));
    seen += vec3(3.6, 2.9, 2.1) * smoothstep(0.16, 0.05, abs(a + 0.95) - 0.20) * smoothstep(-0.25, 0.15, to.y);
    seen += vec3(1.1, 0.9, 0.75) * smoothstep(0.12, 0.0, abs(a - 1.25) - 0.12) * smoothstep(-0.1, 0.2, to.y);
    seen += vec3(2.2, 1.8, 1.3) * smoothstep(0.72, 0.95, to.y);
    if (meets(p + n * 0.004, to, 0.004, 1.4, 50, t2)) seen = vec3(0.34, 0.17, 0.06);
    return vec4(s.colour * (seen + 0.10 * sunAt(p, n) * sunColour), 1);
  }
  t = -from.y / way.y;
  vec3 p = from + way * t;
  float far_ = smoothstep(shade, 0.0, length(p.xz * vec2(1.0, 1.5) - vec2(0.06, -0.02)));
  if (far_ <= 0.0) return vec4(0);
  float dark = 1.0 - sunAt(p + vec3(0, 0.002, 0), vec3(0, 1, 0)) / max(normalize(sunFrom).y, 0.1);
  float t2;
  float near_ = meets(p + vec3(0, 0.004, 0), around(vec3(0, 1, 0)), 0.004, 0.7, 40, t2) ? 1.0 : 0.0;
  float a = clamp(0.55 * dark + 0.38 * near_, 0.0, 0.85) * far_;
  return vec4(vec3(0.030, 0.012, 0.006) * a, a);
}
`

/**
 * `bend` moves the point and not the wood, so `map` and `skin` must both go through it for the
 * grain to follow the curve. The trunk reaches to 1.06 and is cut off by a slanting plane through
 * height 1.00; `-p.y` takes away what is below the ground. `top_` finds cut wood by its normal:
 * the plane of the fork leans a little differently, but the cosine between the two is about 0.98,
 * above the limit of 0.93, so both ends get rings.
 */
const TWIG = /* glsl */ `
vec3 bend(vec3 p) { p.x -= 0.035 * sin(p.y * 4.2) ; p.z -= 0.02 * sin(p.y * 3.0 + 1.0); return p; }
float wood(vec3 p, out float end_) {
  vec3 q = bend(p);
  float a = atan(q.z, q.x);
  float bark = 0.010 * noise3(vec3(q.x * 26.0, q.y * 7.0, q.z * 26.0)) + 0.006 * noise3(vec3(q.xz * 60.0, q.y * 18.0).xzy);
  float trunk = limb(q, vec3(0, -0.2, 0), vec3(0, 1.06, 0), 0.142, 0.108) - bark;
  trunk = smin(trunk, ball(q - vec3(0.02, 0.47, -0.02), vec3(0.142, 0.07, 0.142)), 0.09);
  float fork = limb(q, vec3(0.03, 0.47, 0), vec3(0.150, 0.77, -0.05), 0.066, 0.054) - bark * 0.8;
  float cut = dot(q - vec3(0, 1.00, 0), normalize(vec3(0.25, 1.0, -0.55)));
  float cut2 = dot(q - vec3(0.145, 0.73, -0.04), normalize(vec3(0.5, 1.0, -0.5)));
  end_ = min(abs(cut) + step(0.18, length(q.xz)), abs(cut2));
  return smax(smin(smax(trunk, cut, 0.012), smax(fork, cut2, 0.01), 0.05), -p.y, 0.02);
}
float map(vec3 p) { float e; return wood(p, e); }
Skin skin(vec3 p, vec3 n) {
  vec3 q = bend(p);
  float e;
  wood(p, e);
  bool top_ = dot(n, normalize(vec3(0.25, 1.0, -0.55))) > 0.93 && q.y > 0.6;
  float fine = noise3(vec3(q.x * 38.0, q.y * 9.0, q.z * 38.0));
  vec3 c = mix(vec3(0.17, 0.075, 0.032), vec3(0.46, 0.25, 0.12), fine);
  c *= 0.75 + 0.5 * noise3(q * 9.0);
  // Where the bark was rubbed off.
  c = mix(c, vec3(0.66, 0.42, 0.21), smoothstep(0.60, 0.74, noise3(vec3(q.x * 7.0 + 4.0, q.y * 5.0, q.z * 7.0))) * 0.8);
  if (top_) c = mix(vec3(0.86, 0.63, 0.36), vec3(0.62, 0.37, 0.17), 0.5 + 0.5 * sin(length(q.xz) * 230.0));
  return Skin(c, 0.75, 0.05, 0.0);
}
`

/**
 * `lie` turns the point into the shell's own axes, and `slit` is negative inside the opening. Its
 * half width is 0.017 in the middle, 0.016 at x 0.135 and nothing at 0.27, where it closes. The
 * groove is cut down to height 0.085 in those axes, and `skin` uses the same `slit` to darken it,
 * so shape and colour move together. Farther than 0.05 from the body the plain distance is enough:
 * lips and teeth only add to it, so the short answer does not overstate the way left.
 */
const SHELL = /* glsl */ `
vec3 lie(vec3 p) { p -= vec3(0, 0.165, 0.03); p.yz = turn(0.62) * p.yz; p.xz = turn(-0.36) * p.xz; return p; }
float slit(vec3 q) { return abs(q.z - 0.014 * sin(q.x * 9.0)) - 0.017 * (1.0 - pow(abs(q.x) / 0.27, 4.0)); }
float map(vec3 p) {
  vec3 q = lie(p);
  float wide = 1.0 + 0.28 * q.x / 0.28;
  float d = ball(vec3(q.x, q.y, q.z / wide), vec3(0.285, 0.165, 0.185));
  if (d > 0.05) return d;
  float roll = slit(q);
  // Two lips that roll inwards, with teeth along the slit.
  d += 0.030 * exp(-pow(roll / 0.035, 2.0)) * smoothstep(0.0, 0.08, q.y) * smoothstep(0.29, 0.2, abs(q.x));
  float tooth = 0.5 + 0.5 * cos(q.x * 118.0);
  d += 0.010 * tooth * exp(-pow((roll - 0.016) / 0.026, 2.0)) * smoothstep(0.03, 0.1, q.y) * smoothstep(0.26, 0.2, abs(q.x));
  return smax(d, -max(roll, 0.085 - q.y), 0.012);
}
Skin skin(vec3 p, vec3 n) {
  vec3 q = lie(p);
  float roll = slit(q);
  vec3 c = mix(vec3(0.90, 0.80, 0.65), vec3(0.94, 0.90, 0.82), smoothstep(0.0, 0.13, q.y));
  c = mix(c, vec3(0.70, 0.44, 0.24), 0.55 * smoothstep(0.10, -0.06, q.y) * (0.6 + 0.4 * noise3(q * 24.0)));
  c = mix(c, vec3(0.88, 0.62, 0.46), 0.5 * exp(-max(roll, 0.0) * 26.0));
  if (roll < 0.004 && q.y > 0.0) c = vec3(0.20, 0.09, 0.05);
  return Skin(c, 0.25, 0.9, 0.0);
}
`

/**
 * The formulas for straw and cracks stand in both `map` and `skin` with the same numbers: what is
 * raised is painted pale, what is sunken dark. Change them in both places or the colours slip off
 * the relief. Were the noise to run from 0 to 1, the details would push the surface out by at most
 * 0.015 + 0.005 + 0.004 = 0.024, well within the 0.06 at which `map` stops working them out.
 */
const DUNG = /* glsl */ `
vec3 lie(vec3 p) { p -= vec3(0, 0.225, 0.02); p.xy = turn(0.22) * p.xy; return p; }
float map(vec3 p) {
  vec3 q = lie(p);
  float d = ball(q * vec3(1.0 + 0.10 * q.x, 1, 1), vec3(0.272, 0.236, 0.245));
  if (d > 0.06) return d;
  float lumps = 0.030 * (noise3(q * 5.0 + 3.0) - 0.5) + 0.010 * (noise3(q * 19.0) - 0.5);
  float straw = 0.004 * smoothstep(0.62, 0.85, noise3(vec3(q.x * 90.0, q.y * 17.0 + 9.0 * q.x, q.z * 70.0)));
  float cracks = 0.009 * smoothstep(0.03, 0.0, abs(noise3(q * 6.0 + 11.0) - 0.5));
  return d - lumps - straw + cracks;
}
Skin skin(vec3 p, vec3 n) {
  vec3 q = lie(p);
  vec3 c = mix(vec3(0.060, 0.036, 0.018), vec3(0.155, 0.098, 0.046), noise3(q * 9.0));
  c = mix(c, vec3(0.36, 0.25, 0.11), 0.6 * smoothstep(0.62, 0.85, noise3(vec3(q.x * 90.0, q.y * 17.0 + 9.0 * q.x, q.z * 70.0))));
  c *= 1.0 - 0.5 * smoothstep(0.03, 0.0, abs(noise3(q * 6.0 + 11.0) - 0.5));
  return Skin(c, 0.5, 0.16, 0.0);
}
`

/** Seen from straight above: the flat side of the split wood, or its round, painted one. */
const STICK = /* glsl */ `
uniform float bare, aspect;
float wander(float x) { return 0.05 * sin(x * 0.62 + 0.7) + 0.025 * sin(x * 1.9); }
float edge(vec2 p) {
  float half_ = 0.5 * aspect - 0.06;
  float w = 0.425 + 0.012 * noise(vec2(p.x * 1.7, 3.0)) - 0.05 * smoothstep(half_ * 0.55, half_, abs(p.x));
  vec2 q = vec2(max(abs(p.x) - half_ + w * 0.85, 0.0) / 0.85, p.y - wander(p.x) * 0.6);
  return length(q) - w;
}
float carved(vec2 p) {
  float x = abs(p.x), y = p.y - wander(p.x) * 0.6;
  float cut = 0.0;
  // Rings at the ends, crosses between them, teeth in the middle.
  for (int i = 0; i < 3; i++) cut = max(cut, smoothstep(0.055, 0.02, abs(x - 5.35 + float(i) * 0.21)));
  float star = abs(abs(fract((x - 1.9) / 0.95) - 0.5) * 0.95 * 0.86 - abs(y));
  if (x > 1.95 && x < 4.72) cut = max(cut, smoothstep(0.062, 0.02, star));
  cut = max(cut, smoothstep(0.05, 0.02, abs(x - 1.82)));
  cut = max(cut, smoothstep(0.05, 0.02, abs(x - 4.80)));
  float tooth = abs(fract(p.x / 0.42) - 0.5) * 0.42;
  if (x < 1.7) cut = max(cut, smoothstep(0.03, -0.01, abs(y) - 0.05 - tooth * 0.8) );
  return cut;
}
float map(vec3 p) {
  float e = edge(p.xz);
  float y = p.z - wander(p.x) * 0.6;
  float high = bare > 0.5 ? 0.17 - 0.06 * exp(-y * y * 26.0) - 0.9 * pow(max(abs(y) - 0.24, 0.0), 1.5) * 2.2 + 0.016 * noise(vec2(p.x * 0.8, p.z * 22.0))
    : 0.36 * sqrt(max(0.02, 1.0 - y * y / 0.22)) - 0.035 * carved(p.xz) - 0.012 * noise(vec2(p.x * 1.2, p.z * 14.0));
  return max(smax(p.y - high, e, 0.05), -p.y - 0.3);
}
Skin skin(vec3 p, vec3 n) {
  float g = p.z + 0.06 * noise(vec2(p.x * 0.5, p.z * 2.0));
  float fine = noise(vec2(p.x * 1.6, g * 34.0)), wide = noise(vec2(p.x * 0.35 + 9.0, g * 7.0));
  vec3 pale = mix(vec3(0.50, 0.29, 0.125), vec3(0.88, 0.65, 0.37), 0.5 * fine + 0.5 * wide);
  if (bare > 0.5) {
    pale *= 1.0 - 0.45 * smoothstep(0.08, 0.02, abs(length((p.xz - vec2(2.3, 0.06)) * vec2(0.55, 1.0)) - 0.06));
    pale = mix(pale, vec3(0.42, 0.22, 0.10), 0.75 * smoothstep(-0.07, 0.0, edge(p.xz)));
    pale *= mix(1.0, 0.5, smoothstep(-0.16, -0.02, edge(p.xz)));
    return Skin(pale, 0.7, 0.05, 0.0);
  }
  vec3 paint = mix(vec3(0.060, 0.022, 0.011), vec3(0.150, 0.060, 0.028), 0.6 * fine + 0.4 * wide);
  vec3 c = mix(paint, pale * 0.92, smoothstep(0.35, 0.75, carved(p.xz)));
  c *= mix(1.0, 0.30, smoothstep(-0.17, -0.02, edge(p.xz)));
  return Skin(c, 0.35, 0.35, 0.0);
}
vec4 sampleAt(vec2 at) {
  vec3 from = vec3((at.x - 0.5) * aspect, 2.0, (0.5 / aspect - at.y) * aspect), way = vec3(0, -1, 0);
  float t;
  if (!meets(from, way, 0.0, 4.0, 90, t) || from.y - t < -0.1) return vec4(0);
  vec3 p = from + way * t, n = normalAt(p, 0.012);
  return vec4(litAt(p, n, way, skin(p, n)) * 0.55, 1);
}
`

/** A cup of brass with a star on it. */
const CUP = /* glsl */ `
float profile(float y) {
  // Foot, stem with a knob, bowl.
  float r = 0.23 * smoothstep(0.13, 0.0, y) + 0.045;
  r += 0.055 * exp(-pow((y - 0.235) / 0.035, 2.0));
  r = mix(r, 0.105 + 0.215 * pow(clamp((y - 0.33) / 0.46, 0.0, 1.0), 0.55), smoothstep(0.30, 0.37, y));
  return r;
}
float starry(vec2 p) { vec2 a = abs(p), b = abs(turn(0.7853982) * p); return min(max(a.x, a.y), max(b.x, b.y)); }
float map(vec3 p) {
  float r = length(p.xz);
  float side = (r - profile(p.y)) * 0.62;
  float d = max(smax(side, p.y - 0.82, 0.03), -p.y);
  float hollow = max((profile(min(p.y, 0.82)) - 0.035 - r) * -0.62, 0.42 - p.y);
  d = smax(d, -hollow, 0.015);
  d = min(d, ring(p - vec3(0, 0.815, 0), 0.315, 0.022));
  vec3 q = vec3(abs(p.x) - 0.335, p.y - 0.62, p.z);
  d = smin(d, (length(vec2(length(q.xy / vec2(0.95, 1.25)) - 0.115, q.z)) - 0.026) * 0.8, 0.03);
  d -= 0.014 * smoothstep(0.012, -0.012, starry(p.xy - vec2(0, 0.60)) - 0.085) * step(p.z, 0.0);
  d += 0.008 * smoothstep(0.4, 0.8, cos(atan(p.z, p.x) * 24.0)) * smoothstep(0.02, 0.0, abs(p.y - 0.435) - 0.03);
  return d;
}
Skin skin(vec3 p, vec3 n) {
  float star = smoothstep(0.006, -0.006, starry(p.xy - vec2(0, 0.60)) - 0.085) * step(p.z, 0.0);
  vec3 c = mix(vec3(0.94, 0.60, 0.20), vec3(1.0, 0.80, 0.42), star);
  if (length(p.xz) < profile(p.y) - 0.02 && p.y > 0.43) c *= 0.5;
  return Skin(c, 0.28, 1.6, 0.0);
}
`

/**
 * What stands after the spread replaces the daylight of the board. `sunFrom` points towards the
 * sun: negative x is the left of the picture, and negative z is the side from which `SEEN` looks,
 * so things are lit from the left and the front, and shadows fall to the right.
 */
const AFTERNOON = {...DAYLIGHT, sunFrom: [-0.62, 0.72, -0.12], top: 2, pace: 0.75, reach: 2.2}
/**
 * Radians below the level: 0 looks straight ahead, 90 straight down, and 40 gives about 0.698.
 */
const glance = (degrees: number) => (degrees * Math.PI) / 180

/**
 * The picture must be square, as `SEEN` measures both directions in widths of the picture. `foot`
 * is the place, counted from the left upper corner, where the origin of the scene appears. `SEEN`
 * comes last because GLSL wants `map` and `skin` declared before they are called. With `shade` at
 * 0.001 the shadow on the ground shrinks to next to nothing, so the surroundings stay transparent;
 * the soft shadows are drawn apart, in `SHADOWS`.
 */
const thing = (
  scene: string,
  size: number,
  foot: readonly [number, number],
  degrees = 40,
): Shot => ({
  width: size,
  height: size,
  rays: 90,
  scene: scene + SEEN,
  values: {...AFTERNOON, foot, down: glance(degrees), shade: 0.001},
})

/** Pieces stand in a square, each on its foot. */
export const pieceShots = (
  footOf: (kind: 'twigs' | 'shells' | 'dung') => {x: number; y: number},
) => {
  // The caller speaks of x and y, but a uniform takes a list: two numbers in this order become the
  // vec2 `foot`.
  const foot = (kind: 'twigs' | 'shells' | 'dung') => {
    const {x, y} = footOf(kind)
    return [x, y] as const
  }
  // All three share the size, the light and the 40 degrees that `thing` falls back on, so they
  // look right side by side; only shape and foot differ.
  return {
    twigs: thing(TWIG, 240, foot('twigs')),
    shells: thing(SHELL, 240, foot('shells')),
    dung: thing(DUNG, 240, foot('dung')),
  }
}

/**
 * `STICK` has its own `sampleAt` and therefore needs neither `SEEN` nor a foot. The picture is one
 * unit high and `aspect` units wide: at 13 it spans x from -6.5 to 6.5 and is 720 by 55 pixels.
 * The carving sits at fixed places, the outermost ring at 5.35, so a much smaller `aspect` would
 * cut it off instead of squeezing it. `bare` becomes 1 or 0 because only numbers can be sent; the
 * shader asks whether it is above 0.5. The sun comes from the upper left here.
 */
export const stickShot = (bare: boolean, aspect: number, width = 720): Shot => ({
  width,
  height: Math.round(width / aspect),
  rays: 90,
  scene: STICK,
  values: {...AFTERNOON, sunFrom: [-0.3, 0.75, 0.5], bare: bare ? 1 : 0, aspect, pace: 0.6},
})

/**
 * Seen almost from the side, so that the star on the front shows. The far rim appears about 0.89
 * above the foot, which leaves some 0.04 free below the upper edge, and the handles reach about
 * 0.47 to each side of the 0.5 there is. A larger cup or a steeper look needs another foot or it
 * will be cropped.
 */
export const cupShot: Shot = {
  ...thing(CUP, 256, [0.5, 0.93], 14),
}

/** What is in the air or stands on the ground throws these: soft, and longer away from the sun. */
export const SHADOWS: Record<string, {width: number; height: number; shapes: string}> = {
  'piece-shadow': {
    width: 160,
    height: 60,
    shapes:
      '<ellipse cx="82" cy="31" rx="50" ry="13" opacity=".42" filter="url(#far)"/><ellipse cx="68" cy="30" rx="28" ry="9" opacity=".62" filter="url(#near)"/>',
  },
  // As long as a stick and eight tenths of its thickness more at each side.
  'stick-shadow': {
    width: 438,
    height: 78,
    shapes: '<rect x="24" y="24" width="390" height="30" rx="15" filter="url(#near)"/>',
  },
}

/**
 * Shapes pick a blur by the ids `near` and `far` and inherit the fill, so both filters are written
 * every time. The filter areas are widened because a blur is clipped at their border: the usual
 * tenth would leave the stick, 30 high, only 3 units above and below, while a deviation of 5
 * spreads about 15. With 150% it has 45.
 */
export const shadowSvg = ({width, height, shapes}: (typeof SHADOWS)[string]) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" fill="#2B1306"><filter id="near" x="-50%" y="-150%" width="200%" height="400%"><feGaussianBlur stdDeviation="5"/></filter><filter id="far" x="-50%" y="-150%" width="200%" height="400%"><feGaussianBlur stdDeviation="8"/></filter>${shapes}</svg>`
