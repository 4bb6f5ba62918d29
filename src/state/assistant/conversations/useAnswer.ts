import {useEffect, useState} from 'react'
import {useStore} from '@/base/store'
import {createAnswer} from './answer'

/**
 * One answer at a time. While it streams, its words stand in `words`, a store for the one row that shows
 * them; `state` changes when the answer has arrived.
 */
export function useAnswer() {
  const [answer] = useState(createAnswer)
  const {streaming, state} = useStore(answer.store)
  useEffect(() => answer.abort, [answer])
  const {store, words, send, abort, reset} = answer
  return {streaming, state, store, words, send, abort, reset}
}
