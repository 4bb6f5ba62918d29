import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import type {SeatBadge} from '@/state/notifications/badges/orders-seat'
import {styles} from './styles'

/** What waits at a seat. A count wins over the dot. */
export function Badge({badge}: {badge: SeatBadge}) {
  const {atStart, marginStart} = useReading()
  if (badge.numUnread) {
    return (
      <View style={[styles.notificationCount, atStart('52%')]}>
        <Text allowFontScaling={false} style={styles.notificationCountLabel}>
          {badge.numUnread}
        </Text>
      </View>
    )
  }
  return badge.hasNew && <View style={[styles.hasNewBadge, atStart('54%'), marginStart(4)]} />
}
