/*
 * Checks the order of closing and acting in the two post islands, with their contents replaced by
 * stubs that only hand out the close function they find in their context.
 */
import {cleanup, render} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useDialogContext} from '@/components/Dialog'
import {useMenuContext} from '@/components/Menu/context'
import {SpinePostMenuIsland} from './SpinePostMenuIsland'
import {SpineShareIsland} from './SpineShareIsland'

/**
 * Holds the close of whichever island was rendered last.
 */
let closeHost = (_after?: () => void) => {}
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
afterEach(cleanup)

test('the menu leaves it to the island when its choice acts; the share acts at once', () => {
  const post = {} as never
  const log: string[] = []
  const act = () => log.push('act')
  const onClose = vi.fn(() => void log.push('close'))
  render(<SpinePostMenuIsland post={post} menu={{} as never} onClose={onClose} />)
  closeHost(act)
  expect(onClose).toHaveBeenCalledExactlyOnceWith(act)
  // The mocked onClose never calls what it is given, so 'act' is missing: running it is left to
  // the island.
  expect(log).toEqual(['close'])

  render(<SpineShareIsland post={post} richText={{} as never} onClose={onClose} />)
  closeHost(act)
  // The log goes on from the menu's 'close'; the share adds its own and then acts by itself.
  expect(log).toEqual(['close', 'close', 'act'])
})
