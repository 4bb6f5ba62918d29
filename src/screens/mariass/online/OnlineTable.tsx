import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {useStable} from '@/base/useStable'
import {MirvakSheet} from '@/components/MirvakSheet'
import {onlineDriver, seatNames} from '@/components/mariass/online-driver'
import {PayoutLine} from '@/components/mariass/stakes/marks'
import {Table} from '@/components/mariass/Table'
import {ThrowSheet} from '@/components/mariass/throws/ThrowSheet'
import {showNotice} from '@/components/NoticeSheet'
import {InvitePage} from '@/components/people/InvitePage'
import {useFriendsInvited} from '@/components/people/useFriendsInvited'
import * as Toast from '@/components/Toast'
import {IS_GAMES_APP} from '@/env'
import {GAME_NAME} from '@/lib/games/hub'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareText} from '@/lib/links/share'
import {isFreeSeat} from '@/lib/mariass/api/tables'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {SEATS, type Seat, teamOf} from '@/lib/mariass/seats'
import {noticeText} from '@/lib/mariass/why-not'
import type {Friend} from '@/state/games/start'
import {useTableVoice} from '@/state/games/voice/voice'
import {forgetSeat, useKeptSeat} from '@/state/mariass/online/useKeptSeat'
import {useOnlineTable} from '@/state/mariass/online/useOnlineTable'
import {useStakesPaid} from '@/state/mariass/online/useStakesPaid'
import {useBackButton} from '@/state/shell/layers'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {canOpen} from '@/state/shell/routes/v1'
import {ChipsShort} from './ChipsShort'
import {LineLost} from './LineLost'
import {useThings} from './useThings'
import {WaitingRoom} from './WaitingRoom'

const SHEET_PART = 0.86
const THROW_EVERY_MS = 2000

interface Props {
  opening: TableOpening
  me: string
  avatar: string | undefined
  /** Who is asked to come as soon as the table stands. */
  friends?: readonly Friend[]
  onLeave: () => void
  onHouse: () => void
  /** Another table. */
  onAnew: (opening: TableOpening) => void
  /** There is no table of the code that was typed. Without it, the waiting room says so. */
  onWrongCode?: (code: string) => void
}

/** A table that the service runs: the room before the match, and the match. */
export function OnlineTable(props: Props) {
  const {opening, me, avatar, friends, onLeave, onHouse, onAnew, onWrongCode} = props
  const {t, i18n} = useLingui()
  const {height} = useWindowDimensions()
  const navigation = useNavigationDeduped()
  const hear = useRef<(from: string, data: unknown) => void>(() => {})
  const online = useOnlineTable({opening, onRtc: (from, data) => hear.current(from, data)})
  const {table, view, watching, ended, refused, status, speaking, heard} = online
  const [isInviting, setInviting] = useState(false)
  const [aim, setAim] = useState<Seat>()
  const threwAt = useRef(Number.NEGATIVE_INFINITY)
  const own = table?.private && table.owner === me ? table.code : undefined
  const words = t`Come and play Mariass with me`
  useFriendsInvited(friends, own ? {to: 'table', code: own} : undefined, words)
  const {things, onLanded} = useThings(heard)
  useKeptSeat(online, me)
  const hasStake = useStakesPaid(table, me)

  const voice = useTableVoice({
    me,
    send: online.rtc,
    lineUp: status === 'open' && !!table,
    micsOn: speaking,
    enabled: IS_GAMES_APP && !!table?.private && !ended,
  })
  const {take, on, setPeers} = voice
  useEffect(() => {
    hear.current = take
  }, [take])
  const here = table?.seats.flatMap(({person, connected}) =>
    person && connected ? person.did : [],
  )
  const dids = here?.join(' ') ?? ''
  useEffect(() => setPeers(dids.split(' ').filter(Boolean)), [dids, setPeers])
  const tellMic = useEffectEvent(online.mic)
  const wasOn = useRef(false)
  useEffect(() => {
    if (wasOn.current === on) return
    wasOn.current = on
    tellMic(on)
  }, [on])

  // A table at which one has sat is gone, and its code was right.
  const [wasThere, setWasThere] = useState(false)
  if (table && !wasThere) setWasThere(true)
  const isWrong = refused === 'no_table' && opening.kind === 'join' && !wasThere
  const giveBack = useEffectEvent(() => opening.kind === 'join' && onWrongCode?.(opening.code))
  useEffect(() => {
    if (isWrong) giveBack()
  }, [isWrong])

  const onFace = useStable((seat: Seat) => {
    if (performance.now() - threwAt.current >= THROW_EVERY_MS) setAim(seat)
  })
  const getUp = () => {
    const isTold = online.leave()
    if (table && isTold) forgetSeat()
  }
  const isPlaying = table?.phase === 'playing' && !watching && !ended
  const isAsking = useRef(false)
  const leave = async () => {
    if (isAsking.current) return
    if (isPlaying) {
      isAsking.current = true
      const answer = await showNotice({
        title: t`Leave the match?`,
        body: t`The house plays on for you.`,
        actions: [
          {key: 'stay', label: t`Keep playing`, tone: 'strong'},
          {key: 'leave', label: t`Leave`},
        ],
      })
      isAsking.current = false
      if (answer !== 'leave') return
    }
    getUp()
    onLeave()
  }
  useBackButton(() => void leave(), useIsFocused())

  const share = () => {
    if (!table) return
    const url = `https://${WEB_HOST}/games/mariass/${table.code}`
    const title = t(GAME_NAME.mariass)
    void shareText(`${t`Come and play Mariass with me`}\n${url}`, title)
  }
  const names = seatNames(table)
  const aimed = aim === undefined ? undefined : names[aim]
  const isOwner = table?.owner === me
  const stake = table?.stake ?? 0
  const hasWon = !!view && view.winner !== null && view.winner === teamOf(view.me)
  const waitsForOwner = table?.seats.some(({person}) => person && person.did === table.owner)
  const again = () => {
    const mode = table?.rules?.mode === 'turnike' ? 'turnike' : 'billet'
    onAnew({kind: 'quick', mode, stake})
  }
  const isAtTable = table && view && !refused && ended !== 'closed' && ended !== 'elsewhere'
  const noticeKey = online.notice?.key
  // The table itself has a place for what it has to say.
  const tell = useEffectEvent(() => {
    const text = online.notice && noticeText(online.notice.kind, i18n._.bind(i18n))
    if (text && !isAtTable) Toast.show(text)
  })
  useEffect(() => tell(), [noticeKey])
  const hasSeat = table?.seats.some(({person}) => person?.did === me)
  // The next match would cost chips, which nobody has in this edition, and begins without asking.
  const costsChips = !IS_GAMES_APP && stake > 0 && hasSeat && table?.phase !== 'playing'
  const isOver = table?.phase === 'over'
  const refuseStake = useEffectEvent(() => {
    getUp()
    // Who came during a match has played it for nothing, and may see how it ended.
    if (isOver) return
    Toast.show(t`This table plays for chips. Join it in Mirvak Games.`, {type: 'warning'})
    onLeave()
  })
  useEffect(() => {
    if (costsChips) refuseStake()
  }, [costsChips, isOver])
  // Each match asks for the stake anew, also of those who have played the last one.
  const isChipless = online.error?.code === 'no_chips' && !hasSeat

  return (
    <>
      {isAtTable ? (
        <Table
          driver={onlineDriver(online, table, view, {
            openSeats: SEATS.filter(seat => table.seats[seat].house || isFreeSeat(table, seat)),
            onSit: online.sit,
            ...(IS_GAMES_APP && table.private && {voice}),
            ...(!watching && {onFace}),
            things,
            onLanded,
          })}
          names={names}
          myAvatar={avatar}
          payout={hasStake && !watching && <PayoutLine net={hasWon ? stake : -stake} />}
          onLeave={() => void leave()}
          onAgain={ended ? again : isOwner ? online.deal : waitsForOwner ? undefined : again}
          onInvite={isOwner && table.private ? () => setInviting(true) : undefined}
        />
      ) : (
        <WaitingRoom
          opening={opening}
          online={online}
          me={me}
          onInvite={() => setInviting(true)}
          onShare={share}
          onStart={online.deal}
          onSit={online.sit}
          onTryAgain={online.reconnect}
          onLeave={() => void leave()}
          onHouse={() => {
            getUp()
            onHouse()
          }}
        />
      )}
      {isAtTable && status === 'lost' && <LineLost />}
      {isChipless && canOpen('GamesStore') && (
        <ChipsShort onStore={() => navigation.push('GamesStore')} />
      )}
      <ThrowSheet
        name={aimed}
        onThrow={thing => {
          threwAt.current = performance.now()
          if (aim !== undefined) online.throwAt(aim, thing)
        }}
        onClose={() => setAim(undefined)}
      />
      <MirvakSheet
        open={isInviting && !!table}
        tone="dusk"
        testID="mariassInviteSheet"
        label={t`Invite`}
        rest={height * SHEET_PART}
        onClose={() => setInviting(false)}
      >
        {table && (
          <InvitePage title={t`Invite`} invite={{to: 'table', code: table.code}} words={words} />
        )}
      </MirvakSheet>
    </>
  )
}
