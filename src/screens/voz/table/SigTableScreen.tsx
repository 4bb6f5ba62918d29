import {useRoute} from '@react-navigation/native'
import {useMemo} from 'react'
import {readTableParams, tableKey} from '@/lib/voz/table/params'
import {useSession} from '@/state/session'
import {SidewaysPage} from '../SidewaysPage'
import {SigTable} from './SigTable'

/** A seat at an online table. Another way in is another table, and so is another account. */
export function SigTableScreen() {
  const {params: given} = useRoute()
  const params = useMemo(() => readTableParams(given), [given])
  const me = useSession().currentAccount?.did
  return (
    <SidewaysPage>
      <SigTable key={`${me}|${tableKey(params)}`} params={params} />
    </SidewaysPage>
  )
}
