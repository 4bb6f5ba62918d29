import {useLingui} from '@lingui/react/macro'
import type {ReactElement} from 'react'
import {StyleSheet, View} from 'react-native'
import type {ListView} from '@/atproto/lexicon/graph'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {BulletList_Stroke2_Corner0_Rounded as BulletList} from '@/components/icons/BulletList'
import {List} from '@/components/List/List'
import {usePull} from '@/components/List/usePull'
import {Loader} from '@/components/Loader/Loader'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {type MyListsFilter, useMyListsQuery} from '@/state/lists/queries/my-lists'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import * as ListCard from './ListCard'

interface Props {
  filter: MyListsFilter
  /** Draws each list in place of its card. */
  renderItem?: (list: ListView, index: number) => ReactElement
  /** Stands above the lists, and scrolls with them. */
  header?: ReactElement
  emptyMessage?: string
  /** Asks anew for what the header shows, too. */
  onRefresh?: () => Promise<unknown>
}

type Row = ListView | {uri: '__loading__' | '__error__' | '__empty__'}

const isList = (row: Row): row is ListView => 'purpose' in row

/** The signed-in account's own lists. */
export function MyLists({filter, renderItem, header, emptyMessage, onRefresh}: Props) {
  const {t} = useLingui()
  const {data: lists, error, refetch} = useMyListsQuery(filter)
  // Both requests start at once, and the pull lasts until both are done. Without an onRefresh its
  // place holds undefined, which Promise.all takes as done. Only the answer of the lists is handed
  // on to usePull.
  const pull = usePull(async () => {
    const [asked] = await Promise.all([refetch(), onRefresh?.()])
    return asked
  })
  const bottom = useBottomBarOffset(24)
  // Matters only when there are no lists to draw: lists that were loaded before stay in sight even
  // if error is set.
  const state = error ? '__error__' : lists ? '__empty__' : '__loading__'
  const rows: Row[] = lists?.length ? lists : [{uri: state}]

  const render = (row: Row, index: number) => {
    if (isList(row)) return renderItem?.(row, index) ?? <Card view={row} isFirst={index === 0} />
    if (row.uri === '__loading__') {
      return (
        <View style={[a.align_center, a.py_4xl]}>
          <Loader size="xl" />
        </View>
      )
    }
    return row.uri === '__error__' ? (
      <ErrorMessage isPart message={cleanError(error)} onPressTryAgain={() => void refetch()} />
    ) : (
      <Empty icon={BulletList} sentence={emptyMessage ?? t`You have no lists yet`} />
    )
  }
  return (
    <List
      testID={`myLists-${filter}`}
      data={rows}
      keyExtractor={({uri}) => uri}
      renderItem={({item, index}) => render(item, index)}
      ListHeaderComponent={header}
      contentContainerStyle={{paddingBottom: bottom}}
      {...pull}
    />
  )
}

/**
 * The line is drawn on top of each card but the first, so three cards have two lines between them
 * and none at the edges.
 */
function Card({view, isFirst}: {view: ListView; isFirst: boolean}) {
  const {atoms} = useTheme()
  return (
    <ListCard.Default
      testID={`list-${view.name}`}
      view={view}
      showPinButton
      hoverStyle={atoms.bg_contrast_25}
      style={[
        a.px_lg,
        a.py_md,
        atoms.border_contrast_low,
        !isFirst && {borderTopWidth: StyleSheet.hairlineWidth},
      ]}
    />
  )
}
