import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {useDialogContext} from '@/components/Dialog'
import {useMenuContext} from '@/components/Menu/context'
import {PostMenuButton} from '@/components/posts/controls/PostMenuButton'
import {
  FeedFeedbackProvider,
  useFeedFeedbackContext,
} from '@/state/feeds/feed-feedback/feed-feedback'
import type {PostMenuRecord} from '@/state/posts/island-bus'
import {useSpineComments} from '@/state/posts/island-bus'
import {SpinePostMenuIsland} from './SpinePostMenuIsland'
import {SpineShareIsland} from './SpineShareIsland'
import {WithFeedFeedback} from './WithFeedFeedback'

let closeHost = (_after?: () => void) => {}
vi.mock('@/components/posts/menu/PostMenuItems', () => ({
  PostMenuItems() {
    closeHost = useMenuContext().control.close
    return null
  },
}))
vi.mock('@/components/posts/menu/WatchOptionsDialog', () => ({
  WatchOptionsDialogInner() {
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
  expect(log).toEqual(['close'])

  render(<SpineShareIsland post={post} richText={{} as never} onClose={onClose} />)
  closeHost(act)
  expect(log).toEqual(['close', 'close', 'act'])
})

let heard: string | undefined
function Reader() {
  heard = useFeedFeedbackContext().feedDescriptor
  return null
}
function Host() {
  const summons = useSpineComments()
  return (
    summons?.kind === 'post-menu' && (
      <WithFeedFeedback feedback={summons.feedback}>
        <Reader />
      </WithFeedFeedback>
    )
  )
}

test('a menu that was opened in a feed reports to that feed', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const menu = {post: {}, testID: 'menu'} as unknown as PostMenuRecord
  const feedback = {feedDescriptor: 'feedgen|at://feed'} as never
  render(
    <I18nProvider i18n={i18n}>
      <FeedFeedbackProvider value={feedback}>
        <PostMenuButton {...menu} />
      </FeedFeedbackProvider>
      <Host />
    </I18nProvider>,
  )
  fireEvent.click(screen.getByTestId('menu'))
  expect(heard).toBe('feedgen|at://feed')
})
