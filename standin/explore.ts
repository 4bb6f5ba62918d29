/**
 * Somebody curious with the phone's own app, for as long as one wants.
 *
 *     npm run explore -- [--minutes 10] [--seconds 12] [--as amina] [--language ar] [--owner wary] [SCREEN …]
 *
 * Each screen has so many seconds; names of screens choose these alone. Without a language and an owner, they
 * take turns: one who allows and chooses whatever they are asked, one who does neither (`wary`), and one who has the
 * screen read aloud and wants nothing to move (`listening`). With `--bundle FOLDER` nothing is built.
 */
import {parseArgs} from 'node:util'
import {startSandbox} from '../sandbox/server'
import {Curious} from './owner/curious'
import type {OWNERS} from './owner/owner'
import {signIn} from './owner/sign-in'
import {type Phone, startPhone} from './phone'
import {ScreenList} from './screens'

type OwnerName = keyof typeof OWNERS

const {values, positionals} = parseArgs({
  allowPositionals: true,
  options: {
    bundle: {type: 'string'},
    minutes: {type: 'string', default: '10'},
    seconds: {type: 'string', default: '12'},
    as: {type: 'string', default: 'amina'},
    language: {type: 'string'},
    owner: {type: 'string'},
  },
})
const end = Date.now() + Number(values.minutes) * 60_000
const ASIDE_MS = 10 * 60_000
const LOOKS_MS = 40_000
/** So many screens are opened by one start of the app. */
const AT_ONCE = 30
const TURNS: [language: string, owner: OwnerName][] = [
  ['en', 'open'],
  ['ar', 'wary'],
  ['fr', 'listening'],
  ['ar', 'open'],
  ['en', 'wary'],
  ['fr', 'open'],
  ['ar', 'listening'],
]
const told = new Set<string>()

/** Each fault once, whoever meets it, and where it was met first. */
function tellNew({faults}: Phone, who: string) {
  for (const [at, {kind, message, stack}] of faults.all.entries()) {
    const id = [kind, message.replace(/\d+/g, ''), ...stack.slice(0, 3)].join(' ')
    if (told.has(id)) continue
    told.add(id)
    console.log(`\n${who}: ${faults.told()[at]}`)
  }
}

/** What is drawn already has to bear that its looks change. */
async function changeLooks(phone: Phone, handle: string) {
  phone.faults.during = 'Looks'
  await phone.follow(`profile/${handle}`)
  const openSettings = () => phone.follow('settings/appearance')
  await openSettings()
  await new Curious(phone, openSettings).explore(LOOKS_MS)
  await phone.back(2)
}

/** What was loaded has become old, and is loaded anew under the eyes of whoever comes back to it. */
async function comeBackLater(phone: Phone) {
  const {during} = phone.faults
  phone.passTime(ASIDE_MS)
  await phone.follow('settings/about')
  phone.faults.during = `${during} > later`
  await phone.back()
}

async function explore(names: string[], [language, owner]: (typeof TURNS)[0]) {
  const sandbox = await startSandbox({port: 0})
  // Their list opens every screen.
  const settings = {...sandbox.settings, IS_INTERNAL: 'true'}
  const phone = await startPhone({bundle: values.bundle!, settings, language, owner})
  const who = `${language}, ${owner}`
  const account = sandbox.accounts[values.as]
  await signIn(phone, account)
  if (!positionals.length) await changeLooks(phone, account.handle)
  const screens = new ScreenList(phone)
  const all = positionals.length ? positionals : await screens.names()
  // A short run begins elsewhere than the last.
  const first = Math.floor(Math.random() * all.length)
  const own = names.length ? names : [...all.slice(first), ...all.slice(0, first)]
  for (const name of own.splice(0, AT_ONCE)) {
    if (Date.now() > end) break
    phone.faults.during = name
    const open = () => screens.open(name)
    try {
      await open()
      await new Curious(phone, open).explore(Number(values.seconds) * 1000)
      await comeBackLater(phone)
      await screens.leave()
    } catch (error) {
      phone.faults.add('logged', error)
    }
    tellNew(phone, who)
  }
  phone.close()
  await sandbox.close()
  return own
}

async function main() {
  let left: string[] = []
  for (let turn = 0; Date.now() < end; turn++) {
    const [language, owner] = TURNS[turn % TURNS.length]
    left = await explore(left, [
      values.language ?? language,
      (values.owner as OwnerName | undefined) ?? owner,
    ])
    console.log(`${left.length} screens left in this round, ${told.size} faults until now`)
  }
}

main().then(
  () => process.exit(told.size ? 1 : 0),
  error => {
    console.error(error)
    process.exit(1)
  },
)
