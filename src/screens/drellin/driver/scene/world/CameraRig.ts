/*
 * Places a perspective camera behind and above a point between two given points. Each update works
 * out a target focus, yaw and distance, eases towards them, then adds shake, tilt and a narrowing
 * of the view. The first update, and the one after a snap, takes the targets at once. Shake and
 * kick build up to 1 through their own methods and fade during updates.
 */
import {MathUtils, PerspectiveCamera, Vector3} from 'three'
import {FORWARD} from '@/lib/drellin/course'
import type {Point} from '@/lib/drellin/run'

/** The share of what is left that is closed in this time, at any frame rate. */
export const damp = (k: number, dt: number) => 1 - Math.exp(-k * dt)

/** Into the range from -pi to pi. */
const turned = (angle: number) => Math.atan2(Math.sin(angle), Math.cos(angle))

const TURNS = 0.35
const BETWEEN = 0.42
const LEAST_DIST = 15
const KICK_DEG = 6

/** Follows the play from behind and above. */
export class CameraRig {
  readonly camera = new PerspectiveCamera(60, 1, 0.3, 1400)
  readonly focus = new Vector3()
  yaw = FORWARD
  dist = 24
  elevation = 0.46
  screenY = 0.63
  baseFov = 60
  shake = 0
  kick = 0
  fresh = true
  private readonly tmp = new Vector3()
  private readonly look = new Vector3()

  constructor(aspect: number) {
    this.resize(aspect)
  }

  resize(aspect: number) {
    this.camera.aspect = aspect
    // The field of view is vertical, so narrow screens get a larger one: 68 degrees at aspect 0.5,
    // 52 at 1.6.
    this.baseFov = aspect < 0.6 ? 68 : aspect < 1 ? 62 : 52
    this.camera.fov = this.baseFov
    this.camera.updateProjectionMatrix()
  }

  /** The next update stands where it should at once. */
  snap() {
    this.fresh = true
  }
  addShake(amount: number) {
    this.shake = Math.min(1, this.shake + amount)
  }
  addKick(amount: number) {
    this.kick = Math.min(1, this.kick + amount)
  }

  /**
   * Half of the horizontal angle, in radians. At 60 degrees and aspect 0.5 it is atan(0.577 *
   * 0.5), about 0.28.
   */
  halfH(): number {
    const {fov, aspect} = this.camera
    return Math.atan(Math.tan(MathUtils.degToRad(fov) / 2) * aspect)
  }

  update(first: Point, second: Point, extent: number, dt: number, time: number) {
    const heading = Math.atan2(second.z - first.z, second.x - first.x)
    const yaw = FORWARD + TURNS * turned(heading - FORWARD)
    const {tmp, focus, camera} = this
    tmp.set(
      first.x + (second.x - first.x) * BETWEEN,
      first.y + (second.y - first.y) * BETWEEN,
      first.z + (second.z - first.z) * BETWEEN,
    )
    // Far enough back for the extent plus a margin of 1.3 to fit into half the width, but never
    // nearer than 15.
    const dist = Math.max(LEAST_DIST, (extent + 1.3) / Math.tan(this.halfH()))
    if (this.fresh) {
      focus.copy(tmp)
      this.yaw = yaw
      this.dist = dist
      this.fresh = false
    } else {
      focus.lerp(tmp, damp(3.2, dt))
      // Wrapping the difference takes the short way round: from 3.1 to -3.1 is a turn of 0.08, not
      // -6.2.
      this.yaw += turned(yaw - this.yaw) * damp(1.6, dt)
      this.dist += (dist - this.dist) * damp(1.4, dt)
    }
    const along = Math.cos(this.elevation) * this.dist
    camera.position.set(
      focus.x - Math.cos(this.yaw) * along,
      focus.y + Math.sin(this.elevation) * this.dist,
      focus.z - Math.sin(this.yaw) * along,
    )
    if (this.shake > 0.001) {
      // Squared, so weak shakes die away fast: 1 gives 0.45, 0.5 gives 0.11. The position is set
      // anew in each update, so offsets don't add up.
      const far = this.shake * this.shake * 0.45
      camera.position.x += Math.sin(63 * time) * far
      camera.position.y += Math.sin(71 * time + 1.3) * far
      camera.position.z += Math.sin(57 * time + 2.1) * far * 0.5
      this.shake *= Math.exp(-7 * dt)
    }
    camera.lookAt(this.look.copy(focus))
    const half = Math.tan(MathUtils.degToRad(camera.fov) / 2)
    // lookAt puts the focus in the middle of the screen. Tilting up moves it down, to 63% of the
    // height from the top.
    camera.rotateX(Math.atan((this.screenY - 0.5) * 2 * half))
    const fov = this.baseFov - KICK_DEG * this.kick
    if (Math.abs(fov - camera.fov) > 0.01) {
      camera.fov = fov
      camera.updateProjectionMatrix()
    }
    this.kick *= Math.exp(-5 * dt)
  }
}
