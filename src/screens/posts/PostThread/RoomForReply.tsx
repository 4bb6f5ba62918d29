import type {RefObject} from 'react'
import {View} from 'react-native'
import type {ListRef} from '@/components/List/List'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import type {ThreadListItem} from '@/state/posts/queries/thread/types'
import {REPLY_BAR_HEIGHT} from './reply/ReplyBar'

/** The bar while a reply of one line is written: the field, and whom it answers. */
const WRITING_HEIGHT = REPLY_BAR_HEIGHT + 28

interface Props {
  list: RefObject<ListRef<ThreadListItem> | null>
  /** The reply that is answered; the main post stays where the reader has it. */
  answered: string
}

/**
 * Ends the list while a reply is written: the keyboard lies over the thread, and what is answered moves up
 * from behind it.
 */
export function RoomForReply({list, answered}: Props) {
  const covered = useKeyboardRoom() + WRITING_HEIGHT
  const uncover = () => {
    const {current} = list
    const index = current?.props.data?.findIndex(({key}) => key === answered) ?? -1
    const item = current?.props.data?.[index]
    const place = current?.getLayout(index)
    if (!place || !item || !('depth' in item) || item.depth <= 0) return
    const offset = place.y + place.height - (current!.getWindowSize().height - covered)
    if (offset > current!.getAbsoluteLastScrollOffset()) {
      current!.scrollToOffset({offset, animated: true})
    }
  }
  return <View style={{height: covered}} onLayout={uncover} />
}
