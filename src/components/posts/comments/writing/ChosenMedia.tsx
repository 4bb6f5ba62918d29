/*
 * Shows the picture or GIF chosen for a comment, with a field to describe a picture and a button
 * to take it out. It keeps no state: media and isSending come from the parent, and each change
 * goes back through a callback. Sending locks the description and turns the same button from
 * removing into stopping.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {TextInput, View} from 'react-native'
import {LostPicture} from '@/components/composer/LostPicture'
import {readingOf, useReading} from '@/components/kit/reading'
import {startsRightToLeft} from '@/components/RichText/direction'
import {atoms as a, resolveTextStyle, useAlf, useTheme} from '@/components/theme'
import {MAX_ALT_TEXT} from '@/lib/posts/limits'
import {tenorUrlToZudiGifUrl} from '@/lib/strings/gifs'
import type {CommentMedia} from '@/state/posts/comments/submit'
import {TakeOut} from './TakeOut'

const PREVIEW = 64

/**
 * A GIF is previewed by its small format, with the address converted first; a picture by the path
 * of its file.
 */
const previewOf = (media: CommentMedia) =>
  media.type === 'gif'
    ? tenorUrlToZudiGifUrl(media.gif.media_formats.tinygif.url)
    : media.image.path

interface Props {
  media: CommentMedia
  isSending: boolean
  /** What can be seen in a picture, for those who can't. */
  onDescribe: (alt: string) => void
  onStop: () => void
  onRemove: () => void
}

/** The picture that goes along. While it is being sent, the same button stops it. */
export function ChosenMedia({media, isSending, onDescribe, onStop, onRemove}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const isGif = media.type === 'gif'
  // Only a picture can be lost. The row then shows a notice and no description field, but the
  // button stays, so it can still be removed.
  const isLost = !isGif && media.isLost
  // The context sets this short word apart for translators from other uses of "Stop".
  const stopping = t({message: 'Stop', context: 'Stop sending'})
  const removing = isGif ? t`Remove the GIF` : t`Remove the picture`
  return (
    <View style={[row, a.align_center, a.gap_sm]}>
      {isLost ? (
        <View style={a.flex_1}>
          <LostPicture />
        </View>
      ) : (
        <Image
          source={{uri: previewOf(media)}}
          accessibilityLabel={isGif ? media.gif.title : t`The picture of your comment`}
          style={[a.rounded_sm, {width: PREVIEW, height: PREVIEW}]}
        />
      )}
      {!isGif && !isLost && (
        <Description alt={media.image.alt ?? ''} editable={!isSending} onChange={onDescribe} />
      )}
      <TakeOut
        label={isSending ? stopping : removing}
        onPress={() => (isSending ? onStop() : onRemove())}
      />
    </View>
  )
}

interface DescriptionProps {
  alt: string
  editable: boolean
  onChange: (alt: string) => void
}

function Description({alt, editable, onChange}: DescriptionProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {fonts} = useAlf()
  const reading = useReading()
  // The direction follows what was typed, so an Arabic description runs from right to left in an
  // English app too. While the field is blank it follows the app.
  const typed = alt.trim() ? readingOf(startsRightToLeft(alt)) : reading
  // The height is capped at that of the preview, so a long description does not stretch the row.
  return (
    <TextInput
      testID="commentAlt"
      multiline
      editable={editable}
      accessibilityLabel={t`Describe the photo`}
      placeholder={t`What can be seen`}
      placeholderTextColor={atoms.text_contrast_medium.color}
      maxLength={MAX_ALT_TEXT}
      value={alt}
      onChangeText={onChange}
      style={[
        a.flex_1,
        resolveTextStyle({...a.text_sm, ...atoms.text}, fonts, typed.rtl),
        {maxHeight: PREVIEW, padding: 4, outlineWidth: 0, outlineStyle: 'solid'},
        typed.textStart,
      ]}
    />
  )
}
