import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {HubPageFrame} from '@/components/hub/HubPageFrame'
import {late} from '@/components/late'
import {AskMirvakStill} from '@/components/star/drawing'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {OpenScreen} from '@/shell/shop/EmbeddedPage'
import {isSellerPage, SellerPage} from '@/shell/shop/SellerPages'
import {INBOX} from '@/state/messages/inbox-island/inbox'
import type {HubRoute} from '@/state/shell/hub/entries'
import {useHubPage} from '@/state/shell/hub/page'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import type {RouteName} from '@/state/shell/routes/table'

const DrivePage = late(() => import('@/shell/rides/drive/DrivePage'), 'DrivePage')
const EatPage = late(() => import('@/shell/food/EatPage'), 'EatPage')
const HoursPage = late(() => import('@/screens/bookings/Hours/page/HoursPage'), 'HoursPage')
const SheetRoomPage = late(() => import('@/shell/hub/sheet/SheetRoomPage'), 'SheetRoomPage')
const RidePage = late(() => import('@/shell/rides/RidePage'), 'RidePage')

type Name = Exclude<
  HubRoute['name'],
  'home' | 'drive' | 'eat' | 'hours' | 'ride' | 'sheet' | 'catalogue' | 'team'
>

const ABOUT: Record<Name, [title: MessageDescriptor, what: MessageDescriptor]> = {
  orders: [msg`Orders`, msg`What your shop has sold, and what there is to do.`],
  customers: [msg`Customers`, msg`Who buys from you, and how often.`],
  drafts: [msg`Drafts`, msg`Things that you have begun to offer.`],
  returns: [msg`Returns`, msg`What buyers send back, and the money that goes with it.`],
  affiliates: [msg`Recommendations`, msg`People who sell your things for a share.`],
  bookings: [msg`Bookings`, msg`Who comes to you, and when.`],
  products: [msg`Things`, msg`Everything that your shop sells.`],
  services: [msg`Services`, msg`What people can book with you.`],
  store: [msg`Shop`, msg`Its name, its picture and its words.`],
  delivery: [msg`Delivery`, msg`Where you deliver to, and what that costs.`],
}

const openFromInbox: OpenScreen = (route, params) =>
  openFromIsland(INBOX, route as RouteName, params as never)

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
  const [title, what] = ABOUT[route.name as Name]
  return <Coming title={title} what={what} footSpace={footSpace} />
}

interface ComingProps {
  title: string | MessageDescriptor
  what?: MessageDescriptor
  footSpace: number
}

/** Says what will stand here. */
function Coming({title, what, footSpace}: ComingProps) {
  const {t} = useLingui()
  const {depth} = useHubPage()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <HubPageFrame
      title={typeof title === 'string' ? title : t(title)}
      depth={depth}
      footSpace={footSpace}
    >
      <View style={[a.align_center, a.gap_lg, a.px_2xl, a.py_2xl]}>
        <AskMirvakStill size={64} />
        {what && (
          <Text style={[a.text_md, a.leading_snug, a.text_center, text_contrast_medium]}>
            {t(what)}
          </Text>
        )}
      </View>
    </HubPageFrame>
  )
}
