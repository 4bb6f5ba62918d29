/*
 * Shows a labelled list of imported files, or a placeholder or an error row while there are none
 * to show. The query is passed in, while rolling back is set up once here and shared by the cards.
 * Batches are drawn in the order in which they arrive.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a} from '@/components/theme'
import type {ImportBatch} from '@/lib/distribution/api/types'
import {SectionLabel} from '@/screens/distribution/kit/Card'
import {BatchCard} from './BatchCard'
import {useRollBack} from './useRollBack'

interface Props {
  label: string
  /**
   * Asks for just these three parts of a query, so different queries can feed the list.
   */
  query: {data?: ImportBatch[]; isError: boolean; refetch: () => unknown}
  empty?: ReactNode
}

/** Imported files, the newest first. */
export function Batches({label, query: {data, isError, refetch}, empty = null}: Props) {
  const {t} = useLingui()
  const {isRollingBack, rollBack} = useRollBack()
  // Once loaded without a batch, the heading goes too and only the caller's substitute is left, by
  // default nothing. The hooks must stay above this return to run on every render.
  if (data && !data.length) return empty
  return (
    <View style={a.gap_md}>
      <SectionLabel label={label} />
      {data?.map(batch => (
        <BatchCard key={batch.id} batch={batch} isRollingBack={isRollingBack} rollBack={rollBack} />
      ))}
      {!data && isError && (
        <LoadError
          variant="row"
          sentence={t`The imports could not be loaded.`}
          onRetry={() => refetch()}
        />
      )}
      {!data && !isError && <Loading rows={3} leading="thumb" subtitle />}
    </View>
  )
}
