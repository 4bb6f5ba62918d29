import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'
import type {RoleStatus} from '@/lib/guides/api/applications'
import type {GuideLanguage} from '@/lib/guides/guide-languages'

/** How the role stands, for a guide; nothing where there is nothing to tell. */
export function useStandingWords() {
  const {i18n} = useLingui()
  return (status: RoleStatus): string | undefined => {
    switch (status) {
      case 'approved':
      case 'active':
        return i18n._(msg`You are a guide`)
      case 'pending':
        return i18n._(msg`We are looking at your application`)
      case 'paused':
      case 'suspended':
        return i18n._(msg({message: 'Paused', context: 'The work of a guide'}))
      case 'rejected':
        return i18n._(msg`Not accepted yet`)
      default:
        return undefined
    }
  }
}

const NAMES: Record<GuideLanguage, MessageDescriptor> = {
  ar: msg`Arabic`,
  hassaniya: msg`Hassaniya`,
  tzm: msg`Tamazight`,
  fr: msg`French`,
  en: msg`English`,
  es: msg`Spanish`,
  de: msg`German`,
  it: msg`Italian`,
  pt: msg`Portuguese`,
}

/** The name of a guide's language in the app's language. */
export function useLanguageWords() {
  const {i18n} = useLingui()
  return (code: string): string =>
    Object.hasOwn(NAMES, code) ? i18n._(NAMES[code as GuideLanguage]) : code
}

const PARTS: Partial<Record<string, MessageDescriptor>> = {
  name: msg`your name`,
  phone: msg`your phone number`,
  city: msg`your town`,
  languages: msg`a language`,
  offer: msg`what you show`,
  id: msg`the photo of your identity card`,
  licence: msg`your licence as a guide`,
}

/** What an application lacks, in a list; what has no name here stands as it came. */
export function useMissingWords() {
  const {i18n} = useLingui()
  return (missing: readonly string[]): string =>
    missing
      .map(part => {
        const words = Object.hasOwn(PARTS, part) ? PARTS[part] : undefined
        return words ? i18n._(words) : part
      })
      .join(i18n._(msg({message: ', ', comment: 'Between the things of a list'})))
}
