import {useLingui} from '@lingui/react'
import {useRoomForWords} from './row'

/**
 * How the days are named above the columns of a month. Arabic has no short names, and the largest letters leave
 * room for one: then each day has its letter.
 */
export function useWeekdayForm() {
  const isHuge = !!useRoomForWords()
  const {locale} = useLingui().i18n
  return isHuge || locale.startsWith('ar') ? 'narrow' : 'short'
}
