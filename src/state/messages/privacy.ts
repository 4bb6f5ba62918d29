import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {unwrap} from '@/lib/api/mirvak/client'
import {createOwnSerial} from '@/lib/async/own-serial'
import {getPrivacySettings, updatePrivacySettings} from '@/lib/messages/api/conversations'
import type {ChatPrivacy} from '@/lib/messages/api/types'
import {logger} from '@/logger'
import * as Toast from '@/state/shell/toasts'

/** The service keeps what came last. */
const inOrder = createOwnSerial()

/** What the user shows of themselves on the own chat. */
export function useOwnPrivacy() {
  const {t} = useLingui()
  const [settings, setSettings] = useState<ChatPrivacy>()
  const [hasFailed, setFailed] = useState(false)
  /** What the service has, and which choice of each setting is the last. */
  const stored = useRef<ChatPrivacy>({})
  const latest = useRef<Record<string, symbol>>({})

  const read = async () => {
    setFailed(false)
    try {
      stored.current = unwrap(await getPrivacySettings())
      setSettings(stored.current)
    } catch (error) {
      logger.error('Failed to fetch privacy settings', {error})
      setFailed(true)
    }
  }
  const begin = useEffectEvent(() => void read())
  useEffect(begin, [])

  async function save(key: string, value: unknown, failure: string) {
    if (!settings) return
    const mine = Symbol(key)
    latest.current[key] = mine
    const show = (to: unknown) => setSettings(now => now && {...now, [key]: to})
    show(value)
    try {
      await inOrder(key, () => updatePrivacySettings({[key]: value}))
      stored.current = {...stored.current, [key]: value}
      Toast.show(t`Saved`, {type: 'success'})
    } catch (error) {
      // The other settings, and a later choice of this one, stay as they are.
      if (latest.current[key] === mine) show(stored.current[key])
      Toast.showError(error, t`This setting could not be saved.`)
      logger.error(failure, {error, key, value})
    }
  }
  return {
    settings,
    hasFailed,
    retry: () => void read(),
    change: (key: string, value: unknown) => save(key, value, 'Failed to update privacy settings'),
    async changeWhoCanCall(value: NonNullable<ChatPrivacy['whoCanCall']>) {
      if (value === settings?.whoCanCall) return
      await save('whoCanCall', value, 'Failed to update who-can-call setting')
    },
  }
}
