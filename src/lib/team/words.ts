import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {listComma} from '@/lib/strings/text'
import {type Duty, isDuty} from '@/lib/team/duty'
import type {AccessRole, MemberPreset, TeamMember} from './members'

export type Translate = (words: MessageDescriptor) => string

interface StatusChip {
  label: string
  tone: 'warning' | 'negative' | 'muted' | 'positive'
}

/** How somebody stands in the team. */
export function statusChip(
  {status}: Pick<TeamMember, 'status'>,
  isOwner: boolean,
  isYou: boolean,
  translate: Translate,
): StatusChip {
  if (isOwner) {
    return {
      label: translate(isYou ? msg`You` : msg({message: 'Owner', context: 'Of a shop'})),
      tone: 'positive',
    }
  }
  if (status === 'accepted') {
    return {
      label: translate(msg({message: 'Active', context: 'Somebody in a team'})),
      tone: 'positive',
    }
  }
  if (status === 'invited') {
    return {
      label: translate(msg({message: 'Invited', context: 'Somebody in a team'})),
      tone: 'warning',
    }
  }
  if (status === 'declined') {
    return {
      label: translate(msg({message: 'Declined', context: 'Somebody in a team'})),
      tone: 'negative',
    }
  }
  return {
    label: translate(msg({message: 'Not active', context: 'Somebody in a team'})),
    tone: 'muted',
  }
}

const ACCESS: Record<AccessRole, {chip: MessageDescriptor; summary: MessageDescriptor}> = {
  admin: {
    chip: msg`Administrator`,
    summary: msg`sees all bookings, looks after all orders and refunds, and runs the team`,
  },
  orders_manager: {
    chip: msg`Orders`,
    summary: msg`sees all bookings, and looks after all orders and refunds`,
  },
  products_manager: {chip: msg`Products`, summary: msg`sees all bookings`},
  viewer: {chip: msg`View only`, summary: msg`sees all bookings and changes nothing`},
  stylist: {chip: msg`Own bookings`, summary: msg`sees their own bookings and takes jobs`},
}

const accessOf = (role: string | null) =>
  role !== null && Object.hasOwn(ACCESS, role) ? ACCESS[role as AccessRole] : undefined

export function accessChipLabel(role: string | null, translate: Translate): string {
  if (role === null) return translate(msg`No access`)
  const access = accessOf(role)
  return access ? translate(access.chip) : role
}

/** What a role opens to somebody, as every page tells it. */
export function accessSummaryLabel(role: string | null, translate: Translate): string | undefined {
  const access = accessOf(role)
  return access && translate(access.summary)
}

const DUTIES: Record<Duty, MessageDescriptor> = {
  prep: msg`prepares orders`,
  packing: msg`packs`,
  delivery: msg`delivers`,
  cash_collection: msg`collects the cash`,
}

export const dutySummaryLabel = (duty: Duty, translate: Translate) => translate(DUTIES[duty])

/** What somebody does in the store, in one line. */
export function attachmentSummary(
  member: Pick<TeamMember, 'isBookable' | 'duties' | 'accessRole' | 'status' | 'hasAccount'>,
  isOwner: boolean,
  week: string | null,
  translate: Translate,
  isRTL: boolean,
): string {
  const {isBookable, duties, accessRole, status, hasAccount} = member
  // What was meant for them is kept for another invitation.
  if (status === 'declined') return translate(msg`has an account here`)
  const parts = [
    isOwner && translate(msg`runs the shop`),
    isBookable &&
      (week === null
        ? translate(msg`can be booked, at the shop’s hours`)
        : translate(bookable(week))),
    ...duties.filter(isDuty).map(duty => dutySummaryLabel(duty, translate)),
    accessRole !== 'owner' && accessSummaryLabel(accessRole, translate),
  ].filter(Boolean)
  if (parts.length) return parts.join(listComma(isRTL))
  if (status === 'invited') return translate(msg`has not answered yet`)
  return translate(hasAccount ? msg`has an account here` : msg`has no account here`)
}

const bookable = (week: string) => msg`can be booked ${week}`

const PRESETS: Record<MemberPreset, {title: MessageDescriptor; line: MessageDescriptor}> = {
  driver: {title: msg`Driver`, line: msg`Delivers orders and collects the cash`},
  stylist: {title: msg`Takes bookings`, line: msg`Customers can book a time with them`},
  cashier: {title: msg`Cashier`, line: msg`Collects the cash`},
  kitchen: {title: msg`Kitchen`, line: msg`Prepares the orders`},
  freelancer: {title: msg`Freelancer`, line: msg`Takes bookings now and then`},
  custom: {title: msg`Something else`, line: msg`You choose what they do afterwards`},
}

/** For a page that explains each preset; the app has none. */
export function presetCopy(preset: string, translate: Translate) {
  if (!Object.hasOwn(PRESETS, preset)) return undefined
  const {title, line} = PRESETS[preset as MemberPreset]
  return {title: translate(title), line: translate(line)}
}
