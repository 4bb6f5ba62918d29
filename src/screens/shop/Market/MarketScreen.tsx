import {Trans} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {GUTTER} from '@/components/shop/market/metrics'
import {useTheme} from '@/components/theme'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {BasketDoor, ShopDoor} from './doors'
import {MarketBody} from './MarketBody'

/** Everything that is offered around, on one street. */
export function MarketScreen() {
  const {atoms} = useTheme()
  const {row, marginEnd} = useReading()
  return (
    <Layout.Screen testID="marketScreen" style={atoms.bg}>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>
            <Trans>Market</Trans>
          </Layout.Header.TitleText>
        </Layout.Header.Content>
        {/* Its icon ends where the page's content does. */}
        <BasketDoor style={marginEnd(-13)} />
      </Layout.Header.Outer>
      <MarketBody
        isActive={useIsInFront()}
        head={
          <View style={[row, {paddingHorizontal: GUTTER}]}>
            <ShopDoor />
          </View>
        }
      />
    </Layout.Screen>
  )
}
