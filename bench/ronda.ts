/*
 * Plays many seeded matches between computer players of different levels, and times how long a
 * choice takes in Node and on the phone's engine. The same file has two roles: started directly,
 * it hands each run to the cores and prints the tables; started as a child process, it plays the
 * seeds it is given and returns a tally. A broken rule or a replay that differs throws, so the
 * closing line is reached only when all matches passed.
 */
import {fileURLToPath} from 'node:url'
import type {HouseLevel} from '../src/lib/ronda/house/levels'
import {checkStep, choiceTimes, levelsFor, playMatch, replay} from '../src/lib/ronda/testing'
import type {RondaRules} from '../src/lib/ronda/types'
import {onEveryCore, playShare, spread} from './games/cores'
import {onPhoneEngine} from './phone/engine'

/** Matches of one side against the others, which side it is changes from one to the next. */
interface Run {
  name: string
  levels: [one: HouseLevel, others: HouseLevel]
  rules: Partial<RondaRules>
  /**
   * The total over all cores; the shares and the hands a match are divided by it.
   */
  matches: number
}

const PLAYERS = [2, 3, 4] as const
/**
 * Nine runs: two pairings of levels for each of three table sizes, then one run of changed rules
 * for each size.
 */
const RUNS: Run[] = [
  ...PLAYERS.flatMap((players): Run[] => [
    {
      name: `${players} players: normal beats easy`,
      levels: ['normal', 'easy'],
      rules: {players},
      matches: 1000,
    },
    {
      name: `${players} players: expert beats normal`,
      levels: ['expert', 'normal'],
      rules: {players},
      matches: 1000,
    },
  ]),
  ...PLAYERS.map(
    (players): Run => ({
      name: `${players} players: normal, every other rule`,
      levels: ['normal', 'normal'],
      rules: {players, chain: false, acesHigh: true, dealerDuty: true},
      matches: 1500,
    }),
  ),
]

/** Every match is checked step by step and replayed from its seed. */
function play({levels, rules}: Run, seeds: number[]) {
  const tally = {won: 0, hands: 0}
  for (const seed of seeds) {
    const game = {rules, seed}
    const {side, bySide} = levelsFor(game, ...levels)
    const {state, actions} = playMatch(game, bySide, checkStep)
    // Compared as text, so the order of keys counts as well as their values.
    if (JSON.stringify(replay(game, actions)) !== JSON.stringify(state)) {
      throw new Error(`seed ${seed}: the replay differs`)
    }
    if (state.winner === side) tally.won++
    tally.hands += state.history.length
  }
  return tally
}

const PHONE_SCRIPT = `
  import {choiceTimes} from './src/lib/ronda/testing'
  print(JSON.stringify(choiceTimes({players: 4}, 2, Date.now)))
`

async function run() {
  const file = fileURLToPath(import.meta.url)
  const rows: Record<string, Record<string, string | number>> = {}
  for (const run of RUNS) {
    const {won, hands} = await onEveryCore<Run, ReturnType<typeof play>>(file, run)
    // With three players each stands alone, so luck gives 33.3 %; two and four players count as
    // two sides, which gives 50.0 %.
    const fair = run.rules.players === 3 ? 1 / 3 : 1 / 2
    rows[run.name] = {
      matches: run.matches,
      'won by the first': `${((100 * won) / run.matches).toFixed(1)} %`,
      'by luck alone': `${(100 * fair).toFixed(1)} %`,
      'hands a match': (hands / run.matches).toFixed(1),
    }
  }
  console.table(rows)
  console.log('No step broke a rule, and every match replayed the same.')
  console.log('A choice of the strongest, with four players:')
  console.table({
    Node: spread(choiceTimes({players: 4}, 10, () => performance.now())),
    "the phone's engine": spread(onPhoneEngine<number[]>(PHONE_SCRIPT)),
  })
}

// A child process has `process.send`, and its script path is this file too, so this must be asked
// first, or each child would start the whole run again. A mere import does neither.
if (process.send) playShare(play)
else if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
