import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import {isRecord} from '@/base/values'
import {PageText_Stroke2_Corner0_Rounded as PageText} from '@/components/icons/PageText'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {Bone} from '@/components/library/Bone'
import {DocumentCover} from '@/components/library/DocumentCover'
import {useDocumentFacts} from '@/components/library/useDocumentFacts'
import {useLibraryLocale} from '@/components/library/useLibraryLocale'
import {useOpenDocument} from '@/components/library/useOpenDocument'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {LibraryDocument, LibraryTopic} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import {documentOfProgress} from '@/lib/library/progress'
import {DoorHead, PlaceChips} from '@/screens/home/room-kit/door'
import {DOOR_PAD, DOOR_SIDE, useToneGround} from '@/screens/home/room-kit/tones'
import {useLibraryPicksQuery} from '@/state/library/queries/picks'
import {useReadingProgressQuery} from '@/state/library/queries/progress'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

const PICKS = 3
/** On a wide screen the covers don't grow any more. */
const WIDEST = 440

const named = <Item extends {slug: string}>(items: unknown[], word: string) =>
  items.filter(
    (item): item is Item => isRecord(item) && !!item.slug && typeof item[word] === 'string',
  )

/** The way into the library: what one is reading, and what else is worth it. */
export function LibraryDoor() {
  const {t} = useLingui()
  const {row} = useReading()
  const ground = useToneGround()
  const navigation = useNavigationDeduped()
  const {localizeTopic} = useLibraryLocale()
  const picks = useLibraryPicksQuery()
  const {data} = picks
  const {begun, isKnown} = useBegun()
  const reads = named<LibraryDocument>(data?.reads ?? [], 'title')
  const topics = named<LibraryTopic>(data?.topics ?? [], 'name')
  const first = begun ?? reads[0]
  // Its place is held: what stands below must not move, nor a book change under the finger.
  if (!isKnown || (picks.isLoading && !picks.failureCount)) return <Waiting />
  if (!first) {
    return picks.isError ? (
      <LoadError
        variant="row"
        sentence={t`The library could not be loaded.`}
        onRetry={() => void picks.refetch()}
      />
    ) : null
  }
  const more = reads.filter(({slug}) => slug !== first.slug).slice(0, PICKS)
  return (
    <View testID="libraryDoor" style={[styles.door, {backgroundColor: ground}]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Library`}
        accessibilityHint={t`Opens the library`}
        onPress={() => navigation.push('Library')}
        style={({pressed}) => [{paddingHorizontal: DOOR_PAD}, pressed && {opacity: 0.6}]}
      >
        <DoorHead
          kind="library"
          glyph={<PageText size="xs" fill="#FFFFFF" />}
          label={t`Library`}
          meta={begun ? t`Continue reading` : undefined}
        />
      </Pressable>
      <First document={first} />
      {more.length > 0 && (
        <View style={[row, {gap: SPACE.md, paddingHorizontal: DOOR_PAD}]}>
          {more.map(document => (
            <Pick key={document.slug} document={document} />
          ))}
        </View>
      )}
      <PlaceChips
        kind="library"
        chips={topics.map(topic => ({
          key: topic.slug,
          label: localizeTopic(topic).name,
          hint: t`Opens the topic`,
          onPress: () => navigation.push('LibraryTopic', {slug: topic.slug}),
        }))}
      />
    </View>
  )
}

/** What one has read last and not finished. */
function useBegun(): {begun?: LibraryDocument; isKnown: boolean} {
  const {hasSession} = useSession()
  const {data = [], isLoading, failureCount} = useReadingProgressQuery(hasSession)
  const [latest] = data
    .filter(({scroll_pct, is_completed}) => scroll_pct > 0 && !is_completed)
    .toSorted((one, other) => other.updated_at.localeCompare(one.updated_at))
  return {
    begun: latest && {...documentOfProgress(latest), progress: latest},
    isKnown: !isLoading || failureCount > 0,
  }
}

/** As high as the door will be. */
function Waiting() {
  const {row} = useReading()
  const ground = useToneGround()
  const width = usePickWidth()
  return (
    <View testID="libraryDoorWaits" style={[styles.door, {backgroundColor: ground}]}>
      <View style={{gap: SPACE.md, paddingHorizontal: DOOR_PAD}}>
        <Bone width="40%" height={24} />
        <Bone width="100%" height={110} borderRadius={10} />
        <View style={[row, {gap: SPACE.md}]}>
          {Array.from({length: PICKS}, (_, at) => (
            <Bone key={at} width={width} height={width * 1.3} borderRadius={10} />
          ))}
        </View>
        <Bone width="80%" height={36} borderRadius={18} />
      </View>
    </View>
  )
}

function usePickWidth() {
  const {width} = useWindowDimensions()
  const room = Math.min(width, WIDEST) - 2 * (DOOR_SIDE + DOOR_PAD) - (PICKS - 1) * SPACE.md
  return Math.floor(room / PICKS)
}

function First({document}: {document: LibraryDocument}) {
  const {t} = useLingui()
  const {listed, row, textStart} = useReading()
  const {text_contrast_medium} = useTheme().atoms
  const {localizeCard} = useLibraryLocale()
  const factsOf = useDocumentFacts()
  const open = useOpenDocument()
  const doc = localizeCard(document)
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={listed([doc.title, doc.author_name])}
      accessibilityHint={t`Opens the text`}
      onPress={() => open(doc.slug)}
      style={({pressed}) => [
        row,
        a.align_center,
        {gap: SPACE.md, paddingHorizontal: DOOR_PAD},
        pressed && {opacity: 0.6},
      ]}
    >
      <DocumentCover doc={doc} width={84} height={110} borderRadius={10} />
      <View style={[a.flex_1, a.gap_xs]}>
        <Text emoji numberOfLines={3} style={[a.text_xl, a.font_bold, a.leading_snug, textStart]}>
          {doc.title}
        </Text>
        {!!doc.summary && (
          <Text numberOfLines={2} style={[a.text_sm, a.leading_snug, textStart]}>
            {doc.summary}
          </Text>
        )}
        <Text numberOfLines={1} style={[a.text_sm, textStart, text_contrast_medium]}>
          {factsOf(doc)}
        </Text>
      </View>
    </Pressable>
  )
}

function Pick({document}: {document: LibraryDocument}) {
  const {listed} = useReading()
  const {t} = useLingui()
  const {localizeCard} = useLibraryLocale()
  const open = useOpenDocument()
  const doc = localizeCard(document)
  const width = usePickWidth()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={listed([doc.title, doc.author_name])}
      accessibilityHint={t`Opens the text`}
      onPress={() => open(doc.slug)}
      style={({pressed}) => pressed && {opacity: 0.6}}
    >
      <DocumentCover doc={doc} width={width} height={width * 1.3} borderRadius={10} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  door: {
    marginHorizontal: DOOR_SIDE,
    marginTop: DOOR_SIDE,
    paddingVertical: DOOR_PAD,
    borderRadius: 18,
    gap: SPACE.md,
  },
})
