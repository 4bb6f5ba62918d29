/*
 * Draws rings flat on the ground: a dashed orbit, a pool of spreading waves and a landing target.
 * Each is a flat square whose fragment shader measures the distance from the middle in world
 * units, so scaling the square makes room for a ring without thickening its line. The classes set
 * place, size and uniforms; only `Waves` keeps state over time and needs `update`.
 */
import {type Color, Group, type Mesh} from 'three'
import {PERFECT_FRAC} from '@/lib/drellin/constants'
import type {Point} from '@/lib/drellin/run'
import {hex, SHARED_GLSL, type Shared} from '../colors'
import {FLAT_HEAD, flat} from './effect'

/**
 * A full turn holds 5.4 * uRadius dashes, 27 at a radius of 5, so their length stays alike as the
 * orbit grows. The sign of uDir sets which way they run.
 */
const ORBIT = /* glsl */ `
${FLAT_HEAD}
uniform float uTime;
uniform float uRadius;
uniform float uOpacity;
uniform float uDir;
uniform vec3 uColor;
void main() {
  float off = (length(P) - uRadius) / 0.05;
  float angle = atan(P.y, P.x);
  float dash = step(0.55, fract(angle * uRadius * 0.9 / 6.2832 * 6.0 - uTime * uDir * 0.8));
  gl_FragColor = vec4(uColor * exp(-off * off) * dash * uOpacity, 1.0);
}
`

/** The way that the comet takes. */
export class OrbitPath {
  readonly u
  readonly mesh: Mesh

  constructor({uTime}: Shared) {
    this.u = {
      uTime,
      uRadius: {value: 5},
      uOpacity: {value: 0.22},
      uDir: {value: 1},
      uColor: {value: hex('#FFD27A')},
    }
    this.mesh = flat(ORBIT, this.u)
  }

  place(x: number, y: number, z: number, radius: number) {
    this.mesh.position.set(x, y, z)
    // Half a unit beyond the ring on each side, so that its soft edge is not cut off.
    const size = 2 * radius + 1
    this.mesh.scale.set(size, 1, size)
    this.u.uRadius.value = radius
  }
}

const WAVE = /* glsl */ `
${FLAT_HEAD}
uniform float uR;
uniform float uWidth;
uniform float uOpacity;
uniform vec3 uColor;
void main() {
  float off = (length(P) - uR) / uWidth;
  gl_FragColor = vec4(uColor * exp(-off * off) * uOpacity, 1.0);
}
`
const POOL = 6

/** Rings that race outwards. There are six, and the first gives way to a seventh. */
export class Waves {
  readonly group = new Group()
  private readonly pool = Array.from({length: POOL}, () => {
    const u = {
      uR: {value: 0},
      uWidth: {value: 0.1},
      uOpacity: {value: 0},
      uColor: {value: hex('#FFB020')},
    }
    const mesh = flat(WAVE, u)
    mesh.visible = false
    this.group.add(mesh)
    return {mesh, u, age: 0, life: 1, max: 4, alive: false}
  })

  spawn(x: number, y: number, z: number, color: Color, maxRadius: number, life = 0.7) {
    // With all six running, slot 0 is taken over in mid-flight, whatever its age.
    const wave = this.pool.find(({alive}) => !alive) ?? this.pool[0]
    Object.assign(wave, {age: 0, life, max: maxRadius, alive: true})
    // Copied into the wave's own colour, so the caller may go on changing the one it passed.
    wave.u.uColor.value.copy(color)
    wave.mesh.position.set(x, y + 0.05, z)
    wave.mesh.visible = true
  }

  update(dt: number) {
    for (const wave of this.pool) {
      if (!wave.alive) continue
      wave.age += dt
      const p = wave.age / wave.life
      if (p >= 1) {
        wave.alive = wave.mesh.visible = false
        continue
      }
      const {mesh, u, max} = wave
      // Fast at first, then slowing. Halfway through its life a wave is at 0.875 of its radius,
      // with a width of 0.205 and an opacity of 0.8.
      const left = 1 - p
      const size = 2 * (max + 0.5)
      mesh.scale.set(size, 1, size)
      u.uR.value = (1 - left * left * left) * max
      u.uWidth.value = 0.08 + 0.25 * left
      u.uOpacity.value = 1.6 * left
    }
  }
}

/**
 * The inner disc is drawn from PERFECT_FRAC itself, so changing the constant changes the picture
 * too. toFixed writes it with a decimal point, because GLSL does not multiply a float by an
 * integer literal.
 */
const TARGET = /* glsl */ `
${FLAT_HEAD}
${SHARED_GLSL}
uniform float uR;
uniform float uNear;
uniform float uOpacity;
void main() {
  float r = length(P);
  float edge = (r - uR) / 0.06;
  float ring = exp(-edge * edge);
  float heart = uR * ${PERFECT_FRAC.toFixed(2)};
  float disc = 1.0 - smoothstep(heart - 0.08, heart + 0.02, r);
  float pulse = 0.75 + 0.25 * sin(uTime * 5.0);
  float light = ring * (0.5 + 0.5 * uNear) + disc * (0.16 + 0.5 * uNear) * pulse;
  gl_FragColor = vec4(mix(uBallColor, vec3(1.0), 0.35 * uNear) * light * uOpacity, 1.0);
}
`

/** Where to land. What looks perfect is. */
export class Target {
  readonly u
  readonly mesh: Mesh

  constructor(shared: Shared) {
    // The spread copies references to the shared {value} objects, so changes to their values still
    // arrive here. Replacing one of those objects would cut the link.
    this.u = {...shared, uR: {value: 1}, uNear: {value: 0}, uOpacity: {value: 1}}
    this.mesh = flat(TARGET, this.u)
  }

  /** `near` is 1 while the comet stands over it. */
  place({x, y, z}: Point, r: number, near: number) {
    // Lifted a little off the surface, so that the two do not flicker through each other.
    this.mesh.position.set(x, y + 0.04, z)
    this.mesh.scale.set(2 * r + 1, 1, 2 * r + 1)
    this.u.uR.value = r
    this.u.uNear.value = near
  }
}
