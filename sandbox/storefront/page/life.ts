/*
 * Draws the sections that come from a shop's activity: posts, stories, a running live show and
 * reviews. Each one reads the current state of the world when the page is drawn, and returns
 * undefined when it has nothing to show, which the page treats as an empty section. Posts and
 * stories are also withheld when the seller hides from guests. Links to posts and shows go to the
 * app, while review links stay in the shop.
 */
import {html} from 'hono/html'
import {DATE_LOCALES} from '@/lib/orders/message-language'
import type {Section} from '@/lib/web-store/kinds'
import {postView} from '../../appview/posts'
import {Viewer} from '../../appview/viewer'
import {pictureOf} from '../../backend/audience'
import {averageOf, personOf} from '../../backend/commerce/views'
import {storiesOf} from '../../backend/stories-state'
import {showsOf} from '../../live/shows'
import {head, out, picture, settingsOf} from './pieces'
import type {Visit} from './visit'

/** Wants to be seen by signed-in readers only, and nobody signs in here. */
const isShy = ({world, did}: Visit) => new Viewer(world, 'backend').isHiddenFromGuests(did)

export function socialFeed(section: Section, visit: Visit) {
  if (isShy(visit)) return
  const {world, did, person} = visit
  const viewer = new Viewer(world, 'backend')
  const day = new Intl.DateTimeFormat(DATE_LOCALES[visit.language], {
    day: 'numeric',
    month: 'long',
  })
  const {text, number} = settingsOf(section)
  // Replies, posts that are gone and posts with any label for this viewer are dropped before the
  // cut, so they don't use up places in the count. Times are compared as text, which puts them in
  // order as long as they share one ISO form.
  const posts = [...world.network.posts.values()]
    .filter(post => post.did === did && !post.value.reply && !viewer.isGone(post))
    .filter(({uri, value}) => !viewer.labels(uri, did, value.labels, '').length)
    .toSorted((a, b) => (a.value.createdAt < b.value.createdAt ? 1 : -1))
    .slice(0, number('count'))
  if (!posts.length) return
  const cards = posts.map(post => {
    const {text: words, createdAt} = post.value
    const image = picture(pictureOf(postView(viewer, post).embed), 'backdrop', '400px')
    // A picture takes the place of both words and date.
    const inside = image ?? [
      html`<span class="post-words" dir="auto">${words}</span>`,
      html`<time class="post-day">${day.format(new Date(createdAt))}</time>`,
    ]
    // The words are also the label of the link, because a card with a picture shows no text and
    // its image has an empty alt.
    return out(visit.inApp(`/profile/${person.handle}/post/${post.rkey}`), 'post', inside, words)
  })
  return html`${head(text('heading'))}<div class="posts">${cards}</div>`
}

/** What the seller shows today, but for what only some may see. */
export async function stories(section: Section, visit: Visit) {
  if (isShy(visit)) return
  const {world, did} = visit
  const shelf = storiesOf(world)
  // The seller stands on both sides of this call, not a guest, so stories meant for a list have to
  // be taken out here.
  const open = shelf.of(did, did).filter(({listId}) => !listId)
  const cards = await Promise.all(
    open.map(async ({mediaKey, mediaType, thumbnailKey, text}) => {
      // A video is shown by its thumbnail. Without one there is no address, `picture` gives
      // undefined and the story is left out.
      const still = mediaType === 'video' ? thumbnailKey : mediaKey
      const image = picture(still ? await shelf.addressOf(still) : undefined, 'backdrop', '210px')
      const words = text && html`<figcaption class="told-words" dir="auto">${text}</figcaption>`
      return image && html`<figure class="told">${image}${words}</figure>`
    }),
  )
  // Stories without a picture leave undefined in the list, so its length would not tell whether
  // there is anything to show.
  if (!cards.some(Boolean)) return
  return html`${head(settingsOf(section).text('heading'))}<div class="sideways stories">${cards}</div>`
}

export function liveNow(section: Section, visit: Visit) {
  const {world, did, say} = visit
  const show = showsOf(world)
    .running()
    .find(({broadcasterDid}) => broadcasterDid === did)
  if (!show) return
  // A heading set on the section goes before the title of the show itself.
  const title = settingsOf(section).text('heading') || show.title
  return out(visit.inApp(`/live/${show.id}`), 'live', [
    html`<span class="light"></span>${say(['Live now', 'En direct', 'بث مباشر الآن'])}`,
    html`<span class="quiet" dir="auto">${title}</span>`,
  ])
}

/**
 * Each star is worth 20%, so 4.5 lights 90% of the row. The label is read out as "4.5/5" instead
 * of ten star characters.
 */
const stars = (rating: number) =>
  html`<span class="stars" role="img" aria-label="${rating}/5"><span class="lit" style="width:${rating * 20}%">★★★★★</span>★★★★★</span>`

export function socialProof(section: Section, visit: Visit) {
  const {world, products, say} = visit
  const {text, number} = settingsOf(section)
  // Serves as both filter and source of titles: reviews of products outside this visit are
  // dropped, so every card below finds a title.
  const known = new Map(products.map(({id, title}) => [id, title]))
  const all = world.market.reviews.filter(({productId}) => known.has(productId))
  if (!all.length) return
  const newest = all.toSorted((a, b) => (a.createdAt < b.createdAt ? 1 : -1))
  // The count limits the cards but not the summary. With 20 reviews and a count of 6, six cards
  // appear under an average and a total taken from all 20.
  const cards = newest.slice(0, number('count')).map(({rating, text, buyerDid, productId}) => {
    const {displayName, handle} = personOf(world, buyerDid)
    return html`<figure class="review">
      ${stars(rating)}
      <blockquote class="words" dir="auto">${text}</blockquote>
      <figcaption class="by"><strong>${displayName || handle}</strong>
        <a class="of" dir="auto" href="${visit.link('product', {id: productId})}">${known.get(productId)}</a></figcaption>
    </figure>`
  })
  const average = averageOf(all.map(({rating}) => rating))
  // Only English needs a form for one: "avis" is the same in singular and plural, and the Arabic
  // puts the number after a colon.
  const count = say([
    all.length === 1 ? '1 review' : `${all.length} reviews`,
    `${all.length} avis`,
    `عدد التقييمات: ${all.length}`,
  ])
  const sum = html`<span class="quiet">${stars(average)} ${average} · ${count}</span>`
  return html`${head(text('heading'), sum)}<div class="reviews">${cards}</div>`
}
