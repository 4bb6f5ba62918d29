import {View} from 'react-native'
import {RevealContext} from '@/components/assistant/cards/reveal'
import {List, type ListProps} from '@/components/List/List'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {atoms as a} from '@/components/theme'
import {ToTheEnd} from '@/screens/messages/list/ToTheEnd'
import type {ThreadPlace} from './useThreadPlace'

interface Props<Entry extends {role: string}> extends ListProps<Entry> {
  place: ThreadPlace<Entry>
}

/** A conversation with the assistant on a page of its own, with a way back to its end. */
export const ThreadList = <Entry extends {role: string}>({place, ...props}: Props<Entry>) => {
  const {frame, list, reveal, onScroll, onBeginDrag, onFrame, onContentSizeChange, isFar, toEnd} =
    place
  return (
    <View ref={frame} style={a.flex_1}>
      <RevealContext value={reveal}>
        <ScrollProvider onScroll={onScroll} onBeginDrag={onBeginDrag}>
          <List
            {...props}
            ref={list}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode="interactive"
            onLayout={event => onFrame(event.nativeEvent.layout.height)}
            onContentSizeChange={onContentSizeChange}
          />
        </ScrollProvider>
      </RevealContext>
      <View pointerEvents="box-none" style={[a.absolute, a.left_0, a.right_0, a.bottom_0]}>
        <ToTheEnd isShown={isFar} hasNew={false} onPress={toEnd} />
      </View>
    </View>
  )
}
