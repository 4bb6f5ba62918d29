import {globSync} from 'node:fs'
import {expect, test, vi} from 'vitest'

/** Whatever reads what people write. A new reader is found by itself. */
const READERS = globSync([
  'src/lib/{actions,assistant,bookings,business,composer,links,messages,moderation}/**/*.ts',
  'src/lib/{places,quotes,search,sentences,shop,stays,strings}/**/*.ts',
  'src/atproto/{moderation,rich-text}/*.ts',
]).filter(file => !/\.test\.ts$|\/api\/|mock/.test(file))

/** The beginnings of what a pattern looks for, over and over, without the end that it needs. */
const KINDS = [
  'a',
  ' ',
  '1',
  '.',
  '-',
  '"',
  '(',
  '[',
  '`',
  '\n',
  '1 ',
  '1,',
  ', ',
  'a b ',
  '**',
  '\n- ',
  ...['#a', '@a.', 'a@', 'a.b', 'http://', '[a](', 'à ', 'from ', '3 nights ', 'و ', 'ليلة '],
]
const LETTERS = 10_000
/** A phone takes eight times as long. */
const MOST_MS = 40

type Reader = (text: string) => unknown

/** Its own work alone: others use the machine, too. */
function timeOf(read: Reader, text: string) {
  const start = process.threadCpuUsage()
  try {
    void Promise.resolve(read(text)).catch(() => {})
  } catch {
    // It wants something else than a text.
  }
  return process.threadCpuUsage(start).user / 1000
}

test('no reader takes longer than in proportion to the text: a letter of 10,000 signs holds nothing up', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('No network')))
  const slow: string[] = []
  for (const file of READERS) {
    const module: Record<string, unknown> = await import(/* @vite-ignore */ `/${file}`)
    for (const [name, read] of Object.entries(module)) {
      if (typeof read !== 'function' || !read.length || /^(use[A-Z]|[A-Z])/.test(name)) continue
      for (const kind of KINDS) {
        const text = kind.repeat(LETTERS / kind.length)
        // What is slow is slow each time.
        const isSlow = [1, 2, 3, 4].every(() => timeOf(read as Reader, text) > MOST_MS)
        if (isSlow) slow.push(`${file} ${name} ${JSON.stringify(kind)}`)
      }
    }
  }
  expect(slow).toEqual([])
}, 180_000)
