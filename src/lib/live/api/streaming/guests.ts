/*
 * Manages who joins a live stream beside its host: invitations, requests, decisions about a guest,
 * and the settings for all of this. Calls build their path with streamPath and unwrap the reply.
 * The guest list is picked apart by hand because a guest's DID comes under several names, while
 * settings go through a reader and are then completed from DEFAULTS.
 */
import {flag, need, number, or, orNone, row, some, text} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {listOf, streamPath} from './streams'

export type GuestStatus =
  'invited' | 'requested' | 'approved' | 'active' | 'left' | 'rejected' | 'kicked'

export interface LiveGuest {
  guestDid: string
  status: GuestStatus
}

export interface GuestSettings {
  /** How many may talk along. */
  maxGuests: number
  guestRequestsEnabled: boolean
  guestRequestsFrom: string
}

const readGuestSettings = row<GuestSettings>({
  maxGuests: need(number),
  guestRequestsEnabled: or(flag, false),
  guestRequestsFrom: or(text, ''),
})

/**
 * Stands in field by field in getGuestSettings; updateGuestSettings doesn't send it.
 */
const DEFAULTS: GuestSettings = {
  maxGuests: 4,
  guestRequestsEnabled: true,
  guestRequestsFrom: 'everyone',
}

/** Who is seen or heard beside the host. */
export const isOnStage = ({status}: LiveGuest) => status === 'approved' || status === 'active'

export async function getGuests(streamId: string, client = getMirvakApiClient()) {
  const rows = listOf(unwrap(await client.get(streamPath(streamId, '/guests'))), 'guests')
  // An empty array drops a row and an array of one keeps it, so filtering and reshaping happen in
  // one pass. Inside, `row` is the guest's record and hides the imported reader builder of that
  // name.
  return rows.flatMap((row): LiveGuest[] => {
    if (!isRecord(row)) return []
    // The first name that is neither null nor undefined wins, even if its value is no string:
    // {guestDid: 5, userDid: 'did:x'} is dropped, not read from userDid.
    const guestDid = row.guestDid ?? row.userDid ?? row.user_did
    // The status is passed on as it came, without a check against GuestStatus. One that isOnStage
    // doesn't know counts as off the stage.
    return typeof guestDid === 'string' ? [{guestDid, status: row.status as GuestStatus}] : []
  })
}

export const inviteGuest = async (
  streamId: string,
  guest: {guestDid: string; guestHandle: string},
  client = getMirvakApiClient(),
) => unwrap(await client.post(streamPath(streamId, '/guests/invite'), guest))

export const requestToJoin = async (streamId: string, client = getMirvakApiClient()) =>
  unwrap(await client.post(streamPath(streamId, '/guests/request'), {}))

/**
 * Makes the calls that differ in the last part of the path. The guest's DID stands in the path, so
 * the body is empty.
 */
const decide =
  (what: string) =>
  async (streamId: string, guestDid: string, client = getMirvakApiClient()) => {
    const path = streamPath(streamId, `/guests/${idInPath(guestDid)}/${what}`)
    return unwrap(await client.post(path, {}))
  }

export const approveGuest = decide('approve')
export const rejectGuest = decide('reject')
export const kickGuest = decide('kick')
/**
 * Needs the guest's own DID as well, since it shares the path of the decisions that a host takes.
 */
export const leaveAsGuest = decide('leave')

/** Only what the backend doesn't say is filled in. */
export async function getGuestSettings(
  streamId: string,
  client = getMirvakApiClient(),
): Promise<GuestSettings> {
  const path = streamPath(streamId, '/guest-settings')
  // The empty object lets the lines below read fields even where no settings came back.
  const told = unwrap(await client.get(path), orNone(some(readGuestSettings))) ?? {}
  // `??` and not `||`: a told 0, false or empty string is an answer and stays. With just
  // {maxGuests: 0} told, the result is 0, true and 'everyone'.
  return {
    maxGuests: told.maxGuests ?? DEFAULTS.maxGuests,
    guestRequestsEnabled: told.guestRequestsEnabled ?? DEFAULTS.guestRequestsEnabled,
    guestRequestsFrom: told.guestRequestsFrom ?? DEFAULTS.guestRequestsFrom,
  }
}

/**
 * Sends the fields as given, without filling in those left out.
 */
export const updateGuestSettings = async (
  streamId: string,
  settings: Partial<GuestSettings>,
  client = getMirvakApiClient(),
) => unwrap(await client.put(streamPath(streamId, '/guest-settings'), settings))

export const updateLayout = async (
  streamId: string,
  layout: string,
  client = getMirvakApiClient(),
) => unwrap(await client.put(streamPath(streamId, '/layout'), {layout}))
