import {i18n} from '@lingui/core'
import {draftListingFromPhotos} from '@/state/assistant/list-it'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import type {TalkCore} from './core'
import {photoAnswerOf, withAddresses} from './listing'
import type {Chosen} from './next'
import {photosLine, prepared, tellPhotos} from './photos-said'

const WRITTEN_LANGUAGES = ['fr', 'ar']

/** Has listings written from photos in the conversation. */
export function createPhotoListing({change, say, keep, isBusy, mine: mineOf}: TalkCore) {
  /** `pick` gives none when the user changes their mind. */
  const photoListing = async (title: string, pick: () => Promise<readonly Chosen[]>) => {
    if (isBusy()) return
    const mine = mineOf()
    await listFrom(async () => {
      const chosen = await pick()
      if (!chosen.length || !mine()) return []
      const text = photosLine(chosen.length)
      say({role: 'user', text, images: chosen.map(({uri}) => uri)}, title)
      keep('user', text)
      return chosen
    })
  }

  /** `choose` shows the photos in the conversation, unless they stand there already. */
  const listFrom = async (choose: () => Promise<readonly Chosen[]>) => {
    const mine = mineOf()
    const language = resolveAppLanguageCode()
    let chosen: readonly Chosen[] = []
    change({work: {steps: []}})
    try {
      const result = await draftListingFromPhotos({
        language: WRITTEN_LANGUAGES.includes(language) ? language : 'en',
        async prepare() {
          chosen = await choose()
          return prepared(chosen)
        },
      })
      const said = chosen.length > 0 && mine() && photoAnswerOf(i18n, withAddresses(result))
      if (!said) return
      const {text, listing} = said
      const canRetry = !result.ok && result.reason === 'failed'
      change({photos: canRetry ? chosen : null})
      const doors = canRetry ? ('again' as const) : ('later' as const)
      say({role: 'assistant', text, ...(listing ? {listing} : {doors})})
      if (listing) keep('assistant', text)
    } catch {
      if (mine()) tellPhotos()
    } finally {
      if (mine()) change({work: null})
    }
  }
  return {photoListing, listAgain: (chosen: readonly Chosen[]) => listFrom(async () => chosen)}
}
