import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import {LostPicture} from '@/components/composer/LostPicture'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {tenorUrlToZudiGifUrl} from '@/lib/strings/gifs'
import type {CommentMedia} from '@/state/posts/comments/submit'
import {TakeOut} from './TakeOut'

const PREVIEW = 64

const previewOf = (media: CommentMedia) =>
  media.type === 'gif'
    ? tenorUrlToZudiGifUrl(media.gif.media_formats.tinygif.url)
    : media.image.path

interface Props {
  media: CommentMedia
  isSending: boolean
  onStop: () => void
  onRemove: () => void
}

/** The picture that goes along. While it is being sent, the same button stops it. */
export function ChosenMedia({media, isSending, onStop, onRemove}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  const isGif = media.type === 'gif'
  const isLost = !isGif && media.isLost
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
      <TakeOut
        label={isSending ? stopping : removing}
        onPress={() => (isSending ? onStop() : onRemove())}
      />
    </View>
  )
}
