/*
 * Checks when scrolling makes the comments island grow, with the real comments replaced by a stub
 * that prints its height and lends its scroll handler to the test.
 */
import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {IslandContext} from '@/components/island/context'
import {CommentsIslandContent} from './CommentsIslandContent'

/**
 * Set anew by each render of the stub, so it scrolls the copy that was drawn last.
 */
let scrollTo = (_y: number) => {}
vi.mock('@/components/comments/CommentsContent', () => ({
  CommentsContent({
    onScroll,
    contentHeight,
  }: {
    onScroll: (event: object) => void
    contentHeight: number
  }) {
    scrollTo = y => onScroll({nativeEvent: {contentOffset: {y}}})
    return <p>{contentHeight}</p>
  },
}))
afterEach(cleanup)

test('comments grow once the reader has scrolled past 24 points, if they can', () => {
  const expand = vi.fn()
  const comments = {postUri: 'at://a/b/c', post: {} as never, contentHeight: 400}
  // Each call mounts one more copy and nothing is removed in between, hence three heights at the
  // end.
  const show = (expanded: boolean, expandedHeight?: number) =>
    render(
      <IslandContext value={{expanded, expand} as never}>
        <CommentsIslandContent {...comments} expandedHeight={expandedHeight} />
      </IslandContext>,
    )
  // Without a second height even 100 points change nothing.
  show(false)
  act(() => scrollTo(100))
  show(false, 700)
  act(() => scrollTo(24))
  expect(expand).not.toHaveBeenCalled()
  act(() => scrollTo(25))
  expect(expand).toHaveBeenCalledOnce()
  // Already expanded, so a further scroll must not ask again.
  show(true, 700)
  act(() => scrollTo(100))
  expect(expand).toHaveBeenCalledOnce()
  expect(screen.getAllByText(/\d+/).map(({textContent}) => textContent)).toEqual([
    '400',
    '400',
    '700',
  ])
})
