/*
 * Draws the photos of a listing as a strip that scrolls sideways. With nothing stored and nothing
 * uploading, two large tiles for the camera and the library take its place. Otherwise the stored
 * photos come first, then dimmed previews of those on their way, then small add tiles while there
 * is room. The order and the uploads belong to the caller: a tap goes out through a callback with
 * an index or a source, and the strip changes when new props come back.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut, LinearTransition} from 'react-native-reanimated'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Image_Stroke2_Corner0_Rounded as Library} from '@/components/icons/Image'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MAX_PHOTOS} from '@/lib/shop/limits'
import type {PhotoSource} from '@/state/device/ask-camera'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'
import type {Shot} from '@/state/shop/seller/listing-photos'

interface Props {
  /**
   * The order has a meaning, as index 0 is the cover. Each address is also a React key, so the
   * same one must not appear twice.
   */
  images: readonly string[]
  /**
   * Drawn after `images`, from their local `uri`, which is also their key. As long as one is here
   * the add tiles stay hidden.
   */
  uploading: readonly Shot[]
  /** How many there can be. */
  most?: number
  onAdd: (source: PhotoSource) => void
  /**
   * `at` is the index in `images`, counted from 0, as it is for `onRemove`. The number read out to
   * the user is one higher.
   */
  onMakeCover: (at: number) => void
  onRemove: (at: number) => void
}

/**
 * Both sizes have the ratio 4 to 5 (112 / 140 and 72 / 90 are 0.8), so a photo is cropped the same
 * way when it becomes the cover or stops being it.
 */
const COVER = {width: 112, height: 140}
const OTHER = {width: 72, height: 90}
/**
 * Added on each side of the two small controls of a photo: the round button of 24 answers to
 * touches over 36.
 */
const SLOP = 6

/** The photos of a listing in their order, and the ways to more. The first is the cover. */
export function Photos({
  images,
  uploading,
  most = MAX_PHOTOS,
  onAdd,
  onMakeCover,
  onRemove,
}: Props) {
  const {t} = useLingui()
  const {row} = useReading()
  // Built inside the component because the labels need `t`. The first entry of each is what
  // `onAdd` receives, and it serves as the key.
  const ways: [PhotoSource, IconComponent, string][] = [
    ['camera', Camera, t`Take a photo`],
    ['gallery', Library, t`Choose photos`],
  ]
  // Both lists have to be empty. During the first upload `images` is still empty, but the strip
  // must show so that the preview has a place.
  if (!images.length && !uploading.length) {
    return (
      <View style={[row, a.px_lg, a.gap_md, {height: COVER.height}]}>
        {ways.map(([source, icon, label]) => (
          <Way key={source} isLarge icon={icon} label={label} onPress={() => onAdd(source)} />
        ))}
      </View>
    )
  }
  // With `most` at 5, four photos leave the add tiles in place and the fifth takes them away. A
  // running upload hides them at any count, so no further pick starts from here before its photos
  // are counted in `images`.
  const hasRoom = !uploading.length && images.length < most
  return (
    <DraggableScrollView contentContainerStyle={[a.px_lg, a.gap_md, a.align_end]}>
      {images.map((address, at) => (
        <Photo
          key={address}
          at={at}
          address={address}
          onMakeCover={() => onMakeCover(at)}
          onRemove={() => onRemove(at)}
        />
      ))}
      {uploading.map(({uri}, index) => (
        <Below key={uri}>
          <View style={[styles.photo, images.length + index ? OTHER : COVER]}>
            <Image source={{uri}} contentFit="cover" style={[a.flex_1, {opacity: 0.5}]} />
            <View style={[a.absolute, a.inset_0, a.align_center, a.justify_center]}>
              {index === 0 && <Loader size="lg" />}
            </View>
          </View>
        </Below>
      ))}
      {hasRoom &&
        ways.map(([source, icon, label]) => (
          <Below key={source}>
            <Way icon={icon} label={label} onPress={() => onAdd(source)} />
          </Below>
        ))}
    </DraggableScrollView>
  )
}

/** Under every photo there is room for a word, so that all stand on one line. */
const Below = ({children, word}: {children: ReactNode; word?: ReactNode}) => (
  <View style={a.align_center}>
    {children}
    <View style={styles.word}>{word}</View>
  </View>
)

interface PhotoProps {
  at: number
  address: string
  onMakeCover: () => void
  onRemove: () => void
}

/**
 * The key is the address and not the index, so a photo that is put first keeps its view, and the
 * layout transition moves it to its new place instead of fading it out and in.
 */
function Photo({at, address, onMakeCover, onRemove}: PhotoProps) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const isCover = at === 0
  // Called as the finger goes down, ahead of `onRemove`, which can take this very button off the
  // screen.
  const noteTap = useCatchesTapOnLeaving()
  // Counted from 1 and written in the digits of the reader's language, for the spoken labels.
  const number = i18n.number(at + 1)
  const text = [a.text_xs, a.font_semi_bold]
  return (
    <Animated.View
      layout={LinearTransition.duration(200)}
      entering={FadeIn.duration(160)}
      exiting={FadeOut.duration(120)}
    >
      <Below
        word={
          isCover ? (
            <Text style={[text, atoms.text_contrast_medium]}>{t`Cover`}</Text>
          ) : (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel={t`Make photo ${number} the cover`}
              accessibilityHint={t`Buyers see the cover first`}
              hitSlop={SLOP}
              onPress={onMakeCover}
              style={({pressed}) => pressed && {opacity: 0.6}}
            >
              <Text style={[text, {color: palette.primary_600}]}>{t`Put first`}</Text>
            </Pressable>
          )
        }
      >
        <View
          testID={`listingEditorPhoto-${at}`}
          style={[styles.photo, atoms.bg_contrast_50, isCover ? COVER : OTHER]}
        >
          <View
            accessible
            accessibilityRole="image"
            accessibilityLabel={isCover ? t`Photo ${number}, the cover` : t`Photo ${number}`}
            style={a.flex_1}
          >
            {/* It comes with the frame's fade. With one of its own, a browser can lose it. */}
            <Image
              accessibilityIgnoresInvertColors
              source={address}
              contentFit="cover"
              style={StyleSheet.absoluteFill}
            />
          </View>
          <Pressable
            testID={`listingEditorRemove-${at}`}
            accessibilityRole="button"
            accessibilityLabel={t`Remove photo ${number}`}
            accessibilityHint={t`Removes it from the listing`}
            hitSlop={SLOP}
            onPressIn={noteTap}
            onPress={onRemove}
            style={[styles.remove, reading.atEnd(5)]}
          >
            <Cross width={11} fill="#FFFFFF" />
          </Pressable>
        </View>
      </Below>
    </Animated.View>
  )
}

interface WayProps {
  icon: IconComponent
  label: string
  /** There is nothing yet but the ways to photos. */
  isLarge?: boolean
  onPress: () => void
}

/**
 * The small form draws just the icon, since a tile of 72 has little room for words. The label is
 * still read out, as it is set on the button itself. The large form has no fixed width: it shares
 * its row through `flex_1`.
 */
function Way({icon: Icon, label, isLarge, onPress}: WayProps) {
  const {atoms, palette} = useTheme()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        a.gap_sm,
        a.px_sm,
        styles.photo,
        pressed ? atoms.bg_contrast_50 : atoms.bg_contrast_25,
        isLarge ? a.flex_1 : OTHER,
      ]}
    >
      <Icon size={isLarge ? 'xl' : 'lg'} fill={palette.primary_600} />
      {isLarge && (
        <Text numberOfLines={2} style={[a.text_sm, a.font_semi_bold, a.text_center]}>
          {label}
        </Text>
      )}
    </Pressable>
  )
}

/**
 * The frame clips what it holds to its rounded corners. The remove button lies inside that frame,
 * and with 24 plus an inset of 5 it fits even the narrow tile of 72. The minimum height of `word`
 * keeps its space when there is no word, which lets the bottoms of the frames line up.
 */
const styles = StyleSheet.create({
  photo: {overflow: 'hidden', borderRadius: 14, borderCurve: 'continuous'},
  word: {minHeight: 24, paddingTop: 4, justifyContent: 'flex-end'},
  remove: {
    position: 'absolute',
    top: 5,
    alignItems: 'center',
    justifyContent: 'center',
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
})
