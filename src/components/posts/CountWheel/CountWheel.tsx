import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/legacy-theme/Text'
import {usePostControlTextStyle} from '@/components/posts/controls/text-style'
import {useA11y} from '@/state/device/a11y'
import {Appearing} from './Appearing'
import {useFormatPostStatCount} from './format'
import {decideShouldRoll} from './roll'
import {EnteringDown, EnteringUp, ExitingDown, ExitingUp, SLIDE} from './slides'

interface Props {
  count: number
  /** Whether the reader's own press is counted in. */
  isSet: boolean
  big?: boolean
}

/** A count that rolls to its next value when the reader's press changes it. */
export function CountWheel({count, isSet, big}: Props) {
  const {reduceMotionEnabled} = useA11y()
  const [shown, setShown] = useState({count, isSet, roll: 0, before: 0})
  if (shown.count !== count || shown.isSet !== isSet) {
    // Fresh data changes the count alone; a press changes both.
    const rolls = shown.isSet !== isSet && decideShouldRoll(isSet, count) && !reduceMotionEnabled
    const {roll, before} = shown
    setShown({count, isSet, ...(rolls ? {roll: roll + 1, before: shown.count} : {roll, before})})
  }
  const format = useFormatPostStatCount()
  const style = usePostControlTextStyle(big)
  if (count <= 0) return null
  const number = <Text style={style}>{format(count)}</Text>
  // Rows come with their counts at rest, and most never move.
  if (shown.roll === 0) return number
  return (
    <View>
      <Appearing
        key={`${shown.roll} gone`}
        frame={isSet ? ExitingUp : ExitingDown}
        style={gone}
        {...SLIDE}
      >
        <Text style={style}>{format(shown.before)}</Text>
      </Appearing>
      <Appearing key={shown.roll} frame={isSet ? EnteringUp : EnteringDown} {...SLIDE}>
        {number}
      </Appearing>
    </View>
  )
}

const {gone} = StyleSheet.create({
  gone: {position: 'absolute', top: 0, left: 0, pointerEvents: 'none'},
})
