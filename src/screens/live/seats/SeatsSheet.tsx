import {useLingui} from '@lingui/react/macro'
import {useWindowDimensions} from 'react-native'
import {MirvakSheet, useSheetPages} from '@/components/MirvakSheet'
import {InvitePage} from '@/components/people/InvitePage'
import {GAME_NAME} from '@/lib/games/hub'
import type {LiveSeats, SeatPlace} from '@/lib/games/live-table/seats'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {PickPage} from './PickPage'
import {SeatsPage} from './SeatsPage'

interface Props {
  open: boolean
  seats: LiveSeats | undefined
  session: Pick<LiveSession, 'streamId' | 'roomId'>
  hostDid: string | undefined
  onClose: () => void
}

type Page = 'seats' | 'invite' | {pick: SeatPlace}

const INVITE_SHARE = 0.86
/** Who sits at the table of a live: its host gives the places, and deals. */
export function SeatsSheet({open, seats, session, hostDid, onClose}: Props) {
  const {t} = useLingui()
  const {height} = useWindowDimensions()
  const {streamId, roomId} = session
  const isOpen = open && !!seats && !!streamId
  const [page, setPage] = useSheetPages<Page>(isOpen, 'seats')
  const game = seats && t(GAME_NAME[seats.game])
  const toSeats = () => setPage('seats')
  return (
    <MirvakSheet
      open={isOpen}
      onClose={onClose}
      onBack={page === 'seats' ? undefined : toSeats}
      rest={page === 'invite' ? Math.round(height * INVITE_SHARE) : undefined}
      label={t`Seats at the table`}
      testID="liveSeatsSheet"
      resetKey={page}
    >
      {seats &&
        streamId &&
        (page === 'seats' ? (
          <SeatsPage seats={seats} onPick={pick => setPage({pick})} onClose={onClose} />
        ) : page === 'invite' ? (
          <InvitePage
            title={t`Invite people`}
            invite={{to: 'live', streamId, roomId, hostDid, title: '', game: seats.game}}
            words={t`Come and play ${game} in my live!`}
          />
        ) : (
          <PickPage
            place={page.pick}
            streamId={streamId}
            onGive={did => {
              seats.give(page.pick.seat, did)
              toSeats()
            }}
            onInvite={() => setPage('invite')}
          />
        ))}
    </MirvakSheet>
  )
}
