import {useEffect, useState} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {countsAsSearch} from '@/lib/strings/limits'
import {useSpineSearch} from '@/state/search/search'
import {isStageTaken, type Stage, useStage} from '@/state/shell/spine/stage'

const PAUSE_MS = 250

/** What is typed in the bar is meant for the sentence of the tab in front. */
export const isTabListening = (stage: Stage) => stage.tabTalk && stage.here && !isStageTaken(stage)

/** What somebody types to the tab in front, once they pause; empty for a single letter. */
export function useTypedSearch(): string {
  const isListening = useStage(isTabListening)
  const live = useSpineSearch(({inline, open, query}) =>
    isListening && inline && open ? query.trim() : '',
  )
  const [held, setHeld] = useState(live)
  useEffect(() => {
    const timer = setTimeout(() => setHeld(live), live ? PAUSE_MS : 0)
    return () => clearTimeout(timer)
  }, [live])
  return countsAsSearch(held) ? held : ''
}

const typed = createStore('')

/** What the grid of the tab in front is looked through for. Its head says it. */
export const useTabTyped = () => typed.useValue()
export const setTabTyped = typed.set

registerAccountReset('typed to a tab', () => typed.set(''))
