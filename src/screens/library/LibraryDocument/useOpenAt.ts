import {useEffect, useState} from 'react'
import type {LibraryDocument, ReadingProgress} from '@/lib/library/api/types'
import {isShelfSlug} from '@/lib/library/shelf'
import {useReadingProgressQuery} from '@/state/library/queries/progress'

const LONGEST_WAIT = 1000

/** Who has finished a text begins anew. */
const shareOf = (progress: ReadingProgress | null | undefined) =>
  !progress || progress.is_completed ? 0 : progress.scroll_pct

/**
 * The share at which a text opens, once that is known; from then on it stays. A bought one is known to the
 * list of what one reads alone, for which nobody waits long.
 */
export function useOpenAt(slug: string, doc: LibraryDocument | undefined): number | undefined {
  const asksList = isShelfSlug(slug) && !!doc && !doc.progress
  const {data: list, isError} = useReadingProgressQuery(asksList)
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    if (!asksList) return
    const timer = setTimeout(() => setLate(true), LONGEST_WAIT)
    return () => clearTimeout(timer)
  }, [asksList])

  const isKnown = !!doc && (!asksList || !!list || isError || isLate)
  const listed = asksList ? list?.find(({document_slug}) => document_slug === slug) : doc?.progress
  const [openAt, setOpenAt] = useState<number>()
  if (isKnown && openAt === undefined) setOpenAt(shareOf(listed))
  return openAt
}
