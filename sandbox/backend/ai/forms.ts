import {nextStepOf} from '@/lib/orders/next-step'
import {themesOf} from '../../storefront/theme-shelf'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import type {Card} from './cards'

/** A web store that is ready to go online, else the page of the shop. */
function previewOf(world: World, did: string) {
  const theme = themesOf(world)
    .of(did)
    .find(({isActive}) => !isActive)
  if (!theme) return {url: 'https://mirvak.test/shop'}
  const page = `${world.addresses.backend}/shop-pages/${world.accounts.get(did)?.handle}`
  return {themeId: theme.id, url: `${page}?preview_token=${theme.previewToken}`}
}

/** One of each card that a seller fills in, about things of their own. */
export function sellerCards(world: World, did: string): Card[] {
  const {market} = world
  const mine = [...market.products.values()].filter(({sellerDid}) => sellerDid === did)
  const [product] = mine
  const waiting = (one: Order) => one.sellerDid === did && nextStepOf(one) === 'confirmed'
  const order = market.orders.find(waiting)
  const store = market.storeOf(did)
  const draft = {title: 'Milk jug', description: 'Pours without a drop.', price: 180}
  const listing = {...draft, currency: 'MAD', stock: 1, images: product?.images.slice(0, 1) ?? []}
  return [
    {type: 'product-form', interactive: true, ...listing},
    ...(order
      ? [
          {
            type: 'order-detail-actions',
            orderId: order.id,
            orderNumber: order.orderNumber,
            status: order.status,
            total: order.total,
            currency: order.currency,
            actions: [{action: 'confirmOrder', label: 'Confirm'}],
          },
        ]
      : []),
    {type: 'discount-form', code: 'TEA10', percent: 10},
    ...(product
      ? [{type: 'stock-adjust', product_id: product.id, title: product.title, stock: product.stock}]
      : []),
    {
      type: 'interactive-confirm',
      icon: '🏺',
      title: 'Start the welcome discount?',
      message: 'New customers get 10 % off their first order.',
      mutation: 'applyPlaybook',
    },
    {
      type: 'vorn-proposal',
      title: 'A code for Fridays',
      mutation: 'createDiscount',
      summary: 'Fridays are quiet. A small code could change that.',
      diff: [{label: 'FRIDAY', after: '5 %'}],
      args: {code: 'FRIDAY', percent: 5},
    },
    {
      type: 'storefront-preview',
      title: store?.storeName ?? 'Your shop',
      image: product?.images[0],
      ...previewOf(world, did),
    },
    {
      type: 'vorn-question',
      question: 'What shall we do first?',
      options: [{label: 'Photos', description: 'Two or three are enough'}, {label: 'Prices'}],
    },
    {
      type: 'playbook-suggest',
      playbook: 'welcome',
      title: 'Welcome new customers',
      steps: ['A code for first orders', 'A line about it in your shop'],
    },
    {
      type: 'playbook-applied',
      title: 'Open on Saturdays',
      steps: [
        {label: 'Hours', done: true},
        {label: 'A post about it', done: false},
      ],
    },
    {type: 'product-draft', ...listing},
    {
      type: 'product-list',
      products: mine.slice(0, 3).map(({id, title, price, currency, stock, images}) => {
        return {id, title, price, currency, stock, images}
      }),
    },
  ]
}
