/*
 * Draws the mark on a seat from its SeatBadge: the text of numUnread if there is one, else a dot
 * when hasNew is set.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import type {SeatBadge} from '@/state/shell/badges/orders-seat'
import {styles} from './styles'

/** What waits at a seat. A count wins over the dot. */
export function Badge({badge}: {badge: SeatBadge}) {
  const {either: side} = useReading()
  // An empty numUnread falls through to the last line, so hasNew matters only then.
  if (badge.numUnread) {
    return (
      <View style={[styles.notificationCount, side(styles.countLTR, styles.countRTL)]}>
        <Text allowFontScaling={false} style={styles.notificationCountLabel}>
          {badge.numUnread}
        </Text>
      </View>
    )
  }
  return badge.hasNew && <View style={[styles.hasNewBadge, side(styles.newLTR, styles.newRTL)]} />
}
