/*
 * Describes the selling side of the studio's focused views, one object per kind, each naming the
 * hook that loads its data and whether it shows as a list or a dashboard. A list kind turns one
 * record into the lines, picture, badge and accent of a row through summary, and may add row
 * actions, a form in detail or a page. Translator, colours and labels come in as the second
 * argument, so these objects can be built once, outside any component. SHOP gathers them under
 * their keys, together with the pipeline kind that has a module of its own.
 */
import {msg} from '@lingui/core/macro'
import {writtenHost} from '@/lib/links/written-host'
import type {Customer} from '@/lib/orders/api/customers'
import {complainantOf, type Dispute} from '@/lib/orders/api/disputes'
import type {Discount} from '@/lib/shop/api/discounts'
import {coverOf} from '@/lib/shop/listings/cover'
import {isolated} from '@/lib/strings/text'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {getPlaceholder} from '@/screens/studio/StudioWorkspace/duties/placeholders'
import {stockIn} from '@/state/studio/duties/low-stock'
import type {PendingReturn} from '@/state/studio/duties/returns'
import * as data from '@/state/studio/queries/focused/data'
import type {ConnectedDomain} from '@/state/studio/queries/focused/records'
import type {FocusedListData} from '@/state/studio/queries/focused/result'
import {kind} from '../config'
import {DisputeResponseForm, ReturnDecisionForm} from '../forms/hand-offs'
import {RestockForm} from '../forms/RestockForm'
import {DISPUTE_STATUSES, DOMAIN_STATUSES, statusIn} from './labels'
import {pipeline} from './pipeline'

/**
 * A descriptor, not yet a translation: it becomes words through _ as a row is written, in the
 * language of that moment. Disputes and returns both fall back to it when the buyer has no name.
 */
const CUSTOMER = msg`Customer`

const lowStock = kind<FocusedListData<CommerceProduct>, CommerceProduct>({
  useData: data.useLowStockData,
  layout: 'list',
  empty: msg`Nothing is running low`,
  page: 'Inventory',
  summary(product, {_, colors}) {
    const {title, price, currency} = product
    // No known count is treated as 0, and both choices below test this same number. A product with
    // 3 reads "3 left" in the warning colour, one with 0 or no count "Out of stock" in the danger
    // colour.
    const left = stockIn(product) ?? 0
    return {
      line1: title,
      line2: left ? _(msg`${left} left`) : _(msg`Out of stock`),
      thumbnail: coverOf(product) || getPlaceholder(title),
      rightText: `${price} ${currency}`,
      leftAccent: left ? colors.warning : colors.danger,
    }
  },
  // A product in several forms is filled where each of them is counted.
  actions: ({id, variantCount}, {_}) =>
    variantCount
      ? [
          {
            label: _(msg`See the stock`),
            run: navigation => navigation.navigate('InventoryLevels', {productId: id}),
          },
        ]
      : [],
  // Tests the same variantCount as actions does, so a product gets either the link to its stock or
  // this form. With a variantCount of 4 this gives false and no form is drawn; with 0 or none the
  // form opens on the current stock.
  detail: (product, close) =>
    !product.variantCount && (
      <RestockForm
        productId={product.id}
        productName={product.title}
        currentStock={stockIn(product) ?? 0}
        onClose={close}
      />
    ),
})

const disputes = kind<FocusedListData<Dispute>, Dispute>({
  useData: data.useOpenDisputesData,
  layout: 'list',
  empty: msg`No open disputes`,
  // What is not named here goes to complainantOf as buyer, so a field that is pulled out by name
  // no longer reaches it. For line2 the translated reason comes first, then the raw reason, then
  // the description: a reason without a label still shows as it came.
  summary({reason = '', description, status, createdAt, ...buyer}, {_, ...words}) {
    const name = complainantOf(buyer) || _(CUSTOMER)
    return {
      line1: name,
      thumbnail: buyer.buyerAvatar || getPlaceholder(name),
      line2: words.disputeReasons[reason] || reason || description || _(msg`Dispute opened`),
      line3: words.ageOf(createdAt),
      badge: statusIn(DISPUTE_STATUSES, status, _),
      leftAccent: status === 'escalated' ? words.colors.danger : words.colors.warning,
    }
  },
  // The form needs both ids, so a dispute without an orderId opens nothing.
  detail: ({id, orderId}, close) =>
    !!orderId && <DisputeResponseForm disputeId={id} orderId={orderId} onClose={close} />,
})

const returns = kind<FocusedListData<PendingReturn>, PendingReturn>({
  useData: data.usePendingReturnsData,
  layout: 'list',
  empty: msg`No pending returns`,
  page: 'ReturnsManagement',
  summary({buyerName, buyerAvatar, orderNumber = '', ...asked}, {_, ...words}) {
    const name = buyerName || _(CUSTOMER)
    // The buyer's own words win over the label of the chosen category. When neither gives text,
    // line2 names the order instead: an orderNumber of 1042 reads "Order #1042".
    const reason = asked.reason || words.returnReasons[asked.reasonCategory ?? '']
    return {
      line1: name,
      thumbnail: buyerAvatar || getPlaceholder(name),
      line2: reason || _(msg`Order #${orderNumber}`),
      line3: words.ageOf(asked.createdAt),
      badge: _(msg({message: 'Return', context: 'Something that is given back'})),
      leftAccent: words.colors.danger,
    }
  },
  detail: (_, close) => <ReturnDecisionForm onClose={close} />,
})

const discounts = kind<FocusedListData<Discount>, Discount>({
  useData: data.useDiscountPerfData,
  layout: 'list',
  empty: msg`You have no discount codes yet.`,
  page: 'Discounts',
  // The words' discount is renamed to wordsOf, as it is a function that is applied to the record
  // of the same name.
  summary(discount, {discount: wordsOf}) {
    const {standing, worth, details} = wordsOf(discount)
    return {line1: discount.code, line2: worth, line3: details, badge: standing.label}
  },
  // The unused record takes the name _, so the translator has to be renamed: two parameters of an
  // arrow function can't share a name.
  actions: (_, {_: translate}) => [
    {
      label: translate(msg`Opens your discount codes`),
      run: navigation => navigation.navigate('Discounts'),
    },
  ],
})

const customers = kind<FocusedListData<Customer>, Customer>({
  useData: data.useCustomerData,
  layout: 'list',
  empty: msg`Nobody has bought anything yet.`,
  page: 'Customers',
  summary(customer, {_, customerName, segments}) {
    // These defaults step in for undefined but not for null. A customer without totals reads "0
    // USD spent".
    const {avatar, segment = '', total_spent = 0, currency = 'USD'} = customer
    // Amount and currency are joined first, so that the translated sentence has one placeholder
    // and can't part them.
    const spent = isolated(`${total_spent} ${currency}`)
    const name = customerName(customer)
    return {
      line1: name,
      thumbnail: avatar || getPlaceholder(name),
      line2: _(msg`${spent} spent`),
      badge: segments[segment] ?? segment,
    }
  },
  actions: ({id: customerId}, {_}) => [
    {
      label: _(msg`Shows what they bought, and how to reach them`),
      run: navigation => navigation.navigate('CustomerDetail', {customerId}),
    },
  ],
})

const domain = kind<FocusedListData<ConnectedDomain>, ConnectedDomain>({
  useData: data.useDomainData,
  layout: 'list',
  empty: msg`Your shop has no web address of its own yet.`,
  page: 'StorefrontDomains',
  // A missing domain skips writtenHost and leaves the line without text. The accent is for a
  // failed domain alone; with every other status the row has none.
  summary: ({domain, status}, {_, colors}) => ({
    line1: domain && writtenHost(domain),
    badge: statusIn(DOMAIN_STATUSES, status, _),
    leftAccent: status === 'failed' ? colors.danger : undefined,
  }),
  actions: (_, {_: translate}) => [
    {
      label: translate(msg`Opens your web addresses`),
      run: navigation => navigation.navigate('StorefrontDomains'),
    },
  ],
})

/** What has to do with selling. */
export const SHOP = {
  'low-stock': lowStock,
  disputes,
  returns,
  pipeline,
  discounts,
  customers,
  domain,
  'cart-abandonment': kind({
    useData: data.useCartAbandonmentData,
    layout: 'dashboard',
    page: 'Analytics',
  }),
  payout: kind({useData: data.usePayoutData, layout: 'dashboard', page: 'PayoutHistory'}),
  'store-health': kind({useData: data.useStoreHealthData, layout: 'dashboard'}),
  'live-shopping': kind({useData: data.useLiveShoppingData, layout: 'dashboard'}),
  attribution: kind({
    useData: data.useAttributionData,
    layout: 'dashboard',
    page: 'ContentAttribution',
  }),
  affiliates: kind({
    useData: data.useAffiliatesData,
    layout: 'dashboard',
    page: 'AffiliateApplications',
  }),
  setup: kind({useData: data.useSetupData, layout: 'dashboard', page: 'StoreSettings'}),
}
