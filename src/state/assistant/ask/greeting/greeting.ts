import type {MessageDescriptor} from '@lingui/core'
import {i18n} from '@lingui/core'
import {need, or, row, text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {plainOf} from '@/lib/assistant/markdown/spans'
import {localDateKey} from '@/lib/days'
import {hasCloudConsent} from '@/state/assistant/consent'
import {ask, isAnswering} from '@/state/assistant/engine/ask'
import {currentHold, setRiding} from '@/state/home/explore/ask'
import {setSpineSearch} from '@/state/search/search'
import {GUEST} from '@/state/session/current-account'
import {account} from '@/storage'
import {greetingFallbackOf, partOf} from './hello'
import {askMark, askMarkAway, askPlaced, askShown, driveGreeting, driveMark} from './motion'
import {greetingPrompt} from './prompt'
import {askGreeting} from './state'

/** A line that the assistant wrote, for one part of one day and one thing that waits. */
interface Made {
  did: string
  slot: string
  about: string
  text: string
}

const readMade = row<Made>({
  did: need(text),
  slot: or(text, ''),
  about: or(text, ''),
  text: or(text, ''),
})

const REST_MS = 10 * 60_000
const MARK_STAYS_MS = 450
const LONGEST = 160

let waiting: readonly string[] = []
let made: Made | undefined
let isMaking = false
let failedAt = 0
let tookHold = false
let markTimer: ReturnType<typeof setTimeout> | undefined

/** What waits for the user, in short texts, the most pressing first. */
export const setGreetingWaiting = (texts: readonly string[]) => {
  waiting = texts
}

const slotOf = (now: Date) => `${localDateKey(now)} ${partOf(now)}`
const keyOf = (did = '') => [did || GUEST, 'askGreeting']

/** The line of this part of the day, as long as the same thing is the most pressing one. */
function madeFor(did: string | undefined, now: Date): string | undefined {
  const owner = did || GUEST
  const known = made?.did === owner ? made : account.get(keyOf(did), readMade)
  const fits = known?.slot === slotOf(now) && known.about === (waiting[0] ?? '')
  return fits ? known.text : undefined
}

export const greetingFallback = (
  translate: (message: MessageDescriptor) => string,
  name: string,
  now = new Date(),
) => greetingFallbackOf(translate, name, now, waiting, i18n.locale)

interface Greeted {
  did?: string
  name: string
  lang: string
  fallback: string
  viaBar?: boolean
}

export function openAskGreeting({did, name, lang, fallback, viaBar = false}: Greeted) {
  const now = new Date()
  clearTimeout(markTimer)
  askPlaced.set(1)
  askShown.set(1)
  askMark.set(1)
  driveGreeting(true)
  if (currentHold() === 'none') {
    setRiding(true, 'ask')
    tookHold = true
  }
  const line = viaBar ? undefined : madeFor(did, now)
  const text = line ?? (viaBar ? '' : fallback)
  askGreeting.set(before => ({
    ...before,
    open: true,
    text,
    thinking: false,
    placed: true,
    viaBar,
    opens: before.opens + 1,
  }))
  if (!line) void make({did, name, lang}, now)
}

/** Has a line written for the next time. It never takes the place of an answer that somebody waits for. */
async function make({did, name, lang}: Pick<Greeted, 'did' | 'name' | 'lang'>, now: Date) {
  if (isMaking || isAnswering() || Date.now() - failedAt < REST_MS) return
  isMaking = true
  const about = waiting[0] ?? ''
  let said = ''
  try {
    const answer = await ask({
      words: greetingPrompt({name, now, waiting}),
      source: 'ask-mirvak',
      mode: 'quick',
      lang,
      localOnly: !hasCloudConsent(),
      onToken: piece => {
        said += piece
      },
    })
    // Somebody has asked something meanwhile: half a line is none.
    if (answer.reason === 'stopped') return
    const text = answer.reason === 'refused' ? '' : tidy(answer.text || said)
    if (text) {
      made = {did: did || GUEST, slot: slotOf(now), about, text}
      account.set(keyOf(did), made)
    } else {
      failedAt = Date.now()
      if (askGreeting.get().open) askGreeting.set(before => ({...before, thinking: false}))
    }
  } finally {
    isMaking = false
  }
}

/** One plain line, without quotes around it and dots that trail off. */
const tidy = (text: string) =>
  plainOf(text)
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/^["“”«»']+|["“”«»']+$/g, '')
    .replace(/(\.{2,}|…)$/, '.')
    .trim()
    .slice(0, LONGEST)

/** With `keepHold` a conversation goes on where the greeting stood. */
export function closeAskGreeting({keepHold = false} = {}) {
  const {open, viaBar} = askGreeting.get()
  if (!open) return
  if (viaBar) setSpineSearch({open: false, focused: false, query: '', submitted: ''})
  askShown.set(0)
  askPlaced.set(0)
  askMarkAway.set(0)
  driveGreeting(false)
  askGreeting.set(before => ({
    ...before,
    open: false,
    thinking: false,
    placed: false,
    flying: false,
    viaBar: false,
  }))
  clearTimeout(markTimer)
  markTimer = setTimeout(() => askMark.set(0), MARK_STAYS_MS)
  if (tookHold && !keepHold) setRiding(false)
  tookHold = false
}

const markLanded = () => askGreeting.set(before => ({...before, flying: false}))

/** For a mark that flies from page to page; the app's stays where it is. */
export function flyAskMark({from, to}: {from: number; to: number}) {
  if (Math.abs(to - from) < 1) return
  askGreeting.set(before => ({...before, flying: true}))
  driveMark(from, to, markLanded)
}

registerAccountReset('ask greeting line', () => {
  waiting = []
  made = undefined
  tookHold = false
  failedAt = 0
  askShown.set(0)
  driveGreeting(false)
})
