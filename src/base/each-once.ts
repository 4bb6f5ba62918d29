/** A list that changes while it is read page by page can bring a thing twice: the later one counts, in the first one's place. */
export const eachOnce = <Item>(items: readonly Item[], keyOf: (item: Item) => unknown): Item[] => [
  ...new Map(items.map(item => [keyOf(item), item])).values(),
]
