/*
 * Keeps a room up to date while it is mounted and gathers what its views need. Queries for guests
 * and viewers are written into the shared space state, while frames from the live connection drive
 * reactions, refresh moderation and tell when a talk is over. While the room is minimized, the
 * viewer count and the chat lines are told to rest.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useState} from 'react'
import * as Toast from '@/components/Toast'
import type {Frame} from '@/lib/live/streaming/SignalingClient'
import {createHeartCounter, createHearts} from '@/state/live/hearts'
import {forgetLive, useOwnRing} from '@/state/live/live-now'
import {useModerationInfoQuery} from '@/state/live/queries/chat'
import {useStreamGuestsQuery} from '@/state/live/queries/guests'
import {MODERATION_RQKEY} from '@/state/live/queries/keys'
import {useViewerCountQuery} from '@/state/live/queries/streams'
import {live} from '@/state/live/session/own'
import {useRoomLines} from '@/state/live/useRoomLines'
import {useShutOut} from '@/state/live/useShutOut'
import {useSession} from '@/state/session'
import {activeSpace, type SpaceState, withGuests} from '@/state/talks/space'

/** What goes on in the room beside its sound, for as long as one is in it. */
export function useTalk(streamId: string, {isMinimized, role, connectionState}: SpaceState) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  // Empty while no account is signed in.
  const did = useSession().currentAccount?.did ?? ''

  useOwnRing(streamId, connectionState === 'hosting')
  const {data: guests} = useStreamGuestsQuery(streamId)
  useEffect(() => {
    if (guests) activeSpace.set(state => withGuests(state, guests, did))
  }, [guests, did])
  // While there is no answer yet, the count already in the state is left alone.
  const {data: viewerCount} = useViewerCountQuery(streamId, !isMinimized)
  useEffect(() => {
    if (viewerCount !== undefined) activeSpace.set(state => ({...state, viewerCount}))
  }, [viewerCount])

  // Made once per mount, so that reactions in flight outlive a render.
  const [reactions] = useState(() => {
    const hearts = createHearts()
    return {...hearts, ...createHeartCounter(hearts)}
  })
  // What nobody saw must not rise when the room is opened again.
  useEffect(() => {
    if (isMinimized) reactions.rising.set([])
  }, [isMinimized, reactions])
  // An effect event sees the current role and isMinimized each time it runs, although the
  // subscription below is made only once.
  const hear = useEffectEvent(({type, ...frame}: Frame) => {
    if (type === 'reaction') {
      reactions.hear(frame.emoji)
      if (isMinimized) reactions.rising.set([])
      return
    }
    // Whatever is neither a reaction nor a change counts as moderation and refreshes it for
    // everybody. Only when this very account was blocked does the room also get left.
    if (type !== 'changed') {
      void queryClient.invalidateQueries({queryKey: MODERATION_RQKEY(streamId)})
      if (type !== 'viewer-blocked' || frame.viewerDid !== did) return
      Toast.show(t`You were removed from this talk`, {type: 'info'})
      return live.leave()
    }
    if (frame.what !== 'stream' || frame.status !== 'ended') return
    forgetLive(queryClient, streamId)
    Toast.show(role === 'host' ? t`Your talk is over` : t`The talk is over`, {type: 'info'})
  })
  // What onFrame returns becomes the cleanup of the effect, and so has to end the subscription.
  useEffect(() => live.words.onFrame(frame => hear(frame)), [])

  const chat = useRoomLines(streamId, !isMinimized)
  // It outlasts the window: what was read before that was put down is not new.
  const [read, setRead] = useState(0)
  useShutOut(streamId, connectionState === 'hosting', chat.all)
  const {data: moderation} = useModerationInfoQuery(streamId)
  // Until moderation is known, one counts as not muted and the chat as open.
  const isMuted = moderation?.muted.includes(did) ?? false
  return {chat, read, setRead, reactions, isMuted, isChatOpen: moderation?.chatEnabled ?? true}
}

export type Talk = ReturnType<typeof useTalk>
