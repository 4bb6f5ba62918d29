/*
 * Gives a function that writes an "HH:MM" text in the phone's hour cycle and the app's language.
 */
import {useLingui} from '@lingui/react'
import {readHourCycle} from '@/platform/locales'

/** "15:00" as the phone writes it. */
export function useClockWords() {
  const {i18n} = useLingui()
  return (time: string) => {
    const [hours, minutes] = time.split(':').map(Number)
    // The day is arbitrary and not shown, as only hour and minute are asked for.
    return i18n.date(new Date(2000, 0, 1, hours, minutes), {
      hour: 'numeric',
      minute: 'numeric',
      hourCycle: readHourCycle(),
    })
  }
}
