/*
 * Shows the stretch of pillars around the current one, with one instanced mesh for each of ten
 * shapes. `update` lays all instances out anew when the pivot changes, then writes the fading
 * lights into their slots. `places` ties a pillar's number to its mesh and slot and holds only
 * until the next layout, while `lit` is kept by pillar number and outlives it. Shapes and turns
 * come from the seed, so a pillar looks the same each time it is laid.
 */
import {
  type BufferGeometry,
  Group,
  InstancedBufferAttribute,
  InstancedMesh,
  Matrix4,
  Quaternion,
  ShaderMaterial,
  Vector3,
} from 'three'
import type {Drellin, Pillar} from '@/lib/drellin/course'
import {hash01} from '@/lib/drellin/seeds'
import {SHARED_GLSL, type Shared} from '../colors'
import {
  gateGeometry,
  jackpotGeometry,
  minaretGeometry,
  spireGeometry,
  startGeometry,
} from './shapes'

const BEHIND = 6
const AHEAD = 34
/**
 * 41 in all, and the capacity of every mesh, since all pillars in sight could be of one kind.
 */
const MOST = BEHIND + AHEAD + 1
const SPIRES = 4
const MINARETS = 3
/**
 * These numbers are indices into the meshes and must match the order of the shapes in the
 * constructor: spires take 3 to 6, minarets 7 to 9.
 */
const START = 0
const GATE = 1
const JACKPOT = 2
const SPIRE = 3
const MINARET = SPIRE + SPIRES
const FADE_SECONDS = 1.5
/**
 * The last argument to hash01, different for each choice, so that kind, variant and turn are drawn
 * separately for the same pillar.
 */
const KIND = 21
const VARIANT = 22
const TURN = 23

/**
 * Only instanceMatrix places a pillar. Moving the group has no effect.
 */
const vertexShader = /* glsl */ `
attribute float aMask;
attribute vec2 aUV;
attribute float aLit;
varying vec3 vColor;
varying vec3 vWorld;
varying vec3 vN;
varying vec3 vMore;
varying float vLit;
void main() {
  vec4 world = instanceMatrix * vec4(position, 1.0);
  vWorld = world.xyz;
  vN = normalize(mat3(instanceMatrix) * normal);
  vColor = color;
  vMore = vec3(aMask, aUV);
  vLit = aLit;
  gl_Position = projectionMatrix * viewMatrix * world;
}
`

/**
 * The mask picks the surface: 1 carries signs, 2 shines like metal, 3 glows with the pillar's
 * light. It is rounded first because it arrives interpolated. Mist by height and then fog by
 * distance come last, so they cover the glow as well.
 */
const fragmentShader = /* glsl */ `
${SHARED_GLSL}
varying vec3 vColor;
varying vec3 vWorld;
varying vec3 vN;
varying vec3 vMore;
varying float vLit;

/** Signs cut into the stone: strokes in cells of a grid. */
float glyph(vec2 uv) {
  vec2 cell = vec2(uv.x * 14.0, uv.y * 3.2);
  vec2 id = floor(cell);
  vec2 at = fract(cell) - 0.5;
  float pick = fract(sin(dot(id, vec2(12.99, 78.23))) * 43758.5);
  float far = length(at);
  float stroke = pick < 0.25 ? min(abs(far - 0.27), max(0.0, far - 0.04))
    : pick < 0.5 ? min(abs(at.x), abs(at.y))
    : pick < 0.72 ? abs(abs(at.x) - 0.15)
    : abs(abs(at.x) - 0.5 * (0.36 - at.y)) * 0.85;
  return (1.0 - smoothstep(0.05, 0.12, stroke)) * step(max(abs(at.x), abs(at.y)), 0.38);
}

void main() {
  vec3 n = normalize(vN);
  float mask = floor(vMore.x + 0.5);
  float moon = max(0.0, dot(n, uMoonDir));
  vec3 color = vColor * (vec3(0.3, 0.28, 0.46) * (0.65 + 0.35 * n.y) + vec3(0.62, 0.62, 0.9) * moon);
  vec3 rim = normalize(cameraPosition - vWorld);
  color += vec3(0.24, 0.2, 0.46) * pow(1.0 - max(0.0, dot(n, rim)), 3.0);

  vec3 to = uBall - vWorld;
  float far = length(to);
  float light = uBallLight / (1.0 + 0.3 * far * far);
  color += vColor * uBallColor * light * (0.3 + 0.7 * max(0.0, dot(n, to / far)));

  if (mask == 1.0) color += uBallColor * glyph(vMore.yz) * uGlyphs * 0.9;
  if (mask == 2.0) {
    float shine = pow(max(0.0, dot(reflect(-uMoonDir, n), rim)), 12.0);
    color += vec3(1.0, 0.78, 0.42) * (0.06 + 0.5 * shine) + vColor * 0.12;
  }
  if (mask == 3.0) color += (uBallColor * 0.9 + 0.1) * vLit;
  color += uBallColor * vLit * 0.25 * exp(0.9 * vWorld.y);

  float mist = 1.0 - smoothstep(uMistTop - 15.0, uMistTop + 1.0, vWorld.y);
  color = mix(color, uMistColor, mist * 0.97);
  float fog = smoothstep(uFogNear, uFogFar, length(cameraPosition - vWorld));
  gl_FragColor = vec4(mix(color, uFogColor, fog), 1.0);
}
`

/** Which shape stands there. */
function shapeOf(seed: number, {i, checkpoint, jackpot}: Pillar): number {
  // The order matters: the first pillar is the start whatever else it is marked as, and a
  // checkpoint wins over a jackpot.
  if (i === 0) return START
  if (checkpoint) return GATE
  if (jackpot) return JACKPOT
  const pick = hash01(seed, i, VARIANT)
  // A pick of 0.8 gives 3 + floor(3.2) = 6, the last spire. This needs picks below 1, as a full 1
  // would land on the first minaret.
  if (hash01(seed, i, KIND) < 0.7) return SPIRE + Math.floor(pick * SPIRES)
  return MINARET + Math.floor(pick * MINARETS)
}

/** The pillars around the play. */
export class PillarField {
  readonly group = new Group()
  private readonly meshes: InstancedMesh[]
  private readonly lit = new Map<number, number>()
  /** Where each pillar in sight stands among its kind. */
  private readonly places = new Map<number, {shape: number; at: number}>()
  /**
   * No pillar has this number, so the first `update` always lays the field out.
   */
  private pivot = -1
  private readonly matrix = new Matrix4()
  private readonly turn = new Quaternion()
  private readonly spot = new Vector3()
  private readonly size = new Vector3()
  private readonly up = new Vector3(0, 1, 0)

  constructor(shared: Shared) {
    const material = new ShaderMaterial({
      vertexShader,
      fragmentShader,
      vertexColors: true,
      uniforms: shared as never,
    })
    const shapes: BufferGeometry[] = [
      startGeometry(),
      gateGeometry(),
      jackpotGeometry(),
      ...Array.from({length: SPIRES}, (_, k) => spireGeometry(k)),
      ...Array.from({length: MINARETS}, (_, k) => minaretGeometry(k)),
    ]
    this.meshes = shapes.map(geometry => {
      // The lights belong to the geometry, one value per instance, so two meshes must not share a
      // geometry. The material is common to all.
      geometry.setAttribute('aLit', new InstancedBufferAttribute(new Float32Array(MOST), 1))
      const mesh = new InstancedMesh(geometry, material, MOST)
      // The instances move with the play, and culling could go by bounds that do not follow them.
      mesh.frustumCulled = false
      mesh.count = 0
      return mesh
    })
    this.group.add(...this.meshes)
  }

  reset() {
    // Forces a new layout even if the next run begins at the same pivot.
    this.pivot = -1
    this.lit.clear()
  }

  /**
   * Takes effect at the next `update`. A strength of 1 fades out in 1.5 seconds, and a new call
   * for the same pillar starts over.
   */
  light(pillar: number, strength: number) {
    this.lit.set(pillar, strength)
  }

  update(course: Drellin, seed: number, pivot: number, dt: number) {
    // Comes before the lights, which need the slots of the new layout.
    if (pivot !== this.pivot) this.lay(course, seed, pivot)
    for (const [pillar, strength] of this.lit) {
      const place = this.places.get(pillar)
      if (place) {
        const lights = this.meshes[place.shape].geometry.getAttribute('aLit')
        // Written before the entry is dropped, so a spent light leaves 0 in its slot and not its
        // last faint value.
        lights.setX(place.at, Math.max(0, strength))
        lights.needsUpdate = true
      }
      // A pillar out of sight loses its light at once and is dark if it comes back. Deleting or
      // resetting the current entry is allowed while a Map is walked.
      if (strength <= 0 || !place) this.lit.delete(pillar)
      else this.lit.set(pillar, strength - dt / FADE_SECONDS)
    }
  }

  private lay(course: Drellin, seed: number, pivot: number) {
    this.pivot = pivot
    this.places.clear()
    for (const mesh of this.meshes) mesh.count = 0
    // Near the start there is less behind: pivot 3 lays pillars 0 to 37, and from pivot 6 on there
    // are 41.
    for (let i = Math.max(0, pivot - BEHIND); i <= pivot + AHEAD; i++) {
      const pillar = course.at(i)
      const shape = shapeOf(seed, pillar)
      const mesh = this.meshes[shape]
      const {x, y, z, r} = pillar
      this.turn.setFromAxisAngle(this.up, hash01(seed, i, TURN) * 2 * Math.PI)
      // The radius stretches a shape sideways only; its height stays as built.
      this.matrix.compose(this.spot.set(x, y, z), this.turn, this.size.set(r, 1, r))
      mesh.setMatrixAt(mesh.count, this.matrix)
      // Slots change hands with each layout, so this is written for dark pillars too. Otherwise
      // one would inherit the glow of the slot's former owner.
      mesh.geometry.getAttribute('aLit').setX(mesh.count, Math.max(0, this.lit.get(i) ?? 0))
      // The count is the free slot until this line raises it, so matrix and light have to be
      // written first.
      this.places.set(i, {shape, at: mesh.count++})
    }
    for (const mesh of this.meshes) {
      mesh.visible = mesh.count > 0
      mesh.instanceMatrix.needsUpdate = true
      mesh.geometry.getAttribute('aLit').needsUpdate = true
    }
  }
}
