import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {LinkBox} from './LinkBox'
import {useOpenLink} from './useOpenLink'

/** Stands between a link whose words may mislead and the address behind it. */
export function LinkWarningDialog() {
  const {control, value, clear} = useGlobalDialogsControlContext().linkWarningDialogControl
  return (
    <Dialog.Outer
      control={control}
      onClose={clear}
      nativeOptions={{preventExpansion: true}}
      webOptions={{alignCenter: true}}
    >
      <Dialog.Handle />
      <Content href={value?.href ?? ''} />
    </Dialog.Outer>
  )
}

function Content({href}: {href: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {close} = Dialog.useDialogContext()
  const openLink = useOpenLink()
  return (
    <Dialog.ScrollableInner label={t`You are leaving the app`}>
      <View style={a.gap_xl}>
        <View style={a.gap_sm}>
          <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold]}>
            <Trans>You are leaving the app</Trans>
          </Text>
          <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_high]}>
            <Trans>This link leads to:</Trans>
          </Text>
          <LinkBox href={href} />
          <Text style={[a.text_md, a.leading_snug, atoms.text_contrast_high]}>
            <Trans>Continue only if you know this address.</Trans>
          </Text>
        </View>
        <View style={a.gap_sm}>
          <Button
            label={t`Visit site`}
            size="large"
            color="primary"
            onPress={() => close(() => void openLink(href))}
          >
            <ButtonText>{t`Visit site`}</ButtonText>
          </Button>
          <Button label={t`Go back`} size="large" color="secondary" onPress={() => close()}>
            <ButtonText>{t`Go back`}</ButtonText>
          </Button>
        </View>
      </View>
    </Dialog.ScrollableInner>
  )
}
