import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import {View} from 'react-native'
import {SheetChips} from '@/components/sheet-tiles/rows'
import {atoms as a} from '@/components/theme'
import {studioTab} from '@/screens/studio/StudioTabs/useStudioTabs'
import {screenOf} from '@/shell/screens'
import type {HubRoute} from '@/state/shell/hub/entries'
import {useHubPage} from '@/state/shell/hub/page'
import type {RouteName} from '@/state/shell/routes/table'
import {useAffiliateApplicationsQuery} from '@/state/shop/queries/affiliates'
import {OwnStoreOnlyProvider} from '@/state/studio/rooms/stores'
import type {TabOfRoom} from '@/state/studio/rooms/table'
import {CatalogAllPage} from './CatalogAllPage'
import {EmbeddedPage, type OpenScreen} from './EmbeddedPage'

/** What every page gets of the hub. */
export interface PageContext {
  /** Kept free at the foot. */
  footSpace: number
  openScreen: OpenScreen
}

interface Embedded {
  title: MessageDescriptor
  /** A tab of a room, or a route's own screen. */
  of: TabOfRoom | RouteName
}

const EMBEDDED = {
  orders: {title: msg`Orders`, of: ['OrdersHub', 'all']},
  customers: {title: msg`Customers`, of: 'Customers'},
  drafts: {title: msg`Draft orders`, of: 'DraftOrders'},
  returns: {title: msg`Returns`, of: 'ReturnsManagement'},
  affiliates: {title: msg`Partners`, of: 'AffiliateApplications'},
  products: {title: msg`Products`, of: ['ProductsHub', 'products']},
  services: {title: msg`Services`, of: ['ProductsHub', 'services']},
  bookings: {title: msg`Bookings`, of: ['BookingsHub', 'bookings']},
  delivery: {title: msg`Delivery`, of: 'ShippingZones'},
  team: {title: msg`Team`, of: 'TeamRoom'},
  store: {title: msg`Shop settings`, of: 'StoreSettings'},
} satisfies {[Name in HubRoute['name']]?: Embedded}

type Name = keyof typeof EMBEDDED

const loaderOf = ({of}: Embedded) =>
  typeof of === 'string'
    ? () => screenOf(of)
    : () => studioTab(of)?.Component as ComponentType | undefined

/** Whether a page of the hub is one of the seller's. */
export const isSellerPage = (name: HubRoute['name']): name is Name | 'catalogue' =>
  name === 'catalogue' || Object.hasOwn(EMBEDDED, name)

export const sellerPageTitle = (name: Name | 'catalogue') =>
  name === 'catalogue' ? msg`Everything you offer` : EMBEDDED[name].title

/** A page of the own shop in the hub. */
export function SellerPage({name, ctx}: {name: Name | 'catalogue'; ctx: PageContext}) {
  const {depth} = useHubPage()
  switch (name) {
    case 'catalogue':
      return <CatalogAllPage ctx={ctx} depth={depth} />
    case 'orders':
      return <OrdersPage ctx={ctx} />
    case 'customers':
      return <CustomersPage ctx={ctx} />
    default:
      return <Page name={name} ctx={ctx} />
  }
}

interface Chip {
  key: HubRoute['name'] & (Name | 'catalogue')
  label: string
  hint: string
  count?: number
}

/** The ways from a page to its neighbours. */
function ChipsOver({chips}: {chips: Chip[]}) {
  const {push} = useHubPage()
  return (
    <View style={[a.px_lg, a.pb_sm]}>
      <SheetChips
        chips={chips.map(({count = 0, ...chip}) => ({
          ...chip,
          count,
          onPress: () => push({name: chip.key} as HubRoute),
        }))}
      />
    </View>
  )
}

function Page({name, ctx, chips}: {name: Name; ctx: PageContext; chips?: Chip[]}) {
  const {t} = useLingui()
  const all: Chip = {
    key: 'catalogue',
    label: t`Everything`,
    hint: t`Shows products and services together`,
  }
  const over = chips ?? (name === 'products' || name === 'services' ? [all] : [])
  return (
    <OwnStoreOnlyProvider value={true}>
      <EmbeddedPage
        name={name}
        title={t(EMBEDDED[name].title)}
        loader={loaderOf(EMBEDDED[name] as Embedded)}
        footSpace={ctx.footSpace}
        onOpenScreen={ctx.openScreen}
        above={over.length > 0 && <ChipsOver chips={over} />}
      />
    </OwnStoreOnlyProvider>
  )
}

export function OrdersPage({ctx}: {ctx: PageContext}) {
  const {t} = useLingui()
  const chips: Chip[] = [
    {key: 'drafts', label: t`Drafts`, hint: t`Orders that you write down yourself`},
    {key: 'returns', label: t`Returns`, hint: t`What buyers want to send back`},
  ]
  return <Page name="orders" ctx={ctx} chips={chips} />
}

export function CustomersPage({ctx}: {ctx: PageContext}) {
  const {t} = useLingui()
  const {data} = useAffiliateApplicationsQuery('pending')
  const count = Array.isArray(data) ? data.length : 0
  const chips: Chip[] = [
    {key: 'affiliates', label: t`Partners`, hint: t`Who wants to recommend your things`, count},
  ]
  return <Page name="customers" ctx={ctx} chips={chips} />
}
