/*
 * Loads one issue by the id in the route and shows its records, an error with a retry, or a
 * placeholder. The header and the page use the same answer, so the title is a general one until
 * the issue is there.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useIssueDetail} from '@/state/distribution/queries/queries'
import type {DistributionScreenProps} from '../routes'
import {IssueDetail} from './IssueDetail'
import {useIssueCopy} from './useIssueCopy'

export function IssueDetailScreen({route}: DistributionScreenProps<'IssueDetail'>) {
  const {issueId} = route.params
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const copyOf = useIssueCopy()
  const {data, isError, refetch} = useIssueDetail(issueId)
  // `data` is asked before `isError`: if a later refetch fails, the issue that was already loaded
  // stays on screen. A kind without a label of its own shows its raw name as the title.
  return (
    <View testID="distributionIssue" style={[a.flex_1, bg]}>
      <ScreenHeader title={data ? (copyOf(data.kind).label ?? data.kind) : t`Issue`} />
      {data ? (
        <IssueDetail id={issueId} issue={data} refetch={refetch} />
      ) : isError ? (
        <LoadError
          variant="page"
          sentence={t`The issue could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={5} subtitle />
        </View>
      )}
    </View>
  )
}
