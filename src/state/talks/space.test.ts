import {expect, test} from 'vitest'
import {NO_SPACE, type SpaceState, speakersOf, withGuests} from './space'

const space = {id: 's', roomId: 'r', title: 'Tea', broadcasterDid: 'did:host'}
const heard = (peerId: string) => ({peerId, hasVideo: false, hasAudio: true})

test('only who waits has a hand up, and the own one is no task for the host', () => {
  const state = withGuests(
    {...NO_SPACE, space},
    [
      {guestDid: 'did:me', status: 'requested'},
      {guestDid: 'did:a', status: 'requested'},
      {guestDid: 'did:b', status: 'approved'},
      {guestDid: 'did:c', status: 'left'},
    ],
    'did:me',
  )
  expect(state).toMatchObject({isHandRaised: true, pendingHands: ['did:a']})
})

test.each<[string, Partial<SpaceState>, string[]]>([
  ['a listener', {}, ['did:host']],
  ['a listener who talks along', {isOnMic: true}, ['did:host', 'did:me']],
  ['a listener among others', {remote: [heard('did:a'), heard('did:host')]}, ['did:host', 'did:a']],
])('%s sees who can be heard, the host first', (_, fields, dids) => {
  const speakers = speakersOf({...NO_SPACE, space, isMuted: true, ...fields}, 'did:me')
  expect(speakers.map(({did}) => did)).toEqual(dids)
  expect(speakers.filter(({role}) => role === 'Host')).toHaveLength(1)
  // The phone knows of its own microphone alone.
  expect(speakers.filter(({isMuted}) => isMuted).map(({did}) => did)).toEqual(
    fields.isOnMic ? ['did:me'] : [],
  )
})
