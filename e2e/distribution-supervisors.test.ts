/*
 * Takes a supervisor through offices, agents, issues and zones, with answers that get lost or come
 * late. Both tests run on one sandbox, so changes made by the first are there for the second, and
 * within a test later steps use what earlier ones made, such as the new office. Faults and holds
 * are set just before the press they are meant for. The request log then shows whether a repeated
 * press sent the same thing again or nothing at all.
 */
import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import type {GeoPolygon} from '@/lib/distribution/api/types'
import {tapMap} from './hands'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Matches anywhere in the path, so requests that carry an id after the given part are found too.
 */
const sent = (method: string, end: string) =>
  sandbox.requests
    .filter(request => request.method === method && request.path.includes(`/distribution${end}`))
    .map(({body}) => body as Record<string, unknown>)

const openTab = (page: Page, name: string) => page.getByRole('tab', {name, exact: true}).tap()

test('a supervisor adds an office, an agent for it and a zone with its shape, and merges a double', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'youssef'})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: /^Distribution/}).tap()
  await page.getByTestId('distributionAgents').waitFor()

  await openTab(page, 'More')
  await page.getByRole('button', {name: 'Offices'}).tap()
  await page.getByTestId('addOffice').tap()
  // The blanks around the name must be gone from the request, and the double click may send only
  // one.
  await page.getByTestId('placeName').fill(' Témara ')
  await page.getByTestId('dialogSend').dblclick()
  await page.getByTestId('distributionOffices').getByText('Témara', {exact: true}).waitFor()
  expect(sent('POST', '/offices')).toEqual([{name: 'Témara', requestKey: expect.any(String)}])

  // The answer gets lost: the second press makes no second agent.
  await openTab(page, 'Agents')
  await page.getByTestId('addAgent').tap()
  // Saving with nobody chosen only brings a hint and must send nothing: the first logged request
  // is compared with the repeated one below.
  await page.getByTestId('agentSave').tap()
  await page.getByText('Choose somebody first.').waitFor()
  await page.getByTestId('userSearch').fill('salma')
  await page.getByRole('button', {name: /^Salma/}).tap()
  // Limited to POST, so that loading the list of agents does not use up the fault.
  sandbox.faults.next('/distribution/agents', {method: 'POST', lose: true})
  await page.getByTestId('agentSave').tap()
  await page.getByTestId('formError').waitFor()
  await page.getByTestId('agentSave').tap()
  await page.getByTestId('agentEdit').waitFor({state: 'detached'})
  const [lost, repeated] = sent('POST', '/agents')
  // Equal bodies let the repeated request pass as the same one. Had the second press sent nothing,
  // this would compare undefined and fail.
  expect(repeated).toEqual(lost)

  await page.getByRole('textbox', {name: 'Search agents'}).fill('salma')
  const salma = page.getByRole('button', {name: /^Open Salma/})
  await salma.tap()
  await page.getByRole('button', {name: 'Edit'}).tap()
  await page.getByRole('button', {name: 'Témara'}).tap()
  // Who goes back meanwhile is asked. Once it is saved, the answer closes no further page.
  const saving = sandbox.faults.hold('/distribution/agents/*', {method: 'PATCH'})
  await page.getByTestId('agentSave').tap()
  await saving.arrived
  await page.getByRole('button', {name: 'Go back'}).last().tap()
  await page.getByText('Leave already?').waitFor()
  saving.letGo()
  await page.getByTestId('agentEdit').waitFor({state: 'detached'})
  // The form has closed behind the question by now, so Leave may only close the question. The
  // agent's page must still be there, and one step back from it leads to the list.
  await page.getByRole('button', {name: 'Leave', exact: true}).tap()
  await page.getByText('Leave already?').waitFor({state: 'detached'})
  await page.getByTestId('agentDetail').getByText('Témara').waitFor()
  await page.getByRole('button', {name: 'Go back'}).last().tap()
  // One entry, although the agent was sent twice.
  expect(await salma.count()).toBe(1)

  await openTab(page, 'More')
  await page.getByRole('button', {name: 'Go back'}).last().tap()
  await page.getByTestId('openIssues').tap()
  const doubles = page.getByRole('button', {name: /^Same identity card/})
  // Counting does not wait, so the first double has to be visible before the number is taken.
  await doubles.first().waitFor()
  const before = await doubles.count()
  await doubles.first().tap()
  await page
    .getByTestId('distributionIssue')
    .getByRole('button', {name: /^Keep /})
    .first()
    .tap()
  await page.getByTestId('confirmBtn').tap()
  await page.getByText('The records are merged').waitFor()
  await expect.poll(() => doubles.count()).toBe(before - 1)

  await openTab(page, 'More')
  await page.getByRole('button', {name: 'Zones', exact: true}).tap()
  await page.getByTestId('addZone').tap()
  await page.getByTestId('placeName').fill('Souissi')
  await page.getByTestId('placeCommune').fill('Rabat')
  await page.getByTestId('dialogSend').tap()
  await page.getByRole('button', {name: 'Show Souissi on the map'}).tap()
  // The shape can only be drawn once the map has finished loading.
  await page.getByTestId('mapWaiting').waitFor({state: 'detached'})
  // Where that button was is the one that ends the drawing then.
  await page.getByTestId('drawZone').tap({trial: true})
  const draw = (await page.getByTestId('drawZone').boundingBox())!
  // Raw taps on a point of the screen, because a locator would follow the button. The second must
  // hit whatever lies there after the first.
  const tapThere = () => page.touchscreen.tap(draw.x + draw.width / 2, draw.y + draw.height / 2)
  await tapThere()
  await tapThere()
  await page.getByText('0 points').waitFor()
  // So long a finger needs from the button to the map.
  await page.waitForTimeout(500)
  // Had the second tap ended the drawing, this message would have shown for a shape with no
  // points.
  expect(await page.getByText('A shape needs at least three points.').count()).toBe(0)
  await tapMap(page, [
    [0.3, 0.3],
    [0.7, 0.3],
  ])
  await page.getByText('2 points').waitFor()
  // Two points are refused, and the drawing goes on with them.
  await page.getByTestId('shapeDone').tap()
  await page.getByText('A shape needs at least three points.').waitFor()
  // The second of two quick taps sets no corner of its own.
  await tapMap(page, [
    [0.6, 0.7],
    [0.6, 0.7],
    [0.3, 0.6],
  ])
  await page.getByText('4 points').waitFor()
  await page.getByRole('button', {name: 'Undo'}).tap()
  await page.getByText('3 points').waitFor()
  await page.getByTestId('shapeDone').dblclick()
  await page.getByText('Draw it again').waitFor()
  const shapes = sent('PATCH', '/neighborhoods/')
  expect(shapes).toHaveLength(1)
  const [ring] = (shapes[0]!.polygon as GeoPolygon).coordinates
  // Three corners make four positions, as a GeoJSON ring has to end where it began.
  expect(ring).toHaveLength(4)
  expect(ring![0]).toEqual(ring![3])
  // The answer that was lost, and the issue that is no longer there.
  expect(problems.filter(problem => !problem.startsWith('Failed to load'))).toEqual([])
}, 180_000)

test('what was done although its answer got lost is found done, and an agent outlives their office', async () => {
  const {page} = await openPhone(sandbox, {as: 'youssef', width: 360, height: 640})
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: /^Distribution/}).tap()
  await page.getByTestId('distributionAgents').waitFor()

  await openTab(page, 'More')
  await page.getByTestId('openIssues').tap()
  const claims = page.getByRole('button', {name: /^Open claims/})
  await claims.tap()
  // The star stands for the issue's id. The dismissal takes effect, but the phone does not learn
  // of it.
  sandbox.faults.next('/distribution/issues/*', {method: 'POST', lose: true})
  await page.getByTestId('dismissIssue').tap()
  await page.getByTestId('formError').waitFor()
  // The second press meets an issue that is already closed. The app has to say so and take it off
  // the list instead of showing an error for good.
  await page.getByTestId('dismissIssue').tap()
  await page.getByText('This issue is already resolved').waitFor()
  await claims.waitFor({state: 'detached'})

  await page.getByRole('button', {name: 'Go back'}).last().tap()
  await page.getByRole('button', {name: 'Offices'}).tap()
  await page.getByRole('button', {name: /^More about .*Casablanca/}).tap()
  await page.getByRole('menuitem', {name: 'Delete'}).tap()
  sandbox.faults.next('/distribution/offices/*', {method: 'DELETE', lose: true})
  await page.getByTestId('deleteOffice').tap()
  await page.getByTestId('formError').waitFor()
  // Deleting what is gone already has to count as done: the dialog closes and the office leaves
  // the list.
  await page.getByTestId('deleteOffice').tap()
  await page.getByTestId('deleteOffice').waitFor({state: 'detached'})
  await page.getByText('Casablanca').first().waitFor({state: 'detached'})

  await openTab(page, 'Agents')
  await page.getByRole('textbox', {name: 'Search agents'}).fill('wafae')
  await page.getByRole('button', {name: /^Open Wafae/}).tap()
  await page.getByRole('button', {name: 'Edit'}).tap()
  // Saving an agent must still work after an office has been deleted.
  await page.getByTestId('agentName').fill('Wafae Z.')
  await page.getByTestId('agentSave').tap()
  await page.getByTestId('agentDetail').getByText('Wafae Z.').first().waitFor()
}, 120_000)
