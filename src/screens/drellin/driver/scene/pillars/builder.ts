/*
 * Gathers loose triangles in plain number arrays and turns them into a three.js geometry at the
 * end. Rings of points are joined into side walls, a ring can be closed with a fan, and a small
 * prism combines both. Everything passes through the same two low-level steps, which append to
 * four arrays in step, so the same vertex index means the same corner in each.
 */
import {BufferGeometry, type Color, Float32BufferAttribute} from 'three'

type Random = () => number
type Spot = readonly [x: number, y: number, z: number]

export interface Ring {
  y: number
  r: number
  rot?: number
  /** How uneven its radius is. */
  jitter?: number
  color: Color
  mask?: number
}

/** Puts a faceted shape together. Triangles share no corners: each has its own flat light. */
export class Builder {
  readonly positions: number[] = []
  readonly colors: number[] = []
  readonly masks: number[] = []
  readonly uvs: number[] = []

  vert([x, y, z]: Spot, {r, g, b}: Color, mask: number, u: number) {
    this.positions.push(x, y, z)
    this.colors.push(r, g, b)
    this.masks.push(mask)
    this.uvs.push(u, y)
  }

  tri(
    spots: readonly [Spot, Spot, Spot],
    colors: readonly [Color, Color, Color],
    mask: number,
    us: readonly [number, number, number] = [0, 0, 0],
  ) {
    for (const at of [0, 1, 2]) this.vert(spots[at], colors[at], mask, us[at])
  }

  ringPoints({y, r, rot = 0, jitter}: Ring, n: number, random: Random): Spot[] {
    return Array.from({length: n}, (_, i) => {
      const angle = (i / n) * 2 * Math.PI + rot
      // With jitter 0.07 the factor runs from 0.93 to just under 1.07. Without jitter, random
      // isn't called, so such rings leave a seeded sequence where it was.
      const distance = jitter ? r * (1 + (random() - 0.5) * 2 * jitter) : r
      return [Math.cos(angle) * distance, y, Math.sin(angle) * distance]
    })
  }

  /** Gives the points of all rings. */
  walls(rings: readonly Ring[], n: number, random: Random): Spot[][] {
    const points = rings.map(ring => this.ringPoints(ring, n, random))
    // Rings must come from top to bottom. The corner order below makes the faces look outward for
    // that order; reversed rings would turn them inward. A strip takes its mask from its upper
    // ring.
    for (let at = 0; at + 1 < rings.length; at++) {
      const {color: a, mask = 0} = rings[at]
      const {color: b} = rings[at + 1]
      const high = points[at]
      const low = points[at + 1]
      for (let i = 0; i < n; i++) {
        // The last side wraps round to point 0, yet its v is n / n = 1, so u doesn't run backwards
        // across it.
        const j = (i + 1) % n
        const u = i / n
        const v = (i + 1) / n
        this.tri([high[i], low[j], low[i]], [a, b, b], mask, [u, v, u])
        this.tri([high[i], high[j], low[j]], [a, a, b], mask, [u, v, v])
      }
    }
    return points
  }

  /**
   * Needs a flat ring with at least one point, as the height comes from the first. The centre must
   * be passed for a ring that isn't around the axis.
   */
  cap(ring: readonly Spot[], color: Color, mask = 3, [x, z] = [0, 0]) {
    const middle: Spot = [x, ring[0][1], z]
    for (let i = 0; i < ring.length; i++) {
      const j = (i + 1) % ring.length
      this.tri([middle, ring[j], ring[i]], [color, color, color], mask, [0.5, 0, 0])
    }
  }

  /** A small tapering prism that stands beside the axis. */
  block(
    [x, z]: readonly [number, number],
    [yLow, yHigh]: readonly [number, number],
    [rLow, rHigh]: readonly [number, number],
    color: Color,
    mask = 0,
    rot = Math.PI / 4,
  ) {
    // ringPoints works around the axis, so the offset is added afterwards.
    const ring = (y: number, r: number) =>
      this.ringPoints({y, r, rot, color}, 4, () => 0.5).map(
        ([px, py, pz]): Spot => [px + x, py, pz + z],
      )
    const top = ring(yHigh, rHigh)
    const low = ring(yLow, rLow)
    const colors = [color, color, color] as const
    for (let i = 0; i < 4; i++) {
      const j = (i + 1) % 4
      this.tri([top[i], low[j], low[i]], colors, mask)
      this.tri([top[i], top[j], low[j]], colors, mask)
    }
    this.cap(top, color, mask, [x, z])
  }

  build(): BufferGeometry {
    const geometry = new BufferGeometry()
    geometry.setAttribute('position', new Float32BufferAttribute(this.positions, 3))
    geometry.setAttribute('color', new Float32BufferAttribute(this.colors, 3))
    geometry.setAttribute('aMask', new Float32BufferAttribute(this.masks, 1))
    geometry.setAttribute('aUV', new Float32BufferAttribute(this.uvs, 2))
    // There is no index, so each triangle gets one normal for its three corners, which gives the
    // flat look.
    geometry.computeVertexNormals()
    geometry.computeBoundingSphere()
    return geometry
  }
}
