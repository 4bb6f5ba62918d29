import {Hono} from 'hono'
import type {Signed} from '../../http/backend'
import type {World} from '../../world/world'
import {bookings} from '../bookings/bookings'
import {holds} from '../bookings/holds'
import {storeClosures, storeHours} from '../bookings/hours'
import {quoteRequests} from '../bookings/quotes'
import {resources} from '../bookings/resources'
import {services} from '../bookings/services'
import {staff} from '../bookings/staff'
import {
  affiliatePerformance,
  cartAbandonment,
  liveShoppingRecap,
  payoutSummary,
} from '../reports/shop'
import {onboarding} from '../studio/onboarding'
import {playbooks} from '../studio/playbooks'
import {team} from '../team'
import {addresses} from './addresses'
import {affiliates} from './affiliates'
import {analytics} from './analytics'
import {basket} from './basket'
import {checkout} from './checkout'
import {collections} from './collections'
import {customers} from './customers'
import {discounts} from './discounts'
import {disputes} from './disputes'
import {draftOrders} from './draft-orders'
import {emailVerification} from './email-verification'
import {inventory} from './inventory'
import {labelSuggestions} from './labels'
import {liveShopping} from './live-shopping'
import {moneySummary} from './money-summary'
import {orders} from './orders'
import {paymentLinks, paymentMethods} from './payments'
import {payouts} from './payouts'
import {products} from './products'
import {returns} from './returns'
import {reviews} from './reviews'
import {kyc, pay, salesSummary, storeHealth, stripe, subscription} from './seller'
import {shipping} from './shipping'
import {categories, cities, stalls} from './stalls'
import {store} from './store'
import {subscriptions} from './subscriptions'
import {tags} from './tags'

/** The marketplace, by path family. */
const FAMILIES = {
  addresses,
  affiliate: affiliates,
  'affiliates/performance': affiliatePerformance,
  analytics,
  'analytics/cart-abandonment': cartAbandonment,
  basket,
  bookings,
  categories,
  checkout,
  cities,
  collections,
  customers,
  discounts,
  disputes,
  'draft-orders': draftOrders,
  'email-verification': emailVerification,
  holds,
  inventory,
  kyc,
  labels: labelSuggestions,
  'live-shopping': liveShopping,
  'live-shopping/recap': liveShoppingRecap,
  'money-summary': moneySummary,
  onboarding,
  orders,
  pay,
  'payment-links': paymentLinks,
  'payment-methods': paymentMethods,
  payouts,
  'payouts/summary': payoutSummary,
  playbooks,
  'product-tags': tags,
  products,
  'quote-requests': quoteRequests,
  resources,
  returns,
  reviews,
  'sales-summary': salesSummary,
  services,
  shipping,
  staff,
  stalls,
  store,
  'store-closures': storeClosures,
  'store-health': storeHealth,
  'store-hours': storeHours,
  stripe,
  subscription,
  subscriptions,
  team,
}

export function commerce(world: World) {
  const app = new Hono<Signed>()
  for (const [name, routes] of Object.entries(FAMILIES)) app.route(`/${name}`, routes(world))
  return app
}
