import {useLingui} from '@lingui/react/macro'
import {useMutation, useQuery, useQueryClient} from '@tanstack/react-query'
import {messageOf} from '@/lib/errors/log'
import {getLinkMeta, type LinkMeta} from '@/lib/link-meta/link-meta'
import {getLiveServiceNames} from '@/lib/live/services'
import {useAnalytics} from '@/state/analytics/analytics'
import {updateProfileShadow} from '@/state/cache/profile-shadow'
import {useLiveStreamOf} from '@/state/live/live-now'
import {removeLiveStatus, writeLiveStatus} from '@/state/live/status'
import {useLiveNowConfig} from '@/state/people/queries/graph/service-config'
import {STALE} from '@/state/queries'
import {useAgent, useSession} from '@/state/session'
import * as Toast from '@/state/shell/toasts'

/** Closes what the status is changed in, and then does the rest. */
type Close = (then: () => void) => void

function useAccount() {
  const agent = useAgent()
  const did = useSession().currentAccount?.did
  return () => {
    if (!did) throw new Error('Not logged in')
    return {agent, did}
  }
}

/** Ends the status. A live in the app goes on, without a link elsewhere. */
export function useRemoveLiveStatusMutation(close: Close) {
  const {t} = useLingui()
  const {logger, metric} = useAnalytics()
  const queryClient = useQueryClient()
  const account = useAccount()
  const isStreaming = !!useLiveStreamOf(useSession().currentAccount?.did)
  return useMutation({
    async mutationFn() {
      const {agent, did} = account()
      await removeLiveStatus(agent, did)
      return did
    },
    onError: error => logger.error('Failed to remove live status', {safeMessage: messageOf(error)}),
    onSuccess(did) {
      metric('live:remove', {})
      Toast.show(isStreaming ? t`The link is removed` : t`You are no longer shown as live`)
      close(() => updateProfileShadow(queryClient, did, {status: undefined}))
    },
  })
}

/** Writes the status with the card of a live elsewhere, or puts it in the place of the one before. */
export function useUpsertLiveStatusMutation(close: Close) {
  const {t} = useLingui()
  const {logger} = useAnalytics()
  const queryClient = useQueryClient()
  const account = useAccount()
  return useMutation({
    async mutationFn(link: LinkMeta) {
      const {agent, did} = account()
      return {did, status: await writeLiveStatus(agent, did, link)}
    },
    onError: error => logger.error('Failed to write live status', {safeMessage: messageOf(error)}),
    onSuccess({did, status}) {
      Toast.show(t`You are shown as live`)
      close(() => updateProfileShadow(queryClient, did, {status}))
    },
  })
}

/** What stands behind the link of a live. Only some places may be linked to. */
export function useLiveLinkMetaQuery(url: string) {
  const {t} = useLingui()
  const agent = useAgent()
  const {currentAccountAllowedHosts: hosts} = useLiveNowConfig()
  return useQuery({
    queryKey: ['link-meta', url],
    enabled: !!url,
    staleTime: STALE.MINUTES.FIVE,
    retry: false,
    queryFn() {
      const {protocol, hostname} = new URL(url)
      if (protocol === 'https:' && hosts.has(hostname)) return getLinkMeta(agent, url)
      const names = getLiveServiceNames(hosts).formatted
      throw new Error(t`You can link a live from these services: ${names}`)
    },
  })
}
