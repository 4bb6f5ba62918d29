/*
 * Plays seeded matches between neighbouring levels, spreads them over several processes and prints
 * win rates, turns and the time a choice takes. It has two roles: started directly it runs the
 * whole table, and as a child process it only plays the seeds it is handed. For that, run passes
 * this module's own path to onEveryCore, and the children answer with what play returns. A match
 * runs either in Node, with its steps checked and a replay, or inside a generated script on the
 * phone's engine, which reports wins alone.
 */
import {fileURLToPath} from 'node:url'
import {checkStep, choiceTimes, playMatch, replay, WAYS} from '../src/lib/voz/engine/testing'
import {onEveryCore, playShare, spread} from './games/cores'
import {onPhoneEngine} from './phone/engine'

/** Matches of a level against the one below it, sides swapped from one to the next. */
interface Run {
  /**
   * Has to equal a name in WAYS, by which play finds the rules and seats.
   */
  way: string
  /**
   * At least 1, because the other side plays at level - 1.
   */
  level: number
  matches: number
  /** Thinks as long as at a table, on the phone's script engine. */
  onPhone?: boolean
}

const MATCHES = 1000
const PHONE_MATCHES = 400
/** The starts that people can choose, and tables of partners. */
const LADDER = [
  'edition 1',
  'edition 1, open start',
  'edition 1, adrar',
  'edition 2',
  'edition 2, open start',
  'walkers',
  'walkers, open start',
]

/** Every match is checked step by step and replayed from its seed. */
function play({way, level, onPhone}: Run, seeds: number[]) {
  // This branch gives no turns, and it neither checks steps nor replays.
  if (onPhone) return onPhoneEngine<{won: number}>(tableScript(way, level, seeds))
  const {rules, seats} = WAYS.find(({name}) => name === way)!
  const tally = {won: 0, turns: 0}
  for (const seed of seeds) {
    // The parity of the seed seats the stronger level. Seed 7 at level 2 gives side 1 and levels
    // [1, 2], so the match counts as won only if side 1 wins.
    const side = seed % 2
    const levels: [number, number] = side === 0 ? [level, level - 1] : [level - 1, level]
    const game = {rules, seats, seed}
    const {state, actions} = playMatch(game, levels, (before, action, step) => {
      checkStep(before, action, step)
      // Counts changes of turn, not actions: several actions in a row by one seat add nothing.
      if (step.state.turn !== before.turn) tally.turns++
    })
    // Compared as JSON text, so the order of properties has to agree as well as their values.
    if (JSON.stringify(replay(game, actions)) !== JSON.stringify(state)) {
      throw new Error(`seed ${seed}: the replay differs`)
    }
    if (state.winner === side) tally.won++
  }
  return tally
}

/**
 * JSON.stringify turns the name into a quoted literal and the seeds into an array within the
 * source. The seating by parity is the same as in play and must change together with it, or the
 * columns would count different things.
 */
const tableScript = (way: string, level: number, seeds: number[]) => `
  import {SIG_TABLE_THINK_MS} from './src/lib/voz/engine/house'
  import {playMatch, WAYS} from './src/lib/voz/engine/testing'
  const {rules, seats} = WAYS.find(({name}) => name === ${JSON.stringify(way)})
  const think = {budget: SIG_TABLE_THINK_MS, now: Date.now}
  const won = ${JSON.stringify(seeds)}.filter(seed => {
    const side = seed % 2
    const levels = side === 0 ? [${level}, ${level - 1}] : [${level - 1}, ${level}]
    return playMatch({rules, seats, seed}, levels, undefined, think).state.winner === side
  })
  print(JSON.stringify({won: won.length}))
`

/** The largest board with every piece free: the most there is to think about. */
const CLOCKED = {edition: 2, oct31: true, sharib: true, holes: 21} as const
const CLOCKED_MATCHES = 6

/** The same choices on the phone's script engine. */
const PHONE_SCRIPT = `
  import {choiceTimes} from './src/lib/voz/engine/testing'
  print(JSON.stringify(choiceTimes(${JSON.stringify(CLOCKED)}, ${CLOCKED_MATCHES}, Date.now)))
`

async function run() {
  const file = fileURLToPath(import.meta.url)
  const levelUp = (way: string, level: number) =>
    onEveryCore<Run, {won: number; turns: number}>(file, {way, level, matches: MATCHES})
  const atTable = (way: string) =>
    onEveryCore<Run, {won: number}>(file, {way, level: 2, matches: PHONE_MATCHES, onPhone: true})
  // The total has to be given where it isn't MATCHES: 230 wins of 400 are 57.5 %, but would read
  // 23.0 % against 1000.
  const percent = (won: number, of = MATCHES) => `${((100 * won) / of).toFixed(1)} %`
  console.log(
    `A level against the one below, sides swapped: ${MATCHES} matches each, and ${PHONE_MATCHES} at a table, on the phone's engine:`,
  )
  const rows: Record<string, Record<string, string | number>> = {}
  for (const way of LADDER) {
    const first = await levelUp(way, 1)
    const second = await levelUp(way, 2)
    rows[way] = {
      '1 beats 0': percent(first.won),
      '2 beats 1': percent(second.won),
      'at a table': percent((await atTable(way)).won, PHONE_MATCHES),
      turns: Math.round(second.turns / MATCHES),
    }
  }
  console.table(rows)
  console.log('No step broke a rule, and every match replayed the same.')
  console.log('A choice of the strongest:')
  console.table({
    Node: spread(choiceTimes(CLOCKED, CLOCKED_MATCHES, () => performance.now())),
    "the phone's engine": spread(onPhoneEngine<number[]>(PHONE_SCRIPT)),
  })
}

// process.send exists only in a process started with a message channel, so children go this way.
// The check of the path keeps a mere import from starting the benchmark.
if (process.send) playShare(play)
else if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
