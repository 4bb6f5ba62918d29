import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import * as Prompt from '@/components/Prompt'
import {PostReactionsDisplay} from '@/components/posts/controls/reactions/PostReactionsDisplay'
import {atoms as a} from '@/components/theme'
import {isBackdated} from '@/lib/posts/backdated'
import {LONG_DATE} from '@/lib/strings/dates'
import {currentPost} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {usePostLikeMutationQueue} from '@/state/posts/queries/like'
import {usePostReactionMutation} from '@/state/posts/reactions/mutation'
import {usePostReactionsQuery} from '@/state/posts/reactions/query'
import {useRequireAuth} from '@/state/session'

/** What only the main post of a thread shows: its emojis, and that its date is not to be taken as it is. */
export function ExpandedPostDetails({post}: {post: Shadow<PostView>}) {
  const row = useRow()
  const requireAuth = useRequireAuth()
  const reactions = usePostReactionsQuery(post.uri).data?.reactions ?? {}
  const [queueLike, queueUnlike] = usePostLikeMutationQueue(post, undefined, undefined, 'Post')
  const {toggleReaction} = usePostReactionMutation(post.uri, {
    isLiked: () => Boolean(currentPost(post).viewer?.like),
    queueLike,
    queueUnlike,
  })
  const hasReactions = Object.keys(reactions).length > 0
  if (!hasReactions && !isBackdated(post)) return null
  return (
    <View style={a.gap_md}>
      <BackdatedPostIndicator post={post} />
      {hasReactions && (
        <View style={[a.w_full, row]}>
          <PostReactionsDisplay
            reactions={reactions}
            onToggleReaction={emoji => requireAuth(() => toggleReaction(emoji))}
          />
        </View>
      )}
    </View>
  )
}

/** A post can claim any date. Where it is much older than the post itself, the reader is told. */
function BackdatedPostIndicator({post}: {post: PostView}) {
  const {t, i18n} = useLingui()
  const control = Prompt.usePromptControl()
  const reading = useReading()
  if (!isBackdated(post)) return null
  const day = (date: string) => i18n.date(new Date(date), LONG_DATE)
  const claimed = day((post.record as Post).createdAt)
  const seen = day(post.indexedAt)
  const label = t`Dated ${claimed}`
  return (
    <View style={reading.alignStart}>
      <Button label={label} size="tiny" color="secondary" onPress={control.open}>
        <ButtonIcon icon={Clock} />
        <ButtonText>{label}</ButtonText>
      </Button>
      <Prompt.Basic
        control={control}
        title={t`This post carries an older date`}
        description={t`Its author dated it ${claimed}. It was first seen on ${seen}, and we can’t tell whether it existed before.`}
        confirmButtonCta={t`All right`}
        onConfirm={() => {}}
        showCancel={false}
      />
    </View>
  )
}
