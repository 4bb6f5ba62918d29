/*
 * Tells that the new password holds and leads on to the sign-in: the back press and the button
 * share one callback, so nobody is taken back to a code that has been used up.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {SendButton} from '@/components/forms/buttons'
import {FormPage} from '@/components/forms/FormPage'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export function PasswordSetForm({onPressNext}: {onPressNext: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <FormPage
      testID="passwordSetForm"
      title={t`Your password was changed`}
      onPressBack={onPressNext}
      footer={<SendButton label={t`Sign in`} onPress={onPressNext} />}
    >
      <Text style={[a.text_md, atoms.text_contrast_medium]}>
        <Trans>You can sign in with it now.</Trans>
      </Text>
    </FormPage>
  )
}
