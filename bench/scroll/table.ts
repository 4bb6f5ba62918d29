/*
 * Measures how smoothly a card game draws in two stretches: the deal after the play button is
 * tapped, and the play until three fewer cards match CARD. The bidding in between is clicked
 * through without being measured. Both measurements come back by name for the caller to print or
 * compare.
 */
import {openPhone, settle} from '../../e2e/phone'
import type {Sandbox} from '../../sandbox/server'
import {type Frames, framesOf} from '../swipe/frames'

const CARD = '[data-testid^="mariassCard-"]'
/** So many come before the bids. */
const HAND = 5
const TRICKS = 3

/** A hand of cards against the house: how it is dealt, and how tricks are played and swept away. */
export async function playAtTable(sandbox: Sandbox): Promise<Record<string, Frames>> {
  const {page} = await openPhone(sandbox, {as: 'amina', path: '/games/mariass'})
  await page.getByTestId('mariassPlayNow').waitFor()
  await settle(page)
  await page.bringToFront()
  const cards = page.locator(CARD)
  const dealt = await framesOf(page, async () => {
    await page.getByTestId('mariassPlayNow').tap()
    await cards.nth(HAND - 1).waitFor()
    await page.waitForTimeout(1500)
  })
  const bid = page.locator('[data-testid^="mariassBid-"]')
  // A bid is clicked where one is on offer, otherwise the first card. A click that fails within
  // its second is swallowed, and the loop looks again.
  while (!(await page.locator('[data-testid^="mariassPlay-"]').count())) {
    const next = (await bid.count()) ? bid : cards
    await next
      .first()
      .click({force: true, timeout: 1000})
      .catch(() => {})
  }
  const played = await framesOf(page, async () => {
    const until = (await cards.count()) - TRICKS
    for (let at = 0; (await cards.count()) > until; at++) {
      // The index wraps round the cards still there, so one that can't be played is passed over:
      // with 5 cards, at = 6 picks index 1. Math.max avoids a remainder by 0, which would be NaN.
      const card = cards.nth(at % Math.max(1, await cards.count()))
      for (let tap = 0; tap < 2; tap++) {
        await card.click({force: true, timeout: 1000}).catch(() => {})
      }
    }
    await page.waitForTimeout(1500)
  })
  return {'a deal of cards': dealt, 'three tricks': played}
}
