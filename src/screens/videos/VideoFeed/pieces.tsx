/*
 * Small views that video pages share: the still before a film, the layers that follow the
 * comments, the play mark, the end of the feed and the note to the assistant. Page size comes from
 * the feed's context through `useFeedPlace`, so the pieces that need it work only below its
 * provider. The two layers tied to the comments read a shared progress value inside animated
 * styles, so they move without a React render. `EndMessage` builds on `FullMessage`, which can
 * also stand by itself.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import type {ReactNode} from 'react'
import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import type {VideoView} from '@/atproto/lexicon/embed'
import type {PostView} from '@/atproto/lexicon/feed'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {ArrowRotateClockwise_Stroke2_Corner0_Rounded as Refresh} from '@/components/icons/ArrowRotateClockwise'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {createHitslop} from '@/components/kit/hitslop'
import {FadingImage} from '@/components/media/FadingImage'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useAskContextBlock} from '@/state/assistant/ask/context-blocks'
import {describePost} from '@/state/assistant/ask/describe'
import {clipGoBack} from '@/state/videos/video-strip/clip-navigation'
import {aspectOfFilm, settledFit} from './fit'
import {useFeedPlace} from './watch-state'

/**
 * The playlist is the key under which the fit is kept, so callers that name the same playlist get
 * the same answer once it is settled. The thumbnail serves only to find the shape when the ratio
 * is absent or has a side that is not above zero.
 */
export function useSettledFit(
  aspectRatio: VideoView['aspectRatio'],
  {playlist, thumbnail}: VideoView,
) {
  const page = useFeedPlace()
  return settledFit(aspectOfFilm(aspectRatio, thumbnail), playlist, page)
}

interface PlaceholderProps {
  embed: VideoView
  style?: StyleProp<ViewStyle>
  /**
   * Blurred, the still covers the whole page, whatever fit was settled.
   */
  blur?: boolean
}

/** A film's still, which stands until its first picture does. */
export function VideoItemPlaceholder({embed, style, blur = false}: PlaceholderProps) {
  // This stands before the early return because React needs the same hooks in each render, with or
  // without a thumbnail.
  const fit = useSettledFit(embed.aspectRatio, embed)
  if (!embed.thumbnail) return null
  return (
    <View style={[StyleSheet.absoluteFill, style]}>
      {blur ? (
        <Image
          accessibilityIgnoresInvertColors
          source={embed.thumbnail}
          contentFit="cover"
          blurRadius={100}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <FadingImage source={embed.thumbnail} fit={fit} style={StyleSheet.absoluteFill} />
      )}
    </View>
  )
}

interface FadeProps {
  commentsProgress?: SharedValue<number>
  children?: ReactNode
}

/** The still goes as soon as the comments come: the film itself makes room for them. */
export function PlaceholderFade({commentsProgress, children}: FadeProps) {
  // The still is gone after the first tenth of the way: at progress 0.05 its opacity is 0.5, and
  // from 0.1 on it is 0. The inner minimum keeps it from falling below zero. Without a progress
  // value it stays fully visible.
  const look = useAnimatedStyle(() => ({
    opacity: commentsProgress ? 1 - Math.min(1, commentsProgress.get() / 0.1) : 1,
  }))
  return <Animated.View style={[StyleSheet.absoluteFill, NO_TOUCH, look]}>{children}</Animated.View>
}

interface BackdropProps {
  /** From 0 to 1, as the comments come up. */
  commentsProgress: SharedValue<number>
  /** What they leave of the film. */
  miniVideoHeight: number
}

/** For hosts that put something behind the comments. */
export function PortalBackdrop({commentsProgress, miniVideoHeight}: BackdropProps) {
  const {height} = useFeedPlace()
  // The upper edge goes from the page's foot to the lower edge of what is left of the film. With a
  // height of 800 and 250 left, progress 0.5 gives 525. The bottom stays fixed by `absoluteFill`,
  // so the view grows upwards; `place` has to come last in the style list to override the top of
  // 0.
  const place = useAnimatedStyle(() => ({
    top: height + commentsProgress.get() * (miniVideoHeight - height),
  }))
  return <Animated.View style={[StyleSheet.absoluteFill, NO_TOUCH, {zIndex: 1}, place]} />
}

/** A filled mark on a film that stands. */
export function CentrePlayMark({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  return (
    <View style={[StyleSheet.absoluteFill, styles.middle]}>
      <Pressable
        testID="clipPlay"
        role="button"
        accessibilityLabel={t`Play the video`}
        accessibilityHint={t`The video goes on`}
        hitSlop={createHitslop(24)}
        onPress={onPress}
        style={styles.mark}
      >
        <Play width={78} fill="rgba(255,255,255,0.92)" />
      </Pressable>
    </View>
  )
}

interface EndProps {
  /**
   * Without it there is no refresh button.
   */
  onRefresh?: () => void
  isEmbedded: boolean
  onLeave?: () => void
}

/** After the last clip. */
export function EndMessage({onRefresh, isEmbedded, onLeave = clipGoBack}: EndProps) {
  // An embedded feed gets no way back, even where `onLeave` is given. The button calls `onLeave`
  // through a function of its own, so the press event does not reach it as an argument.
  const {t} = useLingui()
  return (
    <FullMessage title={t`You’ve seen it all`} line={t`There are no more videos here for now.`}>
      {onRefresh && (
        <Button label={t`Refresh`} color="primary" size="large" onPress={onRefresh}>
          <ButtonIcon icon={Refresh} position="left" />
          <ButtonText>{t`Refresh`}</ButtonText>
        </Button>
      )}
      {!isEmbedded && (
        <Button label={t`Go back`} color="secondary" size="large" onPress={() => onLeave()}>
          <ButtonText>{t`Go back`}</ButtonText>
        </Button>
      )}
    </FullMessage>
  )
}

interface MessageProps {
  title: string
  line: string
  children?: ReactNode
}

/** A black page with a few words, and what can be done about them. */
export const FullMessage = ({title, line, children}: MessageProps) => (
  <View style={[StyleSheet.absoluteFill, styles.black, a.align_center, a.justify_center, a.px_xl]}>
    <View style={[a.w_full, a.align_center, {maxWidth: 360, gap: 28}]}>
      <View style={[a.align_center, a.gap_sm]}>
        <Text accessibilityRole="header" style={[a.text_center, styles.title]}>
          {title}
        </Text>
        <Text style={[a.text_center, a.leading_snug, styles.line]}>{line}</Text>
      </View>
      <View style={[a.align_center, {gap: 12}]}>{children}</View>
    </View>
  </View>
)

interface AskProps {
  /** The key of the screen. */
  target: string
  post: PostView
  active: boolean
  kind?: 'video' | 'image'
}

/** The assistant knows which clip is watched. */
export function AskAboutClip({target, post, active, kind = 'video'}: AskProps) {
  // The description is handed over as a function, not as finished text. The block is registered
  // under the screen's key and enabled only while the clip is active. As a component that draws
  // nothing, this can be placed among a page's other children.
  useAskContextBlock(target, () => describePost(post, kind), {weight: 3, enabled: active})
  return null
}

const NO_TOUCH = {pointerEvents: 'none'} as const

/**
 * In `middle`, `box-none` lets touches beside the play mark through to what lies below, though
 * that view fills the page.
 */
const styles = StyleSheet.create({
  middle: {alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none'},
  mark: {width: 78, height: 78, filter: 'drop-shadow(0px 2px 10px rgba(0, 0, 0, 0.35))'},
  black: {backgroundColor: '#000000'},
  title: {fontSize: 26, fontWeight: '800', color: '#FFFFFF'},
  line: {fontSize: 15, color: 'rgba(255,255,255,0.6)', maxWidth: 300},
})
