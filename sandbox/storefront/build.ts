/*
 * Serves one POST that turns a taste and a seed colour into a stored theme for the signed-in
 * seller. The request is checked first (taste, colour, then the shop), so a refused one adds
 * nothing. After that the look is computed from the colour, the home page is drafted from the
 * shop's data in the section order of its taste, and the reply carries a preview link with the
 * token of the new theme.
 */
import {Hono} from 'hono'
import {refused} from '../backend/commerce/requests'
import {personOf} from '../backend/commerce/views'
import {inLanguageOf, jsonBody, ok, type Signed, signedIn} from '../http/backend'
import type {World} from '../world/world'
import {draftPages} from './draft-pages'
import {grownLook, TASTES, type Taste} from './grown-look'
import {isRtlOf} from './templates'
import {themesOf} from './theme-shelf'
import {checkShop} from './themes'

/** What each taste tells first. */
const KINDS: Record<Taste, string[]> = {
  calm: ['editorial_hero', 'product_tabs', 'brand_story', 'social_proof', 'rich_text'],
  bold: ['announcement', 'editorial_hero', 'product_tabs', 'creator_spotlight', 'social_proof'],
  classic: ['editorial_hero', 'brand_story', 'product_tabs', 'rich_text', 'social_proof'],
  playful: ['announcement', 'editorial_hero', 'product_tabs', 'social_proof', 'brand_story'],
}

const previewAddress = (world: World, did: string, token: string) =>
  `${world.addresses.backend}/shop-pages/${personOf(world, did).handle}?preview_token=${token}`

/** The assistant makes a whole store. */
export function storefrontBuild(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.post('/', async c => {
    const owner = c.get('did')
    const body = await jsonBody(c)
    // Finding the taste in the list, rather than casting the text, narrows it to `Taste`, so it
    // can index `KINDS` below.
    const taste = TASTES.find(one => one === body.text('taste'))
    // Lowered first, so "#2680D9" passes. A short form such as "#28d" is refused, because the look
    // reads two digits for each channel.
    const seed = body.text('seed').toLowerCase()
    if (!taste) throw refused(`Unknown taste "${body.text('taste')}"`)
    if (!/^#[0-9a-f]{6}$/.test(seed)) throw refused('"seed" must be a colour like "#2680d9"')
    body.textOr('instruction', '')
    checkShop(world, owner)
    const theme = themesOf(world).add({
      owner,
      globalSettings: grownLook(taste, seed, isRtlOf(c)),
      name: inLanguageOf(c, ['Made by the assistant', 'Créé par l’assistant', 'من إعداد المساعد']),
      pages: draftPages(world, owner, words => inLanguageOf(c, words), KINDS[taste]),
    })
    return ok(c, {
      themeId: theme.id,
      storeHandle: personOf(world, owner).handle,
      sectionTypes: theme.pages.home.map(({type}) => type),
      previewUrl: previewAddress(world, owner, theme.previewToken),
    })
  })
  return app
}
