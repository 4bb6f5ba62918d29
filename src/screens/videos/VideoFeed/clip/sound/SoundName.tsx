/*
 * Shows one line with the name of a clip's sound, and opens the sheet with its details. The name
 * comes from a query by the post's uri, falling back from title to author to a plain text. The
 * line and the sheet share one dialog control, and the sheet also gets the post's own text and
 * thumbnail to fall back on.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {useDialogControl} from '@/components/Dialog'
import {MusicNote_Stroke2_Corner0_Rounded as Note} from '@/components/icons/MusicNote'
import {useReading} from '@/components/kit/reading'
import {SoundDetailSheet} from '@/components/sounds/SoundDetailSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {getVideoPostCardText} from '@/components/videos/video-card/measures'
import {getPostThumbnail} from '@/lib/sounds/post-thumbnail'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useSoundByPostQuery} from '@/state/sounds/queries/sounds'

interface Props {
  post: PostView
  videoUrl: string
}

/** The line at the foot of a clip that names its sound, and opens it. */
export function SoundName({post, videoUrl}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const control = useDialogControl()
  // Undefined and null mean different things here: undefined is not known yet, so no author is
  // named, while null lets the post's author stand as the maker.
  const {data: sound} = useSoundByPostQuery(post.uri)
  // A clip may have borrowed its sound: until that is known it is nobody's.
  const author =
    sound === null
      ? createSanitizedDisplayName(post.author)
      : sound?.authorDisplayName || sound?.authorHandle
  // An empty title counts as none. A title "Lute" stands alone; without it an author "Ann" gives
  // "Original sound · Ann", and without both the last two words are dropped but for "Original
  // sound".
  const name = sound?.title || (author ? t`Original sound · ${author}` : t`Original sound`)
  return (
    <>
      <Pressable
        testID="soundName"
        role="button"
        accessibilityLabel={t`Sound: ${name}`}
        hitSlop={10}
        onPress={control.open}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_xs,
          a.max_w_full,
          pressed && {opacity: 0.6},
        ]}
      >
        <Note size={14} fill="#FFFFFF" />
        <Text emoji numberOfLines={1} style={[a.text_sm, a.flex_shrink, styles.ink]}>
          {name}
        </Text>
      </Pressable>
      <SoundDetailSheet
        control={control}
        postUri={post.uri}
        videoUrl={videoUrl}
        fallbackTitle={getVideoPostCardText(post)}
        thumbnailUrl={getPostThumbnail(post) ?? undefined}
      />
    </>
  )
}

/**
 * The shadow keeps white letters readable over a bright picture.
 */
const styles = StyleSheet.create({
  ink: {
    color: '#FFFFFF',
    textShadowColor: 'rgba(0,0,0,0.5)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 3,
  },
})
