/*
 * Flattens the loaded pages of library quotes into one list of feed items, each with the stretch
 * of audio that speaks it. Quotes without text, audio or a known start are dropped, and the list
 * is made anew only when the query's pages change.
 */
import {useMemo} from 'react'
import {useLibraryQuotesQuery} from '@/state/library/queries/quotes'
import type {FeedQuote} from './items'

const NONE: readonly FeedQuote[] = []

/** Quotes that can be heard, for the pages between the videos. */
export function useFeedQuotes(isOn: boolean): readonly FeedQuote[] {
  const {data} = useLibraryQuotesQuery(undefined, isOn)
  const pages = data?.pages
  return useMemo(
    () =>
      pages?.flatMap(page =>
        page.data.flatMap((quote): FeedQuote[] => {
          const {text_en: text, document_slug: slug, audio_url, audio_start_sec: start} = quote
          // From its beginning the voice would read other words.
          if (!audio_url || !text || start == null) return []
          // Without an end, stopMs stays undefined. A start of 12.5 and an end of 20 become 12500
          // and 20000.
          const end = quote.audio_end_sec
          return [
            {
              text,
              slug,
              author: quote.author_name,
              title: quote.document_title,
              audio: {
                id: `${slug}@${start}`,
                documentSlug: slug,
                url: audio_url,
                startMs: start * 1000,
                stopMs: end == null ? undefined : end * 1000,
              },
            },
          ]
        }),
      ) ?? NONE,
    [pages],
  )
}
