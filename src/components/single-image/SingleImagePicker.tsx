import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useEffect, useEffectEvent} from 'react'
import {Pressable, View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useSheetWrapper} from '@/components/BottomSheet/useSheetWrapper'
import {Image_Stroke2_Corner0_Rounded as Picture} from '@/components/icons/Image'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {tellBlocked} from '@/components/tell-blocked'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'
import {uploadSmallerImage} from '@/lib/api/mirvak/pictures'
import {textOf} from '@/lib/errors/texts'
import {pickAvatar} from '@/lib/media/pick-avatar'
import {requestPhotosPermission} from '@/platform/photos'

interface Props {
  /** The picture's address. */
  value: string | undefined
  onChange: (address: string) => void
  label: string
  /** Width and height that the picture is cropped to. */
  aspectRatio?: [number, number]
  width?: number
  height?: number
  borderRadius?: number
  /** Without its name above it. */
  compact?: boolean
  /** Hears when a photo is chosen and uploaded, and when that has ended. */
  onBusy?: (isBusy: boolean) => void
}

/** A tile that takes a photo from the phone, makes it smaller, uploads it and hands on its address. */
export function SingleImagePicker({
  value,
  onChange,
  label,
  aspectRatio: [wide, high] = [1, 1],
  width = 120,
  height = 120,
  borderRadius = 12,
  compact = false,
  onBusy,
}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {alignStart} = useReading()
  const {isBusy, once} = useOnce()
  const wrapSheet = useSheetWrapper()
  const tell = useEffectEvent((isBusy: boolean) => onBusy?.(isBusy))
  useEffect(() => {
    if (!isBusy) return
    tell(true)
    return () => tell(false)
  }, [isBusy])

  const pick = async () => {
    try {
      // The main edition opens the phone's own picker, which hands over what was chosen and nothing else.
      if (!IS_MIRVAK_V1 && (await requestPhotosPermission()) !== 'granted') {
        return tellBlocked(
          t`Mirvak isn’t allowed to see your photos. You can allow it in the phone’s settings.`,
        )
      }
      const picked = await wrapSheet(
        pickAvatar({shape: 'rectangle', aspectRatio: wide / high, isAllowed: true}),
      )
      if (!picked) return
      if (picked === 'unsupported') {
        return Toast.show(t`Please choose a photo in JPEG or PNG.`, {type: 'error'})
      }
      const address = await uploadSmallerImage(picked.path, `photo-${Date.now()}.jpg`)
      if (!address) throw new Error('The upload gave no address')
      onChange(address)
      Toast.show(t`The photo is uploaded`, {type: 'success'})
    } catch (error) {
      Toast.showError(error, textOf(error, t`The photo could not be uploaded.`))
    }
  }
  const start = () => once(pick)

  return (
    <View style={[a.gap_xs, alignStart]}>
      {!compact && (
        <Text
          style={[
            a.text_xs,
            a.font_bold,
            atoms.text_contrast_medium,
            {textTransform: 'uppercase', letterSpacing: 0.5},
          ]}
        >
          {label}
        </Text>
      )}
      <Pressable
        role="button"
        accessibilityLabel={label}
        aria-busy={isBusy}
        disabled={isBusy}
        onPress={start}
        style={({pressed}) => [
          a.align_center,
          a.justify_center,
          a.gap_2xs,
          a.overflow_hidden,
          atoms.bg_contrast_25,
          atoms.border_contrast_low,
          {width, height, borderRadius, borderWidth: 1},
          {borderStyle: value ? 'solid' : 'dashed'},
          pressed && {opacity: 0.7},
        ]}
      >
        {isBusy ? (
          <Loader size="md" />
        ) : value ? (
          <Image
            source={{uri: value}}
            contentFit="cover"
            transition={200}
            style={[a.w_full, a.h_full]}
          />
        ) : (
          <>
            <Picture size="lg" fill={palette.primary_500} />
            <Text style={[a.text_2xs, a.text_center, atoms.text_contrast_medium]}>
              {t`Add a photo`}
            </Text>
          </>
        )}
      </Pressable>
      {!!value && !isBusy && !compact && (
        <Pressable role="button" accessibilityLabel={t`Change the photo`} onPress={start}>
          <Text style={[a.text_xs, a.font_bold, {color: palette.primary_600}]}>
            {t`Change the photo`}
          </Text>
        </Pressable>
      )}
    </View>
  )
}
