import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useState} from 'react'
import type {Frame} from '@/lib/live/streaming/SignalingClient'
import {MODERATION_RQKEY, PINNED_RQKEY, STREAM_RQKEY} from '@/state/live/queries/keys'
import {useSession} from '@/state/session'
import type {RoomPiece} from './room'

interface Options extends RoomPiece {
  onReaction: (emoji: unknown) => void
  /** Nothing where it has to be asked for anew. */
  onChatOpen: (isOpen: boolean | undefined) => void
}

/** What happens in the room besides sound and picture. Of others nothing is kept here. */
export function useRoomEvents({session, isHost, onReaction, onChatOpen}: Options) {
  const queryClient = useQueryClient()
  const {currentAccount} = useSession()
  const [isMuted, setIsMuted] = useState(false)
  const [isRemoved, setIsRemoved] = useState(false)
  const {on, leave, phase, streamId} = session
  const isUsable = phase === 'live'

  const isMe = ({viewerDid}: Frame) => !!viewerDid && viewerDid === currentAccount?.did
  const handlers: Record<string, (frame: Frame) => void> = {
    reaction: ({emoji}) => onReaction(emoji),
    'viewer-muted': frame => isMe(frame) && setIsMuted(true),
    'viewer-unmuted': frame => isMe(frame) && setIsMuted(false),
    'viewer-blocked'(frame) {
      if (!isMe(frame) || isHost) return
      setIsRemoved(true)
      leave()
    },
    'chat-settings-changed': ({chatEnabled}) =>
      typeof chatEnabled === 'boolean' && onChatOpen(chatEnabled),
    'pinned-comment'() {
      if (streamId) void queryClient.invalidateQueries({queryKey: PINNED_RQKEY(streamId)})
    },
    'unpin-comment'() {
      if (streamId) queryClient.setQueryData(PINNED_RQKEY(streamId), null)
    },
    /** Of what was said while the line was down nothing was heard. */
    reconnected() {
      setIsMuted(false)
      onChatOpen(undefined)
      for (const key of [STREAM_RQKEY, PINNED_RQKEY, MODERATION_RQKEY]) {
        void queryClient.invalidateQueries({queryKey: key(streamId)})
      }
    },
  }
  const hear = useEffectEvent((type: string, frame: Frame) => handlers[type]?.(frame))

  useEffect(() => {
    if (!isUsable) return
    const stops = TYPES.map(type => on(type, frame => hear(type, frame)))
    return () => {
      for (const stop of stops) stop()
    }
  }, [isUsable, on])

  return {isMuted, isRemoved}
}

const TYPES = [
  'reaction',
  'viewer-muted',
  'viewer-unmuted',
  'viewer-blocked',
  'chat-settings-changed',
  'pinned-comment',
  'unpin-comment',
  'reconnected',
]
