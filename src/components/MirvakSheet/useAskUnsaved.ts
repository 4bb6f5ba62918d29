import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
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
    loses: (why: 'back' | 'close') => [...pages].some(({isTop}) => isTop || why === 'close'),
  }
}

/** Asks before a sheet's pages go with something that nobody has saved. */
export function useAskUnsaved() {
  const {t} = useLingui()
  const [{hold, loses}] = useState(createUnsaved)
  const leave = async (why: 'back' | 'close', go: () => void) => {
    if (loses(why)) {
      const isSure = await askFirst({
        title: t`Discard your changes?`,
        message: t`What you have changed will be lost.`,
        no: t`Keep writing`,
        yes: t`Discard`,
        isDestructive: true,
      })
      // It may have been saved meanwhile, and have left by itself.
      if (!isSure || !loses(why)) return
    }
    go()
  }
  return {hold, leave}
}
