/*
 * Lays a post's pictures out as a row of square tiles and lets each be described or removed.
 * Gallery measures its own width, works out the side of a tile from that and the number of
 * pictures, and turns what the tiles report into actions. In a tile, both the picture and its ALT
 * button open the same dialog, which sends back a copy of the image with the new words. The
 * pictures stay in the composer's state; only the measured width and the state of each dialog are
 * held here.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {type Dispatch, useState} from 'react'
import {Pressable, View} from 'react-native'
import {LostPicture} from '@/components/composer/LostPicture'
import {useDialogControl} from '@/components/Dialog'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PlusSmall_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusSmall'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {groundPress} from '@/platform/presses'
import type {ComposerImage} from '@/state/composer/gallery'
import type {PostAction} from '@/state/composer/state'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'
import {AltTextDialog, AltTextReminder} from './AltText'
import {controlPlaces, TILE_GAP, tileSide} from './gallery-layout'

/** For builds that change a post's pictures in a dialog. */
export const EditImageDialog = (_props: object) => null

interface Props {
  images: readonly ComposerImage[]
  dispatch: Dispatch<PostAction>
}

/** The post's pictures in a row, each with its description and a way to take it out. */
export function Gallery({images, dispatch}: Props) {
  // Zero until the first layout. The outer View is drawn even then, because its `onLayout` brings
  // the width, and the tiles wait for it. With a width of 350 and three pictures a side is (350 -
  // 16) / 3, about 111; a single picture gets 250 whatever the width.
  const [width, setWidth] = useState(0)
  const {row} = useReading()
  return (
    <View onLayout={({nativeEvent}) => setWidth(nativeEvent.layout.width)}>
      {width > 0 && images.length > 0 && (
        <>
          <View testID="selectedPhotosView" style={[row, a.mt_lg, {gap: TILE_GAP}]}>
            {images.map(image => (
              <GalleryItem
                key={image.source.id}
                image={image}
                side={tileSide(width, images.length)}
                count={images.length}
                onChange={next => dispatch({type: 'embed_update_image', image: next})}
                onRemove={() => dispatch({type: 'embed_remove_image', image})}
              />
            ))}
          </View>
          {images.some(({isLost}) => isLost) ? (
            <LostPicture />
          ) : (
            images.some(({alt}) => !alt) && <AltTextReminder />
          )}
        </>
      )}
    </View>
  )
}

/**
 * Lies behind the white marks of both buttons, so they can be read on a bright picture too.
 */
const SHADE = 'rgba(0,0,0,0.75)'

interface ItemProps {
  image: ComposerImage
  side: number
  /**
   * How many pictures the row has. It decides where the ALT button stands, not the size of the
   * tile.
   */
  count: number
  onChange: (image: ComposerImage) => void
  onRemove: () => void
}

/**
 * The order of the children matters, as later ones lie over earlier ones: the picture, the warning
 * for a lost one, the wide press area, and then the two buttons, which thus get their own touches.
 * The press area begins 30 from the top, which leaves the strip with the remove button free.
 */
function GalleryItem({image, side, count, onChange, onRemove}: ItemProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const altText = useDialogControl()
  // With one or two pictures the ALT button shares the top edge with the remove button. From three
  // on the tiles are too narrow for that, and it moves to the bottom, into the opposite corner.
  const {alt, controls} = controlPlaces(count, reading)
  // Called when the finger goes down on the remove button, thus before `onRemove`, which runs on
  // release and takes this tile away.
  const noteTap = useCatchesTapOnLeaving()
  // A transformed version goes before the source. The dialog chooses in the same way, so both show
  // the same picture.
  const {path} = image.transformed ?? image.source
  // An empty description counts as none: a plus asks for one, a check says that it is there.
  const Mark = image.alt ? Check : Plus
  return (
    <View style={{width: side, height: side}}>
      <Image
        accessible
        accessibilityLabel={image.alt || t`A picture of your post`}
        accessibilityIgnoresInvertColors
        source={{uri: path}}
        contentFit="cover"
        style={[a.w_full, a.h_full, a.rounded_md, atoms.bg_contrast_25]}
      />
      {image.isLost && (
        <View style={[a.absolute, a.inset_0, a.align_center, a.justify_center]}>
          <Warning size="lg" fill={atoms.text_contrast_medium.color} />
        </View>
      )}
      <Pressable
        {...groundPress}
        onPress={() => altText.open()}
        style={[a.absolute, {top: 30, left: 4, right: 4, bottom: 4}]}
      />
      <Pressable
        testID="altTextButton"
        accessibilityRole="button"
        accessibilityLabel={image.alt ? t`Change the description` : t`Describe this picture`}
        hitSlop={10}
        onPress={() => altText.open()}
        style={[a.absolute, reading.row, a.align_center, a.gap_xs, styles.alt, alt]}
      >
        <Mark width={10} fill="#FFFFFF" />
        <Text style={styles.altWord}>
          <Trans comment="Short for alternative text, on a picture that has one">ALT</Trans>
        </Text>
      </Pressable>
      <View style={[a.absolute, reading.row, a.gap_xs, controls]}>
        <Pressable
          testID="removePhotoButton"
          accessibilityRole="button"
          accessibilityLabel={t`Remove this picture`}
          hitSlop={10}
          onPressIn={noteTap}
          onPress={onRemove}
          style={[a.align_center, a.justify_center, a.rounded_md, styles.control]}
        >
          <Close width={12} fill="#FFFFFF" />
        </Pressable>
      </View>
      <ImageAltTextDialog control={altText} image={image} onChange={onChange} />
    </View>
  )
}

interface AltProps {
  control: ReturnType<typeof useDialogControl>
  image: ComposerImage
  onChange: (image: ComposerImage) => void
}

/**
 * Fills AltTextDialog for one picture. Unchanged words are dropped, so closing the dialog without
 * an edit causes no action. Otherwise the whole image goes to `onChange` as a copy in which only
 * `alt` differs, and its source and transformed version are carried along.
 */
export function ImageAltTextDialog({control, image, onChange}: AltProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The sizes give the preview its shape before the file has loaded: 800 by 400 becomes a ratio of
  // 2. If either is missing or 0 the ratio is 1, which also avoids a division by zero.
  const {path, width, height} = image.transformed ?? image.source
  return (
    <AltTextDialog
      control={control}
      title={t`Describe this picture`}
      altText={image.alt}
      onDone={alt => alt !== image.alt && onChange({...image, alt})}
      picture={
        <Image
          accessible={false}
          source={{uri: path}}
          contentFit="contain"
          style={[
            a.w_full,
            a.rounded_md,
            atoms.bg_contrast_25,
            {aspectRatio: width && height ? width / height : 1, maxHeight: 220},
          ]}
        />
      }
    />
  )
}

/**
 * `as const` keeps '600' as a literal; widened to a plain string it would not fit the type of
 * `fontWeight`.
 */
const styles = {
  alt: {backgroundColor: SHADE, borderRadius: 6, paddingHorizontal: 8, paddingVertical: 3},
  altWord: {
    color: '#FFFFFF',
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '600',
    letterSpacing: 1,
  },
  control: {width: 24, height: 24, backgroundColor: SHADE},
} as const
