import {useLingui} from '@lingui/react/macro'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {PaymentMethodsSection} from './PaymentMethodsSection'

/** How somebody pays in the app. */
export function MirvakPayScreen() {
  const {t} = useLingui()
  const paddingBottom = useBottomBarOffset(24)
  return (
    <StudioScreen testID="mirvakPayScreen">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{t`Mirvak Pay`}</Layout.Header.TitleText>
        </Layout.Header.Content>
        <Layout.Header.Slot />
      </Layout.Header.Outer>
      <Layout.Content
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_md, {paddingBottom}]}
      >
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold]}>
          {t`Ways to pay`}
        </Text>
        <PaymentMethodsSection />
      </Layout.Content>
    </StudioScreen>
  )
}
