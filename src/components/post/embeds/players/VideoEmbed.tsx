/*
 * Shows a video as a poster that gives way to a player on a press, inside a frame whose shape is
 * held between two limits. Whether anything can play hangs on the player taken from late-parts:
 * while that is undefined, the poster is announced as an image and its press is disabled.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import type {VideoView} from '@/atproto/lexicon/embed'
import {FadingImage} from '@/components/media/FadingImage'
import {useLightboxPost} from '@/components/media/lightbox-post'
import {MediaInsetBorder} from '@/components/media/MediaInsetBorder'
import {atoms as a} from '@/components/theme'
import {ConstrainedImage} from '../pictures/ConstrainedImage'
import {VIDEO_PLAYER as Player, VIDEO_STRIPS} from './late-parts'
import {PlayButtonIcon} from './PlayButtonIcon'

/** A post's video, and under it what the post sells. */
export function VideoEmbedWithStrip({embed}: {embed: VideoView}) {
  // Without a post in the lightbox context there is no uri, and then no strip is drawn.
  const postUri = useLightboxPost()?.uri
  return (
    <View style={a.relative}>
      <VideoEmbed embed={embed} />
      {postUri && VIDEO_STRIPS.map((Strip, index) => <Strip key={index} postUri={postUri} />)}
    </View>
  )
}

/** Taller than this a video would fill the screen; the poster shows its middle. */
const NARROWEST = 4 / 5
/**
 * As width over height: 1:2 gives 0.5 and is raised to 0.8, 4:1 is lowered to 3, and 16:9 passes
 * unchanged.
 */
const WIDEST = 3

/** A post's video: its poster, until the reader wants to see it play. */
export function VideoEmbed({embed}: {embed: VideoView}) {
  const {t} = useLingui()
  // Set back to false by the player's onEnd, which brings the poster back, ready for another
  // press.
  const [isPlaying, setPlaying] = useState(false)
  const {width, height} = embed.aspectRatio ?? {width: 16, height: 9}
  // A zero would make the ratio 0, infinite or NaN, so 16:9 stands in, as it does for a missing
  // ratio.
  const aspect = width > 0 && height > 0 ? width / height : 16 / 9
  return (
    <ConstrainedImage fullBleed aspectRatio={Math.min(Math.max(aspect, NARROWEST), WIDEST)}>
      {isPlaying && Player ? (
        <Player embed={embed} onEnd={() => setPlaying(false)} />
      ) : (
        <Pressable
          disabled={!Player}
          accessibilityRole={Player ? 'button' : 'image'}
          accessibilityLabel={embed.alt || t`Video`}
          accessibilityHint={Player && t`Plays the video`}
          onPress={() => setPlaying(true)}
          style={[a.flex_1, a.align_center, a.justify_center]}
        >
          <FadingImage source={embed.thumbnail} style={StyleSheet.absoluteFill} />
          <PlayButtonIcon />
        </Pressable>
      )}
      <MediaInsetBorder style={a.rounded_lg} />
    </ConstrainedImage>
  )
}
