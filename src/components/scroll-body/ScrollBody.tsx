import type {ComponentProps, Ref} from 'react'
import type {ScrollViewInstance} from 'react-native'
import type Animated from 'react-native-reanimated'
import {useAnimatedScrollHandler} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {useScrollBody} from './scroll'

type Props = Omit<ComponentProps<typeof Animated.ScrollView>, 'ref' | 'onScroll'> & {
  ref?: Ref<ScrollViewInstance>
  /** The end is less than a height away. Called once for each length of the content. */
  onEndReached?: () => void
  /** The field that is typed in stays so far above the keyboard. */
  fieldOffset?: number
}

/** The plain body of a dialog, a sheet or an island. Long lists take `ListBody`. */
export function ScrollBody({onEndReached, fieldOffset, ...rest}: Props) {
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
  const body = {
    scrollEventThrottle: 16,
    showsVerticalScrollIndicator: false,
    keyboardShouldPersistTaps: 'handled' as const,
    ...rest,
    onScroll: onScroll as never,
  }
  if (fieldOffset === undefined) return <ScrollView {...body} />
  return (
    <KeyboardAwareScrollView
      {...(body as object)}
      bottomOffset={fieldOffset}
      ScrollViewComponent={ScrollView as never}
    />
  )
}
