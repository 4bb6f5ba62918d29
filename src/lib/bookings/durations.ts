import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'

/** So many minutes as whole hours and what remains. Never below 0. */
function hoursAndMinutes(minutes: number): {hours: number; minutes: number} {
  const whole = Math.max(0, Math.round(minutes)) || 0
  return {hours: Math.floor(whole / 60), minutes: whole % 60}
}

interface Words {
  _: (message: MessageDescriptor) => string
}

/** "59 min", "1h 30m", "2h" */
export function formatDuration(duration: number, i18n: Words): string {
  const {hours, minutes} = hoursAndMinutes(duration)
  if (!hours) return i18n._(msg`${minutes} min`)
  return minutes ? i18n._(msg`${hours}h ${minutes}m`) : i18n._(msg`${hours}h`)
}

/** "59 minutes", "1 hour and 30 minutes", "2 hours" */
export function displayDuration(i18n: I18n, duration: number): string {
  const {hours, minutes} = hoursAndMinutes(duration)
  const inHours = i18n._(msg`${plural(hours, {one: '# hour', other: '# hours'})}`)
  const inMinutes = i18n._(msg`${plural(minutes, {one: '# minute', other: '# minutes'})}`)
  if (!hours) return inMinutes
  return minutes ? i18n._(msg`${inHours} and ${inMinutes}`) : inHours
}
