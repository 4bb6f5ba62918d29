import type {AspectRatio} from '@/atproto/lexicon/embed'
import {knownAspect} from '@/lib/media/aspects'
import type {WindowRect} from '@/lib/media/window-rect'

interface Size {
  width: number
  height: number
}
type Fit = 'cover' | 'contain'

/** The column of controls at the end of each page, and what stays free on both sides of it. */
export const CONTROLS_ROOM = 72

/** A film fills its page where that cuts off less than this share of it. */
const MOST_CUT = 0.2

export function fitFor(aspect: number | undefined, page: Size): Fit {
  if (!aspect) return 'contain'
  const own = page.width / page.height
  return 1 - Math.min(aspect / own, own / aspect) < MOST_CUT ? 'cover' : 'contain'
}

export const aspectOfFilm = (ratio: AspectRatio | undefined, poster: string | undefined) =>
  ratio && ratio.width > 0 && ratio.height > 0 ? ratio.width / ratio.height : knownAspect(poster)

/** What was settled for a film holds, also when its page changes its height. */
const settled = new Map<string, Fit>()
const MOST = 300

export function settledFit(aspect: number | undefined, playlist: string, page: Size): Fit {
  const known = settled.get(playlist)
  if (known) return known
  const fit = fitFor(aspect, page)
  // Before the page is measured, or the film's shape known, nothing is settled.
  if (!aspect || !page.height) return fit
  settled.set(playlist, fit)
  if (settled.size > MOST) settled.delete(settled.keys().next().value!)
  return fit
}

/** Where a film stands on its page. */
export function filmRect(aspect: number | undefined, fit: Fit, page: Size): WindowRect {
  const whole = {x: 0, y: 0, ...page}
  if (!aspect || fit === 'cover') return whole
  const width = Math.min(page.width, page.height * aspect)
  const height = width / aspect
  return {x: (page.width - width) / 2, y: (page.height - height) / 2, width, height}
}

/** Moves a page's film into the room that is left above the comments, as far as they are open. */
export function aboveComments(
  film: WindowRect,
  page: Size,
  room: {top: number; height: number},
  progress: number,
) {
  'worklet'
  const scale = Math.min(1, room.height / film.height)
  const middle = film.y + film.height / 2 - page.height / 2
  const shift = room.top + room.height / 2 - page.height / 2 - middle * scale
  return {translateY: shift * progress, scale: 1 + (scale - 1) * progress}
}
