import type {ReactNode} from 'react'
import {Error as LoadError} from '@/components/List/Error'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {usePreferencesQuery} from '@/state/queries/preferences/query'

interface Props {
  /** How many rows are on their way. */
  rows: number
  /** In place of the usual words when nothing could be read. */
  message?: string
  children: (preferences: UsePreferencesQueryResponse) => ReactNode
}

/** Settings that the account keeps: they show once they are known. */
export function WithPreferences({rows, message, children}: Props) {
  const {data, isError, refetch} = usePreferencesQuery()
  if (data) return children(data)
  if (isError) return <LoadError message={message} onRetry={() => void refetch()} />
  return (
    <Surface>
      <Loading rows={rows} subtitle />
    </Surface>
  )
}
