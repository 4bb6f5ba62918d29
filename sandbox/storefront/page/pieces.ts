/*
 * Holds the small parts from which the sections and pages of a shop are put together: reading
 * settings, pictures, headings, links and product cards. Settings are read through the schema of
 * the section's kind, so odd stored values turn into usable ones before anything is drawn. Helpers
 * with nothing to show return an empty value, which callers can place in a template without a
 * check.
 */
import {html} from 'hono/html'
import {kindOfSection, type Section} from '@/lib/web-store/kinds'
import {readSetting} from '@/lib/web-store/look/schema'
import {webAddress} from './links'
import type {Visit, Ware} from './visit'

/**
 * False, undefined and empty text all mean nothing to show. The html tag prints nothing for them,
 * which is what lets `condition && html` work throughout.
 */
export type Drawn = ReturnType<typeof html> | string | false | undefined

/** The settings of a section; what is missing or odd is as in a new one. */
export function settingsOf({type, settings}: Section) {
  const fieldOf = (key: string) =>
    kindOfSection(type)?.schema.settings.find(field => field.key === key)
  return {
    text(key: string) {
      const value = readSetting(settings, key)
      return typeof value === 'string' ? value.trim() : ''
    },
    choice(key: string) {
      const {options, first} = fieldOf(key) ?? {}
      const value = readSetting(settings, key)
      // A stored value that is no longer among the options gives way to the field's first value.
      return String(Array.isArray(options) && options.includes(value) ? value : first)
    },
    number(key: string) {
      const {min = 0, max = 0, first} = fieldOf(key) ?? {}
      const value = Number(readSetting(settings, key) ?? first)
      // Keeps the number within the field's range. With min 2 and max 12, 20 becomes 12, while
      // "abc" turns into NaN and then 2. A key without a field has both limits at 0 and gives 0.
      return Math.min(max, Math.max(min, value || min))
    },
    link: (key: string) => webAddress(readSetting(settings, key)),
  }
}

/** `sizes` says how wide its place is. Only what one sees first is loaded at once. */
export function picture(address: string | undefined, kind: string, sizes: string, isFirst = false) {
  if (!address) return
  // An address that doesn't end in /full.jpg stays as it is, which is how the next lines tell that
  // there is no smaller file.
  const medium = address.replace(/\/full\.jpg$/, '/medium.jpg')
  const loading = isFirst ? 'eager' : 'lazy'
  // The widths let a browser choose together with `sizes`: a 400px place on a double-density
  // screen needs 800 pixels and can take the medium file.
  const both = medium === address ? undefined : `${medium} 800w, ${address} 1600w`
  return html`<img class="${kind}" src="${address}" srcset="${both ?? address}" sizes="${sizes}" loading="${loading}" alt="">`
}

export const title = (text: string, kind = 'title') =>
  text && html`<h2 class="${kind}" dir="auto">${text}</h2>`

/** What a section is called, and what stands at the other end of the line. */
export const head = (text: string, beside?: Drawn) =>
  (text || beside) && html`<header class="head">${title(text) || html`<i></i>`}${beside}</header>`

/**
 * Blank lines part the paragraphs; a single line break stays inside its paragraph.
 */
export const paragraphs = (text: string) =>
  text
    .split(/\n\s*\n/)
    .filter(Boolean)
    .map(part => html`<p dir="auto">${part.trim()}</p>`)

/** Leads away from the shop. */
export const out = (href: string, kind: string, words: Drawn | Drawn[], label = '') =>
  html`<a class="${kind}" href="${href}" target="_blank" rel="noopener" ${label && html`aria-label="${label}"`}>${words}</a>`

/**
 * The ending may be followed by a query, so "clip.mp4?x=1" is a film, while "clip.mp4.jpg" still
 * counts as a photo.
 */
const FILM = /\.(mp4|mov|webm|m3u8)(\?|$)/i
export const photosOf = ({images}: Ware) => images.filter(image => !FILM.test(image))

/**
 * Stock that isn't given doesn't count as sold out; it has to be exactly 0.
 */
export const isSoldOut = ({status, stock}: Ware) => status === 'sold_out' || stock === 0

export function priceOf({price, compareAtPrice, currency}: Ware, {money}: Visit) {
  // Holds the old price only when it is higher: 100 against a price of 80 is struck through, while
  // 80 against 80 gives false and shows one price.
  const before = compareAtPrice && compareAtPrice > price && compareAtPrice
  return html`<span class="price"><span class="${before ? 'less' : ''}">${money(price, currency)}</span>${
    before && html`<s class="before">${money(before, currency)}</s>`
  }</span>`
}

function wareCard(ware: Ware, visit: Visit) {
  // Either may be undefined, and `picture` then draws nothing, so a product without photos still
  // gets its card.
  const [first, second] = photosOf(ware)
  const sizes = '(min-width: 900px) 280px, 46vw'
  return html`<a class="ware" href="${visit.link('product', {id: ware.id})}">
    <span class="photo">
      ${picture(first, 'view', sizes)}
      ${picture(second, 'view other', sizes)}
      ${isSoldOut(ware) && html`<span class="flag">${visit.say(['Sold out', 'Épuisé', 'نفد'])}</span>`}
    </span>
    <span class="name" dir="auto">${ware.title}</span>
    ${priceOf(ware, visit)}
  </a>`
}

/**
 * Any layout other than "carousel" becomes a grid.
 */
export const shelf = (wares: Ware[], visit: Visit, layout = 'grid') =>
  html`<div class="${layout === 'carousel' ? 'sideways' : 'shelf'}">${wares.map(ware => wareCard(ware, visit))}</div>`
