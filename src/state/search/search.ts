import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'
import {useEffect, useRef} from 'react'
import {makeMutable} from 'react-native-reanimated'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

export const SEARCH_SCOPES = [
  'Top',
  'Videos',
  'Photos',
  'Library',
  'Sounds',
  'LIVE',
  'Users',
  'Shop',
  'Hashtags',
] as const
export type SearchScope = (typeof SEARCH_SCOPES)[number]

/** The one text field of the spine, shared by all who listen to what is typed there. */
export interface SpineSearch {
  /** The results are looked through scope by scope. */
  browse: boolean
  open: boolean
  /** The field has the keyboard. */
  focused: boolean
  listening: unknown
  /** Which search the field serves: "global" is the app's own. */
  room: string
  query: string
  /** What was sent last, until the screen that acts on it takes it. */
  submitted: string
  scope: SearchScope
  /** The field stands in the spine bar itself. */
  inline: boolean
}

const EMPTY: SpineSearch = {
  browse: false,
  open: false,
  focused: false,
  listening: null,
  room: 'global',
  query: '',
  submitted: '',
  scope: 'Top',
  inline: false,
}

const store = createStore(EMPTY, 'always')

export const getSpineSearch = store.get
/** All of it, which changes with every letter. A view that needs no letter takes from it what it does need. */
export const useSpineSearch = store.useValue
export const onSpineSearch = store.subscribe
/** Without hearing of every letter that is typed. */
export const useIsBrowsing = () => store.useValue(({browse}) => browse)
export const setSpineSearch = (change: Partial<SpineSearch>) =>
  store.set(search => ({...search, ...change}))
export const resetSpineSearch = () => store.set({...EMPTY})
/** Somebody goes about the bar by a keyboard’s focus: what the field’s words can become stays open for that. */
export const isInBar = createStore(false)

/** The field is left, and what stood in it is gone. */
export const closeField = () =>
  setSpineSearch({open: false, focused: false, query: '', submitted: ''})

/** Words that are typed for a page leave the bar with it, and return with it. Once it is gone, so are they. */
export function useWordsOfPage(isThere: boolean, isInFront: boolean) {
  const left = useRef<Partial<SpineSearch>>(undefined)
  const isOpen = isThere && isInFront
  useEffect(() => {
    if (!isOpen) return
    if (left.current) setSpineSearch(left.current)
    return () => {
      const {open, inline, query} = store.get()
      left.current = open && query.trim() ? {open, inline, query} : undefined
      closeField()
    }
  }, [isOpen])
  useEffect(() => {
    if (!isThere) left.current = undefined
  }, [isThere])
}

registerAccountReset('spine search', resetSpineSearch)

/** The position between the scopes while their pager is dragged. */
export const browseDragProgress = makeMutable(0)

const LABELS: Record<SearchScope, MessageDescriptor> = {
  Top: msg`Top`,
  Videos: msg`Videos`,
  Photos: msg`Photos`,
  Library: msg`Library`,
  Sounds: msg`Sounds`,
  LIVE: msg`Live`,
  Users: msg`People`,
  Shop: msg`Shop`,
  Hashtags: msg`Hashtags`,
}

const scopeLabel = (i18n: I18n, scope: string) => {
  const label = Object.hasOwn(LABELS, scope) ? LABELS[scope as SearchScope] : undefined
  return label && i18n._(label)
}

/** Gives a function from a scope to its label; whatever is no scope has none. */
export function useScopeLabel() {
  const {i18n} = useLingui()
  return (scope: string) => scopeLabel(i18n, scope)
}
