import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent, useState} from 'react'
import {onlineDriver, seatNames} from '@/components/mariass/online-driver'
import {PayoutLine} from '@/components/mariass/stakes/marks'
import {Table} from '@/components/mariass/Table'
import {useFriendsInvited} from '@/components/people/useFriendsInvited'
import * as Toast from '@/components/Toast'
import {IS_GAMES_APP} from '@/env'
import {GAME_NAME} from '@/lib/games/hub'
import {WEB_HOST} from '@/lib/links/hosts'
import {shareText} from '@/lib/links/share'
import {isFreeSeat, isQuickTable} from '@/lib/mariass/api/tables'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {SEATS, teamOf} from '@/lib/mariass/seats'
import {noticeText} from '@/lib/mariass/why-not'
import type {Friend} from '@/state/games/start'
import {useKeptSeat} from '@/state/mariass/online/useKeptSeat'
import {useStakesPaid} from '@/state/mariass/online/useStakesPaid'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {canOpen} from '@/state/shell/routes/v1'
import {useMutedAt} from '@/state/voz/mutes'
import {ChipsShort} from './ChipsShort'
import {InviteSheet} from './InviteSheet'
import {LineLost} from './LineLost'
import {useLeave} from './useLeave'
import {useStakeRule} from './useStakeRule'
import {useTableTalk} from './useTableTalk'
import {useThings} from './useThings'
import {useThrowing} from './useThrowing'
import {WaitingRoom} from './WaitingRoom'

interface Props {
  opening: TableOpening
  me: string
  avatar: string | undefined
  /** Who is asked to come as soon as the table stands. */
  friends?: readonly Friend[]
  onLeave: () => void
  /** A page above this one has taken the seat. */
  onTaken: () => void
  onHouse: () => void
  /** Another table. */
  onAnew: (opening: TableOpening) => void
  /** There is no table of the code that was typed. Without it, the waiting room says so. */
  onWrongCode?: (code: string) => void
}

/** A table that the service runs: the room before the match, and the match. */
export function OnlineTable(props: Props) {
  const {opening, me, avatar, friends, onLeave, onTaken, onHouse, onAnew, onWrongCode} = props
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {online, voice} = useTableTalk(opening, me)
  const {table, view, watching, ended, refused, status, heard, notice} = online
  const isOwner = table?.owner === me
  const own = table?.private && isOwner ? table.code : undefined
  const words = t`Come and play Mariass with me`
  useFriendsInvited(friends, own ? {to: 'table', code: own} : undefined, words)
  const [isInviting, setInviting] = useState(false)
  const muted = useMutedAt(table?.code)
  const {things, onLanded} = useThings(heard, seat =>
    muted.has(table?.seats[seat].person?.did ?? ''),
  )
  const names = seatNames(table)
  const {onFace, sheet: throwSheet} = useThrowing(online, names)
  const hasStake = useStakesPaid(table, me)
  const stake = table?.stake ?? 0
  const paid = hasStake === undefined ? undefined : hasStake ? stake : 0
  useKeptSeat(online, me, paid)

  // A table at which one has sat is gone, and its code was right.
  const [wasThere, setWasThere] = useState(false)
  if (table && !wasThere) setWasThere(true)
  const isWrong = refused === 'no_table' && opening.kind === 'join' && !wasThere
  const giveBack = useEffectEvent(() => opening.kind === 'join' && onWrongCode?.(opening.code))
  useEffect(() => {
    if (isWrong) giveBack()
  }, [isWrong])

  const isFocused = useIsFocused()
  const isTaken = ended === 'elsewhere' && !isFocused
  const giveWay = useEffectEvent(onTaken)
  useEffect(() => {
    if (isTaken) giveWay()
  }, [isTaken])

  const {getUp, leave, leaveFor} = useLeave(online, {me, stake: paid, onLeave})
  const hasSeat = !!table?.seats.some(({person}) => person?.did === me)
  useStakeRule(online, {hasSeat, getUp, onLeave})

  const share = () => {
    if (!table) return
    const url = `https://${WEB_HOST}/games/mariass/${table.code}`
    void shareText(`${words}\n${url}`, t(GAME_NAME.mariass))
  }
  const hasWon = !!view && view.winner !== null && view.winner === teamOf(view.me)
  // Whose table it is may not be told: friends are not led to strangers.
  const waitsForOwner =
    !!table &&
    !isQuickTable(table) &&
    (!table.owner || table.seats.some(({person}) => person?.did === table.owner))
  const again = () => {
    const mode = table?.rules?.mode === 'turnike' ? 'turnike' : 'billet'
    onAnew({kind: 'quick', mode, stake})
  }
  const isAtTable = table && view && !refused && ended !== 'closed' && ended !== 'elsewhere'
  // The table itself has a place for what it has to say.
  const tell = useEffectEvent(() => {
    const text = notice && noticeText(notice.kind, i18n._.bind(i18n))
    if (text && !isAtTable) Toast.show(text)
  })
  useEffect(() => tell(), [notice?.key])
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
          onLeave={leave}
          onAgain={ended ? again : isOwner ? online.deal : waitsForOwner ? undefined : again}
          onInvite={own ? () => setInviting(true) : undefined}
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
          onLeave={leave}
          onQuick={() => void leaveFor(again)}
          onHouse={() => void leaveFor(onHouse)}
        />
      )}
      {isAtTable && status === 'lost' && <LineLost />}
      {isChipless && canOpen('GamesStore') && (
        <ChipsShort onStore={() => navigation.push('GamesStore')} />
      )}
      {throwSheet}
      <InviteSheet
        open={isInviting}
        code={table?.code}
        words={words}
        onClose={() => setInviting(false)}
      />
    </>
  )
}
