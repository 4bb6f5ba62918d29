import {isChangingAccount, registerKept} from '@/base/account-scope'
import type {Store} from '@/base/store'
import {readWire} from '@/lib/api/mirvak/wire'
import {logger} from '@/logger'
import {onAppStateChange} from '@/platform/app-state'
import {account} from '@/storage'
import {currentAccount} from './session/current-account'

const FORMS = [
  'posts',
  'comments',
  'bookings',
  'checkout',
  'address',
  'guide',
  'channels',
  'listings',
  'variants',
  'forms',
  'couriers',
] as const
type Form = (typeof FORMS)[number]

const WRITE_AFTER_MS = 500
/** Of what was never sent, the newest stay. */
const MOST = 50

const pathOf = (did: string, form: Form) => [did, `typed-${form}`]

interface Rules<Entry> {
  /** Whether somebody would miss it. */
  isWorthKeeping: (entry: Entry, name: string) => boolean
  /** Where an entry is more than plain data. */
  pack?: (entry: Entry) => unknown
  /** An entry that can't be read any more throws, and is left out. */
  unpack?: (packed: never, name: string) => Entry
}

interface Keeper {
  write: () => void
  forget: (did: string) => void
}

const keepers: Keeper[] = []

/**
 * Keeps what is typed into a form on the phone, entry by entry, so that it outlives the app:
 *
 *     const typed = createTyped<Record<string, Note>>(() => ({}))
 *     keepTyped('notes', typed, {isWorthKeeping: ({text}) => !!text.trim()})
 *
 * The rules' own helpers must stand above it: where somebody is signed in already, it reads at once.
 * Each account finds its own. What guests type lives as long as the app. No passwords, and nothing of cards.
 */
export function keepTyped<All extends object>(
  form: Form,
  store: Store<All>,
  {
    isWorthKeeping,
    pack = entry => entry,
    unpack = entry => entry,
  }: Rules<NonNullable<All[keyof All]>>,
) {
  type Entry = NonNullable<All[keyof All]>
  let owner: string | undefined
  let kept: [name: string, entry: Entry][] = []
  let isWaiting = false
  let timer: ReturnType<typeof setTimeout> | undefined

  const worthOf = (all: All) =>
    (Object.entries(all) as typeof kept).filter(
      ([name, entry]) => entry !== undefined && isWorthKeeping(entry, name),
    )

  const write = () => {
    clearTimeout(timer)
    if (!isWaiting || !owner) return
    isWaiting = false
    const packed = kept.slice(-MOST).map(([name, entry]) => [name, pack(entry)])
    account.set(pathOf(owner, form), packed.length ? Object.fromEntries(packed) : undefined)
  }

  const change = (all: All) => {
    // The forms are emptied for whoever comes: that takes nothing from their writer.
    if (!owner || isChangingAccount()) return
    const before = kept
    kept = worthOf(all)
    isWaiting = true
    clearTimeout(timer)
    // What was sent must not be there again, nor be lost what was just taken back, whatever ends the app.
    const isSame =
      kept.length === before.length && kept.every(([name], i) => name === before[i]![0])
    if (!isSame) write()
    else timer = setTimeout(write, WRITE_AFTER_MS)
  }

  const read = (did: string) =>
    Object.entries(account.get(pathOf(did, form), readWire) ?? {}).flatMap(([name, packed]) => {
      try {
        return [[name, unpack(packed as never, name)]]
      } catch (error) {
        logger.error('What was typed can not be read', {form, safeMessage: String(error)})
        return []
      }
    })

  const enter = (did: string | undefined) => {
    if (did === owner) return
    write()
    owner = did
    kept = []
    if (!did) return
    const found = read(did)
    // What stands in the form already is newer.
    if (found.length) {
      store.set(now => ({
        ...now,
        ...Object.fromEntries(found),
        ...Object.fromEntries(worthOf(now)),
      }))
    } else change(store.get())
  }

  keepers.push({
    write,
    forget(did) {
      if (did !== owner) return
      isWaiting = false
      clearTimeout(timer)
    },
  })
  store.subscribe(change)
  currentAccount.subscribe(current => enter(current?.did))
  enter(currentAccount.get()?.did)
}

onAppStateChange(state => {
  if (state !== 'active') for (const {write} of keepers) write()
})

/** Whether something waits in one of these forms, as it was kept last. */
export const isTyped = (did: string, ...forms: Form[]) =>
  forms.some(form => account.get(pathOf(did, form)) !== undefined)

/** For an account that is signed out. */
export function forgetKept(did: string) {
  for (const {forget} of keepers) forget(did)
  for (const form of FORMS) account.remove(pathOf(did, form))
}

registerKept('typed', forgetKept)
