import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {StorefrontIcon} from '@/components/icons/StorefrontIcon'
import {PageTitle} from '@/components/kit/PageTitle'
import * as Layout from '@/components/Layout'
import {useHubSheet} from '@/components/studio/tabbed-hub/useHubSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {startBusiness} from '@/state/business/pill/start'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useStudioStores} from '@/state/studio/rooms/stores'

/** The Shop seat of somebody who sells nothing yet. They may still work in other people's stores. */
export function NoShop() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {hasAnyMembership} = useStudioStores()
  const {openSheet, sheet} = useHubSheet()
  const navigation = useNavigationDeduped()
  return (
    <Layout.Screen testID="noShop" style={atoms.bg}>
      <PageTitle
        title={t`Shop`}
        hint={t`Shows the other rooms`}
        onPress={hasAnyMembership ? openSheet : undefined}
      />
      <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_md, a.px_2xl, a.pb_5xl]}>
        <View style={[a.p_lg, a.rounded_full, atoms.bg_contrast_25]}>
          <StorefrontIcon size={36} style={atoms.text} />
        </View>
        <Text
          accessibilityRole="header"
          style={[a.text_3xl, a.font_bold, a.text_center, a.leading_tight, a.pt_sm]}
        >
          {t`Open your shop`}
        </Text>
        <Text
          style={[
            a.text_md,
            a.leading_snug,
            a.text_center,
            atoms.text_contrast_medium,
            {maxWidth: 300},
          ]}
        >
          {t`Say what you make, cook or do. A few answers are enough, and people can buy.`}
        </Text>
        <Button
          testID="openShop"
          label={t`Open a shop`}
          size="large"
          color="primary"
          onPress={() => startBusiness('shop-seat')}
          style={a.mt_md}
        >
          <ButtonText>{t`Open a shop`}</ButtonText>
        </Button>
        <Button
          testID="toMarket"
          label={t`Go to the market`}
          size="large"
          color="secondary"
          onPress={() => navigation.navigate('Market')}
        >
          <ButtonText>{t`Go to the market`}</ButtonText>
        </Button>
      </View>
      {sheet}
    </Layout.Screen>
  )
}
