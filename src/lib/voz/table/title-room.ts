import {watchBlocks} from '@/lib/voz/coach/watch'
import type {Box, SigStage} from '@/lib/voz/stage/types'

const HEIGHT = 30
const TOP = 12
const SIDE = 10
/** A shorter title says nothing. */
const LEAST = 60

/** Where the name of a table stands over its board: between the buttons at the side and whatever comes first. */
export function titleRoom(stage: SigStage, rtl: boolean): Box | null {
  const {w, insets} = stage
  const isLeft = !rtl
  const y = insets.top + TOP
  const near = (isLeft ? insets.left : insets.right) + SIDE
  let room = w / 2 - near
  for (const {x, y: top, w: wide, h, clear} of watchBlocks(stage, rtl)) {
    if (top - clear >= y + HEIGHT || top + h + clear <= y) continue
    const from = (isLeft ? x : w - x - wide) - clear
    if (from + wide + 2 * clear > near) room = Math.min(room, from - near)
  }
  if (room < LEAST) return null
  return {x: isLeft ? near : w - near - room, y, w: room, h: HEIGHT}
}
