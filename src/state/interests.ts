import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'

/** What people can say they care about, in the order in which it is offered. */
const NAMES = {
  food: msg`Food`,
  journeys: msg`Travel`,
  craft: msg`Crafts`,
  music: msg`Music`,
  photography: msg`Photography`,
  sports: msg`Sports`,
  art: msg`Art`,
  books: msg`Books`,
  movies: msg`Movies`,
  nature: msg`Nature`,
  tech: msg`Tech`,
  culture: msg`Culture`,
  comedy: msg`Comedy`,
  news: msg`News`,
  science: msg`Science`,
  animals: msg`Animals`,
  pets: msg`Pets`,
  gaming: msg`Video games`,
  education: msg`Education`,
  writers: msg`Writers`,
  tv: msg`TV`,
  dev: msg`Software`,
  journalism: msg`Journalism`,
  comics: msg`Comics`,
  politics: msg`Politics`,
}

export const interests = Object.keys(NAMES)

/** The interests that come first wherever they are tabs, after the reader's own. */
export const popularInterests = interests.slice(0, 6)

/** The interests that can be shown, with their names in the app's language. */
export function useInterestsDisplayNames(): Record<string, string> {
  const {_} = useLingui()
  return Object.fromEntries(Object.entries(NAMES).map(([key, name]) => [key, _(name)]))
}
