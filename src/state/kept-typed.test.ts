/*
 * Checks that form entries outlive a restart, stay with the account that typed them and vanish on
 * sign-out. A restart is played by loading the modules afresh while what was stored stays, so
 * whatever the second start finds must have been written by the first. Fake timers control the
 * half second that a changed text waits before it is written.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {SessionAccount} from '@/state/persisted'

const AMINA = 'did:plc:amina'
const NOUR = 'did:plc:nour'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  localStorage.clear()
  vi.useRealTimers()
})

/** The app as it starts anew, with one form of notes by their subjects. */
async function start(who?: string) {
  // Without the reset, a second start would get the same modules, with their notes and account
  // still in memory, and would prove nothing about storage.
  vi.resetModules()
  const {createTyped, resetAccountData} = await import('@/base/account-scope')
  const {currentAccount} = await import('./session/current-account')
  const {forgetKept, keepTyped} = await import('./kept-typed')
  const notes = createTyped<Record<string, {text: string}>>(() => ({}))
  keepTyped('comments', notes, {
    isWorthKeeping: ({text}) => !!text.trim(),
    unpack(packed: {text: string}) {
      if (packed.text === 'broken') throw new Error('Of another version')
      return packed
    },
  })
  let did: string | undefined
  /** As the session does it. */
  const enter = (next?: string, signsOut = false) => {
    // Clears the waiting write while this account is still the owner, so that the switch below has
    // nothing left to write for it.
    if (signsOut) forgetKept(did!)
    resetAccountData({left: signsOut ? undefined : did, entered: next})
    did = next
    currentAccount.set(next ? ({did} as SessionAccount) : undefined)
  }
  if (who) enter(who)
  return {
    enter,
    type: (subject: string, text: string) => notes.set(all => ({...all, [subject]: {text}})),
    send: (subject: string) => notes.set(({[subject]: _, ...others}) => others),
    texts: () => Object.values(notes.get()).map(({text}) => text),
  }
}

test('what was typed is there when the app starts anew; what was sent, or can not be read, is not', async () => {
  let app = await start(AMINA)
  app.type('rug', 'How wide is it?')
  // Is stored like the others; unpack throws on it at the next start, and just this entry is left
  // out.
  app.type('lamp', 'broken')
  app.type('tray', 'Is it silver?')
  app.type('dish', '  ')
  vi.advanceTimersByTime(500)
  // The app ends in the same moment.
  app.send('tray')
  // Taking out 'tray' and adding 'vase' both change the list of kept names, so each is written at
  // once, without the timer.
  app.type('vase', 'Back from the line')
  app = await start(AMINA)
  expect(app.texts()).toEqual(['How wide is it?', 'Back from the line'])
})

test('people who take turns find their own, also after a restart, and whoever signs out leaves nothing', async () => {
  let app = await start(AMINA)
  app.type('rug', 'Amina asks')
  // Within the half second in which nothing is written yet.
  app.enter(NOUR)
  expect(app.texts()).toEqual([])
  app.type('rug', 'Nour asks')
  vi.advanceTimersByTime(500)

  app = await start(NOUR)
  expect(app.texts()).toEqual(['Nour asks'])
  app.enter(AMINA)
  expect(app.texts()).toEqual(['Amina asks'])
  // The name stays and only the text changes, so this waits for its timer; signing out drops it
  // together with what was stored.
  app.type('rug', 'Amina asks again')
  app.enter(undefined, true)
  vi.advanceTimersByTime(500)

  app = await start(AMINA)
  expect(app.texts()).toEqual([])
  app.enter(NOUR)
  expect(app.texts()).toEqual(['Nour asks'])
})

test('what somebody typed as a guest is theirs once they sign in, beside what they had', async () => {
  let app = await start(AMINA)
  app.type('rug', 'From yesterday')
  vi.advanceTimersByTime(500)
  app = await start()
  app.type('lamp', 'As a guest')
  // The guest's lamp still stands in the form and is merged with the stored rug, so neither
  // replaces the other.
  app.enter(AMINA)
  vi.advanceTimersByTime(500)
  expect((await start(AMINA)).texts().sort()).toEqual(['As a guest', 'From yesterday'])
})
