import type {TextStyle, ViewStyle} from 'react-native'
import {
  ACCENT_RAMP,
  STATUS_FILL,
  STATUS_FILL_PRESSED,
  type StatusRole,
  statusColors,
  type Theme,
  themes,
  tokens,
} from '@/components/theme'

type StatusButtonColor = Exclude<StatusRole, 'danger'>
export type ButtonColor =
  | 'primary'
  | 'secondary'
  | 'secondary_inverted'
  | 'negative'
  | 'negative_subtle'
  | 'primary_subtle'
  | StatusButtonColor
export type ButtonVariant = 'solid' | 'ghost' | 'outline'
export type ButtonSize = 'tiny' | 'small' | 'large'
export type ButtonShape = 'default' | 'round' | 'square' | 'rectangular'

interface LookProps {
  theme: Theme
  color?: ButtonColor
  variant?: ButtonVariant
  size?: ButtonSize
  shape?: ButtonShape
  disabled?: boolean
  inSurface?: boolean
}

const STATUS = ['success', 'warning', 'info', 'purple']
export const isStatusButtonColor = (color?: string): color is StatusButtonColor =>
  !!color && STATUS.includes(color)

/** Whether a solid button of that colour is a faint one. */
export const isQuiet = (color?: ButtonColor) =>
  !color || color === 'secondary' || color.endsWith('_subtle')

interface Tones {
  fill: string
  pressed: string
  /** Text and icons on the fill. */
  on: string
  /** Text and icons on the screen's ground. */
  ink: string
  /** What lies under the ink while it is pressed. */
  wash: string
}

function tonesOf(color: ButtonColor, theme: Theme, inSurface: boolean): Tones {
  const {palette: p, atoms} = theme
  const onDark = theme.scheme === 'dark'
  const white = p.white
  const {negative_600, negative_700} = themes.lightPalette
  if (isStatusButtonColor(color)) {
    const ink = statusColors(theme)[color]
    return {
      fill: STATUS_FILL[color],
      pressed: STATUS_FILL_PRESSED[color],
      on: white,
      ink,
      wash: ink + (onDark ? '1F' : '0C'),
    }
  }
  const quiet = inSurface ? p.contrast_100 : p.contrast_50
  const quietPressed = inSurface ? p.contrast_200 : p.contrast_100
  const accentInk = onDark ? p.primary_600 : ACCENT_RAMP.primary_600
  // As much blue as the ink can stand on.
  const accentWash = onDark ? p.primary_50 : '#EDF6FF'
  const tones: Record<Exclude<ButtonColor, StatusButtonColor>, Tones> = {
    primary: {
      fill: ACCENT_RAMP.primary_600,
      pressed: ACCENT_RAMP.primary_700,
      on: white,
      ink: accentInk,
      wash: accentWash,
    },
    primary_subtle: {
      fill: p.primary_50,
      pressed: p.primary_100,
      on: p.primary_700,
      ink: accentInk,
      wash: accentWash,
    },
    secondary: {
      fill: quiet,
      pressed: quietPressed,
      on: atoms.text.color,
      ink: atoms.text.color,
      wash: quiet,
    },
    secondary_inverted: {
      fill: p.contrast_975,
      pressed: p.contrast_800,
      on: atoms.text_inverted.color,
      ink: atoms.text.color,
      wash: quiet,
    },
    negative: {
      fill: negative_600,
      pressed: negative_700,
      on: white,
      ink: p.negative_600,
      wash: p.negative_50,
    },
    negative_subtle: {
      fill: p.negative_50,
      pressed: p.negative_100,
      on: p.negative_700,
      ink: p.negative_600,
      wash: p.negative_50,
    },
  }
  return tones[color]
}

const measures = {
  tiny: {height: 28, pad: 10, gap: 4, radius: 8, text: 13},
  small: {height: 38, pad: 16, gap: 6, radius: 10, text: 14},
  large: {height: 50, pad: 24, gap: 8, radius: 14, text: 16},
}

/** A button that is smaller than a finger is pressed a little beside it, too. */
export const hitSlopOf = (size?: ButtonSize) =>
  size && Math.max(0, (44 - measures[size].height) / 2)

function outline(size: ButtonSize, shape: ButtonShape): ViewStyle {
  const {height, pad, gap, radius} = measures[size]
  const borderRadius =
    shape === 'square' || shape === 'rectangular' ? radius : tokens.borderRadius.full
  if (shape === 'round' || shape === 'square') return {width: height, height, borderRadius}
  // Long words take a second line rather than the button's edge.
  return {minHeight: height, paddingHorizontal: pad, paddingVertical: 4, gap, borderRadius}
}

/** The style of a button at rest, and what lies over it while a finger or a pointer is on it. */
export function buttonLook(props: LookProps): {base: ViewStyle; hover: ViewStyle} {
  const {theme, color, variant, size, shape = 'default', disabled, inSurface = false} = props
  const base = size ? outline(size, shape) : {}
  if (!variant) return {base, hover: {}}
  const {palette} = theme
  const {fill, pressed, ink, wash} = tonesOf(color ?? 'secondary', theme, inSurface)
  if (variant === 'solid') {
    const off = inSurface ? palette.contrast_100 : palette.contrast_50
    return {
      base: {...base, backgroundColor: disabled ? off : fill},
      hover: disabled ? {} : {backgroundColor: pressed},
    }
  }
  const hover = disabled ? {} : {backgroundColor: wash}
  if (variant === 'ghost') return {base, hover}
  const quiet = disabled || color === undefined || color.startsWith('secondary')
  const borderColor = quiet ? palette.contrast_200 : ink
  return {base: {...base, borderWidth: 1, borderColor}, hover}
}

/** Colour, size and weight of what is written in a button. */
export function buttonTextStyle(props: LookProps) {
  const {theme, color, variant, size, disabled, inSurface = false} = props
  // Its ground is a shade darker there.
  const off =
    inSurface && variant === 'solid'
      ? theme.atoms.text_contrast_medium
      : theme.atoms.text_contrast_low
  const tones = color && tonesOf(color, theme, inSurface)
  const ink = tones && (variant === 'solid' ? tones.on : tones.ink)
  return {
    color: disabled ? off.color : (ink ?? theme.atoms.text.color),
    fontSize: size ? measures[size].text : tokens.fontSize.md,
    fontWeight: '600',
    lineHeight: tokens.lineHeight.snug,
  } as const satisfies TextStyle
}

const iconSizes = {
  tiny: {sm: 12, md: 14, lg: 18},
  small: {sm: 14, md: 18, lg: 22},
  large: {sm: 16, md: 20, lg: 24},
}

export const buttonIconSize = (size: ButtonSize = 'small', icon: 'sm' | 'md' | 'lg' = 'md') =>
  iconSizes[size][icon]
