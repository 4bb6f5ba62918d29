export interface Strand {
  d: string
  len: number
  /** When it starts to be drawn, and for how long, in seconds of the star's clock. */
  t0: number
  dur: number
}

const POINTS = 8
const RADIUS = 100

const corner = (k: number) => {
  const angle = ((k % POINTS) / POINTS) * 2 * Math.PI - Math.PI / 2
  return [RADIUS * Math.cos(angle), RADIUS * Math.sin(angle)].map(n => n.toFixed(2)).join(' ')
}

/** Straight lines from each corner of an octagon to the one `step` further on, one after the other. */
const weave = (step: number, start: number): Strand[] =>
  Array.from({length: POINTS}, (_, k) => ({
    d: `M${corner(k)}L${corner(k + step)}`,
    len: 2 * RADIUS * Math.sin((step * Math.PI) / POINTS),
    t0: start + k * 0.07,
    dur: 0.9,
  }))

/** The lines that a tile-maker lays around an eight-pointed star. */
export const STRANDS = [...weave(3, 0.15), ...weave(2, 0.7)]
export const STRANDS_BOX = '-102 -102 204 204'
export const STAR_SECONDS = Math.max(...STRANDS.map(({t0, dur}) => t0 + dur))
