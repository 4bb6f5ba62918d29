/*
 * Draws a small badge with the number of things that wait in the user's business, or nothing when
 * there are none.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, STATUS_FILL} from '@/components/theme'
import {useBusinessCount} from '@/state/business/pill/pill'

/**
 * The highest number written out: 9 shows as 9, while 10 and 120 both show as 9+, which keeps the
 * badge small.
 */
const MOST = 9

/** In the corner of the way to one's business: how much waits there. */
export function PlusCount() {
  const {i18n} = useLingui()
  const reading = useReading()
  const count = useBusinessCount()
  // Covers 0 as well as a count that is not there yet, so no empty badge appears.
  if (!count) return null
  return (
    <View
      testID="plusCount"
      style={[styles.badge, reading.atEnd(4), {backgroundColor: STATUS_FILL.danger}]}
    >
      <Text allowFontScaling={false} style={[styles.number, a.tabular]}>
        {count > MOST ? `${i18n.number(MOST)}+` : i18n.number(count)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 6,
    minWidth: 16,
    height: 16,
    borderRadius: 8,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  number: {color: '#FFFFFF', fontSize: 10, lineHeight: 14, fontWeight: '700'},
})
