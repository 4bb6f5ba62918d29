import {having, number, orNone} from '@/atproto/lexicon/read'
import {getMirvakApiClient, unwrap} from '@/lib/api/mirvak/client'
import {formQuery, idInPath, ifSet} from '@/lib/api/mirvak/request'
import {readRows} from '@/lib/api/mirvak/rows'
import type {AccessRole, MemberPreset} from '@/lib/team/members'
import {readTeamMember} from '@/lib/team/members'
import {COMMERCE} from '@/lib/trade/api/request'

const PATH = `${COMMERCE}/team`
const place = (id: string) => `${PATH}/${idInPath(id)}`

/** Without a store: one's own. */
export async function getTeam(storeDid?: string, client = getMirvakApiClient()) {
  const rows = unwrap(await client.get(formQuery(PATH, ifSet({storeDid})))) ?? []
  return readRows(rows, readTeamMember).map(member => ({
    ...member,
    accessRole: member.accessRole ?? null,
    duties: Array.isArray(member.duties) ? member.duties : [],
  }))
}

export interface TeamInvite {
  displayName: string
  preset: MemberPreset
  handleOrDid: string
  storeDid: string
  /** One for each intent: see `createKeyed`. */
  requestKey?: string
}

export async function inviteToTeam(invite: TeamInvite, client = getMirvakApiClient()) {
  return unwrap(await client.post(`${PATH}/invite`, invite))
}

export async function setTeamAccess(
  id: string,
  accessRole: AccessRole | null,
  client = getMirvakApiClient(),
) {
  return unwrap(await client.patch(place(id), {accessRole}))
}

export async function removeFromTeam(id: string, client = getMirvakApiClient()) {
  return unwrap(await client.delete(place(id)), orNone(having({jobsHandedBack: number}))) ?? {}
}
