import {fileURLToPath} from 'node:url'
import {checkStep, choiceTimes, playMatch, replay, WAYS} from '../src/lib/sig/engine/referee'
import {onPhoneEngine} from './phone/engine'

const MATCHES = 1000
/** The starts that people can choose, and tables of partners. */
const LADDER = [
  'edition 1',
  'edition 1, open start',
  'edition 2, open start',
  'walkers',
  'walkers, open start',
]

const percent = (won: number) => `${((100 * won) / MATCHES).toFixed(1)} %`

/** Every match is checked step by step and replayed from its seed. */
function ladder({rules, seats}: (typeof WAYS)[number], level: number) {
  let won = 0
  let passes = 0
  for (let seed = 0; seed < MATCHES; seed++) {
    const side = seed % 2
    const levels: [number, number] = side === 0 ? [level, level - 1] : [level - 1, level]
    const game = {rules, seats, seed}
    const match = playMatch(game, levels, checkStep)
    if (JSON.stringify(replay(game, match.actions)) !== JSON.stringify(match.state)) {
      throw new Error(`seed ${seed}: the replay differs`)
    }
    if (match.state.winner === side) won++
    passes += match.passes
  }
  return {won, turns: Math.round(passes / MATCHES)}
}

/** The largest board with every piece free: the most there is to think about. */
const CLOCKED = {edition: 2, oct31: true, sharib: true, holes: 21} as const
const CLOCKED_MATCHES = 6

function spread(times: number[]) {
  const at = (share: number) => `${times[Math.floor(times.length * share)].toFixed(1)} ms`
  return {choices: times.length, median: at(0.5), '99 %': at(0.99), longest: at(1 - 1e-9)}
}

/** The same choices on the phone's script engine. */
const PHONE_SCRIPT = `
  import {choiceTimes} from './src/lib/sig/engine/referee'
  print(JSON.stringify(choiceTimes(${JSON.stringify(CLOCKED)}, ${CLOCKED_MATCHES}, Date.now)))
`

export async function run() {
  console.log(`A level against the one below, ${MATCHES} matches each, sides swapped:`)
  const rows: Record<string, Record<string, string | number>> = {}
  for (const way of WAYS.filter(({name}) => LADDER.includes(name))) {
    const first = ladder(way, 1)
    const second = ladder(way, 2)
    rows[way.name] = {
      '1 beats 0': percent(first.won),
      '2 beats 1': percent(second.won),
      turns: second.turns,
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

if (process.argv[1] === fileURLToPath(import.meta.url)) void run()
