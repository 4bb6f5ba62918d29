/*
 * Builds complete HTML documents for a shop's public pages. A page consists of a part of its own,
 * if it has one, followed by the sections stored for it in the theme, with a header and footer
 * around them. Sections are drawn by looking up their type in a table of functions that may be
 * asynchronous. Styles and script are put inline in the document, and the look reaches the styles
 * as declarations on the html element.
 */
import {readFileSync} from 'node:fs'
import {html, raw} from 'hono/html'
import type {Section} from '@/lib/web-store/kinds'
import {paletteToVars} from '@/lib/web-store/look/vars'
import {sectionsAt} from '../theme-shelf'
import {fontFaces} from './fonts'
import {footer, top} from './frame'
import {liveNow, socialFeed, socialProof, stories} from './life'
import {ownPart} from './pages'
import {type Drawn, picture, settingsOf} from './pieces'
import {announcement, brandStory, hero, logoBar, richText, spotlight} from './story'
import {collectionList, productTabs} from './things'
import type {Visit} from './visit'

const file = (name: string) => readFileSync(new URL(name, import.meta.url), 'utf8')
/**
 * Script and styles are read once, when the module loads, so a change to those files shows after a
 * restart. A missing one fails at load, not at the first visit.
 */
const SCRIPT = file('script.js')
const STYLE = [
  fontFaces('/shop-pages/fonts'),
  ...['base', 'frame', 'story', 'things', 'life'].map(name => file(`style/${name}.css`)),
].join('\n')

const DRAWN: Record<string, (section: Section, visit: Visit) => Drawn | Promise<Drawn>> = {
  announcement,
  editorial_hero: hero,
  collection_list: collectionList,
  product_tabs: productTabs,
  brand_story: brandStory,
  rich_text: richText,
  logo_bar: logoBar,
  creator_spotlight: spotlight,
  social_feed: socialFeed,
  stories_carousel: stories,
  live_now: liveNow,
  social_proof: socialProof,
  // The seller's own, as it stands: the page has no rights that it could misuse.
  custom_html: section => raw(settingsOf(section).text('html')),
}

/** Hidden ones and those with nothing to show keep their places: editors lead to sections by number. */
const sections = (list: Section[], visit: Visit) =>
  Promise.all(
    list.map(async (section, at) => {
      // Without hasOwn, a stored type such as "toString" would find a function inherited from
      // Object. A type outside the table draws nothing.
      const draw = Object.hasOwn(DRAWN, section.type) ? DRAWN[section.type] : undefined
      // Awaited before the test below, because a pending promise is truthy and an empty section
      // would never be marked "gone". Hidden sections skip the drawing altogether.
      const drawn = !section.hidden && (await draw?.(section, visit))
      const kind = drawn ? section.type : 'gone'
      return html`<section id="section-${at}" class="part ${kind}">${drawn}</section>`
    }),
  )

/** Values that stand in a list of declarations, and can't end their own. */
const styleOf = (vars: Record<string, string>) =>
  Object.entries(vars)
    .filter(([, value]) => !/[;{}]/.test(value))
    .map(([name, value]) => `${name}:${value}`)
    .join(';')

interface Page {
  language: string
  isRtl?: boolean
  style?: string
  title: string
  description?: string
  body: Drawn | Drawn[]
}

/**
 * The html tag escapes text put into it, such as a title with "<" in it. Styles and script go
 * through raw, since escaped quotes or ">" would break them.
 */
const documentOf = ({language, isRtl, style = '', title, description = '', body}: Page) =>
  html`<!doctype html>
<html lang="${language}" dir="${isRtl ? 'rtl' : 'ltr'}" style="${style}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="description" content="${description}">
<title>${title}</title>
<style>${raw(STYLE)}</style>
</head>
<body>${body}</body>
</html>`

/** Nothing when there is no such page. */
export async function storePage(visit: Visit, page: string, id: string) {
  const {look, language, name, store, theme} = visit
  const own = ownPart(page, id, visit)
  const stored = sectionsAt(theme, page)
  // A product page stands or falls with its product, even if the theme has sections for it. Home
  // exists without any stored sections, a collection page draws a part of its own for any id, and
  // other pages need a stored list.
  const isThere = page === 'product' ? own : own || page === 'home' || stored
  if (!isThere) return
  // Drawn side by side, yet Promise.all keeps the order of the list, so the numbers in the section
  // ids match the stored positions.
  const rest = await sections(stored ?? [], visit)
  return documentOf({
    language,
    isRtl: look.rtl,
    style: styleOf(paletteToVars(look)),
    title: name,
    description: store.storeDescription,
    body: [
      top(visit, page),
      html`<main>${own}${rest}</main>`,
      footer(visit),
      html`<script>${raw(SCRIPT)}</script>`,
    ],
  })
}

/** A page with nothing but a few words. */
export const plainPage = (language: string, title: string, words = '', sign?: string | null) =>
  documentOf({
    language,
    title,
    isRtl: language === 'ar',
    body: html`<main class="alone">${picture(sign ?? undefined, 'face', '112px', true)}<h1 class="title">${title}</h1><p class="quiet">${words}</p></main>`,
  })
