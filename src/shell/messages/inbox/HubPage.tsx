import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {late} from '@/components/late'
import type {OpenScreen} from '@/shell/shop/EmbeddedPage'
import {isSellerPage, SellerPage, sellerPageTitle} from '@/shell/shop/SellerPages'
import {INBOX} from '@/state/messages/inbox-island/inbox'
import {type HubRoute, useHubEntries} from '@/state/shell/hub/entries'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import type {RouteName} from '@/state/shell/routes/table'

const DrivePage = late(() => import('@/shell/rides/drive/DrivePage'), 'DrivePage')
const EatPage = late(() => import('@/shell/food/EatPage'), 'EatPage')
const HoursPage = late(() => import('@/screens/bookings/Hours/page/HoursPage'), 'HoursPage')
const SheetRoomPage = late(() => import('@/shell/hub/sheet/SheetRoomPage'), 'SheetRoomPage')
const RidePage = late(() => import('@/shell/rides/RidePage'), 'RidePage')

const openFromInbox: OpenScreen = (route, params) =>
  openFromIsland(INBOX, route as RouteName, params as never)

const TITLES = {
  home: msg`Inbox`,
  ride: msg`A ride`,
  eat: msg`Eat`,
  drive: msg`Drive`,
  hours: msg`Hours`,
}

/** What the island is called, by the page on top. */
export function useHubTitle() {
  const {t} = useLingui()
  const {route} = useHubEntries().at(-1)!
  if (route.name === 'sheet') return route.title || t`Your business`
  return t(isSellerPage(route.name) ? sellerPageTitle(route.name) : TITLES[route.name])
}

/** A page that lies over the island's own. */
export function HubPage({route, footSpace}: {route: HubRoute; footSpace: number}) {
  if (route.name === 'drive') return <DrivePage footSpace={footSpace} />
  if (route.name === 'eat') return <EatPage session={route.session} footSpace={footSpace} />
  if (route.name === 'hours') return <HoursPage footSpace={footSpace} />
  if (route.name === 'ride') {
    const {name: _name, ...params} = route
    return <RidePage {...params} footSpace={footSpace} />
  }
  if (isSellerPage(route.name)) {
    return <SellerPage name={route.name} ctx={{footSpace, openScreen: openFromInbox}} />
  }
  if (route.name === 'sheet') {
    const ctx = {footSpace, openScreen: openFromInbox}
    return <SheetRoomPage route={route.route} title={route.title} ctx={ctx} />
  }
  // The island's own first page is no page of the hub.
  return null
}
