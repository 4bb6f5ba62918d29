/*
 * Plays the part of a GIF search provider over a fixed list of titles and scenes. The featured
 * route pages through the whole list, while a search first narrows it by title; both then go
 * through the same paging step. Each entry on the page becomes a result whose id is the scene's
 * name in hex, so the media route can tell from the address alone what to draw.
 */
import {Hono} from 'hono'
import {plainText} from '@/lib/strings/plain'

/** What there is to find: the words of each, and the scene that is drawn for it. */
const GIFS: [title: string, scene: string][] = [
  ['Cat sits in the sun', 'cat noon'],
  ['Good morning harbour', 'harbour dawn'],
  ['Tea is ready', 'tea'],
  ['Fresh bread yes', 'bread'],
  ['Happy sunshine', 'sun noon'],
  ['Waves hello', 'sea noon'],
  ['Sleepy cat good night', 'cat night'],
  ['Msemen breakfast happy', 'msemen'],
  ['Bicycle let us go', 'bicycle'],
  ['Market day', 'market noon'],
  ['Babouches dance', 'babouches'],
  ['Oranges thank you', 'oranges'],
  ['Snow brrr', 'snow'],
  ['Starry good night', 'night'],
  ['Lute music', 'lute'],
  ['Soup love', 'soup'],
  ['Sea sunset wow', 'sea dusk'],
  ['Blue door welcome', 'door noon'],
  ['Garden hello', 'garden noon'],
  ['Boat goodbye', 'boat'],
  ['Tagine yummy yes', 'tagine'],
  ['Mountains wow', 'mountains dawn'],
  ['Books reading', 'books'],
  ['Pastry party happy', 'pastry'],
  ['Desert sunset', 'dunes dusk'],
  ['Lamp idea', 'lamp'],
  ['City lights', 'city night'],
  ['Sardines sunny lunch', 'sardines'],
  ['Rug magic', 'rug'],
  ['Rooftops morning coffee', 'roofs dawn'],
  ['Focaccia mmm', 'focaccia'],
  ['Kitchen cooking', 'kitchen'],
  ['Cat happy dance', 'cat dusk'],
  ['Hills far away', 'hills noon'],
]

/** The GIF provider. Every GIF that it finds is drawn by the GIF proxy. */
export function gifSearch() {
  const app = new Hono()
  const page = (gifs: typeof GIFS, {limit, pos}: Record<string, string | undefined>) => {
    // The position is a plain index sent as text. With 34 entries and no limit given, the first
    // page ends at 20 and names "20" as next; from there the end is 40, past the list, so next is
    // empty.
    const from = Number(pos ?? 0)
    const to = from + Math.min(Number(limit ?? 20), 50)
    return {
      results: gifs.slice(from, to).map(toResult),
      next: to < gifs.length ? String(to) : '',
    }
  }
  app.get('/featured', c => c.json(page(GIFS, c.req.query())))
  app.get('/search', c => {
    const words = plainText(c.req.query('q') ?? '')
      .split(/\s+/)
      .filter(Boolean)
    if (!words.length) return c.json({error: {message: 'q is missing'}}, 400)
    // A title must contain all the words, in any order, and a word may sit inside a longer one.
    const found = GIFS.filter(([title]) => words.every(word => plainText(title).includes(word)))
    return c.json(page(found, c.req.query()))
  })
  return app
}

function toResult([title, scene]: (typeof GIFS)[number]) {
  const id = Buffer.from(scene).toString('hex')
  const file = `${title.toLowerCase().replaceAll(' ', '-')}.gif`
  // Hex from a Buffer is lower-case, so the capital AAAA can't occur in an id and marks where it
  // ends. The scene "tea" gives 746561AAAAC.
  const rendition = (mark: string, dims: number[]) => ({
    url: `https://media.tenor.com/${id}${mark}/${file}`,
    dims,
  })
  return {
    id,
    url: `https://tenor.com/view/${file}-${id}`,
    title: '',
    content_description: title,
    media_formats: {
      gif: rendition('AAAAC', [480, 360]),
      tinygif: rendition('AAAAM', [220, 165]),
    },
  }
}
