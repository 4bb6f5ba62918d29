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

/** Runs from left to right in every language, and begins near the time that holds. */
export function HalfHours({times, chosen, write = toHHMM, onPick}: Props) {
  const {t} = useLingui()
  const scroller = useRef<ComponentRef<typeof ScrollView>>(null)
  const exact = times.indexOf(chosen)
  const first = exact < 0 ? times.findIndex(time => time >= chosen) : exact
  const x = Math.max(0, (first - 1) * (CHIP_WIDTH + GAP))
  return (
    <ScrollView
      ref={scroller}
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      onContentSizeChange={() => scroller.current?.scrollTo({x, animated: false})}
      style={{marginHorizontal: -20}}
      contentContainerStyle={[a.flex_row, a.px_xl, a.py_xs, {gap: GAP}]}
    >
      {times.map(time => (
        <TimeChip
          key={time}
          label={write(time)}
          on={time === chosen}
          hint={t`Picks this time`}
          onPress={() => onPick(time)}
        />
      ))}
    </ScrollView>
  )
}
