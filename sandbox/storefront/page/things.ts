/*
 * Draws the sections that show goods: cards for the collections, and shelves of products under
 * tabs. Both find a collection's products through inCollection, which searches the visit's
 * products, so goods that are not on show appear in neither. The tabs carry roles by which the
 * script in the page finds them and switches panels; the markup alone already shows the first.
 */
import {html} from 'hono/html'
import type {Section} from '@/lib/web-store/kinds'
import {head, photosOf, picture, settingsOf, shelf} from './pieces'
import type {Visit} from './visit'

const seeAll = ({link, say}: Visit) =>
  html`<a class="more" href="${link('collection')}">${say(['See all', 'Tout voir', 'عرض الكل'])}</a>`

const inCollection = ({collections, products}: Visit, id: unknown) => {
  // An id that no collection has gives an empty list. The result keeps the order of the shop's
  // products, not that of productIds.
  const ids = collections.find(one => one.id === id)?.productIds ?? []
  return products.filter(product => ids.includes(product.id))
}

export function collectionList(section: Section, visit: Visit) {
  const {text, choice, number} = settingsOf(section)
  const cards = visit.collections.map(({id, name, coverImage}) => {
    const wares = inCollection(visit, id)
    // Without a cover of its own a collection borrows the first photo found among its products.
    const cover = coverImage ?? wares.flatMap(photosOf)[0]
    return html`<a class="collection" href="${visit.link('collection', {id})}">
      ${picture(cover, 'cover', '(min-width: 900px) 560px, 92vw')}
      <span class="under"><span dir="auto">${name}</span><span class="count">${wares.length}</span></span>
    </a>`
  })
  if (!cards.length) return
  const layout = choice('layout') === 'carousel' ? 'sideways' : 'collections'
  return html`${head(text('heading'))}
    <div class="${layout} ${choice('image_shape')}" style="--columns:${number('columns')}">${cards}</div>`
}

/** One shelf for each tab; without tabs, what is new. */
export function productTabs(section: Section, visit: Visit) {
  const {text, choice, number} = settingsOf(section)
  const most = number('count')
  const layout = choice('layout')
  // A tab needs both products and a name, so a block whose collection is gone or empty leaves
  // none. Its own label comes before the collection's name.
  const tabs = section.blocks.flatMap(({label, collection}) => {
    const wares = inCollection(visit, collection)
    const name = String(label || visit.collections.find(({id}) => id === collection)?.name || '')
    return wares.length && name ? {name, wares} : []
  })
  const title = head(text('heading'), seeAll(visit))
  if (!visit.products.length) return
  if (!tabs.length) return html`${title}${shelf(visit.products.slice(0, most), visit, layout)}`
  // Buttons and panels come from the same list in the same order, since the script pairs them by
  // position. The first tab alone has tabindex 0; the arrow keys reach the others.
  return html`${title}
    <div class="sideways tabs" role="tablist">${tabs.map(
      ({name}, at) =>
        html`<button class="tab" role="tab" aria-selected="${String(!at)}" tabindex="${at ? -1 : 0}" dir="auto">${name}</button>`,
    )}</div>
    ${tabs.map(
      ({wares}, at) =>
        html`<div role="tabpanel" ${at > 0 && html`hidden`}>${shelf(wares.slice(0, most), visit, layout)}</div>`,
    )}`
}
