import {useIsFocused, useRoute} from '@react-navigation/native'
import {useMemo} from 'react'
import {KeepAwake} from '@/components/KeepAwake'
import {useSession} from '@/state/session'
import {readRoomParams, roomKey} from '@/state/voz/hosted/params'
import {SidewaysPage} from '../SidewaysPage'
import {SigRoom} from './SigRoom'

/** A match that one player hosts for others. Another way in is another room, and so is another account. */
export function SigRoomScreen() {
  const {params: given} = useRoute()
  const params = useMemo(() => readRoomParams(given), [given])
  const isFocused = useIsFocused()
  const me = useSession().currentAccount?.did
  return (
    <SidewaysPage>
      {isFocused && <KeepAwake />}
      <SigRoom key={`${me}|${roomKey(params)}`} params={params} />
    </SidewaysPage>
  )
}
