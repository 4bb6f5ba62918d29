import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {getShellDoor, setShellDoor} from '@/state/shell/spine/shell-door'

/** Lends the shell a way out of the thread, for as long as that shows. */
export function useAskDoor(depth: number, goBack: () => void) {
  const {t} = useLingui()
  const press = useEffectEvent(goBack)
  useEffect(() => {
    const before = getShellDoor()
    return () => setShellDoor(before)
  }, [])
  const isDeep = depth > 1
  const label = isDeep ? t`Back` : t`Close`
  const hint = isDeep ? t`Goes back to the question before` : t`Closes the answers`
  useEffect(() => {
    setShellDoor({face: isDeep ? 'back' : 'cross', label, hint, onPress: () => press()})
  }, [isDeep, label, hint])
}
