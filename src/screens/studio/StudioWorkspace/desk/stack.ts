import type {Pane} from '../pane/rooms'

export interface PaneLayer {
  kind: 'pane'
  id: number
  pane: Pane
}

export type DeskLayer = {kind: 'chat'; id: number} | {kind: 'wizard'; id: number} | PaneLayer

/** What lies over the cockpit, the lowest first. Each stays as it is while others cover it. */
export type DeskStack = readonly DeskLayer[]

let opened = 0

export const without = (stack: DeskStack, id: number) => stack.filter(layer => layer.id !== id)

/** There is one conversation and one wizard: whichever is open already comes to the front. */
export function withOnly(stack: DeskStack, kind: 'chat' | 'wizard'): DeskStack {
  const open = stack.find(layer => layer.kind === kind)
  if (open && open === stack.at(-1)) return stack
  return [...stack.filter(layer => layer !== open), open ?? {kind, id: ++opened}]
}

export const withPane = (stack: DeskStack, pane: Pane): DeskStack => [
  ...stack,
  {kind: 'pane', id: ++opened, pane},
]

export const changePane = (stack: DeskStack, id: number, change: (pane: Pane) => Pane) =>
  stack.map(layer =>
    layer.kind === 'pane' && layer.id === id ? {...layer, pane: change(layer.pane)} : layer,
  )
