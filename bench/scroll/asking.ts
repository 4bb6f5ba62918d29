/*
 * Fills a conversation with a hundred entries through the backend, opens it on the phone, and
 * hands back a step that has another long answer stream in. That step runs before each stretch, so
 * it first waits until the answer before it has ended.
 */
import type {Page} from 'playwright-core'
import {openPhone} from '../../e2e/phone'
import type {Sandbox} from '../../sandbox/server'
import {callsTo} from '../../sandbox/test-calls'
import {longestList} from './scroller'

const ENTRIES = 100
const ANSWER = `I would **start small**, look at what works, and go on from there:

- today, one step
- tomorrow, the next

## And then
1. The harbour, before the sun is up
2. Bread, still warm
3. Tea, and somebody to drink it with

Shall I look for something near you?`

/** A long conversation with the assistant. Before each stretch, it is asked on. */
export async function openAsking(sandbox: Sandbox) {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('amina')
  const path = '/api/v1/ai/conversations'
  const {id} = (await ask(path, {token, body: {title: 'A hundred'}})).data
  for (let at = 0; at < ENTRIES; at++) {
    // Even entries ask and odd ones answer, so entry 99 is an answer and the last question is
    // "Question 98", which the opening waits for.
    const [role, content] = at % 2 ? ['assistant', ANSWER] : ['user', `Question ${at}`]
    await ask(`${path}/${id}/messages`, {token, body: {role, content}})
  }
  const phone = await openPhone(sandbox, {as: 'amina', path: `/ask?conversation=${id}`})
  await phone.page.getByText(`Question ${ENTRIES - 2}`).waitFor()
  return {...phone, before: askOn}
}

/** Has an answer of 2,000 pieces come in while one scrolls from the beginning. */
async function askOn(page: Page) {
  await page.bringToFront()
  // The last one has come to its end.
  await page.getByTestId('askSend').waitFor({timeout: 60_000})
  await page.getByTestId('askInput').fill('long')
  await page.getByTestId('askSend').tap()
  const allow = page.getByText('Allow', {exact: true})
  // Either a request for permission comes first or the answer starts at once. Waiting for
  // whichever appears matters, as `isVisible` looks only once and does not wait.
  await allow.or(page.getByTestId('askStop')).first().waitFor()
  if (await allow.isVisible()) await allow.tap()
  await page.waitForTimeout(300)
  const list = await longestList(page)
  await list.evaluate(view => view.scrollTo(0, 0))
  await list.dispose()
}
