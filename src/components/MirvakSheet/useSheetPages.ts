import {useLayoutEffect, useState} from 'react'
import {catchSecondTap} from '@/state/shell/layers'

/** The page that a sheet is on. Each opening begins at the first; a sheet that leaves keeps the page it had. */
export function useSheetPages<Page extends object | string>(open: boolean, first: Page) {
  const [page, setPage] = useState<Page>(first)
  const [wasOpen, setWasOpen] = useState(open)
  if (open !== wasOpen) {
    setWasOpen(open)
    if (open) setPage(first)
  }
  // Another button may stand where the finger is: the second of two quick taps was not meant for it.
  useLayoutEffect(() => {
    if (open) catchSecondTap()
  }, [page])
  return [page, setPage as (page: Page) => void] as const
}
