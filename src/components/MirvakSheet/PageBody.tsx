import {type ComponentProps, useContext} from 'react'
import {useAnimatedScrollHandler} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useScrollBody} from '@/components/scroll-body/scroll'
import {atoms as a} from '@/components/theme'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {CardControlsContext} from './page'

type Props = ComponentProps<typeof KeyboardAwareScrollView>

/** Pulled further than this beyond its top, a page makes the card smaller. */
const SHRINK_AT = -48

/** What scrolls in a page of a sheet. It keeps the field that is typed in above the keyboard. */
export function PageBody(props: Props) {
  const {shrink} = useContext(CardControlsContext)
  const {ScrollView, onBodyScroll} = useScrollBody()
  const onScroll = useAnimatedScrollHandler({
    onScroll: (event, context) => {
      onBodyScroll(event, context)
      if (event.contentOffset.y < SHRINK_AT) scheduleOnRN(shrink)
    },
  })
  return (
    <KeyboardAwareScrollView
      style={a.flex_1}
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      keyboardShouldPersistTaps="handled"
      {...props}
      ScrollViewComponent={ScrollView as never}
      onScroll={onScroll as never}
    />
  )
}
