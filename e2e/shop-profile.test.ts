/*
 * Follows a seller's change to her shop from the form to the request that saves it, and on to the
 * page that a buyer sees. The sandbox's request log shows what was really sent, which the form
 * alone can't prove.
 */
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Filters the log anew at each call. Only a PUT to exactly this path counts, so reading the shop
 * isn't taken for saving it.
 */
const saves = () =>
  sandbox.requests.filter(({method, path}) => method === 'PUT' && path === '/api/v1/commerce/store')

test('a seller mends where the shop is and how to reach it, and its page says so', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'amina', path: '/shop-home'})
  await page.getByTestId('shopProfileDoor').tap()
  const save = page.getByTestId('shopProfileSave')
  await save.waitFor()
  expect(await save.isDisabled()).toBe(true)

  await page.getByTestId('shopNeighbourhood').fill('Médina, près de la porte')
  await page.getByTestId('shopLandmark').fill('Bab Doukkala')
  await page.getByTestId('shopWhatsapp').fill('12')
  await save.tap()
  await page.getByText('This is not a phone number.').waitFor()
  // The number is refused before anything is sent.
  expect(saves()).toEqual([])

  await page.getByRole('button', {name: 'Go back'}).tap()
  await page.getByRole('button', {name: 'Keep writing'}).tap()
  await page.getByTestId('shopWhatsapp').fill('0655 44 33 22')
  await save.dblclick()
  await page.getByText('Saved', {exact: true}).waitFor()
  // One body for two clicks: the second must not save again. The two address fields are joined by
  // a dash, and 0655 44 33 22 loses its blanks and its leading 0 to become +212655443322.
  expect(saves().map(({body}) => body)).toEqual([
    {address: 'Médina, près de la porte — Bab Doukkala', whatsappNumber: '+212655443322'},
  ])
  // The joined address has to come apart again, with the landmark back in its own field.
  expect(await page.getByTestId('shopLandmark').inputValue()).toBe('Bab Doukkala')
  await expect.poll(() => save.isDisabled()).toBe(true)

  // A second phone with another account, so what it shows comes from the service and not from the
  // seller's page.
  const buyer = await openPhone(sandbox, {
    as: 'lea',
    path: `/store/${sandbox.accounts.amina.handle}`,
  })
  await buyer.page.getByRole('tab', {name: 'About'}).tap()
  await buyer.page.getByText('Médina, près de la porte — Bab Doukkala').waitFor()
  await buyer.page.getByText('+212655443322').waitFor()
  await buyer.page.getByText('En liquide, si possible avec l’appoint.').waitFor()
  expect(problems).toEqual([])
}, 120_000)
