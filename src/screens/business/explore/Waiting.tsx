import {useLingui} from '@lingui/react/macro'
import {Inbox_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Inbox'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useNamed} from '@/components/kit/named'
import {saleDetailParams} from '@/lib/orders/sale'
import {useSaleLine} from '@/screens/studio/Today/lines'
import {setBusinessSection} from '@/state/business/business'
import {useWaitingHere} from '@/state/business/doors/waiting-here'
import {type BusinessSections, useBusinessSections} from '@/state/business/sections'
import {useHaptics} from '@/state/preferences/useHaptics'
import {navigate} from '@/state/shell/navigation/ref'
import {ListingTile, SectionTile, type TileSize} from './tiles'

const MOST = 6

/** What waits for the seller in the parts that this business has: for a yes, or an answer. */
export function useToConfirm(business: BusinessSections | null, projectId: string) {
  const {sales, orders, disputes} = useWaitingHere(projectId)
  const has = (wanted: string) => !!business?.sections.some(({key}) => key === wanted)
  return {
    orders,
    disputes: has('orders') ? disputes : [],
    sales: sales.filter(({kind}) => has(kind === 'order' ? 'orders' : 'bookings')),
  }
}

/** The orders and bookings that wait, buyers who complain, and what is sold out. */
export function WaitingTiles({projectId, ...size}: TileSize & {projectId: string}) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const haptic = useHaptics()
  const lineOf = useSaleLine()
  const business = useBusinessSections()
  const {sales, orders, disputes} = useToConfirm(business, projectId)
  const soldOut = business?.sections.find(({key, count}) => key === 'listings' && count > 0)
  const first = sales.slice(0, sales.length > MOST ? MOST - 1 : MOST)
  const others = sales.length - first.length
  const press = (act: () => void) => () => {
    haptic('Light')
    act()
  }
  const counted = (label: string, count: number) => {
    const shown = i18n.number(count)
    return named(label, shown)
  }
  return (
    <>
      {first.map(sale => {
        const {id, title, detail, figure} = lineOf(sale)
        return (
          <ListingTile
            key={id}
            testID={`waits-${id}`}
            {...size}
            photo={orders.find(order => order.id === sale.id)?.productImage}
            title={title}
            // A tile has room for what matters most.
            line={(sale.kind === 'order' && figure) || detail}
            chip={t`To confirm`}
            hint={t`Opens the order`}
            onPress={press(() => navigate('SaleDetail', saleDetailParams(sale)))}
          />
        )
      })}
      {others > 0 && (
        <SectionTile
          testID="waits-more"
          {...size}
          icon={Inbox}
          label={t`${i18n.number(others)} more`}
          note={t`To confirm`}
          onPress={press(() =>
            setBusinessSection(sales.at(-1)?.kind === 'order' ? 'orders' : 'bookings'),
          )}
        />
      )}
      {disputes.map(({id, orderId, description}) => (
        <SectionTile
          key={id}
          testID={`waits-${id}`}
          {...size}
          icon={Warning}
          label={t`Dispute`}
          note={description}
          onPress={press(() => navigate('Dispute', {orderId, disputeId: id}))}
        />
      ))}
      {soldOut && (
        <SectionTile
          testID="waits-soldOut"
          {...size}
          icon={Bag}
          label={counted(t`Sold out`, soldOut.count)}
          note={soldOut.label}
          onPress={press(() => setBusinessSection(soldOut.key))}
        />
      )}
    </>
  )
}
