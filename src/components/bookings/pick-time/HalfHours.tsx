import {useLingui} from '@lingui/react/macro'
import {type ComponentRef, useRef} from 'react'
import {ScrollView} from 'react-native'
import {atoms as a} from '@/components/theme'
import {toHHMM} from '@/lib/bookings/hours'
import {CHIP_WIDTH, TimeChip} from './TimeChip'

interface Props {
  times: string[]
  chosen: string
  /** In place of hours and minutes as they are kept. */
  write?: (time: string) => string
  onPick: (time: string) => void
}

const GAP = 8
const SIDE = 20

/** Runs from left to right in every language, and begins near the time that holds. */
export function HalfHours({times, chosen, write = toHHMM, onPick}: Props) {
  const {t} = useLingui()
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null)
  const exact = times.indexOf(chosen)
  const first = exact < 0 ? times.findIndex(time => time >= chosen) : exact
  /** The one before it stays in sight. Large letters make them all wider. */
  const show = (x: number) =>
    scroller.current?.scrollTo({x: Math.max(0, x - SIDE - CHIP_WIDTH - GAP), animated: false})
  return (
    <ScrollView
      ref={scroller}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={{marginHorizontal: -SIDE}}
      contentContainerStyle={[a.flex_row, a.py_xs, {gap: GAP, paddingHorizontal: SIDE}]}
    >
      {times.map((time, at) => (
        <TimeChip
          key={time}
          label={write(time)}
          on={time === chosen}
          hint={t`Picks this time`}
          onPress={() => onPick(time)}
          onLayout={({nativeEvent}) => at === first && show(nativeEvent.layout.x)}
        />
      ))}
    </ScrollView>
  )
}
