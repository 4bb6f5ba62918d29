import type {ReactElement, Ref} from 'react'
import type {ScrollViewProps} from 'react-native'
import type {ScrollHandler} from 'react-native-reanimated'
import {List, type ListProps, type ListRef} from '@/components/List/List'
import {ScrollProvider} from '@/components/List/ScrollProvider'
import {useScrollBody} from './scroll'

export type ListBodyProps<Item> = ListProps<Item> & {
  ref?: Ref<ListRef<Item>>
  /** A worklet that hears of its scrolling, too. */
  onBodyScroll?: ScrollHandler
  /** A worklet that hears when a finger begins to move it. */
  onBodyDrag?: ScrollHandler
}

/** The long body of a dialog, a sheet or an island: it draws the rows that are in sight. */
export function ListBody<Item>({
  onBodyScroll: also,
  onBodyDrag,
  ...rest
}: ListBodyProps<Item>): ReactElement {
  const {ScrollView, onBodyScroll} = useScrollBody()
  return (
    <ScrollProvider
      onBeginDrag={onBodyDrag}
      onScroll={(event, context) => {
        'worklet'
        onBodyScroll(event, context)
        also?.(event, context)
      }}
    >
      <List
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        renderScrollComponent={ScrollView as (props: ScrollViewProps) => ReactElement}
        {...rest}
      />
    </ScrollProvider>
  )
}
