/*
 * Drives the library through HTTP against one sandbox that the whole run shares. A token is
 * fetched for each of two people, and nearly all calls go through `ask`, while files and sounds
 * are fetched by their addresses. Bookmarks, readings and link rounds live on in that sandbox from
 * one test to the next, so a test that changes them either puts them back or works on something
 * that the later ones do not count on.
 */
import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../server'
import {callsTo} from '../test-calls'
import {DOCUMENTS} from './catalogue/documents'
import {linesOf, printOf} from './lines'
import {sourceOf, VOICES} from './texts'

/**
 * All three are filled before the first test runs, so they may be used inside tests and helpers
 * but not while the file is being loaded.
 */
let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
const tokens: Record<string, string> = {}

beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
  for (const name of ['amina', 'lea']) tokens[name] = await calls.backendToken(name)
})
// This clears injected faults and nothing else. What people saved, followed or read stays.
afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

/**
 * A body turns the call into a POST, which is why following an author passes an empty object.
 * Without a body it is a GET. Amina asks unless another name is given.
 */
const ask = (path: string, body?: object, by = 'amina') =>
  calls.ask(`/api/v1/library${path}`, {token: tokens[by], body})

/** Every page of a list. */
async function pagesOf(path: string) {
  // Collects the data of each answer, not one joined list, so that tests can also check how many
  // pages there were.
  const pages = []
  let cursor = ''
  do {
    // The first round has no cursor, and the empty string then adds nothing to the path. As the
    // cursor is put on with a question mark, `path` must not bring a query of its own.
    const page = await ask(`${path}${cursor && `?cursor=${encodeURIComponent(cursor)}`}`)
    pages.push(page.data)
    // An empty cursor ends the loop, so a cursor on the last page would not start another round.
    cursor = page.hasMore ? page.cursor : ''
  } while (cursor)
  return pages
}
const slugsOf = (documents: {slug: string}[]) => documents.map(({slug}) => slug)

test('all documents stand on two pages, each once, and filters and sorts keep to what they say', async () => {
  // `more` catches a third page, if there were one, and its length of 0 proves that there are two.
  const [first, second, ...more] = await pagesOf('/documents')
  const slugs = slugsOf([...first.documents, ...second.documents])
  expect([first.documents.length, more.length]).toEqual([20, 0])
  // Both sides are sorted and compared whole, so a document that came twice or was left out would
  // show, while the order does not matter here.
  expect(slugs.toSorted()).toEqual(slugsOf(DOCUMENTS).toSorted())

  // Author and sound narrow the list together, and what remains is ordered by number of reads, the
  // most read first.
  const heard = (await ask('/documents?author=jonas-lindqvist&audio=1&sort=popular')).data
  expect(slugsOf(heard.documents)).toEqual(['red-sea', 'tar'])
  expect((await ask('/documents?sort=loud')).status).toBe(400)
  const topic = await ask('/topics/science?limit=3')
  // Four documents have this topic and three are asked for, so one is left and `hasMore` is true.
  // The count beside the topic is that of the whole topic, not of the page.
  expect(topic).toMatchObject({hasMore: true, data: {name: 'The night above', document_count: 4}})
})

test('bookmarks and followed authors are toggles, and a document tells of them', async () => {
  // Kiln is among the seven documents that Amina has saved from the start, so the first toggle
  // takes it away and the second brings it back.
  expect((await ask('/documents/kiln')).data.isBookmarked).toBe(true)
  expect((await ask('/bookmarks', {documentSlug: 'kiln'})).data).toEqual({bookmarked: false})
  expect((await ask('/documents/kiln')).data.isBookmarked).toBe(false)
  expect((await ask('/bookmarks', {documentSlug: 'kiln'})).data).toEqual({bookmarked: true})
  // Seven bookmarks at five a page make one full page and one more. Kiln stood first before as
  // well, and returns there because a new bookmark goes to the front.
  const [{bookmarks}, ...more] = await pagesOf('/bookmarks')
  expect([bookmarks[0].slug, bookmarks.length, more.length]).toEqual(['kiln', 5, 1])
  expect((await ask('/bookmarks', {documentSlug: 'none'})).status).toBe(404)

  // Lea starts with nothing followed, so the list holds this one author after the first call and
  // is empty again after the second.
  await ask('/authors/zineb-rifi/follow', {}, 'lea')
  expect(slugsOf((await ask('/followed-authors', undefined, 'lea')).data)).toEqual(['zineb-rifi'])
  await ask('/authors/zineb-rifi/follow', {}, 'lea')
  expect((await ask('/followed-authors', undefined, 'lea')).data).toEqual([])
})

test('reports add up, and a finished document stays finished', async () => {
  // Sends a valid report unless `more` overrides a field, so each wrong case below differs from a
  // good one in a single value.
  const report = (more: object) =>
    ask('/progress', {documentSlug: 'tar', scrollPct: 0.5, timeSpentSec: 10, ...more}, 'lea')
  await report({})
  await report({timeSpentSec: 20, scrollPct: 1, isCompleted: true})
  await report({timeSpentSec: 5, scrollPct: 0.3})
  const [read] = (await ask('/progress', undefined, 'lea')).data
  // Time adds up, 10 + 20 + 5 = 35, while the place is that of the last report, 0.3, even though 1
  // had been reached before.
  expect(read).toMatchObject({document_slug: 'tar', scroll_pct: 0.3, time_spent_sec: 35})
  expect(read.is_completed).toBe(true)
  expect((await ask('/documents/tar', undefined, 'lea')).data.progress).toEqual(read)
  // A share runs from 0 to 1, so 42 is no percentage here. Seconds must be whole, and a report
  // cannot take back that a document was finished.
  for (const wrong of [{scrollPct: 42}, {timeSpentSec: 0.4}, {isCompleted: false}]) {
    expect((await report(wrong)).status).toBe(400)
  }
})

type Bought = Record<string, string>
/**
 * A purchase may name its fields in either of two spellings, so the helpers take whichever is
 * there.
 */
const linkOf = (bought: Bought) => bought.downloadUrl ?? bought.download_url
const named = (list: Bought[], name: string) =>
  list.find(bought => (bought.fileName ?? bought.file_name) === name)!

test('a paid file lies on its buyer’s shelf, and can be read there while its link is good', async () => {
  // The link in the first answer is no longer good, and asking for the list again brings one that
  // works. The order of these two calls is therefore part of the test.
  const [first] = await pagesOf('/purchases')
  const old = named(first, 'tisser-dans-le-train.md')
  expect((await fetch(linkOf(old))).status).toBe(403)
  const [again, second] = await pagesOf('/purchases')
  const text = await fetch(linkOf(named(again, 'tisser-dans-le-train.md')))
  expect(await text.text()).toMatch(/^# Fès/)
  const letters = named(second, 'letters-from-between-the-pages.txt')
  // Starts a new round, so the link taken just before, which was not yet used, is refused.
  sandbox.library.linksRunOut()
  expect((await fetch(linkOf(letters))).status).toBe(403)

  const id = letters.downloadId ?? letters.download_id
  // The id is encoded in the same way as the server does it when it compares, since a slug of a
  // bought file is matched as a whole string.
  const report = {documentSlug: `shelf:${encodeURIComponent(id)}`, scrollPct: 0.4, timeSpentSec: 9}
  expect((await ask('/progress', report)).status).toBe(200)
  // The report was made just now and Amina's prepared readings are hours old, so it stands first.
  // Lea did not buy the file, and for her the same slug is unknown.
  expect((await ask('/progress')).data[0]).toMatchObject({document_id: id, scroll_pct: 0.4})
  expect((await ask('/progress', report, 'lea')).status).toBe(404)
})

test('a bought file stays with its buyer when the seller deletes the product', async () => {
  const token = await calls.backendToken('salma')
  const product = '/api/v1/commerce/products/train-weaving'
  expect((await calls.ask(product, {token, method: 'DELETE'})).success).toBe(true)
  // The pages are flattened because it does not matter here on which one the file stands.
  const file = named((await pagesOf('/purchases')).flat(), 'tisser-dans-le-train.md')
  expect(await (await fetch(linkOf(file))).text()).toMatch(/^# Fès/)
})

test('a sound answers ranges, begins where it is asked to, and can break off', async () => {
  const at = `${sandbox.address}/api/v1/library/audio`
  const part = (from: number) => fetch(`${at}/tar`, {headers: {range: `bytes=${from}-`}})
  const whole = new Uint8Array(await (await fetch(`${at}/tar`)).arrayBuffer())
  // Bytes are counted from 0, so the last one is the length less 1, and a range that begins at the
  // length itself lies outside and gets 416.
  const rest = await part(100_000)
  expect(rest.headers.get('content-range')).toBe(`bytes 100000-${whole.length - 1}/${whole.length}`)
  expect(new Uint8Array(await rest.arrayBuffer())).toEqual(whole.subarray(100_000))
  expect((await part(whole.length)).status).toBe(416)
  const later = await (await fetch(`${at}/tar?start=30`)).arrayBuffer()
  expect(later.byteLength).toBeLessThan(whole.length * 0.7)

  sandbox.library.breaksOff = true
  // Reading the body belongs to the awaited promise, as the headers may arrive well before the
  // sound breaks off.
  await expect(part(0).then(answer => answer.arrayBuffer())).rejects.toThrow()
  // The switch holds for the whole sandbox, so it is turned back before the next request, which
  // then gets its part in full.
  sandbox.library.breaksOff = false
  expect((await part(0)).status).toBe(206)
})

test('every voice reads its text as it stands, and quotes are heard where they say', async () => {
  // The name is compared along with the print, so that a failure tells which recording no longer
  // fits its text.
  for (const [name, voice] of Object.entries(VOICES)) {
    // Otherwise run scripts/voices.mts.
    expect([name, printOf(linesOf(sourceOf(name)))]).toEqual([name, voice?.print])
  }
  const {content_md} = (await ask('/documents/red-sea')).data
  const times = (await ask('/documents/red-sea/timestamps')).data
  // The mark 0:10 in the text and the 10 seconds in the list are the same moment, once as readers
  // see it and once as a player uses it.
  expect(content_md).toContain('\n[0:10]\n**Kenza:** What was wrong with her?')
  expect(times).toContainEqual({text: 'What was wrong with her?', start_sec: 10})
  // A quote must begin exactly where a timed line begins, and last more than two seconds.
  const [quote] = (await ask('/documents/red-sea/quotes')).data
  expect(times).toContainEqual({text: quote.text_en, start_sec: quote.audio_start_sec})
  expect(quote.audio_end_sec).toBeGreaterThan(quote.audio_start_sec + 2)
})
