import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useDialogContext} from '@/components/Dialog'
import {IslandContext} from '@/components/island/context'
import {useMenuContext} from '@/components/Menu/context'
import {CommentsIslandContent} from './CommentsIslandContent'
import {SpinePostMenuIsland} from './SpinePostMenuIsland'
import {SpineShareIsland} from './SpineShareIsland'

let closeHost = (_after?: () => void) => {}
let scrollTo = (_y: number) => {}
vi.mock('@/components/post/menu/PostMenuItems', () => ({
  PostMenuItems() {
    closeHost = useMenuContext().control.close
    return null
  },
}))
vi.mock('@/components/post/menu/SharePostDialogInner', () => ({
  SharePostDialogInner() {
    closeHost = useDialogContext().close
    return null
  },
}))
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

test('the menu leaves it to the island when its choice acts; the share acts at once', () => {
  const post = {} as never
  const log: string[] = []
  const act = () => log.push('act')
  const onClose = vi.fn(() => void log.push('close'))
  render(<SpinePostMenuIsland post={post} menu={{} as never} onClose={onClose} />)
  closeHost(act)
  expect(onClose).toHaveBeenCalledExactlyOnceWith(act)
  expect(log).toEqual(['close'])

  render(<SpineShareIsland post={post} richText={{} as never} onClose={onClose} />)
  closeHost(act)
  expect(log).toEqual(['close', 'close', 'act'])
})

test('comments grow once the reader has scrolled past 24 points, if they can', () => {
  const expand = vi.fn()
  const comments = {postUri: 'at://a/b/c', post: {} as never, contentHeight: 400}
  const show = (expanded: boolean, expandedHeight?: number) =>
    render(
      <IslandContext value={{expanded, expand} as never}>
        <CommentsIslandContent {...comments} expandedHeight={expandedHeight} />
      </IslandContext>,
    )
  show(false)
  act(() => scrollTo(100))
  show(false, 700)
  act(() => scrollTo(24))
  expect(expand).not.toHaveBeenCalled()
  act(() => scrollTo(25))
  expect(expand).toHaveBeenCalledOnce()
  show(true, 700)
  act(() => scrollTo(100))
  expect(expand).toHaveBeenCalledOnce()
  expect(screen.getAllByText(/\d+/).map(({textContent}) => textContent)).toEqual([
    '400',
    '400',
    '700',
  ])
})
