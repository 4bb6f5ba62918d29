import {useMutation, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {Profile, ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {BlobRef} from '@/atproto/lexicon/repo'
import {until} from '@/lib/async/retry'
import {useUpdateProfileVerificationCache} from '@/state/people/queries/graph/verification'
import {useAgent} from '@/state/session'
import {profilesQueryKey, RQKEY} from './query'
import {type ImageToUpload, uploadImage} from './upload-image'

type Fields = Pick<Profile, 'displayName' | 'description' | 'pinnedPost'>
type Answer = {data: ProfileViewDetailed} | undefined

interface ProfileUpdate {
  /** The profile as it was when the editing began. */
  profile: ProfileViewDetailed
  /** Absent texts are cleared. A function makes the new record from the stored one. */
  updates: Fields | ((existing: Profile) => Profile)
  /** Absent to keep the image, null to remove it. */
  newUserAvatar?: ImageToUpload | null
  newUserBanner?: ImageToUpload | null
  /** Whether an answer of the network's service shows the change. */
  checkCommitted?: (answer: Answer) => boolean
}

/** Writes the account's profile, and waits until others see it too. */
export function useProfileUpdateMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  const updateVerification = useUpdateProfileVerificationCache()
  return useMutation({
    mutationFn: async (update: ProfileUpdate) => {
      const images = await uploadImages(agent, update)
      await agent.upsertProfile(existing =>
        change(existing ?? {$type: 'app.zudi.actor.profile'}, update, images),
      )
      const isCommitted = update.checkCommitted ?? (answer => showsChange(answer, update))
      const {did} = update.profile
      await until(5, 1000, isCommitted, () => agent.getProfile({actor: did}))
    },
    async onSuccess(_, {profile}) {
      const {did} = profile
      await Promise.all(
        [RQKEY(did), profilesQueryKey([did])].map(queryKey =>
          queryClient.invalidateQueries({queryKey}),
        ),
      )
      await updateVerification({profile})
    },
  })
}

type Images = Pick<Profile, 'avatar' | 'banner'>

async function uploadImages(agent: Agent, update: ProfileUpdate): Promise<Images> {
  const upload = async (image: ImageToUpload | null | undefined): Promise<BlobRef | undefined> =>
    image ? uploadImage(agent, image) : undefined
  const [avatar, banner] = await Promise.all([
    upload(update.newUserAvatar),
    upload(update.newUserBanner),
  ])
  return {avatar, banner}
}

function change(
  existing: Profile,
  {updates, newUserAvatar, newUserBanner}: ProfileUpdate,
  {avatar, banner}: Images,
): Profile {
  const next = typeof updates === 'function' ? {...updates(existing)} : {...existing}
  if (typeof updates !== 'function') {
    next.displayName = updates.displayName
    next.description = updates.description
    if ('pinnedPost' in updates) next.pinnedPost = updates.pinnedPost
  }
  if (newUserAvatar !== undefined) next.avatar = avatar
  if (newUserBanner !== undefined) next.banner = banner
  return next
}

function showsChange(answer: Answer, {profile, updates, ...images}: ProfileUpdate): boolean {
  if (!answer) return false
  const {data} = answer
  return (
    imageHasChanged(images.newUserAvatar, profile.avatar, data.avatar) &&
    imageHasChanged(images.newUserBanner, profile.banner, data.banner) &&
    (typeof updates === 'function' ||
      (isSameText(data.displayName, updates.displayName) &&
        isSameText(data.description, updates.description)))
  )
}

function imageHasChanged(
  wanted: ImageToUpload | null | undefined,
  before: string | undefined,
  now: string | undefined,
): boolean {
  if (wanted === undefined) return true
  // Somebody who removes an image that was not there has nothing to wait for.
  return wanted ? now !== before : !now
}

/** The service may trim a text, and leaves an empty one out. */
const isSameText = (a: string | undefined, b: string | undefined) =>
  (a ?? '').trim() === (b ?? '').trim()
