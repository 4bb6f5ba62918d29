/*
 * Drafts a home page from what a shop already has: its store details, profile, products and
 * collections. The facts are gathered once, then each requested kind starts as a new section and
 * gets the settings that its entry in `FILLED` derives from them. Fixed phrases go through `say`,
 * which the caller supplies, so this code never needs to know the language.
 */
import {kindOfSection, newSection, type Section} from '@/lib/web-store/kinds'
import {personOf} from '../backend/commerce/views'
import type {Said} from '../backend/studio/templates'
import {uploadAddress} from '../world/market/seed'
import type {World} from '../world/world'

/**
 * Partial, because a filler names just the settings it has something for; the rest come from the
 * new section.
 */
type Fill = (shop: ReturnType<typeof shopFacts>, say: (said: Said) => string) => Partial<Section>

/** What is known of a shop before anybody has written a word for its page. */
function shopFacts(world: World, did: string) {
  const {market} = world
  const store = market.storeOf(did)
  const {displayName = ''} = personOf(world, did)
  const things = market.onShow().filter(({sellerDid}) => sellerDid === did)
  // A product without images yields an empty list, which flatMap drops, so there are no gaps in
  // `pictures`.
  const pictures = things.flatMap(({images}) => images[0] ?? [])
  // Splits after a sentence mark and keeps the mark. "Hand-made bags. Since 1990! Come in." gives
  // "Hand-made bags." as `words`, and the other two sentences joined as `more`. An empty
  // description leaves both empty.
  const [words = '', ...more] = (store?.storeDescription ?? '').split(/(?<=[.!?؟])\s+/)
  // The fallbacks use || so that empty text counts as missing too. `wide` tries the store's cover,
  // then the profile banner, then the first product picture, and a banner is looked up or redrawn
  // only when there is no cover.
  return {
    owner: displayName,
    name: store?.storeName || displayName,
    words,
    more: more.join(' '),
    address: store?.address || store?.city,
    pictures,
    collections: market.collections.of(did).toReversed(),
    wide: store?.coverImageUrl || sceneOf(world, did) || pictures[0],
  }
}

/** The picture above somebody's profile, drawn anew where it can be had larger. */
function sceneOf(world: World, did: string) {
  const profile = world.repos.get(`at://${did}/app.zudi.actor.profile/self`)?.value
  const {ref} = (profile as {banner?: {ref: {$link: string}}} | undefined)?.banner ?? {}
  const content = ref && world.repos.file(ref.$link)?.content
  if (!content) return
  // Bytes can't be drawn any larger and are used as they are. Other content has a name to draw
  // from, so a 1600 by 1100 picture is added to the world under that name with "-web" after it.
  if (content instanceof Uint8Array) return uploadAddress(world, ref.$link)
  const larger = world.repos.addPicture(`${content.name}-web`, 1600, 1100)
  return uploadAddress(world, larger.ref.$link)
}

const FILLED: Record<string, Fill> = {
  announcement: (_, say) => ({
    settings: {
      text: say([
        'Pay when it arrives, or by card.',
        'Payez à la livraison, ou par carte.',
        'ادفع عند الاستلام أو بالبطاقة.',
      ]),
    },
  }),
  editorial_hero: ({name, words, wide}, say) => ({
    settings: {
      heading: name,
      subheading: words,
      image: wide,
      button_label: say(['See everything', 'Tout voir', 'تصفّح المنتجات']),
    },
  }),
  product_tabs: ({collections}, say) => ({
    settings: {heading: say(['New in the shop', 'Les nouveautés', 'جديد المتجر']), count: 8},
    blocks: collections.map(({id, name}) => ({label: name, collection: id})),
  }),
  collection_list: (_, say) => ({
    settings: {heading: say(['Our collections', 'Nos collections', 'مجموعاتنا'])},
  }),
  // Prefers the second picture, since the hero may already show the first. A description of one
  // sentence leaves `more` empty, and the hero's words are then repeated here.
  brand_story: ({name, words, more, pictures}) => ({
    settings: {heading: name, text: more || words, image: pictures[1] ?? pictures[0]},
  }),
  rich_text: ({address, words}, say) => ({
    settings: {
      heading: say(['Come by', 'Passez nous voir', 'زورونا']),
      text: address || words,
      alignment: 'center',
    },
  }),
  creator_spotlight: ({owner, words}) => ({settings: {heading: owner, text: words}}),
  social_feed: (_, say) => ({
    settings: {heading: say(['Lately', 'Ces derniers jours', 'آخر المنشورات'])},
  }),
  social_proof: (_, say) => ({
    settings: {heading: say(['What buyers say', 'L’avis des clients', 'آراء الزبائن'])},
  }),
}

/** A home page of these kinds of sections, in the words and pictures of the shop. */
export function draftPages(
  world: World,
  did: string,
  say: (said: Said) => string,
  kinds: string[],
): Record<string, Section[]> {
  const shop = shopFacts(world, did)
  const home = kinds.map(type => {
    // The assertion holds only while callers pass kinds that `kindOfSection` knows.
    const empty = newSection(kindOfSection(type)!)
    const {settings, blocks = []} = FILLED[type]?.(shop, say) ?? {}
    // Filled settings win over the defaults key by key, while blocks are replaced as a whole: a
    // kind whose filler gives none ends up with an empty list.
    return {...empty, settings: {...empty.settings, ...settings}, blocks}
  })
  return {home}
}
