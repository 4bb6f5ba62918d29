/** The room of a live is dark in every theme: it lies over a moving picture. */
export const LIVE = {
  night: '#07090C',
  nightSoft: '#11151B',
  red: '#FF2D55',
  /** The ground of what says over the app that one is on air. */
  air: '#C21F43',
  white: '#FFFFFF',
  quiet: 'rgba(255,255,255,0.72)',
  faint: 'rgba(255,255,255,0.46)',
  line: 'rgba(0,0,0,0.30)',
  glass: 'rgba(22,22,26,0.46)',
  glassEdge: 'rgba(255,255,255,0.16)',
  gold: '#FFC94D',
  SIDE: 12,
  CIRCLE: 40,
  HEAD: 44,
  FOOT: 44,
  AVATAR: 34,
  LINE_AVATAR: 24,
  /** How wide a guest’s picture is. */
  TILE: 92,
  /** Of the room's height. */
  CHAT_SHARE: 0.34,
} as const

/** For words that lie on the picture itself. */
export const LIVE_TEXT = {
  shadow: {
    textShadowColor: 'rgba(0,0,0,0.55)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 3,
  },
} as const
