import {addLabeler, type PreferenceChange, removeLabeler} from '@/atproto/preferences/change'
import {findPreference} from '@/atproto/preferences/read'
import {isAppLabeler} from '@/state/moderation/labels'
import {usePreferenceMutation} from '@/state/queries/preferences/mutations'

/** The app's own are not counted. */
export const MAX_LABELERS = 10

interface Wish {
  did: string
  subscribe: boolean
}

export function changeSubscription({did, subscribe}: Wish): PreferenceChange {
  if (!subscribe) return removeLabeler(did)
  return list => {
    const {labelers = []} = findPreference(list, 'app.zudi.actor.defs#labelersPref') ?? {}
    const others = labelers.filter(labeler => labeler.did !== did && !isAppLabeler(labeler.did))
    if (others.length >= MAX_LABELERS) throw new Error('MAX_LABELERS')
    return addLabeler(did)(list)
  }
}

/** Listens to a labeler, or no longer does. Fails with "MAX_LABELERS" when there are enough. */
export const useLabelerSubscriptionMutation = () => usePreferenceMutation(changeSubscription)
