/*
 * Plays seeded matches between two levels of play at tables of two, three and four, and prints the
 * share won by the first level, the hands per match and the time per match.
 */
import {checkStep, playMatch} from '../src/lib/ronda/referee'

const N = Number(process.argv[2] ?? 400)
const which = process.argv[3]
for (const players of [2, 3, 4] as const)
  for (const [a, b] of [
    ['normal', 'easy'],
    ['expert', 'normal'],
    ['expert', 'easy'],
  ] as const) {
    if (which && !which.includes(String(players))) continue
    let won = 0,
      hands = 0
    const t = performance.now()
    const sides = players === 3 ? 3 : 2
    for (let seed = 0; seed < N; seed++) {
      // The first level changes sides with the seed: on three sides, seeds 0, 1 and 2 seat it at
      // 0, 1 and 2. Equal play would thus win about 33 % there, and 50 % on two sides.
      const side = seed % sides
      const levels = Array(sides).fill(b)
      levels[side] = a
      const {state} = playMatch({rules: {players}, seed}, levels, checkStep)
      if (state.winner === side) won++
      hands += state.history.length
    }
    console.log(
      players,
      a,
      b,
      ((100 * won) / N).toFixed(1),
      '%',
      (hands / N).toFixed(1),
      'hands',
      ((performance.now() - t) / N).toFixed(1),
      'ms/match',
    )
  }
