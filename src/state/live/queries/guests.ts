import {
  approveGuest,
  type GuestSettings,
  getGuestSettings,
  getGuests,
  inviteGuest,
  kickGuest,
  leaveAsGuest,
  rejectGuest,
  requestToJoin,
  updateGuestSettings,
  updateLayout,
} from '@/lib/live/api/streaming/guests'
import {STALE} from '@/state/queries'
import {useLiveMutation, useStreamPartQuery} from './hooks'
import {GUEST_SETTINGS_RQKEY, GUESTS_RQKEY} from './keys'

const GUESTS_EVERY_MS = 5000

export const useStreamGuestsQuery = (streamId: string | undefined) =>
  useStreamPartQuery(GUESTS_RQKEY, streamId, id => getGuests(id), {
    staleTime: STALE.SECONDS.FIFTEEN,
    every: GUESTS_EVERY_MS,
  })

export const useGuestSettingsQuery = (streamId: string | undefined) =>
  useStreamPartQuery(GUEST_SETTINGS_RQKEY, streamId, id => getGuestSettings(id), {
    staleTime: STALE.SECONDS.THIRTY,
  })

interface OfStream {
  streamId: string
}

const useGuestsMutation = <Variables extends OfStream>(
  change: (variables: Variables) => Promise<unknown>,
) => useLiveMutation(change, ({streamId}) => [GUESTS_RQKEY(streamId)])

interface OfGuest extends OfStream {
  guestDid: string
}

const useDecisionMutation = (decide: (streamId: string, guestDid: string) => Promise<unknown>) =>
  useGuestsMutation(({streamId, guestDid}: OfGuest) => decide(streamId, guestDid))

export const useInviteGuestMutation = () =>
  useGuestsMutation(({streamId, ...guest}: OfGuest & {guestHandle: string}) =>
    inviteGuest(streamId, guest),
  )

export const useRequestToJoinMutation = () =>
  useGuestsMutation(({streamId}: OfStream) => requestToJoin(streamId))

export const useApproveGuestMutation = () => useDecisionMutation(approveGuest)
export const useRejectGuestMutation = () => useDecisionMutation(rejectGuest)
export const useKickGuestMutation = () => useDecisionMutation(kickGuest)
export const useLeaveAsGuestMutation = () => useDecisionMutation(leaveAsGuest)

/** For a host who arranges the stage; the app's arranges itself. */
export const useUpdateLayoutMutation = () =>
  useGuestsMutation(({streamId, layout}: OfStream & {layout: string}) =>
    updateLayout(streamId, layout),
  )

/** For a host who closes the stage to guests; the app has no switch for it. */
export const useUpdateGuestSettingsMutation = () =>
  useLiveMutation(
    ({streamId, settings}: OfStream & {settings: Partial<GuestSettings>}) =>
      updateGuestSettings(streamId, settings),
    ({streamId}) => [GUEST_SETTINGS_RQKEY(streamId)],
  )
