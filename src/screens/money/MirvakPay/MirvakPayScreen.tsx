import {useLingui} from '@lingui/react/macro'
import {SectionTitle} from '@/components/kit/SectionTitle'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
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
        <SectionTitle>{t`Ways to pay`}</SectionTitle>
        <PaymentMethodsSection />
      </Layout.Content>
    </StudioScreen>
  )
}
