import {expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import type {Profile} from '@/atproto/lexicon/actor'
import {introduce} from './settle-in'

vi.mock('@/state/people/queries/profile/upload-image', () => ({
  uploadImage: () => Promise.reject(new Error('Too large')),
}))

const photo = {path: 'file:///me.jpg', mime: 'image/jpeg', size: 9, width: 9, height: 9}

test.each([
  ['a photo that was picked does not go up', photo, 'Too large'],
  ['the placeholder does not go up', undefined, undefined],
])('the name is saved, and %s', async (_, image, told) => {
  let saved: Profile | undefined
  const upsertProfile = async (make: () => Promise<Profile>) => {
    saved = await make()
  }
  const agent = {upsertProfile} as unknown as Agent
  const profileStepResults = {
    displayName: 'Nour',
    image,
    imageUri: photo.path,
    imageMime: photo.mime,
    isCreatedAvatar: !image,
  }
  const failure = await introduce(agent, {profileStepResults}, undefined).catch(String)
  expect(saved).toMatchObject({displayName: 'Nour'})
  expect(failure).toBe(told && `Error: ${told}`)
})
