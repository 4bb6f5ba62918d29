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

/** Whether one of the texts holds what was typed. Where nothing was, all do. */
export function matches(typed = '', ...texts: (string | null | undefined)[]): boolean {
  const words = plainText(typed)
  return !words || texts.some(text => !!text && plainText(text).includes(words))
}
