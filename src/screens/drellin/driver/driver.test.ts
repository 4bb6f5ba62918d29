/*
 * Plays whole runs through the driver, with the stems, the picture, the date and the animation
 * frames in the hands of the test. A driver's request for a frame waits in a queue until frame()
 * moves the clock and calls it, so a run moves only when a test says so. The audio is also tested
 * alone, by feeding it events and reading the volumes and files of the faked stems. The store
 * isn't faked or reset between tests: later ones see what earlier ones recorded, and so use other
 * days or compare with counts taken beforehand.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {ticksToCentre} from '@/lib/drellin/run'
import type {DrellinHudState} from './hud-state'

interface Heard {
  file: number
  volume: number
  plays: number
  /**
   * The position in seconds. Playing doesn't move it; only seek or the test itself does.
   */
  at: number
  loops: boolean
}
/**
 * Vitest lifts vi.mock above the imports, so the array its factory uses has to be lifted too.
 * Stems stand in the order in which they were opened, and tests pick them by index.
 */
const stems = vi.hoisted(() => [] as Heard[])
vi.mock('@/platform/audio-player', () => ({
  openStem(file: number, loops = false) {
    const stem = {file, volume: 0, plays: 0, at: 0, loops}
    stems.push(stem)
    return {
      isLoaded: () => true,
      position: () => stem.at,
      play: () => stem.plays++,
      pause() {},
      seek: (seconds: number) => (stem.at = seconds),
      setVolume: (volume: number) => (stem.volume = volume),
      // Swaps the file on the same entry, so a change of sound doesn't add to the number of stems.
      change: (file: number) => (stem.file = file),
      close() {},
    }
  },
}))
/**
 * Imported here and not at the top, so that the faked player is in place before these modules
 * load.
 */
const {DrellinDriver} = await import('./DrellinDriver')
const {DrellinAudio} = await import('./audio/DrellinAudio')
const store = await import('@/state/drellin/store')

const frames: FrameRequestCallback[] = []
let clock = 0
/**
 * One minute before midnight UTC, so that a run can easily outlast its day.
 */
let now = new Date('2026-12-24T23:59:00Z')
let felt: string[] = []
/**
 * How many pictures are open now, and how many were ever made; the difference is what has been
 * closed.
 */
let pictures = {open: 0, made: 0}
let drivers: InstanceType<typeof DrellinDriver>[] = []

beforeEach(() => {
  // Only the timeouts are faked. Frames have their own queue below, and promises must settle as
  // usual for attach to be awaited.
  vi.useFakeTimers({toFake: ['setTimeout', 'clearTimeout']})
  // Emptied in place, because the faked player and the frame stubs hold on to these same arrays.
  frames.length = stems.length = 0
  clock = 0
  felt = []
  pictures = {open: 0, made: 0}
  now = new Date('2026-12-24T23:59:00Z')
  vi.stubGlobal('requestAnimationFrame', (frame: FrameRequestCallback) => frames.push(frame))
  // Ignores the handle and drops the whole queue, which is enough while one driver at a time asks
  // for frames.
  vi.stubGlobal('cancelAnimationFrame', () => (frames.length = 0))
})
afterEach(() => {
  // Done before the real timers return, so that a timeout still pending is cleared by the same
  // fake clock that set it.
  for (const driver of drivers) driver.dispose()
  drivers = []
  vi.useRealTimers()
})

const gl = {endFrameEXP() {}} as never

/** A game whose picture draws nothing. */
function makeGame() {
  const shown: DrellinHudState[] = []
  const openPicture = () => {
    pictures.made++
    pictures.open++
    const nothing = () => {}
    const scene = {setRun: nothing, setGhost: nothing, onEvents: nothing, render: nothing}
    return {scene: scene as never, close: () => pictures.open--}
  }
  const driver = new DrellinDriver(state => shown.push(state), {
    feel: kind => felt.push(kind),
    loadPicture: async () => ({openPicture}),
    now: () => now,
  })
  drivers.push(driver)
  // The latest state told. The driver tells one before any surface is attached, so there is
  // something to read at once.
  return {driver, hud: () => shown.at(-1)!, shown}
}

const frame = (ms = 1000 / 60) => {
  clock += ms
  // The queue is emptied before the callbacks run. A callback that asks for another frame
  // therefore waits for the next call instead of running again in this one.
  for (const next of frames.splice(0)) next(clock)
  // What is written over the picture follows it.
  vi.advanceTimersByTime(0)
}
type Game = ReturnType<typeof makeGame>

/**
 * Plays well until count more pillars are landed on, counted from where the run stands: after 2
 * landings, a count of 3 aims at 5. It banks at each choice, and taps only when unlocked and
 * within 2 ticks of the centre. The limit on tries makes a stuck run fail the expectation instead
 * of hanging.
 */
function land({driver}: Game, count: number) {
  const goal = driver.run.landed + count
  for (let tries = 0; driver.run.landed < goal && tries < 20_000; tries++) {
    if (driver.run.phase === 'choice') driver.bank()
    else if (driver.run.lockT === 0 && ticksToCentre(driver.run, 60) <= 2) driver.tap()
    frame(1000 / 120)
  }
  expect(driver.run.landed).toBe(goal)
}

/**
 * Taps far from the centre, more than 40 ticks away, until the run has fallen.
 */
function fall({driver}: Game) {
  for (let tries = 0; driver.run.phase !== 'fallen' && tries < 2000; tries++) {
    if (ticksToCentre(driver.run, 200) > 40) driver.tap()
    frame()
  }
  expect(driver.run.phase).toBe('fallen')
}

test('it is told of before there is a picture, and a second surface takes the place of the first', async () => {
  const game = makeGame()
  expect(game.hud()).toMatchObject({ready: false, fresh: true})
  game.driver.tap()
  expect(game.driver.run.recorded).toEqual([])
  await game.driver.attach(gl)
  await game.driver.attach(gl)
  // Two pictures were made but one is open, and a single frame is waiting: the second attach
  // closed the first picture and started no second loop.
  expect([pictures.made, pictures.open, frames.length]).toEqual([2, 1, 1])
  frame()
  frame(2000)
  // A stall moves the run by a tenth of a second.
  expect(game.driver.run.tick).toBeLessThan(16)
})

test('a run belongs to the day on which it began, and counts once', async () => {
  const game = makeGame()
  await game.driver.attach(gl)
  land(game, 3)
  expect(store.wasTaught()).toBe(true)
  now = new Date('2026-12-25T00:03:00Z')
  fall(game)
  const {final, isBest} = game.hud()
  // Three landings at 10 points each. Midnight passed during the run, yet the score is stored
  // under the day on which it began.
  expect([final, isBest]).toEqual([30, true])
  expect([store.bestFor('daily', '2026-12-24'), store.bestFor('daily', '2026-12-25')]).toEqual([
    30, 0,
  ])
  expect(felt.at(-1)).toBe('error')
  const {runs} = store.getStats()
  game.driver.tap()
  expect(game.hud()).toMatchObject({fresh: true, day: '2026-12-25'})
  // The run was counted when it fell, so the tap that starts the next one must not count it again.
  expect(store.getStats().runs).toBe(runs)
})

test('a tap in the old rhythm uses up no way back', async () => {
  const game = makeGame()
  await game.driver.attach(gl)
  land(game, 27)
  fall(game)
  expect(game.hud()).toMatchObject({canRevive: true, canRestart: false, reviveGate: 1})
  game.driver.tap()
  // Ten frames of 50 ms: at half a second a tap still does nothing. Four more bring it to 700 ms,
  // by when a restart is allowed.
  for (let ms = 0; ms < 500; ms += 50) frame(50)
  game.driver.tap()
  expect(game.driver.run.phase).toBe('fallen')
  for (let ms = 0; ms < 200; ms += 50) frame(50)
  expect(game.hud().canRestart).toBe(true)
  game.driver.revive()
  // The other thumb comes down in the same frame.
  game.driver.tap()
  frame()
  // Still at 27 pillars: the tap right after the revival neither restarted the run nor spent
  // anything, and the revival can't be had twice.
  expect(game.hud()).toMatchObject({phase: 'orbit', canRevive: false, pillars: 27})
})

test('a fallen run is kept when the phone is put away, and counts once if it goes on', async () => {
  const game = makeGame()
  await game.driver.attach(gl)
  const before = store.getStats()
  land(game, 27)
  fall(game)
  const {final, day} = game.hud()
  game.driver.pause()
  expect(store.bestFor('daily', day)).toBe(final)
  expect(store.getStats().runs).toBe(before.runs + 1)

  game.driver.wake()
  game.driver.revive()
  frame()
  // Going on takes the count back, both the run and its 27 pillars. The second fall then adds them
  // once, as 27 + 1 = 28.
  expect(store.getStats()).toMatchObject({runs: before.runs, pillars: before.pillars})
  land(game, 1)
  fall(game)
  expect(store.getStats()).toMatchObject({runs: before.runs + 1, pillars: before.pillars + 28})
})

test('out of sight it stands still, and the first tap only goes on', async () => {
  const game = makeGame()
  await game.driver.attach(gl)
  land(game, 2)
  game.driver.pause()
  expect([game.hud().paused, frames.length]).toEqual([true, 0])
  game.driver.wake()
  expect([game.hud().paused, frames.length]).toEqual([true, 0])
  // The phone has made a new surface meanwhile.
  await game.driver.attach(gl)
  // A new surface alone doesn't set a paused run going; the tap below does, and isn't recorded as
  // a move.
  expect(frames.length).toBe(0)
  const {length} = game.driver.run.recorded
  game.driver.tap()
  expect([game.hud().paused, game.driver.run.recorded.length, frames.length]).toEqual([
    false,
    length,
    1,
  ])
})

test('another mode keeps the daily run under its day', async () => {
  const game = makeGame()
  await game.driver.attach(gl)
  // A day no other test plays on, so its best can come only from here. The restart is needed
  // because a run keeps the day it began with.
  now = new Date('2026-12-20T10:00:00Z')
  game.driver.restart()
  land(game, 2)
  game.driver.setMode('practice')
  expect(store.bestFor('daily', '2026-12-20')).toBe(20)
  land(game, 4)
  game.driver.restart()
  expect([store.bestFor('practice', ''), store.bestFor('daily', '2026-12-20')]).toEqual([40, 20])
  game.driver.setMode('daily')
})

test('a phone that can’t draw says so', async () => {
  const shown: DrellinHudState[] = []
  const driver = new DrellinDriver(state => shown.push(state), {
    feel() {},
    loadPicture: () => Promise.reject(new Error('No GL')),
  })
  expect(await driver.attach(gl)).toBe(false)
  expect(shown.at(-1)).toMatchObject({ready: false, failed: true})
  driver.dispose()
})

test('only the newest surface counts, also when an older one fails late', async () => {
  const shown: DrellinHudState[] = []
  const dead = {} as never
  const openPicture = (context: unknown) => {
    if (context === dead) throw new Error('The surface is gone')
    const nothing = () => {}
    const scene = {setRun: nothing, setGhost: nothing, onEvents: nothing, render: nothing}
    return {scene: scene as never, close: nothing}
  }
  const driver = new DrellinDriver(state => shown.push(state), {
    feel() {},
    loadPicture: async () => ({openPicture}),
  })
  drivers.push(driver)
  // Both are under way at once. The failure belongs to the older surface, so it must not mark the
  // newer one as failed; below, the same failure on the newest surface does.
  expect(await Promise.all([driver.attach(dead), driver.attach(gl)])).toEqual([false, true])
  expect(shown.at(-1)).toMatchObject({ready: true, failed: false})
  expect(await driver.attach(dead)).toBe(false)
  expect(shown.at(-1)).toMatchObject({ready: false, failed: true})
  expect(frames).toEqual([])
})

test('both sets of tones share their players, and the one that rings is left to', () => {
  const audio = new DrellinAudio({enabled: true})
  audio.load()
  expect(stems).toHaveLength(33)
  // The order of opening is 13 loops, 12 tones and 8 effects with one voice each, 33 in all, so
  // the tones are at 13 to 24.
  const tones = stems.slice(13, 25)
  const first = tones.map(({file}) => file)
  audio.update(1 / 60)
  const at = {x: 0, y: 0, z: 0}
  const land = {type: 'land', grade: 'perfect', streak: 17, at, jackpot: false} as never
  audio.onEvents([land, {type: 'tier', from: 3, to: 4}])
  const changed = () => tones.filter(({file}, i) => file !== first[i]).length
  // The tone just struck keeps its file while it rings. Forty updates later, about 0.67 seconds,
  // the twelfth has changed too.
  expect(changed()).toBe(11)
  for (let i = 0; i < 40; i++) audio.update(1 / 60)
  expect([changed(), stems.length]).toEqual([12, 33])
  audio.release()
})

test('the music follows the tier with the next bar, and a miss at once', () => {
  const audio = new DrellinAudio({enabled: true})
  audio.load()
  const loops = stems.filter(({loops}) => loops)
  const heard = () => loops.filter(({volume}) => volume > 0.01).length
  const run = (seconds: number) => {
    for (let i = 0; i < seconds * 60; i++) {
      // The first loop is the clock by which the audio finds the bar, so it is moved by hand and
      // wraps at the loop's 8 seconds.
      loops[0].at = (loops[0].at + 1 / 60) % 8
      audio.update(1 / 60)
    }
  }
  // At 1 second the beat and the one layer of tier 0 sound. The tier rises there, and nothing
  // changes at 1.5. At 2.5 the bar line at 2 has passed, and the beat sounds with the four layers
  // of tier 3. A miss waits for no bar: half a second later only a quieter beat is left.
  run(1)
  expect(heard()).toBe(2)
  audio.onEvents([{type: 'tier', from: 0, to: 3}])
  run(0.5)
  expect(heard()).toBe(2)
  run(1)
  expect(heard()).toBe(5)
  audio.onEvents([{type: 'miss', pillar: 1, dist: 2, at: {x: 0, y: 0, z: 0}}])
  run(0.5)
  expect([heard(), Number(loops[0].volume.toFixed(2))]).toEqual([1, 0.36])
  audio.release()
})

test('fourteen days are kept, and one ghost', () => {
  const result = {score: 0, pillars: 1, peakMultiplier: 2, bestStreak: 1}
  const recording = {v: 1, seed: 1, inputs: [], ticks: 0, pillars: 0, score: 0} as const
  for (let day = 1; day <= 15; day++) {
    const on = `2027-01-${String(day).padStart(2, '0')}`
    store.recordRun({mode: 'daily', day: on, result: {...result, score: day}, recording})
  }
  // Each day's score is its number, so 2 shows that the second day survived while the first made
  // room for the fifteenth.
  expect([store.bestFor('daily', '2027-01-01'), store.bestFor('daily', '2027-01-02')]).toEqual([
    0, 2,
  ])
  expect(store.ghostFor('2027-01-14')).toBeNull()
  expect(store.ghostFor('2027-01-15')).toMatchObject({seed: 1})
  const again = {
    mode: 'daily',
    day: '2027-01-15',
    result: {...result, score: 15},
    recording,
  } as const
  // An equal score is no new best; it has to be beaten.
  expect(store.recordRun(again).isBest).toBe(false)
})
