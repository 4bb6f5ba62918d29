import type {AnyProfileView, StatusView} from '@/atproto/lexicon/actor'
import {parseUrl} from '@/lib/links/urls'
import {useIsAhead} from '@/state/device/tick'
import {useLiveNowConfig} from '@/state/people/queries/graph/service-config'

type LiveNowConfig = ReturnType<typeof useLiveNowConfig>

/** A status without an end is taken for one that was forgotten. */
export const isStatusStillActive = (expiresAt: string | undefined) =>
  !!expiresAt && Date.parse(expiresAt) > Date.now()

/** Only a link to a place where people may go live is shown, and there must be one. */
export function isStatusValidForViewers(
  status: StatusView | undefined,
  {currentAccountAllowedHosts}: LiveNowConfig,
): boolean {
  const url = parseUrl(status?.embed?.external.uri)
  return (
    status?.status === 'app.zudi.actor.status#live' &&
    !status.isDisabled &&
    url?.protocol === 'https:' &&
    currentAccountAllowedHosts.has(url.hostname)
  )
}

/** Whether an account is live now, with the card of its stream. */
export function useActorStatus(profile: Pick<AnyProfileView, 'status'> | undefined) {
  const config = useLiveNowConfig()
  const status = profile?.status
  const isAhead = useIsAhead(status?.expiresAt)
  const isActive = !!status?.isActive && isAhead && isStatusValidForViewers(status, config)
  return {...status, isActive, embed: status?.embed}
}
