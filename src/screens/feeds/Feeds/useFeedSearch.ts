import {useEffect, useRef, useState} from 'react'
import {useSearchPopularFeedsMutation} from '@/state/feeds/queries/source/popular'

const PAUSE = 500

/** Looks for feeds when the keyboard says so, or once the typing pauses. An empty field ends it. */
export function useFeedSearch() {
  const [query, setQuery] = useState('')
  const {mutate, reset, data, error, isPending} = useSearchPopularFeedsMutation()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])
  const words = query.trim()

  const submit = () => {
    clearTimeout(timer.current)
    if (words) mutate(words)
  }
  const type = (text: string) => {
    setQuery(text)
    const next = text.trim()
    if (next === words) return
    clearTimeout(timer.current)
    if (next) timer.current = setTimeout(() => mutate(next), PAUSE)
    else reset()
  }
  return {query, type, submit, state: {isActive: words !== '', data, error, isPending}}
}
