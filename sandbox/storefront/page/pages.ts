/*
 * Draws the parts that product and collection pages have without any help from the seller's
 * sections. Both work from the products and collections already in the visit. An unknown product
 * gives undefined, which makes the whole page missing, whereas an unknown collection falls back to
 * showing everything.
 */
import {html} from 'hono/html'
import {head, isSoldOut, out, paragraphs, photosOf, picture, priceOf, shelf, title} from './pieces'
import type {Visit} from './visit'

/** What a page shows by itself, above the sections that its seller gave it. */
export function ownPart(page: string, id: string, visit: Visit) {
  if (page === 'product') return product(id, visit)
  if (page === 'collection') return collection(id, visit)
}

function product(id: string, visit: Visit) {
  const {products, store, say} = visit
  const ware = products.find(one => one.id === id)
  if (!ware) return
  const photos = photosOf(ware)
  // A store that never set `codEnabled` counts as taking cash; an explicit false turns it off.
  // Digital goods are left out, as nothing is delivered to the door.
  const cash = store.codEnabled !== false && ware.condition !== 'digital'
  const buy = say(['Buy in the app', 'Acheter dans l’appli', 'الشراء من التطبيق'])
  // Only the photo at index 0 is loaded at once, through `!at`. A sold-out product gets a plain
  // span in place of the link, so there is nothing to click.
  return html`<section class="part product">
    <div class="sideways photos">${photos.map((photo, at) => picture(photo, 'large-photo', '(min-width: 900px) 620px, 100vw', !at))}</div>
    <div class="facts">
      ${title(ware.title)}
      ${priceOf(ware, visit)}
      ${paragraphs(ware.description ?? '')}
      ${
        isSoldOut(ware)
          ? html`<span class="button off">${say(['Sold out', 'Épuisé', 'نفد'])}</span>`
          : out(visit.inApp(`/product/${encodeURIComponent(id)}`), 'button', buy)
      }
      ${cash && html`<p class="quiet">${say(['You can pay when it arrives.', 'Vous pouvez payer à la livraison.', 'يمكنك الدفع عند الاستلام.'])}</p>`}
    </div>
  </section>`
}

function collection(id: string, visit: Visit) {
  const {collections, products, say} = visit
  const found = collections.find(one => one.id === id)
  // Filtering the products keeps the shop's order, not that of `productIds`, and ids without a
  // product in the visit simply vanish.
  const wares = found ? products.filter(ware => found.productIds.includes(ware.id)) : products
  // The empty id stands for everything. Comparing with the collection found, not with the id asked
  // for, marks this first tab as current when the id is unknown.
  const tabs = [{id: '', name: say(['Everything', 'Tout', 'الكل'])}, ...collections].map(one => {
    const isHere = one.id === (found?.id ?? '') && html`aria-current="page"`
    const href = visit.link('collection', one.id ? {id: one.id} : {})
    return html`<a class="tab" href="${href}" ${isHere} dir="auto">${one.name}</a>`
  })
  const nothing = say(['Nothing here yet', 'Rien pour le moment', 'لا شيء هنا بعد'])
  // The tabs appear once there is at least one collection, since "Everything" alone would offer no
  // choice.
  return html`<section class="part">
    ${head(found?.name ?? say(['Everything', 'Tous les produits', 'كل المنتجات']))}
    ${collections.length > 0 && html`<nav class="sideways tabs">${tabs}</nav>`}
    ${wares.length ? shelf(wares, visit) : html`<p class="quiet">${nothing}</p>`}
  </section>`
}
