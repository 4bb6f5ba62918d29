/** By their place in the menu; what has none comes last, as it came. */
export const inOrder = <Item extends {sort_order?: number}>(items: readonly Item[]) =>
  items.toSorted((a, b) => (a.sort_order ?? Number.MAX_VALUE) - (b.sort_order ?? Number.MAX_VALUE))
