import {useIsFocused, useNavigation} from '@react-navigation/native'
import {useState} from 'react'

const ANSWER = ['data', 'error', 'isPending', 'isError'] as const
const PAGES = [...ANSWER, 'hasNextPage', 'isFetchingNextPage', 'isFetchNextPageError'] as const

type Told<Part> = {notifyOnChangeProps?: () => Part[]}

/** What queries take besides, to be held back. They tell nothing else than this of themselves. */
export interface Held {
  query?: Told<(typeof ANSWER)[number]>
  pages?: Told<(typeof PAGES)[number]>
}

/**
 * For the queries of a screen that others open over: while one lies there, nothing is drawn for what comes. The very
 * drawing that brings the screen back has the newest: no row jumps.
 */
export function useHeldBehind(): Held {
  const {isFocused} = useNavigation<{isFocused: () => boolean}>()
  // Draws whoever calls this as the screen goes and comes.
  useIsFocused()
  const [held] = useState<Held>(() => ({
    query: {notifyOnChangeProps: () => (isFocused() ? [...ANSWER] : [])},
    pages: {notifyOnChangeProps: () => (isFocused() ? [...PAGES] : [])},
  }))
  return held
}
