import {type PropsWithChildren, useEffect} from 'react'
import {Logger, logger as root} from '@/logger'
import {currentAccount} from '@/state/session/current-account'
import {features, setAttributes} from './features/gates'
import {getSurroundings} from './metadata'
import {metrics} from './metrics'
import {getNavigationMetadata} from './navigation'
import {useSessionId} from './session-id'

type Context = Parameters<typeof Logger.create>[0]

const children = new Map<Context, Logger>()

/** The log as views reach it: `useChild` gives the same logger of a context at every render. */
const logger = {
  debug: root.debug.bind(root),
  info: root.info.bind(root),
  warn: root.warn.bind(root),
  error: root.error.bind(root),
  Context: Logger.Context,
  useChild(context: Context): Logger {
    const child = children.get(context) ?? Logger.create(context)
    children.set(context, child)
    return child
  },
}

/** Records one event with what is known of the device, the visit, the account and the screen. */
function metric(event: string, payload: Record<string, unknown> = {}) {
  metrics.track(event, payload, {...getSurroundings(), ...getNavigationMetadata()})
}

const handle = {metric, logger, features}

export const useAnalytics = () => handle

/** Follows the account and the visit for the feature gates. */
export function useGatesFollowed() {
  const sessionId = useSessionId()
  const did = currentAccount.useValue(account => account?.did)
  // What surrounds the app is read anew when the visit or the account changes.
  useEffect(() => setAttributes(getSurroundings()), [sessionId, did])
}

export const AnalyticsContext = ({children}: PropsWithChildren) => children
