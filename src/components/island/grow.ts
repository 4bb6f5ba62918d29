import {useContext} from 'react'
import {IslandContext} from './context'

const nothing = () => {}

/** In an island that can fill the screen, makes it do so. Null elsewhere. */
export function useIslandWhole(): {expand: () => void} | null {
  const expand = useContext(IslandContext)?.expandWhole
  return expand ? {expand} : null
}

/** The second height of the island around. */
export function useIslandExpand(): {expanded: boolean; expand: () => void} {
  const {expanded = false, expand = nothing} = useContext(IslandContext) ?? {}
  return {expanded, expand}
}
