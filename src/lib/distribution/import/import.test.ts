/*
 * Follows a spreadsheet from its bytes to the records that are sent. `parseSheet` finds the
 * columns and rows, `guessMapping` ties columns to a person's fields, `applyMapping` makes the
 * records, and `reviewMapping` tells what is wrong with a mapping. The bytes lie in `files`, where
 * the mocked platform module looks them up, so no test touches a real file.
 */
import {type BookType, utils, write} from '@e965/xlsx'
import {i18n} from '@lingui/core'
import {beforeAll, expect, test, vi} from 'vitest'
import {applyMapping, guessMapping, reviewMapping} from './mapping'
import {parseSheet} from './sheet'

const files = new Map<string, Uint8Array>()
// Vitest moves this call above the imports. That works because `files` is looked up only when
// something is read, long after it was set.
vi.mock('@/platform/files', () => ({readFileBytes: async (uri: string) => files.get(uri)}))

// No translations are loaded: expected words such as "Column 6" are those of the source.
beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))

const parse = (bytes: Uint8Array) => {
  files.set('file', bytes)
  return parseSheet('file')
}
const utf8 = (text: string) => new TextEncoder().encode(text)

/**
 * The header stands in row 3, below a title and an empty row; people stand in rows 4 and 6, with a
 * blank one between them.
 */
function book(bookType: BookType) {
  const sheet = utils.aoa_to_sheet([
    ['Liste de mars'],
    [],
    ['Nom', 'Prénom', 'CIN', 'GSM', 'Nom', null, 'Quartier'],
    ['Haddad', 'Éloïse', 'AA1', 212612345678, 'x', 'y', 'الحي'],
    [null, '  '],
    ['Idrissi', 'Samir', 123, 612345678, null, null, null],
  ])
  // The cells hold plain numbers, and only their formats carry the zeros: 123 shows as 00123, and
  // 612345678 as 0612345678.
  sheet.C6.z = '00000'
  sheet.D6.z = '0000000000'
  // A column of text.
  sheet.D4.z = '@'
  // This sheet comes first and holds the name of a known column, but no people: the parser has to
  // pass it over.
  const cover = utils.aoa_to_sheet([['Commune'], [], ['Mars 2026'], ['Page 1']])
  const bytes = write(
    {SheetNames: ['Cover', 'People'], Sheets: {Cover: cover, People: sheet}},
    {type: 'array', bookType},
  )
  return new Uint8Array(bytes)
}

test.each<BookType>(['xlsx', 'biff8'])('%s: digits, zeros and line numbers stay', async kind => {
  const sheet = await parse(book(kind))
  expect(sheet.columns).toEqual(['Nom', 'Prénom', 'CIN', 'GSM', 'Nom 2', 'Column 6', 'Quartier'])
  // Row 5 has nothing but blanks and isn't counted, yet the next person keeps row 6.
  expect(sheet.totalRows).toBe(2)
  expect(sheet.rows[0]).toMatchObject({row: 4, cells: {GSM: '212612345678', 'Column 6': 'y'}})
  expect(sheet.rows[1]).toMatchObject({row: 6, cells: {CIN: '00123', GSM: '0612345678'}})
  const sent = applyMapping(guessMapping(sheet.columns), sheet.rows)
  expect(sent[0]).toEqual({
    row: 4,
    lastName: 'Haddad',
    firstName: 'Éloïse',
    cin: 'AA1',
    phone: '212612345678',
    neighborhood: 'الحي',
  })
  expect(sent[1]).not.toHaveProperty('neighborhood')
})

test('a table of text is read in either encoding, with any separator', async () => {
  const text = 'CNIE;Prénom;Nom;Note\r\n00123;Éloïse;"Haddad; née Œuf";1/2\r\n'
  // In Windows-1252 "Œ" is 0x8c; the other signs of this text have the same number there as in
  // Unicode.
  const windows = Uint8Array.from(text, sign => (sign === 'Œ' ? 0x8c : sign.charCodeAt(0)))
  const wide = new Uint8Array(Uint16Array.from(`\ufeff${text}`, sign => sign.charCodeAt(0)).buffer)
  for (const bytes of [utf8(text), utf8(`\ufeff${text}`), windows, wide]) {
    const {columns, rows} = await parse(bytes)
    expect(columns).toEqual(['CNIE', 'Prénom', 'Nom', 'Note'])
    const cells = {CNIE: '00123', Prénom: 'Éloïse', Nom: 'Haddad; née Œuf', Note: '1/2'}
    expect(rows).toEqual([{row: 2, cells}])
  }
  expect((await parse(utf8('a,b\n1,2'))).totalRows).toBe(1)
  for (const nothing of ['', 'Nom,Prénom\n', 'Nom,Prénom\n,\n']) {
    expect((await parse(utf8(nothing))).totalRows).toBe(0)
  }
})

/**
 * Its three commas outnumber the two semicolons of the first line below, so counting signs in the
 * rows would pick the wrong separator.
 */
const ADDRESS = '12, rue Hassan, appt 3, Rabat'
test.each([
  ['Nom;Adresse;CIN', `Haddad;${ADDRESS};="0012"`],
  ['Liste\r\n"Nom","Adresse","CIN; CNIE"', `Haddad,"${ADDRESS}",0012`],
  ['Nom, prénom;Adresse', `Haddad;${ADDRESS}`],
  ['sep=|\nNom|Adresse, Ville; Pays|CIN', `Haddad|${ADDRESS}|0012`],
])('the header %j tells what stands between', async (header, line) => {
  const {rows} = await parse(utf8(`${header}\r\n${line}\r\n`))
  // The third header has no CIN, so its row ends after the address.
  expect(Object.values(rows[0]!.cells)).toEqual(
    ['Haddad', ADDRESS, '0012'].slice(0, header.includes('CIN') ? 3 : 2),
  )
})

// The last three hold commas and line breaks, so they could pass for a table if only separators
// counted.
test.each([
  ['a broken book', Uint8Array.of(0x50, 0x4b, 3, 4, 0, 0, 1, 2)],
  ['a PDF', utf8('%PDF-1.4\n1 0 obj, x\n2, 3\n')],
  ['noise', utf8('a,b\n\u0001\u0002,c\n')],
  ['a picture', Uint8Array.of(0xff, 0xd8, 0xff, 0xe0, 0, 16, 44, 10, 65, 44, 66)],
])('%s is no spreadsheet, and says so', async (_, bytes) => {
  await expect(parse(bytes)).rejects.toThrow('pick it again')
})

/**
 * The neighbours decide: "Nom" is the last name, but "Name" beside "Surname" is the first. An
 * empty key means that the column feeds nothing, as when "Tél" already gives the phone.
 */
const GUESSES: [string[], string[]][] = [
  [
    ['Nom', 'Prénom'],
    ['lastName', 'firstName'],
  ],
  [
    ['Name', 'Surname'],
    ['firstName', 'lastName'],
  ],
  [
    ['Nom complet', 'GSM'],
    ['lastName', 'phone'],
  ],
  [
    ['الاسم', 'النسب', 'رقم البطاقة', 'الحي'],
    ['firstName', 'lastName', 'cin', 'neighborhood'],
  ],
  [['رقم بطاقة التعريف الوطنية'], ['cin']],
  [
    ['Nom du quartier', 'Nom', 'Ville'],
    ['neighborhood', 'lastName', 'commune'],
  ],
  [
    ['N° CNIE', 'N° de téléphone', 'Tél'],
    ['cin', '', 'phone'],
  ],
  [
    ['Remarks', 'Nom 2', 'Nom'],
    ['', 'firstName', 'lastName'],
  ],
]
test.each(GUESSES)('%j feed %j', (columns, keys) => {
  expect(Object.values(guessMapping(columns))).toEqual(keys)
})

test('a field may be fed once, and a name must be', () => {
  const rows = [
    {row: 2, cells: {a: 'x', b: ''}},
    {row: 3, cells: {a: '', b: 'y'}},
  ]
  expect(reviewMapping({a: 'cin', b: 'cin'}, rows)).toEqual({
    twice: 'cin',
    hasName: false,
    nameless: 2,
  })
  // Only `a` feeds a name now, and it is empty in row 3: one person is nameless.
  expect(reviewMapping({a: 'lastName', b: ''}, rows)).toMatchObject({hasName: true, nameless: 1})
})
