/*
 * Draws one square preview of a reply's media with a mark to remove it. A film gets a backdrop
 * made from its file and a sign for whether it is ready; anything else, GIFs included, is drawn as
 * an image that fills the square.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {View} from 'react-native'
import {Play_Filled_Corner2_Rounded as Play} from '@/components/icons/Play'
import {Loader} from '@/components/Loader/Loader'
import {RemoveMark} from '@/components/media/RemoveMark'
import {atoms as a, useTheme} from '@/components/theme'
import {VideoTranscodeBackdrop} from '@/screens/composer/embeds/ComposerVideo'

interface Props {
  uri: string
  /**
   * Chooses the backdrop, the sign in the middle and the label for removal. A progress of 0.4
   * shows the loader and 1 the play sign; left out, it counts as 1, which is ready.
   */
  video?: boolean
  /** Of a film. */
  mimeType?: string
  /** Of a film, from 0 to 1 while it is not ready. */
  progress?: number
  onRemove: () => void
}

const SIDE = 64

/** A picture of the reply, or its film. */
export function Thumb({uri, video, mimeType, progress = 1, onRemove}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The remove mark is a sibling of the clipped box, not its child: inside, the hidden overflow
  // and round corners would cut off whatever lies at the corner.
  return (
    <View style={{width: SIDE, height: SIDE}}>
      <View
        style={[
          a.flex_1,
          a.align_center,
          a.justify_center,
          a.rounded_md,
          a.overflow_hidden,
          atoms.bg_contrast_100,
        ]}
      >
        {video ? (
          <VideoTranscodeBackdrop uri={uri} mimeType={mimeType} />
        ) : (
          <Image
            accessible={false}
            source={{uri}}
            contentFit="cover"
            style={[a.absolute, a.inset_0]}
          />
        )}
        {video && (
          <View
            style={[
              a.align_center,
              a.justify_center,
              a.rounded_full,
              {width: 30, height: 30, backgroundColor: 'rgba(0,0,0,0.55)'},
            ]}
          >
            {progress >= 1 ? (
              <Play width={14} fill="#FFFFFF" />
            ) : (
              <Loader size="sm" fill="#FFFFFF" />
            )}
          </View>
        )}
      </View>
      <RemoveMark
        testID="removeReplyMedia"
        label={video ? t`Remove this video` : t`Remove this picture`}
        hint={t`Removes it from your reply`}
        onPress={onRemove}
      />
    </View>
  )
}
