/*
 * Draws the seats of an open table as two groups of small marks, one for each side. The per-seat
 * lists are read by the same seat number, which is fixed before the seats are split.
 */
import {StyleSheet, View} from 'react-native'
import {readingOf} from '@/components/kit/reading'
import {S} from '@/lib/voz/look/look'
import type {SigOpenTable} from '@/lib/voz/table/open-tables'
import {HouseMark} from './marks'

interface Props extends Pick<SigOpenTable, 'taken' | 'house' | 'friendSeats' | 'sides'> {
  color: string
  /** Of a friend's seat. */
  friendColor: string
  rtl: boolean
}

const DOT = 9

/** Who sits where: one side, a gap, the other side. */
export function SeatDots({taken, house, friendSeats, sides, color, friendColor, rtl}: Props) {
  const {row} = readingOf(rtl)
  // The number is kept with the seat because a position within the second group would start from 0
  // again and look up the wrong entries.
  const seats = taken.map((isTaken, seat) => ({isTaken, seat}))
  // With sides of 2 and 2, seats 0 and 1 come first, then 2 and 3. Only the first size is read;
  // the second group is whatever remains.
  const parts = [seats.slice(0, sides[0]), seats.slice(sides[0])]
  return (
    <View aria-hidden style={[styles.sides, row]}>
      {parts.map((side, at) => (
        <View key={at} style={[styles.side, row]}>
          {side.map(({isTaken, seat}) => {
            // A seat of the house gets its mark whatever taken says, and anything but null counts,
            // even 0.
            if (house[seat] !== null)
              return <HouseMark key={seat} size={DOT + 1} color={S.textSoft} />
            // The ink colours the ring of a free seat, and the ring and filling of a taken one.
            const ink = friendSeats[seat] ? friendColor : color
            return (
              <View
                key={seat}
                style={[styles.dot, {borderColor: ink}, isTaken && {backgroundColor: ink}]}
              />
            )
          })}
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  sides: {alignItems: 'center', gap: 8},
  side: {alignItems: 'center', gap: 3},
  dot: {width: DOT, height: DOT, borderRadius: DOT / 2, borderWidth: 1.2},
})
