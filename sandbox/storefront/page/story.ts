/*
 * Draws those sections of a shop page that are mostly words and single pictures. Each function
 * takes a stored section, reads its settings through the readers that settingsOf returns, and
 * hands back a piece of HTML; hero and spotlight also need the visit, for the shop's name, its
 * person and its links. The html tag escapes plain strings put into it, while pieces already made
 * with it go in as they are. Where nothing would be left to show, announcement and logoBar return
 * undefined instead of an empty frame.
 */
import {html} from 'hono/html'
import type {Section} from '@/lib/web-store/kinds'
import {webAddress} from './links'
import {head, out, paragraphs, picture, settingsOf, title} from './pieces'
import type {Visit} from './visit'

/** A colour that a style can name; anything else could end the style. */
const COLOUR = /^(#[0-9a-f]{3,8}|[a-z]+|(rgb|hsl|oklch)a?\([\d\s.,%/]+\))$/i

export function announcement(section: Section) {
  const {text, link} = settingsOf(section)
  const words = [text('heading'), text('text')].filter(Boolean).join(' · ')
  if (!words) return
  // A ground that fails the pattern, such as red;}, is left out together with the class, and the
  // notice is drawn untinted.
  const ground = text('background_color')
  const isTinted = COLOUR.test(ground)
  const href = link('link')
  return html`<p class="news ${isTinted && 'tinted'}" ${isTinted && html`style="--ground:${ground}"`} dir="auto">${
    href ? out(href, '', words) : words
  }</p>`
}

export function hero(section: Section, visit: Visit) {
  const {text, choice, link} = settingsOf(section)
  const label = text('button_label')
  // A label without a usable link still gets its button, which then leads to the shop's collection
  // page; without a label there is no button.
  const href = link('button_link')
  const line = text('subheading')
  return html`<div class="hero ${choice('height')}">
    ${picture(link('image'), 'scene', '100vw', true)}
    <div class="said ${choice('position')} ${choice('animation')}">
      <h1 class="display coming" dir="auto">${text('heading') || visit.name}</h1>
      ${line && html`<p class="line coming" dir="auto">${line}</p>`}
      ${
        label &&
        (href
          ? out(href, 'button coming', label)
          : html`<a class="button coming" href="${visit.link('collection')}">${label}</a>`)
      }
    </div>
  </div>`
}

export function brandStory(section: Section) {
  const {text, choice, link} = settingsOf(section)
  const image = link('image')
  // The chosen layout counts when there is a picture; without one the class is stacked, whatever
  // the settings say.
  return html`<div class="story ${image ? choice('layout') : 'stacked'}">
    ${picture(image, 'still', '(min-width: 900px) 560px, 92vw')}
    <div class="tale">${title(text('heading'))}${paragraphs(text('text'))}</div>
  </div>`
}

export function richText(section: Section) {
  const {text, choice} = settingsOf(section)
  return html`<div class="text ${choice('alignment')}">${title(text('heading'))}${paragraphs(text('text'))}</div>
    <hr class="rule ${choice('divider')}">`
}

export function logoBar(section: Section) {
  // An empty list adds nothing in flatMap, so a block that yields no picture disappears; a mark
  // without a usable link stays, just unlinked.
  const marks = section.blocks.flatMap(({image, link}) => {
    const mark = picture(webAddress(image), 'mark', '160px')
    const href = webAddress(link)
    return mark ? (href ? out(href, '', mark) : mark) : []
  })
  if (!marks.length) return
  return html`${head(settingsOf(section).text('heading'))}<div class="marks">${marks}</div>`
}

export function spotlight(section: Section, visit: Visit) {
  const {text, link} = settingsOf(section)
  const {handle, displayName, avatar} = visit.person
  return html`<div class="person">
    ${picture(link('image') ?? avatar, 'face', '112px')}
    ${title(text('heading') || displayName || handle)}
    <div class="line">${paragraphs(text('text'))}</div>
    ${out(visit.inApp(`/profile/${handle}`), 'more', `@${handle}`)}
  </div>`
}
