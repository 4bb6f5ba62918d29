import {startSandbox} from '../../sandbox/server'
import {type Phone, type PhoneOptions, startPhone} from '../../standin/phone'
import {callsSince} from './calls'
import {Drawn} from './drawn'
import {scriptOf, scriptTime} from './script-time'
import {rest, runToEnd, startSignedIn} from './signed-in'
import {FLOOR, type Step, WAY} from './ways'

const FIRST_PAGE = 'until the first page'
const FIRST_ORDERS = 'until the first orders on it'

/** Milliseconds of each step, in each round. */
type Times = Map<string, number[]>

const sorted = (times: Times, name: string) => (times.get(name) ?? []).toSorted((a, b) => a - b)

function median(times: Times, name: string) {
  const all = sorted(times, name)
  return all[all.length >> 1]
}

/** Does the steps, each until nothing more comes of it. */
async function walk(
  phone: Phone,
  steps: readonly Omit<Step, 'floor'>[],
  take: (name: string, act: () => Promise<unknown>) => unknown,
) {
  for (const {name, before, act} of steps) {
    await before?.(phone)
    await rest(phone)
    await take(name, async () => {
      await act(phone)
      await rest(phone)
    })
  }
}

/** Starts an app, and does all the steps in it. */
async function round(options: PhoneOptions, steps: readonly Omit<Step, 'floor'>[], times: Times) {
  const script = scriptOf(options.bundle)
  const time = async (name: string, task: () => Promise<unknown>, before = 0) => {
    const ms = before + (await scriptTime(script, task))
    times.set(name, [...(times.get(name) ?? []), ms])
    return ms
  }
  let phone!: Phone
  const start = async () => {
    phone = await startPhone(options)
    await phone.hand.see(/^(todayScreen|page)/)
  }
  const ms = await time(FIRST_PAGE, start)
  if (steps === WAY) await time(FIRST_ORDERS, () => phone.hand.see('todayOrders'), ms)
  await walk(phone, steps, time)
  phone.close()
}

/** How many components each step draws, and how many functions it calls: the same on any machine, however busy. */
async function countedOnTheWay(options: PhoneOptions) {
  const drawn = new Drawn()
  const script = scriptOf(options.bundle)
  const counts = new Map<string, {drawn: number; calls: number}>()
  const count = async (name: string, act: () => Promise<unknown>) => {
    drawn.clear()
    await callsSince(script)
    await act()
    counts.set(name, {drawn: drawn.count, calls: (await callsSince(script)).count})
  }
  let phone!: Phone
  await count(FIRST_PAGE, async () => {
    phone = await startPhone({...options, onEngine: drawn.watch})
    await phone.hand.see(/^(todayScreen|page)/)
  })
  await walk(phone, WAY, count)
  return counts
}

/** Both apps in turns, so that a busy moment of the machine meets each. */
async function measure([bundle, empty, rounds]: string[]) {
  const sandbox = await startSandbox({port: 0})
  const {settings} = sandbox
  const used = await startSignedIn(sandbox, {bundle})
  const {memory} = used
  await walk(used, WAY, (_, act) => act())
  used.close()
  const app: Times = new Map()
  const floor: Times = new Map()
  for (let turn = 0; turn < Number(rounds); turn++) {
    await round({bundle: empty}, FLOOR, floor)
    await round({bundle, settings, memory}, WAY, app)
  }
  const counts = await countedOnTheWay({bundle, settings, memory})
  const starts = [
    {name: FIRST_PAGE, floor: FIRST_PAGE},
    {name: FIRST_ORDERS, floor: ''},
  ]
  // Whatever else the machine does only adds: where the least is far below the median, it was busy.
  console.log('script, in ms'.padEnd(30), 'median  least  empty app  components drawn   calls')
  for (const {name, floor: beside} of [...starts, ...WAY]) {
    const times = [median(app, name), sorted(app, name)[0], median(floor, beside)]
    const [middle, least, empty] = times.map(ms => ms?.toFixed(0) ?? '')
    const count = counts.get(name)
    console.log(
      name.padEnd(30),
      middle.padStart(6),
      least.padStart(6),
      empty.padStart(10),
      String(count?.drawn ?? '').padStart(17),
      String(count?.calls ?? '').padStart(7),
    )
  }
}

void runToEnd(measure(process.argv.slice(2)))
