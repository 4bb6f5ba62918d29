import {PROMPT_H} from '../measures'
import type {Box, Pose, SigStage, Stick} from '../types'

/** The sticks in the hand, one below the other, like a fan that is nearly closed. */

const INVITE_Z = 0.06
const SPREAD = 0.38
const TIGHTEST = 0.24
const GAP = 2
const LEAN = 7

export const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Half the height of a stick at an angle, drawn `k` times its size. */
export const halfHeight = ({len, thick}: Stick, rot: number, k = 1) => {
  const turn = radians(rot)
  return k * ((len / 2) * Math.abs(Math.sin(turn)) + (thick / 2) * Math.abs(Math.cos(turn)))
}

/** How far the bundle rises to invite a throw. */
export const inviteLift = ({zone}: SigStage) => Math.max(40, 0.55 * zone.h)

function heldAt(cx: number, cy: number, thick: number, spread: number): Pose[] {
  const turn = radians(LEAN)
  return Array.from({length: 8}, (_, i) => {
    const off = (i - 3.5) * thick * spread
    return {
      x: cx + Math.sin(turn) * off,
      y: cy + Math.cos(turn) * off,
      rot: -LEAN + (i - 3.5) * 1.8,
    }
  })
}

/** How far the bundle reaches above and below its middle. */
export function heldReach({stick}: SigStage, spread: number): {up: number; down: number} {
  const poses = heldAt(0, 0, stick.thick, spread)
  return {
    up: Math.max(...poses.map(({y, rot}) => halfHeight(stick, rot) * 1.018 - y)),
    down: Math.max(...poses.map(({y, rot}) => y + halfHeight(stick, rot))),
  }
}

/** The widest spread with which the bundle fits between the prompt and the foot of the zone. */
function spreadFor(stage: SigStage, room: number): number {
  const fits = (spread: number) => {
    const {up, down} = heldReach(stage, spread)
    return up + down <= room
  }
  if (fits(SPREAD)) return SPREAD
  if (!fits(TIGHTEST)) return TIGHTEST
  let low = TIGHTEST
  let high = SPREAD
  for (let round = 0; round < 16; round++) {
    const middle = (low + high) / 2
    if (fits(middle)) low = middle
    else high = middle
  }
  return low
}

export function bundlePoses(stage: SigStage): Pose[] {
  const {zone, prompt, stick} = stage
  const top = prompt + PROMPT_H + GAP + INVITE_Z * inviteLift(stage)
  const bottom = zone.y + zone.h
  const spread = spreadFor(stage, bottom - top)
  const {up, down} = heldReach(stage, spread)
  const cy = Math.min(Math.max(zone.y + 0.52 * zone.h, top + up), bottom - down)
  return heldAt(zone.x + zone.w / 2, cy, stick.thick, spread)
}

/** The smallest box around the held bundle. */
export function bundleBox(stage: SigStage): Box {
  const {len, thick} = stage.stick
  const ends = bundlePoses(stage).map(({x, y, rot}) => {
    const turn = radians(rot)
    const wide = (Math.abs(Math.cos(turn)) * len + Math.abs(Math.sin(turn)) * thick) / 2
    const tall = halfHeight(stage.stick, rot)
    return {left: x - wide, right: x + wide, top: y - tall, bottom: y + tall}
  })
  const left = Math.min(...ends.map(end => end.left))
  const top = Math.min(...ends.map(end => end.top))
  return {
    x: left,
    y: top,
    w: Math.max(...ends.map(end => end.right)) - left,
    h: Math.max(...ends.map(end => end.bottom)) - top,
  }
}
