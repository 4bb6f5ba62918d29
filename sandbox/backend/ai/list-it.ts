import {Hono} from 'hono'
import {jsonBody, ok, type Signed, signedIn} from '../../http/backend'
import {isRecord} from '../../http/fields'
import type {World} from '../../world/world'
import {refused} from '../commerce/requests'

const MOST_IMAGES = 3
const MOST_NOTE = 400

/** What it says of any pictures: nothing here looks at them. */
export const DRAFTS: Record<string, {title: string; description: string}> = {
  en: {
    title: 'Hand-thrown tea bowl',
    description:
      'A round bowl with a soft blue glaze, thrown and fired by hand. Holds a generous tea. Small differences are part of each piece.',
  },
  fr: {
    title: 'Bol à thé tourné à la main',
    description:
      'Un bol rond à l’émail bleu doux, tourné et cuit à la main. De quoi boire un grand thé. Chaque pièce a ses petites différences.',
  },
  ar: {
    title: 'وعاء شاي مصنوع باليد',
    description:
      'وعاء مستدير بطلاء أزرق هادئ، شُكّل وأُحرق باليد. يسع شايًا وافرًا، ولكل قطعة فروقها الصغيرة.',
  },
}

/** Writes a listing from photos: their addresses, or the pictures themselves. */
export function listIt(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))

  app.post('/', async c => {
    const body = await jsonBody(c)
    const images = body.list('images')
    if (!images.length || images.length > MOST_IMAGES) {
      throw refused(`"images" must have 1 to ${MOST_IMAGES} elements`)
    }
    for (const image of images) {
      const isPicture = typeof image === 'string' || (isRecord(image) && image.data && image.media)
      if (!isPicture) throw refused('Each image must be an address or a picture')
    }
    const note = body.textOr('note', '')
    if (note.length > MOST_NOTE) throw refused(`"note" is longer than ${MOST_NOTE}`)
    const words = DRAFTS[body.textOr('language', 'en')]
    if (!words) throw refused('Unknown language')
    const description = note ? `${words.description}\n\n${note}` : words.description
    const price = {price: 240, currency: 'MAD', priceReason: 'Bowls like this go for 180 to 300.'}
    return ok(c, {draft: {...words, description, ...price, images, confidence: 'medium'}})
  })

  return app
}
