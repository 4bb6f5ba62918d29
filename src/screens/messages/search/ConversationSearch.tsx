import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type RefObject, useEffect, useEffectEvent} from 'react'
import {View} from 'react-native'
import {type Store, useStore} from '@/base/store'
import {GoBackButton} from '@/components/Button/GoBackButton'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {PagedList} from '@/components/List/PagedList'
import {Loader} from '@/components/Loader/Loader'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {countsAsSearch} from '@/lib/strings/limits'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useOwnConvoPart} from '@/state/messages/own/provider'
import {
  useFlattenedSearchResults,
  useMessageSearch,
  useSearchState,
} from '@/state/messages/queries/search'
import {closeSearch, forgetWanted, useIsSearching, useWantedMessage} from '@/state/messages/search'
import {pauseRecording} from '@/state/messages/voice/recording'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useBackButton} from '@/state/shell/layers'
import {HEAD_H} from '../head/HeadFrame'
import type {MessagesListHandle} from '../list/MessagesList'
import type {Member} from '../message/context'
import {SearchResult} from './SearchResult'

interface Props {
  /** Where a found message is shown. */
  list: RefObject<MessagesListHandle | null>
  /** It stands at its end for the first time. */
  hasScrolled: Store<boolean>
  /** Those of the conversation, unless others are named. */
  members?: readonly Member[]
  /** Hears whether it lies over them. */
  onOpen: (isOpen: boolean) => void
}

/** Takes the place of an own conversation's head and messages while somebody searches in it. */
export function ConversationSearch({list, hasScrolled, members, onOpen}: Props) {
  const own = useOwnConvoPart(({convo}) => ({convo}))
  const convoId = own?.convo?.id
  const isOpen = useIsSearching(convoId)
  const wanted = useWantedMessage(convoId)
  const isDue = useStore(hasScrolled, isSettled => isSettled && !!wanted)
  const show = useEffectEvent((id: string) => {
    forgetWanted()
    list.current?.scrollToMessage(id)
  })
  useEffect(() => {
    if (wanted && isDue) show(wanted)
  }, [wanted, isDue])
  // The next visit begins with the messages.
  useEffect(() => (isOpen ? closeSearch : undefined), [isOpen])
  useEffect(() => onOpen(isOpen), [isOpen, onOpen])
  if (!isOpen || !convoId) return null
  return (
    <SearchPage
      convoId={convoId}
      members={members ?? own?.convo?.members ?? []}
      onChoose={id => {
        closeSearch()
        list.current?.scrollToMessage(id)
      }}
    />
  )
}

interface PageProps {
  convoId: string
  members: readonly Member[]
  onChoose: (messageId: string) => void
}

function SearchPage({convoId, members, onChoose}: PageProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const {top} = useSafeAreaInsets()
  const {query, debouncedQuery, isSearching, setQuery, clearSearch} = useSearchState()
  useBackButton(closeSearch, useIsFocused())
  // It lies over what is being spoken, and is no layer.
  useEffect(pauseRecording, [])
  return (
    <View style={[a.absolute, a.inset_0, a.z_20, atoms.bg, {paddingTop: top}]}>
      <View style={[reading.row, a.align_center, a.px_lg, a.gap_sm, {minHeight: HEAD_H}]}>
        <GoBackButton label={t`Close the search`} onPress={closeSearch} />
        <View style={a.flex_1}>
          <SearchInput
            autoFocus
            testID="searchMessagesInput"
            label={t`Search this chat`}
            placeholder={t`Search`}
            value={query}
            onChangeText={text => (text ? setQuery(text) : clearSearch())}
          />
        </View>
      </View>
      <Results
        convoId={convoId}
        members={members}
        query={debouncedQuery}
        isSettling={isSearching && countsAsSearch(query)}
        onChoose={onChoose}
      />
    </View>
  )
}

interface ResultsProps extends PageProps {
  query: string
  /** Something is typed that is still to be searched for. */
  isSettling: boolean
}

function Results({convoId, members, query, isSettling, onChoose}: ResultsProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const search = useMessageSearch(convoId, query)
  const own = useOwnConvoPart(({convo}) => ({convo}))
  const isBlocked = useIsBlocked()
  const found = useFlattenedSearchResults(search.data?.pages).filter(
    ({sender}) => own?.convo?.type !== 'group' || !isBlocked(sender.did),
  )
  const nothing = t`No message says “${query}”.`
  useAnnounced(search.isSuccess && !search.isFetching && !isSettling && !found.length && nothing)
  const loading = (
    <View style={[a.align_center, a.pt_5xl]}>
      <Loader size="xl" />
    </View>
  )
  if (!found.length && isSettling) return loading
  if (!countsAsSearch(query)) {
    return (
      <Text style={[a.text_md, a.text_center, a.px_2xl, a.pt_5xl, text_contrast_medium]}>
        {t`Find what was said here.`}
      </Text>
    )
  }
  return (
    <PagedList
      items={found}
      keyOf={({id}) => id}
      renderItem={({item}) => (
        <SearchResult
          message={item}
          query={query}
          members={members}
          onPress={() => onChoose(item.id)}
        />
      )}
      loading={loading}
      emptyIcon={Glass}
      emptyMessage={nothing}
      query={search}
    />
  )
}
