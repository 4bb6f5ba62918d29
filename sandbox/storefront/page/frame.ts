/*
 * Draws the header and footer that surround a shop page. Both get their links from one helper, so
 * they offer the same pages, and both read names, look and store details from the visit.
 */
import {html} from 'hono/html'
import {socialLinks, webAddress} from './links'
import {out} from './pieces'
import type {Visit} from './visit'

/**
 * The keys serve twice: they find the page in the theme and build its link.
 */
const PAGES = {
  about: ['About', 'À propos', 'من نحن'],
  blog: ['Journal', 'Journal', 'المدونة'],
  contact: ['Contact', 'Contact', 'اتصل بنا'],
} as const

/** The shop's pages that have something to show. */
function ways({theme, link, say}: Visit, kind: string, page?: string) {
  // The product list is linked whatever the theme holds. The others need at least one section that
  // isn't hidden, so an empty page gets no link.
  const all: [key: string, name: string][] = [
    ['collection', say(['Shop', 'Boutique', 'المنتجات'])],
    ...Object.entries(PAGES)
      .filter(([key]) => theme.pages[key]?.some(({hidden}) => !hidden))
      .map(([key, name]): [string, string] => [key, say(name)]),
  ]
  return all.map(([key, name]) => {
    // A false value prints nothing. The footer passes no page, so none of its links is marked as
    // current.
    const isHere = key === page && html`aria-current="page"`
    return html`<a class="${kind}" href="${link(key)}" ${isHere}>${name}</a>`
  })
}

export function top(visit: Visit, page: string) {
  const {look, name, link} = visit
  // A logo that isn't a web address gives undefined, and the shop's name stands in its place.
  const logo = webAddress(look.logoImage)
  const sign = logo ? html`<img class="logo" src="${logo}" alt="${name}">` : name
  return html`<header class="top ${look.stickyHeader && 'sticky'}">
    <a class="sign" href="${link()}" dir="auto">${sign}</a>
    <nav class="ways">${ways(visit, 'way', page)}</nav>
  </header>`
}

export function footer(visit: Visit) {
  const {address, city, storeDescription} = visit.store
  return html`<footer class="end">
    <div><p class="end-name" dir="auto">${visit.name}</p><p dir="auto">${storeDescription}</p></div>
    <nav>${ways(visit, 'end-link')}</nav>
    <div><p dir="auto">${address || city}</p>${socialLinks(visit.look).map(({name, href}) => out(href, 'end-link', name))}</div>
  </footer>`
}
