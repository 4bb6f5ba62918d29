interface Insets {
  top: number
  bottom: number
  left: number
  right: number
}

export const CARD_MAX = 340
export const CARD_SHARE = 0.44
export const SIDE_MIN_WIDTH = 560
export const COMPACT_BELOW = 380
export const STACK_GUTTER = 16
export const STACK_CARD_MAX = 560
export const BAND_SHARE = 0.3
export const BAND_MIN = 160
export const BAND_MAX = 280
export const BAND_OVERLAP = 44
export const CORNER_TOP = 10
export const CORNER_SIZE = 40
/** For what keeps clear of the face in the corner; no page asks for it. */
export const CORNER_CLEAR = 52
export const CARD_PAD = 12

const NO_INSETS: Insets = {top: 0, bottom: 0, left: 0, right: 0}

/** A match is only ever shown lengthwise; the lobby upright where it is the application's home. */
export function homeShows({
  portrait,
  home,
  game = false,
}: {
  portrait: boolean
  home: boolean
  game?: boolean
}) {
  if (game) return portrait ? 'turn' : 'game'
  return home || !portrait ? 'lobby' : 'turn'
}

export interface LobbyLayout {
  /** Beside the scene, or below a band of it. */
  mode: 'side' | 'stack'
  cardW: number
  gutter: number
  compact: boolean
  band: number
}

export function lobbyLayout({
  width,
  height,
  insets = NO_INSETS,
}: {
  width: number
  height: number
  insets?: Insets
}): LobbyLayout {
  const {top, left, right} = insets
  if (width > height && width >= SIDE_MIN_WIDTH) {
    return {
      mode: 'side',
      gutter: Math.max(left, right, 20) + 8,
      cardW: Math.min(CARD_MAX, width * CARD_SHARE),
      compact: height < COMPACT_BELOW,
      band: 0,
    }
  }
  const gutter = Math.max(left, right) + STACK_GUTTER
  const share = Math.min(BAND_MAX, Math.max(BAND_MIN, height * BAND_SHARE))
  const clear = top + CORNER_TOP + CORNER_SIZE + 26 + BAND_OVERLAP
  return {
    mode: 'stack',
    gutter,
    cardW: Math.max(0, Math.min(STACK_CARD_MAX, width - 2 * gutter)),
    compact: false,
    band: Math.round(Math.max(share, clear)),
  }
}

/** For a menu that is laid out by sums; the app's are sheets. */
export const menuWidth = (width: number, gutter: number) => Math.max(0, width - 24 - 2 * gutter)
