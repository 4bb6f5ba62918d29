/*
 * Brings the user's photos to the assistant and has a listing drafted from them. Both ways in ask
 * for consent to the cloud before anything else happens. `runListIt` puts the request and an empty
 * reply into the room, waits for the draft, and fills that same reply with a form or with a line
 * on what went wrong. As the room can change during the wait, it notes the room's number first and
 * compares it afterwards.
 */
import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {aiLimitLine} from '@/lib/assistant/used-up'
import type {ImageFile} from '@/platform/photos'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {ensureCloudConsent} from '../consent'
import {draftListingFromPhotos} from '../list-it'
import {
  changeRoom,
  failVornReply,
  getAssistantRoom,
  keepInRoom,
  pushVornExchange,
  resolveVornReply,
} from './rooms'

interface PhotoSource {
  /** Whether the photo library may be used. */
  permission: () => Promise<boolean>
  pick: () => Promise<Pick<ImageFile, 'path' | 'mime'>[]>
  upload: (path: string, mime: string) => Promise<{thumb?: string; medium?: string; full?: string}>
}

/** Gives the address of a photo for the assistant, or null when the user changes their mind. */
export async function attachPhotoForAi({permission, pick, upload}: PhotoSource) {
  if (!(await ensureCloudConsent()) || !(await permission())) return null
  // Only the first photo is taken, even if more were picked; picking none counts as a change of
  // mind.
  const [first] = await pick()
  if (!first) return null
  const {thumb, medium, full} = await upload(first.path, first.mime || 'image/jpeg')
  // The medium size is preferred, then the full one; the thumbnail serves only when there is
  // neither.
  return medium || full || thumb || null
}

const SURENESS = {
  low: msg`I am not sure of the price: look at it again.`,
  medium: msg`The price is a good guess.`,
}

interface ListIt {
  room: string
  images: string[]
  note?: string
}

/**
 * Has a listing written from photos, as a form in the room. False when nobody has looked at them: they can
 * be sent again.
 */
export async function runListIt({room, images, note = ''}: ListIt): Promise<boolean> {
  // Comes before the exchange is pushed, so a refusal leaves the room untouched.
  if (!(await ensureCloudConsent())) return false
  const words = note.trim()
  const {number} = getAssistantRoom(room)
  const asked = words || i18n._(msg`Make a listing of this.`)
  const reply = pushVornExchange(room, asked, 'create', images)
  keepInRoom(room, 'user', asked, [{type: 'user-images', images}])
  changeRoom(room, number, () => ({sending: true, awaited: reply}))
  const language = resolveAppLanguageCode()
  const result = await draftListingFromPhotos({
    // The photos are already uploaded, so there is nothing left to prepare.
    prepare: async () => images,
    ...(words && {note: words}),
    language: language === 'fr' || language === 'ar' ? language : 'en',
  })
  const now = getAssistantRoom(room)
  // It was stopped, or the room has gone on to another conversation.
  if (now.number !== number || !now.messages.some(({id}) => id === reply)) return true
  // Done for every outcome from here on; otherwise the room would go on waiting and take no
  // further question.
  changeRoom(room, number, () => ({sending: false}))
  if (!result.ok) {
    const limit = result.reason === 'limit' && aiLimitLine(result.limit)
    const line = limit || i18n._(msg`The photos could not be read. Try again?`)
    failVornReply(room, reply, line, 'later')
    return false
  }
  const {title, description, price, currency, priceReason, confidence} = result.draft
  if (!title) {
    // The photos were looked at, so this returns true: the same ones are not to be sent again.
    const line = i18n._(msg`I could not make out what this is. Try another photo.`)
    failVornReply(room, reply, line, 'later')
    return true
  }
  // Any other confidence gets no remark. With "low", the reason for the price and the warning are
  // joined by a blank; with neither, the text is empty.
  const sure = confidence === 'low' || confidence === 'medium' ? i18n._(SURENESS[confidence]) : ''
  const text = [priceReason, sure].filter(Boolean).join(' ')
  const form = {
    interactive: true,
    type: 'product-form',
    title,
    description,
    price,
    currency,
    stock: 1,
    images: result.draft.images?.length ? result.draft.images : images,
  }
  resolveVornReply(room, reply, {text, cards: [form]})
  // Only the words are kept, not the form. Without words there is nothing to keep.
  if (text) keepInRoom(room, 'assistant', text)
  return true
}
