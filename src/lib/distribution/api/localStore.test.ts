/*
 * Checks the register of people that is kept on the phone: pages are merged into it, searched,
 * covered by marks and answers, and read back after a simulated restart. The store holds its open
 * register, marks and answers in module memory, so the setup erases the account's data and opens
 * the register anew before a test. Merges are written by a timer, which `restart` lets run before
 * it drops what is in memory. The case of a full phone works on `Register` directly, with a map as
 * its device.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {openSealedStore} from '@/platform/sealed-store'
import {forgetRegister, registerStoreOf} from './kept'
import {
  answersSoFar,
  clearLocalStore,
  getLocalPerson,
  getSyncCursor,
  keepAnswer,
  loadLocalPeople,
  localStoreState,
  mergeLocalPeople,
  searchLocalPeople,
  setLocalPersonConfirmed,
  setLocalStoreLoaded,
  setSyncCursor,
  subscribeToLocalStore,
  unmarkLocalPerson,
} from './localStore'
import {Register} from './register'
import type {Person} from './types'

const DID = 'did:plc:agent'
const KEY = 'agent-1'

/** The app ends, and is opened again by the same account. */
async function restart(key = KEY) {
  // `writeSoon` queued its timer earlier, so that write runs before this wait ends. Without the
  // wait the reset would come first, and the write would be skipped because its register is no
  // longer the open one.
  await new Promise(resolve => setTimeout(resolve))
  resetAccountData()
  // `loadLocalPeople` opens nothing while nobody is signed in, so the account has to be set before
  // it.
  getMirvakApiClient().setDid(DID)
  await loadLocalPeople(key)
}

beforeEach(async () => {
  forgetRegister(DID)
  await restart()
})

const person = (id: string, more: Partial<Person> = {}): Person => ({id, ...more})
const ids = (...search: Parameters<typeof searchLocalPeople>) =>
  searchLocalPeople(...search).map(({id}) => id)
const isConfirmed = (id: string) => !!getLocalPerson(id)?.confirmed

const ELOISE = person('eloise', {firstName: 'Éloïse', lastName: 'Zahi', code: 'K-77'})
const AHMED = person('ahmed', {firstName: 'أحمد', lastName: 'بنعلى', neighborhood: 'حيّ السلامة'})
const KHADIJA = person('khadija', {
  firstName: 'Khadija',
  lastName: 'Ben Ali',
  phone: '+212612345678',
  cin: 'AB12345',
  commune: 'Salé',
  agentId: 'a',
  confirmed: true,
})
const OMAR = person('omar', {firstName: 'Omar', lastName: 'Ben Ali', phone: '06 99 12-34 56'})
const FROM_TABLE = person('table', {lastName: 'Tazi', phone: '655123456'})

// Each typed word has to fit: `khad 06` takes a first name and a phone. `alik` finds nobody
// although Khadija's last name ends in `Ali`, so names are not run together. `0612 34` and `٠٦١٢`
// both find +212612345678.
test.each([
  ['elo', ['eloise']],
  ['ÉLO', ['eloise']],
  ['Éloïse', ['eloise']],
  ['احمد', ['ahmed']],
  ['أَحْمَد بنعلي', ['ahmed']],
  ['السلامه', ['ahmed']],
  ['khad 06', ['khadija']],
  ['0612 34', ['khadija']],
  ['٠٦١٢', ['khadija']],
  ['+212699', ['omar']],
  ['06.12.34-56 78', ['khadija']],
  ['00212 699 12 34 56', ['omar']],
  ['+212 (0)6 12 34 56 78', ['khadija']],
  ['00212 6 99', ['omar']],
  ['sale ab123', ['khadija']],
  ['k-77', ['eloise']],
  ['ben ali', ['khadija', 'omar']],
  ['alik', []],
  ['  ', ['khadija', 'omar', 'eloise', 'ahmed']],
])('“%s” finds them by their last names', (query, found) => {
  // One merge brings them all, because until the register was loaded once, people are sorted
  // within their own merge and not among earlier ones.
  mergeLocalPeople(KEY, [ELOISE, AHMED, OMAR, KHADIJA])
  expect(ids(query)).toEqual(found)
})

test('a number that a spreadsheet has cut is found as people write it', () => {
  mergeLocalPeople(KEY, [FROM_TABLE])
  for (const typed of ['0655', '+212 655 12', '655123']) expect(ids(typed)).toEqual(['table'])
  // The search makes up for the lost 0, while the record keeps the number as it came.
  expect(getLocalPerson('table')?.phone).toBe('655123456')
})

test('an identity card is found however its number was typed', () => {
  mergeLocalPeople(KEY, [person('salma', {lastName: 'Idrissi', cin: 'jb 44 5566'})])
  for (const typed of ['JB445566', 'jb 44 5566', 'jb44', 'JB-445566', 'jb.44.5566', 'JB - 445566'])
    expect(ids(typed)).toEqual(['salma'])
  const dashed = {lastName: 'El-Amrani', cin: 'K-77.88', code: 'P-0012', neighborhood: 'Bloc B-12'}
  mergeLocalPeople(KEY, [person('karim', dashed)])
  for (const typed of ['K7788', 'k 77 88', 'K-7788', 'p0012', 'P-0012', 'el-amrani', 'bloc b-12'])
    expect(ids(typed)).toEqual(['karim'])
})

test('a search can be narrowed to an agent, to the confirmed or not, and to the first ones', () => {
  mergeLocalPeople(KEY, [ELOISE, OMAR, KHADIJA])
  // Omar and Eloise have no `confirmed` field and count as not confirmed. The limit cuts after
  // ordering: `ben` fits Khadija and Omar, and Khadija stands first.
  expect([
    ids('', {agentId: 'a'}),
    ids('', {confirmed: true}),
    ids('', {confirmed: false}),
    ids('ben', {limit: 1}),
  ]).toEqual([['khadija'], ['khadija'], ['omar', 'eloise'], ['khadija']])
})

test('a newer record takes the place of the kept one, and who was merged away is found no more', () => {
  const heard = vi.fn()
  const stop = subscribeToLocalStore(heard)
  mergeLocalPeople(KEY, [ELOISE, OMAR])
  mergeLocalPeople(KEY, [{...ELOISE, lastName: 'Amrani'}, person('omar', {deleted: true})])
  expect(heard).toHaveBeenCalledTimes(2)
  stop()
  expect(ids('')).toEqual(['eloise'])
  expect(ids('zahi')).toEqual([])
  expect(getLocalPerson('omar')).toBeUndefined()
})

test('fields that the backend leaves empty stop nothing', () => {
  // The cast lets null past `Person`, whose fields the search and the ordering both have to read.
  mergeLocalPeople(KEY, [person('x', {lastName: null, phone: null, cin: null} as never)])
  expect(ids('')).toEqual(['x'])
})

/**
 * Takes in `from` and leaves out `to`. The last four digits of a multiple of 7919 scatter the
 * names, so order by name differs from order by id: p1 is `Name 7919`, p2 is `Name 5838`.
 */
const crowd = (from: number, to: number) =>
  Array.from({length: to - from}, (_, at) =>
    person(`p${from + at}`, {lastName: `Name ${String((from + at) * 7919).slice(-4)}`}),
  )

test('thousands are there again after a restart, in order, and go on where the sync stood', async () => {
  mergeLocalPeople(KEY, crowd(0, 1000))
  mergeLocalPeople(KEY, crowd(1000, 2100))
  setSyncCursor(KEY, 'second')
  setLocalStoreLoaded(KEY)
  const before = ids('')
  await restart()
  expect(ids('')).toEqual(before)
  expect([before.length, getSyncCursor(KEY), localStoreState()]).toEqual([2100, 'second', 'whole'])
})

test('nobody moves while all come for the first time; then they stand in order', () => {
  mergeLocalPeople(KEY, [OMAR, ELOISE])
  mergeLocalPeople(KEY, [AHMED, KHADIJA])
  mergeLocalPeople(KEY, [person('omar', {deleted: true}), person('new', {lastName: 'Amrani'})])
  // The first merge stands as Omar, Eloise and the second as Khadija, Ahmed. Omar is gone, and
  // Amrani waits at the end although that name sorts first.
  expect(ids('')).toEqual(['eloise', 'khadija', 'ahmed', 'new'])
  setLocalStoreLoaded(KEY)
  expect(ids('')).toEqual(['new', 'khadija', 'eloise', 'ahmed'])
  mergeLocalPeople(KEY, [OMAR])
  expect(ids('')).toEqual(['new', 'khadija', 'omar', 'eloise', 'ahmed'])
})

test('each agent has a register of their own, which is emptied for good', async () => {
  mergeLocalPeople(KEY, crowd(0, 500))
  setSyncCursor(KEY, 'mine')
  // Same account, other agent: both registers lie in one sealed store, so clearing one must leave
  // the other's people and cursor.
  await restart('agent-2')
  expect([ids('').length, getSyncCursor('agent-2')]).toEqual([0, undefined])
  mergeLocalPeople('agent-2', [OMAR])
  setSyncCursor('agent-2', 'theirs')
  await restart()
  clearLocalStore(KEY)
  await restart()
  expect([ids('').length, getSyncCursor(KEY)]).toEqual([0, undefined])
  await restart('agent-2')
  expect([ids(''), getSyncCursor('agent-2')]).toEqual([['omar'], 'theirs'])
})

test('a register that is emptied while the phone still reads it stays empty', async () => {
  mergeLocalPeople(KEY, crowd(0, 500))
  setSyncCursor(KEY, 'first')
  resetAccountData()
  getMirvakApiClient().setDid(DID)
  // Not awaited, so the clear below runs while `read` still waits for the device to open.
  const reading = loadLocalPeople(KEY)
  clearLocalStore(KEY)
  await reading
  expect(ids('')).toEqual([])
  await restart()
  expect(ids('')).toEqual([])
})

test('what was done here is shown until it is answered, whatever pages say', async () => {
  mergeLocalPeople(KEY, [OMAR])
  setLocalPersonConfirmed(KEY, 'omar', true)
  expect(ids('', {confirmed: true})).toEqual(['omar'])
  // The mark covers `confirmed` alone; the new phone number shows at once.
  mergeLocalPeople(KEY, [{...OMAR, confirmed: false, phone: '1'}])
  expect(getLocalPerson('omar')).toMatchObject({confirmed: true, phone: '1'})

  // A page that was asked for before the answer comes after it.
  const known = answersSoFar()
  // This answer gets a number above `known`, so the page merged below with `known` can't end it.
  keepAnswer(DID, 'omar', true)
  unmarkLocalPerson('omar')
  mergeLocalPeople(KEY, [{...OMAR, confirmed: false}], known)
  expect(isConfirmed('omar')).toBe(true)
  // The answer was stored for the account too. It comes back with number 0, so the next merge that
  // brings Omar ends it.
  await restart()
  expect(isConfirmed('omar')).toBe(true)
  // Somebody else took it back since.
  mergeLocalPeople(KEY, [{...OMAR, confirmed: false}])
  expect(isConfirmed('omar')).toBe(false)
})

test('what a page told before an answer came holds again as soon as later pages are here', async () => {
  mergeLocalPeople(KEY, [OMAR, ELOISE])
  setLocalPersonConfirmed(KEY, 'omar', true)
  // Somebody else took it back already. No page tells that twice.
  mergeLocalPeople(KEY, [{...OMAR, confirmed: false}])
  const known = answersSoFar()
  keepAnswer(DID, 'omar', true)
  unmarkLocalPerson('omar')
  // Ends answers up to `known`, which was taken before Omar's, so his stays.
  setLocalStoreLoaded(KEY, known)
  expect(isConfirmed('omar')).toBe(true)
  mergeLocalPeople(KEY, [ELOISE])
  expect(isConfirmed('omar')).toBe(true)
  // Without `known` all answers so far count as told. Omar's ends, and the register's own `false`
  // shows through.
  setLocalStoreLoaded(KEY)
  expect(isConfirmed('omar')).toBe(false)
  await restart()
  expect(isConfirmed('omar')).toBe(false)
})

test('what was refused shows again what the backend says', () => {
  mergeLocalPeople(KEY, [KHADIJA, OMAR])
  setLocalPersonConfirmed(KEY, 'khadija', false)
  setLocalPersonConfirmed(KEY, 'omar', true)
  // No answer was kept, so removing the mark uncovers the page's value: true for Khadija, none for
  // Omar.
  unmarkLocalPerson('khadija')
  unmarkLocalPerson('omar')
  expect([isConfirmed('khadija'), isConfirmed('omar')]).toEqual([true, false])
})

test('a full phone keeps the cursor of what it has, until there is room again', () => {
  const kept = new Map<string, string>()
  let isFull = false
  const device = {
    get: (key: string) => kept.get(key),
    // Reports failure by returning false, as the real device's wrapper does when the store throws.
    set: (key: string, text: string) => !isFull && !!kept.set(key, text),
    remove: (key: string) => void kept.delete(key),
  }
  const open = () => {
    const register = new Register(KEY, record => record)
    // `read` is a generator and does its work while it is stepped through, hence the empty loop.
    for (const _ of register.read(device));
    return register
  }
  const register = open()
  for (const [page, cursor] of ['first', 'second', 'third'].entries()) {
    // The second write is refused, so a reopened register still has 300 people and `first`. The
    // third also brings what was left over: 900 people and `third`.
    isFull = cursor === 'second'
    register.put(crowd(page * 300, page * 300 + 300))
    register.cursor = cursor
    register.write()
    const {people, cursor: known} = open()
    expect([people.length, known]).toEqual(
      [
        [300, 'first'],
        [300, 'first'],
        [900, 'third'],
      ][page],
    )
    expect(register.people).toHaveLength(page * 300 + 300)
  }
})

test('what can not be read is dropped', async () => {
  mergeLocalPeople(KEY, crowd(0, 500))
  setSyncCursor(KEY, 'first')
  // Gets the pages onto the device, so that there is an entry to damage.
  await restart()
  const device = await openSealedStore(registerStoreOf(DID))
  device.set(`${KEY}/1`, '[{"id"')
  await restart()
  // One broken entry costs the whole register and its cursor, so that the sync starts over.
  // `partial` rather than `reading` shows that the read has ended.
  expect([ids('').length, getSyncCursor(KEY), localStoreState()]).toEqual([0, undefined, 'partial'])
})

test('whoever signs out, or is no agent any more, leaves nobody on the phone', async () => {
  mergeLocalPeople(KEY, crowd(0, 500))
  setSyncCursor(KEY, 'first')
  // The write of these 500 is still queued. Forgetting drops the open register, so the timer finds
  // another state and writes nothing.
  forgetRegister(DID)
  expect(ids('')).toEqual([])
  // No register is open now, so this merge and the cursor after it have no effect.
  mergeLocalPeople(KEY, crowd(500, 600))
  setSyncCursor(KEY, 'second')
  await restart()
  expect(ids('')).toEqual([])
})
