/*
 * Draws a picture as a button through which the reader replaces or removes it, with a small round
 * sign at its corner. Without a picture a tap goes straight to choosing one; with a picture the
 * same pressable opens a menu that offers choosing or removing. Both ways end in `onChange`, with
 * the picked file or with null. No picture is kept here, so the caller has to hand the result back
 * through `children` and `hasPicture`.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {useSheetWrapper} from '@/components/BottomSheet/useSheetWrapper'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Image_Stroke2_Corner0_Rounded as ImageIcon} from '@/components/icons/Image'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import * as Menu from '@/components/Menu'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {pickAvatar} from '@/lib/media/pick-avatar'
import type {ImageFile} from '@/platform/photos'

interface Props {
  /** Names what the picture is for a screen reader: "Change the list's picture". */
  label: string
  testID?: string
  /** The picture as it will be. */
  children: ReactNode
  hasPicture: boolean
  crop: Parameters<typeof pickAvatar>[0]
  /** A new picture, or null to do without one. */
  onChange: (picture: ImageFile | null) => void
  style?: StyleProp<ViewStyle>
  /** How far inside the picture's corner the sign stands that it can be changed. */
  signInset?: number
}

/** A picture that a tap changes or removes. */
export function PictureField({
  label,
  testID,
  children,
  hasPicture,
  crop,
  onChange,
  style,
  signInset = -6,
}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {atEnd} = useReading()
  const {isBusy, once} = useOnce()
  const wrapSheet = useSheetWrapper()
  // Runs inside `once`; as long as `isBusy` is true the pressable is disabled and its sign is a
  // loader instead of the camera.
  const choose = () =>
    once(async () => {
      try {
        const picked = await wrapSheet(pickAvatar(crop))
        // This test has to come before the truthy one: 'unsupported' is a non-empty string and
        // would otherwise pass as a picture. An empty result changes nothing and shows no message.
        if (picked === 'unsupported') {
          Toast.show(t`Please choose a photo in JPEG or PNG.`, {type: 'error'})
        } else if (picked) onChange(picked)
      } catch (error) {
        Toast.showError(error, t`This photo can’t be used. Please try another one.`)
      }
    })
  const Sign = isBusy ? Loader : Camera
  // A function, because the same picture is drawn with two different handlers: `choose` itself, or
  // the one that the menu's trigger supplies.
  const picture = (press: {onPress: () => void}) => (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={isBusy}
      {...press}
      style={({pressed}) => [style, pressed && {opacity: 0.7}]}
    >
      {children}
      <View
        style={[
          styles.sign,
          atEnd(signInset),
          atoms.bg,
          {bottom: signInset, borderColor: palette.contrast_100},
        ]}
      >
        <Sign size="sm" fill={atoms.text.color} />
      </View>
    </Pressable>
  )
  if (!hasPicture) return picture({onPress: choose})
  return (
    <Menu.Root>
      <Menu.Trigger label={label}>{({props}) => picture({onPress: props.onPress})}</Menu.Trigger>
      <Menu.Outer showCancel>
        <Menu.Item label={t`Choose a photo`} onPress={choose}>
          <Menu.ItemText>{t`Choose a photo`}</Menu.ItemText>
          <Menu.ItemIcon icon={ImageIcon} />
        </Menu.Item>
        <Menu.Item label={t`Remove the photo`} onPress={() => onChange(null)}>
          <Menu.ItemText>{t`Remove the photo`}</Menu.ItemText>
          <Menu.ItemIcon icon={Trash} />
        </Menu.Item>
      </Menu.Outer>
    </Menu.Root>
  )
}

/**
 * The sign lies over the picture and takes no room in the layout. With the default inset of -6 its
 * 32-point circle reaches 6 points below the picture's bottom edge.
 */
const styles = StyleSheet.create({
  sign: {
    ...a.absolute,
    ...a.rounded_full,
    ...a.align_center,
    ...a.justify_center,
    width: 32,
    height: 32,
    borderWidth: 1,
  },
})
