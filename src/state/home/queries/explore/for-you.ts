import {useEffect, useState} from 'react'
import {useDiscoverGridPosts} from '@/state/feeds/queries/grids/discover'
import type {GridFeed} from '@/state/feeds/queries/grids/grid-feed'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {useTownGridPosts} from './community'
import {keptAndNew, useShown} from './shown'

const LONGEST_WAIT_MS = 1500
/** Of the posts about the town, those of a first page. */
const MOST_LOCAL = 24
/** Where one of them stands, and how far apart the later ones are. */
const PLACES = [2, 8]
const STEP = 9

const isPlace = (at: number) => {
  const beyond = at - PLACES.at(-1)!
  return PLACES.includes(at) || (beyond > 0 && beyond % STEP === 0)
}

/** Posts with some from nearby among them. `already` of the list stand above. */
export function weaveLocal<Item extends {uri: string}>(
  items: Item[],
  local: readonly Item[],
  already = 0,
): Item[] {
  if (!local.length) return items
  const known = new Set(items.map(({uri}) => uri))
  const left = local.filter(({uri}) => !known.has(uri))
  const woven: Item[] = []
  for (const item of items) {
    const next = isPlace(already + woven.length) && left.shift()
    if (next) woven.push(next)
    woven.push(item)
  }
  return woven
}

/** What was shown keeps its place; what has come since follows. */
export function weaveOn(
  shown: readonly string[],
  items: readonly FeedDisplayItem[],
  local: readonly FeedDisplayItem[],
): FeedDisplayItem[] {
  const {kept, isNew} = keptAndNew(shown, [...local, ...items])
  return [...kept, ...weaveLocal(items.filter(isNew), local.filter(isNew), kept.length)]
}

interface ForYou extends GridFeed {
  /** Nobody has anything to suggest. */
  hasNothingPicked: boolean
}

/** What was picked for the reader, with posts about their town among it. */
export function useForYouGridPosts(enabled: boolean): ForYou {
  const picked = useDiscoverGridPosts(true, enabled)
  const {town: _, ...nearby} = useTownGridPosts(enabled)
  const isPatient = useIsPatient(enabled && nearby.isLoading)
  const isLoading = picked.isLoading || (nearby.isLoading && isPatient)

  const local = nearby.items.slice(0, MOST_LOCAL)
  const {items, begin} = useShown('', shown =>
    isLoading && !shown.length ? [] : weaveOn(shown, picked.items, local),
  )

  return {
    ...picked,
    items,
    isLoading,
    hasNothingPicked:
      !picked.isLoading && !picked.isError && !picked.hasNextPage && !picked.items.length,
    async refetch() {
      const [isRead] = await Promise.all([picked.refetch(), nearby.refetch()])
      begin()
      return isRead
    },
  }
}

/** The first tiles wait for what is nearby, but not for long. */
function useIsPatient(isWaiting: boolean) {
  const [isPatient, setPatient] = useState(true)
  useEffect(() => {
    if (!isWaiting) return
    const timer = setTimeout(() => setPatient(false), LONGEST_WAIT_MS)
    return () => clearTimeout(timer)
  }, [isWaiting])
  return isPatient
}
