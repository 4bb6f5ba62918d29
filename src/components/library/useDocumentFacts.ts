import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import type {LibraryDocument} from '@/lib/library/api/types'
import {getContentTypeLabel} from '@/lib/library/look'

type Facts = Pick<LibraryDocument, 'author_name' | 'reading_time_min' | 'content_type'>

function useReadingTime() {
  const {t} = useLingui()
  return (minutes: number) => minutes > 0 && t`${minutes} min`
}

/** Who wrote a text, and how long one reads it. */
export function useDocumentFacts() {
  const {inLine} = useReading()
  const timeOf = useReadingTime()
  return ({author_name, reading_time_min}: Omit<Facts, 'content_type'>) =>
    inLine(author_name, timeOf(reading_time_min))
}

/** The same where one knows who wrote it: what kind of text it is. */
export function useDocumentKind() {
  const {i18n} = useLingui()
  const {inLine} = useReading()
  const timeOf = useReadingTime()
  return ({content_type, reading_time_min}: Omit<Facts, 'author_name'>) =>
    inLine(
      getContentTypeLabel(words => i18n._(words), content_type),
      timeOf(reading_time_min),
    )
}
