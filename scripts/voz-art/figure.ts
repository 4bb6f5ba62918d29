/** The one who sits across: how he holds himself, and how he looks. Lengths are in tenths of a metre. */
import type {Values} from './studio'

/**
 * x grows to the right of the picture, y up from the ground and z away from the camera, so a
 * smaller z is nearer to the viewer. The points are readonly because poses share them: REST.left
 * stands in many frames, and changing it in one would change it in the others.
 */
type Point = readonly [x: number, y: number, z: number]

/**
 * Just the hands are required. They are places in the scene, not offsets from the body, so a lean
 * leaves them where they are and the arms bend anew. An omitted field takes its default in
 * figureValues, not the value of the frame before. Angles are in radians.
 */
export interface Pose {
  /** Where the hands are. The right one is on the left of the picture. */
  right: Point
  left: Point
  /** How far the body leans forward and to its right. */
  lean?: number
  /**
   * Above zero, chest and head tip towards positive x, the side of the left hand.
   */
  side?: number
  /** The head: to its right, and down. */
  turn?: number
  nod?: number
  /** Brows up; mouth up at its corners; mouth open; eyes open; brows drawn together; one corner alone. */
  brows?: number
  /**
   * Above 0 the corners curve up, below 0 they curve down, and 0 draws a level mouth.
   */
  smile?: number
  /**
   * 0 keeps the lips closed. Towards 1 the mouth opens and narrows a little, and teeth show above
   * 0.25.
   */
  gape?: number
  /**
   * Scales half the height of the eye, which is 0.092 at 1. faceInk takes at least 0.03, since it
   * divides by that height, and lets the rim reach a little lower at 0.2 and below.
   */
  eyes?: number
  /**
   * Tilts the brows: the inner ends sink and the outer ends rise.
   */
  angry?: number
  /**
   * Added to the smile on the right of the picture and taken from it on the left: 0.9 with a smile
   * of 0.35 gives corners of 1.25 and -0.55. The brow on the right rises too.
   */
  smirk?: number
  /** Throwing sticks in the right hand. */
  sticks?: number
}

/**
 * The foot of the spine, which stays put while the body leans about it. The robe's lap and a
 * bounding ball in FIGURE are placed by plain numbers near z 4, so moving the hip means moving
 * those as well.
 */
const HIP: Point = [0, 0.75, 4.75]
/**
 * Upper arm, then forearm: 2.63 together.
 */
const ARM = [1.35, 1.28]

const add = (a: Point, b: Point): Point => [a[0] + b[0], a[1] + b[1], a[2] + b[2]]
const times = (a: Point, k: number): Point => [a[0] * k, a[1] * k, a[2] * k]
const length = (a: Point) => Math.hypot(...a)

/** Where an elbow is: outside and below the way from the shoulder to the hand. */
function arm(shoulder: Point, wish: Point, out: number): {hand: Point; elbow: Point} {
  // The shoulder and both lengths are given, so the elbow is the corner of a triangle whose third
  // side is this way.
  const way = add(wish, times(shoulder, -1))
  // A hand that is wished too far away stops on the same line at 2.61. The fourth frame of `throw`
  // asks for 2.71 and so falls 0.1 short. The 0.02 keeps the arm from going quite straight: at
  // full reach the elbow still stands 0.16 off the line.
  const far = Math.min(length(way), ARM[0] + ARM[1] - 0.02)
  // The wish must not lie on the shoulder itself, or the direction becomes NaN and spreads to hand
  // and elbow.
  const to = times(way, 1 / length(way))
  const hand = add(shoulder, times(to, far))
  // How far along the line the elbow's foot lies, by the law of cosines. At rest the right hand is
  // 2.57 away, which gives 1.32 along and 0.27 aside.
  const along = (ARM[0] ** 2 - ARM[1] ** 2 + far ** 2) / (2 * far)
  // When the hand is nearer than 0.07, the difference of the two lengths, no triangle closes and
  // the root would be of a negative number. Zero then leaves the elbow on the line.
  const high = Math.sqrt(Math.max(0, ARM[0] ** 2 - along ** 2))
  // Outwards by the sign of `out`, down, and a little away from the camera. Two lengths alone
  // allow a whole circle of elbows; this picks one of them.
  const hint: Point = [out, -0.75, 0.25]
  const across = hint[0] * to[0] + hint[1] * to[1] + hint[2] * to[2]
  // Only what stands square to the arm is kept, otherwise the elbow would slide along it and the
  // two lengths would no longer hold. An arm pointing exactly along the hint would leave nothing
  // to scale.
  const aside = add(hint, times(to, -across))
  return {hand, elbow: add(add(shoulder, times(to, along)), times(aside, high / length(aside)))}
}

/**
 * The torso comes first, since the shoulders hang on the chest and the elbows on the shoulders.
 * Each key is the name of a uniform in FIGURE; `mien` and `mood` pack their numbers in the order
 * in which the shader reads x, y, z and w. The gaze starts 0.5 upwards because the camera stands
 * above him, about 0.42 up as seen from his upright head.
 */
export function figureValues(pose: Pose): Values {
  const {lean = 0, side = 0, turn = 0, nod = 0} = pose
  // The way the spine points, [0, 1, 0] when upright. A lean of 0.34 gives about [0, 0.94, -0.33],
  // which brings the chest 0.70 nearer to the camera and lowers it by 0.12.
  const up: Point = [Math.sin(side), Math.cos(lean) * Math.cos(side), -Math.sin(lean)]
  const chest = add(HIP, times(up, 2.1))
  // The right shoulder has the negative x. A sideways lean lowers the shoulder it goes towards and
  // lifts the other: at 0.07 the left one sits 0.072 above the chest and the right one 0.128.
  const [right, left] = [-1, 1].map(s => add(chest, [0.98 * s, 0.1 - side * s * 0.4, 0]))
  // The last argument sends each elbow away from the body, so its sign has to match the shoulder's
  // side.
  const r = arm(right, pose.right, -1)
  const l = arm(left, pose.left, 1)
  // These defaults are the resting face, with a slight smile and lids a little lowered. The shader
  // shows the sticks above 0.5, so they are there or not, never half there.
  const {brows = 0, smile = 0.5, gape = 0, eyes = 0.86, angry = 0, smirk = 0, sticks = 0} = pose
  return {
    hip: HIP,
    chest,
    shoulderR: right,
    shoulderL: left,
    elbowR: r.elbow,
    elbowL: l.elbow,
    handR: r.hand,
    handL: l.hand,
    head: add(chest, [up[0] * 1.4, 1.42 * up[1], up[2] * 1.4 - 0.14]),
    gaze: [turn, nod + 0.5 - lean * 0.5, side],
    mien: [brows, smile, gape, eyes],
    mood: [angry, smirk, sticks],
  }
}

/**
 * These functions need the shapes, noise and Skin of light.ts declared before them. Far from a
 * part they return the distance to a simpler hull, which spares work; a hull that does not enclose
 * its part in each pose lets rays step through what sticks out. `man` joins the parts for the
 * march. `manSkin` measures them again and colours the one that equals the least, so both must use
 * the same shapes. In the head's own space the face looks along negative z.
 */
export const FIGURE = /* glsl */ `
uniform vec3 hip, chest, shoulderR, shoulderL, elbowR, elbowL, handR, handL, head, gaze, mood;
uniform vec4 mien;

vec3 toHead(vec3 p) {
  p -= head;
  p.xy = turn(gaze.z) * p.xy;
  p.xz = turn(gaze.x) * p.xz;
  p.yz = turn(-gaze.y) * p.yz;
  return p;
}
float skull(vec3 h) {
  float d = ball(h, vec3(0.62, 0.76, 0.66));
  d = smin(d, ball(h - vec3(0, -0.34, -0.14), vec3(0.46, 0.42, 0.48)), 0.22);
  d = smin(d, limb(h, vec3(0, 0.06, -0.64), vec3(0, -0.14, -0.79), 0.055, 0.095), 0.10);
  d = smin(d, ball(h - vec3(0, 0.19, -0.60), vec3(0.40, 0.07, 0.10)), 0.12);
  for (float s = -1.0; s < 2.0; s += 2.0) d = smin(d, ball(h - vec3(s * 0.32, -0.13, -0.50), vec3(0.17, 0.13, 0.14)), 0.12);
  return d;
}
float turban(vec3 h) {
  vec3 a = h - vec3(0, 0.40, 0.03), b = a - vec3(0, 0.17, 0.03), c = h - vec3(0, 0.62, 0.08);
  a.xy = turn(0.16) * a.xy;
  a.yz = turn(-0.10) * a.yz;
  b.xy = turn(-0.20) * b.xy;
  float far_ = min(ball(a, vec3(0.84, 0.3, 0.84)), ball(c, vec3(0.64, 0.46, 0.64)));
  if (far_ > 0.4) return far_ - 0.1;
  float swirl = 0.022 * sin(atan(c.z, c.x) * 5.0 + c.y * 26.0 + 2.0 * noise3(h * 3.0));
  float d = ring(a, 0.57, 0.235);
  d = smin(d, ring(b, 0.53, 0.225), 0.05);
  d = smin(d, ball(c, vec3(0.58, 0.40, 0.58)), 0.10);
  return d - swirl - 0.012 * noise3(h * vec3(9.0, 22.0, 9.0));
}
/** The cloth round the neck, and the end that falls over the chest. */
float scarf(vec3 p) {
  vec3 n = mix(chest, head, 0.56);
  vec3 q = p - n;
  if (length(q) > 2.6) return length(q) - 2.3;
  q.yz = turn(0.25) * q.yz;
  float d = ring(q, 0.60, 0.335) - 0.024 * sin(atan(q.z, q.x) * 4.0 + q.y * 20.0);
  d = smin(d, ball(q - vec3(0, -0.10, -0.30), vec3(0.72, 0.36, 0.76)), 0.12);
  d = smin(d, limb(p, n + vec3(0.42, -0.10, -0.55), chest + vec3(0.52, -1.0, -1.05), 0.22, 0.27), 0.12);
  return d - 0.018 * sin(p.x * 26.0 + p.y * 3.0);
}
float robe(vec3 p) {
  float d = limb(p, hip, chest, 1.28, 0.98);
  d = smin(d, limb(p, shoulderR, shoulderL, 0.50, 0.50), 0.40);
  d = smin(d, ball(p - vec3(0, 0.42, 4.25), vec3(2.15, 0.60, 1.30)), 0.5);
  d = smin(d, ball(p - vec3(-1.45, 0.56, 3.95), vec3(0.86, 0.52, 0.66)), 0.35);
  d = smin(d, ball(p - vec3(1.45, 0.56, 3.95), vec3(0.86, 0.52, 0.66)), 0.35);
  float r = smin(limb(p, shoulderR, elbowR, 0.50, 0.47), limb(p, elbowR, mix(elbowR, handR, 0.72), 0.46, 0.45), 0.16);
  float l = smin(limb(p, shoulderL, elbowL, 0.50, 0.47), limb(p, elbowL, mix(elbowL, handL, 0.72), 0.46, 0.45), 0.16);
  d = smin(smin(d, r, 0.16), l, 0.16);
  if (d > 0.35) return d - 0.12;
  // Folds fall from the shoulders and gather in the lap.
  float fold = sin(p.x * 5.4 + 2.4 * noise3(p * vec3(1.1, 0.7, 1.1)) + p.y * 0.8);
  d -= 0.045 * fold * smoothstep(0.2, 1.6, p.y) + 0.055 * (noise3(p * vec3(2.6, 1.5, 3.4)) - 0.5) + 0.012 * noise3(p * 11.0);
  return max(d, -p.y);
}
float hand(vec3 p, vec3 h, vec3 elbow, float side) {
  vec3 to = normalize(h - elbow), across = normalize(cross(to, vec3(0.2, 1, 0.1)));
  float d = limb(p, h - to * 0.42, h, 0.155, 0.165);
  d = smin(d, ball(p - h - to * 0.13, vec3(0.20, 0.15, 0.20)), 0.08);
  for (float i = -1.5; i < 2.0; i += 1.0) {
    vec3 root = h + to * 0.22 + across * i * 0.088;
    d = smin(d, limb(p, root, root + to * (0.25 - 0.03 * abs(i)) + vec3(0, -0.07, 0), 0.056, 0.045), 0.025);
  }
  return smin(d, limb(p, h + across * side * 0.16, h + across * side * 0.25 + to * 0.20, 0.062, 0.05), 0.05);
}
float bundle(vec3 p) {
  if (mood.z < 0.5) return 9.0;
  vec3 q = p - handR - vec3(0, -0.03, -0.16);
  q.xz = turn(0.35) * q.xz;
  float d = 9.0;
  for (float i = -1.5; i < 2.0; i += 1.0) d = min(d, limb(q, vec3(-1.05, i * 0.05, i * 0.10), vec3(1.05, -i * 0.03, i * 0.13), 0.06, 0.06));
  return d;
}
float man(vec3 p) {
  float room_ = min(limb(p, hip, head, 1.75, 1.2), min(ball(p - vec3(0, 0.4, 4.2), vec3(2.6, 1.2, 1.8)), min(limb(p, shoulderR, elbowR, 0.7, 0.7), limb(p, shoulderL, elbowL, 0.7, 0.7))));
  room_ = min(room_, min(limb(p, elbowR, handR, 0.75, 0.9), limb(p, elbowL, handL, 0.75, 0.9)));
  if (mood.z > 0.5) room_ = min(room_, length(p - handR) - 1.5);
  if (room_ > 0.3) return room_;
  vec3 h = toHead(p);
  float d = min(robe(p), scarf(p));
  if (length(h) < 1.6) d = min(d, min(skull(h), turban(h)));
  else d = min(d, length(h) - 1.2);
  d = min(d, min(length(p - handR) > 1.0 ? length(p - handR) - 0.7 : hand(p, handR, elbowR, 1.0), length(p - handL) > 1.0 ? length(p - handL) - 0.7 : hand(p, handL, elbowL, -1.0)));
  return min(d, length(p - handR) > 1.6 ? 9.0 : bundle(p));
}

/** The face is drawn on the skull: brows, eyes, mouth and beard. */
vec3 faceInk(vec3 h, vec3 c) {
  if (h.z > -0.1) return c;
  float u = h.x, v = h.y, a = abs(u);
  c = mix(c, c * vec3(1.12, 0.78, 0.70), 0.5 * exp(-pow(length(vec2(a - 0.33, v + 0.13)) / 0.13, 2.0)));
  float beard = smoothstep(0.02, 0.12, a * 0.62 - v - 0.36 + 0.05 * noise(vec2(u, v) * 30.0));
  beard = max(beard, smoothstep(0.045, 0.015, abs(v + 0.235 + 0.32 * a * a - 0.02) - 0.016) * smoothstep(0.27, 0.20, a));
  c = mix(c, vec3(0.035, 0.022, 0.016) * (0.7 + 0.9 * noise(vec2(u * 60.0, v * 22.0))), 0.92 * beard);
  // Mouth.
  float lift = mien.y + mood.y * sign(u) * smoothstep(0.02, 0.14, a);
  float line = v + 0.375 - lift * (1.9 * u * u - 0.018) - mood.y * 0.03 * u;
  float wide = 0.165 + 0.05 * max(mien.y, 0.0) - 0.05 * mien.z;
  float lips = smoothstep(0.050, 0.030, abs(line) - 0.03 * mien.z) * smoothstep(wide + 0.02, wide - 0.02, a);
  c = mix(c, vec3(0.40, 0.135, 0.095), lips);
  float open_ = length(vec2(u / wide, line / (0.014 + 0.095 * mien.z)));
  if (open_ < 1.0) c = mien.z > 0.25 && line > 0.038 * mien.z ? vec3(0.86, 0.80, 0.70) : vec3(0.075, 0.016, 0.014);
  // Eyes.
  float e = a - 0.235, w = v - 0.035;
  float lid = 0.092 * max(mien.w, 0.03);
  float shape = length(vec2(e / 0.145, (w + 0.02 * sign(e) * e) / lid));
  if (shape < 1.0) {
    c = vec3(0.86, 0.83, 0.78);
    float iris = length(vec2(u - sign(u) * 0.235 + gaze.x * 0.06, w * 0.95 - 0.004));
    if (iris < 0.074) c = vec3(0.115, 0.050, 0.022);
    if (iris < 0.040) c = vec3(0.010);
    if (length(vec2(u - sign(u) * 0.235 + 0.024, w - 0.030)) < 0.019) c = vec3(1.7);
    c *= 0.62 + 0.38 * smoothstep(1.0, 0.55, shape);
  }
  float rim = smoothstep(0.034, 0.012, abs(shape - 1.06) * min(lid, 0.09)) * step(-0.004, w + 0.02 * step(mien.w, 0.2));
  c = mix(c, vec3(0.022, 0.012, 0.010), rim * step(shape, 1.6) * smoothstep(0.19, 0.16, abs(e)));
  // Brows.
  float brow = w - 0.155 - 0.085 * mien.x + 1.5 * e * e + mood.x * 0.30 * (-e) - 0.05 * mood.y * step(0.0, u);
  c = mix(c, vec3(0.028, 0.017, 0.012), 0.95 * smoothstep(0.046, 0.026, abs(brow)) * smoothstep(0.185, 0.155, abs(e)));
  return c;
}

Skin manSkin(vec3 p, vec3 n) {
  vec3 h = toHead(p);
  float s = length(h) < 1.7 ? skull(h) : 9.0, t = length(h) < 1.7 ? turban(h) : 9.0;
  float c = scarf(p), r = robe(p);
  float a = min(hand(p, handR, elbowR, 1.0), hand(p, handL, elbowL, -1.0)), b = bundle(p);
  float best = min(min(min(s, t), min(c, r)), min(a, b));
  float weave = 0.92 + 0.16 * noise3(p * 60.0);
  vec3 flesh = vec3(0.40, 0.185, 0.092);
  if (best == b) return Skin(mix(vec3(0.62, 0.38, 0.18), vec3(0.85, 0.60, 0.33), noise(p.xz * vec2(4.0, 40.0))), 0.6, 0.1, 0.0);
  if (best == a) return Skin(flesh * 1.05, 0.5, 0.14, 0.0);
  if (best == s) return Skin(faceInk(h, flesh), 0.48, 0.16, 0.0);
  if (best == t || best == c) {
    vec3 cloth = vec3(0.78, 0.70, 0.57) * weave;
    return Skin(cloth, 0.9, 0.0, 0.0);
  }
  vec3 blue = mix(vec3(0.028, 0.095, 0.25), vec3(0.060, 0.185, 0.40), noise3(p * vec3(1.3, 0.6, 1.3)));
  // Gold thread round the neck and down the pocket.
  vec3 q = p - chest;
  float neck = abs(length(q.xy * vec2(0.86, 0.62) - vec2(0, 0.42)) - 0.62);
  float thread = smoothstep(0.06, 0.035, neck) + smoothstep(0.028, 0.014, abs(neck - 0.10));
  float pocket = max(abs(q.x + 0.35) - 0.30, abs(q.y + 0.62) - 0.34);
  thread = max(thread, smoothstep(0.05, 0.028, abs(pocket)));
  if (pocket < 0.0) thread = max(thread, smoothstep(0.05, 0.02, abs(abs(q.x + 0.35) + abs(q.y + 0.62) - 0.20)));
  if (p.z < chest.z && q.y < 0.55 && q.y > -1.4) blue = mix(blue, vec3(0.72, 0.44, 0.14), clamp(thread, 0.0, 1.0) * 0.9);
  return Skin(blue * weave, 0.8, 0.015, 0.0);
}
`

/** At rest he has his hands in his lap and looks at the other player. */
export const REST: Pose = {right: [-0.62, 1.05, 3.05], left: [0.62, 1.05, 3.1]}

/**
 * Without the hands a face would be no complete Pose. Spreading them in also keeps the body just
 * as it is in REST.
 */
const LAP = {right: REST.right, left: REST.left}

/** What he does, frame by frame, from rest and back to it. */
export const CLIPS: Record<'throw' | 'move' | 'celebrate' | 'upset', Pose[]> = {
  throw: [
    {right: [-0.4, 1.7, 2.9], left: [0.45, 1.6, 2.95], sticks: 1, nod: 0.1},
    {right: [-0.5, 3.0, 2.75], left: [0.5, 1.9, 2.9], sticks: 1, brows: 0.4},
    {right: [-0.95, 4.1, 3.0], left: [0.6, 1.3, 3], sticks: 1, brows: 0.7, lean: -0.05},
    {right: [-0.5, 1.25, 1.9], left: [0.65, 1.1, 2.9], lean: 0.34, nod: 0.12, eyes: 0.8},
    {right: [-0.6, 1.15, 2.05], left: [0.65, 1.05, 3], lean: 0.28, nod: 0.1, brows: 0.5},
    {right: [-0.65, 1.1, 2.7], left: REST.left, lean: 0.1, brows: 0.4},
  ],
  move: [
    {right: [-0.8, 1.6, 2.7], left: REST.left, lean: 0.12, nod: 0.1},
    {right: [-0.9, 1.0, 2.0], left: REST.left, lean: 0.32, nod: 0.16, eyes: 0.7},
    {right: [-0.6, 1.5, 2.0], left: REST.left, lean: 0.34, nod: 0.16, eyes: 0.7},
    {right: [-0.2, 0.95, 2.0], left: REST.left, lean: 0.36, nod: 0.16, eyes: 0.7},
    {right: [-0.4, 1.3, 2.4], left: REST.left, lean: 0.2, nod: 0.06},
    {right: [-0.6, 1.15, 2.85], left: REST.left, lean: 0.06},
  ],
  celebrate: [
    {right: [-1.3, 2.5, 3.2], left: [1.3, 2.5, 3.2], smile: 0.9, gape: 0.4, brows: 0.4},
    {right: [-1.9, 4.4, 3.9], left: [1.9, 4.4, 3.9], smile: 1, gape: 0.7, brows: 0.7, lean: -0.06},
    {right: [-1.7, 4.9, 4.1], left: [2.1, 4.6, 4], smile: 1, gape: 0.8, brows: 0.8, side: 0.07},
    {right: [-2.1, 4.6, 4], left: [1.7, 4.9, 4.1], smile: 1, gape: 0.8, brows: 0.8, side: -0.07},
    {right: [-1.7, 4.9, 4.1], left: [2.1, 4.6, 4], smile: 1, gape: 0.6, brows: 0.7, side: 0.05},
    {right: [-0.16, 2.7, 2.75], left: [0.16, 2.7, 2.75], smile: 1, gape: 0.3, eyes: 0.5},
  ],
  upset: [
    {right: [-0.9, 2.6, 3.2], left: REST.left, smile: -0.6, gape: 0.4, brows: 0.7},
    {
      right: [-0.75, 4.5, 3.75],
      left: [0.75, 4.5, 3.75],
      smile: -0.9,
      gape: 0.5,
      brows: 0.8,
      nod: 0.1,
    },
    {
      right: [-0.75, 4.3, 3.5],
      left: [0.75, 4.3, 3.5],
      smile: -0.9,
      lean: 0.12,
      nod: 0.2,
      eyes: 0.3,
    },
    {...LAP, smile: -0.8, lean: 0.14, nod: 0.1, turn: 0.3, eyes: 0.5},
    {...LAP, smile: -0.8, lean: 0.14, nod: 0.1, turn: -0.3, eyes: 0.5},
    {...LAP, smile: -0.5, lean: 0.08, nod: 0.06, eyes: 0.7},
  ],
}

/**
 * Whole poses, not changes laid over another one: a face that leaves out `gape` closes the mouth,
 * and `blink` keeps the default smile. Eyes may go above 1, as in `surprise`. The 0.04 of `blink`
 * leaves a slit and lies below the 0.2 at which the rim is drawn for a closed lid.
 */
export const FACES: Record<'surprise' | 'smile' | 'frown' | 'smirk' | 'blink', Pose> = {
  surprise: {...LAP, brows: 1, gape: 0.8, eyes: 1.15, smile: 0},
  smile: {...LAP, smile: 1.1, gape: 0.35, eyes: 0.72, brows: 0.35},
  frown: {...LAP, smile: -0.9, angry: 1, eyes: 0.75, brows: -0.15},
  smirk: {...LAP, smirk: 0.9, smile: 0.35, eyes: 0.62, brows: 0.2},
  blink: {...LAP, eyes: 0.04},
}
