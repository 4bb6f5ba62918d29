/*
 * Reads how far somebody has got in each text, and keeps the cache in step with what is reported.
 * In the hook, `save` hands a report to the saver, which joins it with others and then calls
 * `mutate`. Before `tellProgress` sends it, `onMutate` writes it into the cached document and,
 * where the text is listed, into the cached list. `sendReading` is the way without a hook: it
 * saves first, and then touches the same two places.
 */
import {type QueryClient, useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {LIBRARY_QUERY_KEYS as KEYS} from '@/lib/library/api/keys'
import {getReadingProgress, saveReadingProgress} from '@/lib/library/api/requests'
import type {LibraryDocument, ProgressReport, ReadingProgress} from '@/lib/library/api/types'
import {whileSignedIn} from '@/state/cache/toggle'
import {STALE} from '@/state/queries'
import {documentKey} from './documents'
import {createProgressSaver} from './progress-saver'
import {tellProgress} from './tell-progress'

const LIST = [KEYS.progress]

export const useReadingProgressQuery = (enabled = true) =>
  useQuery({
    queryKey: LIST,
    queryFn: () => getReadingProgress(),
    staleTime: STALE.MINUTES.ONE,
    enabled,
  })

/**
 * The seconds of a report are added to those of the entry: 120 and a report of 30 give 150. The
 * same report must therefore not be applied twice to one entry. The place is simply replaced, and
 * may go back.
 */
const advanced = (entry: ReadingProgress, report: ProgressReport): ReadingProgress => ({
  ...entry,
  scroll_pct: report.scrollPct,
  is_completed: report.isCompleted ?? entry.is_completed,
  time_spent_sec: entry.time_spent_sec + report.timeSpentSec,
  updated_at: new Date().toISOString(),
})

/**
 * An entry for a text without progress. It starts at zero because `advanced` adds the report to
 * it, and also fills in the empty `updated_at`.
 */
const begun = (document: LibraryDocument, slug: string): ReadingProgress => ({
  document_id: document.id,
  document_slug: slug,
  document_title: document.title,
  author_slug: document.author_slug,
  author_name: document.author_name,
  author_avatar_url: document.author_avatar_url,
  word_count: document.word_count,
  content_type: document.content_type,
  reading_time_min: document.reading_time_min,
  scroll_pct: 0,
  is_completed: false,
  time_spent_sec: 0,
  updated_at: '',
})

/** So that the text opens where one left it, also while it is still known. */
const noteInDocument = (queryClient: QueryClient, report: ProgressReport) =>
  queryClient.setQueryData<LibraryDocument>(
    documentKey(report.documentSlug),
    document =>
      document && {
        ...document,
        progress: advanced(document.progress ?? begun(document, report.documentSlug), report),
      },
  )

/** A report went out after its reader was left: what was asked for before doesn't know it. */
export async function sendReading(queryClient: QueryClient, report: ProgressReport) {
  // Awaited first: if saving throws, neither the document nor the list is touched.
  await saveReadingProgress(report)
  noteInDocument(queryClient, report)
  void queryClient.invalidateQueries({queryKey: LIST})
}

/** Tells how far one has read: `save` often, `flush` when it is left. */
export function useReadingProgressMutation() {
  const queryClient = useQueryClient()
  const mutation = useMutation({
    mutationFn: tellProgress,
    async onMutate(report) {
      // Taken before the wait below. `put` and `onSuccess` ask it again afterwards, and leave the
      // list alone once it says no.
      const isCurrent = whileSignedIn()
      noteInDocument(queryClient, report)
      const read = () => queryClient.getQueryData<ReadingProgress[]>(LIST)
      // A first answer on its way is waited for.
      if (read()) await queryClient.cancelQueries({queryKey: LIST})
      const put = (old?: ReadingProgress, next?: ReadingProgress) => {
        if (!old || !next || !isCurrent()) return
        // Compared as an object, not by slug, so an entry that has since been replaced is not
        // overwritten with older numbers.
        const list = read()?.map(entry => (entry === old ? next : entry))
        queryClient.setQueryData(LIST, list)
      }
      // Read again after the wait, as the list may have changed in the meantime.
      const was = read()?.find(entry => entry.document_slug === report.documentSlug)
      const now = was && advanced(was, report)
      put(was, now)
      return {isListed: !!was, isCurrent, undo: () => put(now, was)}
    },
    onError: (_error, _report, context) => context?.undo(),
    onSuccess(_reply, _report, {isListed, isCurrent}) {
      // Without an entry there was nothing to advance, so the server is asked for the list that
      // now has one.
      if (!isListed && isCurrent()) void queryClient.invalidateQueries({queryKey: LIST})
    },
  })
  const {mutate} = mutation
  // Made once and kept in state: a new saver at each render would lose the pending report and its
  // five seconds.
  const [saver] = useState(() => createProgressSaver(report => mutate(report)))
  return {...mutation, ...saver}
}
