import {useLingui} from '@lingui/react/macro'
import type {StyleProp, ViewStyle} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {Repeat} from '@/components/icons/Repeat'
import {CountWheel} from '@/components/posts/CountWheel/CountWheel'
import * as Toast from '@/components/Toast'
import {useStatusColors} from '@/components/theme'
import type {Shadow} from '@/state/cache/shadowed'
import {type ServedAs, useReport} from '@/state/feeds/useReport'
import {usePostRepostMutationQueue} from '@/state/posts/queries/repost'
import {useQuotePost} from '@/state/posts/useQuotePost'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth} from '@/state/session'
import {PostControlButton, PostControlButtonIcon} from './PostControlButton'

interface Props {
  post: Shadow<PostView>
  served: ServedAs
  via?: StrongRef
  feedDescriptor?: string
  logContext: string
  big?: boolean
  style?: StyleProp<ViewStyle>
}

export function RepostControl({post, served, via, feedDescriptor, logContext, big, style}: Props) {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  const playHaptic = useHaptics()
  const {success} = useStatusColors()
  const report = useReport(served)
  const [repost, unrepost] = usePostRepostMutationQueue(post, via, feedDescriptor, logContext)
  const isReposted = Boolean(post.viewer?.repost)
  const count = post.repostCount ?? 0
  const failed = isReposted ? t`Your repost could not be undone` : t`The post could not be reposted`
  const quote = useQuotePost(post, () => report('interactionQuote'))
  const press = () => {
    playHaptic('Light')
    if (!isReposted) report('interactionRepost')
    return (isReposted ? unrepost() : repost()).catch(error => Toast.showError(error, failed))
  }
  return (
    <PostControlButton
      testID="repostBtn"
      big={big}
      style={style}
      active={isReposted}
      activeColor={success}
      accessibilityLabel={isReposted ? t`Undo repost` : t`Repost`}
      count={count}
      accessibilityHint={quote && t`Hold to quote the post`}
      onPress={() => requireAuth(press)}
      onLongPress={
        quote &&
        (() => {
          playHaptic('Light')
          quote()
        })
      }
    >
      <PostControlButtonIcon icon={Repeat} />
      <CountWheel count={count} isSet={isReposted} big={big} />
    </PostControlButton>
  )
}
