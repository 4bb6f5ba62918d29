import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createLastWish} from '@/base/last-wish'
import {toggled} from '@/lib/distribution/export'
import {failureText} from '@/lib/distribution/failure'
import {useSetPeopleColumns} from '@/state/distribution/queries/mutations'
import {usePeopleColumns} from '@/state/distribution/queries/queries'
import * as Toast from '@/state/shell/toasts'

/** The columns of every export. Those who look after agents change them for everybody. */
export function useColumns() {
  const {t} = useLingui()
  const {data, isError, refetch} = usePeopleColumns()
  const {mutateAsync} = useSetPeopleColumns()
  const [save] = useState(() => createLastWish((columns: string[]) => mutateAsync(columns)))
  const [wished, setWished] = useState<string[]>()
  const columns = wished ?? data
  const toggle = (column: string) => {
    if (!columns) return
    const next = toggled(columns, column)
    // A table has at least one.
    if (!next.length) return
    setWished(next)
    save(next).catch(error => {
      setWished(undefined)
      Toast.showError(error, failureText(error, t`The columns could not be saved.`))
    })
  }
  return {columns, isError, refetch, toggle}
}
