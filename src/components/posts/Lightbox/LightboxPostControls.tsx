/*
 * Shows like, save and share in a column beside the open pictures. The post is read through its
 * shadow, and the three actions share one button that draws an icon, a label for screen readers
 * and a short count. Like and save pass through the sign-in check first, while share opens a
 * dialog straight away. Whether the column shows depends on React state for the tap and on shared
 * values for the opening and the dismiss drag.
 */
import {useLingui} from '@lingui/react/macro'
import {memo, type ReactNode, useState} from 'react'
import {Pressable, StyleSheet, Text, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle, withSpring} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import {attempt} from '@/base/attempt'
import {useDialogControl} from '@/components/Dialog'
import {ArrowShareRight_Stroke2_Corner2_Rounded as Share} from '@/components/icons/ArrowShareRight'
import {Bookmark} from '@/components/icons/Bookmark'
import {
  Heart2_Stroke2_Corner0_Rounded as Like,
  Heart2_Filled_Stroke2_Corner0_Rounded as Liked,
} from '@/components/icons/Heart2'
import {MirvakSavedGlyph} from '@/components/icons/MirvakSavedGlyph'
import {useReading} from '@/components/kit/reading'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {SharePostDialog} from '@/components/posts/menu/SharePostDialog'
import * as Toast from '@/components/Toast'
import {ACCENT, themes} from '@/components/theme'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {useBookmarkMutation} from '@/state/posts/queries/bookmarks/mutation'
import {useLikePress} from '@/state/posts/useLikePress'
import {useRequireAuth} from '@/state/session'
import {formatCount} from './geometry'

interface Props {
  post: PostView
  showControls: boolean
  dismissSwipeTranslateY: SharedValue<number>
  openProgress: SharedValue<number>
}

/**
 * Damping of 150 is far above the critical 2 * sqrt(900 * 1) = 60, so the column settles without
 * swinging past its place.
 */
const FAST_SPRING = {mass: 1, damping: 150, stiffness: 900}

/** What can be done with the post whose pictures are open, at the side of the screen. */
export const LightboxPostControls = memo(function LightboxPostControls({
  post: view,
  showControls,
  dismissSwipeTranslateY,
  openProgress,
}: Props) {
  const post = usePostShadow(view)
  const {sign, atEnd} = useReading()
  // Opacity waits for a progress of exactly 1, so the column comes after the pictures have arrived
  // and leaves as soon as they start back. The sideways shift of 30 follows the tap and the drag
  // alone, so opening fades the column in without sliding it.
  const appearing = useAnimatedStyle(() => {
    const shows = showControls && dismissSwipeTranslateY.get() === 0
    const isOpen = openProgress.get() === 1
    return {
      opacity: withSpring(shows && isOpen ? 1 : 0, FAST_SPRING),
      transform: [{translateX: withSpring(shows ? 0 : sign * 30, FAST_SPRING)}],
    }
  })
  // Has to stay below the hooks, which must run in the same order in every render.
  if (post === POST_TOMBSTONE) return null
  return (
    <Animated.View
      pointerEvents={showControls ? 'box-none' : 'none'}
      style={[styles.column, atEnd(12), appearing]}
    >
      <LikeAction post={post} />
      <SaveAction post={post} />
      <ShareAction post={post} />
    </Animated.View>
  )
})

function LikeAction({post}: {post: Shadow<PostView>}) {
  const requireAuth = useRequireAuth()
  const {isLiked, label, press} = useLikePress(post)
  return (
    <Action label={label} count={post.likeCount} onPress={() => requireAuth(press)}>
      {isLiked ? (
        <Liked width={28} fill={themes.darkPalette.negative_500} />
      ) : (
        <Like width={28} fill="#FFFFFF" />
      )}
    </Action>
  )
}

function SaveAction({post}: {post: Shadow<PostView>}) {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  // The promise form is needed here: the message and the end of the waiting both depend on the
  // outcome.
  const {mutateAsync: write} = useBookmarkMutation()
  const [isWriting, setWriting] = useState(false)
  const isSaved = Boolean(post.viewer?.bookmarked)
  const press = async () => {
    // Drops a second press while the first is being written, which could otherwise send the same
    // change twice.
    if (isWriting) return
    setWriting(true)
    await attempt(
      async () => {
        // `isSaved` belongs to the render that was pressed, so the message below still names the
        // action taken even if the post has changed state during the wait.
        await write(isSaved ? {action: 'delete', uri: post.uri} : {action: 'create', post})
        Toast.show(isSaved ? t`Removed from saved` : t`Saved`, {type: 'success'})
      },
      () =>
        Toast.show(
          isSaved ? t`The post could not be removed from saved` : t`The post could not be saved`,
          {type: 'warning'},
        ),
    )
    // Comes after the outcome is known, so the button takes presses again only then.
    setWriting(false)
  }
  return (
    <Action
      label={isSaved ? t`Remove from saved` : t`Save`}
      count={post.bookmarkCount}
      onPress={() => requireAuth(press)}
    >
      {isSaved ? (
        <MirvakSavedGlyph size={28} color={ACCENT} />
      ) : (
        <Bookmark width={28} fill="#FFFFFF" />
      )}
    </Action>
  )
}

/**
 * Gives no count, so no number is drawn. The dialog is mounted next to the button and opens
 * through the shared control.
 */
function ShareAction({post}: {post: Shadow<PostView>}) {
  const {t} = useLingui()
  const sharing = useDialogControl()
  return (
    <>
      <Action label={t`Share`} onPress={sharing.open}>
        <Share width={28} fill="#FFFFFF" />
      </Action>
      <SharePostDialog control={sharing} post={post} />
    </>
  )
}

interface ActionProps {
  label: string
  /**
   * Zero and absent look the same: no number, and no value for a screen reader.
   */
  count?: number
  onPress: () => void
  children: ReactNode
}

function Action({label, count = 0, onPress, children}: ActionProps) {
  const {i18n} = useLingui()
  const format = useFormatPostStatCount()
  // The two forms differ below ten units: 1250 is rounded to "1.3K" in English, while the other
  // formatter cuts it to 1.2 thousand before writing it in the reader's language.
  const shown = i18n.locale === 'en' ? formatCount(count) : format(count)
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityValue={count > 0 ? {text: shown} : undefined}
      hitSlop={8}
      onPress={onPress}
      style={({pressed}) => [styles.action, pressed && {opacity: 0.6}]}
    >
      <View style={styles.icon}>{children}</View>
      {count > 0 && <Text style={styles.count}>{shown}</Text>}
    </Pressable>
  )
}

/**
 * The icons have no disc behind them, so shadows keep white shapes and numbers readable on a
 * bright picture.
 */
const styles = StyleSheet.create({
  column: {
    position: 'absolute',
    bottom: 120,
    gap: 16,
    alignItems: 'center',
  },
  action: {alignItems: 'center', gap: 2},
  icon: {filter: 'drop-shadow(0px 1px 3px rgba(0, 0, 0, 0.45))'},
  count: {
    color: 'rgba(255,255,255,0.9)',
    fontSize: 11,
    fontWeight: '600',
    textAlign: 'center',
    textShadowColor: 'rgba(0,0,0,0.3)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 2,
  },
})
