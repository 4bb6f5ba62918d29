import {
  DANGER_LIGHT,
  INFO_LIGHT,
  PURPLE_LIGHT,
  type StatusRole,
  SUCCESS_LIGHT,
  WARNING_LIGHT,
} from '@/components/theme'

type Colors = Record<StatusRole, string>

const ROLES: Readonly<Record<string, readonly [bg: string, role: StatusRole]>> = {
  draft: [PURPLE_LIGHT, 'purple'],
  scheduled: [INFO_LIGHT, 'info'],
  publishing: [WARNING_LIGHT, 'warning'],
  published: [SUCCESS_LIGHT, 'success'],
  failed: [DANGER_LIGHT, 'danger'],
}
const FAINT = '#00000010'

/** What a planned post's chip is drawn with. */
export function getStatusColor(status: string, colors: Colors): {bg: string; text: string} {
  if (!Object.hasOwn(ROLES, status)) {
    return {bg: FAINT, text: status === 'cancelled' ? '#999' : '#666'}
  }
  const [bg, role] = ROLES[status]
  return {bg, text: colors[role]}
}
