import {darkPalette, lightPalette} from './palette'
import type {Theme} from './themes'

const channels = (hex: string) =>
  [1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16)).join(',')

/** "#0285FE" and 0.1 give "rgba(2,133,254,0.10)". */
export const washOf = (hex: string, alpha: number) => `rgba(${channels(hex)},${alpha.toFixed(2)})`

export const rgbOf = (hex: string) => `rgb(${channels(hex)})`

/** Any colour of the app (hex, `rgb()`, `rgba()`, `hsl()`), made transparent. */
export function transparentifyColor(color: string, alpha: number): string {
  if (color.startsWith('#')) {
    const hex = color.length < 6 ? color.replace(/[\da-f]/gi, '$&$&') : color
    return `rgba(${channels(hex)},${alpha})`
  }
  const call = /^(rgb|hsl)a?\(([^)]+)\)$/.exec(color)
  if (!call) return color
  return `${call[1]}a(${call[2]
    .split(/[\s,/]+/)
    .slice(0, 3)
    .join(',')},${alpha})`
}

export type StatusRole = 'success' | 'danger' | 'warning' | 'info' | 'purple'
type StatusColors = Record<StatusRole, string>

/** Six-digit hex, since callers append two digits of opacity. */
export const STATUS_FILL: StatusColors = {
  success: lightPalette.positive_700,
  danger: lightPalette.negative_600,
  warning: '#B45309',
  info: '#2563EB',
  purple: '#7C3AED',
}

export const STATUS_ON_DARK: StatusColors = {
  success: darkPalette.positive_500,
  danger: darkPalette.negative_600,
  warning: '#D97706',
  info: '#60A5FA',
  purple: '#A78BFA',
}

export const STATUS_FILL_PRESSED: StatusColors = {
  success: lightPalette.positive_800,
  danger: lightPalette.negative_700,
  warning: '#92400E',
  info: '#1D4ED8',
  purple: '#6D28D9',
}

export const statusColors = (theme: Pick<Theme, 'scheme'>) =>
  theme.scheme === 'dark' ? STATUS_ON_DARK : STATUS_FILL

/** A faint background in a role's colour. */
export const statusTint = (theme: Pick<Theme, 'scheme'>, role: StatusRole) =>
  `${statusColors(theme)[role]}0C`

/** Screens keep status colours in their light form; this gives the one to draw with. */
export function statusInk(theme: Pick<Theme, 'scheme'>, color: string): string {
  const roles = Object.keys(STATUS_FILL) as StatusRole[]
  const role = roles.find(key => STATUS_FILL[key].toLowerCase() === color.toLowerCase())
  return role ? statusColors(theme)[role] : color
}
