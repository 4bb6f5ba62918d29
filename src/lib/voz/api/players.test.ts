/*
 * Checks how replies become a card or a record, and which failed requests count as an answer. The
 * failing readers reject with a chosen status, so no request is sent.
 */
import {expect, test} from 'vitest'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {readMySigStrict, readPlayerCard, readSigPlayerCard} from './players'

const did = 'did:plc:a'
const failing = (status: number) => ({
  get: () => Promise.reject(new MirvakApiError('no', status)),
})

test('a card tells what is known, and nothing that can’t be', () => {
  const card = readPlayerCard(
    {
      success: true,
      data: {
        did,
        name: 'Amina',
        since: '2026-01-14T10:00:00Z',
        month: 'March',
        record: {all: {played: 5, won: 7, matches: 2, wins: 1, points: '9', rank: 0}},
        follow: {following: true, followedBy: 1, rkey: '3k/..'},
        status: 'playing',
      },
    },
    did,
  )
  // Five played caps seven won at 5, and rank 0 is no rank. "March" is not in the form of a month,
  // and followedBy is 1 where only true counts.
  expect(card).toMatchObject({
    since: '2026-01-14',
    month: '',
    avatar: '',
    record: {all: {played: 5, won: 5, rank: null}, month: null},
    follow: {following: true, followedBy: false},
  })
  // Their presence is for friends, and another person’s card is none.
  expect(card).not.toHaveProperty('status')
  // The key has a slash, which the pattern for keys refuses.
  expect(card!.follow).not.toHaveProperty('rkey')
  expect(readPlayerCard({did: 'did:plc:b'}, did)).toBeNull()
})

test.each([404, 401, 400])('%i is an answer, and no failure', async status => {
  expect(await readSigPlayerCard(did, failing(status))).toEqual({kind: 'none'})
  // For one's own record a 400 is a failure, tested below.
  if (status !== 400) expect(await readMySigStrict('all', failing(status))).toBeNull()
})

test('every other failure reaches the page', async () => {
  await expect(readSigPlayerCard(did, failing(500))).rejects.toThrow()
  await expect(readMySigStrict('month', failing(400))).rejects.toThrow()
})
