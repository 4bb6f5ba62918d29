import {randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import type {ProductVariant} from '@/lib/trade/api/types'
import {jsonBody, ok, type Signed} from '../../http/backend'
import {isRecord} from '../../http/fields'
import type {World} from '../../world/world'
import {ownProduct, readable} from './product-of'
import {refused} from './requests'

/** The forms in which a product can be had. */
export function variants(world: World) {
  const app = new Hono<Signed>()

  app.get('/:id/variants', c => {
    const product = readable(world, c)
    const isMine = product.sellerDid === c.get('did')
    return ok(
      c,
      product.variants.filter(({isActive}) => isActive || isMine),
    )
  })

  app.put('/:id/variants', async c => {
    const product = ownProduct(world, c)
    const rows = (await jsonBody(c)).list('variants')
    const known = new Set(product.variants.map(({id}) => id))
    product.variants = rows.map(row => variantOf(row, known))
    return ok(c, product.variants)
  })

  app.delete('/:id/variants', c => {
    ownProduct(world, c).variants = []
    return ok(c)
  })

  return app
}

/** A row without an id that was given out here is a new variant. */
function variantOf(row: unknown, known: Set<string>): ProductVariant {
  const {id, label, price, stock, sku, isActive, optionValues} = isRecord(row) ? row : {}
  const values = Array.isArray(optionValues) ? optionValues : []
  const isWhole = values.every(
    one =>
      isRecord(one) && [one.optionName, one.value].every(text => text && typeof text === 'string'),
  )
  if (!values.length || !isWhole) throw refused('A variant needs a value for each option')
  for (const [name, value] of Object.entries({price, stock})) {
    if (value !== undefined && value !== null && !Number.isFinite(value)) {
      throw refused(`"${name}" must be a number`)
    }
  }
  return {
    id: typeof id === 'string' && known.has(id) ? id : `variant-${randomUUID()}`,
    label: typeof label === 'string' && label ? label : values.map(({value}) => value).join(' · '),
    price: price as number | undefined,
    stock: stock as number | undefined,
    sku: sku as string | undefined,
    isActive: isActive !== false,
    optionValues: values,
  }
}
