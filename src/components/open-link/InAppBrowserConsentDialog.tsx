import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {SquareArrowTopRight_Stroke2_Corner0_Rounded as SquareArrow} from '@/components/icons/SquareArrowTopRight'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSetInAppBrowser} from '@/state/preferences'
import {useOpenLink} from './useOpenLink'

/** Asks once, with the first outside link, where web pages are to open. */
export function InAppBrowserConsentDialog() {
  const {control, value, clear} = useGlobalDialogsControlContext().inAppBrowserConsentControl
  return (
    <Dialog.Outer control={control} onClose={clear} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Content href={value} />
    </Dialog.Outer>
  )
}

function Content({href}: {href?: string}) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {close} = Dialog.useDialogContext()
  const setInAppBrowser = useSetInAppBrowser()
  const openLink = useOpenLink()
  const choose = (inApp: boolean) => {
    setInAppBrowser(inApp)
    close(() => void (href && openLink(href, inApp)))
  }
  return (
    <Dialog.ScrollableInner label={t`How should links open?`}>
      <View style={a.gap_xl}>
        <View style={[a.align_center, a.gap_sm]}>
          <SquareArrow size={32} fill={palette.primary_500} />
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
            <Trans>How should links open?</Trans>
          </Text>
          <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
            <Trans>
              Read web pages right here, or in your phone’s browser. You can change this in the
              settings.
            </Trans>
          </Text>
        </View>
        <View style={a.gap_sm}>
          <Button
            label={t`Open in the app`}
            size="large"
            color="primary"
            onPress={() => choose(true)}
          >
            <ButtonText>{t`Open in the app`}</ButtonText>
          </Button>
          <Button
            label={t`Open in my browser`}
            size="large"
            color="secondary"
            onPress={() => choose(false)}
          >
            <ButtonText>{t`Open in my browser`}</ButtonText>
          </Button>
        </View>
      </View>
    </Dialog.ScrollableInner>
  )
}
