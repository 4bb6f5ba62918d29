import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {ACCENT, type Accent, accentBadge, surfaceColors} from '@/components/studio/cockpit/tokens'
import {type Tone, toneForRole} from '@/components/studio-kit/tones'
import type {StatusRole, Theme} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'

type Translate = (message: MessageDescriptor) => string

interface Presented {
  label: MessageDescriptor
  role?: StatusRole
  accent?: Accent
  ink?: 'textSecondary' | 'textTertiary'
  isOpen?: true
}

const CANCELLED: Presented = {label: msg`Cancelled`, ink: 'textTertiary'}

const STATUSES = new Map<string, Presented>([
  [
    'pending_confirmation',
    {label: msg`To confirm`, role: 'warning', accent: ACCENT.amber, isOpen: true},
  ],
  ['confirmed', {label: msg`Confirmed`, role: 'success', accent: ACCENT.green, isOpen: true}],
  ['in_progress', {label: msg`Under way`, role: 'info', accent: ACCENT.teal, isOpen: true}],
  ['completed', {label: msg`Completed`}],
  ['cancelled_customer', CANCELLED],
  ['cancelled_seller', CANCELLED],
  ['no_show', {label: msg`Did not come`, role: 'danger', accent: ACCENT.red}],
  ['rescheduled', {label: msg`Moved`, ink: 'textTertiary'}],
])

/** How a booking stands, for whoever serves it: in words, in colours, and whether it still lies ahead. */
export function presentStatus(status: string, theme: Pick<Theme, 'name'>, translate: Translate) {
  const {role, accent, ink = 'textSecondary', isOpen} = STATUSES.get(status) ?? {}
  const surface = surfaceColors(theme)
  const marked = accent && accentBadge(accent, theme)
  const tone: Tone = toneForRole(role) ?? 'muted'
  return {
    label: statusLabel(status, translate),
    badge: marked
      ? {color: marked.text, bg: marked.bg}
      : {color: surface[ink], bg: surface.bgTertiary},
    role: role ?? null,
    tone,
    isOpen: isOpen ?? false,
  }
}

export function statusLabel(status: string, translate: Translate): string {
  const known = STATUSES.get(status)
  return known ? translate(known.label) : status
}

export const isOpenStatus = (status: string): boolean => STATUSES.get(status)?.isOpen ?? false

/** Open ones first, and each group by its time. */
export const sortByOpenThenTime = <Sorted extends Pick<Booking, 'status' | 'startsAt'>>(
  bookings: readonly Sorted[],
): Sorted[] =>
  [...bookings].sort(
    (a, b) =>
      Number(isOpenStatus(b.status)) - Number(isOpenStatus(a.status)) ||
      // ISO times: as texts they are in the order of their times, and a collator is slow on a phone.
      (a.startsAt < b.startsAt ? -1 : a.startsAt > b.startsAt ? 1 : 0),
  )
