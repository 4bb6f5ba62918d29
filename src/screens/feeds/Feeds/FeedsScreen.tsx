import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {type ReactNode, type RefObject, useEffect, useEffectEvent, useRef, useState} from 'react'
import {type TextInputInstance, useWindowDimensions, View} from 'react-native'
import {scheduleOnRN} from 'react-native-worklets'
import {type Store, useStore} from '@/base/store'
import {Button, ButtonIcon} from '@/components/Button/Button'
import * as FeedCard from '@/components/feeds/card/FeedCard'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {SettingsSliderVertical_Stroke2_Corner0_Rounded as Arrange} from '@/components/icons/SettingsSliderVertical'
import * as Layout from '@/components/Layout'
import {List, type ListRef} from '@/components/List/List'
import {ScrollProvider, useScrollHandlers} from '@/components/List/ScrollProvider'
import {Loader} from '@/components/Loader/Loader'
import {Divider} from '@/components/notes/Divider'
import {FeedFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {SearchInput} from '@/components/SearchInput/SearchInput'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {NoFollowingFeed, NoSavedFeedsOfAnyType} from '@/screens/feeds/SavedFeeds/notices'
import {usePopularFeedsQuery} from '@/state/feeds/queries/source/popular'
import {useSavedFeeds} from '@/state/feeds/queries/source/saved'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useWholeShell} from '@/state/shell/minimal-mode'
import {FeedsAboutHeader, FeedsSavedHeader} from './headers'
import {type FeedsRow, feedsRows} from './rows'
import {FeedOrFollowing, SavedFeedPlaceholder} from './saved-rows'
import {useFeedSearch} from './useFeedSearch'

const ABOVE_FIELD = 12

/** The reader's feeds, and others to find. */
export function FeedsScreen() {
  const {hasSession} = useSession()
  const {height} = useWindowDimensions()
  const bottom = useBottomBarOffset(24)
  const saved = useSavedFeeds()
  const popular = usePopularFeedsQuery()
  const search = useFeedSearch()
  const [isRefreshing, setRefreshing] = useState(false)
  const [isSearching, setSearching] = useState(false)
  const list = useRef<ListRef<FeedsRow>>(null)
  const field = useRef<TextInputInstance>(null)
  const fieldTop = useRef(0)
  useWholeShell()
  const rows = feedsRows({hasSession, saved, popular, search: search.state})
  const {isActive} = search.state

  /** The field goes to the top as soon as there is room below it: what is found shows above the keyboard. */
  const bringUpSearch = useEffectEvent(() => {
    const at = rows.findIndex(({type}) => type === 'popularFeedsHeader')
    const top = list.current?.getLayout(at)?.y ?? 0
    list.current?.scrollToOffset({offset: top + fieldTop.current - ABOVE_FIELD, animated: true})
  })
  useEffect(() => {
    if (!isSearching) return
    const frame = requestAnimationFrame(bringUpSearch)
    return () => cancelAnimationFrame(frame)
  }, [isSearching, isActive])

  const refresh = async () => {
    setRefreshing(true)
    await Promise.all([saved.refetch(), popular.refetch()])
    setRefreshing(false)
  }
  const render = (row: FeedsRow) => {
    switch (row.type) {
      case 'savedFeedsHeader':
        return <FeedsSavedHeader />
      case 'savedFeedPlaceholder':
        return <SavedFeedPlaceholder />
      case 'savedFeed':
        return <FeedOrFollowing savedFeed={row.savedFeed} />
      case 'noFollowingFeed':
        return (
          <>
            <NoFollowingFeed />
            <Divider />
          </>
        )
      case 'savedFeedNoResults':
        return (
          <>
            <NoSavedFeedsOfAnyType onFind={() => field.current?.focus()} />
            <Divider />
          </>
        )
      case 'popularFeedsHeader':
        return (
          <>
            <FeedsAboutHeader />
            <View
              style={[a.px_lg, a.pb_md]}
              onLayout={({nativeEvent}) => {
                fieldTop.current = nativeEvent.layout.y
              }}
            >
              <Field
                search={search}
                inputRef={field}
                onFocus={() => setSearching(true)}
                onBlur={() => setSearching(false)}
              />
            </View>
          </>
        )
      case 'popularFeedsLoading':
        return <FeedFeedLoadingPlaceholder />
      case 'popularFeed':
        return (
          <>
            <FeedCard.Default view={row.feed} style={[a.flex_col, a.px_lg, a.py_lg]} />
            <Divider />
          </>
        )
      case 'popularFeedsLoadingMore':
        return (
          <View style={[a.align_center, a.py_2xl]}>
            <Loader size="2xl" />
          </View>
        )
      case 'popularFeedsNoResults':
        return <NothingFound words={search.words} />
      case 'error':
        return (
          <ErrorMessage
            isPart
            message={row.error}
            onPressTryAgain={() => {
              if (row.key === 'savedFeedsError') void saved.refetch()
              else if (isActive) search.submit()
              else void (popular.data ? popular.fetchNextPage() : popular.refetch())
            }}
          />
        )
    }
  }
  return (
    <Layout.Screen testID="feedsScreen">
      <Head hasSession={hasSession} />
      <KeyboardLeavesOnDrag>
        <List
          ref={list}
          data={rows}
          keyExtractor={({key}) => key}
          getItemType={({type}) => type}
          renderItem={({item}) => render(item)}
          keyboardShouldPersistTaps="handled"
          refreshing={isRefreshing}
          onRefresh={() => void refresh()}
          onEndReachedThreshold={2}
          onEndReached={() => {
            const {hasNextPage, isFetching, error} = popular
            if (!isActive && hasNextPage && !isFetching && !error) void popular.fetchNextPage()
          }}
          // Room for the field to stay at the top, however little is found.
          contentContainerStyle={{paddingBottom: isSearching || isActive ? height : bottom}}
        />
      </KeyboardLeavesOnDrag>
    </Layout.Screen>
  )
}

/** The list also scrolls by itself, to bring up the field: the list's own way would end the typing then. */
function KeyboardLeavesOnDrag({children}: {children: ReactNode}) {
  const outer = useScrollHandlers()
  return (
    <ScrollProvider
      {...outer}
      onBeginDrag={(event, context) => {
        'worklet'
        outer.onBeginDrag?.(event, context)
        scheduleOnRN(dismissKeyboard)
      }}
    >
      {children}
    </ScrollProvider>
  )
}

function Head({hasSession}: {hasSession: boolean}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  return (
    <Layout.ViewHeader
      title={t`Feeds`}
      renderButton={() =>
        hasSession && (
          <Button
            testID="editFeeds"
            label={t`Arrange your feeds`}
            size="small"
            shape="round"
            color="secondary"
            variant="ghost"
            onPress={() => navigation.navigate('SavedFeeds')}
          >
            <ButtonIcon icon={Arrange} size="lg" />
          </Button>
        )
      }
    />
  )
}

interface FieldProps {
  search: ReturnType<typeof useFeedSearch>
  inputRef: RefObject<TextInputInstance | null>
  onFocus: () => void
  onBlur: () => void
}

function Field({search, ...rest}: FieldProps) {
  const {t} = useLingui()
  const query = useStore(search.words)
  return (
    <SearchInput
      {...rest}
      testID="feedsSearch"
      label={t`Search feeds`}
      value={query}
      onChangeText={search.type}
      onSubmitEditing={search.submit}
    />
  )
}

function NothingFound({words}: {words: Store<string>}) {
  const {t} = useLingui()
  const query = useStore(words).trim()
  const {text_contrast_medium} = useTheme().atoms
  const {width} = useWindowDimensions()
  return (
    <View style={[a.px_lg, a.py_xl, {paddingBottom: width * 1.5}]}>
      <Text style={[a.text_lg, a.leading_snug, text_contrast_medium]}>
        {query ? t`No feeds found for “${query}”` : t`There are no feeds to show now`}
      </Text>
    </View>
  )
}
