import {useLingui} from '@lingui/react/macro'
import {useContext} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {ToneContext, useSheetInk} from './ink'
import {SHEET} from './metrics'
import {SheetButton} from './SheetButton'

/** What a card shows in place of a page that did not open. */
export function SheetFailed({onRetry, onClose}: {onRetry: () => void; onClose: () => void}) {
  const {t} = useLingui()
  const {ink} = useSheetInk()
  const reading = useReading()
  const dusk = useContext(ToneContext) === 'dusk'
  return (
    <View testID="mirvakSheetFailed" style={styles.box}>
      <Text accessibilityLiveRegion="polite" style={[a.text_lg, reading.textStart, {color: ink}]}>
        {dusk ? t`This page did not open` : t`This page could not be shown`}
      </Text>
      <View style={[reading.row, a.gap_md]}>
        <SheetButton
          tone="strong"
          testID="mirvakSheetFailedRetry"
          label={dusk ? t`Open it again` : t`Try again`}
          onPress={onRetry}
          style={styles.half}
        />
        <SheetButton
          testID="mirvakSheetFailedClose"
          label={dusk ? t`Close it` : t`Close`}
          onPress={onClose}
          style={styles.half}
        />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  box: {paddingTop: SHEET.HEAD_H + 8, paddingHorizontal: SHEET.SIDE, gap: 20},
  half: {flex: 1, marginHorizontal: 0},
})
