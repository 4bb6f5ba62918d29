import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Wallet_Stroke2_Corner0_Rounded as Wallet} from '@/components/icons/Wallet'
import {useRow} from '@/components/kit/row'
import {ShopProfileDoor} from '@/components/shop/seller-list/ShopProfileDoor'
import {HeadButton} from '@/components/studio/StudioScreen/StudioHead'
import {TabbedHub} from '@/components/studio/tabbed-hub/TabbedHub'
import {atoms as a} from '@/components/theme'
import {useInTime} from '@/lib/async/slow-values'
import {isBookedAlone} from '@/lib/business/kind'
import {hasShop, shopProjectOf} from '@/lib/business/shop-project'
import {storeLinkUrl} from '@/lib/links/store'
import {KitchenDoors} from '@/screens/food/Kitchen/Doors'
import {useStudioTabs} from '@/screens/studio/StudioTabs/useStudioTabs'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {openShopCard} from '@/state/business/shop-card'
import {useCooks, useNewMeals} from '@/state/food/useCooks'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useSession} from '@/state/session'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {openSheetPage} from '@/state/shell/plus-sheet/plus-store'
import {OwnStoreRoom} from '@/state/studio/rooms/OwnStoreRoom'
import type {TabOfRoom} from '@/state/studio/rooms/table'
import {NoShop} from './NoShop'
import {ShopHead, ShopHeadLoading} from './ShopHead'

/** What a seller needs every day. */
const TABS: readonly TabOfRoom[] = [
  ['ProductsHub', 'products'],
  ['ProductsHub', 'services'],
  ['BookingsHub', 'hours'],
]

/** The Shop seat: always about the own shop, also for who works in others. */
export function ShopRoot() {
  const {t} = useLingui()
  const tabs = useStudioTabs(TABS)
  const store = useOwnStoreQuery()
  const projects = useProjectsQuery()
  const isOpen = hasShop(projects.data, store.data?.storeName)
  // Nobody is told that they have no shop until both say so.
  const hasNone = !isOpen && store.isSuccess && projects.isSuccess
  return (
    <OwnStoreRoom>
      {hasNone ? (
        <NoShop />
      ) : (
        <TabbedHub
          title={t`Shop`}
          tabs={tabs}
          first={isBookedAlone(projects.data) ? 'services' : undefined}
          headerRight={<Doors />}
          above={<Head />}
        />
      )}
    </OwnStoreRoom>
  )
}

/** So long the kitchen's doors wait for how many meals are new: the number makes the first one wider. */
const MEALS_MS = 1500

function Head() {
  const cooks = useCooks()
  const meals = useNewMeals(cooks)
  const inTime = useInTime(!meals.isLoading, MEALS_MS, useIsInFront())
  const isWaiting = inTime === undefined
  return (
    <>
      <OwnShop />
      {cooks && (
        <View
          pointerEvents={isWaiting ? 'none' : 'auto'}
          style={[a.px_lg, a.py_xs, isWaiting && {opacity: 0}]}
        >
          <KitchenDoors count={inTime ? meals.count : undefined} />
        </View>
      )}
    </>
  )
}

function OwnShop() {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const {data: store, isPending} = useOwnStoreQuery()
  const found = shopProjectOf(useProjectsQuery().data)
  const navigation = useNavigation()
  if (!store) return isPending ? <ShopHeadLoading /> : null
  // Who sold under their own name before has a business with a shop of its own beside this one.
  const project = store.storeName?.trim() && found?.store?.kind === 'project' ? null : found
  const name = store.storeName?.trim() || project?.title || t`Your shop`
  return (
    <ShopHead
      name={name}
      store={store}
      onPress={() =>
        project
          ? openSheetPage({name: 'shop', id: project.id})
          : navigation.navigate('StoreSettings')
      }
      onShare={() =>
        openShopCard({
          name,
          link: storeLinkUrl({...store, handle: currentAccount?.handle}),
          city: store.city,
          photos: [project?.thumbnailUrl, store.coverImageUrl],
        })
      }
    />
  )
}

/** Who comes today, and what came in, are looked up more often than anything else here. */
function Doors() {
  const {t} = useLingui()
  const navigation = useNavigation()
  return (
    <View style={useRow()}>
      <HeadButton
        testID="toMoney"
        icon={Wallet}
        label={t`Money`}
        hint={t`Shows what came in, and what is owed to you`}
        onPress={() => navigation.navigate('Money')}
      />
      <HeadButton
        icon={Calendar}
        label={t`Bookings`}
        hint={t`Shows who comes, and when`}
        onPress={() => navigation.navigate('BookingsHub')}
      />
      <ShopProfileDoor />
    </View>
  )
}
