/*
 * Keeps the path of one light as a list of points, newest first, and draws it as a ribbon.
 * `follow` lets the head slide with the light and, while `active`, fixes a point behind it every
 * 0.12 units; `draw` then lays the ribbon over the list.
 */
import {type Camera, Vector3} from 'three'
import type {Point} from '@/lib/drellin/run'
import {makeTrail} from './light/ribbon'

const MOST = 48
const EVERY = 0.12
const SHRINKS = 160

/** Where one light has been. It grows while the light swings, and shrinks into it when it rests. */
export class Trail {
  readonly ribbon = makeTrail()
  readonly pts: Vector3[] = []
  active = false
  opacity = 0

  clear(point?: Point) {
    this.pts.length = 0
    if (point) this.pts.push(new Vector3(point.x, point.y, point.z))
  }

  follow(point: Point, dt: number) {
    const {pts} = this
    if (!pts.length) return this.clear(point)
    const [head, second] = pts
    const {x, y, z} = point
    if (!this.active) {
      head.set(x, y, z)
      // At 60 frames a second this drops round(160 / 60) = 3 points a frame, and the head stays.
      pts.length = Math.max(1, pts.length - Math.max(1, Math.round(SHRINKS * dt)))
    } else if (
      !second ||
      Math.hypot(head.x - second.x, head.y - second.y, head.z - second.z) >= EVERY
    ) {
      // The last one is used again.
      const made = pts.length >= MOST ? pts.pop()! : new Vector3()
      pts.unshift(made.set(x, y, z))
    } else head.set(x, y, z)
  }

  draw(camera: Camera, width: number) {
    const {pts, opacity, ribbon} = this
    ribbon.mesh.visible = pts.length > 1 && opacity > 0.01
    if (!ribbon.mesh.visible) return
    ribbon.u.uOpacity.value = opacity
    const last = Math.max(1, pts.length - 1)
    // The ribbon has MOST + 1 cross-sections, so t * MOST is a point's index. With 13 points,
    // index 6 gets 0.575 of the width, and from index 12 on it stays 0.15.
    ribbon.layout(pts, camera, t => width * (1 - 0.85 * Math.min(1, (t * MOST) / last)))
  }
}
