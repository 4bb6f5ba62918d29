import {paletteWithAccent, type StatusRole, statusColors, type Theme} from '@/components/theme'

export type Tone = 'accent' | 'positive' | 'negative' | 'warning' | 'purple' | 'muted'

export function toneColor(theme: Theme, tone: string | undefined): string | undefined {
  const {success, danger, warning, purple} = statusColors(theme)
  switch (tone) {
    case 'accent':
      return paletteWithAccent(theme).accent_500
    case 'positive':
      return success
    case 'negative':
      return danger
    case 'warning':
      return warning
    case 'purple':
      return purple
    case 'muted':
      return theme.palette.contrast_500
  }
}

const roles: Record<StatusRole, Tone> = {
  success: 'positive',
  danger: 'negative',
  warning: 'warning',
  info: 'accent',
  purple: 'purple',
}

/** The tone of the colour role that a status table gives. */
export const toneForRole = (role: string | undefined): Tone | undefined =>
  role !== undefined && Object.hasOwn(roles, role) ? roles[role as StatusRole] : undefined
