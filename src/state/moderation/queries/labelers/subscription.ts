import {addLabeler, type PreferenceChange, removeLabeler} from '@/atproto/preferences/change'
import {findPreference} from '@/atproto/preferences/read'
import {isAppLabeler} from '@/lib/moderation/labels'
import {MAX_LABELERS} from '@/lib/moderation/limits'
import {usePreferenceMutation} from '@/state/queries/preferences/mutations'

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
