import {expect, test} from 'vitest'
import {hasShop, shopProjectOf} from './shop-project'

const page = {id: 'page', store: null}
const stall = {id: 'stall', store: {kind: 'project'}}
const first = {id: 'first', store: {kind: 'first'}}

test.each([
  ['nothing loaded', undefined, undefined],
  ['no store', [page], undefined],
  ['the first store wins over an earlier project', [page, stall, first], 'first'],
  ['else any store', [page, stall], 'stall'],
])('the project of the shop: %s', (_, projects, id) => {
  expect(shopProjectOf(projects)?.id).toBe(id)
  expect(hasShop(projects, '  ')).toBe(!!id)
  expect(hasShop(projects, 'Blue Pots')).toBe(true)
})
