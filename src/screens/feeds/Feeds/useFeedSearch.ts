import {useEffect, useRef, useState} from 'react'
import {afterFrame} from '@/base/after-frame'
import {createStore} from '@/base/store'
import {useSearchPopularFeedsMutation} from '@/state/feeds/queries/source/popular'

const PAUSE = 500

/** Looks for feeds when the keyboard says so, or once the typing pauses. An empty field ends it. */
export function useFeedSearch() {
  // Only what shows the words follows them: the page's rows are not drawn anew for a letter.
  const [words] = useState(() => createStore(''))
  const [isActive, setActive] = useState(false)
  const {mutate, reset, data, error, isPending} = useSearchPopularFeedsMutation()
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(timer.current), [])

  const submit = () => {
    clearTimeout(timer.current)
    const wanted = words.get().trim()
    if (wanted) mutate(wanted)
  }
  const type = (text: string) => {
    const before = words.get().trim()
    words.set(text)
    const next = text.trim()
    if (next === before) return
    clearTimeout(timer.current)
    if (next) timer.current = setTimeout(() => mutate(next), PAUSE)
    if (next && before) return
    // The letter stands in the field before the page is drawn for it.
    afterFrame(() => {
      const isWanted = words.get().trim() !== ''
      setActive(isWanted)
      if (!isWanted) reset()
    })
  }
  return {words, type, submit, state: {isActive, data, error, isPending}}
}
