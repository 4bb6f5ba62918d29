import {useRef, useState} from 'react'
import type {LayoutChangeEvent} from 'react-native'
import type Animated from 'react-native-reanimated'

const ROOM = 8

/**
 * At most one of the cards is unfolded. One that folds up above it would draw the pressed card out of sight:
 * so the list goes along.
 */
export function useOneOpen(ids: string[]) {
  const [openId, setOpenId] = useState<string>()
  const scrollRef = useRef<Animated.ScrollView>(null)
  const followed = useRef<string>(undefined)
  return {
    openId,
    setOpenId,
    scrollRef,
    toggle(id: string) {
      const isBelow = !!openId && ids.indexOf(openId) < ids.indexOf(id)
      followed.current = isBelow ? id : undefined
      setOpenId(openId === id ? undefined : id)
    },
    onLayoutOf:
      (id: string) =>
      ({nativeEvent}: LayoutChangeEvent) => {
        if (followed.current !== id) return
        followed.current = undefined
        scrollRef.current?.scrollTo({y: nativeEvent.layout.y - ROOM, animated: false})
      },
  }
}
