/*
 * Fills the finder's area with an icon, a headline, an explanation and one button. The flag
 * isRefused picks the explanation, the button's label and what a press does, so these three have
 * to change together. Before a refusal a press goes to the caller's onAsk; after one it opens the
 * app's settings instead, and onAsk is no longer called from here.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {openAppSettings} from '@/platform/app-settings'

/** Stands for the viewfinder while the camera may not be used. */
export function NoCamera({isRefused, onAsk}: {isRefused: boolean; onAsk: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // Used twice, as the button's accessible name and as its visible text, so that the two can't
  // drift apart.
  const label = isRefused ? t`Open the settings` : t`Allow the camera`
  return (
    <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center, a.gap_md, a.px_3xl]}>
      <View style={[a.p_xl, a.rounded_full, atoms.bg_contrast_50]}>
        <Camera width={32} fill={atoms.text.color} />
      </View>
      <Text style={[a.text_2xl, a.font_bold, a.text_center, a.pt_xs]}>{t`Show what you see`}</Text>
      <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
        {isRefused
          ? t`Mirvak isn’t allowed to use your camera. You can allow it in the phone’s settings, or take something from your library.`
          : t`Mirvak needs your camera for photos and videos. Nothing is taken before you press the shutter.`}
      </Text>
      <Button
        label={label}
        color="secondary_inverted"
        size="small"
        onPress={isRefused ? () => void openAppSettings() : onAsk}
        style={a.mt_sm}
      >
        <ButtonText>{label}</ButtonText>
      </Button>
    </View>
  )
}
