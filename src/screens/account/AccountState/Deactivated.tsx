import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {CircleInfo_Stroke2_Corner0_Rounded as CircleInfo} from '@/components/icons/CircleInfo'
import {useReading} from '@/components/kit/reading'
import {Divider} from '@/components/notes/Divider'
import {Logo} from '@/components/star/Logo'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import {displayHandle} from '@/lib/strings/handles'
import {AccountList} from '@/screens/account/Login/accounts/AccountList'
import {useAccountSwitcher} from '@/screens/account/Login/accounts/useAccountSwitcher'
import {useActivateAccount} from '@/state/account/email/activation'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useSession, useSessionApi} from '@/state/session'
import {Frame} from './Frame'

/** What an account sees that its owner has deactivated: the way back, and to their other accounts. */
export function Deactivated() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {currentAccount} = useSession()
  const {logoutCurrentAccount} = useSessionApi()
  const {requestSwitchToAccount} = useLoggedOutViewControls()
  const {onPressSwitchAccount, pendingDid} = useAccountSwitcher()
  const {mutate: activate, isPending, error} = useActivateAccount()
  const name = displayHandle(currentAccount?.handle ?? '')
  return (
    <Frame
      testID="deactivated"
      footer={
        <Button
          label={t`Sign out`}
          size="large"
          color="secondary"
          onPress={() => logoutCurrentAccount('Deactivated')}
        >
          <ButtonText>{t`Sign out`}</ButtonText>
        </Button>
      }
    >
      <View style={a.align_center}>
        <Logo width={48} fill={atoms.text.color} />
      </View>
      <View style={a.gap_sm}>
        <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
          {t`Welcome back`}
        </Text>
        <View style={[reading.row, a.justify_center, a.gap_sm]}>
          <CircleInfo size="md" fill={atoms.text_contrast_medium.color} />
          <Text style={[a.flex_shrink, a.text_md, atoms.text_contrast_medium]}>
            {t`${name} is deactivated: nobody sees it, and nothing of it is lost.`}
          </Text>
        </View>
      </View>
      <SendButton
        label={t`Bring the account back`}
        isBusy={isPending}
        onPress={() => {
          if (!isPending) activate()
        }}
      />
      {error && (
        <FormError
          error={textOf(error, t`The account could not be brought back. Please try again.`)}
        />
      )}
      <Divider />
      <View style={a.gap_md}>
        <Text style={[a.text_md, a.font_semi_bold]}>{t`Or continue with another account`}</Text>
        <AccountList
          pendingDid={pendingDid}
          onSelectAccount={account => {
            if (account.did !== currentAccount?.did)
              void onPressSwitchAccount(account, 'Deactivated')
          }}
          onSelectOther={() => requestSwitchToAccount({requestedAccount: 'sign-in'})}
        />
      </View>
    </Frame>
  )
}
