import type {Agent} from '@/atproto/agent'
import type {Profile} from '@/atproto/lexicon/actor'
import type {BlobRef} from '@/atproto/lexicon/repo'
import {IS_GAMES_APP} from '@/env'
import {logger} from '@/logger'
import type {ProfileStepResults} from '@/state/account/onboarding/results'
import {uploadImage} from '@/state/people/queries/profile/upload-image'

const WHERE = IS_GAMES_APP ? 'onboarding (games)' : 'onboarding'

type Results = Pick<ProfileStepResults, 'displayName' | 'imageUri' | 'imageMime'>

/**
 * Writes what the profile step recorded over the stored record, and keeps the rest of it. An avatar
 * that can't be uploaded is left out: the name counts more. Gives what kept it from going up.
 */
export async function saveProfile(
  agent: Agent,
  {displayName, imageUri, imageMime}: Results,
  more: Partial<Profile> = {},
): Promise<{failure?: unknown}> {
  const avatar = imageUri && imageMime ? upload(agent, {path: imageUri, mime: imageMime}) : NONE
  await agent.upsertProfile(async existing => {
    const profile: Profile = {...existing, ...more, $type: 'app.zudi.actor.profile'}
    const {blob} = await avatar
    if (blob) profile.avatar = blob
    profile.displayName = displayName || existing?.displayName || ''
    profile.createdAt ??= new Date().toISOString()
    return profile
  })
  return avatar
}

interface Uploaded {
  blob?: BlobRef
  failure?: unknown
}

const NONE: Uploaded = {}

async function upload(agent: Agent, image: {path: string; mime: string}): Promise<Uploaded> {
  try {
    return {blob: await uploadImage(agent, image)}
  } catch (failure) {
    logger.error(`${WHERE}: avatar upload failed`, {safeMessage: String(failure)})
    return {failure}
  }
}

/** The games edition goes on without a profile. */
export async function saveGamesProfile(agent: Agent, results: ProfileStepResults) {
  const {displayName, image, imageUri, imageMime} = results
  try {
    await saveProfile(agent, {displayName, imageUri: image ? imageUri : '', imageMime})
  } catch (error) {
    logger.info(`${WHERE}: the profile did not save`, {safeMessage: String(error)})
  }
}
