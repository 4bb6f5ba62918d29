/*
 * Joins a search field to an endless grid of GIFs. What is typed goes into the field at once, but
 * reaches the query trimmed and throttled, so that not each letter starts a search. The pages that
 * come back are flattened into one list, and a chosen GIF is handed up unchanged through
 * onSelectGif.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import type {ListRef} from '@/components/List/List'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {NextPage} from '@/components/List/NextPage'
import * as TextField from '@/components/TextField'
import {atoms as a, useBreakpoints} from '@/components/theme'
import type {Gif} from '@/lib/api/gifs'
import {useThrottledValue} from '@/lib/async/slow-values'
import {cleanError} from '@/lib/errors/texts'
import {LONGEST_SEARCH} from '@/lib/strings/limits'
import {useGifSearch} from '@/state/composer/queries/gif-search'
import {GifPreview} from './GifPreview'

/**
 * The interval given to the throttle; a smaller one follows the typing more closely at the price
 * of more searches.
 */
const SEARCH_EVERY = 500

/** The search for a GIF. Before anything is typed it shows those that many people send today. */
export function GifList({onSelectGif}: {onSelectGif: (gif: Gif) => void}) {
  const {t} = useLingui()
  const {gtTablet} = useBreakpoints()
  const list = useRef<ListRef<Gif>>(null)
  // A first guess that holds until the floating header reports its real height. The list uses it
  // as its offset, so that the first row doesn't lie beneath the search field.
  const [headerHeight, setHeaderHeight] = useState(96)
  // Kept exactly as typed, spaces included, because it is the value of the input.
  const [text, setText] = useState('')
  // Trimming comes first, so "cat" and "cat " are the same search. The message for no results
  // quotes these words and not the field, which may already be ahead.
  const words = useThrottledValue(text.trim(), SEARCH_EVERY)
  const found = useGifSearch(words)
  const {data, error, isPending, isFetchingNextPage, hasNextPage, fetchNextPage, refetch} = found
  const gifs = data?.pages.flatMap(page => page.gifs) ?? []

  // New words bring other results, so the list jumps back to its top without animation; otherwise
  // one would land somewhere in the middle of them.
  const search = (typed: string) => {
    setText(typed)
    list.current?.scrollToOffset({offset: 0, animated: false})
  }
  return (
    <>
      <Dialog.FloatingHeader onHeight={setHeaderHeight} style={a.px_lg}>
        <TextField.Root>
          <TextField.Icon icon={Glass} />
          <TextField.Input
            label={t`Search GIFs`}
            value={text}
            onChangeText={search}
            returnKeyType="search"
            autoCorrect={false}
            maxLength={LONGEST_SEARCH}
          />
        </TextField.Root>
      </Dialog.FloatingHeader>
      <Dialog.Handle />
      <Dialog.InnerFlatList
        ref={list}
        // The number of columns can't change in a list that stands.
        key={gtTablet ? 3 : 2}
        numColumns={gtTablet ? 3 : 2}
        headerOffset={headerHeight}
        data={gifs}
        keyExtractor={({url}) => url}
        keyboardDismissMode="on-drag"
        contentContainerStyle={{paddingHorizontal: 12}}
        renderItem={({item}) => (
          <View style={[a.flex_1, {paddingHorizontal: 4}]}>
            <GifPreview gif={item} onSelectGif={onSelectGif} />
          </View>
        )}
        onEndReachedThreshold={2}
        onEndReached={() => {
          // After an error, reaching the end asks for nothing more by itself; without that check a
          // failing page would be requested again with further scrolling.
          if (hasNextPage && !isFetchingNextPage && !error) void fetchNextPage()
        }}
        ListEmptyComponent={
          <ListMaybePlaceholder
            isLoading={isPending}
            isError={Boolean(error)}
            errorMessage={error ? cleanError(error) : undefined}
            emptyType="results"
            emptyMessage={t`No GIFs found for “${words}”`}
            onRetry={() => void refetch()}
          />
        }
        ListFooterComponent={gifs.length ? <NextPage query={found} /> : null}
      />
    </>
  )
}
