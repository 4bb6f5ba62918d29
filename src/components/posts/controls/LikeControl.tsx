import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {type HostInstance, Text as PlatformText, type StyleProp, type ViewStyle} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import type {StrongRef} from '@/atproto/lexicon/repo'
import {useIslandPress} from '@/components/island/press'
import {CountWheel} from '@/components/posts/CountWheel/CountWheel'
import * as Toast from '@/components/Toast'
import {useTheme} from '@/components/theme'
import {currentPost} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {ProgressGuideAction, useProgressGuideControls} from '@/state/feeds/progress-guide'
import {type ServedAs, useReport} from '@/state/feeds/useReport'
import {usePostLikeMutationQueue} from '@/state/posts/queries/like'
import {usePostReactionMutation} from '@/state/posts/reactions/mutation'
import {useHeldReaction} from '@/state/posts/reactions/query'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useRequireAuth} from '@/state/session'
import {noteTaste} from '@/state/shell/taste'
import {AnimatedLikeIcon} from './AnimatedLikeIcon'
import {PostControlButton} from './PostControlButton'
import {type PickerPlace, ReactionPicker} from './reactions/ReactionPicker'

interface Props {
  post: Shadow<PostView>
  served: ServedAs
  via?: StrongRef
  feedDescriptor?: string
  logContext: string
  big?: boolean
  style?: StyleProp<ViewStyle>
}

/** A press likes the post; a long one lets the reader choose an emoji, which likes it too. */
export function LikeControl({post, served, via, feedDescriptor, logContext, big, style}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const requireAuth = useRequireAuth()
  const islandPress = useIslandPress()
  const playHaptic = useHaptics()
  const {captureAction} = useProgressGuideControls()
  const report = useReport(served)
  const [like, unlike] = usePostLikeMutationQueue(post, via, feedDescriptor, logContext)
  const button = useRef<HostInstance>(null)
  const [place, setPlace] = useState<PickerPlace>()
  const [hasBeenToggled, setHasBeenToggled] = useState(false)
  const isLiked = Boolean(post.viewer?.like)
  const count = post.likeCount ?? 0

  const queueLike = async () => {
    setHasBeenToggled(true)
    report('interactionLike')
    captureAction(ProgressGuideAction.Like)
    noteTaste(post, 'liked')
    await like()
  }
  const {toggleReaction} = usePostReactionMutation(post.uri, {
    isLiked: () => Boolean(currentPost(post).viewer?.like),
    queueLike,
    queueUnlike: unlike,
  })
  const held = useHeldReaction(post.uri)

  const failed = isLiked ? t`Your like could not be removed` : t`The post could not be liked`
  const press = () => {
    if (held) return toggleReaction(held)
    playHaptic('Light')
    return (isLiked ? unlike() : queueLike()).catch(error => Toast.showError(error, failed))
  }
  const choose = () => {
    playHaptic('Medium')
    button.current?.measureInWindow((x, y, width, height) => setPlace({x, y, width, height}))
  }

  return (
    <>
      <PostControlButton
        ref={button}
        testID="likeBtn"
        big={big}
        style={style}
        active={isLiked}
        activeColor={palette.negative_500}
        accessibilityLabel={isLiked ? t`Unlike` : t`Like`}
        count={count}
        accessibilityHint={t`Hold to choose an emoji`}
        {...islandPress(() => requireAuth(press))}
        onLongPress={() => requireAuth(choose)}
      >
        {held ? (
          <PlatformText style={{fontSize: big ? 20 : 17}}>{held}</PlatformText>
        ) : (
          <AnimatedLikeIcon isLiked={isLiked} big={big} hasBeenToggled={hasBeenToggled} />
        )}
        <CountWheel count={count} isSet={isLiked} big={big} />
      </PostControlButton>
      {place && (
        <ReactionPicker
          place={place}
          held={held}
          onPick={toggleReaction}
          onClose={() => setPlace(undefined)}
        />
      )}
    </>
  )
}
