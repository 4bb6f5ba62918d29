/** Calls are dark in every theme: they lie over faces and moving pictures. */
export const CALL = {
  night: 'rgb(9,10,13)',
  nightMid: 'rgb(16,18,23)',
  nightRise: 'rgb(30,34,42)',
  white: 'rgb(255,255,255)',
  quiet: 'rgba(255,255,255,0.7)',
  faint: 'rgba(255,255,255,0.5)',
  idle: 'rgba(255,255,255,0.18)',
  ink: 'rgb(17,17,20)',
  ring: 'rgba(255,255,255,0.26)',
  halo: 'rgba(255,255,255,0.2)',
  red: 'rgb(255,59,48)',
  green: 'rgb(52,199,89)',
  amber: 'rgb(255,179,64)',
  glassFill: 'rgba(28,28,32,0.82)',
  glassVeil: 'rgba(20,20,24,0.28)',
  glassEdge: 'rgba(255,255,255,0.12)',
  banner: 'rgba(0,0,0,0.55)',
  SIDE: 16,
  AVATAR: 112,
  CONTROL: 64,
  ANSWER: 72,
  GLASS: 44,
  TRAY_RADIUS: 32,
  PIP_W: 104,
  PIP_H: 148,
  PIP_RADIUS: 16,
  CAPSULE: 40,
} as const

export const CALL_TEXT = {
  /** White words can be read over a moving picture. */
  shadow: {
    textShadowColor: 'rgba(0,0,0,0.45)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 3,
  },
  digits: {fontVariant: ['tabular-nums'], writingDirection: 'ltr'},
} as const

/** What the tray covers, so that nothing else stands there: a control, its label and the space around them. */
export const TRAY_HEIGHT = CALL.CONTROL + 8 + 16 + 28
