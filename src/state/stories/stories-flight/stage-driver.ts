import {useEffect, useRef} from 'react'
import {storiesOf, useStage} from '@/state/shell/spine/stage'
import {collapseStories, expandStories} from './flight'

/** The stories make room while something else has the stage. The explore page runs it. */
export function useStageDriver() {
  const stories = useStage(storiesOf)
  const before = useRef(stories)
  useEffect(() => {
    if (stories === before.current) return
    before.current = stories
    if (stories === 'gone') collapseStories()
    else expandStories()
  }, [stories])

  // Home can be left while something has the stage: nobody would open the row again.
  useEffect(
    () => () => {
      if (before.current === 'gone') expandStories()
    },
    [],
  )
}
