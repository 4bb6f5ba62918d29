/*
 * Fills its space with a centred picture and a welcome. Whether there is a way out depends on
 * onClose alone: with it a "Not now" button appears and calls it, without it there is nothing to
 * press.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** What a guest sees in place of a screen that needs an account. */
export function SignInSlot({onClose}: {onClose?: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The theme's background is painted across the whole space, so nothing behind shows through.
  return (
    <View
      testID="loggedOut"
      style={[a.flex_1, a.align_center, a.justify_center, a.gap_xl, a.px_xl, atoms.bg]}
    >
      <AskMirvakStill size={88} />
      <Text style={[a.text_4xl, a.font_bold, a.text_center]}>
        <Trans>Welcome to Mirvak</Trans>
      </Text>
      {onClose && (
        <Button label={t`Not now`} color="secondary" size="large" onPress={onClose}>
          <ButtonText>{t`Not now`}</ButtonText>
        </Button>
      )}
    </View>
  )
}
