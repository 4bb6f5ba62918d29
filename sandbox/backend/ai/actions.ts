import {type Context, Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {BackendError} from '../../http/errors'
import {Fields, isRecord} from '../../http/fields'
import type {World} from '../../world/world'
import {discounts} from '../commerce/discounts'
import {inventory} from '../commerce/inventory'
import {orders} from '../commerce/orders'
import {products} from '../commerce/products'
import {missing, refused} from '../commerce/requests'
import {asTheUser} from './inner'
import {type Change, newRecordId, recordsOf} from './records'

type Done = {message: string; change?: Pick<Change, 'title' | 'diff' | 'undo'>}
type Action = (c: Context<Signed>, args: Fields) => Promise<Done>

/** What the assistant does for sellers, each time on a press of theirs. It writes down what it changed. */
export function actions(world: World) {
  const {market} = world
  const records = recordsOf(world)
  const sell = asTheUser(world, products)
  const count = asTheUser(world, inventory)
  const reduce = asTheUser(world, discounts)
  const serve = asTheUser(world, orders)

  const discount = async (c: Context<Signed>, code: string, percent: number): Promise<Done> => {
    const wanted = {code, discountType: 'percentage', discountValue: percent}
    const {id} = await reduce(c, 'POST', '/', wanted)
    return {
      message: `${code} takes ${percent} % off.`,
      change: {
        title: `A new code: ${code}`,
        diff: [{label: code, after: `${percent} %`}],
        undo: () => market.discounts.remove(String(id)),
      },
    }
  }

  const known: Record<string, Action> = {
    async createProduct(c, args) {
      const images = args.texts('images')
      const price = args.number('price')
      const status = images.length && price ? 'active' : 'draft'
      const {id, title} = await sell(c, 'POST', '/', {...args.all, images, price, status})
      return {
        message: status === 'active' ? `“${title}” is on sale.` : `“${title}” waits as a draft.`,
        change: {
          title: `A new thing: ${title}`,
          diff: [{label: 'Price', after: `${price} ${args.textOr('currency', 'MAD')}`}],
          undo: () => market.products.delete(String(id)),
        },
      }
    },

    async adjustStock(c, args) {
      const productId = args.text('product_id')
      const quantityDelta = args.number('quantity')
      const product = market.products.get(productId)
      const before = product?.stock ?? 0
      await count(c, 'POST', '/adjust', {productId, quantityDelta, reason: 'assistant'})
      const after = before + quantityDelta
      return {
        message: `There are ${after} now.`,
        change: {
          title: `The stock of ${product?.title}`,
          diff: [{label: 'Stock', before: String(before), after: String(after)}],
          undo: () => {
            if (product) product.stock = (product.stock ?? 0) - quantityDelta
          },
        },
      }
    },

    createDiscount: (c, args) => discount(c, args.text('code'), args.number('percent')),

    async applyPlaybook(c, args) {
      if (args.textOr('playbook', 'welcome') !== 'welcome') throw missing('Playbook')
      return discount(c, 'WELCOME', 10)
    },

    async confirmOrder(c, args) {
      const path = `/${encodeURIComponent(args.text('orderId'))}/status`
      await serve(c, 'PATCH', path, {status: 'confirmed'})
      return {message: 'The order is confirmed.'}
    },

    async undoAction(c, args) {
      const change = records.changes.find(({id}) => id === args.text('ledgerId'))
      if (change?.owner !== c.get('did')) throw missing('Change')
      if (!change.undo) throw refused('This can’t be undone')
      change.undo()
      Object.assign(change, {status: 'undone', undo: undefined})
      return {message: 'It is as it was.'}
    },
  }

  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.post('/', async c => {
    const body = await jsonBody(c)
    const name = body.text('action')
    const args = new Fields(isRecord(body.all.args) ? body.all.args : {}, refused)
    try {
      const action = Object.hasOwn(known, name) ? known[name] : undefined
      if (!action) throw missing(`Action "${name}"`)
      const {message, change} = await action(c, args)
      if (change) {
        const about = {id: newRecordId('change'), owner: c.get('did'), status: 'done'}
        records.changes.unshift({...about, createdAt: new Date().toISOString(), ...change})
      }
      return ok(c, {success: true, message})
    } catch (error) {
      if (!(error instanceof BackendError)) throw error
      const {message, code} = error
      return ok(c, {success: false, error: {message, code}})
    }
  })
  return app
}
