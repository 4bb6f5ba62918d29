import {useIsFocused, useRoute} from '@react-navigation/native'
import {useMemo} from 'react'
import {KeepAwake} from '@/components/KeepAwake'
import {useIsNewcomer} from '@/state/account/logged-out/newcomer'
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
  // They are asked for a name first, under which they sit down.
  const isNewcomer = useIsNewcomer(me)
  return (
    <SidewaysPage>
      {isFocused && <KeepAwake />}
      {!isNewcomer && <SigRoom key={`${me}|${roomKey(params)}`} params={params} />}
    </SidewaysPage>
  )
}
