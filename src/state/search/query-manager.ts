import {useState} from 'react'
import {makeSearchQuery, parseSearchQuery} from '@/lib/search/syntax'

interface Options {
  /** The line that the screen was opened with, or that was sent last. */
  initialQuery?: string
  /** They hold over what is typed. */
  fixedParams?: Record<string, string>
}

/** The line that is searched for: what was typed, with the chosen language and what the screen fixes. */
export function useQueryManager({initialQuery = '', fixedParams}: Options) {
  const {query, params} = parseSearchQuery(initialQuery)
  const typedLang = Object.hasOwn(params, 'lang') ? params.lang : ''
  const [seen, setSeen] = useState(initialQuery)
  const [chosen, setLang] = useState(typedLang)
  const isNew = seen !== initialQuery
  if (isNew) {
    setSeen(initialQuery)
    setLang(typedLang)
  }
  const lang = isNew ? typedLang : chosen
  const merged = {...params, lang, ...fixedParams}
  return {
    query,
    queryWithParams: makeSearchQuery(query, merged),
    params: {...merged, lang, setLang},
  }
}
