/*
 * Lays documents out in rows of two inside a paged list. The flat list is cut into rows first, and
 * PagedList then treats each row as one item, while paging stays with the query the caller passes
 * in. A press on a card goes to the shared opener. While loading, a skeleton with the same row and
 * cell styles stands in, so little moves when the covers arrive.
 */
import type {ComponentProps, ReactElement, ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {PagedList} from '@/components/List/PagedList'
import type {LibraryDocument} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import {Bone} from './Bone'
import {GridDocumentCard} from './BrowseCards'
import {useOpenDocument} from './useOpenDocument'

/**
 * GridWaiting writes its two cells out by itself, so a change here needs one there too.
 */
const COLUMNS = 2

interface Props {
  documents: readonly LibraryDocument[]
  query: ComponentProps<typeof PagedList>['query']
  top?: ReactElement
  empty: ReactNode
  /** What stands under a cover, where it isn't who wrote it. */
  lineOf?: (document: LibraryDocument) => string
}

/** Documents side by side, page by page. */
export function DocumentGrid({documents, query, top, empty, lineOf}: Props) {
  const {row} = useReading()
  const open = useOpenDocument()
  // Five documents become rows of 2, 2 and 1. The short row gets an empty cell, without which its
  // only card would stretch over the full width.
  const rows = rowsOf(documents)
  return (
    <PagedList
      items={rows}
      keyOf={([first]) => first.slug}
      renderItem={({item}) => (
        <View style={[row, styles.row]}>
          {item.map(doc => (
            <GridDocumentCard key={doc.slug} doc={doc} line={lineOf?.(doc)} onPress={open} />
          ))}
          {item.length < COLUMNS && <View style={styles.cell} />}
        </View>
      )}
      top={top}
      loading={<GridWaiting />}
      empty={empty}
      query={query}
    />
  )
}

/**
 * A row is made only when a document is about to go into it, so no row is empty and keyOf can rely
 * on the first one. No documents give no rows.
 */
function rowsOf(documents: readonly LibraryDocument[]) {
  const rows: LibraryDocument[][] = []
  for (const [at, document] of documents.entries()) {
    // True at 0, 2, 4 and so on, so the push below finds a row from the very first document.
    if (at % COLUMNS === 0) rows.push([])
    rows[rows.length - 1].push(document)
  }
  return rows
}

/** Two rows of covers, until they are there. */
function GridWaiting() {
  const {row} = useReading()
  return (
    <View testID="libraryWaiting">
      {[0, 1].map(line => (
        <View key={line} style={[row, styles.row]}>
          {[0, 1].map(cell => (
            <View key={cell} style={styles.cell}>
              <Bone width="100%" height="auto" borderRadius={16} style={{aspectRatio: 0.85}} />
              <Bone width="60%" height={10} style={{marginTop: 8, marginBottom: 6}} />
            </View>
          ))}
        </View>
      ))}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: SPACE.lg, gap: SPACE.md, paddingBottom: SPACE.sm},
  cell: {flex: 1},
})
