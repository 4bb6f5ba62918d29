import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'

/** How long an account waits to be let in. Nothing for a wait that can't be told in a few hours. */
export function msToString(ms: number | undefined): string | undefined {
  if (!ms || ms <= 0) return
  const minutes = Math.ceil(ms / 60_000)
  if (minutes < 60) {
    return i18n._(msg`${plural(minutes, {one: '# minute', other: '# minutes'})}`)
  }
  const hours = Math.round(minutes / 60)
  if (hours > 6) return
  return i18n._(msg`${plural(hours, {one: '# hour', other: '# hours'})}`)
}
