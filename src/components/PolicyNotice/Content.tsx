import {Trans, useLingui} from '@lingui/react/macro'
import {ScrollView, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {InlineLinkText} from '@/components/Link/Link'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {WEB_HOST} from '@/lib/links/hosts'
import {useSafeAreaInsets} from '@/platform/safe-area'
import type {PolicyUpdateState} from '@/state/first-run-notices/policy-update'

/** The notice itself, over the whole window. */
export function Content({state}: {state: PolicyUpdateState}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {top, bottom} = useSafeAreaInsets()
  const page = (path: string, label: string) => ({
    to: `https://${WEB_HOST}/${path}`,
    label,
    disableMismatchWarning: true,
    style: a.text_md,
  })
  return (
    <View
      accessibilityViewIsModal
      style={[a.flex_1, atoms.bg, a.px_xl, {paddingTop: top, paddingBottom: bottom + 16}]}
    >
      <ScrollView contentContainerStyle={[a.flex_grow, a.align_center, a.justify_center, a.gap_md]}>
        <AskMirvakStill size={72} />
        <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center, a.pt_md]}>
          <Trans>We’ve updated our terms</Trans>
        </Text>
        <Text style={[a.text_md, a.leading_snug, a.text_center, atoms.text_contrast_medium]}>
          <Trans>
            Please take a moment to read the new{' '}
            <InlineLinkText {...page('terms', t`Terms of service`)}>
              terms of service
            </InlineLinkText>{' '}
            and the{' '}
            <InlineLinkText {...page('privacy', t`Privacy policy`)}>privacy policy</InlineLinkText>.
            By continuing you agree to them.
          </Trans>
        </Text>
      </ScrollView>
      <Button label={t`Continue`} size="large" color="primary" onPress={state.complete}>
        <ButtonText>{t`Continue`}</ButtonText>
      </Button>
    </View>
  )
}
