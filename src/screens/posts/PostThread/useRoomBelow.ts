import {type RefObject, useRef, useState} from 'react'
import {type LayoutChangeEvent, useWindowDimensions} from 'react-native'
import type {ListRef} from '@/components/List/List'
import type {ThreadListItem} from '@/state/posts/queries/thread/types'

interface Options {
  list: RefObject<ListRef<ThreadListItem> | null>
  anchorAt: number
  /** Something stands, or will stand, above the anchor. */
  isNeeded: boolean
}

/**
 * The least height of what ends the list, so that its anchor can stand at the top of the screen however
 * little follows it.
 */
export function useRoomBelow({list, anchorAt, isNeeded}: Options) {
  const window = useWindowDimensions()
  const viewport = useRef(0)
  const [measured, setMeasured] = useState<number>()
  const height = isNeeded ? (measured ?? window.height) : 0
  return {
    height,
    onLayout({nativeEvent}: LayoutChangeEvent) {
      viewport.current = nativeEvent.layout.height
    },
    onContentSizeChange() {
      if (!isNeeded || anchorAt <= 0 || !viewport.current) return
      const data = list.current?.props.data ?? []
      const anchor = list.current?.getLayout(anchorAt)
      const last = list.current?.getLayout(data.length - 1)
      if (!anchor || !last) return
      const rows = last.y + last.height - anchor.y
      setMeasured(Math.max(0, Math.round(viewport.current - rows)))
    },
  }
}
