import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

/** The way to the meals that wait for somebody to bring them. */
export function DeliverFoodDoor({onOpen}: {onOpen: () => void}) {
  const {t} = useLingui()
  const {accent} = useSheetTones()
  const {row} = useReading()
  const press = useIslandPress()
  return (
    <Pressable
      {...press(onOpen)}
      testID="driveDeliverFood"
      accessibilityRole="link"
      accessibilityLabel={t`Deliver food`}
      accessibilityHint={t`Opens the meals that are waiting near you`}
      style={({pressed}) => [row, a.align_center, styles.line, pressed && {opacity: 0.6}]}
    >
      <Text style={[a.text_lg, a.font_semi_bold, {color: accent}]}>{t`Deliver food`}</Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({line: {minHeight: MIN_TAP}})
