/*
 * Times a register of 20,000 made-up people and fails the process when it is too slow or
 * incomplete. The script is a text whose names and sizes are filled in here; it runs on the
 * phone's engine and prints one JSON object, which comes back as the times. Those go into a table
 * and are then held against the limits.
 */
import {ARABIC, LATIN} from '../sandbox/distribution/seed/names'
import {onPhoneEngine} from './phone/engine'

const PEOPLE = 20_000
/**
 * Must divide the number of people evenly: 20,000 / 1000 gives 20 pages, while a remainder would
 * be cut off and the count at the end would not match.
 */
const PAGE = 1000
/** A phone takes several times as long as this machine. On it, that much is half a second. */
const MOST_MS = {search: 10, page: 25}

/**
 * Each query runs ten times and the total is divided by ten, because the clock counts whole
 * milliseconds: 37 ms in all is 3.7 ms a search. The slowest query counts, but the mean of the
 * pages.
 */
const SCRIPT = `
import {Register} from './src/lib/distribution/api/register'

const NAMES = ${JSON.stringify([LATIN, ARABIC])}
const TOWNS = ['Rabat', 'Salé', 'Témara', 'سلا']
const person = (at: number) => {
  const {first, last} = NAMES[at % 2]!
  return {
    id: 'person-0000-0000-' + at,
    code: String(210_000 + at),
    cin: 'AB' + (100_000 + ((at * 37) % 900_000)),
    firstName: first[(at * 7) % first.length],
    lastName: last[(at * 13) % last.length],
    phone: '+2126000' + (10_000 + at),
    commune: TOWNS[at % 4],
    neighborhood: 'Hay Nahda ' + (at % 9),
    agentId: 'agent-' + (at % 14),
    confirmed: at % 3 === 0,
  }
}
const pages = Array.from({length: ${PEOPLE / PAGE}}, (_, page) =>
  Array.from({length: ${PAGE}}, (_, at) => person(page * ${PAGE} + at)),
)

const kept: Record<string, string> = {}
const device = {
  get: (key: string) => kept[key],
  set: (key: string, value: string) => Boolean((kept[key] = value)),
  remove: (key: string) => void delete kept[key],
}
const took = (task: () => void) => {
  const start = Date.now()
  task()
  return Date.now() - start
}
const mean = (times: number[]) => times.reduce((sum, ms) => sum + ms, 0) / times.length
const all = (register: Register) => {
  for (const _ of register.read(device)) continue
}

const register = new Register('agent', person => person)
all(register)
const merges: number[] = []
const writes = pages.map((page, at) => {
  merges.push(took(() => register.put(page)))
  register.cursor = String(at)
  return took(() => register.write())
})
register.setLoaded()
const typed = ['k', 'kh', 'kha', 'khad 06', 'الع', '0612 34'].map(query =>
  took(() => {
    for (let turn = 0; turn < 10; turn++) register.search(query, {})
  }) / 10,
)
const again = new Register('agent', person => person)
print(JSON.stringify({
  search: Math.max(...typed),
  page: mean(merges),
  'its writing': mean(writes),
  confirmation: took(() => register.put([{...register.people[9000]!.record, confirmed: true}])),
  start: took(() => all(again)),
  people: again.people.length,
}))
`

/** The register of a large office on the phone's script engine, on this machine. */
const times = onPhoneEngine<Record<keyof typeof MOST_MS | 'people', number>>(SCRIPT)
console.table(times)
/**
 * Only these two have a limit, and a time equal to it still passes: a search of 10 ms is in time,
 * one of 10.1 ms is not.
 */
const slow = (['search', 'page'] as const).filter(name => times[name] > MOST_MS[name])
console.log(`A letter and a page in time: ${slow.length ? `NO: ${slow.join(', ')}` : 'yes'}`)
// The people are counted in a second register, read back from what the first one wrote, so a loss
// in writing or reading fails here too.
if (slow.length || times.people !== PEOPLE) process.exitCode = 1
