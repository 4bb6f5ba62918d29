import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {ISLAND_SIDE} from '@/components/island/measures'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {AppealDialog} from './AppealDialog'

/** In the field's place for somebody who may not write at the moment. */
export function ChatDisabled() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {alignStart} = useReading()
  return (
    <View
      style={[
        a.p_lg,
        a.rounded_md,
        a.gap_xs,
        atoms.bg_contrast_25,
        alignStart,
        {marginHorizontal: ISLAND_SIDE},
      ]}
    >
      <Text style={[a.text_md, a.font_semi_bold, a.leading_snug, atoms.text_contrast_high]}>
        {t`Your chats are turned off`}
      </Text>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`Our moderators have found that messages from this account broke the rules. You can read your chats, but not write.`}
      </Text>
      <AppealDialog />
    </View>
  )
}
