import {useLingui} from '@lingui/react/macro'
import {memo, type ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import type {Post, PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useDialogControl} from '@/components/Dialog'
import {ImmersiveBookmarkIcon} from '@/components/icons/ImmersiveBookmarkIcon'
import {ImmersiveCommentIcon} from '@/components/icons/ImmersiveCommentIcon'
import {ImmersiveLikeIcon} from '@/components/icons/ImmersiveLikeIcon'
import {ImmersiveShareIcon} from '@/components/icons/ImmersiveShareIcon'
import {Mute_Stroke2_Corner0_Rounded as Muted} from '@/components/icons/Mute'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Sounding} from '@/components/icons/SpeakerVolumeFull'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {WatchOptionsDialog} from '@/components/posts/menu/WatchOptionsDialog'
import {Text} from '@/components/Text/Text'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileFace} from '@/state/cache/profile-shadow'
import type {Shadow} from '@/state/cache/shadowed'
import {readableText} from '@/state/composer/sound-notice'
import {useReport} from '@/state/feeds/useReport'
import {useLikePress} from '@/state/posts/useLikePress'
import {useSavePress} from '@/state/posts/useSavePress'
import {openSigninDialog, useSession} from '@/state/session'
import {toggleVideoStripMute, useVideoStripControl} from '@/state/videos/video-strip/strip'
import {useOpenClipProfile} from '../head/useOpenClipProfile'

interface Props {
  post: Shadow<PostView>
  moderation: ModerationDecision
  feedContext?: string
  reqId?: string
  /** It has a sound that can be turned off. */
  sounds: boolean
  onPressComments: () => void
}

const GLYPH = 30
const COLORS = {plain: '#FFFFFF', liked: '#FF2D55', saved: '#FFD60A'}

/** What can be done with the post that fills the screen, at the end of its page. */
export const ImmersiveControls = memo(function ImmersiveControls({
  post,
  moderation,
  feedContext,
  reqId,
  sounds,
  onPressComments,
}: Props) {
  const {t} = useLingui()
  const {alignEnd} = useReading()
  const ask = useAskToSignIn()
  const openProfile = useOpenClipProfile()
  const sharing = useDialogControl()
  const like = useLikePress(post, {feedContext, reqId})
  const save = useSavePress(post)
  const report = useReport({uri: post.uri, feedContext, reqId})
  const author = useProfileFace(post.author)
  const name = createSanitizedDisplayName(author)
  return (
    <View style={[styles.column, alignEnd]}>
      <Pressable
        role="link"
        accessibilityLabel={t`${name}’s profile`}
        hitSlop={4}
        onPress={() => {
          report('clickthroughAuthor')
          openProfile(author)
        }}
        style={({pressed}) => [styles.seat, styles.face, pressed && styles.pressed]}
      >
        <View style={styles.ring}>
          <UserAvatar
            noBorder
            size={42}
            avatar={author.avatar}
            name={name}
            moderation={moderation.ui('avatar')}
          />
        </View>
      </Pressable>
      <Seat
        testID="clipLike"
        label={like.label}
        isOn={like.isLiked}
        count={post.likeCount}
        onPress={() => ask(like.press)}
      >
        <ImmersiveLikeIcon size={GLYPH} color={like.isLiked ? COLORS.liked : COLORS.plain} />
      </Seat>
      <Seat
        testID="clipComments"
        label={t`Comments`}
        count={post.replyCount}
        onPress={onPressComments}
      >
        <ImmersiveCommentIcon size={GLYPH} color={COLORS.plain} />
      </Seat>
      <Seat
        testID="clipSave"
        label={save.label}
        isOn={save.isSaved}
        count={post.bookmarkCount}
        onPress={() => ask(save.press)}
      >
        <ImmersiveBookmarkIcon size={GLYPH} color={save.isSaved ? COLORS.saved : COLORS.plain} />
      </Seat>
      <Seat testID="clipShare" label={t`Share`} count={post.repostCount} onPress={sharing.open}>
        <ImmersiveShareIcon size={GLYPH} color={COLORS.plain} />
      </Seat>
      {sounds && <Speaker />}
      <WatchOptionsDialog
        control={sharing}
        post={post}
        richText={readableText(post.record as Post)}
      />
    </View>
  )
})

/** The dialog comes over the clip, which stays. */
function useAskToSignIn() {
  const {hasSession} = useSession()
  return (task: () => unknown) => void (hasSession ? task() : openSigninDialog())
}

function Speaker() {
  const {t} = useLingui()
  const isMuted = useVideoStripControl('muted') ?? false
  const Icon = isMuted ? Muted : Sounding
  return (
    <Seat
      testID="clipSpeaker"
      label={isMuted ? t`Turn the sound on` : t`Turn the sound off`}
      onPress={toggleVideoStripMute}
    >
      <Icon width={26} fill={COLORS.plain} />
    </Seat>
  )
}

interface SeatProps {
  testID: string
  label: string
  isOn?: boolean
  count?: number
  onPress: () => void
  children: ReactNode
}

function Seat({testID, label, isOn, count = 0, onPress, children}: SeatProps) {
  const format = useFormatPostStatCount()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityValue={count > 0 ? {text: format(count)} : undefined}
      aria-selected={isOn}
      hitSlop={4}
      onPress={onPress}
      style={({pressed}) => [styles.seat, pressed && styles.pressed]}
    >
      <View style={styles.lift}>{children}</View>
      {count > 0 && <Text style={styles.count}>{format(count)}</Text>}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  column: {gap: 4},
  seat: {width: 48, minHeight: 48, alignItems: 'center', justifyContent: 'center', gap: 2},
  face: {marginBottom: 6},
  ring: {borderRadius: 24, borderWidth: 1.5, borderColor: '#FFFFFF'},
  pressed: {opacity: 0.6},
  lift: {filter: 'drop-shadow(0px 1px 3px rgba(0, 0, 0, 0.45))'},
  count: {
    color: '#FFFFFF',
    fontSize: 12,
    lineHeight: 1.2,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
    textAlign: 'center',
    textShadowColor: 'rgba(0,0,0,0.5)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 3,
  },
})
