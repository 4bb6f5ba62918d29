import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {useRTL} from '@/state/language/direction'
import type {SeatBadge} from '@/state/shell/badges/orders-seat'
import {styles} from './styles'

/** What waits at a seat. A count wins over the dot. */
export function Badge({badge}: {badge: SeatBadge}) {
  const rtl = useRTL()
  if (badge.numUnread) {
    return (
      <View style={[styles.notificationCount, rtl ? styles.countRTL : styles.countLTR]}>
        <Text allowFontScaling={false} style={styles.notificationCountLabel}>
          {badge.numUnread}
        </Text>
      </View>
    )
  }
  return badge.hasNew && <View style={[styles.hasNewBadge, rtl ? styles.newRTL : styles.newLTR]} />
}
