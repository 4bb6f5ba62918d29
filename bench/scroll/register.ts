import type {Page} from 'playwright-core'
import {openPhone} from '../../e2e/phone'
import type {Sandbox} from '../../sandbox/server'
import {callsTo} from '../../sandbox/test-calls'
import type {PeoplePage} from '../../src/lib/distribution/api/types'
import {openRegister} from '../press/register'

const PAGES = '/distribution/super/people/sync'
/** So many come while one scrolls, with 1,000 people in each. */
const COMING = 5

export async function openPeople(sandbox: Sandbox) {
  const phone = await openPhone(sandbox, {as: 'youssef'})
  await openRegister(phone.page)
  return phone
}

export async function openSyncing(sandbox: Sandbox) {
  const before = await createSync(sandbox)
  return {...(await openPeople(sandbox)), before}
}

/** Has everybody on some pages changed since, and the phone load them while one scrolls. */
async function createSync(sandbox: Sandbox) {
  const {ask, backendToken} = callsTo(sandbox)
  const on = 'DISTRIBUTION_API_URL'
  const main = await backendToken('youssef')
  const {token} = (await ask('/auth/session', {on, token: main, method: 'POST'})).data
  const read = async (since = ''): Promise<PeoplePage> =>
    (await ask(`/super/people/sync?since=${since}`, {on, token})).data
  const pages: PeoplePage[] = []
  let page = await read()
  while (page.hasMore) {
    if (pages.length < COMING) pages.push(page)
    page = await read(page.cursor)
  }
  let round = 0
  return async (phone: Page) => {
    round++
    for (const [at, {people = [], cursor}] of pages.entries()) {
      const isLast = at === pages.length - 1
      const data = {
        people: people.map(person => ({...person, commune: `${person.commune} ${round}`})),
        // The next sync goes on from the end, as if all this had been new.
        cursor: isLast ? page.cursor : cursor,
        hasMore: !isLast,
      }
      sandbox.faults.next(PAGES, {status: 200, body: {success: true, data}})
    }
    await phone.evaluate(`{
      __preview.appState.set('background')
      __preview.appState.set('active')
    }`)
  }
}
