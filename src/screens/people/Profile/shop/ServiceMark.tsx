import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Tells that a card offers a service. A tap goes through to the card. */
export function ServiceMark() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {atStart} = useReading()
  return (
    <View
      style={[
        a.absolute,
        a.pointer_events_none,
        a.rounded_full,
        a.px_sm,
        atoms.bg,
        atStart(8),
        {top: 8, paddingVertical: 3},
      ]}
    >
      <Text style={[a.text_2xs, a.font_semi_bold, a.leading_tight]}>{t`Service`}</Text>
    </View>
  )
}
