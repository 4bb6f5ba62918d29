import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {Post, PostView, Threadgate} from '@/atproto/lexicon/feed'
import {DotGrid_Stroke2_Corner0_Rounded as DotGrid} from '@/components/icons/DotGrid'
import {useIslandPress} from '@/components/island/press'
import * as Menu from '@/components/Menu'
import {
  PostControlButton,
  PostControlButtonIcon,
} from '@/components/posts/controls/PostControlButton'
import {LightboxPostMenu} from '@/components/posts/menu/LightboxPostMenu'
import {FeedFeedbackProvider, NO_FEEDBACK} from '@/state/feeds/feed-feedback/feed-feedback'

interface Props {
  post: PostView
  threadgateRecord?: Threadgate
}

/** Opens a comment's menu over the panel, which stays open. The menu is made with the first press. */
export function CommentMenu({post, threadgateRecord}: Props) {
  const {t} = useLingui()
  const press = useIslandPress()
  const control = Menu.useMenuControl({loadsLater: true})
  const [hasBeenOpen, setHasBeenOpen] = useState(false)
  const open = () => {
    setHasBeenOpen(true)
    control.open()
  }
  return (
    <>
      <PostControlButton testID="commentMenu" accessibilityLabel={t`Post options`} {...press(open)}>
        <PostControlButtonIcon icon={DotGrid} />
      </PostControlButton>
      {hasBeenOpen && (
        <FeedFeedbackProvider value={NO_FEEDBACK}>
          <LightboxPostMenu
            control={control}
            hasBeenOpen
            post={post}
            record={post.record as Post}
            threadgateRecord={threadgateRecord}
            logContext="CommentsPanel"
          />
        </FeedFeedbackProvider>
      )}
    </>
  )
}
