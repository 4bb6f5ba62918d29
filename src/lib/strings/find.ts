import {plainText} from './plain'

/** Those that hold every word of the query; all of them without one. */
export function findByWords<Item>(
  items: readonly Item[],
  query: string,
  textOf: (item: Item) => string,
): Item[] {
  const words = plainText(query).split(/\s+/)
  return items.filter(item => {
    const text = plainText(textOf(item))
    return words.every(word => text.includes(word))
  })
}
