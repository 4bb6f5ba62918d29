import type {Box} from '@/lib/voz/stage/types'

interface SandItem {
  n: number
  lost: boolean
}

interface SandCell extends Box, SandItem {}

interface SandGrid {
  font: number
  line: number
  cells: SandCell[]
}

/** What each number gives up at its right and at its bottom, for the pressed edge. */
export const LIP = {x: 2, y: 2}
export const GLOW_RADIUS = 3
/** The layers of a digit's face. */
export const SAND_BREATHS = 2
export const SAND_INKS = {
  pressed: {lip: 'rgba(255,232,190,0.75)', face: '#5A3A22', glow: 'rgba(90,58,34,0.35)'},
} as const

const LARGEST = 34
const SMALLEST = 16
const LINE = 1.12
const WIDE = 0.78

/** The numbers side by side from a corner, as large as the box allows. */
export function sandGrid(
  box: Box,
  items: readonly SandItem[],
  rtl = false,
  corner: 'left' | 'right' = 'left',
): SandGrid {
  const fits = (font: number) => {
    const columns = Math.max(1, Math.floor(box.w / (font * WIDE)))
    const rows = Math.max(1, Math.floor(box.h / (font * LINE)))
    return columns * rows >= items.length
  }
  let font = LARGEST
  while (font > SMALLEST && !(fits(font) && font * LINE <= box.h + 1)) font--
  const w = font * WIDE
  const h = font * LINE
  const columns = Math.max(1, Math.floor(box.w / w))
  const fromRight = corner === 'right' || rtl
  const cells = items.map((item, at) => {
    const column = at % columns
    const x = fromRight ? box.x + box.w - (column + 1) * w : box.x + column * w
    return {...item, x, y: box.y + Math.floor(at / columns) * h, w, h}
  })
  return {font, line: h, cells}
}
