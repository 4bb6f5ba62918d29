/*
 * Drives four meshes through 150 seeded rounds of random mishaps and checks that they recover.
 * Each round starts with a new table, lets `riot` change settings, break connections and replace
 * meshes, then has everybody ask for voice again while fake time passes. One seeded sequence feeds
 * the mishaps, the losses and `Math.random`, so a failing seed can be run again.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {HandPeer, HandTable} from './testing'

const DIDS = ['a', 'b', 'c', 'd'].map(name => `did:web:${name}`)
const without = (me: string) => DIDS.filter(did => did !== me)
const mic = () => ({kind: 'audio'}) as MediaStreamTrack

/** The same numbers for the same seed. */
function dice(seed: number) {
  let at = seed * 7919
  return () => {
    // The product stays below 2 ** 53, about 7.1e15 against 9.0e15, so the remainder is exact and
    // a seed repeats its sequence.
    at = (at * 1664525 + 1013904223) % 2 ** 32
    return at / 2 ** 32
  }
}

/** People come, go and change their minds, while a third of all messages is lost and connections break. */
async function riot(table: HandTable, random: () => number) {
  const pick = <T>(list: readonly T[]) => list[Math.floor(random() * list.length)]!
  table.loses = () => random() < 0.3
  for (let step = 0; step < 60; step++) {
    await vi.advanceTimersByTimeAsync(random() * (random() < 0.5 ? 50 : 6000))
    const me = pick(DIDS)
    const mesh = table.meshes.get(me)!
    const isOn = random() < 0.5
    pick([
      () => mesh.setHalted(isOn),
      () => mesh.setEnabled(isOn),
      () => mesh.setLineUp(isOn),
      () => mesh.setMic(isOn ? mic() : undefined),
      () => mesh.setRequested(without(me).filter(() => random() < 0.6)),
      () => pick(HandPeer.all).become(isOn ? 'failed' : 'disconnected'),
      () => Object.assign(pick(HandPeer.all), {isStuck: true}),
      () => {
        // Without a word, as an app that is killed.
        if (isOn) table.killed.add(mesh)
        mesh.close()
        table.join(me, without(me))
      },
    ])()
  }
  table.loses = () => false
}

afterEach(() => {
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test('whatever went wrong before, in the end everybody hears everybody on one line each', async () => {
  vi.useFakeTimers()
  for (let seed = 1; seed <= 150; seed++) {
    const random = dice(seed)
    vi.spyOn(Math, 'random').mockImplementation(random)
    HandPeer.all.length = 0
    const table = new HandTable()
    for (const did of DIDS) table.join(did, without(did))
    await riot(table, random)
    // Looked up only after the riot, since a mesh that was closed there has been replaced in the
    // table by a new one.
    const meshes = DIDS.map(did => table.meshes.get(did)!)
    for (const [at, mesh] of meshes.entries()) {
      mesh.setLineUp(true)
      mesh.setHalted(false)
      mesh.setEnabled(true)
      mesh.setRequested(without(DIDS[at]!))
    }
    await vi.advanceTimersByTimeAsync(90_000)
    for (const mesh of meshes) mesh.setMic(mic())
    table.told()
    await vi.advanceTimersByTimeAsync(30_000)

    const lines = meshes.flatMap(mesh => mesh.linesUp().map(({slotFilled}) => slotFilled))
    const open = HandPeer.all.filter(peer => peer.connectionState === 'connected')
    const isHeard = ({sender}: HandPeer) => sender.encodings.every(({active}) => active)
    // Four people with three others each make 12 line ends, and each end has one open connection.
    // The seed stands on both sides so that a failure names it.
    expect([seed, lines]).toEqual([seed, Array(12).fill(true)])
    expect([seed, open.length, open.every(isHeard)]).toEqual([seed, 12, true])
    // Where all is well, nothing is said.
    expect([seed, table.told()]).toEqual([seed, []])
    for (const mesh of meshes) mesh.close()
  }
})
