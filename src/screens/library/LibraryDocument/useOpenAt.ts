import {useEffect, useState} from 'react'
import type {LibraryDocument, ReadingProgress} from '@/lib/library/api/types'
import {isShelfSlug} from '@/lib/library/shelf'
import {useReadingProgressQuery} from '@/state/library/queries/progress'
import {useSession} from '@/state/session'

const LONGEST_WAIT = 3000

interface OpenAt {
  /** The share that was read before. */
  share: number
  /** Else it is the beginning, for want of an answer. */
  isKnown: boolean
}

/** Who has finished a text begins anew. */
const shareOf = (progress: ReadingProgress | null | undefined) =>
  !progress || progress.is_completed ? 0 : progress.scroll_pct

/**
 * Where a text opens, once that is known; from then on it stays. What the text itself doesn't tell, as a bought
 * one never does, the list of what one reads knows, for which nobody waits long.
 */
export function useOpenAt(slug: string, doc: LibraryDocument | undefined): OpenAt | undefined {
  const {hasSession} = useSession()
  const isUntold = isShelfSlug(slug) ? !doc?.progress : !!doc && doc.progress === undefined
  const asksList = hasSession && isUntold
  const {data: list, isError} = useReadingProgressQuery(asksList)
  const waits = asksList && !!doc
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    if (!waits) return
    const timer = setTimeout(() => setLate(true), LONGEST_WAIT)
    return () => clearTimeout(timer)
  }, [waits])

  const listed = asksList ? list?.find(({document_slug}) => document_slug === slug) : doc?.progress
  const [openAt, setOpenAt] = useState<OpenAt>()
  if (doc && !openAt && (!asksList || list || isError || isLate)) {
    setOpenAt({share: shareOf(listed), isKnown: !asksList || !!list})
  }
  return openAt
}
