import {useRoute} from '@react-navigation/native'
import {useMemo} from 'react'
import {readTableParams, tableKey} from '@/lib/voz/table/params'
import {useIsNewcomer} from '@/state/account/logged-out/newcomer'
import {useSession} from '@/state/session'
import {SidewaysPage} from '../SidewaysPage'
import {SigTable} from './SigTable'

/**
 * A seat at an online table. Another way in is another table, and so is another account. Whoever has just made
 * theirs is asked for a name first: the others would wait for them, and read another one.
 */
export function SigTableScreen() {
  const {params: given} = useRoute()
  const params = useMemo(() => readTableParams(given), [given])
  const me = useSession().currentAccount?.did
  const isNewcomer = useIsNewcomer(me)
  return (
    <SidewaysPage>
      {!isNewcomer && <SigTable key={`${me}|${tableKey(params)}`} params={params} />}
    </SidewaysPage>
  )
}
