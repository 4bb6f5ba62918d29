/*
 * Holds three tabs of a search that show their results as lists: people, hashtags and passages
 * from the library. The people tab has its own list, since it joins accounts with profiles and
 * loads page after page. The other two only fetch, and leave the choice between hint, loader,
 * failure and rows to Lines, with Line as the look of a row. A query that doesn't count as a
 * search gets a hint in all three.
 */
import {Plural, useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {type ReactNode, useContext} from 'react'
import {Pressable, View} from 'react-native'
import {asText} from '@/base/values'
import {Document_Stroke2_Corner0_Rounded as Page} from '@/components/icons/Document'
import {Hashtag_Stroke2_Corner0_Rounded as Hashtag} from '@/components/icons/Hashtag'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {PersonRow} from '@/components/people/PersonRow'
import {EmbeddedInsetContext} from '@/components/search/inset'
import {Divider, EmptyState, FailedState, LoadingState} from '@/components/search/states'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {searchLibraryPassages} from '@/lib/assistant/api/ask-hub'
import {countsAsSearch} from '@/lib/strings/limits'
import {useLanguagePrefs} from '@/state/preferences'
import {STALE} from '@/state/queries'
import {useLoadOn} from '@/state/queries/useLoadOn'
import {useFoundPeople} from '@/state/search/found-people'
import {useMirvakSearchHashtags, useMirvakSearchUsers} from '@/state/search/queries/own'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

interface Props {
  query: string
  active: boolean
}

export function UsersTabPage({query, active}: Props) {
  const {t} = useLingui()
  const inset = useContext(EmbeddedInsetContext)
  const search = useMirvakSearchUsers(query, active)
  const {data, isError, refetch} = search
  // The users of all pages are matched with people here, and the list and the counts below go by
  // people, not by the raw users.
  const {people, isLoading} = useFoundPeople(data?.pages.flatMap(({users}) => users) ?? [])
  // A page can hold nobody whom the reader wants to see.
  const {isLoadingOn, more} = useLoadOn({
    count: people.length,
    enough: 1,
    pageCount: data?.pages.length ?? 0,
    isBusy: isLoading || !active,
    query: search,
  })
  if (!countsAsSearch(query)) return <EmptyState message={t`Type somebody’s name.`} />
  // Only a failure without data takes the whole page. If a later page fails, the people already
  // found stay, and the footer has the query to tell of it.
  if (isError && !data) return <FailedState onRetry={refetch} />
  if (!people.length) {
    // An empty list is no answer yet while profiles are loading or another page is being fetched,
    // so nobody is told “not found” too early.
    return !data || isLoading || isLoadingOn ? (
      <LoadingState />
    ) : (
      <EmptyState message={t`Nobody found for “${query}”`} />
    )
  }
  // Where no profile came with a person, the row falls back on the user from the search.
  return (
    <List
      data={people}
      keyExtractor={({user}) => user.did}
      keyboardShouldPersistTaps="handled"
      renderItem={({item: {user, profile}, index}) => (
        <PersonRow profile={profile ?? user} noBorder={index === 0} />
      )}
      onEndReached={more}
      contentContainerStyle={{paddingBottom: inset}}
      ListFooterComponent={<NextPage query={search} />}
    />
  )
}

export function HashtagsTabPage({query, active}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {data, isError, refetch} = useMirvakSearchHashtags(query, active)
  // items stays undefined until data is there, which Lines takes for loading. An answer without
  // hashtags becomes an empty list instead, and so reads as nothing found.
  return (
    <Lines
      query={query}
      items={data && (data.hashtags ?? [])}
      isError={isError}
      onRetry={refetch}
      ask={t`Type a word to find hashtags.`}
      nothing={t`No hashtags found for “${query}”`}
      keyOf={({tag}) => tag}
      render={({tag, count}) => (
        <Line
          icon={Hashtag}
          title={`#${tag}`}
          // What was found stands in a post at least: none means that nobody told.
          detail={count > 0 && <Plural value={count} one="# post" other="# posts" />}
          onPress={() => navigation.push('Topic', {topic: tag})}
        />
      )}
    />
  )
}

interface Passage {
  id: string
  title: string
  text: string
}

/** What can't be opened is left out. */
const readPassages = (found: unknown[]): Passage[] =>
  found.flatMap(one => {
    // The entries come untyped. Null or undefined is replaced by an empty object, since taking
    // fields out of either would throw.
    const {id, title, text} = (one ?? {}) as Record<string, unknown>
    // flatMap drops the empty arrays: of null and an entry with the id “tea”, only the second is
    // left. The id is needed to open the document and as the row's key.
    return asText(id) ? [{id: asText(id), title: asText(title), text: asText(text)}] : []
  })

export function LibraryTabPage({query, active}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lang = useLanguagePrefs().appLanguage
  const q = query.trim()
  // The key holds all that changes between requests: the trimmed words and the language. So “tea”
  // and “tea ” share one cached answer, and a change of the app's language asks anew.
  const {data, isError, refetch} = useQuery({
    queryKey: ['library-passages', q, lang],
    queryFn: async () => readPassages(await searchLibraryPassages({q, lang, limit: 20})),
    staleTime: STALE.MINUTES.FIVE,
    enabled: active && countsAsSearch(q),
  })
  return (
    <Lines
      query={query}
      items={data}
      isError={isError}
      onRetry={refetch}
      ask={t`Type a word to look for it in the library.`}
      nothing={t`The library has nothing about “${query}”`}
      keyOf={({id}) => id}
      render={({id, title, text}) => (
        <Line
          icon={Page}
          title={title}
          detail={text}
          onPress={() => navigation.push('LibraryDocument', {slug: id})}
        />
      )}
    />
  )
}

interface LinesProps<Item> {
  query: string
  /**
   * Undefined means that no answer has come; an empty array is an answer with nothing in it.
   */
  items: Item[] | undefined
  isError: boolean
  onRetry: () => unknown
  /** Before anything was typed. */
  ask: string
  nothing: string
  /**
   * Must differ between items, since the list tells its rows apart by it.
   */
  keyOf: (item: Item) => string
  render: (item: Item) => ReactNode
}

function Lines<Item>({
  query,
  items,
  isError,
  onRetry,
  ask,
  nothing,
  keyOf,
  render,
}: LinesProps<Item>) {
  const inset = useContext(EmbeddedInsetContext)
  // This check comes first because a tab without words may have no data at all, and would
  // otherwise show the loader with nothing to wait for.
  if (!countsAsSearch(query)) return <EmptyState message={ask} />
  // Items win over an error, so a failed refresh leaves the lines standing.
  if (!items) return isError ? <FailedState onRetry={onRetry} /> : <LoadingState />
  if (!items.length) return <EmptyState message={nothing} />
  return (
    <List
      data={items}
      keyExtractor={keyOf}
      keyboardShouldPersistTaps="handled"
      renderItem={({item}) => (
        <>
          {render(item)}
          <Divider />
        </>
      )}
      contentContainerStyle={{paddingBottom: inset}}
    />
  )
}

interface LineProps {
  icon: IconComponent
  title: string
  /**
   * A false or empty value leaves the title alone in the row; hashtags without a count rely on it.
   */
  detail: ReactNode
  onPress: () => void
}

/**
 * The title keeps to one line and the detail to two, so a long passage can't stretch its row.
 */
function Line({icon: Icon, title, detail, onPress}: LineProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  return (
    <Pressable
      testID="searchLine"
      accessibilityRole="button"
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_lg,
        a.py_md,
        pressed && atoms.bg_contrast_25,
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          atoms.bg_contrast_50,
          {width: 40, height: 40},
        ]}
      >
        <Icon width={20} fill={atoms.text_contrast_medium.color} />
      </View>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_md, a.font_semi_bold]}>
          {title}
        </Text>
        {!!detail && (
          <Text
            emoji
            numberOfLines={2}
            style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
          >
            {detail}
          </Text>
        )}
      </View>
    </Pressable>
  )
}
