import {useLingui} from '@lingui/react/macro'
import type {ActiveCall} from '@/state/calls/types'

/** How a call stands; nothing while it simply goes on. */
export function useCallWords(call: ActiveCall | null): string | undefined {
  const {t} = useLingui()
  switch (call?.state) {
    case 'ringing-out':
      return call.callSessionId ? t`Ringing…` : t`Calling…`
    case 'connecting':
      return t`Connecting…`
    case 'reconnecting':
      return t`Reconnecting…`
  }
}
