/*
 * Three effects of added light: a cloud of dust and embers that wraps around the camera, a pool of
 * short-lived sparks, and a tall beam. Their motion is worked out in the shaders, so a frame costs
 * little more than moving a clock. Motes and beam hold the shared `uTime` object itself, while
 * sparks run on their own `uNow`, which `update` must advance or they freeze. `burst` stamps each
 * spark with that clock, and its place and brightness follow from its age.
 */
import {
  BufferAttribute,
  BufferGeometry,
  type Color,
  CylinderGeometry,
  DynamicDrawUsage,
  Mesh,
  Points,
} from 'three'
import type {Point} from '@/lib/drellin/run'
import {hex, type Shared} from '../colors'
import {effectMaterial, ORDER} from './effect'

const MOTES = 320

/**
 * The mod folds each mote into a box of 60 by 30 by 70 that travels with the camera, so 320 points
 * seem to fill the whole world. A seed w of 0.6 or more makes an ember, which rises and shows by
 * uTransform. The rest is dust, shown while w is at most 0.6 * uAmount: at 0.3 that is w up to
 * 0.18, about 58 motes.
 */
const MOTES_VERTEX = /* glsl */ `
uniform float uTime;
uniform float uTransform;
uniform float uAmount;
uniform float uScale;
attribute vec4 aSeed;
varying float vAlpha;
varying float vEmber;
void main() {
  float t = uTime;
  float ember = step(0.6, aSeed.w);
  vec3 p = position;
  p.x += 1.5 * sin(0.3 * t + 6.28 * aSeed.x);
  p.z += 1.5 * cos(0.27 * t + 6.28 * aSeed.y);
  p.y += mix(sin(0.4 * t + 6.28 * aSeed.z), t * (1.5 + 2.5 * aSeed.x), ember);
  vec3 box = vec3(60.0, 30.0, 70.0);
  vec3 rel = mod(p - cameraPosition + box / 2.0, box) - box / 2.0;
  vec4 seen = viewMatrix * vec4(cameraPosition + rel + vec3(0.0, -6.0, 18.0), 1.0);
  float z = -seen.z;
  float on = mix(step(aSeed.w, 0.6 * uAmount), uTransform, ember);
  float twinkle = 0.6 + 0.4 * sin(t * (2.0 + 3.0 * aSeed.z) + 40.0 * aSeed.x);
  vAlpha = on * twinkle * (1.0 - smoothstep(20.0, 80.0, z));
  vEmber = ember;
  gl_PointSize = mix(0.3, 0.5, ember) * uScale / max(z, 0.5);
  gl_Position = projectionMatrix * seen;
}
`
const MOTES_FRAGMENT = /* glsl */ `
varying float vAlpha;
varying float vEmber;
void main() {
  float d = 2.0 * distance(gl_PointCoord, vec2(0.5));
  float a = exp(-6.0 * d * d) * vAlpha;
  gl_FragColor = vec4(mix(vec3(1.0, 0.82, 0.5), vec3(1.0, 0.45, 0.15), vEmber) * a * 0.8, 1.0);
}
`

/** Dust in the light, and embers when everything burns. */
export class Motes {
  readonly u
  readonly points: Points

  constructor({uTime, uTransform}: Shared) {
    const place = new Float32Array(3 * MOTES)
    const seeds = new Float32Array(4 * MOTES)
    // The same box as in the vertex shader. If only one of them changes, the folded motes no
    // longer fill the space evenly.
    const box = [60, 30, 70]
    for (let i = 0; i < place.length; i++) place[i] = Math.random() * box[i % 3]
    for (let i = 0; i < seeds.length; i++) seeds[i] = Math.random()
    const geometry = new BufferGeometry()
    geometry.setAttribute('position', new BufferAttribute(place, 3))
    geometry.setAttribute('aSeed', new BufferAttribute(seeds, 4))
    this.u = {uTime, uTransform, uAmount: {value: 0.3}, uScale: {value: 300}}
    this.points = new Points(geometry, effectMaterial(MOTES_VERTEX, MOTES_FRAGMENT, this.u))
    this.points.renderOrder = ORDER.cloud
    // The shader moves the points far from the positions in the geometry, so bounds taken from
    // those would cull the cloud while it is in view.
    this.points.frustumCulled = false
  }
}

const SPARKS = 512

/**
 * Each spark is start plus speed times age, less the fall by gravity, so nothing is written to the
 * buffers between bursts. Outside its life a spark gets size 0 and a place beyond the clip volume.
 */
const SPARKS_VERTEX = /* glsl */ `
uniform float uNow;
uniform float uScale;
attribute vec3 aSpeed;
attribute vec3 aColor;
attribute vec4 aLife;
varying vec3 vColor;
void main() {
  float age = uNow - aLife.x;
  float p = age / aLife.y;
  vec3 at = position + aSpeed * age;
  at.y -= 0.5 * aLife.w * age * age;
  vec4 seen = viewMatrix * vec4(at, 1.0);
  bool isOn = p >= 0.0 && p < 1.0;
  vColor = isOn ? aColor * (1.0 - p) : vec3(0.0);
  gl_PointSize = isOn ? aLife.z * (1.0 - 0.6 * p) * uScale / max(-seen.z, 0.5) : 0.0;
  gl_Position = isOn ? projectionMatrix * seen : vec4(0.0, 0.0, -9.0, 1.0);
}
`
/**
 * The step on red keeps the white core from showing once a spark's own colour has gone dark.
 */
const SPARKS_FRAGMENT = /* glsl */ `
varying vec3 vColor;
void main() {
  float d = 2.0 * distance(gl_PointCoord, vec2(0.5));
  gl_FragColor = vec4((vColor + 0.4 * exp(-30.0 * d * d)) * exp(-6.0 * d * d) * step(0.001, vColor.r), 1.0);
}
`

interface Burst {
  speed: number
  up: number
  size: number
  life: number
  gravity?: number
  /** How far from the origin they begin. */
  spread?: number
}

/** Short lives, all in one cloud. The oldest give way when it is full. */
export class Sparks {
  readonly u = {uNow: {value: 0}, uScale: {value: 300}}
  readonly points: Points
  private next = 0
  private readonly attributes

  constructor() {
    const make = (size: number) =>
      new BufferAttribute(new Float32Array(size * SPARKS), size).setUsage(DynamicDrawUsage)
    this.attributes = {position: make(3), aSpeed: make(3), aColor: make(3), aLife: make(4)}
    // Born long ago.
    for (let i = 0; i < SPARKS; i++) this.attributes.aLife.setXYZW(i, -99, 1, 0, 0)
    const geometry = new BufferGeometry()
    for (const [name, attribute] of Object.entries(this.attributes)) {
      geometry.setAttribute(name, attribute)
    }
    this.points = new Points(geometry, effectMaterial(SPARKS_VERTEX, SPARKS_FRAGMENT, this.u))
    this.points.renderOrder = ORDER.cloud
    this.points.frustumCulled = false
  }

  /**
   * Sparks leave in a ring: each gets its own slice of the circle and a random angle within it,
   * which avoids gaps. Speed, lift and life vary between half and the full value given. A count
   * above 512 would overwrite the burst's own first sparks.
   */
  burst({x, y, z}: Point, count: number, {r, g, b}: Color, burst: Burst) {
    const {speed, up, size, life, gravity = 9, spread = 0} = burst
    const {position, aSpeed, aColor, aLife} = this.attributes
    const vary = () => 0.5 + 0.5 * Math.random()
    for (let i = 0; i < count; i++) {
      const at = this.next
      // Slots are taken in a circle, 510, 511, 0, so the one overwritten is always the one written
      // longest ago.
      this.next = (at + 1) % SPARKS
      const angle = ((i + Math.random()) / count) * 2 * Math.PI
      const dx = Math.cos(angle)
      const dz = Math.sin(angle)
      const fast = speed * vary()
      position.setXYZ(at, x + dx * spread, y, z + dz * spread)
      aSpeed.setXYZ(at, dx * fast, up * vary(), dz * fast)
      aColor.setXYZ(at, r, g, b)
      aLife.setXYZW(at, this.u.uNow.value, life * vary(), size, gravity)
    }
    for (const attribute of Object.values(this.attributes)) attribute.needsUpdate = true
  }

  update(dt: number) {
    this.u.uNow.value += dt
  }
}

const BEAM_VERTEX = /* glsl */ `
varying vec2 vAt;
varying vec3 vN;
varying vec3 vWorld;
void main() {
  vAt = uv;
  vN = mat3(modelMatrix) * normal;
  vec4 world = modelMatrix * vec4(position, 1.0);
  vWorld = world.xyz;
  gl_Position = projectionMatrix * viewMatrix * world;
}
`
/**
 * Squaring `face` fades the tube towards its outline, so it reads as a shaft of light and not as a
 * pipe. The abs lets the inner wall shine like the outer one.
 */
const BEAM_FRAGMENT = /* glsl */ `
uniform float uTime;
uniform vec3 uColor;
uniform float uOpacity;
varying vec2 vAt;
varying vec3 vN;
varying vec3 vWorld;
void main() {
  float face = abs(dot(normalize(vN), normalize(cameraPosition - vWorld)));
  float up = pow(1.0 - vAt.y, 2.2);
  float breath = 0.8 + 0.2 * sin(uTime * 1.3);
  gl_FragColor = vec4(uColor * face * face * up * breath * uOpacity * 0.5, 1.0);
}
`
const TALL = 60

/** Stands over the next gate, and is seen from far away. */
export class Beam {
  readonly u
  readonly mesh: Mesh

  constructor({uTime}: Shared) {
    this.u = {uTime, uColor: {value: hex('#FFB020')}, uOpacity: {value: 0.8}}
    // Moved up by half its height, so that the mesh's position is the foot of the beam. The shader
    // is brightest there and dark at the top.
    const tube = new CylinderGeometry(0.9, 1, TALL, 16, 1, true).translate(0, TALL / 2, 0)
    this.mesh = new Mesh(tube, effectMaterial(BEAM_VERTEX, BEAM_FRAGMENT, this.u, true))
    this.mesh.renderOrder = ORDER.cloud
    this.mesh.frustumCulled = false
  }
}
