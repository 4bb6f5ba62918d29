import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import type {RoomLine} from '@/state/live/lines'
import {usePinnedCommentQuery, useUnpinCommentMutation} from '@/state/live/queries/chat'
import {MODERATION_RQKEY} from '@/state/live/queries/keys'
import {useIsLeading} from '@/state/live/useIsLeading'
import type {RoomLines} from '@/state/live/useRoomLines'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import type {RoomPiece} from '../room'
import {HeardLines} from './HeardLines'
import {LineSheet} from './LineSheet'
import {LiveChat} from './LiveChat'

interface Props extends RoomPiece {
  chat: RoomLines
  height: number
  width: number
  onPerson: (did: string) => void
}

/** What the pinned line takes of the room that the chat has, and what is left in any case. */
const PINNED = 58
const LEAST = 60

/** The lines over the picture, with the pinned one, and what can be done with a line. */
export function RoomChat({session, isHost, chat, height, width, onPerson}: Props) {
  const {streamId = '', hostDid, isMinimized} = session
  const haptic = useHaptics()
  const did = useSession().currentAccount?.did
  const isLeading = useIsLeading(streamId, isHost)
  const {data: pinned} = usePinnedCommentQuery(streamId)
  const unpin = useUnpin(streamId)
  const [held, setHeld] = useState<RoomLine>()
  const [isOpen, setOpen] = useState(false)
  useWhoIsSilent(session)
  return (
    <>
      <LiveChat
        width={width}
        pinned={pinned}
        hostDid={hostDid}
        isOwnRoom={isHost}
        onPerson={onPerson}
        height={pinned ? Math.max(LEAST, height - PINNED) : height}
        lines={chat.lines}
        onRetry={chat.retry}
        onHold={line => {
          // A gift is given: there is nothing to copy, to pin or to take back.
          if (line.kind !== 'chat') return
          haptic('Medium')
          setHeld(line)
          setOpen(true)
        }}
        onPinned={isLeading ? unpin : undefined}
      />
      {/* Over the host's voice, viewers hear what the host writes. */}
      <HeardLines
        lines={chat.lines}
        isOwnRoom={isHost}
        of={isHost ? undefined : hostDid}
        isAway={isMinimized}
      />
      <LineSheet
        streamId={streamId}
        isHost={isHost}
        line={held}
        open={isOpen}
        isOwn={held?.did === did}
        onDropped={chat.drop}
        onClose={() => setOpen(false)}
      />
    </>
  )
}

function useUnpin(streamId: string) {
  const {t} = useLingui()
  const {mutateAsync} = useUnpinCommentMutation()
  return async () => {
    const answer = await showNotice({
      title: t`Unpin this comment?`,
      actions: [
        {key: 'unpin', label: t`Unpin`, tone: 'strong'},
        {key: 'keep', label: t({message: 'Keep it', context: 'of a comment'})},
      ],
    })
    if (answer === 'unpin') await mutateAsync({streamId}).catch(Toast.showError)
  }
}

/** Lines of those who may not write any more leave the phones of all. */
function useWhoIsSilent({on, streamId}: RoomPiece['session']) {
  const queryClient = useQueryClient()
  useEffect(() => {
    const look = () => void queryClient.invalidateQueries({queryKey: MODERATION_RQKEY(streamId)})
    const stops = ['viewer-muted', 'viewer-unmuted', 'viewer-blocked'].map(type => on(type, look))
    return () => {
      for (const stop of stops) stop()
    }
  }, [queryClient, on, streamId])
}
