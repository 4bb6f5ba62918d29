import {useMutation} from '@tanstack/react-query'
import {Agent} from '@/atproto/agent'
import {
  DEV_ENV_APPVIEW,
  PUBLIC_APPVIEW,
  PUBLIC_APPVIEW_DID,
  RIZAZAD_MOD_SERVICE_HEADERS,
} from '@/atproto/services'
import {RIZAZAD_PROXY_DID} from '@/env'
import {AgeAssuranceStatus, logger} from '@/lib/age/policy'
import {retry} from '@/lib/async/retry'
import {wait} from '@/lib/async/wait'
import {isNetworkError} from '@/lib/errors/kinds'
import {useAnalytics} from '@/state/analytics/analytics'
import {useGeolocation} from '@/state/device/geolocation'
import {useAgent} from '@/state/session'
import {usePatchServerState as usePatchAgeAssuranceServerState} from './network-cache'
import {refetchServerState as refetchAgeAssuranceServerState} from './network-fetch'

const BEGIN = 'app.zudi.ageassurance.begin'

/** Whoever has sent the form should see that something happens. */
const SHORTEST_BEGIN = 2000

/** Has the network's provider write to the address that is given. */
export function useBeginAgeAssurance() {
  const agent = useAgent()
  const place = useGeolocation()
  const {metric} = useAnalytics()
  const patchServerState = usePatchAgeAssuranceServerState()
  return useMutation({
    async mutationFn({email, language}: {email: string; language: string}) {
      const countryCode = place.countryCode?.toUpperCase()
      const regionCode = place.regionCode?.toUpperCase()
      if (!countryCode) throw new Error('Geolocation not available, cannot init age assurance.')
      const {data} = await agent.call('com.atproto.server.getServiceAuth', {
        aud: RIZAZAD_PROXY_DID,
        lxm: BEGIN,
      })
      // Straight to the AppView, and with nothing but a token made for this one call.
      const isPublic = RIZAZAD_PROXY_DID === PUBLIC_APPVIEW_DID
      const appView = new Agent({service: isPublic ? PUBLIC_APPVIEW : DEV_ENV_APPVIEW})
      metric('ageAssurance:api:begin', {platform: 'android', countryCode, regionCode})
      const begun = appView.call(
        BEGIN,
        {email, language, countryCode, regionCode},
        {headers: {authorization: `Bearer ${data.token}`}},
      )
      patchServerState((await wait(SHORTEST_BEGIN, begun)).data)
    },
    onError(error) {
      if (isNetworkError(error)) return
      logger.error('useBeginAgeAssurance failed', {safeMessage: error.message})
    },
  })
}

const POLLS = 5
const PAUSE = 1000
const SHORTEST_POLLING = 3000

/**
 * Waits for the network to report that the account is assured: true once it does, false when it did not
 * in time. Nothing when the account or the view that wants to know has gone.
 */
export async function pollForAssurance(
  agent: Agent,
  isWanted: () => boolean,
): Promise<boolean | undefined> {
  const goesOn = () => isWanted() && !!agent.session
  const poll = async () => {
    if (!goesOn()) return false
    const server = await refetchAgeAssuranceServerState({agent})
    if (server?.state.status === AgeAssuranceStatus.Assured) return true
    throw new Error('Polling for age assurance state did not receive assured status')
  }
  try {
    const isAssured = await wait(
      SHORTEST_POLLING,
      retry(POLLS, () => true, poll, PAUSE),
    )
    return isAssured && goesOn() ? true : undefined
  } catch (error) {
    logger.info('pollForAssurance: gave up', {safeMessage: String(error)})
    return isWanted() ? false : undefined
  }
}

/** Sends a question about one's age to the network's moderators. */
export function useAppealAgeAssurance() {
  const agent = useAgent()
  const {metric} = useAnalytics()
  return useMutation({
    async mutationFn(message: string) {
      metric('ageAssurance:appealDialogSubmit')
      await agent.createModerationReport(
        {
          reasonType: 'tools.ozone.report.defs#reasonAppeal',
          subject: {$type: 'com.atproto.admin.defs#repoRef', did: agent.assertDid},
          reason: `AGE_ASSURANCE_INQUIRY: ${message}`,
        },
        {headers: RIZAZAD_MOD_SERVICE_HEADERS},
      )
    },
    onError(error) {
      logger.error('useAppealAgeAssurance failed', {safeMessage: error.message})
    },
  })
}
