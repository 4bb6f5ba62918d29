/** The editor is dark in every theme: its own colours and measures. */
export const C = {
  bgPrimary: '#0D0E10',
  bgElevated: '#24272C',
  bgInput: '#353940',
  textPrimary: '#F4F5F7',
  textSecondary: '#B4BAC3',
  textTertiary: '#8B939E',
  accentBlue: '#3B9EFF',
  danger: '#FF6B74',
  playhead: '#FFFFFF',
  clipVideo: '#2C4A6E',
  clipImage: '#2A5F66',
  clipAudio: '#1F6B4F',
  clipText: '#8A5A1F',
  clipSticker: '#76407F',
  clipEffect: '#4E47A8',
} as const

/**
 * Each step is 4 more than the one before, from 4 to 24. `as const` makes the keys read-only to
 * the compiler alone; nothing freezes the object at run time.
 */
export const S = {xs: 4, sm: 8, md: 12, lg: 16, xl: 20, xxl: 24} as const

/**
 * An icon of 24 in the middle of a touch target of 44 leaves 10 on each side, and the top bar of
 * 56 leaves 12 beside such a target.
 */
export const SIZE = {
  cardCornerRadius: 14,
  playheadWidth: 2,
  touchTarget: 44,
  topBarHeight: 56,
  toolIconSize: 24,
} as const

/**
 * Without `as const` the weights would widen to `string`, which a style type that lists the
 * allowed weights refuses.
 */
export const TYPE = {
  toolLabel: {fontSize: 11, fontWeight: '500'},
  panelBody: {fontSize: 13, fontWeight: '500'},
  panelHeader: {fontSize: 16, fontWeight: '600'},
  panelAction: {fontSize: 15, fontWeight: '600'},
} as const

/** Times in milliseconds. */
export const TIMELINE = {
  minClipDurationMs: 100,
  snapThresholdMs: 150,
  defaultTextDurationMs: 3000,
  defaultStickerDurationMs: 3000,
  defaultImageDurationMs: 3000,
} as const

/** How the preview tints a picture for each filter. */
export const FILTER_OVERLAYS: Record<string, {color: string; opacity: number}> = {
  warm: {color: '#FF9A3C', opacity: 0.2},
  cool: {color: '#3C8CFF', opacity: 0.18},
  rose: {color: '#FF5C8A', opacity: 0.16},
  sepia: {color: '#9C6B3A', opacity: 0.32},
  forest: {color: '#2E8B57', opacity: 0.18},
  dusk: {color: '#5B3FA8', opacity: 0.22},
  faded: {color: '#FFFFFF', opacity: 0.16},
  night: {color: '#0A1440', opacity: 0.36},
}

/**
 * For a mass of 1, critical damping is 2 × √3600 = 120, so 240 lets the spring settle without
 * overshooting. It is exactly critical at a mass of 4; a heavier one would swing.
 */
export const ANIM = {tapBounceScale: 0.98, springDamping: 240, springStiffness: 3600} as const

/**
 * The first entry is the same as the colour in `DEFAULT_TEXT_STYLE`, so a new text starts with a
 * colour of this list.
 */
export const TEXT_COLORS = [
  '#FFFFFF',
  '#0B0D11',
  '#FF2D55',
  '#FF7A2F',
  '#FFD60A',
  '#3ECF8E',
  '#5EE7D8',
  '#0285FE',
  '#7A5CFF',
  '#FF8FC7',
]

/** What a finished video can measure, in pixels. */
export const ASPECT_RATIOS = {
  '9:16': {width: 1080, height: 1920, label: 'Portrait'},
  '16:9': {width: 1920, height: 1080, label: 'Landscape'},
  '1:1': {width: 1080, height: 1080, label: 'Square'},
  '4:5': {width: 1080, height: 1350, label: 'Instagram'},
  '3:4': {width: 1080, height: 1440, label: 'Standard'},
} as const
