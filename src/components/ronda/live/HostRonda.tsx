/*
 * Runs the match on the host's phone and shows it there. One `RondaHost` lives as long as the
 * component: effects feed it the connection, the messages and the names, and its store says who
 * sits across and which game is on. Without a game the waiting cloth is shown, otherwise the
 * running table. The parent learns about the seats through `onSeats`, and gets back through it the
 * means to give the place away or to deal.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {useStore} from '@/base/store'
import {callOf} from '@/components/live/Speaker'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import {isOnStage} from '@/lib/live/api/streaming/guests'
import type {RondaTable} from '@/lib/ronda/match/local'
import {viewFor} from '@/lib/ronda/view'
import {notePlay} from '@/state/games/stats'
import {useStreamGuestsQuery} from '@/state/live/queries/guests'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {RondaHost} from '@/state/ronda/live/host'
import {Table} from '../Table'
import type {RondaLine} from './LiveRonda'
import {Waiting} from './Waiting'

interface Props {
  line: RondaLine
  hostName: string
  onSeats: (seats: LiveSeats) => void
}

/** The host plays in front of everybody, with a guest or with the house. */
export function HostRonda({line, hostName, onSeats}: Props) {
  const {t} = useLingui()
  const own = useCurrentAccountProfile()
  // Built once from the first `line`. Later changes of the line reach it only through the effects
  // below.
  const [host] = useState(() => new RondaHost(line))
  const {seat, game} = useStore(host.store)
  const guestDid = seat.state === 'free' ? undefined : seat.did
  const {data: profile} = useProfileQuery({did: guestDid})
  const isHeld = seat.state === 'held'
  const house = t`The house`
  const guestName = callOf(profile) || t`A player`
  const avatar = own?.avatar ?? null
  // Until the place is held, the house plays on that side. Somebody to whom it is merely offered
  // already counts as `holder` in the published seats, but not yet in the names and faces of the
  // table.
  const guestAvatar = isHeld ? (profile?.avatar ?? null) : null
  const across = isHeld ? guestName : house

  const {onGame, sendGame, sendGameTo, isReconnecting, hostDid = null} = line
  // During a reconnect the host keeps the functions it had. As `isReconnecting` is a dependency,
  // it gets the current ones once the line is back.
  useEffect(() => {
    if (!isReconnecting) host.use({sendGame, sendGameTo})
  }, [host, sendGame, sendGameTo, isReconnecting])
  useEffect(() => () => host.stop(), [host])
  // A message without a sender is dropped, since the host has to know whom it heard.
  useEffect(
    () => onGame(({payload, fromDid}) => fromDid && host.hear(payload, fromDid)),
    [onGame, host],
  )
  useEffect(() => {
    host.know({hostDid, names: [hostName, across], avatars: [avatar, guestAvatar]})
  }, [host, hostName, across, hostDid, avatar, guestAvatar])

  // Holds the key of the game that ended, not a flag, so a new game with another key counts as
  // playing without any reset.
  const [overKey, setOver] = useState<string>()
  const phase = !game ? 'waiting' : overKey === game.key ? 'over' : 'playing'
  useOffers(host, line.streamId, seat.state === 'free' && phase !== 'playing')
  const holder = guestDid ? guestName : null
  // Reads the values of the latest render, so the effect below can depend on `told` alone and not
  // publish at every render.
  const publish = useEffectEvent(() =>
    onSeats({
      game: 'ronda',
      phase,
      nextGame: false,
      anytime: true,
      places: [
        {
          seat: 0,
          name: t({message: 'Your place', context: 'A seat at a table'}),
          holder: null,
          yours: true,
        },
        {seat: 1, name: t`Across from you`, holder, yours: false},
      ],
      // Place 0 is the host's own and can't be given.
      give: (place, did) => place === 1 && host.offer(did),
      deal: () => host.deal(),
    }),
  )
  const told = `${phase} ${holder}`
  useEffect(() => {
    if (told) publish()
  }, [told])

  if (!game) {
    const guest = isHeld ? {name: guestName, avatar: guestAvatar} : null
    const faces = [{name: hostName, avatar}, guest] as const
    return <Waiting faces={faces} onStart={() => host.deal()} />
  }
  // The key mounts `Running` anew for each game, so nothing of the last match is carried over.
  return (
    <Running
      key={game.key}
      table={game.table}
      names={[hostName, across]}
      faces={[avatar, guestAvatar]}
      onAgain={() => host.deal()}
      onOver={() => setOver(game.key)}
    />
  )
}

/** Who is let speak before a match has come to play: each is offered the free place once. */
function useOffers(host: RondaHost, streamId: string | undefined, isFree: boolean) {
  const {data: guests} = useStreamGuestsQuery(streamId)
  const asked = useRef<string[]>([])
  useEffect(() => {
    if (!guests) return
    const onStage = guests.filter(isOnStage).map(({guestDid}) => guestDid)
    // Whoever leaves the stage is forgotten, and can be asked again on coming back.
    asked.current = asked.current.filter(did => onStage.includes(did))
    // One person per run: with two on stage, the second is asked only when the effect runs again,
    // after the guests or `isFree` have changed.
    const next = isFree && onStage.find(did => !asked.current.includes(did))
    if (!next) return
    asked.current.push(next)
    host.offer(next)
  }, [guests, isFree, host])
}

interface RunningProps {
  table: RondaTable
  names: readonly string[]
  faces: readonly (string | null)[]
  onAgain: () => void
  onOver: () => void
}

function Running({table, names, faces, onAgain, onOver}: RunningProps) {
  const {state, events, thinking} = useStore(table.store)
  const isOver = state.phase === 'matchOver'
  const end = useEffectEvent(() => {
    notePlay('ronda')
    onOver()
  })
  // Depends on the flag only, so further updates of a finished match don't count it a second time.
  useEffect(() => {
    if (isOver) end()
  }, [isOver])
  const {play, next} = table
  return (
    <Table
      driver={{view: viewFor(state, 0), events, thinking, play, next}}
      names={names}
      faces={faces}
      onAgain={onAgain}
      myAvatar={faces[0]}
    />
  )
}
