import {flag, id, list, need, or, row, text} from '@/atproto/lexicon/read'

/** Somebody who works in a store, with an account or without. */
export interface TeamMember {
  id: string
  status: string
  displayName: string
  hasAccount: boolean
  memberDid?: string
  storeDid: string
  preset?: string
  isBookable: boolean
  duties: string[]
  accessRole: string | null
  /** What bookings and jobs are given to. */
  resourceId?: string | null
  avatar?: string | null
}

export const readTeamMember = row<TeamMember>({
  id: need(id),
  status: or(text, ''),
  displayName: or(text, ''),
  hasAccount: or(flag, false),
  memberDid: text,
  storeDid: need(text),
  preset: text,
  isBookable: or(flag, false),
  duties: or(list(text), []),
  accessRole: or(text, null),
  resourceId: id,
  avatar: text,
})

export const ASSIGNABLE_ACCESS_ROLES = ['admin', 'orders_manager', 'viewer', 'stylist'] as const
/** Some still look after the products; that is given to nobody any more. */
export type AccessRole = (typeof ASSIGNABLE_ACCESS_ROLES)[number] | 'products_manager'

export const MEMBER_PRESETS = [
  'driver',
  'stylist',
  'cashier',
  'kitchen',
  'freelancer',
  'custom',
] as const
export type MemberPreset = (typeof MEMBER_PRESETS)[number]

/** With which somebody is invited again. */
export const presetOf = (preset: string | undefined): MemberPreset =>
  MEMBER_PRESETS.find(one => one === preset) ?? 'custom'

export const isOwner = ({accessRole}: Pick<TeamMember, 'accessRole'>) => accessRole === 'owner'

const ORDER = ['accepted', 'invited', 'declined']
function rank(member: TeamMember) {
  const at = ORDER.indexOf(member.status)
  return isOwner(member) ? -1 : at < 0 ? ORDER.length : at
}

/** The owner, then who works there, who is invited and who said no. */
export const inOrder = (members: readonly TeamMember[]) =>
  members.toSorted((one, other) => rank(one) - rank(other))
