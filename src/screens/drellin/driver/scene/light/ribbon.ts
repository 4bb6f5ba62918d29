/*
 * Builds a strip with a fixed number of cross-sections and bends it along a list of points so that
 * its breadth faces the camera. The constructor lays down what stays the same, and `layout`
 * rewrites the positions, so it has to run again whenever the points or the camera move. Two
 * makers supply the shaders: a fading trail, and a thread with waves running along it.
 */
import {
  BufferAttribute,
  BufferGeometry,
  type Camera,
  DynamicDrawUsage,
  Mesh,
  type ShaderMaterial,
  Vector3,
} from 'three'
import {hex, SHARED_GLSL, type Shared} from '../colors'
import {effectMaterial, ORDER} from './effect'

/**
 * There is no modelMatrix: the positions are already in the world, and moving the mesh would do
 * nothing.
 */
const VERTEX = /* glsl */ `
attribute float aT;
varying float vT;
varying float vSide;
void main() {
  vT = aT;
  vSide = uv.y;
  gl_Position = projectionMatrix * viewMatrix * vec4(position, 1.0);
}
`

/**
 * Scratch vectors shared by all ribbons, to spare allocations. Their values mean nothing outside
 * one step of `layout`.
 */
const tangent = new Vector3()
const view = new Vector3()
const side = new Vector3()
const NOWHERE = 1e-8

/** A strip of light through points, which always shows its broad side. */
export class Ribbon {
  readonly mesh: Mesh<BufferGeometry, ShaderMaterial>
  private readonly positions: BufferAttribute

  /**
   * `n` must be at least 2, since places are divided by n - 1. With 12 cross-sections there are 24
   * vertices and 22 triangles.
   */
  constructor(
    private readonly n: number,
    fragmentShader: string,
    readonly u: Record<string, {value: unknown}>,
  ) {
    const geometry = new BufferGeometry()
    this.positions = new BufferAttribute(new Float32Array(6 * n), 3).setUsage(DynamicDrawUsage)
    const places = new Float32Array(2 * n)
    const sides = new Float32Array(4 * n)
    const index: number[] = []
    for (let i = 0; i < n; i++) {
      places[2 * i] = places[2 * i + 1] = i / (n - 1)
      // Only the second vertex of a pair gets uv.y = 1; the other zeros of the array are already
      // right.
      sides[4 * i + 3] = 1
      const k = 2 * i
      if (i < n - 1) index.push(k, k + 1, k + 2, k + 1, k + 3, k + 2)
    }
    geometry.setAttribute('position', this.positions)
    geometry.setAttribute('aT', new BufferAttribute(places, 1))
    geometry.setAttribute('uv', new BufferAttribute(sides, 2))
    geometry.setIndex(index)
    this.mesh = new Mesh(geometry, effectMaterial(VERTEX, fragmentShader, u, true))
    this.mesh.renderOrder = ORDER.ribbon
    this.mesh.frustumCulled = false
  }

  /**
   * Needs at least one point. Points beyond the first n are ignored; with fewer, the remaining
   * cross-sections pile up on the last point, where they cover next to nothing.
   */
  layout(points: readonly Vector3[], camera: Camera, width: (t: number) => number) {
    const last = points.length - 1
    const {positions, n} = this
    for (let i = 0; i < n; i++) {
      const point = points[Math.min(i, last)]
      const before = points[Math.max(0, Math.min(i - 1, last))]
      const after = points[Math.min(i + 1, last)]
      tangent.subVectors(before, after)
      // Points that coincide give no direction, so any fixed one serves.
      if (tangent.lengthSq() < NOWHERE) tangent.set(0, 0, 1)
      view.subVectors(camera.position, point)
      // Square to both the path and the line of sight, which is what turns the broad side to the
      // camera.
      side
        .crossVectors(tangent, view)
        .normalize()
        .multiplyScalar(width(i / (n - 1)) / 2)
      positions.setXYZ(2 * i, point.x + side.x, point.y + side.y, point.z + side.z)
      positions.setXYZ(2 * i + 1, point.x - side.x, point.y - side.y, point.z - side.z)
    }
    positions.needsUpdate = true
  }
}

/**
 * `along` counts over all cross-sections and not over the points in use: a trail of 13 points ends
 * at vT = 0.25, still at 0.56 of its brightness.
 */
const TRAIL = /* glsl */ `
uniform vec3 uColor;
uniform float uOpacity;
varying float vT;
varying float vSide;
void main() {
  float across = 1.0 - abs(2.0 * vSide - 1.0);
  float along = (1.0 - vT) * (1.0 - vT);
  vec3 color = mix(uColor, vec3(1.0, 0.95, 0.85), 0.5 * across * along);
  gl_FragColor = vec4(color * across * across * along * uOpacity * 0.9, 1.0);
}
`

/** Where a light has been. */
export const makeTrail = () =>
  new Ribbon(49, TRAIL, {uOpacity: {value: 0}, uColor: {value: hex('#FFD9A0')}})

const THREAD = /* glsl */ `
${SHARED_GLSL}
uniform float uOpacity;
varying float vT;
varying float vSide;
void main() {
  float across = 1.0 - abs(2.0 * vSide - 1.0);
  float run = 0.7 + 0.3 * sin(vT * 18.0 - uTime * 7.0);
  gl_FragColor = vec4(uBallColor * across * run * uOpacity, 1.0);
}
`

/** What holds the two lights together. */
export const makeThread = (shared: Shared) =>
  new Ribbon(12, THREAD, {...shared, uOpacity: {value: 0.4}})
