import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Image, type ImageSourcePropType} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'
import {logger} from '@/logger'
import type {Rect} from './hover'

interface PlaceProps {
  /** How far the clone slides, and how much of that way it has made. */
  translation: SharedValue<number>
  animation: SharedValue<number>
  measurement: Rect
}

/** Lies exactly over the pressed control. */
export function ClonePlace({
  translation,
  animation,
  measurement: {x, y, width, height},
  children,
}: PlaceProps & {children?: ReactNode}) {
  const slid = useAnimatedStyle(() => ({
    transform: [{translateY: translation.get() * animation.get()}],
  }))
  return (
    <Animated.View
      style={[a.absolute, a.z_10, a.pointer_events_none, {top: y, left: x, width, height}, slid]}
    >
      {children}
    </Animated.View>
  )
}

interface Props extends PlaceProps {
  /** A still of the control. */
  image: ImageSourcePropType
  onDisplay: () => void
  label: string
}

/** The clone as a still image, for controls that can't be drawn twice. */
export function TriggerClone({image, onDisplay, label, ...place}: Props) {
  const {t} = useLingui()
  const {width, height} = place.measurement
  return (
    <ClonePlace {...place}>
      <Image
        source={image}
        accessibilityLabel={label}
        accessibilityHint={t`What the menu belongs to`}
        accessibilityIgnoresInvertColors={false}
        style={{width, height}}
        onLoad={onDisplay}
        onError={event => {
          const {error} = event.nativeEvent
          logger.error('Context menu image load error', {message: error})
          onDisplay()
        }}
      />
    </ClonePlace>
  )
}
