import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {attempt} from '@/base/attempt'
import {useReading} from '@/components/kit/reading'
import * as Toast from '@/components/Toast'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import {shareUrl} from '@/lib/links/share'
import {type LiveGame, liveGameOf} from '@/lib/live/api/streaming/streams'
import {liveLink} from '@/lib/live/link'
import {useAppState} from '@/platform/app-state'
import {isOnAir} from '@/state/live/active'
import {createHeartCounter, createHearts} from '@/state/live/hearts'
import {forgetLive, useOwnRing} from '@/state/live/live-now'
import {
  useStreamQuery,
  useUpdateStreamMutation,
  useViewerCountQuery,
} from '@/state/live/queries/streams'
import {useRoomSound} from '@/state/live/room-sound'
import {useBattle} from '@/state/live/useBattle'
import {useRoomLines} from '@/state/live/useRoomLines'
import {useShutOut} from '@/state/live/useShutOut'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useBackButton} from '@/state/shell/layers'
import {shareSheetOpens} from '@/state/under-sheet'
import type {RoomPiece} from './room'
import {useExit} from './useExit'
import {usePicture} from './usePicture'
import {useRoomEvents} from './useRoomEvents'
import {useRoomPhone} from './useRoomPhone'
import {useRoomSheet} from './useRoomSheet'

interface Options extends RoomPiece {
  isInFront: boolean
  onDone: () => void
}

/** All that the room knows and does; what is drawn of it stands in the views. */
export function useRoom({session, isHost, isInFront, onDone}: Options) {
  const {phase, streamId, roomId, hostDid, title = ''} = session
  const {t} = useLingui()
  const isLive = phase === 'live'
  const [wasLive, setWasLive] = useState(false)
  if (isLive && !wasLive) setWasLive(true)
  useRoomPhone(phase === 'starting' || isLive, isInFront)
  useOwnRing(streamId, isHost && isLive)
  const queryClient = useQueryClient()
  useEffect(() => {
    if (phase === 'ended' && streamId) forgetLive(queryClient, streamId)
  }, [phase, streamId, queryClient])

  const isHostThere = session.remote.some(({peerId}) => peerId === hostDid)
  const {data: host} = useProfileQuery({did: hostDid})
  const {data: record} = useStreamQuery(isLive ? streamId : undefined)
  const {mutateAsync: updateStream} = useUpdateStreamMutation()
  const viewers = useMostViewers(streamId, isLive)
  const chat = useRoomLines(streamId, isLive)
  useShutOut(streamId, isHost && isLive, chat.all)
  const [chatSwitch, setChatSwitch] = useState<boolean>()

  const [hearts] = useState(createHearts)
  const [counter] = useState(() => createHeartCounter(hearts))
  const events = useRoomEvents({
    session,
    isHost,
    onChatOpen: setChatSwitch,
    onReaction: counter.hear,
  })
  const {inLine} = useReading()
  const duo = useBattle({session, isHost, inLine})
  // In a pocket, who only watches hears nothing: the library can have left the phone's audio on.
  const isInPocket = useAppState() === 'background'
  const sound = useRoomSound(session, isLive && (isHost || session.onMic || !isInPocket))

  const [person, setPerson] = useState<string>()
  const sheets = useRoomSheet()
  const [seats, setSeats] = useState<LiveSeats>()
  const exit = useExit({session, isHost, onDone})
  // Back from the own live is back to the app: it goes on.
  useBackButton(() => void exit(), isInFront && !(isHost && isOnAir(session)))

  const game = liveGameOf((record?.stream ?? session).battle)
  const hadPicture = record?.stream?.type === 'video'
  // What failed on a bad line is tried again once it is back.
  const picture = hadPicture && !session.isReconnecting ? 'open' : undefined
  const openPicture = usePicture(
    session,
    isHost && isLive ? (game ? 'closed' : picture) : undefined,
  )
  return {
    session,
    isHost,
    isLive,
    wasLive,
    host,
    viewers,
    chat,
    hearts,
    duo,
    sound,
    exit,
    person,
    setPerson,
    ...sheets,
    seats: seats?.game === game ? seats : undefined,
    setSeats,
    ...events,
    /** This phone or the host's has lost the line: what was seen last stands still. */
    isAway: session.isReconnecting || (!isHost && !isHostThere),
    isOver: phase === 'ended' || phase === 'error' || events.isRemoved,
    game,
    openPicture,
    isChatOpen: chatSwitch ?? record?.stream?.chatEnabled ?? true,
    changeChat(chatEnabled: boolean) {
      setChatSwitch(chatEnabled)
      if (!streamId) return
      updateStream({streamId, input: {chatEnabled}}).catch(() => setChatSwitch(!chatEnabled))
    },
    /** The table takes the picture's place: a game is played by voice alone. */
    async play(wanted: LiveGame) {
      if (!streamId) return
      try {
        await updateStream({streamId, input: {battle: {kind: wanted}}})
        session.closeCamera()
      } catch (error) {
        Toast.showError(error, t`The game did not start. Try again.`)
      }
    },
    async endGame() {
      if (!streamId) return
      await attempt(() => updateStream({streamId, input: {battle: null}}), Toast.showError)
    },
    heart() {
      if (isLive && streamId) counter.tap(streamId)
    },
    share() {
      if (!streamId) return
      shareSheetOpens()
      void shareUrl(liveLink(streamId, roomId, hostDid), title)
    },
  }
}

export type Room = ReturnType<typeof useRoom>

/** The end tells how many there were at its best. */
function useMostViewers(streamId: string | undefined, isLive: boolean) {
  const {data: viewers = 0} = useViewerCountQuery(streamId, isLive)
  const [most, setMost] = useState(0)
  if (viewers > most) setMost(viewers)
  return isLive ? viewers : most
}
