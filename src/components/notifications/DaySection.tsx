/*
 * Draws the heading above a group of notifications, marked as a header for screen readers.
 */
import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {DayKey} from '@/lib/notifications/days'

export function DaySection({section}: {section: DayKey}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {textStart} = useReading()
  // Built inside the component so that the words follow the active language. A new DayKey needs an
  // entry here too.
  const labels = {today: t`Today`, week: t`This week`, earlier: t`Earlier`}
  return (
    <Text
      accessibilityRole="header"
      style={[
        a.font_semi_bold,
        a.px_lg,
        a.pt_lg,
        a.pb_xs,
        {fontSize: 13},
        atoms.text_contrast_medium,
        textStart,
      ]}
    >
      {labels[section]}
    </Text>
  )
}
