import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import type {IconComponent} from '@/components/icons/template'
import {QuietButton} from './buttons'

interface Props {
  /** Until then the last code has time to arrive. */
  deadline: number
  icon?: IconComponent
  onPress: () => void
}

/** Asks for another code. */
export function SendAgain({deadline, icon, onPress}: Props) {
  const {t} = useLingui()
  const [now, setNow] = useState(Date.now)
  const seconds = Math.ceil((deadline - now) / 1000)
  const waits = seconds > 0
  useEffect(() => {
    if (!waits) return
    const timer = setInterval(() => setNow(Date.now()), 1000)
    return () => clearInterval(timer)
  }, [waits])
  return (
    <QuietButton
      icon={icon}
      label={waits ? t`Send again in ${seconds} s` : t`Send the code again`}
      disabled={waits}
      onPress={onPress}
    />
  )
}
