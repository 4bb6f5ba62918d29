import {byShortCode, LANGUAGES} from '@/locale/languages'

/** The languages of posts: one for each two-letter code. */
export const LANGUAGE_CHOICES = byShortCode(LANGUAGES).map(({code2, name}) => ({
  label: name,
  value: code2,
}))

/** The names of stored codes, in their order. A code that no language has is passed over. */
export const namesOfLanguages = (codes: readonly string[]) =>
  codes.flatMap(code => LANGUAGE_CHOICES.find(({value}) => value === code)?.label ?? [])
