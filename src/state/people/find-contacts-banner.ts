/*
 * Shows a banner until its notice is stored as completed, provided that the feature is on for the
 * phone's country.
 */
import {useAnalytics} from '@/state/analytics/analytics'
import {Nux} from '@/state/first-run-notices/notices'
import {useNux, useSaveNux} from '@/state/first-run-notices/use-nux'
import {useIsFindContactsFeatureEnabledBasedOnGeolocation} from '@/state/people/find-contacts'

const id = Nux.FindContactsDismissibleBanner

/** Whether the banner shows, and how it is sent away for good. */
export function useInternalState(): {visible: boolean; close: () => void} {
  const {metric} = useAnalytics()
  const {nux, status} = useNux(id)
  // The variables are set once a save begins, so the banner goes at once and does not wait for the
  // stored notice to change.
  const {mutate: save, variables} = useSaveNux()
  const isEnabled = useIsFindContactsFeatureEnabledBasedOnGeolocation()
  return {
    visible: isEnabled && status === 'ready' && !variables && !nux?.completed,
    close() {
      save({id, completed: true, data: undefined})
      metric('contacts:nux:bannerDismissed')
    },
  }
}
