import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {map, need, number, row, text} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import {DAY} from '@/base/time'
import {isRecord} from '@/base/values'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {backendNow, backendTime} from '@/lib/api/mirvak/clock'
import {randomUUID} from '@/platform/random'
import {sha256, toHex} from '@/platform/sha256'
import {account} from '@/storage'
import {ownerNow} from './session/current-account'

/**
 * A request to the backend that has no answer yet. It outlives the app: an order that was heard, and is
 * pressed again after a restart, is still the same one.
 */
interface Intent {
  /** Tells the same wish from another one. What it holds (an address, a bank account) is not kept. */
  digest: string
  requestKey: string
  /** By the phone's clock, which can be set right meanwhile. */
  at: number
  /** By the backend's. Earlier versions kept none. */
  since?: number
}

const readIntents = map(
  row<Intent>({digest: need(text), requestKey: need(text), at: need(number), since: number}),
)

type Intents = Readonly<Record<string, Intent>>

/** The backend’s clock is known to less than that. */
export const CLOCKS_MS = 60_000

const FULL = msg`Your phone’s storage is full. Free some space first: nothing has been sent.`

const pathOf = (did: string) => [did, 'intents']

const sinceOf = ({at, since = backendTime(at)}: Intent) => since

/** An intent ends after a day: the same wish is a new one then. A clock that is set makes nothing old. */
const isOld = (intent: Intent) =>
  Math.min(Date.now() - intent.at, backendNow() - sinceOf(intent)) >= DAY

function intentsOf(did: string): Intents {
  const all = Object.entries(account.get(pathOf(did), readIntents) ?? {})
  return Object.fromEntries(all.filter(([, intent]) => !isOld(intent)))
}

const write = (did: string, intents: Intents) =>
  account.set(pathOf(did), Object.keys(intents).length ? intents : undefined)

/**
 * For `createKeyed`. Each form has a name of its own. It has one intent for each thing that it serves: another
 * wish takes its place. Where it names no things, each wish stands for itself.
 */
export const keepIntent = (form: string) => (wish: object, name?: string) => {
  const did = ownerNow()
  const digest = digestOf(wish)
  const place = `${form} ${name ?? digest}`
  const intents = intentsOf(did)
  const before = intents[place]
  const isAgain = before?.digest === digest
  const intent = isAgain
    ? before
    : {digest, requestKey: randomUUID(), at: Date.now(), since: backendNow()}
  const {requestKey} = intent
  const since = sinceOf(intent)
  write(did, {...intents, [place]: intent})
  // Nobody could find out after a restart whether it was heard.
  if (!account.isKept(pathOf(did))) throw new MirvakApiError(i18n._(FULL), 400, 'PHONE_FULL')
  return {requestKey, isAgain, since, end: () => endIntent(did, requestKey)}
}

/** The names of those that the form sent, and that have no answer yet. */
export function unansweredOf(form: string): string[] {
  const places = Object.keys(intentsOf(ownerNow()))
  return places.flatMap(place => (place.startsWith(`${form} `) ? place.slice(form.length + 1) : []))
}

/**
 * Another wish that was sent from the form and has no answer: after a restart nobody else knows of it. The same
 * one needs no look, since its key tells it.
 */
export function lostIntentOf(form: string, wish: object, name?: string) {
  const did = ownerNow()
  const digest = digestOf(wish)
  const lost = Object.entries(intentsOf(did)).find(
    ([place, intent]) =>
      (name === undefined ? place.startsWith(`${form} `) : place === `${form} ${name}`) &&
      intent.digest !== digest,
  )?.[1]
  return lost && {since: sinceOf(lost) - CLOCKS_MS, end: () => endIntent(did, lost.requestKey)}
}

/** The fate of an intent is known: the same wish is a new one from now on. */
export function endIntent(did: string, requestKey: string | undefined) {
  const all = Object.entries(intentsOf(did))
  const others = all.filter(([, intent]) => intent.requestKey !== requestKey)
  if (others.length < all.length) write(did, Object.fromEntries(others))
}

/** For an account that is signed out. */
export const forgetIntents = (did: string) => account.remove(pathOf(did))

/** Whatever way somebody comes, in whatever order the fields stand: an empty one says nothing. */
const tidy = (_: string, value: unknown) =>
  isRecord(value)
    ? Object.fromEntries(
        Object.entries(value)
          .filter(([, part]) => part !== undefined && part !== null && part !== '')
          .sort(([a], [b]) => (a < b ? -1 : 1)),
      )
    : value

const digestOf = (wish: object) =>
  toHex(sha256(new TextEncoder().encode(JSON.stringify(wish, tidy))))

registerKept('intents', forgetIntents)
