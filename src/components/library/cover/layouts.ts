/** How a cover is laid out. Measures are shares of its height, sides of its width. */
export interface CoverLayout {
  art: 'sky' | 'land' | 'gate' | 'tiles' | 'cloth' | 'label'
  /** Where the title stands. */
  from: number
  to: number
  side?: number
  hugs?: 'middle' | 'bottom'
  /** At the foot of the cover, or beside the title. */
  author: 'foot' | 'over' | 'under'
  isCentred?: boolean
  /** The words stand on paper, in the colour of the ground. */
  isPaper?: boolean
  /** One side is the spine of a clothbound book. */
  hasSpine?: boolean
  /** It isn't drawn the other way round for some. */
  isFixed?: boolean
}

/** Where the paper of a wide view begins, and where a band of tiles ends. */
export const EDGE = {land: 0.5, tiles: 0.4} as const
/** Where the horizon lies, and the highest that what stands in the sky reaches. */
export const HORIZON = 0.815
export const SKY = 0.51
/** The label on patterned boards. */
export const LABEL = {from: 0.2, to: 0.82, side: 0.1} as const

export const LAYOUTS: readonly CoverLayout[] = [
  {art: 'sky', from: 0, to: SKY, author: 'foot'},
  {art: 'land', from: EDGE.land, to: 1, author: 'foot', isPaper: true},
  {art: 'gate', from: 0, to: 0.6, author: 'under', isCentred: true},
  {art: 'tiles', from: EDGE.tiles, to: 1, author: 'foot', isFixed: true},
  {art: 'cloth', from: 0.3, to: 1, hugs: 'bottom', author: 'over', hasSpine: true, isFixed: true},
  {
    art: 'label',
    from: LABEL.from,
    to: LABEL.to,
    side: LABEL.side + 0.05,
    hugs: 'middle',
    author: 'under',
    isCentred: true,
    isPaper: true,
  },
]

export const PAPER = '#F6EFE3'
/** Of the width. */
export const SPINE = 0.1
