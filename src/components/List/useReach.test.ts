import {RVEngagedIndicesTrackerImpl as Tracker} from '@shopify/flash-list/dist/recyclerview/helpers/EngagedIndicesTracker'
import {expect, test} from 'vitest'
import {reachBelow} from './useReach'

const SCREEN = 844

/** How far below the screen's edge the list draws rows, in points. */
function drawnBelow(head: number) {
  let end = 0
  const tracker = new Tracker()
  tracker.drawDistance = reachBelow(head)
  tracker.updateScrollOffset(-head, undefined, {
    getWindowsSize: () => ({width: 390, height: SCREEN}),
    isHorizontal: () => false,
    getLayoutSize: () => ({width: 390, height: 50_000}),
    getVisibleLayouts(_: number, last: number) {
      end = last
      return {equals: () => false}
    },
  } as never)
  return end + head - SCREEN
}

test('a list at its top draws a little below the screen, whatever stands above its rows', () => {
  for (const head of [0, 80, 500, 945, 1100]) expect(drawnBelow(head)).toBeCloseTo(300, -1)
})
