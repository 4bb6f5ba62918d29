/*
 * Drives the spreadsheet import and the backup screens as a supervisor would, against one sandbox
 * server that both tests share. Each test opens its own phone, walks to the Distribution area, and
 * hands files over through the browser's file chooser. Faults are set on the sandbox just before
 * the press that should meet them, and the sandbox's log of requests then shows what really left
 * the phone. The first test follows an import from column matching to rollback, the second a
 * deletion from its lost answer to the restored copy.
 */
import {type BookType, utils, write} from '@e965/xlsx'
import type {Page} from 'playwright-core'
import {afterAll, expect, test} from 'vitest'
import type {Backup, PeopleImport} from '@/lib/distribution/api/types'
import {closeBrowser, openPhone, openSandbox} from './phone'

const sandbox = await openSandbox()
afterAll(async () => {
  await closeBrowser()
  await sandbox.close()
})

/**
 * Reads the log anew at each call and matches only the end of the path. The body type is a bare
 * cast, so nothing checks its shape.
 */
const sent = <Body>(end: string) =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && path.endsWith(`/distribution${end}`))
    .map(({body}) => body as Body)

async function openArea(page: Page) {
  await page.getByTestId('v1Seat-you').tap()
  await page.getByRole('button', {name: /^Distribution/}).tap()
  await page.getByTestId('distributionAgents').waitFor()
}

async function pick(page: Page, testID: string, name: string, buffer: Buffer) {
  // The wait for the chooser has to be running before the tap, or the event could pass unheard.
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    page.getByTestId(testID).tap(),
  ])
  await chooser.setFiles({name, buffer, mimeType: ''})
}

/** The same people under other card numbers each time. */
const rowsOf = (letter: string) => [
  ['Nom', 'Prénom', 'N° CNIE', 'GSM', 'Portable 2'],
  ['Haddad', 'Éloïse', `${letter}00123`, '0612345678', '0698765432'],
  ['', '', `${letter}9`, '', ''],
  ['الإدريسي', 'أحمد', `${letter}00124`, '0612345679', ''],
  ['Again', '', `${letter}00123`, '', ''],
]
/**
 * Semicolons, CRLF line ends and UTF-8 without a byte order mark, with accents and Arabic letters
 * among the cells.
 */
const csv = Buffer.from(
  rowsOf('ZA')
    .map(row => row.join(';'))
    .join('\r\n'),
)
const book = (letter: string, bookType: BookType) =>
  write(
    {SheetNames: ['A'], Sheets: {A: utils.aoa_to_sheet(rowsOf(letter))}},
    {type: 'buffer', bookType},
  )

test('a spreadsheet is matched, corrected, imported once although its answer was lost, and rolled back', async () => {
  const {page, problems} = await openPhone(sandbox, {as: 'youssef'})
  await openArea(page)
  await page.getByRole('button', {name: 'Open Hamza Sebti'}).tap()
  await page.getByTestId('agentDetail').getByRole('button', {name: 'Import'}).tap()
  // A header and no data row: the file is refused, and the same picker must then take the next
  // one.
  await pick(page, 'pickSpreadsheet', 'empty.csv', Buffer.from('Nom;Prénom\n'))
  await page.getByText('There are no rows in this file.').waitFor()

  // The ending is in capitals on purpose; the request must still say fileKind 'csv' and keep the
  // name as it was.
  await pick(page, 'pickSpreadsheet', 'PEOPLE.CSV', csv)
  await page.getByRole('button', {name: 'N° CNIE: Identity card'}).waitFor()
  // The column goes into the pattern unescaped, so it may hold no special characters. The colon
  // ends the match, which finds the button whatever field the column has at the moment.
  const choose = async (column: string, field: string) => {
    await page.getByRole('button', {name: new RegExp(`^${column}:`)}).tap()
    await page.getByRole('listitem', {name: field}).tap()
  }
  // GSM was matched to Phone already, so this second choice makes the clash.
  await choose('Portable 2', 'Phone')
  await page.getByText('Two columns are “Phone”.').waitFor()
  // Without force, the tap would wait for a button that is disabled and never get through.
  await page.getByTestId('importPeople').tap({force: true})
  expect(sent('/people/import')).toEqual([])
  await choose('GSM', 'Leave out')

  // What was matched is not lost by a slip.
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Stay'}).tap()

  // The sandbox gets and logs this import, but the phone hears nothing back.
  sandbox.faults.next('/distribution/people/import', {lose: true})
  await page.getByTestId('importPeople').dblclick()
  await page.getByText(/can’t reach the network/).waitFor()
  await page.getByRole('button', {name: 'GSM: Leave out'}).waitFor()
  // The failure makes room for what is wrong now.
  await choose('GSM', 'Phone')
  await page.getByText('Two columns are “Phone”.').waitFor()
  await choose('GSM', 'Leave out')
  // Three seconds leave room to press Escape while the request is still under way.
  sandbox.faults.next('/distribution/people/import', {delayMs: 3000})
  await page.getByTestId('importPeople').dblclick()
  await page.keyboard.press('Escape')
  await page.getByText(/^The import is still running/).waitFor()
  await page.getByRole('button', {name: 'Stay'}).tap()
  // Four data rows go in and two people come out, those of rows 2 and 4. Row 3 has the card number
  // ZA9 and no name; row 5 repeats ZA00123 from row 2.
  await page.getByText('2 people have been added to the register.').waitFor()
  await page.getByText('Row 3', {exact: true}).waitFor()
  await page.getByText(/^This identity number is registered already/).waitFor()
  // Two double clicks may leave exactly two requests, one for each round, and both bodies must be
  // equal. Switching GSM to Phone and back in between must not change what is sent.
  const [lost, again, ...others] = sent<PeopleImport>('/people/import')
  expect([again, others]).toEqual([lost, []])
  expect(lost).toMatchObject({fileKind: 'csv', fileName: 'PEOPLE.CSV'})
  // Rows are counted as in the sheet, with the header as row 1. The phone number is that of
  // Portable 2, because GSM was left out.
  expect(lost!.rows[0]).toEqual({
    row: 2,
    lastName: 'Haddad',
    firstName: 'Éloïse',
    cin: 'ZA00123',
    phone: '0698765432',
  })
  await page.getByRole('button', {name: /^Roll back/}).tap()
  await page.getByText('The import is rolled back.').waitFor()

  // The letters ZB and ZC give card numbers that nobody has yet, so again two of four rows go in.
  // No column is chosen by hand here: the matching has to work by itself.
  for (const [letter, name, type] of [
    ['ZB', 'people.xls', 'biff8'],
    ['ZC', 'people.xlsx', 'xlsx'],
  ] as const) {
    await page.getByTestId('importAnother').tap()
    await pick(page, 'pickSpreadsheet', name, book(letter, type))
    await page.getByTestId('importPeople').tap()
    await page.getByText('2 people have been added to the register.').waitFor()
  }
  // Lost answers make the browser report resources that failed to load; any other problem fails
  // the test.
  expect(problems.filter(problem => !problem.startsWith('Failed to load'))).toEqual([])
}, 180_000)

test('the copy of what was deleted comes in spite of a lost answer, and brings everybody back', async () => {
  const {page} = await openPhone(sandbox, {as: 'youssef', width: 360, height: 640})
  await openArea(page)
  await page.getByRole('tab', {name: 'More', exact: true}).tap()
  await page.getByRole('button', {name: 'Maintenance'}).tap()
  await page.getByRole('button', {name: 'Delete an agent’s people'}).tap()
  await page.getByRole('listitem', {name: 'Amina Haddad'}).tap()
  await page.getByText(/^Deletes 2,400 people\./).waitFor()
  sandbox.faults.next('/distribution/maintenance/purge', {lose: true})
  await page.getByTestId('confirmBtn').dblclick()
  // Nobody leaves the only copy behind by a slip.
  await page.getByTestId('purgeAgain').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', {name: 'Leave', exact: true}).tap()
  // It waits there, and nothing else can take its place.
  await page.getByRole('button', {name: 'Maintenance'}).tap()
  await page.getByTestId('purgeAgain').waitFor()
  const others = page.getByRole('button', {name: /^Delete /})
  // Reading the attributes does not wait, so it comes after purgeAgain is there. The array also
  // fixes the number of delete buttons at three.
  expect(await others.evaluateAll(all => all.map(one => one.ariaDisabled))).toEqual(
    Array(3).fill('true'),
  )
  await page.getByTestId('purgeAgain').dblclick()
  await page.getByText('Deleted: 2,400 people, 0 agents.').waitFor()
  // Exactly two requests with equal bodies: the repeated one asks for the same deletion and still
  // gets the figures of 2,400 people.
  const [lost, again, ...more] = sent('/maintenance/purge')
  expect([again, more]).toEqual([lost, []])

  // One copy was shared when the answer came, and this tap shares another. Both must be the same
  // text, character for character.
  await page.getByTestId('saveCopyAgain').tap()
  const copies = await page.evaluate(async () => {
    const {shared} = (globalThis as never as {__preview: {shared: {url: string}[]}}).__preview
    return Promise.all(shared.map(async ({url}) => (await fetch(url)).text()))
  })
  expect(copies).toHaveLength(2)
  expect(copies[1]).toBe(copies[0])
  expect((JSON.parse(copies[0]!) as Backup).counts.people).toBe(2400)

  // Here it is the confirm button that opens the file chooser, so pick taps that one.
  const restore = async (text: string) => {
    await page.getByTestId('restore').tap()
    await pick(page, 'confirmBtn', 'copy.json', Buffer.from(text))
  }
  // Valid JSON that is no backup has to be turned away on the phone, before any request is made.
  await restore('{"version": 2, "tables": {}}')
  await page.getByText('This file is not a backup.', {exact: true}).waitFor()
  expect(sent('/maintenance/restore')).toEqual([])
  await restore(copies[0]!)
  await page.getByText('2,400 records are restored.').waitFor()
}, 120_000)
