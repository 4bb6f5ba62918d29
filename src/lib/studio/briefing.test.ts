import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {getBriefing} from './briefing'

i18n.loadAndActivate({locale: 'en', messages: {}})

test.each([
  [{pendingOrders: 1, lowStockCount: 3}, '1 sale to confirm', true, true],
  [{lowStockCount: 2, totalRevenue: 90}, '2 products are running low', true, true],
  [{totalRevenue: 90}, /90/, true, false],
  [{}, 'Your shop is open', false, false],
])('of %o the first that counts is told', (figures, title, hasDetail, isAction) => {
  const summary = {pendingOrders: 0, lowStockCount: 0, totalRevenue: 0, ...figures}
  const briefing = getBriefing(summary, i18n._.bind(i18n), 'MAD')
  expect(briefing.title).toMatch(title)
  expect([briefing.detail !== null, briefing.isAction]).toEqual([hasDetail, isAction])
})
