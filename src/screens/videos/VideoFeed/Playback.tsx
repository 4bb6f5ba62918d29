import {useEffect, useEffectEvent, useId} from 'react'
import {useStore} from '@/base/store'
import {getAudioFocusOwner, registerAudioOwner, requestAudioFocus} from '@/state/audio-focus'
import {SOUND_PREVIEW} from '@/state/sounds/preview'
import type {ActiveIndexStore} from '@/state/videos/active-index'
import {assignmentsAt, postersAround, type VideoFeedPage} from '@/state/videos/items'
import type {PlayerPool} from '@/state/videos/playback'
import {prefetchPosters} from '@/state/videos/posters'
import {
  clearVideoStrip,
  setVideoStripActions,
  setVideoStripClip,
  useVideoStrip,
} from '@/state/videos/video-strip/strip'
import {coverOf, type FeedPlace, usePlays} from './watch-state'

interface Props {
  items: readonly VideoFeedPage[]
  ordinals: ReadonlyMap<number, number>
  store: ActiveIndexStore
  pool: PlayerPool | undefined
  wish: FeedPlace['wish']
  isFocused: boolean
  /** Few pages are left. */
  onNearEnd: () => void
  /** The post in front. */
  onWatch?: (postUri: string) => void
  /** What the bar can ask of the feed, by name. */
  actions: Record<string, () => void>
}

const OWNER = 'watch'

/** The next page is loaded when so many clips are left. */
const NEXT_AT = 3

/** Gives the players their streams, and plays the one in front. It draws nothing: pages follow by themselves. */
export function Playback({items, ordinals, store, pool, wish, isFocused, ...rest}: Props) {
  const {onNearEnd, onWatch, actions} = rest
  const active = useStore(store)
  const item = items[active]
  const key = item?._reactKey
  const plays = usePlays(wish, item?.kind === 'quote' ? undefined : item)
  const strip = useVideoStrip()
  const isSilent = item?.kind === 'video' && item.video.presentation === 'gif'
  const muted = isSilent || (strip?.muted ?? false)
  const speed = strip?.speed ?? 1
  const isAnnounced = strip !== null

  // Before one plays: a muted one is not heard for an instant.
  useEffect(() => {
    for (const player of pool?.players ?? []) Object.assign(player, {muted, playbackRate: speed})
  }, [pool, muted, speed])

  useEffect(() => {
    if (!pool) return
    // The last one can be taken out of a playlist while it plays.
    if (!items.length) {
      for (const player of pool.players) player.pause()
      return
    }
    const {assignments, activeSlot} = assignmentsAt(items, ordinals, active)
    pool.sync({
      assignments,
      activeSlot: isFocused ? activeSlot : null,
      // Whether it is to sound is known once it is announced.
      suppressPlayback: !plays || !isAnnounced,
    })
  }, [pool, items, ordinals, active, isFocused, plays, isAnnounced])

  const isHeard = isFocused && plays && isAnnounced && !muted && item?.kind === 'video'
  const giveWay = useEffectEvent(() => {
    // A sound that is tried out is heard over the film, which goes on without its own.
    if (key && getAudioFocusOwner() !== SOUND_PREVIEW) wish.set({key, plays: false})
  })
  useEffect(() => {
    if (!isHeard) return
    const letGo = registerAudioOwner(OWNER, () => giveWay())
    requestAudioFocus(OWNER)
    return letGo
  }, [isHeard])

  const left = items.length - 1 - active
  const isNearEnd = items.length > 0 && left <= NEXT_AT
  const loadMore = useEffectEvent(onNearEnd)
  // A page that brought little asks for the next one.
  useEffect(() => {
    if (isNearEnd) loadMore()
  }, [isNearEnd, items.length])

  useEffect(() => prefetchPosters(postersAround(items, active)), [items, active])

  const uri = postOf(item)?.uri
  const watch = useEffectEvent((postUri: string) => onWatch?.(postUri))
  useEffect(() => {
    if (uri) watch(uri)
  }, [uri])

  // What was wanted of a clip holds as long as one stays with it.
  useEffect(() => {
    wish.set(now => (now?.key === key ? now : undefined))
  }, [wish, key])

  useStripClip(isFocused ? item : undefined, actions)
  return null
}

/** Which feed announced its clip last: another one takes only its own away. */
let announced: {by: string; owner: string} | undefined

const postOf = (item: VideoFeedPage | undefined) =>
  item?.kind === 'quote' ? undefined : item?.post

function useStripClip(item: VideoFeedPage | undefined, actions: Props['actions']) {
  const by = useId()
  // Over a quote the bar stays as it is.
  const owner = postOf(item)?.uri ?? item?._reactKey
  const hasProgress = item?.kind === 'video' && !coverOf(item)
  const hasClip = owner !== undefined
  useEffect(() => {
    if (!owner) return
    announced = {by, owner}
    setVideoStripClip({owner, hasProgress})
    setVideoStripActions(actions)
  }, [by, owner, hasProgress, actions])
  // The next clip takes the place of the one before: who reads the strip is not drawn in between.
  useEffect(() => {
    if (!hasClip) return
    return () => {
      if (announced?.by === by) clearVideoStrip(announced.owner)
    }
  }, [by, hasClip])
}
