import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import {askFirst} from '@/state/shell/ask-first'
import type {UnsavedPage} from './page'

function createUnsaved() {
  const pages = new Set<UnsavedPage>()
  return {
    hold(page: UnsavedPage) {
      pages.add(page)
      return () => void pages.delete(page)
    },
    /** Going back loses the page on top, closing the sheet all of them. */
    lost: (why: 'back' | 'close') => [...pages].filter(({isTop}) => isTop || why === 'close'),
  }
}

/** Asks before a sheet's pages go with something that nobody has saved. */
export function useAskUnsaved() {
  const {t} = useLingui()
  const whileSaving = useWhileSaving()
  const [{hold, lost}] = useState(createUnsaved)
  /** What the answer leads to, while a question stands. */
  const asked = useRef<{go: () => void; then?: () => void}>(undefined)
  const discard = {
    title: t`Discard your changes?`,
    message: t`What you have changed will be lost.`,
    stay: t`Keep writing`,
    leave: t`Discard`,
  }
  /** `then` opens the page that waits for the sheet. */
  const leave = async (why: 'back' | 'close', go: () => void, then?: () => void) => {
    const pages = lost(why)
    if (!pages.length) return go()
    // One link can ask the sheet several times to go. Of two pages, the last one counts.
    const isAsking = asked.current !== undefined
    if (!isAsking || then) asked.current = {go, then}
    if (isAsking) return
    const words = pages.every(({isSaving}) => isSaving) ? whileSaving : discard
    const {title, message, stay: no, leave: yes} = words
    const isSure = await askFirst({title, message, no, yes, isDestructive: true})
    const next = asked.current
    asked.current = undefined
    if (!isSure) return
    // It may have been saved meanwhile, and have left by itself.
    if (lost(why).length) next?.go()
    else next?.then?.()
  }
  return {hold, leave, asks: () => lost('close').length > 0}
}
