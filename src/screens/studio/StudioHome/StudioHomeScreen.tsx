import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Layout from '@/components/Layout'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {atoms as a} from '@/components/theme'
import {useIsSeller} from '@/state/money/queries/seller'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useSellerMaturity} from '@/state/studio/maturity'
import {useRoomsBarEnabled} from '@/state/studio/rooms/chrome'
import {OwnStoreRoom} from '@/state/studio/rooms/OwnStoreRoom'
import {BackRoomContent} from './BackRoom'
import {SupplyNudgeCard} from './SupplyNudgeCard'

/** Where a seller comes in: what is worth a post, how the shop does, and its rooms. */
export const StudioHomeScreen = () => (
  <OwnStoreRoom>
    <StudioHome />
  </OwnStoreRoom>
)

function StudioHome() {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  const hasBar = useRoomsBarEnabled()
  const {setupChecklist} = useSellerMaturity({enabled: useIsSeller()})
  return (
    <StudioScreen testID="studioHomeScreen">
      {!hasBar && <Layout.ViewHeader title={setupChecklist.storeName || t`Your shop`} />}
      <Layout.Content contentContainerStyle={[a.pt_md, a.gap_xl, {paddingBottom: bottom}]}>
        <SupplyNudgeCard />
        <View style={a.px_lg}>
          <BackRoomContent />
        </View>
      </Layout.Content>
    </StudioScreen>
  )
}
