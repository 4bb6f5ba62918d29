import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {useGlobalDialogsControlContext} from '@/components/Dialog/global'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'

/** Asks a guest to sign in before what they have just tried to do. */
export function SigninDialog() {
  const {signinDialogControl: control} = useGlobalDialogsControlContext()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  return (
    <Dialog.Outer control={control} nativeOptions={{preventExpansion: true}}>
      <Dialog.Handle />
      <Content
        onChoose={requestedAccount =>
          control.close(() => requestSwitchToAccount({requestedAccount}))
        }
      />
    </Dialog.Outer>
  )
}

function Content({onChoose}: {onChoose: (requested: string) => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Dialog.ScrollableInner label={t`Sign in or create an account`}>
      <View style={[a.align_center, a.gap_lg]}>
        <AskMirvakStill size={64} />
        <View style={a.gap_xs}>
          <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
            <Trans>Join in</Trans>
          </Text>
          <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
            <Trans>With an account you can like, reply, buy and book.</Trans>
          </Text>
        </View>
        <View style={[a.w_full, a.gap_md]}>
          <Button
            label={t`Create account`}
            size="large"
            color="primary"
            onPress={() => onChoose('new')}
          >
            <ButtonText>{t`Create account`}</ButtonText>
          </Button>
          <Button
            label={t`Sign in`}
            size="large"
            color="secondary"
            onPress={() => onChoose('sign-in')}
          >
            <ButtonText>{t`Sign in`}</ButtonText>
          </Button>
        </View>
      </View>
    </Dialog.ScrollableInner>
  )
}
