import {useLingui} from '@lingui/react/macro'
import {type Ref, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import type {Output} from '@/atproto/lexicon/methods'
import {BulletList_Stroke2_Corner0_Rounded as Lists} from '@/components/icons/BulletList'
import {Error as LoadError} from '@/components/List/Error'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import * as ListCard from '@/components/lists/ListCard'
import {Empty} from '@/components/notes/Empty'
import {BUTTON_ROOM} from '@/components/Pager/AboveTabs'
import type {PageProps} from '@/components/Pager/PagerItem'
import {type PageHandle, usePageTop} from '@/components/Pager/usePageTop'
import {StarterPackCard, StarterPackCardSkeleton} from '@/components/starter-packs/StarterPackCard'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {useProfileListsQuery} from '@/state/lists/queries/profile-lists'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useActorStarterPacksQuery} from '@/state/starter-packs/queries/actor-starter-packs'

type Row =
  | {type: 'pack'; view: Output<'app.zudi.graph.getActorStarterPacks'>['starterPacks'][number]}
  | {type: 'list'; view: Output<'app.zudi.graph.getLists'>['lists'][number]}

interface Props extends PageProps {
  ref?: Ref<PageHandle>
  did: string
}

/** What an account has gathered: its starter packs, then its lists. */
export function ProfileListsSection({
  ref,
  did,
  headerHeight,
  minHeight,
  isFocused,
  scrollElRef,
}: Props) {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(BUTTON_ROOM)
  const [isRefreshing, setRefreshing] = useState(false)
  const packs = useActorStarterPacksQuery(did)
  // The lists come below: as long as there are more packs, nobody sees them.
  const lists = useProfileListsQuery(did, {enabled: packs.isSuccess && !packs.hasNextPage})
  const rows: Row[] = [
    ...(packs.data?.pages ?? []).flatMap(page =>
      page.starterPacks.map(view => ({type: 'pack' as const, view})),
    ),
    ...(lists.data?.pages ?? []).flatMap(page =>
      page.lists.map(view => ({type: 'list' as const, view})),
    ),
  ]
  const current = packs.isError || packs.hasNextPage ? packs : lists
  const refetch = () => Promise.all([packs.refetch(), lists.refetch()])
  usePageTop({ref, headerHeight, isFocused, scrollElRef, reload: refetch})

  const stead = () => {
    if (current.error) {
      return (
        <LoadError message={cleanError(current.error)} onRetry={() => void current.refetch()} />
      )
    }
    if (current.isPending || current.hasNextPage) return <Waiting />
    return <Empty icon={Lists} sentence={t`No lists here yet.`} page />
  }
  return (
    <List
      ref={scrollElRef}
      testID="profileLists"
      data={rows}
      keyExtractor={({view}) => view.uri}
      getItemType={({type}) => type}
      renderItem={({item}) => <Card row={item} />}
      headerOffset={headerHeight}
      contentContainerStyle={{minHeight, paddingBottom: bottom}}
      nestedScrollEnabled
      ListEmptyComponent={stead()}
      ListFooterComponent={rows.length ? <NextPage query={current} /> : null}
      onEndReachedThreshold={2}
      onEndReached={() => {
        if (current.hasNextPage && !current.isFetching && !current.error) {
          void current.fetchNextPage()
        }
      }}
      refreshing={isRefreshing}
      onRefresh={async () => {
        setRefreshing(true)
        await refetch()
        setRefreshing(false)
      }}
    />
  )
}

function Card({row: {type, view}}: {row: Row}) {
  const {atoms} = useTheme()
  if (type === 'pack') {
    return (
      <View style={[a.px_lg, a.pt_lg]}>
        <StarterPackCard view={view} />
      </View>
    )
  }
  return (
    <ListCard.Default
      view={view}
      showPinButton
      hoverStyle={atoms.bg_contrast_25}
      style={[
        a.px_lg,
        a.py_lg,
        atoms.border_contrast_low,
        {borderBottomWidth: StyleSheet.hairlineWidth},
      ]}
    />
  )
}

const Waiting = () => (
  <View aria-hidden importantForAccessibility="no-hide-descendants" style={[a.p_lg, a.gap_lg]}>
    <StarterPackCardSkeleton />
    <StarterPackCardSkeleton />
  </View>
)
