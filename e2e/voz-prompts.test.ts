/*
 * Loads the prompts in three languages and fails on any console message that tells of a cut one.
 */
import {afterAll, expect, test} from 'vitest'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
Object.assign(sandbox.settings, {IS_INTERNAL: 'true', IS_DEV: 'true'})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

test.each(['en', 'fr', 'ar'] as const)('no prompt of Voz is cut in "%s"', async language => {
  const {page, close} = await openPhone(sandbox, {
    as: 'amina',
    language,
    path: '/internal/gallery?part=Voz',
  })
  const cut: string[] = []
  page.on('console', message => {
    if (message.text().includes('the prompt «')) cut.push(message.text())
  })
  // The page had loaded before the listener was there, so it loads again to be heard from its
  // start.
  await page.reload()
  const prompts = page.getByTestId('gallery-voz-prompt')
  await prompts.first().waitFor({timeout: 30_000})
  // Each shows once it has been measured.
  const shown = prompts.getByTestId('sigPrompt')
  // Until all are measured, an empty list of cuts would prove nothing.
  await expect.poll(() => shown.count(), {timeout: 20_000}).toBe(await prompts.count())
  expect(cut).toEqual([])
  await close()
})
