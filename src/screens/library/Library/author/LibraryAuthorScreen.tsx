/*
 * Shows one author's portrait above a grid of their texts. Two queries by slug supply the person
 * and the documents, and the list of featured authors fills in for the person until their own data
 * arrives. DocumentGrid gets the documents query with its error and refetch replaced, so that it
 * speaks for both.
 */
import {useLingui} from '@lingui/react/macro'
import {Newspaper_Stroke2_Corner2_Rounded as Books} from '@/components/icons/Newspaper'
import * as Layout from '@/components/Layout'
import {DocumentGrid} from '@/components/library/DocumentGrid'
import {useDocumentKind} from '@/components/library/useDocumentFacts'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {Empty} from '@/components/notes/Empty'
import {useLibraryAuthorQuery} from '@/state/library/queries/authors'
import {useLibraryDocumentsQuery, useLibraryFeaturedQuery} from '@/state/library/queries/documents'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {Portrait, PortraitWaiting} from './Portrait'

/** Who writes, and all that the library has of them. */
export function LibraryAuthorScreen({route}: ScreenProps<'LibraryAuthor'>) {
  const {slug} = route.params
  const {t} = useLingui()
  const {localizeAuthor} = useLibraryLocale()
  const kindOf = useDocumentKind()
  const person = useLibraryAuthorQuery(slug)
  const documents = useLibraryDocumentsQuery({author: slug})
  // Whoever was pressed in a list stands there at once.
  const listed = useLibraryFeaturedQuery().data?.authors.find(one => one.slug === slug)
  const author = localizeAuthor(person.data ?? listed)
  // Joins the loaded pages into one list, empty before the first. Its first text can also lend the
  // header a name while the author is unknown.
  const texts = documents.data?.pages.flatMap(({data}) => data) ?? []
  return (
    <Layout.Screen testID="libraryAuthor">
      <Layout.ViewHeader title={author?.name ?? texts[0]?.author_name} />
      <DocumentGrid
        documents={texts}
        lineOf={kindOf}
        query={{
          ...documents,
          error: documents.error ?? (texts.length ? null : person.error),
          // Both are asked again, since the error above may come from either. The person's error
          // counts just while there are no texts to show.
          refetch: () => Promise.all([documents.refetch(), person.refetch()]),
        }}
        top={
          author ? <Portrait author={author} /> : person.isError ? undefined : <PortraitWaiting />
        }
        empty={<Empty icon={Books} sentence={t`There are no texts by this author yet.`} page />}
      />
    </Layout.Screen>
  )
}
