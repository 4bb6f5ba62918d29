import {type ReactNode, useRef} from 'react'
import {ScrollView, type ScrollViewInstance} from 'react-native'
import {atoms as a} from '@/components/theme'

/** How far above the end one may be and still follow it. */
const NEAR = 100

/** Scrolls on with a text that grows at its end, so that the line being written stays in view. */
export function GrowingScroll({children}: {children: ReactNode}) {
  const view = useRef<ScrollViewInstance>(null)
  const at = useRef({content: 0, offset: 0, height: 0})
  return (
    <ScrollView
      ref={view}
      keyboardShouldPersistTaps="always"
      keyboardDismissMode="none"
      scrollEventThrottle={32}
      style={a.flex_1}
      contentContainerStyle={[a.pt_md, {flexGrow: 1}]}
      onScroll={({nativeEvent}) => {
        at.current.offset = Math.floor(nativeEvent.contentOffset.y)
      }}
      onLayout={({nativeEvent}) => {
        at.current.height = Math.floor(nativeEvent.layout.height)
      }}
      onContentSizeChange={(_, size) => {
        const {content, offset, height} = at.current
        const grown = Math.floor(size)
        at.current.content = grown
        if (grown > content && content > 0 && content - offset - NEAR <= height) {
          view.current?.scrollToEnd({animated: true})
        }
      }}
    >
      {children}
    </ScrollView>
  )
}
