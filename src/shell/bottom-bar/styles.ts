/*
 * Styles for two marks that lie over other content: a count and a small dot. Neither sets a left
 * or right edge, so whoever uses them places them sideways.
 */
import {StyleSheet} from 'react-native'
import {colors} from '@/components/legacy-theme/styles'

export const styles = StyleSheet.create({
  notificationCount: {
    position: 'absolute',
    top: 0,
    paddingHorizontal: 4,
    paddingBottom: 1,
    borderRadius: 999,
    backgroundColor: '#FE2C55',
    zIndex: 1,
  },
  notificationCountLabel: {
    fontSize: 12,
    fontWeight: '600',
    color: colors.white,
    fontVariant: ['tabular-nums'],
  },
  hasNewBadge: {
    position: 'absolute',
    top: 2,
    width: 8,
    height: 8,
    borderRadius: 999,
    backgroundColor: colors.blue3,
    zIndex: 1,
  },
})
