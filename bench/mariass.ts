/*
 * Plays matches between two levels in both modes, and prints how often the first level won and how
 * many hands a match took. Started directly, it gives the cases to onEveryCore one after another
 * and turns each tally into a row; in a child process it plays a share of the seeds instead. Last
 * it compares how long choices take on Node and on the phone's engine.
 */
import {fileURLToPath} from 'node:url'
import type {HouseLevel} from '../src/lib/mariass/house/levels'
import {checkStep, choiceTimes, playMatch, replay} from '../src/lib/mariass/testing'
import {onEveryCore, playShare, spread} from './games/cores'
import {onPhoneEngine} from './phone/engine'

/** Some matches of the first level against the second, sides swapped from one to the next. */
interface Run {
  name: string
  levels: [HouseLevel, HouseLevel]
  mode: 'billet' | 'turnike'
  sly?: boolean
  matches: number
}

const RUNS: Run[] = (['billet', 'turnike'] as const).flatMap(mode => [
  {name: `${mode}: normal beats easy`, levels: ['normal', 'easy'], mode, matches: 1000},
  {name: `${mode}: expert beats normal`, levels: ['expert', 'normal'], mode, matches: 1000},
  {name: `${mode}: easy, with claims`, levels: ['easy', 'easy'], mode, sly: true, matches: 3000},
])

/** Every match is checked step by step and replayed from its seed. */
function play({levels, mode, sly}: Run, seeds: number[]) {
  const tally = {won: 0, hands: 0}
  for (const seed of seeds) {
    // The first level has side 0 for even seeds and side 1 for odd ones, so `winner === side`
    // below means that it won. With normal against easy, seed 7 gives side 1 and the players easy,
    // normal: winner 1 then counts for normal.
    const side = seed % 2
    const game = {rules: {mode}, seed}
    const [first, second] = levels
    const players = {levels: side === 0 ? levels : ([second, first] as const), sly}
    const {state, actions} = playMatch(game, players, checkStep)
    if (JSON.stringify(replay(game, actions)) !== JSON.stringify(state)) {
      throw new Error(`seed ${seed}: the replay differs`)
    }
    if (state.winner === side) tally.won++
    tally.hands += state.history.length
  }
  return tally
}

const PHONE_SCRIPT = `
  import {choiceTimes} from './src/lib/mariass/testing'
  print(JSON.stringify(choiceTimes(3, Date.now)))
`

async function run() {
  const file = fileURLToPath(import.meta.url)
  const rows: Record<string, Record<string, string | number>> = {}
  for (const run of RUNS) {
    const {won, hands} = await onEveryCore<Run, ReturnType<typeof play>>(file, run)
    rows[run.name] = {
      matches: run.matches,
      'won by the first': `${((100 * won) / run.matches).toFixed(1)} %`,
      'hands a match': (hands / run.matches).toFixed(1),
    }
  }
  console.table(rows)
  console.log('No step broke a rule, and every match replayed the same.')
  console.log('A choice of the strongest:')
  console.table({
    Node: spread(choiceTimes(20, () => performance.now())),
    "the phone's engine": spread(onPhoneEngine<number[]>(PHONE_SCRIPT)),
  })
}

// A child forked on this file has it as argv[1] too, so the channel to a parent must be asked for
// first: otherwise the child would start the whole run again.
if (process.send) playShare(play)
else if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
