import {APP_LANGUAGES} from '@/locale/helpers'
import {byShortCode, LANGUAGES} from '@/locale/languages'

const appNames = new Map<string, string>(APP_LANGUAGES.map(({code2, name}) => [code2, name]))

/** The languages of posts: one for each two-letter code. Those of the app are called as their readers call them. */
export const LANGUAGE_CHOICES = byShortCode(LANGUAGES).map(({code2, name}) => ({
  label: appNames.get(code2) ?? name,
  value: code2,
}))

/** The names of stored codes, in their order. A code that no language has is passed over. */
export const namesOfLanguages = (codes: readonly string[]) =>
  codes.flatMap(code => LANGUAGE_CHOICES.find(({value}) => value === code)?.label ?? [])
