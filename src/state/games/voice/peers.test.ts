/*
 * Checks what is remembered of how each person is heard and of the first open microphone, reading
 * it back through a freshly loaded module or straight from the store. The store outlives a restart
 * and is emptied before each test.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {openFastStore} from '@/platform/fast-store'

const kept = openFastStore('mirvak_game_voice')

/** The app starts anew. */
async function restart() {
  // A newly loaded module has nothing in memory and must read the store again.
  vi.resetModules()
  return import('./peers')
}

beforeEach(() => kept.removeAll())

test('what somebody was set to holds at the next table, and after a restart', async () => {
  const first = await restart()
  const heard = vi.fn()
  first.subscribePeerPrefs(heard)
  first.keepPeerPref('did:a', {volume: 0.4})
  first.keepPeerPref('did:a', {muted: true})
  expect(heard).toHaveBeenCalledTimes(2)
  const next = await restart()
  expect(next.peerPref('did:a')).toEqual({volume: 0.4, muted: true})
  expect(next.peerPref('did:b')).toEqual({volume: 1, muted: false})
  // 0.996 is above the 0.995 that counts as full, and nobody is muted, so the entry is dropped.
  next.keepPeerPref('did:a', {volume: 0.996, muted: false})
  expect(kept.get('peers')).toBe('{}')
})

test('the 201st takes the place of whoever was changed longest ago', async () => {
  const {keepPeerPref, peerPref} = await restart()
  vi.useFakeTimers()
  for (let at = 0; at <= 200; at++) {
    // The first one is written at 1500, after the 1001 to 1200 of the others, so 1 is the oldest
    // and goes, not 0.
    vi.setSystemTime(1000 + (at === 0 ? 500 : at))
    keepPeerPref(`did:${at}`, {muted: true})
  }
  vi.useRealTimers()
  const lost = [0, 1, 2, 200].filter(at => !peerPref(`did:${at}`).muted)
  expect(lost).toEqual([1])
})

test('a damaged record counts as none', async () => {
  kept.set('peers', '{"did:a": 3, "did:b": {"v": "loud", "m": 1}}')
  const {peerPref, keepPeerPref} = await restart()
  expect([peerPref('did:a').volume, peerPref('did:b')]).toEqual([1, {volume: 1, muted: true}])
  keepPeerPref('did:c', {volume: Number.NaN, muted: true})
  expect(peerPref('did:c')).toEqual({volume: 1, muted: true})
  kept.set('peers', '[')
  expect((await restart()).peerPref('did:a')).toEqual({volume: 1, muted: false})
})

test('the first open microphone leaves its mark, which can be taken away', async () => {
  const first = await restart()
  expect(first.micEverOpened()).toBe(false)
  first.keepMicOpened()
  const next = await restart()
  // A mark that is already there isn't written again, so no listener is woken.
  const before = next.peerPrefsVersion()
  next.keepMicOpened()
  expect([next.micEverOpened(), next.peerPrefsVersion()]).toEqual([true, before])
  next.setMicEverOpened(false)
  expect((await restart()).micEverOpened()).toBe(false)
})
