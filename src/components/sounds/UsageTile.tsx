/*
 * Draws one use of a sound as a tile and opens what is behind it. A press closes the sheet, waits
 * `LEAVES_MS`, then parks the video lightbox and pushes the story viewer or the video feed. The
 * prefix of the URI decides between the two, and also names a tile that has no label.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import type {DialogControl} from '@/components/Dialog'
import {MusicNote_Stroke2_Corner0_Rounded as Note} from '@/components/icons/MusicNote'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {FadingImage} from '@/components/media/FadingImage'
import {atoms as a, useTheme} from '@/components/theme'
import type {SoundPost} from '@/lib/sounds/api/sounds'
import {parkVideoLightbox} from '@/state/videos/lightbox'
import {clipPush} from '@/state/videos/video-strip/clip-navigation'
import {LEAVES_MS} from './leave'

const STORY = 'mirvak:story:'

/**
 * A use without a URI is not a story.
 */
export const isStory = ({postUri}: SoundPost) => !!postUri?.startsWith(STORY)

function open({postUri = '', authorDid}: SoundPost) {
  if (isStory({postUri})) {
    // The viewer is opened by author, not by the story's URI, so without an author there is
    // nothing to push.
    if (!authorDid) return
    parkVideoLightbox()
    return clipPush('StoryViewer', {authorDid})
  }
  parkVideoLightbox()
  clipPush('VideoFeed', {
    type: 'feedgen',
    uri: VIDEO_FEED_URI,
    sourceInterstitial: 'explore',
    initialPostUri: postUri,
  })
}

interface Props {
  item: SoundPost
  /** What the post says, for those who don't see its picture. */
  label: string | undefined
  thumbnail: string | undefined
  /**
   * The height follows from it at 1.4 times: 115 wide is 161 high. `UsageSkeleton` repeats this
   * ratio, so change both together.
   */
  width: number
  control: DialogControl
}

/** A post or story that uses a sound. */
export function UsageTile({item, label, thumbnail, width, control}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Pressable
      testID="soundUsage"
      role="button"
      accessibilityLabel={label || (isStory(item) ? t`Story` : t`Video`)}
      onPress={() => {
        control.close()
        // The timer hands over the item of this press and isn't cleared on unmount, so the tile
        // may be gone with its sheet by the time it fires.
        setTimeout(open, LEAVES_MS, item)
      }}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        atoms.bg_contrast_25,
        {width, height: 1.4 * width, borderRadius: 8},
        pressed && {opacity: 0.7},
      ]}
    >
      {thumbnail ? (
        <FadingImage source={thumbnail} style={StyleSheet.absoluteFill} />
      ) : (
        <Note size="lg" fill={atoms.text_contrast_low.color} />
      )}
      <View style={[a.align_center, a.justify_center, styles.badge]}>
        <Play size="2xs" fill="#fff" />
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    left: 6,
    bottom: 6,
    width: 20,
    height: 20,
    borderRadius: 10,
    backgroundColor: 'rgba(0,0,0,0.4)',
  },
})
