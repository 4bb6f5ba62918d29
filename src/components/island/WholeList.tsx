import {type ReactNode, type Ref, useContext} from 'react'
import type {ScrollViewInstance, ViewStyle} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {ListBody, type ListBodyProps} from '@/components/scroll-body/ListBody'
import {ScrollBody} from '@/components/scroll-body/ScrollBody'
import {IslandContext} from './context'

interface Props {
  ref?: Ref<ScrollViewInstance>
  /** Its number among the island's lists. Nobody asks for it: each knows its own place. */
  index?: number
  contentContainerStyle?: ViewStyle
  onEndReached?: () => void
  /** The field that is typed in stays so far above the keyboard. */
  fieldOffset?: number
  children?: ReactNode
}

/** The scrolling list of an island's page. The island moves with the finger once the list is at its top. */
export function IslandWholeList({index: _index, children, ...rest}: Props) {
  return (
    <ScrollBody {...rest}>
      {children}
      <ListEnd />
    </ScrollBody>
  )
}

/** The same for many rows: only those in sight are drawn. */
export function IslandList<Item>(props: Omit<ListBodyProps<Item>, 'ListFooterComponent'>) {
  return <ListBody {...props} ListFooterComponent={ListEnd} />
}

/** Keeps what lies below the island's edge free, so that the last row can be seen. */
function ListEnd() {
  const listEnd = useContext(IslandContext)?.listEnd
  const end = useAnimatedStyle(() => ({height: listEnd?.get() ?? 0}))
  return <Animated.View style={end} />
}
