import type {ReactNode} from 'react'
import {RefreshControl, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {useContentWidth} from './dir'
import {ScreenHeader} from './ScreenHeader'
import {type Renewable, useRenewed} from './useRenewed'

interface Props<Data> {
  testID: string
  title: string
  subtitle?: string
  /** Buttons at the end of the head, once there is something to use them on. */
  actions?: ReactNode
  query: Renewable & {data: Data | undefined; isError: boolean}
  /** What else it shows once it is there. */
  also?: Renewable
  /** What could not be loaded, in a sentence. */
  failed: string
  loading?: ReactNode
  children: (data: Data) => ReactNode
}

const ROWS = <Loading rows={5} leading="face" subtitle />

/**
 * A page that shows one answer of the backend, or what is in its place. Pulled down, it asks anew, and for what
 * is old also when somebody comes back to it.
 */
export function AnswerPage<Data>({
  testID,
  title,
  subtitle,
  actions,
  query,
  also,
  failed,
  loading = ROWS,
  children,
}: Props<Data>) {
  const {atoms} = useTheme()
  const {data, isError, refetch} = query
  const answers = also ? [query, also] : [query]
  const pull = usePull(() => Promise.all(answers.map(answer => answer.refetch())))
  useRenewed(...answers)
  const width = useContentWidth()
  return (
    <View testID={testID} style={[a.flex_1, atoms.bg]}>
      <ScreenHeader title={title} subtitle={subtitle} actions={data && actions} />
      <Layout.Content
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_md, width]}
        refreshControl={
          <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
        }
      >
        {data ? (
          children(data)
        ) : isError ? (
          <LoadError variant="page" sentence={failed} onRetry={() => void refetch()} />
        ) : (
          loading
        )}
      </Layout.Content>
    </View>
  )
}
