/*
 * Lets a post link to products and services found by a search. What is typed settles into `words`,
 * `useLinkable` loads pages for them, and Found joins the pages, drops duplicates and shows a part
 * of the rows. A press on a row, linked or found, goes through `pick` to `onChange`. The links
 * live in `listing` alone, and both the linked things and the found rows are drawn from it, so
 * they agree after each change.
 */
import {useLingui} from '@lingui/react/macro'
import {keepPreviousData, useInfiniteQuery} from '@tanstack/react-query'
import {useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText, InSurface} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {Empty} from '@/components/notes/Empty'
import {Field} from '@/components/studio-kit/Field'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDebouncedValue} from '@/lib/async/slow-values'
import {
  isFull,
  isLinked,
  type LinkSource,
  loadLinkable,
  type Place,
  togglePick,
} from '@/lib/composer/listing/linkable'
import type {ComposerListing, LinkableItem} from '@/lib/composer/listing/listing'
import {cleanError} from '@/lib/errors/texts'
import {LONGEST_SEARCH} from '@/lib/strings/limits'
import {useHaptics} from '@/state/preferences/useHaptics'
import {LinkedThings, LinkRow} from './LinkRow'

interface Props {
  listing: ComposerListing
  onChange: (listing: ComposerListing) => void
  /** The account that writes. */
  did: string
  source: LinkSource
}

/**
 * Milliseconds without a change before the words are searched for.
 */
const SETTLE = 300
/** The picker stands amid what is written: a few rows first, more when asked for. */
const FIRST = 6
/**
 * Rows added by each press on “Show more”: 6, then 18, then 30.
 */
const MORE = 12

/** Picks what a post links to: own things on sale or, by words, those of everybody. */
export function LinkDetails({listing, onChange, did, source}: Props) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const [text, setText] = useState('')
  // Trimmed before the wait, so a space at the end gives the same words and starts no new search.
  const words = useDebouncedValue(text.trim(), SETTLE)
  const found = useLinkable(source, did, words)
  const {link} = listing
  const pick = (item: LinkableItem) => {
    playHaptic('Light')
    // The comparison is by identity: if `togglePick` hands back the very same listing, nothing has
    // changed and the parent is not told.
    const next = togglePick(listing, item)
    if (next !== listing) onChange(next)
  }
  return (
    <View style={a.gap_md}>
      <LinkedThings link={link} onPress={pick} />
      <Field
        kind="search"
        label={source.services ? t`Search products and services` : t`Search products`}
        value={text}
        onChangeText={setText}
        maxLength={LONGEST_SEARCH}
      />
      <Found found={found} words={words} link={link} onPick={pick} />
    </View>
  )
}

/**
 * Pages of results for one account and its words. They count as fresh for a minute, and while
 * another search loads, the earlier rows stay as placeholder data instead of giving way to a blank
 * list.
 */
function useLinkable(source: LinkSource, did: string, words: string) {
  return useInfiniteQuery({
    queryKey: ['linkable', did, words],
    staleTime: 60_000,
    placeholderData: keepPreviousData,
    // Undefined asks for the first page; later ones get the places that the page before named in
    // `next`.
    queryFn: ({pageParam}: {pageParam: Place[] | undefined}) =>
      loadLinkable(source, {did, words}, pageParam),
    initialPageParam: undefined,
    // An empty list has to become undefined, as the query would take it for one more page and
    // `hasNextPage` would stay true.
    getNextPageParam: ({next}) => (next.length ? next : undefined),
  })
}

interface FoundProps {
  found: ReturnType<typeof useLinkable>
  words: string
  link: ComposerListing['link']
  onPick: (item: LinkableItem) => void
}

/**
 * The kind is part of the key, so a product and a service with the same id stay two rows. Found
 * also uses it to drop duplicates: a Map keeps the first position and the last value, so A, B, A
 * becomes A, B with the later copy of A.
 */
const keyOf = ({kind, id}: LinkableItem) => `${kind} ${id}`

function Found({found, words, link, onPick}: FoundProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  // The count is stored with the words it was raised for, which makes a reset needless. After 18
  // rows for “tea”, a search for “cup” finds other words here and falls back to 6. While the old
  // rows still stand in, their count is kept, so the list does not shrink before the new rows
  // arrive.
  const [shown, setShown] = useState({words, count: FIRST})
  const {data, error, isPending, isPlaceholderData, isFetchingNextPage, hasNextPage} = found
  const all = data?.pages.flatMap(({items}) => items) ?? []
  // Another search begins with its first rows again.
  const count = shown.words === words || isPlaceholderData ? shown.count : FIRST
  // What moves up while somebody reads comes with two pages.
  const items = [...new Map(all.map(item => [keyOf(item), item])).values()]
  // True only while there are no rows at all to show. Placeholder data ends the pending state, so
  // a later search dims the earlier rows instead of coming through here.
  if (isPending) {
    return (
      // The rows to come stand free, without lines.
      <InSurface.Provider value={false}>
        <Loading rows={3} leading="thumb" subtitle />
      </InSurface.Provider>
    )
  }
  // Has to follow the pending check, or the first load would read as “nothing on sale”. It covers
  // an empty result as well as a failure that left no rows.
  if (!items.length) return <Nothing error={error} words={words} onRetry={found.refetch} />

  // A full post blocks only further products. Those already linked can still be pressed, so that
  // one can be taken out to make room.
  const full = isFull(link)
  const showMore = () => {
    setShown({words, count: count + MORE})
    // Loads only when the loaded rows do not fill the new count. With 10 loaded and 6 shown, the
    // count becomes 18 and the next page is fetched; with 20 loaded, the press just uncovers more.
    if (items.length < count + MORE && hasNextPage) void found.fetchNextPage()
  }
  return (
    <View style={{opacity: isPlaceholderData ? 0.5 : 1}}>
      {full && (
        <Text style={[a.text_sm, a.leading_snug, a.pb_xs, atoms.text_contrast_medium]}>
          {t`A post links to five products at most.`}
        </Text>
      )}
      {items.slice(0, count).map(item => (
        <LinkRow
          key={keyOf(item)}
          item={item}
          isLinked={isLinked(link, item)}
          disabled={full && item.kind === 'product' && !isLinked(link, item)}
          onPress={onPick}
        />
      ))}
      {isFetchingNextPage ? (
        <Loader size="lg" style={[a.self_center, a.my_md]} />
      ) : error ? (
        <Failed error={error} onRetry={found.fetchNextPage} />
      ) : (
        (items.length > count || hasNextPage) && (
          <Button
            label={t`Show more`}
            size="small"
            color="secondary"
            variant="ghost"
            style={a.mt_xs}
            onPress={showMore}
          >
            <ButtonText>{t`Show more`}</ButtonText>
          </Button>
        )
      )}
    </View>
  )
}

/**
 * The caller decides what trying again means: with no rows it is `refetch`, while below a list it
 * is `fetchNextPage`, which leaves the rows above in place.
 */
interface Failure {
  error: unknown
  onRetry: () => unknown
}

function Failed({error, onRetry}: Failure) {
  const {t} = useLingui()
  return (
    <Empty
      sentence={cleanError(error)}
      action={{label: t`Try again`, onPress: () => void onRetry()}}
      style={a.py_md}
    />
  )
}

/**
 * The error is looked at first, since a failed search would otherwise claim that nothing is on
 * sale. Without one, the words decide between “no match” and “nothing of your own yet”.
 */
function Nothing({error, words, onRetry}: Failure & {words: string}) {
  const {t} = useLingui()
  if (error) return <Failed error={error} onRetry={onRetry} />
  return (
    <Empty
      sentence={
        words
          ? t`Nothing on sale for “${words}”`
          : t`You have nothing on sale yet. Search for what others sell.`
      }
    />
  )
}
