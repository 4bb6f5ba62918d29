/*
 * Checks the stack functions together with the pane lookups they are fed from. The tests run
 * without rendering anything, since both sides take plain values and return new ones.
 */
import {expect, test} from 'vitest'
import {paneOfRoom, paneOfRoute, withScreen} from '../pane/rooms'
import {changePane, type DeskStack, withOnly, without, withPane} from './stack'

/**
 * A pane is named by its active route and other layers by their kind, so the order can be compared
 * at a glance, lowest first.
 */
const seen = (stack: DeskStack) =>
  stack.map(layer => (layer.kind === 'pane' ? layer.pane.activeRoute : layer.kind))

test('what is asked from a page leaves it as it was, and nothing lies there twice', () => {
  let stack = withPane([], paneOfRoom('catalog')!)
  // Ids come from a counter that the whole module shares, so the id is read from the layer and not
  // assumed.
  const [{id}] = stack as [DeskStack[0]]
  stack = changePane(stack, id, pane => withScreen(pane, 'Inventory'))
  stack = withOnly(withOnly(stack, 'chat'), 'chat')
  expect(seen(stack)).toEqual(['Inventory', 'chat'])

  const card = withPane(stack, paneOfRoute('Discounts', 'card')!)
  expect(seen(card)).toEqual(['Inventory', 'chat', 'Discounts'])
  // The chat moves from the middle to the front, over Discounts, and is not opened anew.
  const again = withOnly(card, 'chat')
  expect(seen(again)).toEqual(['Inventory', 'Discounts', 'chat'])
  // It is the same conversation, at the same place.
  expect(again.at(-1)).toBe(stack.at(-1))
  expect(without(stack, stack.at(-1)!.id)).toEqual([stack[0]])
})

test('a page with a frame of its own has no pane', () => {
  for (const room of ['bookings', 'money', 'constructor']) expect(paneOfRoom(room)).toBeUndefined()
  expect(paneOfRoute('StorefrontLook', 'card')).toBeUndefined()
  expect(paneOfRoute('BookingsHub', 'search')).toBeUndefined()
})

test('the page of records keeps the kind that was chosen last', () => {
  const pane = {
    ...paneOfRoom('orders')!,
    screens: [
      {key: 'supplier', route: 'EntityList'},
      {key: 'Sales', route: 'Sales'},
    ] as const,
  }
  const records = withScreen(pane, 'supplier')
  expect(records.routeParams).toEqual({schemaKey: 'supplier'})
  // Sales brings no kind of its own, so the supplier key stays for the way back.
  expect(withScreen(records, 'Sales')).toMatchObject({
    activeRoute: 'Sales',
    routeParams: {schemaKey: 'supplier'},
  })
})
