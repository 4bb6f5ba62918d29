import {useContext} from 'react'
import {useAnimatedStyle} from 'react-native-reanimated'
import {IslandContext, NO_GROW} from './context'

const nothing = () => {}

/** In an island that can fill the screen, makes it do so. Null elsewhere. */
export function useIslandWhole(): {expand: () => void} | null {
  const expand = useContext(IslandContext)?.expandWhole
  return expand ? {expand} : null
}

/** How far the island around fills the screen, from 0 to 1. */
export const useIslandFull = () => useContext(IslandContext)?.full ?? NO_GROW

/** The second height of the island around. */
export function useIslandExpand(): {expanded: boolean; expand: () => void} {
  const {expanded = false, expand = nothing} = useContext(IslandContext) ?? {}
  return {expanded, expand}
}

/** Keeps what stands at the foot of an island's content at the island's lower edge. */
export function useIslandFoot() {
  const {below = NO_GROW} = useContext(IslandContext) ?? {}
  return useAnimatedStyle(() => ({transform: [{translateY: -below.get()}]}))
}
