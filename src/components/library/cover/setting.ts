import {fitTitle, type TitleFit} from '@/lib/library/fit-title'
import {type CoverLayout, SPINE} from './layouts'

export const FACE = 16
/** So narrow that nobody could read who wrote it, and then not even its title. */
const NO_AUTHOR = 80
const NO_TITLE = 50
/** What the kind of the text takes at the top. */
const BADGE = 22

interface Size {
  width: number
  height: number
  isCompact: boolean
}

/** How the words of a cover are set, in points. */
export interface Setting {
  title: TitleFit
  author?: {size: number; height: number}
  top: number
  bottom: number
  /** Distances to the sides, where one begins to read and where one ends. */
  start: number
  end: number
  gap: number
  foot: number
}

/** Whether the words are read at all, or a sign stands for them. */
export const isTooSmall = (width: number) => width < NO_TITLE
/** Capitals and letters that stand apart take room that a small cover doesn't have. */
export const isPlain = (width: number) => width < NO_AUTHOR

export function settingOf(
  title: string,
  {from, to, side = 0.08, author, isCentred, hasSpine}: CoverLayout,
  {width, height, isCompact}: Size,
  tracking: number,
): Setting {
  const pad = Math.round(width * 0.08)
  const gap = Math.round(pad * 0.5)
  const foot = Math.round(pad * 0.8)
  const end = Math.round(width * side)
  const start = end + (hasSpine ? Math.round(width * SPINE) : 0)
  const size = Math.max(6.5, Math.min(13, width * 0.064))
  const line = Math.max(isCompact ? 0 : FACE, Math.round(size * 1.5))
  const hasAuthor = !isPlain(width)
  const isBeside = hasAuthor && author !== 'foot'
  const top = from > 0 || isCompact ? pad : pad + BADGE
  const bottom = to < 1 ? gap : hasAuthor && !isBeside ? foot + line + gap : pad
  return {
    title: fitTitle(title, {
      width: width - start - end,
      height: height * (to - from) - top - bottom - (isBeside ? line + gap : 0),
      largest: Math.min(34, width * (isCentred ? 0.135 : 0.15)),
      smallest: isPlain(width) ? 6 : width < 120 ? 7 : 9,
      tracking,
      fewLines: 3,
    }),
    ...(hasAuthor && {author: {size, height: line}}),
    top,
    bottom,
    start,
    end,
    gap,
    foot,
  }
}
