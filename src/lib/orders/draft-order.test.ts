import {expect, test} from 'vitest'
import type {CommerceProduct, ProductVariant} from '@/lib/trade/api/types'
import {draftFrom, EMPTY_DRAFT} from './draft-order'

const product = {id: 'bowl', price: 100, currency: 'MAD'} as CommerceProduct
const variant = {id: 'blue', price: 120, stock: 2} as ProductVariant

test('only what was filled in goes out', () => {
  expect(draftFrom({...EMPTY_DRAFT, product, discount: '0', notes: '  '}, false)).toEqual({
    wrong: [],
    total: 100,
    draft: {productId: 'bowl', quantity: 1},
  })
  const form = {
    ...EMPTY_DRAFT,
    product,
    variant,
    quantity: '٢',
    buyerName: ' Léa ',
    discount: '12,5',
  }
  expect(draftFrom(form, true)).toMatchObject({
    total: 227.5,
    draft: {
      productId: 'bowl',
      variantId: 'blue',
      quantity: 2,
      buyerName: 'Léa',
      discountAmount: 12.5,
    },
  })
})

test.each([
  [{}, ['product', 'quantity'], {quantity: '1.5'}],
  [{product}, ['variant'], {}],
  [{product, variant}, ['quantity'], {quantity: '3'}],
  [{product, variant}, ['buyerEmail'], {buyerEmail: 'lea@'}],
  [{product, variant}, ['discount'], {discount: '121'}],
  [{product, variant}, ['discount'], {discount: 'ten'}],
])('%o is sent back for %o', (chosen, wrong, typed) => {
  expect(draftFrom({...EMPTY_DRAFT, ...chosen, ...typed}, 'product' in chosen).wrong).toEqual(wrong)
})
