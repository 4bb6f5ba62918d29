import {View} from 'react-native'
import Animated, {FadeOut, useAnimatedStyle} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {pulseOpacity, usePulse} from '@/components/placeholders/pulse'
import {atoms as a} from '@/components/theme'
import type {LibraryDocument} from '@/lib/library/api/types'
import type {Paper} from './look'
import {HEAD_HEIGHT, MARGIN} from './metrics'
import {TitlePage} from './TitlePage'

interface Props {
  /** Known from a list, as a rule. */
  doc?: LibraryDocument
  paper: Paper
  /** The text lies below it already, and takes the finger. */
  letsThrough: boolean
}

/** Stands over the text until that is where one goes on reading. */
export const Opening = ({doc, paper, letsThrough}: Props) => (
  <Animated.View
    exiting={FadeOut.duration(160)}
    testID="bookOpening"
    style={[
      a.absolute,
      a.inset_0,
      a.overflow_hidden,
      {backgroundColor: paper.bg, paddingTop: HEAD_HEIGHT},
      letsThrough && a.pointer_events_none,
    ]}
  >
    {doc ? <TitlePage doc={doc} paper={paper} /> : <View style={{height: UNKNOWN}} />}
    <Lines color={paper.line} />
  </Animated.View>
)

/** As high as most title pages. */
const UNKNOWN = 380

/** In parts of the width: two paragraphs. */
const WIDTHS = [1, 0.94, 0.98, 0.62, 0, 1, 0.91, 0.97, 0.95, 0.4] as const

function Lines({color}: {color: string}) {
  const {alignStart} = useReading()
  const pulse = usePulse(true)
  const opacity = useAnimatedStyle(() => ({opacity: pulseOpacity(pulse.get())}))
  return (
    <Animated.View style={[alignStart, {gap: 16, paddingHorizontal: MARGIN}, opacity]}>
      {WIDTHS.map((width, at) => (
        <View
          key={at}
          style={{width: `${width * 100}%`, height: 13, borderRadius: 6, backgroundColor: color}}
        />
      ))}
    </Animated.View>
  )
}
