import {useLingui} from '@lingui/react/macro'
import {Island} from '@/components/island/Island'
import {closeSpineComments, useSpineComments} from '@/state/posts/island-bus'
import {PostThreadContextProvider} from '@/state/posts/queries/thread/context'
import {SpinePostMenuIsland} from './SpinePostMenuIsland'
import {SpineShareIsland} from './SpineShareIsland'
import {WithFeedFeedback} from './WithFeedFeedback'

/** A post's menu and its ways to be shared, each in an island that grows out of the bar. */
export function PostIslands() {
  const {t} = useLingui()
  const summons = useSpineComments()
  const onClose = closeSpineComments
  return (
    <>
      <Island
        of={summons?.kind === 'post-menu' ? summons : null}
        name="post menu"
        label={t`Post options`}
        testID="postMenuIsland"
        onClose={onClose}
      >
        {({post, menu, feedback, thread}, close) => (
          <WithFeedFeedback feedback={feedback}>
            <PostThreadContextProvider context={thread}>
              <SpinePostMenuIsland post={post} menu={menu} onClose={close} />
            </PostThreadContextProvider>
          </WithFeedFeedback>
        )}
      </Island>
      <Island
        of={summons?.kind === 'share' ? summons : null}
        name="share"
        label={t`Share`}
        testID="shareIsland"
        onClose={onClose}
      >
        {(share, close) => <SpineShareIsland {...share} onClose={close} />}
      </Island>
    </>
  )
}
