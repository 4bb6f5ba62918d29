/*
 * Gives a panel over a clip its two head pieces: a row with the way back, and a line about the
 * post's author. They share no state, and the panel decides what going back means. PANEL_HEAD_H
 * sets the height of the row itself, so a layout that counts with it stays in step.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {ChevronLeft_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronLeft'
import {useReading} from '@/components/kit/reading'
import {postHrefOf} from '@/components/posts/open-post'
import {PostMeta} from '@/components/posts/PostMeta'
import {useTheme} from '@/components/theme'

/** The row at the head of a panel that opens over a clip. */
export const PANEL_HEAD_H = 64

/**
 * The row and the chevron both take their direction from `useReading`, so they turn together.
 */
export function BackRow({onBack}: {onBack: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, mirror} = useReading()
  return (
    <View style={[row, styles.head]}>
      <Pressable
        role="button"
        accessibilityLabel={t`Go back`}
        accessibilityHint={t`Goes back to the video`}
        hitSlop={8}
        onPress={onBack}
        style={({pressed}) => [styles.door, pressed && {opacity: 0.6}]}
      >
        <Chevron width={24} fill={atoms.text.color} style={mirror} />
      </Pressable>
    </View>
  )
}

interface PostHeadProps {
  /**
   * Its record is read as a Post without a check, so it must be one that carries `createdAt`.
   */
  post: PostView
  moderation?: ModerationDecision
}

/** Whose post a panel is about, and how old it is. */
export const PostHead = ({post, moderation}: PostHeadProps) => (
  <PostMeta
    showAvatar
    avatarSize={32}
    author={post.author}
    moderation={moderation}
    postHref={postHrefOf(post)}
    timestamp={(post.record as Post).createdAt}
  />
)

/**
 * The 44-point door leaves 10 above and below in a head of 64. Its hit area of 8 more on each side
 * still fits within that height.
 */
const styles = StyleSheet.create({
  head: {
    height: PANEL_HEAD_H,
    alignItems: 'center',
    gap: 10,
    paddingLeft: 16,
    paddingRight: 8,
  },
  door: {width: 44, height: 44, alignItems: 'center', justifyContent: 'center'},
})
