import {describe, expect, test} from 'vitest'
import {EDGE_SLACK, LAND_LOCK, MAX_MULTIPLIER, PERFECT_FRAC, STEP} from './constants'
import {Drellin, FORWARD} from './course'
import {Ghost, packRecording, unpackRecording} from './ghost'
import {atTier, TIER_LOOK} from './palette'
import {finalRecording, finalResult, replayScore} from './results'
import {classify, nextFlow, nextMultiplier, pointsFor, speedFor, tierOf} from './rules'
import {DrellinRun, type Point, type Recording, type RunEvent, ticksToCentre} from './run'
import {dailySeed, hash01, hashString, mulberry32, practiceSeed, utcDay} from './seeds'

const far = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y, a.z - b.z)

/** Plays so many pillars, each when it is right, or so many ticks late. */
function play(run: DrellinRun, pillars: number, late = (_pillar: number) => 0) {
  const events: [number, RunEvent][] = []
  const step = () => {
    run.step()
    for (const event of run.drain()) events.push([run.tick, event])
  }
  while (run.landed < pillars && run.phase !== 'fallen') {
    if (run.phase === 'choice') run.input(run.landed % 50 ? 'ride' : 'bank')
    else {
      const wait = ticksToCentre(run) + late(run.landed)
      for (let i = 0; i < wait; i++) step()
      run.input('tap')
    }
    step()
  }
  return events
}

describe('numbers', () => {
  test('a seed gives the same numbers everywhere', () => {
    expect(hashString('')).toBe(0x811c9dc5)
    expect(hashString('a')).toBe(0xe40c292c)
    const random = mulberry32(42)
    expect([random(), random()]).toEqual([0.6011037519201636, 0.44829055899754167])
    expect(hash01(1, 2, 3)).not.toBe(hash01(1, 3, 2))
    expect([practiceSeed(() => 0), practiceSeed(() => 1 - 2 ** -33)]).toEqual([0, 2 ** 32 - 1])
    expect(dailySeed('2026-01-07')).toBe(hashString('mirvak-drellin:2026-01-07'))
  })

  test('a day is that of the whole world', () => {
    expect(utcDay(new Date('2025-03-06T23:30:00-02:00'))).toBe('2025-03-07')
    expect(utcDay(new Date('2026-01-07T00:00:00Z'))).toBe('2026-01-07')
  })

  test('grades, multipliers and tiers at their bounds', () => {
    expect([classify(PERFECT_FRAC, 1), classify(1 + EDGE_SLACK, 1), classify(1.41, 1)]).toEqual([
      'perfect',
      'edge',
      'miss',
    ])
    expect(nextMultiplier(MAX_MULTIPLIER, 'perfect', true)).toBe(MAX_MULTIPLIER)
    expect([1, 5].map(from => nextMultiplier(from, 'edge', false))).toEqual([1, 2])
    expect([1, 2, 3, 17, 18, 99].map(tierOf)).toEqual([0, 0, 1, 3, 4, 4])
    expect(pointsFor(1).riding).toBe(0)
    expect([nextFlow(1, 'perfect'), nextFlow(0.1, 'edge')]).toEqual([1, 0])
    expect(speedFor(150, 0, false)).toBe(speedFor(900, 0, false))
    expect([atTier(TIER_LOOK.stars, 2.5), atTier(TIER_LOOK.stars, 7)]).toEqual([0.775, 1.2])
  })
})

test('the course leads forward, and nobody has to guess where the next pillar stands', () => {
  const course = new Drellin(dailySeed('2026-12-24'))
  for (let i = 0; i < 5000; i++) {
    const turn = Math.abs(course.angle(i, i + 1) - FORWARD)
    expect(turn).toBeLessThan((59 / 180) * Math.PI)
    const here = course.at(i)
    const after = course.at(i + 2)
    expect(Math.hypot(after.x - here.x, after.z - here.z)).toBeGreaterThan(8.5)
    expect(here.checkpoint).toBe(i > 0 && i % 25 === 0)
    if (here.jackpot) expect(here.checkpoint || i < 6).toBe(false)
  }
})

describe('a run', () => {
  const late = (pillar: number) => (pillar % 5 === 4 ? 6 : 0)

  test('plays again as it was, tick for tick, and no ball ever jumps', () => {
    const run = new DrellinRun(7, {day: '2026-12-24'})
    const events = play(run, 200, late)
    expect(run.landed).toBe(200)
    const recording = finalRecording(run)
    const again = new DrellinRun(7, {replay: recording})
    const seen: [number, RunEvent][] = []
    let balls = [{...again.comet}, {...again.anchor}]
    while (again.tick < run.tick) {
      again.step()
      const told = again.drain()
      for (const event of told) seen.push([again.tick, event])
      // At a landing the two change roles.
      if (told.some(({type}) => type === 'land')) balls.reverse()
      const now = [{...again.comet}, {...again.anchor}]
      for (const [at, ball] of now.entries()) expect(far(ball, balls[at])).toBeLessThan(0.25)
      balls = now
    }
    expect(seen).toEqual(events)
    expect(replayScore(recording)).toMatchObject({valid: true, pillars: 200})
    expect(replayScore({...recording, score: recording.score + 1}).valid).toBe(false)
    expect(unpackRecording(packRecording(recording))).toEqual(recording)
  })

  test('a second tap within the lock does nothing, and is recorded', () => {
    const run = new DrellinRun(7)
    play(run, 3)
    run.input('tap')
    run.step()
    expect([run.landed, run.phase, run.recorded.length]).toEqual([3, 'orbit', 4])
    for (let i = 0; i <= LAND_LOCK / STEP; i++) run.step()
    run.input('tap')
    run.step()
    expect(run.phase).toBe('fallen')
  })

  test('a fall loses the pot, and a gate leads back once', () => {
    const run = new DrellinRun(11)
    play(run, 25)
    expect(run.phase).toBe('choice')
    const {pot, safe} = run
    expect(pot).toBeGreaterThan(0)
    run.input('bank')
    run.step()
    expect([run.safe, run.pot, run.multiplier]).toEqual([safe + pot, 0, 1])
    play(run, 30)
    const fall = () => {
      for (let i = 0; i < 40; i++) run.step()
      run.input('tap')
      run.step()
    }
    fall()
    expect([run.phase, finalResult(run).score]).toEqual(['fallen', run.safe])
    expect(run.canRevive).toBe(true)
    run.input('revive')
    run.step()
    expect([run.pivot, run.safe, run.landed]).toEqual([25, safe + pot, 30])
    fall()
    expect(run.canRevive).toBe(false)
  })
})

test('what is stored reads as it was written, and what is damaged as nothing', () => {
  const recording: Recording = {
    v: 1,
    seed: 5,
    ticks: 300,
    pillars: 25,
    score: 10,
    inputs: [
      {t: 100, k: 'tap', p: 1},
      {t: 250, k: 'bank', p: 25},
    ],
  }
  expect(JSON.parse(packRecording(recording)).inputs).toBe('2sT1,6yBp')
  const broken = ['null', '{', '[]', '{"v":1,"seed":5,"inputs":"2st1"}', '{"v":2,"seed":5}']
  for (const text of broken) expect(unpackRecording(text)).toBeNull()
})

test('a ghost that is far behind catches up by and by', () => {
  const run = new DrellinRun(7)
  play(run, 10)
  const ghost = new Ghost(finalRecording(run))
  ghost.syncTo(500)
  expect(ghost.run.tick).toBe(120)
  ghost.syncTo(60)
  expect(ghost.run.tick).toBe(120)
})

/** Played when the game was made: two gates, one ridden and one banked, and a fall. */
const PLAYED = `
  4aT1 8wT2 dgT3 hhT4 ltT5 psT6 teT7 wyT8 11dT9 168Ta 1arTb 1ehTc 1ibTd 1mfTe 1qdTf 1udTg
  1y6Th 21tTi 25rTj 2b1Tk 2efTl 2igTm 2m6Tn 2pxTo 2tlTp 2tmRp 2wvTq 316Tr 35lTs 39xTt
  3ecTu 3i1Tv 3l5Tw 3pqTx 3tdTy 3wwTz 40jT10 44iT11 47mT12 4bzT13 4g5T14 4keT15 4o1T16
  4s0T17 4v8T18 4ygT19 53gT1a 57vT1b 5bpT1c 5g0T1d 5jcT1e 5jdB1e 5muT1f 5pqT1g 5tpT1h
  5x2T1i 5xxT1j
`

test('a run that was stored long ago still plays as it did', () => {
  const inputs = PLAYED.trim().split(/\s+/).join()
  const facts = {v: 1, seed: 1674464785, day: '2026-12-24', ticks: 7703, pillars: 54, score: 10130}
  const recording = unpackRecording(JSON.stringify({...facts, inputs}))!
  expect(recording.seed).toBe(dailySeed(facts.day))
  expect(replayScore(recording)).toEqual({score: 10130, pillars: 54, valid: true})
})
