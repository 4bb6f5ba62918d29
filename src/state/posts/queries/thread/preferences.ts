import {useEffect, useRef, useState} from 'react'
import {logger} from '@/logger'
import {useAnalytics} from '@/state/analytics/analytics'
import {whileSignedIn} from '@/state/cache/toggle'
import {useSetThreadViewPreferencesMutation} from '@/state/queries/preferences/mutations'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useCallOnce} from './once'
import type {ThreadSort, ThreadView} from './types'

const SAVE_AFTER = 4000

/** What is stored may be an older name, or one that another app knows. */
export const normalizeSort = (sort: string | undefined): ThreadSort =>
  sort === 'oldest' || sort === 'newest' ? sort : 'top'

export const normalizeView = ({treeViewEnabled}: {treeViewEnabled?: boolean}): ThreadView =>
  treeViewEnabled ? 'tree' : 'linear'

/** How threads are sorted and drawn. With `save`, a choice goes to the account after a moment of quiet. */
export function useThreadPreferences({save = false}: {save?: boolean} = {}) {
  const stored = usePreferencesQuery().data?.threadViewPrefs
  const {metric} = useAnalytics()
  const onFirstLoad = useCallOnce()
  const [held, setHeld] = useState(stored)
  const [sort, setSort] = useState(normalizeSort(stored?.sort))
  const [view, setView] = useState(normalizeView({treeViewEnabled: stored?.lab_treeViewEnabled}))
  const [isChanged, setIsChanged] = useState(false)
  const {isSaving, saveSoon, isWaiting} = useSaver()

  useEffect(() => {
    if (!stored || stored === held) return
    setHeld(stored)
    const view = normalizeView({treeViewEnabled: stored.lab_treeViewEnabled})
    onFirstLoad(() => metric('thread:preferences:load', {sort: stored.sort, view}))
    // A newer choice is on its way.
    if (isWaiting()) return
    setSort(normalizeSort(stored.sort))
    setView(view)
  }, [stored, held, isWaiting, metric, onFirstLoad])

  useEffect(() => {
    if (!save || !isChanged) return
    setIsChanged(false)
    saveSoon({sort, view})
  }, [save, isChanged, saveSoon, sort, view])

  return {
    isLoaded: Boolean(held),
    isSaving,
    sort,
    setSort(value: string) {
      setSort(normalizeSort(value))
      setIsChanged(true)
    },
    view,
    setView(value: ThreadView) {
      setView(value)
      setIsChanged(true)
    },
  }
}

/** Of the choices made in quick succession only the last is written. */
function useSaver() {
  const {metric} = useAnalytics()
  const {mutateAsync} = useSetThreadViewPreferencesMutation()
  const [isSaving, setIsSaving] = useState(false)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  const write = async ({sort, view}: {sort: ThreadSort; view: ThreadView}) => {
    setIsSaving(true)
    try {
      await mutateAsync({sort, lab_treeViewEnabled: view === 'tree'})
      metric('thread:preferences:update', {sort, view})
    } catch (error) {
      logger.error('useThreadPreferences failed to save', {safeMessage: error})
    }
    setIsSaving(false)
  }

  return {
    isSaving,
    isWaiting: () => timer.current !== undefined,
    saveSoon(choice: {sort: ThreadSort; view: ThreadView}) {
      const isCurrent = whileSignedIn()
      clearTimeout(timer.current)
      const saving = setTimeout(async () => {
        if (isCurrent()) await write(choice)
        if (timer.current === saving) timer.current = undefined
      }, SAVE_AFTER)
      timer.current = saving
    },
  }
}
