import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {ShopMarketplace} from '@/components/shop/shop-marketplace/ShopMarketplace'
import {atoms as a, useTheme} from '@/components/theme'
import type {ScreenProps} from '@/state/shell/navigation/params'

/** The shop place as a screen of its own. */
export function ShopScreen({route}: ScreenProps<'Shop'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <Layout.Screen testID="shopScreen" style={atoms.bg}>
      <View
        accessibilityLabel={t`Marketplace`}
        accessibilityHint={t`Everything on sale, from all shops`}
        style={[a.flex_1, atoms.bg]}
      >
        <ShopMarketplace autoFocus={route.params?.search} />
      </View>
    </Layout.Screen>
  )
}
