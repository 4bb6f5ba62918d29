import type {ComponentProps, Ref} from 'react'
import type {ScrollViewInstance} from 'react-native'
import type Animated from 'react-native-reanimated'
import {useAnimatedScrollHandler} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useScrollBody} from './scroll'

type Props = Omit<ComponentProps<typeof Animated.ScrollView>, 'ref' | 'onScroll'> & {
  ref?: Ref<ScrollViewInstance>
  /** The end is less than a height away. Called once for each length of the content. */
  onEndReached?: () => void
}

/** The plain body of a dialog, a sheet or an island. Long lists take `ListBody`. */
export function ScrollBody({onEndReached, ...rest}: Props) {
  const {ScrollView, onBodyScroll} = useScrollBody()
  const near = () => onEndReached?.()
  const onScroll = useAnimatedScrollHandler<{asked: number}>({
    onScroll: (event, context) => {
      onBodyScroll(event, context)
      const {contentOffset, contentSize, layoutMeasurement} = event
      const left = contentSize.height - contentOffset.y - layoutMeasurement.height
      if (left > layoutMeasurement.height || context.asked === contentSize.height) return
      context.asked = contentSize.height
      scheduleOnRN(near)
    },
  })
  return (
    <ScrollView
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      {...rest}
      onScroll={onScroll as never}
    />
  )
}
