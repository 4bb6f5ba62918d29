/*
 * Returns a function that names a business by its kind, with the article included, for use in the
 * middle of a sentence. Stays look further at placeKind and shops at playbook; the other kinds
 * need nothing more.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {useKindWords, usePlaceKindWords} from '@/screens/business/NewProject/words'

type What = Pick<ProjectDraft, 'kind' | 'playbook'> & {placeKind?: string | null}

/** What a business is called within a sentence: "a riad". */
export function useWhatWord(): (what: What) => string {
  const {t, i18n} = useLingui()
  const kinds = useKindWords()
  const places = usePlaceKindWords()
  /** What stands by itself elsewhere. */
  const within = (text: string) => text.charAt(0).toLocaleLowerCase(i18n.locale) + text.slice(1)

  function placeKindArticle(placeKind?: string | null) {
    const articles: Record<string, string> = {
      riad: t`a riad`,
      guesthouse: t`a guesthouse`,
      hotel: t`a hotel`,
      apartment: t`an apartment`,
      house: t`a house`,
      room: within(places.room),
      camp: t`a camp`,
    }
    // A missing place kind, or one without an entry above, falls back to the general title for
    // stays. Titles made to stand alone get a small first letter by the rules of the locale, so "A
    // room" becomes "a room".
    return (placeKind && articles[placeKind]) || within(kinds.stay.title)
  }
  return ({kind, placeKind, playbook}) => {
    switch (kind) {
      case 'stay':
        return placeKindArticle(placeKind)
      case 'services':
        return t`a service business`
      case 'shop':
        return playbook === 'creator' ? t`a maker’s shop` : within(kinds.shop.title)
      case 'food':
        return t`a place to eat`
      case 'page':
        return within(kinds.page.title)
      case 'custom':
        return t`a business of its own kind`
      default:
        return t`a business`
    }
  }
}
