/*
 * Types everyday sentences into the app's inbox in English, French and Arabic and checks, by the
 * heading that comes back, what was understood of place, time and number of people. Each test
 * opens a phone of its own on a sandbox they all share. A sentence goes in through write(), its
 * answer appears in the action host, and leave() must close that host before the next sentence.
 * The last test speaks to the line for businesses instead and follows its sentence until a service
 * is stored.
 */
import type {Page} from 'playwright-core'
import {afterAll, beforeAll, expect, test} from 'vitest'
import type {Sandbox} from '../sandbox/server'
import {closeBrowser, openPhone, openSandbox, type PhoneOptions} from './phone'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await openSandbox()
})
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

const host = (page: Page) => page.getByTestId('actionHost')
const heading = (page: Page, name: RegExp) => host(page).getByRole('heading', {name})

/**
 * Begins at the header of the home page, so the page must be showing it. Returns once the host is
 * there, which does not yet mean that its heading is final; callers wait for that themselves.
 */
async function write(page: Page, words: string) {
  await page.getByTestId('homeHeaderChats').click()
  await page.getByTestId('inboxInput').fill(words)
  await page.getByTestId('inboxSend').click()
  await host(page).waitFor()
}
async function leave(page: Page) {
  await page.keyboard.press('Escape')
  // Without this wait, the next write() could take the old host for the new answer.
  await host(page).waitFor({state: 'detached'})
}

// Each row holds a language, a full request for a stay with the heading it must give, then a
// second sentence with its heading. In the patterns a dot stands for any one character, so a
// special space in '20 Jan' fits, and '.?' lets a mark stand around a name.
test.each<[PhoneOptions['language'], string, RegExp, string, RegExp]>([
  [
    'en',
    'I need a hotel in Essaouira from 20 to 23 january',
    /in .?Essaouira.? from 20.Jan to 23.Jan/,
    'a ride from home to gare agdal tomorrow at 6am',
    /from home to .?Gare de Rabat-Agdal.?, tomorrow at 06:00/,
  ],
  [
    'fr',
    'je cherche un hôtel à Essaouira du 20 au 23 janvier',
    /à .?Essaouira.? du 20.janv\. au 23.janv\./,
    'dormir a essaouira samedi pour 3',
    /à .?Essaouira.? .*pour 3/,
  ],
  [
    'ar',
    'أبحث عن فندق في الصويرة من 20 إلى 23 يناير',
    /الصويرة.? من 20.يناير إلى 23.يناير/,
    'المبيت في الصويرة غدا لثلاثة أشخاص',
    /الصويرة.? ليلة الغد/,
  ],
])(
  'what is written in %s is heard, and the phrases of the app with more behind them',
  async (language, stay, nights, phrase, said) => {
    const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home', language})
    await write(page, stay)
    await heading(page, nights).waitFor()
    await page.getByTestId('bookStay').waitFor()
    await leave(page)
    await write(page, phrase)
    await heading(page, said).waitFor()
    expect(problems).toEqual([])
    await close()
  },
)

// The trap is 'à' or 'in', which can lead to a place or a time: 'à 8h' must become 08:00, and with
// no goal named the heading asks where to. 'In an hour' may pass midnight, as from 23:30 to 00:30,
// so 'tomorrow' is allowed there.
test.each<[PhoneOptions['language'], string, RegExp]>([
  [
    'fr',
    'Une course de la gare à la plage demain à 8h',
    /la gare.* vers .*la plage.*, demain à 08:00/i,
  ],
  ['fr', 'Manger une salade à 20h', /une salade.*, .*20:00/],
  ['fr', 'Une course de chez moi à 8h', /la maison vers où/],
  ['en', 'Eat pizza in an hour', /pizza.*, (tomorrow )?at \d\d:\d\d/],
  ['en', 'Sleep in a riad in Essaouira friday', /in .?Essaouira/],
  ['ar', 'تناول العشاء في التاسعة مساء', /العشاء.*9:00/],
])('in %s, “%s” tells when, and no place of that name', async (language, words, said) => {
  const {page, problems, close} = await openPhone(sandbox, {as: 'amina', path: '/home', language})
  await write(page, words)
  await heading(page, said).waitFor()
  expect(problems).toEqual([])
  await close()
})

test('a town that no map knows is called unknown, and days that none can read are asked for', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'amina', path: '/home'})
  await write(page, 'a hotel in Qwzrtown tomorrow')
  await page.getByTestId('stayUnknown').waitFor()
  await leave(page)
  // March is a month but names no nights, so the app must ask and offer a choice rather than
  // guess.
  await write(page, 'a hotel in Essaouira in March')
  await heading(page, /when\?/).waitFor()
  await host(page).getByRole('button', {name: 'Choose your nights'}).waitFor()
  await close()
})

test('a plumber has a plumber’s offers, and a trade that nobody has prepared its own', async () => {
  const {page, close} = await openPhone(sandbox, {as: 'zineb', path: '/home'})
  await page.getByTestId('homeRoom-explore').click()
  await page.getByTestId('exploreTab-business').click()
  const line = page.getByTestId('businessLine')
  const say = async (words: string) => {
    await line.fill(words)
    await line.press('Enter')
  }
  const sentence = (words: string | RegExp) =>
    page.getByTestId('exploreHead').getByRole('heading', {name: words}).waitFor()
  await say('A plumber in Casablanca called Quick Pipes')
  await sentence(/called Quick Pipes in Casablanca with 3 services/)
  await page.getByTestId('wizardOffer-repair').waitFor()
  // Changes the trade alone. The name and the town from the first sentence must live on, as the
  // heading after the making shows.
  await say('No, I do house cleaning')
  await page.getByTestId('wizardOwnOfferName-own-1').fill('Two hours of cleaning')
  await page.getByTestId('wizardOwnOfferPrice-own-1').fill('120')
  await page.getByTestId('businessMake').click()
  await sentence(/^Quick Pipes is a service business in Casablanca/)
  const {did} = sandbox.accounts.zineb
  // The store holds the services of all sellers, so it is narrowed to this one. The check asks
  // that the new offer is among them, not that it is the only one.
  const services = [...sandbox.diary.services.values()].filter(one => one.seller_did === did)
  expect(services.map(({title}) => title)).toContain('Two hours of cleaning')
  await close()
})
