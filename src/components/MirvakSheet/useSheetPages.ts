import {useState} from 'react'

/** The page that a sheet is on. Each opening begins at the first; a sheet that leaves keeps the page it had. */
export function useSheetPages<Page extends object | string>(open: boolean, first: Page) {
  const [page, setPage] = useState<Page>(first)
  const [wasOpen, setWasOpen] = useState(open)
  if (open !== wasOpen) {
    setWasOpen(open)
    if (open) setPage(first)
  }
  return [page, setPage as (page: Page) => void] as const
}
