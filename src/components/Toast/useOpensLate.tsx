import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {whileSamePerson} from '@/base/account-scope'
import {useIsHere} from '@/base/useIsHere'
import {untilSeen} from '@/platform/app-state'
import {useIsInSight} from '@/state/shell/in-sight'
import {closeFloating} from '@/state/shell/navigation/floating'
import * as Toast from '.'

/**
 * For what was waited for. It opens while its page is in sight, and never over what somebody does by then:
 * there a toast says the `words`.
 */
export function useOpensLate() {
  const {t} = useLingui()
  const isHere = useIsHere(useIsInSight())
  const [isSame] = useState(whileSamePerson)
  return async (open: () => void, words: string) => {
    await untilSeen()
    if (!isSame()) return
    if (isHere()) return open()
    const leaveFor = () => {
      // For a page this happens by itself; a question or a sheet would come over what lies there now.
      closeFloating('step')
      open()
    }
    Toast.show(<Ready words={words} action={t`Open`} onPress={leaveFor} />, READY)
  }
}

export const READY = {type: 'success', duration: 6000} as const

interface Props {
  words: string
  action: string
  label?: string
  onPress: () => void
}

/** Tells of what was waited for elsewhere, with what leads to it. */
export const Ready = ({words, action, label = action, onPress}: Props) => (
  <Toast.Outer>
    <Toast.Icon />
    <Toast.Text>{words}</Toast.Text>
    <Toast.Action label={label} onPress={onPress}>
      {action}
    </Toast.Action>
  </Toast.Outer>
)
