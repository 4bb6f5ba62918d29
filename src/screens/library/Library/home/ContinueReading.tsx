/*
 * Turns a reader's progress entries into a sideways row of covers, each with a bar for how far the
 * text was read. ContinueReading picks and orders the entries and pairs them with the fuller
 * documents by id; Tile draws one of them and opens it by the slug that the entry carries. The
 * entries decide what is shown, so a text whose document has not been loaded still gets a tile.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DocumentCover} from '@/components/library/DocumentCover'
import {SectionHeader} from '@/components/library/SectionHeader'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {useOpenDocument} from '@/components/library/useOpenDocument'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import type {LibraryDocument, ReadingProgress} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import {documentOfProgress} from '@/lib/library/progress'

interface Props {
  entries: readonly ReadingProgress[]
  /** Those that are known, with more than an entry tells. */
  documents: readonly LibraryDocument[]
}

/** What somebody has begun, the latest first, each with how far they are. */
export function ContinueReading({entries, documents}: Props) {
  const {t} = useLingui()
  // Entries at 0 and those marked completed drop out, the latter even when scroll_pct is below 1.
  // toSorted makes a new array, so the caller's list keeps its order. Dates are compared as text,
  // which gives the latest first as long as their text sorts the way time does.
  const begun = entries
    .filter(({scroll_pct, is_completed}) => scroll_pct > 0 && !is_completed)
    .toSorted((one, other) => other.updated_at.localeCompare(one.updated_at))
  // Without a begun text the heading goes too, not just the row.
  if (!begun.length) return null
  return (
    <View testID="continueReading">
      <SectionHeader label={t`Continue reading`} />
      <DraggableScrollView
        contentContainerStyle={{
          gap: SPACE.md,
          paddingHorizontal: SPACE.lg,
          paddingBottom: SPACE.xl,
        }}
      >
        {begun.map(entry => (
          <Tile
            key={entry.document_id}
            entry={entry}
            document={documents.find(({id}) => id === entry.document_id)}
          />
        ))}
      </DraggableScrollView>
    </View>
  )
}

function Tile({entry, document}: {entry: ReadingProgress; document?: LibraryDocument}) {
  const {t} = useLingui()
  const {localizeCard} = useLibraryLocale()
  const {alignStart} = useReading()
  const open = useOpenDocument()
  // A document that was not found in the list is built from the entry itself; both kinds then pass
  // through localizeCard.
  const doc = localizeCard(document ?? documentOfProgress(entry))
  // A fraction becomes a whole percentage for both the spoken hint and the width of the bar: 0.426
  // gives 43, and a bare start of 0.004 gives 0.
  const share = Math.round(entry.scroll_pct * 100)
  return (
    <Pressable
      testID={`continue-${entry.document_slug}`}
      accessibilityRole="button"
      accessibilityLabel={doc.title || t`A text that you have begun`}
      accessibilityHint={t`Continues where you stopped, at ${share}%`}
      onPress={() => open(entry.document_slug)}
      style={({pressed}) => [{width: WIDTH}, pressed && {opacity: 0.92}]}
    >
      <View style={styles.cover}>
        <DocumentCover doc={doc} width={WIDTH} height={130} borderRadius={0} />
        <View style={[styles.track, alignStart]}>
          <View style={[styles.fill, {width: `${share}%`}]} />
        </View>
      </View>
      <Text emoji numberOfLines={1} style={styles.title}>
        {doc.title}
      </Text>
    </Pressable>
  )
}

const WIDTH = 100

const styles = StyleSheet.create({
  cover: {borderRadius: 12, borderCurve: 'continuous', overflow: 'hidden'},
  track: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 3,
    backgroundColor: 'rgba(0,0,0,0.3)',
  },
  fill: {height: 3, borderRadius: 1.5, backgroundColor: '#fff'},
  title: {fontSize: 11, lineHeight: 15, fontWeight: '500', paddingTop: 6},
})
