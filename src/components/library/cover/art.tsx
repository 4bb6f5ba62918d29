/*
 * Draws the six kinds of cover art as SVG shapes, in units where the width is 100 and the height
 * is h. Each component derives its variant from the seed by plain arithmetic, so one seed gives
 * the same picture at each render. Shares from the layouts module place the horizon, the paper,
 * the tiles, the spine and the label, which keeps the art in step with the words laid over it. The
 * exported map is indexed by a layout's art name.
 */
import {Circle, G, Path, Rect} from 'react-native-svg'
import type {CoverInks} from '@/lib/library/look'
import {SIGNS} from '../Hieroglyph'
import {EDGE, HORIZON, LABEL, PAPER, SKY, SPINE} from './layouts'

interface ArtProps extends CoverInks {
  /** The height where the width is 100. */
  h: number
  /**
   * Has to be a whole number of 0 or more, as its remainders choose variants and list entries.
   */
  seed: number
}

/**
 * Spread last on stroked shapes: it takes away the fill, and its round caps make even a tiny
 * stroke visible as a dot.
 */
const line = {fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round'} as const

/** A disc of radius 1, from one height to another. */
function band(from: number, to: number): string {
  // Half the width of the disc at height y, by Pythagoras: 0.8 at 0.6. Heights must stay within -1
  // and 1. A band from -1 starts at a point, so it is drawn as one cap instead; its large arc
  // suits only a cap that reaches the middle or further, as 0.16 does.
  const [above, below] = [from, to].map(y => Math.sqrt(1 - y * y))
  const sides = `A1 1 0 0 1 ${below} ${to}H${-below}A1 1 0 0 1 ${-above} ${from}`
  return from === -1
    ? `M${-below} ${to}A1 1 0 1 1 ${below} ${to}Z`
    : `M${-above} ${from}H${above}${sides}Z`
}

/** What stands in the sky over a straight horizon. */
function Sky({h, seed, shine}: ArtProps) {
  const y = h * HORIZON
  // The height that the shapes may fill over the horizon: about 39.7 where h is 130, and capped at
  // 46 from just above 150.
  const room = Math.min(46, h * (HORIZON - SKY))
  const horizon = <Path d={`M8 ${y}H92`} stroke={shine} strokeWidth={0.9} {...line} />
  // A half circle standing on the horizon around x 62. It is left open for the stroked rings, and
  // closed with Z where it is filled.
  const half = (r: number) => `M${62 - r} ${y}a${r} ${r} 0 0 1 ${2 * r} 0`
  switch (seed % 4) {
    case 0: {
      const r = room * 0.5
      return (
        <>
          <Path d={`${half(r)}Z`} fill={shine} />
          {[0.68, 0.84, 1].map(share => (
            <Path key={share} d={half(room * share)} stroke={shine} strokeWidth={1} {...line} />
          ))}
          {horizon}
        </>
      )
    }
    case 1: {
      const r = room * 0.56
      // Slices of a disc with gaps that widen the lower edge into stripes. The lowest ends at 0.64
      // while the centre lies 0.74 of a radius above the horizon, so a tenth of the radius stays
      // free.
      const bands = [band(-1, 0.16), band(0.27, 0.42), band(0.55, 0.64)]
      return (
        <>
          <G transform={`translate(66 ${y - r * 0.74}) scale(${r})`}>
            <Path d={bands.join('')} fill={shine} />
          </G>
          {horizon}
        </>
      )
    }
    // A crescent among four stars: the outer arc goes the long way round, and the inner one
    // returns to its start.
    case 2: {
      const r = room * 0.46
      const x = 66
      const top = y - room * 0.98
      return (
        <>
          <Path
            d={`M${x + r * 0.34} ${top}a${r} ${r} 0 1 0 ${r * 0.9} ${r * 1.5}a${r * 0.86} ${r * 0.86} 0 0 1 ${-r * 0.9} ${-r * 1.5}Z`}
            fill={shine}
          />
          {[
            [20, 0.5, 1.3],
            [33, 0.86, 0.9],
            [42, 0.4, 0.9],
            [12, 0.82, 0.8],
          ].map(([at, up, size]) => (
            <Circle key={at} cx={at} cy={y - room * up} r={size} fill={shine} />
          ))}
          {horizon}
        </>
      )
    }
    default: {
      const r = room * 0.44
      return (
        <>
          {Array.from({length: 12}, (_, ray) => {
            // Twelve rays, 30 degrees apart. The one pointing down ends 0.44 × 1.16, about 0.51 of
            // the room, below the centre, which lies 0.52 above the horizon, so it just clears it.
            const turn = (ray * Math.PI) / 6
            const x = Math.cos(turn)
            const up = Math.sin(turn)
            const cy = y - room * 0.52
            return (
              <Path
                key={ray}
                d={`M${66 + x * r * 0.78} ${cy + up * r * 0.78}L${66 + x * r * 1.16} ${cy + up * r * 1.16}`}
                stroke={shine}
                strokeWidth={1.5}
                {...line}
              />
            )
          })}
          <Circle cx={66} cy={y - room * 0.52} r={r * 0.54} fill={shine} />
          {horizon}
        </>
      )
    }
  }
}

/** A wide view over the paper that the words stand on. */
function Land({h, seed, tone, shine}: ArtProps) {
  const edge = h * EDGE.land
  // One of 3, 5.4 or 7.8, used by the hills only.
  const bend = 3 + (seed % 3) * 2.4
  // Each ridge is filled down to the paper's edge, so they have to be drawn from the farthest to
  // the nearest.
  const ridge = (y: number, sway: number) =>
    `M0 ${y}C18 ${y - sway} 34 ${y + sway} 52 ${y}S86 ${y - sway} 100 ${y + sway * 0.4}V${edge}H0Z`
  const isSea = seed % 2 === 0
  return (
    <>
      <Circle cx={isSea ? 30 : 34} cy={edge * 0.5} r={edge * 0.17} fill={shine} />
      {isSea ? (
        [0, 1, 2, 3].map(row => (
          <Path
            key={row}
            d={wave(edge * (0.66 + row * 0.1), row % 2 ? 5 : 0)}
            stroke={shine}
            strokeWidth={1.1 + row * 0.3}
            opacity={0.55 + row * 0.15}
            {...line}
          />
        ))
      ) : (
        <>
          <Path d={ridge(edge * 0.64, bend)} fill={tone} />
          <Path d={ridge(edge * 0.74, -bend)} fill={shine} opacity={0.45} />
          <Path d={ridge(edge * 0.88, bend * 0.7)} fill={shine} />
        </>
      )}
      <Rect y={edge} width={100} height={h - edge} fill={PAPER} />
    </>
  )
}

/**
 * Each piece is a crest and its mirrored trough, 10 wide. Twelve of them run from -10 to 110, past
 * both edges; starting 5 later puts a row half a wave out of step and still covers the width.
 */
const wave = (y: number, from: number) =>
  `M${from - 10} ${y}${Array.from({length: 12}, () => 'q2.5 -3.4 5 0t5 0').join('')}`

/** A way in, and another behind it. */
function Gate({h, seed, ground, shine}: ArtProps) {
  const top = h * 0.6
  const kind = seed % 4
  // Outlines an opening around x 50, from the bottom edge up and down again, with y as the height
  // of its crown: round, pointed, horseshoe or stepped.
  const arch = (half: number, y: number) => {
    const left = 50 - half
    const right = 50 + half
    if (kind === 0) return `M${left} ${h}V${y + half}a${half} ${half} 0 0 1 ${2 * half} 0V${h}Z`
    if (kind === 1)
      return `M${left} ${h}V${y + half * 1.1}Q${left} ${y + half * 0.4} 50 ${y}Q${right} ${y + half * 0.4} ${right} ${y + half * 1.1}V${h}Z`
    if (kind === 2) {
      // The circle is wider than the opening, which makes the horseshoe. Its centre lies about
      // 0.45 r above the arc's ends, so starting 1.45 r below y brings the crown to y.
      const r = half * 1.12
      return `M${left} ${h}V${y + r * 1.45}A${r} ${r} 0 1 1 ${right} ${y + r * 1.45}V${h}Z`
    }
    // The runs of 1, 1, 2, 1 and 1 steps add up to the full width: for a half of 30 that is 10,
    // 10, 20, 10, 10.
    const step = half / 3
    return `M${left} ${h}V${y + step * 3}h${step}v${-step * 1.2}h${step}v${-step * 1.2}h${step * 2}v${step * 1.2}h${step}v${step * 1.2}h${step}V${h}Z`
  }
  // Painted from the largest to the smallest, each covering the middle of the last and leaving a
  // rim of 8.5 on both sides.
  return (
    <>
      <Path d={arch(30, top)} fill={shine} />
      <Path d={arch(21.5, top + (h - top) * 0.2)} fill={ground} />
      <Path d={arch(13, top + (h - top) * 0.42)} fill={shine} />
    </>
  )
}

/**
 * Rows are counted upwards from the band's lower edge, which therefore stays straight, and the top
 * row may run out of the picture. With h 130 and 4 columns the edge is at 52, and rows of 25 start
 * at 27, 2 and -23.
 */
function tilesOf(h: number, seed: number) {
  const columns = 4 + (seed % 3)
  const side = 100 / columns
  const edge = h * EDGE.tiles
  const rows = Math.ceil(edge / side)
  const cuts = CUTS[(seed >>> 4) % CUTS.length]
  let next = seed
  return Array.from({length: rows * columns}, (_, at) => {
    // A linear congruential step. Math.imul keeps the product in 32 bits and the shift makes it
    // unsigned, so the remainders below are valid indexes. They are taken from higher bits, since
    // the low ones of such a generator repeat quickly.
    next = (Math.imul(next, 1103515245) + 12345) >>> 0
    const x = (at % columns) * side
    const y = edge - (Math.floor(at / columns) + 1) * side
    // A corner is left for the kind of the text.
    const isThere = x + side < 52 || y > 13
    // An omitted tile is an empty string, which adds nothing to the joined path. With 4 columns,
    // only the right two lose their tiles at a y of 13 or less.
    return {
      d: isThere ? cuts[(next >>> 16) % cuts.length](x, y, side) : '',
      isFaint: (next >>> 20) % 4 === 0,
    }
  })
}

/** A band of tiles. No two walls were laid alike. */
function Tiles({h, seed, shine}: ArtProps) {
  const tiles = tilesOf(h, seed)
  // Joins all tiles of one strength, so a wall takes two paths however many tiles it has.
  const path = (isFaint: boolean) =>
    tiles.flatMap(tile => (tile.isFaint === isFaint ? tile.d : [])).join('')
  return (
    <>
      <Path d={path(false)} fill={shine} />
      <Path d={path(true)} fill={shine} opacity={0.5} />
    </>
  )
}

type Cut = (x: number, y: number, side: number) => string

/**
 * One wall uses one inner list, so its shapes belong together. A cut gets a tile's upper left
 * corner and side, and must return a closed path, as many are joined into one.
 */
const CUTS: readonly (readonly Cut[])[] = [
  [
    (x, y, s) => `M${x} ${y}A${s} ${s} 0 0 1 ${x + s} ${y + s}H${x}Z`,
    (x, y, s) => `M${x + s} ${y}A${s} ${s} 0 0 0 ${x} ${y + s}H${x + s}Z`,
    (x, y, s) => `M${x} ${y + s}A${s} ${s} 0 0 0 ${x + s} ${y}H${x}Z`,
    (x, y, s) => `M${x + s} ${y + s}A${s} ${s} 0 0 1 ${x} ${y}H${x + s}Z`,
  ],
  [
    (x, y, s) => `M${x} ${y}A${s} ${s} 0 0 1 ${x + s} ${y + s}A${s} ${s} 0 0 1 ${x} ${y}Z`,
    (x, y, s) => `M${x + s} ${y}A${s} ${s} 0 0 1 ${x} ${y + s}A${s} ${s} 0 0 1 ${x + s} ${y}Z`,
  ],
  [
    (x, y, s) => `M${x} ${y}H${x + s}L${x} ${y + s}Z`,
    (x, y, s) => `M${x} ${y}H${x + s}V${y + s}Z`,
    (x, y, s) => `M${x} ${y + s}H${x + s}L${x + s / 2} ${y + s / 2}Z`,
    (x, y, s) =>
      `M${x + s / 2} ${y}L${x + s} ${y + s / 2}L${x + s / 2} ${y + s}L${x} ${y + s / 2}Z`,
  ],
  [
    (x, y, s) => `M${x} ${y + s}a${s / 2} ${s / 2} 0 0 1 ${s} 0Z`,
    (x, y, s) => `M${x} ${y}a${s / 2} ${s / 2} 0 0 0 ${s} 0Z`,
    (x, y, s) =>
      `M${x} ${y + s / 2}a${s / 2} ${s / 2} 0 0 1 ${s} 0a${s / 2} ${s / 2} 0 0 1 ${-s} 0Z`,
  ],
]

/** A clothbound book: a spine, and a sign pressed into the cloth. */
function Cloth({h, seed, shine}: ArtProps) {
  const spine = SPINE * 100
  return (
    <>
      <Rect width={spine - 2} height={h} fill={shine} />
      <Rect x={spine - 0.8} width={0.8} height={h} fill={shine} />
      <G transform={`translate(${spine + 6} 5) scale(1.1)`}>
        <Path d={SIGNS[seed % SIGNS.length]} stroke={shine} strokeWidth={1.3} {...line} />
      </G>
    </>
  )
}

/** A label on patterned boards. */
function Label({h, seed, ground, shine}: ArtProps) {
  const kind = seed % 3
  // Seventeen marks to a row, 6 apart, from x 2 to 98, and enough rows to pass the bottom: 22
  // where h is 130.
  const marks = Array.from({length: Math.ceil(h / 6) * 17}, (_, at) => {
    const x = (at % 17) * 6 + 2
    const y = Math.floor(at / 17) * 6 + 3
    if (kind === 0) return `M${x} ${y}h0.01`
    if (kind === 1) return `M${x - 1.5} ${y + 1.5}l3 -3`
    // The sum is 18 times the row plus the column, so the column alone decides: odd ones get level
    // dashes, even ones upright.
    return (at + Math.floor(at / 17)) % 2 ? `M${x - 1.4} ${y}h2.8` : `M${x} ${y - 1.4}v2.8`
  })
  // The same shares bound the title in the layout, so the paper lies behind the words at any
  // height.
  const top = h * LABEL.from
  const height = h * (LABEL.to - LABEL.from)
  return (
    <>
      <Path
        d={marks.join('')}
        stroke={shine}
        strokeWidth={kind === 0 ? 1.5 : 0.8}
        opacity={0.6}
        {...line}
      />
      <Rect
        x={100 * LABEL.side}
        y={top}
        width={100 - 200 * LABEL.side}
        height={height}
        rx={1.5}
        fill={PAPER}
      />
      <Rect
        x={12.5}
        y={top + 2.5}
        width={75}
        height={height - 5}
        rx={0.8}
        stroke={ground}
        strokeWidth={0.6}
        {...line}
      />
    </>
  )
}

export const ART = {sky: Sky, land: Land, gate: Gate, tiles: Tiles, cloth: Cloth, label: Label}
