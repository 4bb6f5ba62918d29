import type {QueryClient} from '@tanstack/react-query'
import {useSyncExternalStore} from 'react'
import type {ActorViewerState, AnyProfileView} from '@/atproto/lexicon/actor'
import {createStore} from '@/base/store'
import {createChannels} from './channels'
import {findProfiles} from './finders'
import {overlayOwnProfileViewer, subscribeOwnEngagement} from './own-engagement'
import {createShadows, type Shadow} from './shadowed'

/** What changed since an account's views were loaded. A field that is there counts, even when empty. */
export interface ProfileShadow {
  /** The address of the own follow record, or "pending" while it is written. */
  followingUri: string | undefined
  muted: boolean | undefined
  blockingUri: string | undefined
  activitySubscription: ActorViewerState['activitySubscription']
  verification: AnyProfileView['verification']
  status: AnyProfileView['status']
}

const shadows = createShadows<AnyProfileView, ProfileShadow, string | undefined>(
  view => overlayOwnProfileViewer(view).viewer?.following,
  (view, fields, own) => {
    if (!Object.keys(fields).length && own === view.viewer?.following) return view
    const viewer: ActorViewerState = {...view.viewer, following: own}
    const merged = {...view, viewer}
    if ('followingUri' in fields) viewer.following = fields.followingUri || undefined
    if ('muted' in fields) viewer.muted = fields.muted
    if ('blockingUri' in fields) viewer.blocking = fields.blockingUri || undefined
    if ('activitySubscription' in fields) viewer.activitySubscription = fields.activitySubscription
    if ('verification' in fields) merged.verification = fields.verification
    if ('status' in fields) merged.status = fields.status
    return merged
  },
)

export const profileNews = createChannels<Partial<ProfileShadow>>()

subscribeOwnEngagement(({profileDids}) => {
  for (const did of profileDids) profileNews.tell(did, {})
})

/** The account as it stands at this moment, for code outside of views. */
export const currentProfile = shadows.merged

/** Another object after each mute and block, so that whoever judges by it judges again. */
const standing = createStore({currentProfile})

export const useStanding = () => standing.useValue()

const distanceTo = (view: AnyProfileView) => {
  const {muted, blocking} = currentProfile(view).viewer ?? {}
  return Number(Boolean(muted)) + 2 * Number(Boolean(blocking))
}

/** Shows a change of an account at once, wherever the account is shown. */
export function updateProfileShadow(
  queryClient: QueryClient,
  did: string,
  fields: Partial<ProfileShadow>,
) {
  const views = [...findProfiles(queryClient, did)]
  const before = views.map(distanceTo)
  for (const view of views) shadows.lay(view, fields)
  profileNews.tell(did, fields)
  if (views.some((view, i) => distanceTo(view) !== before[i])) standing.set({currentProfile})
}

export function useProfileShadow<View extends AnyProfileView>(profile: View): Shadow<View> {
  return useMaybeProfileShadow(profile)!
}

export function useMaybeProfileShadow<View extends AnyProfileView>(
  profile: View | undefined,
): Shadow<View> | undefined {
  const did = profile?.did
  return useSyncExternalStore(
    redraw => (did ? profileNews.listen(did, redraw) : () => {}),
    () => profile && shadows.merged(profile),
  )
}
