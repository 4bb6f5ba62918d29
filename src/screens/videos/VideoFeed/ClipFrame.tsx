import {type ReactNode, useEffect, useEffectEvent} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useReading} from '@/components/kit/reading'
import {ContentHider} from '@/components/moderation/ContentHider'
import {atoms as a} from '@/components/theme'
import {ImmersiveCommerceBar} from '@/screens/videos/VideoFeed/clip/commerce/ImmersiveCommerceBar'
import {ImmersiveControls} from '@/screens/videos/VideoFeed/clip/controls/ImmersiveControls'
import {POST_TOMBSTONE, usePostShadow} from '@/state/cache/post-shadow'
import {useVideoStripControl} from '@/state/videos/video-strip/strip'
import {ClipShade, ClipWords} from './ClipWords'
import {CONTROLS_ROOM} from './fit'
import {useFeedPlace} from './watch-state'

interface Props {
  post: PostView
  moderation: ModerationDecision
  /** The picture is covered. */
  isHidden: boolean
  feedContext?: string
  reqId?: string
  sounds: boolean
  onPressComments: () => void
  /** In front, or beside the page that is. */
  nearby: boolean
  /** Stands below the words: the sound. */
  below?: ReactNode
}

/** The words and controls that lie on every clip. */
export function ClipFrame({post: view, moderation, isHidden, nearby, below, ...rest}: Props) {
  const {foot, isDragging, commentsProgress} = useFeedPlace()
  const {row} = useReading()
  const post = usePostShadow(view)
  const isBare = useVideoStripControl('immersive') ?? false
  const look = useAnimatedStyle(() => ({
    // Between two clips the pictures speak.
    opacity: (1 - 0.4 * isDragging.get()) * (1 - Math.min(1, 3 * commentsProgress.get())),
  }))
  if (isBare || post === POST_TOMBSTONE) return null
  return (
    <Animated.View pointerEvents="box-none" style={[StyleSheet.absoluteFill, look]}>
      <ClipShade height={foot + SHADE_H} />
      <View style={[row, a.align_end, a.gap_md, styles.foot, {bottom: foot}]}>
        <ClipWords
          post={post}
          moderation={moderation}
          isHidden={isHidden}
          above={<ImmersiveCommerceBar postUri={post.uri} nearby={nearby} />}
          below={below}
        />
        <ImmersiveControls post={post} moderation={moderation} {...rest} />
      </View>
    </Animated.View>
  )
}

interface CoverProps {
  cover: Parameters<typeof ContentHider>[0]['modui']
  isRevealed: boolean
  onReveal: (isShown: boolean) => void
}

/** Lies on what moderation says one may not want to see. Once it is seen, it stands above it. */
export function ClipCover({cover, isRevealed, onReveal}: CoverProps) {
  const {top} = useFeedPlace()
  const {paddingEnd} = useReading()
  const place = isRevealed ? {paddingTop: top + 8} : [a.justify_center, paddingEnd(CONTROLS_ROOM)]
  return (
    <View style={[StyleSheet.absoluteFill, styles.through, a.px_xl, place]}>
      <ContentHider modui={cover}>
        <Revealed onChange={onReveal} />
      </ContentHider>
    </View>
  )
}

/** Stands where the cover shows what it covers, for as long as it does. */
function Revealed({onChange}: {onChange: (isShown: boolean) => void}) {
  const change = useEffectEvent(onChange)
  useEffect(() => {
    change(true)
    return () => change(false)
  }, [])
  return null
}

const SHADE_H = 240

const styles = StyleSheet.create({
  through: {pointerEvents: 'box-none'},
  foot: {position: 'absolute', left: 0, right: 0, paddingHorizontal: 12, pointerEvents: 'box-none'},
})
