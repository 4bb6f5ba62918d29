/*
 * Builds one indexed geometry of three upright, ring-shaped walls with a wavy crest. Each column
 * adds a crest vertex and a foot vertex with their colours, and neighbouring columns are joined by
 * two triangles. The rings go in from far to near, so nearer dunes cover farther ones even when no
 * depth is written.
 */
import {BufferAttribute, BufferGeometry} from 'three'
import {hex} from '../colors'

const COLUMNS = 221
const FOOT = -80

/** Farthest first. */
const RINGS = [
  {radius: 300, base: 20, amplitude: 16, seed: 1.3, body: '#2f2558', crest: '#4b3a7a'},
  {radius: 250, base: 12, amplitude: 14, seed: 4.1, body: '#1d1840', crest: '#3a2c64'},
  {radius: 205, base: 4, amplitude: 11, seed: 8.7, body: '#110e28', crest: '#2a2050'},
] as const

/** Three rows of dunes all around. */
export function duneRings(): BufferGeometry {
  const positions: number[] = []
  const colors: number[] = []
  const index: number[] = []
  for (const {radius, base, amplitude, seed, body, crest} of RINGS) {
    const top = hex(crest)
    const low = hex(body).multiplyScalar(0.6)
    // Three numbers make a vertex, and a ring has 2 * 221 of them, so the second ring starts at
    // 442.
    const first = positions.length / 3
    for (let i = 0; i < COLUMNS; i++) {
      const angle = (i / (COLUMNS - 1)) * 2 * Math.PI
      // The weights add up to 1, so dip stays within 0 and 1. The farthest crest therefore lies
      // between 20 and 36.
      const dip =
        Math.abs(Math.sin(3 * angle + seed)) * 0.55 +
        Math.abs(Math.sin(7.3 * angle + 2.1 * seed)) * 0.3 +
        Math.abs(Math.sin(17.1 * angle + 3.7 * seed)) * 0.15
      const x = Math.cos(angle) * radius
      const z = Math.sin(angle) * radius
      positions.push(x, base + amplitude * (1 - dip), z, x, FOOT, z)
      colors.push(top.r, top.g, top.b, low.r, low.g, low.b)
      const k = first + 2 * i
      // The last column has no neighbour to its right: 221 columns make 220 strips.
      if (i < COLUMNS - 1) index.push(k, k + 1, k + 2, k + 1, k + 3, k + 2)
    }
  }
  const geometry = new BufferGeometry()
  geometry.setAttribute('position', new BufferAttribute(new Float32Array(positions), 3))
  geometry.setAttribute('color', new BufferAttribute(new Float32Array(colors), 3))
  geometry.setIndex(index)
  return geometry
}
