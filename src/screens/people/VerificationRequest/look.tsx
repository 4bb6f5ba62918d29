/*
 * Holds what badges and statuses are drawn with. Two tables are keyed by the type of a badge and
 * by the status of a request, and a function in front of each gives a fallback for a key that is
 * not there. `getStatusDisplay` returns the key of a name and not the words, so its caller
 * translates it through STATUS_NAMES.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {CircleCheck_Stroke2_Corner0_Rounded as CircleCheck} from '@/components/icons/CircleCheck'
import {CircleX_Stroke2_Corner0_Rounded as CircleX} from '@/components/icons/CircleX'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {ShieldCheck_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/ShieldCheck'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Star_Filled_Corner0_Rounded as Star} from '@/components/icons/Star'
import type {IconComponent, IconSize} from '@/components/icons/template'
import {
  DANGER_LIGHT,
  INFO_LIGHT,
  type StatusRole,
  SUCCESS_LIGHT,
  WARNING_LIGHT,
} from '@/components/theme'

const BADGES: Readonly<Record<string, IconComponent>> = {
  creator: Sparkle,
  business: Bag,
  government: Shield,
  notable: Star,
}

/** What stands for a badge; a check mark for one that has nothing of its own. */
export function getBadgeIcon(type: string, size: IconSize, color: string) {
  // `Object.hasOwn` leaves out what each plain object inherits: `BADGES['toString']` is a
  // function, and React would try to render it as a component.
  const Icon = Object.hasOwn(BADGES, type) ? BADGES[type] : Check
  return <Icon size={size} fill={color} />
}

interface StatusDisplay {
  /** The key of its name; one that is new is its own name. */
  label: string
  color: string
  bg: string
  icon: IconComponent
}

/**
 * The role becomes a color only in `getStatusDisplay`, where the caller passes the colors of its
 * theme. The background is the same in each theme.
 */
const STATUSES: Readonly<
  Record<string, readonly [label: string, role: StatusRole, bg: string, icon: IconComponent]>
> = {
  pending: ['pending_review', 'warning', WARNING_LIGHT, Clock],
  under_review: ['under_review', 'info', INFO_LIGHT, Glass],
  approved: ['approved', 'success', SUCCESS_LIGHT, CircleCheck],
  rejected: ['rejected', 'danger', DANGER_LIGHT, CircleX],
}

/** What the chip of a request's status is drawn with. */
export function getStatusDisplay(
  status: string,
  colors: Record<StatusRole, string>,
): StatusDisplay {
  // A status that is new still gets a chip: 'on_hold' comes back as its own label, in grey and
  // with the clock.
  if (!Object.hasOwn(STATUSES, status)) {
    return {label: status, color: '#999', bg: '#00000010', icon: Clock}
  }
  const [label, role, bg, icon] = STATUSES[status]
  // For 'approved' this gives `colors.success` on SUCCESS_LIGHT with the circled check mark.
  return {label, color: colors[role], bg, icon}
}

/**
 * The keys have to match the labels in STATUSES above and the names in BadgeRequestsScreen, which
 * looks them up without a fallback. The context lets translators word these apart from the same
 * words elsewhere.
 */
export const STATUS_NAMES: Readonly<Record<string, MessageDescriptor>> = {
  pending_review: msg({message: 'Waiting', context: 'A request for a badge'}),
  under_review: msg({message: 'Being checked', context: 'A request for a badge'}),
  approved: msg({message: 'Approved', context: 'A request for a badge'}),
  rejected: msg({message: 'Declined', context: 'A request for a badge'}),
}
