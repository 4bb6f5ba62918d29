/*
 * Runs the story routes against a sandbox on a free port, with real requests and the seeded
 * people. All tests share that one sandbox and its state, so what one test adds is there for the
 * next. Tokens are fetched once, and `storiesOf` reads an author's stories as a given reader,
 * amina unless told otherwise.
 */
import {afterAll, expect, test} from 'vitest'
import type {StoryList, StoryRecord} from '@/lib/stories/api/stories'
import {startSandbox} from '../server'
import {callsTo} from '../test-calls'

const PATH = '/api/v1/stories'

/**
 * Twelve is the total for youssef: three stories written out in the seed and nine numbered ones.
 */
const sandbox = await startSandbox({port: 0, stories: 12})
afterAll(() => sandbox.close())
const {ask, backendToken} = callsTo(sandbox)
const didOf = (name: string) => sandbox.accounts[name].did
const tokens = Object.fromEntries(
  await Promise.all(
    ['amina', 'youssef', 'khadija', 'salma'].map(async name => [name, await backendToken(name)]),
  ),
)

async function storiesOf(author: string, reader = 'amina'): Promise<StoryRecord[]> {
  const {data} = await ask(`${PATH}/author/${didOf(author)}`, {token: tokens[reader]})
  return data.stories
}

/**
 * Goes the way an app does: ask for an address, send the bytes there, then use the returned key in
 * a story.
 */
async function upload(name: string, mimeType = 'image/jpeg') {
  const token = tokens[name]
  const body = {mimeType, mediaType: 'image'}
  const {data} = await ask(`${PATH}/upload-url`, {token, body})
  const {method, uploadUrl, mediaKey} = data
  const put = await fetch(uploadUrl, {method, headers: {'content-type': mimeType}, body: 'picture'})
  expect(put.status).toBe(200)
  return mediaKey as string
}

test('the seeded people have stories that can be looked at', async () => {
  const counts = Object.fromEntries(
    await Promise.all(
      ['youssef', 'khadija', 'salma', 'houda', 'amina'].map(async name => {
        const stories = await storiesOf(name)
        return [name, [stories.length, stories.filter(one => !one.isViewed).length]]
      }),
    ),
  )
  // Each pair is how many stories amina may see and how many of them she hasn't viewed. Salma's
  // has been seen in the seed. Amina's own counts as unseen, since only others have looked at it.
  expect(counts).toEqual({
    youssef: [12, 12],
    khadija: [1, 1],
    salma: [1, 0],
    houda: [1, 1],
    amina: [1, 1],
  })
  // The oldest come first: the picture from five hours ago, then the film from three hours ago.
  const [photo, film] = await storiesOf('youssef')
  for (const [key, type] of [
    [photo.mediaKey, 'image/jpeg'],
    [film.mediaKey, 'video/mp4'],
    [film.thumbnailKey ?? '', 'image/jpeg'],
  ]) {
    // Asking for the address is what has the seeded file drawn, so this also tests the drawing.
    const {data} = await ask(`${PATH}/media-url?key=${encodeURIComponent(key)}`, {
      token: tokens.amina,
    })
    const file = await fetch(data.url)
    expect([file.status, file.headers.get('content-type')]).toEqual([200, type])
  }
})

test('a story is for those whom it is meant for', async () => {
  expect(await storiesOf('houda', 'youssef')).toEqual([])
  const [friendly] = await storiesOf('houda')
  const [own] = await storiesOf('amina')
  const no = {token: tokens.youssef}
  const answer = {requestKey: 'one', text: '🔥'}
  const refused = [
    await ask(`${PATH}/${friendly.id}/view`, {...no, method: 'POST'}),
    await ask(`${PATH}/${friendly.id}/replies`, {...no, body: answer}),
    await ask(`${PATH}/${own.id}/viewers`, no),
    await ask(`${PATH}/${own.id}/replies`, no),
    await ask(`${PATH}/${own.id}`, {...no, method: 'DELETE'}),
  ]
  // The first two are 404 because youssef isn't on the list, and the answer doesn't tell him that
  // the story exists. The others are 403: he follows amina and may see her story, but it isn't
  // his.
  expect(refused.map(({status}) => status)).toEqual([404, 404, 403, 403, 403])
})

test('whoever told a story hears of an answer to it', async () => {
  const [own] = await storiesOf('amina')
  const answer = {requestKey: 'two', text: 'Lovely'}
  // Youssef may answer because the seed has him follow amina.
  await ask(`${PATH}/${own.id}/replies`, {token: tokens.youssef, body: answer})
  const {data} = await ask('/api/v1/notifications', {token: tokens.amina})
  expect(data[0]).toMatchObject({type: 'story_reply', payload: {name: 'Youssef B.'}})
})

test('a key makes one story, of files of one’s own', async () => {
  const story = {
    requestKey: 'shot',
    mediaKey: await upload('salma'),
    mediaType: 'image',
    text: 'Vert.',
  }
  const token = tokens.salma
  // The file lies under salma's account, so nobody else can tell a story with it.
  expect((await ask(PATH, {token: tokens.khadija, body: story})).status).toBe(403)
  const first = await ask(PATH, {token, body: story})
  const second = await ask(PATH, {token, body: story})
  expect(first.data).toMatchObject({text: 'Vert.', isOwn: true, viewCount: 0})
  expect(second.data.id).toBe(first.data.id)
  // The seeded story and a single new one: the repeated request has added nothing.
  expect((await storiesOf('salma')).map(({text}) => text)).toEqual(['Rouge, enfin.', 'Vert.'])
})

test('a list can be changed by its owner alone, and the close friends stay', async () => {
  const token = tokens.amina
  const {data: made} = await ask(`${PATH}/lists`, {token, body: {name: 'Kiln', type: 'custom'}})
  const {data} = await ask(`${PATH}/lists`, {token})
  // The close friends are there although nobody asked for the lists before the new one was made.
  expect(data.lists.map(({type}: StoryList) => type)).toEqual(['close_friends', 'custom'])
  const members = [didOf('salma')]
  const added = await ask(`${PATH}/lists/${made.id}/members`, {token, body: {members}})
  expect(added.data.members).toEqual(members)
  const rename = {method: 'PATCH', body: {name: 'Other'}}
  const of = (id: string) => `${PATH}/lists/${id}`
  // Lists are looked up among one's own, so a stranger's request ends in 404. The close friends
  // are found, but can't be renamed: 400.
  expect((await ask(of(made.id), {token: tokens.youssef, ...rename})).status).toBe(404)
  expect((await ask(of(data.lists[0].id), {token, ...rename})).status).toBe(400)
})
