import {anything, need, number, or, row, text} from '@/atproto/lexicon/read'
import {currentAccount} from '@/state/session/current-account'
import {account, device, useStorage} from '@/storage'
import type {BusinessKind} from './guess'

interface BusinessIntent {
  at: number
  source: string
  kind?: BusinessKind
  /** When the offer to start a business was first shown after the last note. */
  seenAt?: number
  tappedAt?: number
}

const readBusinessIntent = row<BusinessIntent>({
  at: need(number),
  source: or(text, ''),
  kind: anything,
  seenAt: number,
  tappedAt: number,
})

/** An offer that nobody took up goes away. */
const SHOWN_FOR = 7 * 86_400_000

const NAME = 'businessIntent'
const pathOf = (did = '') => [did, NAME]
/** What a guest means to do is taken on by whoever signs in next. */
const GUEST = [NAME]

const ownerOf = () => currentAccount.get()?.did

const read = () =>
  device.get(GUEST, readBusinessIntent) ?? account.get(pathOf(ownerOf()), readBusinessIntent)

function write(next: BusinessIntent | undefined) {
  const did = ownerOf()
  if (did) account.set(pathOf(did), next)
  device.set(GUEST, did ? undefined : next)
}

/** Remembers that somebody means to run a business. Without a kind, the last one known stays. */
export function noteBusinessIntent(source: string, kind?: BusinessKind) {
  const old = read()
  write({at: Date.now(), source, kind: kind ?? old?.kind, tappedAt: old?.tappedAt})
}

/** Takes back what a source noted, unless it was taken up since. */
export function forgetBusinessIntent(source: string) {
  const old = read()
  if (old?.source === source && !old.tappedAt) write(undefined)
}

function stamp(mark: 'seenAt' | 'tappedAt') {
  const old = read()
  if (old && !old[mark]) write({...old, [mark]: Date.now()})
}

export const markBusinessPillSeen = () => stamp('seenAt')
export const markBusinessPillTapped = () => stamp('tappedAt')

/** The business to offer a start for, as long as the offer is fresh or was taken up. */
export function useBusinessIntent(): BusinessIntent | undefined {
  const did = currentAccount.useValue(now => now?.did)
  const [guests] = useStorage(device, GUEST, readBusinessIntent)
  const [own] = useStorage(account, pathOf(did), readBusinessIntent)
  const now = guests ?? own
  const isShown = now && (now.tappedAt || !now.seenAt || Date.now() - now.seenAt <= SHOWN_FOR)
  return isShown ? now : undefined
}
