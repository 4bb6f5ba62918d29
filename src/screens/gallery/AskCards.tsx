import {View} from 'react-native'
import {renderVornCards} from '@/components/assistant/cards/render'
import {useCardConfirm} from '@/components/assistant/thread/useCardConfirm'
import type {AnswerCard} from '@/lib/assistant/cards/card'

const STEPS = ['A code for first orders', 'A line about it in your shop']
const OPTIONS = [{label: 'Photos', description: 'Two or three are enough'}, {label: 'Prices'}]

/** One of each that the sandbox's "forms" does not bring, and the states that come with a card. */
const CARDS: AnswerCard[] = [
  {type: 'action-success', icon: '✓', title: 'Milk jug', message: 'It is in your shop.'},
  {
    type: 'product-list',
    currency: 'MAD',
    products: [
      {id: 'honest-bowl', title: 'An honest bowl', price: 240, stock: 5, sales: 12},
      {title: 'A jug for the slow hours of the morning, in blue', price: 'from 90', stock: 6},
      {title: 'Sugar', price: 3, currency: 'EUR'},
    ],
  },
  {type: 'vorn-question', question: 'What shall we do first?', options: OPTIONS},
  {type: 'vorn-question', question: 'And then?', options: OPTIONS, answered: 'Prices'},
  {type: 'vorn-question', question: 'And last year?', options: OPTIONS, stale: true},
  {type: 'storefront-preview', title: 'Before', url: 'https://mirvak.test/shop', superseded: true},
  {
    type: 'vorn-proposal',
    title: 'A lower price',
    mutation: 'createDiscount',
    summary: 'Nobody has looked at it for two weeks.',
    diff: [
      {label: 'Price', before: '240 MAD', after: '200 MAD'},
      {label: 'A code for those who come back', after: '5 %'},
    ],
  },
  {
    type: 'playbook-applied',
    title: 'Welcome',
    steps: STEPS.map((label, at) => ({label, done: !at})),
  },
]

export function AskCards() {
  const confirm = useCardConfirm()
  return <View>{renderVornCards(CARDS, confirm)}</View>
}
