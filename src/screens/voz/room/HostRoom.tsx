import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {useReading} from '@/components/kit/reading'
import {showNotice} from '@/components/NoticeSheet'
import {type GameRoom, presenceOf} from '@/lib/games/api/rooms'
import {peopleIn} from '@/lib/voz/hosted/people'
import {canDeal, fitHouse, type HouseCounts, presentSides, splitSides} from '@/lib/voz/hosted/sides'
import {myFace} from '@/lib/voz/screen/face'
import {keepRoomMatch} from '@/state/games/rooms/kept'
import type {GameRoomHook} from '@/state/games/rooms/useGameRoom'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {dealRoom} from '@/state/voz/hosted/deal'
import {forgetRoom} from '@/state/voz/hosted/forget-room'
import {type HostedSigGame, keptGame} from '@/state/voz/hosted/game'
import {roomLine} from '@/state/voz/hosted/line'
import {useAsked} from '@/state/voz/hosted/useAsked'
import {useSeats} from '@/state/voz/hosted/useSeats'
import {lobbyWord} from '@/state/voz/hosted/wire'
import {useSigSettings} from '@/state/voz/settings'
import {HostMound} from './HostMound'
import {RoomFrame} from './RoomFrame'
import {RoomLobby} from './RoomLobby'
import type {RoomTalk} from './useRoomTalk'

interface Props {
  hook: GameRoomHook
  room: GameRoom
  talk: RoomTalk
}

/** The room on the phone of who opened it. It gives the seats, deals, and runs the match. */
export function HostRoom({hook, room, talk}: Props) {
  const {t} = useLingui()
  const {rtl: arabic} = useReading()
  const haptics = useHaptics()
  const {currentAccount} = useSession()
  const profile = useCurrentAccountProfile()
  const {pieces} = useSigSettings()
  const line = roomLine(hook)
  const {isUp, send} = line
  const [game, setGame] = useState<HostedSigGame | null>(() => keptGame(room.code))

  const people = peopleIn(room)
  const sides = splitSides(people)
  const present = presentSides(sides)
  const sit = useSeats(people, line, hook.setTeam)
  /** Until the host has said otherwise, the house only fills a side where nobody sits. */
  const [chosen, setChosen] = useState<HouseCounts | null>(null)
  const wanted: HouseCounts = chosen ?? [+!present[0].length, +!present[1].length]
  const house = fitHouse(wanted, sides)
  const mayDeal = canDeal(present, house)

  const asked = useAsked(line)
  const presence = `${presenceOf(room)} ${asked}`
  const isWaiting = isUp && !game
  const tell = useEffectEvent(() => send(lobbyWord({house, pieces})))
  const news = `${presence} ${house} ${pieces}`
  useEffect(() => {
    if (isWaiting && news) tell()
  }, [isWaiting, news])

  const deal = () => {
    if (!mayDeal || !currentAccount) return
    haptics('Medium')
    const own = myFace({...currentAccount, ...profile, avatar: profile?.avatar ?? null})
    const me = own ?? {did: currentAccount.did, name: currentAccount.handle, avatar: null}
    setGame(dealRoom(present, house, me, {arabic, player: t`A player`}))
  }
  const dealAnew = async () => {
    const answer = await showNotice({
      title: t`Start again?`,
      body: t`The match ends for everybody, and the next one begins.`,
      actions: [
        {key: 'stay', label: t`Play on`, tone: 'strong'},
        {key: 'new', label: t`Start again`},
      ],
    })
    if (answer !== 'new') return
    if (mayDeal) return deal()
    // Somebody has gone, and one side is empty: the places are given anew.
    keepRoomMatch(room.code, null)
    setGame(null)
  }

  const question = {
    title: t`Close the room?`,
    body: t`It runs on your phone: without you, it ends for everybody.`,
    leave: t`Close`,
  }
  const isAlone = room.people.length < 2
  const forget = () => {
    keepRoomMatch(room.code, null)
    forgetRoom()
  }
  if (!game) {
    return (
      <RoomFrame hook={hook} talk={talk} question={isAlone ? null : question} onLeave={forget}>
        <RoomLobby
          hook={hook}
          room={room}
          talk={talk}
          house={house}
          pieces={pieces}
          onSit={side => hook.me && sit(hook.me, side)}
          onHouse={(side, by) => {
            const next: HouseCounts = [...house]
            next[side] += by
            setChosen(next)
          }}
          onStart={mayDeal ? deal : undefined}
        />
      </RoomFrame>
    )
  }
  return (
    <HostMound
      key={game.key}
      hook={hook}
      room={room}
      talk={talk}
      game={game}
      line={line}
      presence={presence}
      question={question}
      onGoOn={() => setGame(null)}
      onLeave={forget}
      onNewGame={() => void dealAnew()}
    />
  )
}
