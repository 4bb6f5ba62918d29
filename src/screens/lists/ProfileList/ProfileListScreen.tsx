import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {ListView} from '@/atproto/lexicon/graph'
import {moderateUserList} from '@/atproto/moderation/decide'
import {ComposeFAB} from '@/components/controls/ComposeFAB'
import {useDialogControl} from '@/components/Dialog'
import {BulletList_Stroke2_Corner0_Rounded as ListIcon} from '@/components/icons/BulletList'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Loader} from '@/components/Loader/Loader'
import * as Hider from '@/components/lists/Hider'
import {ListAddRemoveUsersDialog} from '@/components/lists/ListAddRemoveUsersDialog'
import {MOD_LIST} from '@/components/lists/ListCard'
import type {PageProps} from '@/components/Pager/PagerItem'
import {PagerWithHeader} from '@/components/Pager/PagerWithHeader'
import {WatchHeader} from '@/components/Pager/WatchHeader'
import {atoms as a} from '@/components/theme'
import {kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {makeRecordUri} from '@/lib/links/urls'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useResolveUriQuery} from '@/state/feeds/queries/source/resolve-did'
import {useListQuery} from '@/state/lists/queries/list'
import {useModerationOpts} from '@/state/moderation/options'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'
import {useWholeShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useSetTitle} from '@/state/shell/status-bar/title'
import {AboutSection} from './AboutSection'
import {FeedSection} from './FeedSection'
import {ListHeader} from './ListHeader'
import {ListHiddenScreen} from './ListHiddenScreen'
import {OptionsMenu} from './OptionsMenu'

type Props = ScreenProps<'ProfileList'>

/** Somebody's list: its posts, its people, and what one can do with it. */
export function ProfileListScreen(props: Props) {
  useWholeShell()
  return (
    <Layout.Screen testID="profileListScreen">
      <ProfileListScreenInner {...props} />
    </Layout.Screen>
  )
}

function ProfileListScreenInner({route}: Props) {
  const {t} = useLingui()
  const {name, rkey} = route.params
  // The route's name and key make a URI that has to be resolved first. Until then the list query
  // below gets undefined for its URI.
  const address = useResolveUriQuery(makeRecordUri(name, 'app.zudi.graph.list', rkey))
  const query = useListQuery(address.data?.uri)
  // Nothing is shown before it is known what the reader wants to see.
  const preferences = usePreferencesQuery()
  const moderationOpts = useModerationOpts()
  const {currentAccount} = useSession()
  const {data: list} = query
  // The first step that has no data yet, in the order preferences, address, list. Its error is
  // shown and its refetch is what a retry calls: with preferences loaded but no address, a retry
  // resolves the address again and leaves the list query alone.
  const asked = preferences.data ? (address.data ? query : address) : preferences
  const {error} = asked
  // Comes before any look at the error, so a list that is already there stays on the screen when a
  // later fetch fails.
  if (list && moderationOpts) {
    const isOwner = list.creator.did === currentAccount?.did
    const modui = moderateUserList(list, moderationOpts).ui('contentView')
    // The key gives another list a fresh hider, so what was revealed for one does not carry over
    // to the next. Owners start with their list visible and may override; others may do so unless
    // the moderation rules it out.
    return (
      <Hider.Outer
        key={list.uri}
        modui={modui}
        isContentVisibleInitialState={isOwner}
        allowOverride={isOwner || !modui.noOverride}
      >
        <ListHiddenScreen list={list} />
        <Hider.Content>
          <ProfileListScreenLoaded list={list} isOwner={isOwner} />
        </Hider.Content>
      </Hider.Outer>
    )
  }
  // A refusal counts as a list that is gone and gets no retry, unlike the other errors.
  const isMissing = kindOf(error) === 'refused'
  return (
    <>
      <Layout.ViewHeader title="" />
      {isMissing ? (
        <LoadError
          icon={ListIcon}
          title={t`This list does not exist`}
          message={t`Its owner may have deleted it.`}
        />
      ) : error ? (
        <LoadError
          title={t`The list could not be loaded`}
          message={cleanError(error)}
          onRetry={() => void asked.refetch()}
        />
      ) : (
        <View style={[a.flex_1, a.align_center, {paddingTop: 120}]}>
          <Loader size="xl" />
        </View>
      )}
    </>
  )
}

/** The name stands about so far below the top of the header. */
const NAME_ENDS = 48

function ProfileListScreenLoaded({list, isOwner}: {list: ListView; isOwner: boolean}) {
  const {t} = useLingui()
  const {openComposer} = useOpenComposer()
  // Set by the watcher in the header. The bar stays without a title while the name can still be
  // read below it, so the name does not stand there twice.
  const [isNameGone, setNameGone] = useState(false)
  const [openPage, setOpenPage] = useState(0)
  // One dialog, opened from the menu and from both pages. It is mounted for the owner only, so the
  // pages get no handler for anybody else and leave out their buttons.
  const people = useDialogControl()
  // Decides the tabs and the pages alike, and they must match in number and order: one of each for
  // a moderation list, otherwise posts first and people second. The compose button checks it too,
  // because page 0 is the people there and not the posts.
  const isModeration = list.purpose === MOD_LIST
  useSetTitle(list.name)
  const feed = (page: PageProps) => (
    <FeedSection page={page} uri={list.uri} onAddPeople={isOwner ? people.open : undefined} />
  )
  const about = (page: PageProps) => (
    <AboutSection page={page} list={list} onAddPeople={isOwner ? people.open : undefined} />
  )
  return (
    <>
      <Layout.ViewHeader
        title={isNameGone ? list.name : ''}
        renderButton={() => <OptionsMenu list={list} onAddPeople={people.open} />}
      />
      <PagerWithHeader
        testID="listTabs"
        items={isModeration ? [t`People`] : [t`Posts`, t`People`]}
        isHeaderReady
        onPageSelected={setOpenPage}
        floating={!isModeration && openPage === 0 && <ComposeFAB onPress={() => openComposer()} />}
        renderHeader={() => (
          <>
            <WatchHeader end={NAME_ENDS} onChange={setNameGone} />
            <ListHeader list={list} />
          </>
        )}
      >
        {isModeration ? about : [feed, about]}
      </PagerWithHeader>
      {isOwner && <ListAddRemoveUsersDialog control={people} list={list} />}
    </>
  )
}
