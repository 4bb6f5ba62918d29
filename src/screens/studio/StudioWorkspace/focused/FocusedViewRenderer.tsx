/*
 * Finds the config of a topic by its key, runs the hook that loads its data and draws the result
 * in a FocusedView. Asked stands above the frame, so the count in the header and the content in
 * Body come from one and the same result. Body then picks between the content, a loading outline,
 * an error and an empty note.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Error as Failed} from '@/components/List/Error'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {
  FocusedDashboardData,
  FocusedListData,
  FocusedResult,
} from '@/state/studio/queries/focused/result'
import {FOCUSED_TITLES, isFocusedKey} from '@/state/studio/queries/focused/titles'
import type {FocusedConfig} from './config'
import {FocusedList} from './FocusedList'
import {FocusedMetricDashboard} from './FocusedMetricDashboard'
import {FocusedView} from './FocusedView'
import {FOCUSED_VIEW_CONFIGS} from './kinds/configs'
import {recordKey} from './row-key'

interface Props {
  configKey: string
  /** Closes the view. */
  onCollapse: () => void
}

/** One topic of the seller's or creator's day, on the whole workspace. */
export function FocusedViewRenderer({configKey, onCollapse}: Props) {
  const {t} = useLingui()
  // Past this check the key can be used for both the titles and the configs. An unknown one still
  // gets a frame, so that the view can be closed.
  if (!isFocusedKey(configKey)) {
    return (
      <FocusedView title="" onCollapse={onCollapse}>
        <Failed message={t`This version of the app does not know this page.`} />
      </FocusedView>
    )
  }
  const config = FOCUSED_VIEW_CONFIGS[configKey]
  return (
    <Asked key={configKey} config={config}>
      {result => (
        <FocusedView
          title={t(FOCUSED_TITLES[configKey])}
          count={config.layout === 'list' ? (result.data as FocusedListData)?.count : undefined}
          page={config.page}
          onCollapse={onCollapse}
        >
          <Body config={config} {...result} />
        </FocusedView>
      )}
    </Asked>
  )
}

interface AskedProps {
  config: FocusedConfig
  children: (result: FocusedResult) => ReactNode
}

/** The kind's hook stays the same: another kind is drawn anew. */
function Asked({config, children}: AskedProps) {
  'use no memo'
  return children(config.useData())
}

function Body({config, data, isLoading, error, refetch}: FocusedResult & {config: FocusedConfig}) {
  const {t} = useLingui()
  // Content goes before layout when there is data, yet layout still decides on the loading outline
  // here and on the count in the header.
  const {layout, empty, Content} = config
  const retry = () => void refetch()
  // Data goes first, so a reload that fails while older data is kept leaves it in place, with a
  // row on top to try again. A list without items is data too and goes to FocusedList, not to the
  // note at the end.
  if (data) {
    return (
      <>
        {!!error && (
          <LoadError variant="row" sentence={t`Some of it could not be loaded.`} onRetry={retry} />
        )}
        {Content ? (
          <Content data={data} />
        ) : layout === 'list' ? (
          <FocusedList
            items={(data as FocusedListData).items}
            config={config}
            keyExtractor={recordKey}
          />
        ) : (
          <FocusedMetricDashboard data={data as FocusedDashboardData} />
        )}
      </>
    )
  }
  // Comes before the error, so a result that has both shows as loading.
  if (isLoading) {
    return (
      <View style={[a.px_lg, a.pt_sm]}>
        {layout === 'list' ? <Loading rows={6} leading="thumb" subtitle /> : <Loading stats={4} />}
      </View>
    )
  }
  if (error) {
    return <LoadError variant="page" sentence={t`This could not be loaded`} onRetry={retry} />
  }
  return <Empty page sentence={empty ? t(empty) : t`There are no figures yet.`} />
}
