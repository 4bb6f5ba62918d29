/*
 * Puts invites into words: who sent one, how it stands, why somebody can't be invited, and how
 * long it has waited. Functions that depend on the time take `now` and fall back to the backend's
 * clock, the same scale that an invite's own times are compared on. Where there is nothing to say,
 * they give undefined or null, and the caller shows nothing or something else.
 */
import {msg, plural} from '@lingui/core/macro'
import {backendNow} from '@/lib/api/mirvak/clock'
import {isolated} from '@/lib/strings/text'
import {type DateDiff, dateDiff, formatDateDiff} from '@/lib/strings/time-ago'
import type {Translate} from '@/lib/voz/words/call'
import {type SigInvite, stateAt} from './invite'
import {inviteRefusal} from './invites'
import {cleanTableName} from './names'
import {sayName} from './say-name'

export const inviterName = ({from}: SigInvite) => sayName(from.name) || '·'

/** Why somebody can't be invited. */
type CannotInvite = 'you' | 'here' | 'asked'

interface Around {
  me: string | undefined
  /** Who is at the table. */
  present: ReadonlySet<string>
  invites: readonly SigInvite[]
  now?: number
}

/**
 * The first reason that fits wins: a player who sits at the table gets `you`, not `here`.
 */
export function cannotInvite(
  did: string,
  {me, present, invites, now = backendNow()}: Around,
): CannotInvite | undefined {
  if (did === me) return 'you'
  if (present.has(did)) return 'here'
  // An invite whose time has run out no longer counts, even if its record still says `pending`, so
  // that person can be asked again. Codes are not compared: a pending invite in the list counts
  // whichever table it is for.
  const isAsked = invites.some(
    invite => invite.to.did === did && stateAt(invite, now) === 'pending',
  )
  return isAsked ? 'asked' : undefined
}

const ASKED = msg`Asked`

const STATES: Record<SigInvite['state'], ReturnType<typeof msg>> = {
  pending: ASKED,
  accepted: msg`Coming`,
  declined: msg`Not now`,
  expired: msg`No answer`,
  cancelled: msg({message: 'Withdrawn', context: 'An invite'}),
}

/**
 * A state without words gives undefined. `hasOwn` also keeps out names that objects inherit, such
 * as "constructor".
 */
export const inviteStateWords = (state: SigInvite['state'], translate: Translate) =>
  Object.hasOwn(STATES, state) ? translate(STATES[state]) : undefined

export const cannotWords = (reason: CannotInvite | undefined, translate: Translate) =>
  reason && translate({you: msg`You`, here: msg`At the table`, asked: ASKED}[reason])

export const notOnSigWords = (translate: Translate) => translate(msg`Doesn’t play here yet`)
/** For a sheet that says it in a sentence; the app's own road is `notOnSigWords`. */
export const notOnSigSendWords = (translate: Translate) =>
  translate(msg`They don’t play here yet. Send them the table instead.`)
export const notOnSigInvitedWords = (translate: Translate) => translate(msg`Send the table`)

/** How long an invite has waited. */
interface Ago {
  unit: 'min' | Exclude<DateDiff['unit'], 'minute'>
  n: number
}

/**
 * Only the minute gets a shorter name here; `agoWords` turns it back before formatting.
 */
export function agoOf(at: number, now: number): Ago {
  const {unit, value} = dateDiff(at, now)
  return {unit: unit === 'minute' ? 'min' : unit, n: value}
}

export const agoWords = ({unit, n}: Ago, translate: Translate): string =>
  formatDateDiff({
    diff: {unit: unit === 'min' ? 'minute' : unit, value: n},
    i18n: {_: translate},
  })

/** Which table it is, and how long the invite has waited. */
export function tableLine(invite: SigInvite, translate: Translate, now = backendNow()): string {
  const age = agoWords(agoOf(invite.at, now), translate)
  const code = isolated(invite.code)
  const title = cleanTableName(invite.table?.name)
  // A table called like its inviter counts as unnamed: "Sam" inviting to "Sam" reads "Table AB12 ·
  // …". Both names are cleaned first, so a stray space makes no difference.
  const isNamed = title && title !== cleanTableName(invite.from.name)
  if (!isNamed) return translate(msg`Table ${code} · ${age}`)
  const name = isolated(title)
  return translate(msg`At “${name}” (${code}) · ${age}`)
}

export const sentWords = (count: number, translate: Translate) =>
  count > 0
    ? {
        text: translate(
          msg({message: plural(count, {one: '# invite sent', other: '# invites sent'})}),
        ),
        sent: true,
      }
    : {text: translate(msg`Nobody was invited`), sent: false}

/** Nothing for any other failure. */
export const tooManyWords = (error: unknown, translate: Translate) =>
  inviteRefusal(error) === 'too_many'
    ? translate(msg`That is a lot of invites. Try again in a minute.`)
    : null
