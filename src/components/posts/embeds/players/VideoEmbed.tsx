/*
 * Shows a post's video as a poster and mounts the player over it while this video is the chosen
 * one. useChosenVideo tells whether that is so and offers start and stop. A press starts the
 * video; leaving the visible area stores its place and stops it. The poster stays mounted beneath
 * the player, and a missing or odd shape is evened out before the box is sized.
 */
import {useLingui} from '@lingui/react/macro'
import {Suspense, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useAnimatedRef} from 'react-native-reanimated'
import type {VideoView} from '@/atproto/lexicon/embed'
import {isType} from '@/atproto/lexicon/types'
import {late} from '@/components/late'
import {FadingImage} from '@/components/media/FadingImage'
import {useLightboxPost} from '@/components/media/lightbox-post'
import {MediaInsetBorder} from '@/components/media/MediaInsetBorder'
import {ProductShoppingStrip} from '@/components/posts/buy-bar/ProductShoppingStrip'
import {atoms as a} from '@/components/theme'
import {useIsVideoInFront} from '@/components/videos/player/in-front'
import {useA11y} from '@/state/device/a11y'
import {useIsWithinMessage} from '@/state/messages/within-message'
import {feedSound} from '@/state/posts/feed-sound'
import {useAutoplayDisabled} from '@/state/preferences'
import {keepPlace} from '@/state/videos/left-at'
import {ConstrainedImage} from '../pictures/ConstrainedImage'
import {useChosenVideo} from './choice'
import {PlayButtonIcon} from './PlayButtonIcon'
import {useStopsOutOfSight} from './useStopsOutOfSight'

/**
 * Loaded through a dynamic import. The Suspense around it has no fallback, so the poster stays in
 * view during the wait.
 */
const Player = late(() => import('./VideoEmbedInnerNative'), 'VideoEmbedInnerNative')

/** A post's video, and under it what the post sells. */
export function VideoEmbedWithStrip({embed}: {embed: VideoView}) {
  const postUri = useLightboxPost()?.uri
  return (
    <View style={a.relative}>
      {/* A row of a list is used again for another post. */}
      <VideoEmbed key={embed.playlist} embed={embed} />
      {postUri && <ProductShoppingStrip postUri={postUri} />}
    </View>
  )
}

/** Taller than this a video would fill the screen; the poster shows its middle. */
const NARROWEST = 4 / 5
/**
 * The two limits bound the box: 9 / 16 = 0.5625 is raised to 0.8, and 4 to 1 is cut to 3. Shapes
 * between them are kept.
 */
const WIDEST = 3

/** A post's video: its poster, until it is the one that plays. */
export function VideoEmbed({embed}: {embed: VideoView}) {
  const {t} = useLingui()
  const box = useAnimatedRef<View>()
  const record = useLightboxPost()?.record
  const langs = isType(record, 'app.zudi.feed.post') ? record.langs : undefined
  const isQuiet = useIsQuiet()
  const {isActive, start, stop} = useChosenVideo(box, useIsVideoInFront(), !isQuiet)
  const [opensFull, setOpensFull] = useState(false)
  // Drops the wish for full screen as soon as the video is no longer active, so that a later start
  // without a press does not open it full screen.
  if (opensFull && !isActive) setOpensFull(false)
  // The place is stored before the stop. It is marked as not paused, because scrolling away ended
  // the playback and not a pause.
  useStopsOutOfSight(box, isActive, () => {
    keepPlace(embed.playlist, {isPaused: false})
    stop()
  })

  const {width, height} = embed.aspectRatio ?? {width: 16, height: 9}
  // A width or height of 0 would give 0, Infinity or NaN here, so it falls back to 16 / 9, like a
  // video without any shape.
  const aspect = width > 0 && height > 0 ? width / height : 16 / 9
  return (
    <ConstrainedImage fullBleed aspectRatio={Math.min(Math.max(aspect, NARROWEST), WIDEST)}>
      <View ref={box} collapsable={false} style={a.flex_1}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={embed.alt || t`Video`}
          accessibilityHint={t`Plays the video`}
          onPress={event => {
            event.stopPropagation()
            // Where videos wait for a press, the press turns on the feed's sound; where they play
            // by themselves, it asks for full screen instead. A GIF gets neither.
            if (isQuiet && embed.presentation !== 'gif') feedSound.set(true)
            start()
            // Belongs in the same handler as start: a render with opensFull set and the video not
            // yet active would reset it above.
            setOpensFull(!isQuiet && embed.presentation !== 'gif')
          }}
          style={[a.flex_1, a.align_center, a.justify_center]}
        >
          <FadingImage source={embed.thumbnail} style={StyleSheet.absoluteFill} />
          {!isActive && <PlayButtonIcon />}
        </Pressable>
        {isActive && (
          <Suspense>
            <Player embed={embed} langs={langs} opensFull={opensFull} />
          </Suspense>
        )}
      </View>
      <MediaInsetBorder style={a.rounded_lg} />
    </ConstrainedImage>
  )
}

/** Whether videos wait for a press. */
function useIsQuiet() {
  // All three hooks are called before the values are combined. Inside the || expression, a true
  // first value would skip the later hooks and change their order between renders.
  const isAutoplayDisabled = useAutoplayDisabled()
  const {reduceMotionEnabled} = useA11y()
  const isWithinMessage = useIsWithinMessage()
  return isAutoplayDisabled || reduceMotionEnabled || isWithinMessage
}
