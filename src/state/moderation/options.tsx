import {createContext, type PropsWithChildren, useContext} from 'react'
import {getAppLabelers} from '@/atproto/labelers'
import {DEFAULT_LOGGED_OUT_LABEL_PREFERENCES} from '@/atproto/moderation/guest-labels'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useStanding} from '@/state/cache/profile-shadow'
import {useHiddenPosts} from '@/state/preferences'
import {useLabelDefinitionsQuery} from '@/state/queries/preferences/label-definitions'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'

export const moderationOptsContext = createContext<ModerationOpts | undefined>(undefined)
moderationOptsContext.displayName = 'ModerationOptsContext'

/** With this a screen puts options of its own in the place of the account's, for all below it. */
export const moderationOptsOverrideContext = createContext<ModerationOpts | undefined>(undefined)
moderationOptsOverrideContext.displayName = 'ModerationOptsOverrideContext'

/** What every judgement on a post, an account, a feed or a list goes by. */
export function Provider({children}: PropsWithChildren) {
  const override = useContext(moderationOptsOverrideContext)
  const options = useAccountOptions()
  return (
    <moderationOptsContext.Provider value={override ?? options}>
      {children}
    </moderationOptsContext.Provider>
  )
}

/** Nothing until the preferences are known: until then there is no judgement, so nothing to show. */
export const useModerationOpts = () => useContext(moderationOptsContext)

/** One list for good: new options make every judgement anew. */
const NONE: string[] = []

function useAccountOptions(): ModerationOpts | undefined {
  const userDid = useSession().currentAccount?.did
  const {data: preferences} = usePreferencesQuery()
  const {labelDefs} = useLabelDefinitionsQuery()
  const hiddenPosts = useHiddenPosts() ?? NONE
  const standing = useStanding()
  if (!preferences) return
  const {moderationPrefs} = preferences
  const labelers = moderationPrefs.labelers.length
    ? moderationPrefs.labelers
    : getAppLabelers().map(did => ({did, labels: DEFAULT_LOGGED_OUT_LABEL_PREFERENCES}))
  return {userDid, prefs: {...moderationPrefs, labelers, hiddenPosts}, labelDefs, standing}
}
