/*
 * Puts a button under the post's GIF that opens a dialog for its description, with the GIF itself
 * as the preview. The dialog starts with the writer's own words or, failing those, with the ones
 * that came with the GIF, and the result goes to the caller through `onSubmit`.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PlusSmall_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusSmall'
import {useReading} from '@/components/kit/reading'
import {GifEmbed} from '@/components/posts/embeds/GifEmbed'
import {atoms as a} from '@/components/theme'
import type {Gif} from '@/lib/api/gifs'
import {parseAltFromGIFDescription} from '@/lib/link-meta/gif-description'
import {parseEmbedPlayerFromUrl} from '@/lib/strings/embed-player'
import {useResolveGifQuery} from '@/state/queries/resolve-link'
import {AltTextDialog, AltTextReminder} from '../media/AltText'
import {aspectOf} from './ExternalEmbedGif'

/**
 * The height the preview aims at. Its width is this times the aspect, so a ratio of 2 asks for
 * 440; `maxWidth` narrows that where there is less room.
 */
const TALLEST = 220

interface Props {
  gif: Gif
  /**
   * Empty as long as the writer has given no words of their own, which also keeps the reminder on
   * screen.
   */
  altText: string
  onSubmit: (altText: string) => void
}

/** Describes the post's GIF. Without one's own words it goes by those of whoever offers it. */
export function GifAltTextDialog({gif, altText, onSubmit}: Props) {
  const {t} = useLingui()
  const reading = useReading()
  const control = useDialogControl()
  const {data} = useResolveGifQuery(gif)
  const params = data && parseEmbedPlayerFromUrl(data.uri)
  // Comes after the hooks, which must run every time. Nothing is offered while the GIF is
  // unresolved or when its address gives no player to preview it with.
  if (!data || !params) return null
  // Text that comes back equal to this is submitted as an empty string: "A cat" left as it was
  // does not count as the writer's own, while "My cat" is passed on.
  const {alt: given} = parseAltFromGIFDescription(data.description ?? '')
  return (
    <>
      <Button
        testID="gifAltText"
        label={altText ? t`Change the description` : t`Describe this GIF`}
        size="small"
        color="secondary"
        variant="solid"
        onPress={() => control.open()}
        style={[reading.selfStart, a.mt_sm]}
      >
        <ButtonIcon icon={altText ? Check : Plus} />
        <ButtonText>
          <Trans comment="Short for alternative text, on a picture that has one">ALT</Trans>
        </ButtonText>
      </Button>
      {!altText && <AltTextReminder />}
      <AltTextDialog
        control={control}
        title={t`Describe this GIF`}
        altText={altText || given}
        onDone={text => onSubmit(text === given ? '' : text)}
        picture={
          <View style={[a.self_center, {width: TALLEST * aspectOf(gif), maxWidth: '100%'}]}>
            <GifEmbed params={params} thumb={data.thumb?.source.path} label={given || data.title} />
          </View>
        }
      />
    </>
  )
}
