/*
 * Runs the host's side of a live table, from the waiting room through the game to the next deal.
 * HostSig holds the game and the guest's did. It publishes the seats through onSeats, whose
 * callbacks give seat 1 to somebody or deal. Until there is a game it shows Waiting; after that
 * Running plays it on LiveMound and reports the end back, which changes the published phase.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {useReading} from '@/components/kit/reading'
import type {LiveSeats} from '@/lib/games/live-table/seats'
import {myFace} from '@/lib/voz/screen/face'
import {PROMPT_H} from '@/lib/voz/stage/measures'
import {useAppState} from '@/platform/app-state'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {dealLive, type Sitting} from '@/state/voz/hosted/deal'
import {type HostedSigGame, keptGame} from '@/state/voz/hosted/game'
import {type HostedLine, liveLine} from '@/state/voz/hosted/line'
import {useHostedGame} from '@/state/voz/hosted/useHostedGame'
import {lobbyWord} from '@/state/voz/hosted/wire'
import {useSigSettings} from '@/state/voz/settings'
import {Offer} from '../kit/Offer'
import {useLiveStage} from '../stage/useStage'
import {LiveMound} from './LiveMound'
import type {LiveTable} from './LiveSig'
import {TWO_SEATS, Waiting} from './Waiting'

interface Props extends LiveTable {
  hostName: string
  onSeats: (seats: LiveSeats) => void
}

/** The host plays in front of everybody, with a guest or with the house. */
export function HostSig({hostName, onSeats, ...table}: Props) {
  const {session, box, scene} = table
  const {t} = useLingui()
  const {rtl: arabic} = useReading()
  const haptics = useHaptics()
  const {pieces} = useSigSettings()
  const {currentAccount} = useSession()
  const me = currentAccount?.did
  const own = useCurrentAccountProfile()
  const line = liveLine(session, me)
  const {isUp, send} = line
  const {streamId} = session
  // Picks up the game kept for this stream, if there is one, so a remount does not fall back to
  // the waiting room.
  const [game, setGame] = useState<HostedSigGame | null>(() => keptGame(streamId))
  const [isOver, setOver] = useState(false)
  // The guest of a kept game comes back from its dids, or else from the held seat.
  const [guestDid, setGuest] = useState(() => game?.dids[1] ?? game?.held[1] ?? undefined)
  const {data: profile} = useProfileQuery({did: guestDid})
  const player = t`A player`
  const guest: Sitting | null = guestDid
    ? (myFace({...profile, did: guestDid}) ?? {did: guestDid, name: player, avatar: null})
    : null

  // Serves the first deal and each one after it. The guest is read at this moment, so a guest
  // named during a game sits down only with the next deal.
  const deal = () => {
    if (!me) return
    haptics('Medium')
    const host = {did: me, name: hostName, avatar: own?.avatar ?? null}
    setGame(dealLive(host, guest, {arabic, player}))
    setOver(false)
  }

  const isWaiting = isUp && !game
  // As an effect event it reads the latest pieces without being a trigger. The word goes out when
  // waiting begins, and again if the line drops and comes back before the deal.
  const tell = useEffectEvent(() => send(lobbyWord({house: [0, 0], pieces})))
  useEffect(() => {
    if (isWaiting) tell()
  }, [isWaiting])

  const phase: LiveSeats['phase'] = !game ? 'waiting' : isOver ? 'over' : 'playing'
  const holder = guest && (guest.name || player)
  const publish = useEffectEvent(() =>
    onSeats({
      game: 'sig',
      places: [
        {
          seat: 0,
          name: t({message: 'Your place', context: 'A seat at a table'}),
          holder: null,
          yours: true,
        },
        {seat: 1, name: t`Across from you`, holder, yours: false},
      ],
      // Seat 0 is the host's own and cannot be given away.
      give: (seat, did) => seat === 1 && setGuest(did),
      deal,
      phase,
      nextGame: true,
    }),
  )
  // Who sits down is told anew, too: a press deals to those of whom the sheet knows.
  const seats = [phase, holder, hostName, guestDid, guest?.avatar, own?.avatar].join(' ')
  // The published deal closes over the host and guest of its render. Joining what matters about
  // them into one string republishes when a name or picture arrives, but not on renders that
  // change nothing here.
  useEffect(() => {
    if (seats) publish()
  }, [seats])

  // A hook, so it has to run before the early return, even though only the waiting room uses this
  // stage.
  const stage = useLiveStage(12, TWO_SEATS, box, scene)
  if (!game) {
    const host = {name: hostName, avatar: own?.avatar ?? null}
    return stage && <Waiting stage={stage} faces={[host, guest]} onStart={deal} />
  }
  return (
    <Running
      key={game.key}
      {...table}
      game={game}
      line={line}
      onOver={() => setOver(true)}
      onDeal={deal}
    />
  )
}

interface RunningProps extends LiveTable {
  game: HostedSigGame
  line: HostedLine
  onOver: () => void
  onDeal: () => void
}

/** Without a move of the guest for so long, the host may go on with the house. */
const PATIENCE_MS = 30_000

/**
 * Plays one dealt game. HostSig keys it by game.key, so a deal with a new key starts with fresh
 * state and timers.
 */
function Running({game, line, onOver, onDeal, ...table}: RunningProps) {
  const {t} = useLingui()
  const {pieces} = useSigSettings()
  const inFront = useAppState() === 'active'
  const {streamId: code} = table.session
  const match = useHostedGame({game, line, code, inFront, presence: ''})
  const {state, feed, dids, held, act, settle, houseTakes} = match
  const {turn, phase} = state
  const {seq} = feed
  // True while a seat with somebody else's did is to move. A seat without a did is not waited for.
  const isGuests = phase !== 'over' && !!dids[turn] && dids[turn] !== line.me
  // Holds the seq at which patience ran out, not a flag. If step 7 stands for 30 seconds it
  // becomes 7 and the offer shows; step 8 no longer equals it, so the offer goes at once without a
  // reset.
  const [idleAt, setIdleAt] = useState<number>()
  useEffect(() => {
    if (!isGuests) return
    const timer = setTimeout(setIdleAt, PATIENCE_MS, seq)
    return () => clearTimeout(timer)
  }, [isGuests, seq])
  // In match the later entries win: the running feed, dids and held replace those the game was
  // dealt with.
  return (
    <LiveMound
      {...table}
      me={line.me}
      match={{...game, ...feed, state, dids, held, pieces}}
      isReady
      onAct={act}
      onSettled={() => {
        settle()
        // The end is reported on settling and not as soon as the state says so, so the seats do
        // not read 'over' before the board has settled.
        if (phase === 'over') onOver()
      }}
      again={t`Play again`}
      onGoOn={onDeal}
    >
      {({prompt}) =>
        isGuests &&
        idleAt === seq && (
          <Offer
            top={prompt + PROMPT_H}
            testID="sigHouseTakes"
            label={t`Let the house play`}
            hint={t`They get the seat back when they return`}
            onPress={() => houseTakes([turn])}
          />
        )
      }
    </LiveMound>
  )
}
