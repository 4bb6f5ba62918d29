import {useRoute} from '@react-navigation/native'
import {useMemo} from 'react'
import {useSession} from '@/state/session'
import {SidewaysPage} from '../SidewaysPage'
import {readRoomParams, roomKey} from './params'
import {SigRoom} from './SigRoom'

/** A match that one player hosts for others. Another way in is another room, and so is another account. */
export function SigRoomScreen() {
  const {params: given} = useRoute()
  const params = useMemo(() => readRoomParams(given), [given])
  const me = useSession().currentAccount?.did
  return (
    <SidewaysPage>
      <SigRoom key={`${me}|${roomKey(params)}`} params={params} />
    </SidewaysPage>
  )
}
