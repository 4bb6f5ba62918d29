import {rng} from '@/lib/games/random'
import {liesClear} from '../clear'
import {PROMPT_CLEAR} from '../measures'
import type {Pose, SigStage} from '../types'
import {radians} from './bundle'

/** So many places are tried for a stick before it rests in the middle. */
export const SCATTER_TRIES = 160

/** The points along a stick at which others may hide it. */
const ALONG = [-0.84, -0.42, 0, 0.42, 0.84]

/** Where the eight sticks of a throw come to rest: the same stage and seed give the same places. */
export function scatterPoses(seed: number, stage: SigStage, tries = SCATTER_TRIES): Pose[] {
  const {zone, stick, seatBoxes, promptRoom} = stage
  const {len, thick} = stick
  const random = rng(seed)
  const heading = (random() - 0.5) * 36
  const pad = 0.9 * thick
  const steep = (zone.h - thick - pad) / len
  const steepest = steep >= 1 ? 90 : (Math.asin(Math.max(0, steep)) * 180) / Math.PI

  const candidate = (): Pose => {
    const rot = heading + (random() - 0.5) * 56
    const ex = (Math.abs(Math.cos(radians(rot))) * len) / 2
    const ey = (Math.abs(Math.sin(radians(rot))) * len) / 2
    const x = zone.x + ex + random() * Math.max(1, zone.w - 2 * ex)
    const y = zone.y + ey + thick + random() * Math.max(1, zone.h - 2 * ey - thick - pad)
    return {x, y, rot}
  }
  const mayRest = (pose: Pose) =>
    Math.abs(pose.rot) <= steepest &&
    (!seatBoxes || liesClear(pose, stick, seatBoxes)) &&
    (!promptRoom || liesClear(pose, stick, [promptRoom], PROMPT_CLEAR))

  const poses: Pose[] = []
  while (poses.length < 8) {
    let best: Pose | undefined
    let least = Number.POSITIVE_INFINITY
    for (let round = 0; round < tries && least > 0; round++) {
      const pose = candidate()
      if (!mayRest(pose)) continue
      const crowd = crowding(pose, poses, len, thick)
      if (crowd >= least) continue
      best = pose
      least = crowd
    }
    poses.push(best ?? lastResort(stage, Math.max(-steepest, Math.min(heading, steepest))))
  }
  return poses
}

const lastResort = ({zone}: SigStage, rot: number): Pose => ({
  x: zone.x + zone.w / 2,
  y: zone.y + zone.h / 2,
  rot,
})

/** How many points along the stick lie on others. */
function crowding({x, y, rot}: Pose, placed: Pose[], len: number, thick: number): number {
  const c = Math.cos(radians(rot))
  const s = Math.sin(radians(rot))
  return ALONG.filter(part => {
    const px = x + (part * c * len) / 2
    const py = y + (part * s * len) / 2
    return placed.some(other => {
      const oc = Math.cos(radians(other.rot))
      const os = Math.sin(radians(other.rot))
      const dx = px - other.x
      const dy = py - other.y
      return Math.abs(dx * oc + dy * os) <= len / 2 && Math.abs(dy * oc - dx * os) <= 0.9 * thick
    })
  }).length
}
