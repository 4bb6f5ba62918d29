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
export const ThreadList = <Entry extends {role: string}>({place, ...list}: Props<Entry>) => (
  <View ref={place.frame} style={a.flex_1}>
    <RevealContext value={place.reveal}>
      <ScrollProvider onScroll={place.onScroll} onBeginDrag={place.onBeginDrag}>
        <List
          {...list}
          ref={place.list}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="interactive"
          onLayout={event => place.onFrame(event.nativeEvent.layout.height)}
          onContentSizeChange={place.onContentSizeChange}
        />
      </ScrollProvider>
    </RevealContext>
    <View pointerEvents="box-none" style={[a.absolute, a.left_0, a.right_0, a.bottom_0]}>
      <ToTheEnd isShown={place.isFar} hasNew={false} onPress={place.toEnd} />
    </View>
  </View>
)
