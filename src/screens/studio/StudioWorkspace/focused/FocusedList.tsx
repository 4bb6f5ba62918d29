/*
 * Draws records as a list in which at most one row is unfolded, and holds the key of that row
 * together with the store of what is typed in it. The config turns an item into a summary, its
 * actions and the content to unfold, and each row gets these with its own way to toggle. Through
 * two contexts the content is handed the typed values and a function that scrolls it into sight.
 */
import {type ReactElement, useContext, useRef, useState} from 'react'
import {type ScrollViewProps, useWindowDimensions} from 'react-native'
import {createStore, type Store} from '@/base/store'
import {RevealContext} from '@/components/assistant/cards/reveal'
import {List, type ListRef} from '@/components/List/List'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import type {FocusedConfig} from './config'
import {FocusedListItem} from './FocusedListItem'
import {type FormValues, TypedInRow} from './InlineForm'
import {EndRoom} from './room'
import {rowKey} from './row-key'
import {useRowWords} from './useRowWords'

const ABOVE = 4
const BELOW = 20

/** The field of an open row stays in sight. */
const Scroller = (props: ScrollViewProps) => (
  <KeyboardAwareScrollView keyboardShouldPersistTaps="handled" bottomOffset={80} {...props} />
)

interface Props {
  items: readonly unknown[]
  config: FocusedConfig
  keyExtractor?: (item: unknown, index: number) => string
  /** Scrolls with the rows. */
  top?: ReactElement
}

/** The records of a view, of which one at a time unfolds. */
export function FocusedList({items, config, keyExtractor = rowKey, top}: Props) {
  const {summary, actions, detail} = config
  const words = useRowWords()
  const room = useContext(EndRoom)
  const {height: windowHeight} = useWindowDimensions()
  // It holds the key and not the index, so the same record stays open when items move, and unfolds
  // again with its words if it leaves and comes back. Every opening makes a new store, which is
  // how closing a row discards what was typed.
  const [open, setOpen] = useState<{key: string; typed: Store<FormValues>}>()
  const list = useRef<ListRef>(null)
  /** What a row unfolds to can lie below the end of the screen. */
  const reveal = (y: number, height: number) => {
    // y counts from the top of the window. With y 700, height 200, room 100 and a window of 850,
    // 150 are hidden, so a list at 400 scrolls to 550. Content that is in sight already gives 0 or
    // less and moves nothing.
    const hidden = y + height + room - windowHeight
    const offset = list.current?.getAbsoluteLastScrollOffset() ?? 0
    if (hidden > 0) list.current?.scrollToOffset({offset: offset + hidden, animated: true})
  }
  return (
    <RevealContext value={reveal}>
      <TypedInRow value={open?.typed}>
        <List
          ref={list}
          testID="focusedList"
          recycles
          data={items}
          extraData={open}
          keyExtractor={keyExtractor}
          renderScrollComponent={Scroller}
          showsVerticalScrollIndicator={false}
          ListHeaderComponent={top}
          contentContainerStyle={{paddingTop: ABOVE, paddingBottom: BELOW + room}}
          renderItem={({item, index}) => {
            const key = keyExtractor(item as never, index)
            // What ends late leaves a row alone that was opened meanwhile.
            const close = () => setOpen(now => (now?.key === key ? undefined : now))
            const isExpanded = open?.key === key
            return (
              <FocusedListItem
                {...summary?.(item as never, words)}
                actions={actions?.(item as never, words)}
                expandedContent={detail?.(item as never, close)}
                isExpanded={isExpanded}
                onToggleExpand={() =>
                  setOpen(isExpanded ? undefined : {key, typed: createStore<FormValues>({})})
                }
              />
            )
          }}
        />
      </TypedInRow>
    </RevealContext>
  )
}
