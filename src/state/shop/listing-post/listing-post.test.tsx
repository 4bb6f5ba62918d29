import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Post} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('@/platform/photos', () => ({
  encodeImage: async (path: string) => {
    if (path.includes('broken')) throw new Error('Not a picture')
    return {path: 'data:image/jpeg;base64,AAAA', mime: 'image/jpeg', size: 2, width: 3, height: 2.4}
  },
  dropImage: () => {},
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {useDeletedPosts} = await import('@/state/cache/post-shadow')
const {listingLinkUrl} = await import('@/lib/links/store')
const {createProduct, getProduct, getProductByPostUri, linkProductPost, updateProduct} =
  await import('@/lib/shop/api/products')
const {useDeleteProductMutation, useSellerProductsQuery} = await import(
  '@/state/shop/queries/products'
)
const {useCommerceAutoPost, useListingAutoPost} = await import('./auto-post')

const {amina, lea} = sandbox.accounts

function useTools() {
  useBackend()
  const agent = useAgent()
  const {mutateAsync: remove} = useDeleteProductMutation()
  const shelf = useSellerProductsQuery(amina.did).data?.pages.flatMap(({products}) => products)
  return {agent, remove, shelf, deleted: useDeletedPosts(), ...useListingAutoPost()}
}
let app: Awaited<ReturnType<typeof openApp<ReturnType<typeof useTools>>>>
beforeEach(async () => {
  app = await openApp(amina, useTools)
  await app.find(({agent, shelf}) => agent.did && shelf)
})
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const jug = {
  title: 'A jug',
  description: 'By hand.',
  price: 12.5,
  currency: 'EUR',
  images: ['https://media.example/1.jpg', 'https://media.example/broken.jpg'],
}

async function make(more = {}) {
  const product = await createProduct({...jug, status: 'active', ...more})
  return {...jug, kind: 'product' as const, listingId: product.id}
}

async function read(uri: string) {
  const [, , repo, collection, rkey] = uri.split('/')
  const place = {repo: repo!, collection: collection!, rkey: rkey!}
  const found = await app.now.agent.call('com.atproto.repo.getRecord', place).catch(() => undefined)
  return found?.data.value as Post | undefined
}

test('a new listing is announced, and both know of each other', async () => {
  const listing = await make()
  expect(await app.now.publishListingPost(listing)).toBe(true)
  const {postUri} = await getProduct(listing.listingId)
  expect((await getProductByPostUri(postUri!))?.id).toBe(listing.listingId)

  const post = await read(postUri!)
  expect(post?.text).toMatch(/^A jug\n€12\.50\nBy hand\.\nBuy it here: (?!https)/)
  const uri = listingLinkUrl({kind: 'product', id: listing.listingId})
  expect(post?.facets?.flatMap(({features}) => features)).toMatchObject([{uri}])
  expect(post?.embed).toMatchObject({images: [{alt: 'A jug', aspectRatio: {width: 3, height: 2}}]})

  await app.now.syncListingPost({...listing, postUri, title: 'A tall jug'})
  const rewritten = await read(postUri!)
  expect(rewritten).toEqual({
    ...post,
    text: post!.text.replace('jug', 'tall jug'),
    facets: expect.anything(),
  })

  await app.now.remove(listing.listingId)
  expect(await read(postUri!)).toBeUndefined()
  // No feed of this phone shows it any more.
  await app.find(({deleted}) => deleted.has(postUri!))
  await app.now.syncListingPost({...listing, postUri})
  expect(await read(postUri!)).toBeUndefined()
})

test('who may answer and quote the post is what the account has chosen for all', async () => {
  const embeddingRules = [{$type: 'app.zudi.feed.postgate#disableRule'} as const]
  await app.now.agent.setPostInteractionSettings({
    threadgateAllowRules: [],
    postgateEmbeddingRules: embeddingRules,
  })
  const listing = await make()
  expect(await app.now.publishListingPost(listing)).toBe(true)
  const {postUri} = await getProduct(listing.listingId)
  const gate = (kind: string) => read(postUri!.replace('feed.post', `feed.${kind}`))
  expect(await gate('threadgate')).toMatchObject({post: postUri, allow: []})
  expect(await gate('postgate')).toMatchObject({post: postUri, embeddingRules})
})

test('what is corrected or deleted while its post is being written tells the post', async () => {
  const whileWriting = async (act: (id: string) => Promise<unknown>) => {
    const listing = await make()
    const held = sandbox.faults.hold('*createRecord')
    const published = app.now.publishListingPost(listing)
    await held.arrived
    await act(listing.listingId)
    held.letGo()
    return {isOut: await published, listing}
  }
  const corrected = await whileWriting(id => updateProduct(id, {price: 40}))
  const {postUri} = await getProduct(corrected.listing.listingId)
  expect((await read(postUri!))?.text).toContain('€40')

  const posts = async () => {
    const query = {repo: amina.did, collection: 'app.zudi.feed.post'}
    const {data} = await app.now.agent.call('com.atproto.repo.listRecords', query)
    return data.records.map(({uri}) => uri)
  }
  const before = await posts()
  const deleted = await whileWriting(id => app.now.remove(id))
  expect(deleted.isOut).toBe(false)
  expect(await posts()).toEqual(before)
})

test('a long listing still fits in a post', async () => {
  const long = {title: 'Jug '.repeat(50).trim(), description: 'Big '.repeat(35)}
  const listing = {...(await make(long)), ...long}
  expect(await app.now.publishListingPost(listing)).toBe(true)
  const post = await read((await getProduct(listing.listingId)).postUri!)
  expect(post?.text).toContain(listing.title)
  expect(post?.text).not.toContain('Big')
})

test('what somebody wrote by hand is theirs to change, whatever it sells', async () => {
  const {agent, syncListingPost, remove} = app.now
  const own = await agent.post({text: 'My own words'})
  const listing = await make()
  await linkProductPost(listing.listingId, {postUri: own.uri, postCid: own.cid})
  const profile = `at://${amina.did}/app.zudi.actor.profile/self`
  for (const postUri of [own.uri, profile, `at://${lea.did}/app.zudi.feed.post/x`, 'no address']) {
    await syncListingPost({...listing, postUri})
  }
  await remove(listing.listingId)
  expect((await read(own.uri))?.text).toBe('My own words')
  expect(await read(profile)).not.toHaveProperty('text')
})

test('a post that can’t be written or linked fails nothing else', async () => {
  const listing = await make()
  sandbox.faults.next('*/products/*/post', {status: 500})
  expect(await app.now.publishListingPost(listing)).toBe(true)
  sandbox.faults.next('*createRecord', {status: 500})
  expect(await app.now.publishListingPost(listing)).toBe(false)
})

test('a product that is gone leaves the shelf, even when its post stays', async () => {
  const listing = await make()
  await app.now.publishListingPost(listing)
  const isThere = (shelf = app.now.shelf) => shelf?.some(({id}) => id === listing.listingId)
  sandbox.faults.next('*deleteRecord', {status: 500})
  await expect(app.now.remove(listing.listingId)).rejects.toThrow()
  await app.find(({shelf}) => shelf && !isThere(shelf))
})

test('a product takes its post along, though the answer to its deletion was lost', async () => {
  const listing = await make()
  await app.now.publishListingPost(listing)
  const {postUri} = await getProduct(listing.listingId)
  sandbox.faults.next('*/commerce/products/*', {lose: true, method: 'DELETE'})
  await app.now.remove(listing.listingId)
  expect(await read(postUri!)).toBeUndefined()
})

test('nor does its post stay when nobody could look, and the seller tries again', async () => {
  const listing = await make()
  await app.now.publishListingPost(listing)
  const {postUri} = await getProduct(listing.listingId)
  const path = `*/commerce/products/${listing.listingId}`
  sandbox.faults.next(path, {lose: true, method: 'DELETE'})
  sandbox.faults.next(path, {drop: true, method: 'GET', after: 1})
  await expect(app.now.remove(listing.listingId)).rejects.toMatchObject({status: 0})
  await app.now.remove(listing.listingId)
  expect(await read(postUri!)).toBeUndefined()
})

test('each account decides for itself whether its listings are announced', async () => {
  closeApp()
  const mine = await openApp(amina, useCommerceAutoPost)
  await mine.find(([isOn]) => isOn)
  mine.now[1](false)
  await mine.find(([isOn]) => !isOn)
  closeApp()
  expect((await openApp(lea, useCommerceAutoPost)).now[0]).toBe(true)
  closeApp()
  expect((await openApp(amina, useCommerceAutoPost)).now[0]).toBe(false)
})
