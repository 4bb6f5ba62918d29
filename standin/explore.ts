/**
 * Somebody curious with the phone's own app, for as long as one wants.
 *
 *     npm run explore -- [--minutes 10] [--seconds 12] [--as amina] [--language ar] [--owner wary] [SCREEN …]
 *
 * `--as new` is somebody who has just signed up, and `--edition games` the other app. Each screen has so many
 * seconds; names of screens choose these alone. Without a language and an owner, they take turns: one who allows and
 * chooses whatever they are asked, one who does neither (`wary`), and one who has the screen read aloud and wants
 * nothing to move (`listening`). With `--bundle FOLDER` nothing is built.
 */
import {parseArgs} from 'node:util'
import {type Sandbox, startSandbox} from '../sandbox/server'
import {callsTo} from '../sandbox/test-calls'
import {GAMES} from './owner/buttons'
import {Curious} from './owner/curious'
import type {OWNERS} from './owner/owner'
import {signIn} from './owner/sign-in'
import {type Phone, startPhone} from './phone'
import {ScreenList} from './screens'

type OwnerName = keyof typeof OWNERS
type Pages = Pick<ScreenList, 'names' | 'open' | 'leave'>

const {values, positionals} = parseArgs({
  allowPositionals: true,
  options: {
    bundle: {type: 'string'},
    minutes: {type: 'string', default: '10'},
    seconds: {type: 'string', default: '12'},
    as: {type: 'string', default: 'amina'},
    language: {type: 'string'},
    owner: {type: 'string'},
    edition: {type: 'string', default: 'main'},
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
const isGames = values.edition === 'games'
/** The other edition has no list of its screens, but addresses. */
const GAMES_PAGES = [
  ...['', '/voz', '/mariass', '/ronda', '/drellin', '/sig/TEAA', '/room/SAND24'],
  ...['/player', '/leaderboard', '/store'],
].map(path => `games${path}`)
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

/** A seeded account by its short name, or a new one. */
async function accountOf(sandbox: Sandbox) {
  if (values.as !== 'new') return sandbox.accounts[values.as]
  const account = {handle: 'rim.mirvak.test', password: 'salam-salam'}
  const body = {...account, email: 'rim@mail.com'}
  await callsTo(sandbox).xrpc('com.atproto.server.createAccount', {body})
  return account
}

/** What one explores from. */
function pagesOf(phone: Phone): Pages {
  if (!isGames) return new ScreenList(phone)
  return {
    names: async () => GAMES_PAGES,
    open: phone.follow,
    leave: phone.back,
  }
}

async function explore(names: string[], [language, owner]: (typeof TURNS)[0]) {
  const sandbox = await startSandbox({port: 0})
  // Their list opens every screen.
  const settings = {...sandbox.settings, IS_INTERNAL: 'true', OTHER_GAMES: 'true'}
  const application = isGames ? GAMES : undefined
  const phone = await startPhone({bundle: values.bundle!, settings, language, owner, application})
  const who = `${language}, ${owner}`
  const account = await accountOf(sandbox)
  await signIn(phone, account)
  if (!positionals.length && !isGames) await changeLooks(phone, account.handle)
  const pages = pagesOf(phone)
  const all = positionals.length ? positionals : await pages.names()
  // A short run begins elsewhere than the last.
  const first = Math.floor(Math.random() * all.length)
  const own = names.length ? names : [...all.slice(first), ...all.slice(0, first)]
  for (const name of own.splice(0, AT_ONCE)) {
    if (Date.now() > end) break
    phone.faults.during = name
    const open = () => pages.open(name)
    try {
      await open()
      await new Curious(phone, open).explore(Number(values.seconds) * 1000)
      await comeBackLater(phone)
      await pages.leave()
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
