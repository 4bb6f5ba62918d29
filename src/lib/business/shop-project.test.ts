import {expect, test} from 'vitest'
import {hasShop, isOfProject, shopProjectOf} from './shop-project'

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

test.each([
  ['what names a project is of that one', [stall, first], 'stall', 'stall', true],
  ['and of no other', [stall, first], 'first', 'stall', false],
  ['what names none is of the shop’s', [stall, first], 'first', undefined, true],
  ['and not of a second shop', [stall, first], 'stall', undefined, false],
  ['without any shop it is everywhere', [page], 'page', undefined, true],
])('whose an order is: %s', (_, projects, wanted, named, isIts) => {
  expect(isOfProject(wanted, projects, named)).toBe(isIts)
})
