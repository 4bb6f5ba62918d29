import type {QueryClient} from '@tanstack/react-query'
import {useEffect, useState, useSyncExternalStore} from 'react'
import type {ActorViewerState, AnyProfileView} from '@/atproto/lexicon/actor'
import {isSame} from '@/base/same'
import {createStore} from '@/base/store'
import {batchedUpdates, createChannels} from './channels'
import {findProfiles} from './finders'
import {
  type OwnRelation,
  overlayOwnProfileViewer,
  ownRelationTo,
  recordOwnFollow,
  recordOwnRelation,
  subscribeOwnEngagement,
} from './own-engagement'
import {createShadows, type Shadow} from './shadowed'

/** By what people know an account. */
const FACE = ['handle', 'displayName', 'avatar'] as const
type Face = (typeof FACE)[number]

/** Each service has its own address for a picture. The mark of its file is in all of them. */
const fileIn = (address = '') => address.match(/\bbafk[a-z2-7]+/)?.[0] ?? address

export const isSamePicture = (one?: string, other?: string) => fileIn(one) === fileIn(other)

const hasSameFace = (one: Pick<AnyProfileView, Face>, other: Partial<typeof one>) =>
  one.handle === other.handle &&
  (one.displayName || '') === (other.displayName || '') &&
  isSamePicture(one.avatar, other.avatar)

/** What changed since an account's views were loaded. A field that is there counts, even when empty. */
interface ProfileShadow extends Pick<AnyProfileView, Face> {
  /** The address of the own follow record, or "pending" while it is written. */
  followingUri: string | undefined
  muted: boolean | undefined
  blockingUri: string | undefined
  activitySubscription: ActorViewerState['activitySubscription']
  verification: AnyProfileView['verification']
  status: AnyProfileView['status']
}

const shadows = createShadows<AnyProfileView, ProfileShadow, OwnRelation | undefined>(
  ownRelationTo,
  (view, fields) => {
    const known = overlayOwnProfileViewer(view)
    if (known === view && !Object.keys(fields).length) return view
    const viewer: ActorViewerState = {...known.viewer}
    const merged = {...known, viewer}
    if ('followingUri' in fields) viewer.following = fields.followingUri || undefined
    if ('followersCount' in merged && merged.followersCount !== undefined) {
      // Whoever counted them knew of the own follow, or didn't.
      merged.followersCount += Number(!!viewer.following) - Number(!!view.viewer?.following)
    }
    if ('muted' in fields) viewer.muted = fields.muted
    if ('blockingUri' in fields) viewer.blocking = fields.blockingUri || undefined
    if ('activitySubscription' in fields) viewer.activitySubscription = fields.activitySubscription
    if ('verification' in fields) merged.verification = fields.verification
    if ('status' in fields) merged.status = fields.status
    for (const name of FACE) if (name in fields) Object.assign(merged, {[name]: fields[name]})
    return merged
  },
)

/** A face is told to every view, and is new to those alone that show another one. */
function lay(view: AnyProfileView, fields: Partial<ProfileShadow>) {
  if ('avatar' in fields && hasSameFace(shadows.merged(view), fields)) return
  shadows.lay(view, fields)
}

const profileNews = createChannels<Partial<ProfileShadow>>()

subscribeOwnEngagement(({profileDids}) =>
  batchedUpdates(() => {
    for (const did of profileDids) profileNews.tell(did, {})
  }),
)

/** The account as it stands at this moment, for code outside of views. */
export const currentProfile = shadows.merged

/** Another object after each mute and block, so that whoever judges by it judges again. */
const standing = createStore({currentProfile})

export const useStanding = () => standing.useValue()

/**
 * Shows a change of an account at once, wherever the account is shown. A follow, a mute and a block hold
 * for views that come later, too: the network's service takes a while to know of them.
 */
export function updateProfileShadow(
  queryClient: QueryClient,
  did: string,
  fields: Partial<ProfileShadow>,
) {
  for (const view of findProfiles(queryClient, did)) lay(view, fields)
  if ('followingUri' in fields) recordOwnFollow(did, fields.followingUri)
  const distance: OwnRelation = {
    ...('muted' in fields && {muted: fields.muted}),
    ...('blockingUri' in fields && {blocking: fields.blockingUri}),
  }
  if (Object.keys(distance).length && recordOwnRelation(did, distance)) {
    standing.set({currentProfile})
  }
  batchedUpdates(() => profileNews.tell(did, fields))
}

type FaceKeeper = (queryClient: QueryClient, profile: AnyProfileView) => void
const faceKeepers = new Set<FaceKeeper>()

/** For a feature whose records tell an account's name without holding a view of it. */
export const registerFaceKeeper = (keep: FaceKeeper) => void faceKeepers.add(keep)

/** Posts and lists keep people as they were loaded: who goes by another name since then is told of there, too. */
export function showNewFace(
  queryClient: QueryClient,
  before: AnyProfileView | undefined,
  profile: AnyProfileView,
) {
  // A service that knew of the new picture before the others has shown it in its own views alone.
  if (before && before.avatar === profile.avatar && hasSameFace(before, profile)) return
  for (const keep of faceKeepers) keep(queryClient, profile)
  const {did, handle, displayName, avatar} = profile
  if (before) updateProfileShadow(queryClient, did, {handle, displayName, avatar})
}

export function useProfileShadow<View extends AnyProfileView>(profile: View): Shadow<View> {
  return useMaybeProfileShadow(profile)!
}

export function useMaybeProfileShadow<View extends AnyProfileView>(
  profile: View | undefined,
): Shadow<View> | undefined {
  return useSyncExternalStore(
    redraw =>
      profile
        ? profileNews.listen(profile.did, fields => {
            // A row can show a view that is in no registered cache.
            lay(profile, fields)
            redraw()
          })
        : () => {},
    () => profile && shadows.merged(profile),
  )
}

const standsSame = (one: AnyProfileView, other: AnyProfileView) =>
  shadows.isSame(one, other) &&
  hasSameFace(one, other) &&
  one.status === other.status &&
  one.verification === other.verification &&
  one.viewer?.muted === other.viewer?.muted &&
  one.viewer?.blocking === other.viewer?.blocking

/** What a page tells of an account: whether it is followed, not the address of that record. */
const toldOf = ({viewer, ...view}: AnyProfileView) => ({
  ...view,
  viewer: {...viewer, following: !!viewer?.following},
})

const tellsSame = (one: AnyProfileView, other: AnyProfileView) =>
  shadows.isSame(one, other) && isSame(toldOf(one), toldOf(other))

/** An account as it stands, drawn anew for what isn't the same to its reader. */
function useProfileBy<View extends AnyProfileView>(
  isSameToReader: typeof standsSame,
  profile: View | undefined,
) {
  const now = profile && shadows.merged(profile)
  const [kept, setKept] = useState(now)
  // Somebody else, and what was loaded anew, shows at once.
  if (now && !(kept && shadows.isSame(now, kept))) setKept(now)
  useEffect(() => {
    if (!profile) return
    let told = kept
    // React would draw for what it has been told before, too.
    const look = () => {
      const merged = shadows.merged(profile)
      if (told === merged || (told && isSameToReader(told, merged))) return
      told = merged
      setKept(merged)
    }
    look()
    return profileNews.listen(profile.did, fields => {
      lay(profile, fields)
      look()
    })
  }, [profile])
  return profile && kept
}

/** An account with what the user did, but for follows: what shows one reads it by itself, and no page is drawn for it. */
export function useProfileStanding<View extends AnyProfileView>(profile: View): Shadow<View>
export function useProfileStanding<View extends AnyProfileView>(
  profile: View | undefined,
): Shadow<View> | undefined
export function useProfileStanding<View extends AnyProfileView>(profile: View | undefined) {
  return useProfileBy(standsSame, profile)
}

/** The same with follows. What the network confirms of one was shown with the press, and draws nothing. */
export function useToldProfile<View extends AnyProfileView>(profile: View): Shadow<View>
export function useToldProfile<View extends AnyProfileView>(
  profile: View | undefined,
): Shadow<View> | undefined
export function useToldProfile<View extends AnyProfileView>(profile: View | undefined) {
  return useProfileBy(tellsSame, profile)
}

/** Who somebody is, without what the user has to do with them: no follow draws it anew. */
export function useProfileFace<View extends AnyProfileView>(profile: View): Shadow<View> {
  return useSyncExternalStore(
    redraw =>
      profileNews.listen(profile.did, fields => {
        lay(profile, fields)
        if (['verification', 'status', ...FACE].some(name => name in fields)) redraw()
      }),
    () => shadows.merged(profile),
  )
}
