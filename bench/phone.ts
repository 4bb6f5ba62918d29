/**
 * How long the phone's engine works on the app's own script, beside an empty app on the same stack.
 *
 *     npm run bench -- phone [--rounds 3] [--bundle FOLDER --empty FOLDER]
 *     npm run bench -- phone --why follow
 *
 * With `--why` nothing is timed: for the steps with that word in their names it tells which components were drawn,
 * and for what. With folders nothing is built.
 */
import {mkdtempSync, readdirSync, rmSync} from 'node:fs'
import {tmpdir} from 'node:os'
import {join} from 'node:path'
import {parseArgs} from 'node:util'
import {type Sandbox, startSandbox} from '../sandbox/server'
import {buildPhone} from '../scripts/run.mjs'
import {signIn} from '../standin/owner/sign-in'
import {type Phone, type PhoneOptions, startPhone} from '../standin/phone'
import {Drawn} from './phone/drawn'
import {scriptTime} from './phone/script-time'
import {FLOOR, type Step, WAY} from './phone/ways'

const {values} = parseArgs({
  options: {
    rounds: {type: 'string', default: '3'},
    why: {type: 'string'},
    bundle: {type: 'string'},
    empty: {type: 'string'},
  },
})
const STILL_MS = 600
const rest = ({hand}: Phone) => hand.rest(STILL_MS, 5000)

async function build(folder: string, options?: {cwd: string}) {
  const {code, output} = await buildPhone(folder, options)
  if (code !== 0) throw new Error(output)
  return folder
}

const scriptOf = (bundle: string) =>
  readdirSync(join(bundle, '_expo/static/js/android')).find(name => name.endsWith('.js'))!

/** Milliseconds of each step, in each round. */
class Times {
  private readonly all = new Map<string, number[]>()

  add(name: string, ms: number) {
    this.all.set(name, [...(this.all.get(name) ?? []), ms])
  }

  median(name: string) {
    const times = (this.all.get(name) ?? []).toSorted((a, b) => a - b)
    return times[times.length >> 1]
  }
}

/** One start of an app, and all that is done in it. */
async function round(
  options: PhoneOptions,
  times: Times,
  first: string[],
  steps: readonly Omit<Step, 'floor'>[],
) {
  const script = scriptOf(options.bundle)
  let phone!: Phone
  const starts = async () => {
    phone = await startPhone(options)
    await phone.hand.see(first[0])
  }
  times.add('the first page', await scriptTime(script, starts))
  if (first[1]) {
    const fills = () => phone.hand.see(first[1])
    times.add('what it is filled with', await scriptTime(script, fills))
  }
  await rest(phone)
  for (const {name, before, act} of steps) {
    await before?.(phone)
    await rest(phone)
    const ms = await scriptTime(script, async () => {
      await act(phone)
      await rest(phone)
    })
    times.add(name, ms)
  }
  phone.close()
}

async function signedIn(sandbox: Sandbox, bundle: string, onEngine?: PhoneOptions['onEngine']) {
  const phone = await startPhone({bundle, settings: sandbox.settings, onEngine})
  await signIn(phone, sandbox.accounts.amina)
  await rest(phone)
  return phone
}

async function measure(sandbox: Sandbox, bundle: string, empty: string) {
  const {settings} = sandbox
  const {memory, close} = await signedIn(sandbox, bundle)
  close()
  const [app, floor] = [new Times(), new Times()]
  for (let turn = 0; turn < Number(values.rounds); turn++) {
    await round({bundle: empty}, floor, ['page'], FLOOR)
    await round({bundle, settings, memory}, app, ['todayScreen', 'todayOrders'], WAY)
  }
  const START: Pick<Step, 'name' | 'floor'>[] = [
    {name: 'the first page', floor: 'the first page'},
    {name: 'what it is filled with', floor: ''},
  ]
  console.log(`${'script, in ms'.padEnd(26)}    app  empty`)
  for (const {name, floor: beside} of [...START, ...WAY]) {
    const figures = [app.median(name), floor.median(beside)]
    const shown = figures.map(ms => (ms === undefined ? '' : ms.toFixed(0)).padStart(7))
    console.log(name.padEnd(26), ...shown)
  }
}

/** Tells what was drawn in the steps of such a name. */
async function explain(sandbox: Sandbox, bundle: string, word: string) {
  const drawn = new Drawn()
  const phone = await signedIn(sandbox, bundle, drawn.watch)
  for (const {name, before, act} of WAY) {
    await before?.(phone)
    await rest(phone)
    drawn.clear()
    await act(phone)
    await rest(phone)
    if (name.includes(word)) console.log(`\n${name}\n${drawn.told()}`)
  }
}

async function main() {
  const scratch = mkdtempSync(join(tmpdir(), 'mirvak-phone-'))
  const sandbox = await startSandbox({port: 0})
  try {
    const bundle = values.bundle ?? (await build(join(scratch, 'app')))
    if (values.why !== undefined) return await explain(sandbox, bundle, values.why)
    const cwd = join(import.meta.dirname, 'empty')
    await measure(sandbox, bundle, values.empty ?? (await build(join(scratch, 'empty'), {cwd})))
  } finally {
    rmSync(scratch, {recursive: true, force: true})
  }
}

void main().then(
  () => process.exit(),
  error => {
    console.error(error)
    process.exit(1)
  },
)
