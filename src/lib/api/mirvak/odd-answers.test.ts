import {globSync} from 'node:fs'
import {afterAll, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
afterAll(() => sandbox.close())

const {getMirvakApiClient, MirvakApiError} = await import('./client')
const client = getMirvakApiClient()
const {amina, youssef} = sandbox.accounts

type Call = (...args: unknown[]) => unknown

/** They ask the network, or have a store of their own. */
const OTHERS = /test\.ts$|\/(distribution|feeds)\//
const files = globSync('src/lib/*/api/**/*.ts').filter(file => !OTHERS.test(file))
const modules: Record<string, Call>[] = await Promise.all(
  files.map(file => import(/* @vite-ignore */ `/${file}`)),
)
/** All that read an answer of the backend. Readers of a single record come with its fields. */
const calls = modules.flatMap(module =>
  Object.entries(module).filter(
    ([name, call]) =>
      /^(get|list|read|search|find|ask)[A-Z]/.test(name) &&
      typeof call === 'function' &&
      !('fields' in call),
  ),
)
const callOf = (name: string) => calls.find(([known]) => known === name)![1]

const be = ({did}: {did: string}) => client.setAuth(did, backendToken(did))

/** The first row of what a call gives, to ask for more of it. */
async function firstOf(name: string, ...args: unknown[]): Promise<Record<string, never>> {
  const answer = (await callOf(name)(...args)) as object
  const data = 'success' in answer && 'data' in answer ? (answer.data as object) : answer
  return (Array.isArray(data) ? data : Object.values(data).find(Array.isArray))?.[0] ?? {}
}

/** What the calls need to find something. Those that are not here find it by themselves. */
async function argsOf(): Promise<Record<string, unknown[]>> {
  be(youssef)
  const {id: stream} = await firstOf('getLiveStreams')
  const {id: service, sellerDid: keeper} = await firstOf('searchServices', {q: 'a'})
  const {id: product, sellerDid: seller} = await firstOf('getFeaturedProducts')
  const {slug} = await firstOf('getLibraryDocuments')
  const {id: sound} = await firstOf('getTrendingSounds')
  const {id: order} = await firstOf('getSellerOrders')
  const {id: channel} = await firstOf('getBroadcastChannels')
  be(amina)
  const {id: convo} = await firstOf('listConversations')
  const {id: booking} = await firstOf('listBookings')
  const {did} = youssef
  return {
    getStream: [stream],
    getChatMessages: [stream],
    getGuests: [stream],
    listGoals: [stream],
    getActivePoll: [stream],
    getModerationInfo: [stream],
    getPinnedComment: [stream],
    getLiveShoppingPins: [stream],
    getProductQueue: [stream],
    getTopGifters: [stream],
    getGuestSettings: [stream],
    getViewerCount: [stream],
    getService: [service],
    getServiceReviews: [service],
    getServiceReviewSummary: [service],
    listPublicStaffServices: [keeper],
    listPublicServicesForSeller: [keeper],
    getBookableSummary: [keeper],
    searchServices: [{q: 'a'}],
    listAvailability: [service],
    getProduct: [product],
    getProductVariants: [product],
    getProductReviews: [product],
    getProductLabels: [product],
    getInventoryLevels: [product],
    getStoreProfile: [seller],
    getSellerReviews: [seller],
    getStoreDiscounts: [seller],
    getShopsOf: [seller],
    searchProducts: [{q: '__browse__'}],
    getLibraryDocument: [slug],
    getDocumentQuotes: [slug],
    getDocumentEntities: [slug],
    getDocumentTimestamps: [slug],
    searchLibrary: ['a'],
    searchLibraryPassages: [{q: 'a'}],
    getLibraryPicks: [{}],
    getSound: [sound],
    getSoundPosts: [sound],
    getSoundStatus: [sound],
    getOrder: [order],
    getOrderTimeline: [order],
    getDisputes: ['seller'],
    getReturns: ['seller'],
    getBroadcastChannel: [channel],
    getBroadcastMessages: [channel],
    getConversation: [convo],
    getMessages: [convo],
    searchMirvakUsers: ['a', 5],
    searchAllMessages: [{query: 'a'}],
    getBooking: [booking],
    listQuoteRequests: [{role: 'buyer'}],
    searchMirvak: ['a', {tab: 'top'}],
    getPlaylistsByDid: [did],
    getPinnedPosts: [did],
    getPublicMilestones: [did],
    getVerificationBadge: [did],
    getAuthorStories: [did],
    getStoryFeed: [client, {}],
    getSubscriptionTiers: [did],
    getPlayer: [did],
    getLeaderboard: ['week'],
    getGameRooms: ['sig'],
    readFoodMenu: ['kitchen'],
    findFoodNear: [{lat: 33.6, lng: -7.6}],
    readSupply: [{lat: 33.6, lng: -7.6}],
    getContentCalendar: [{}],
    getPlaybook: ['stay'],
    getAnalyticsOverview: ['30d'],
    getAudienceInsights: ['30d'],
    getContentPerformance: [{sort: 'views', limit: 5}],
    getConversionFunnel: [30],
    getRevenueAnalytics: [30],
  }
}

type Way = (string | number)[]

/** Every place of an answer. Of a list, the first row stands for all. */
function placesIn(value: unknown, way: Way = []): Way[] {
  const parts = Array.isArray(value) ? value.slice(0, 1) : value
  const own = way.length ? [way] : []
  if (typeof parts !== 'object' || parts === null) return own
  return own.concat(Object.entries(parts).flatMap(([name, part]) => placesIn(part, [...way, name])))
}

function changed(answer: unknown, way: Way, value: unknown) {
  const copy = structuredClone(answer)
  const last = way.slice(0, -1).reduce((part, name) => (part as never)[name], copy) as Record<
    string,
    unknown
  >
  last[way.at(-1)!] = value
  return copy
}

const ODD = [null, 7, 'odd', []]

interface Heard {
  url: string
  body: {data?: unknown} | null
}

/** Whether others stand beside the row that is changed: they must stay. */
const isOneOfMany = (answer: unknown, way: Way) => {
  let part = answer as Record<string, unknown>
  return way.slice(0, -1).some(name => {
    const isMany = Array.isArray(part) && part.length > 1
    part = part[name] as typeof part
    return isMany
  })
}

test('whatever stands in one field of an answer, each call still gives the rest', async () => {
  const args = await argsOf()
  const {fetch} = globalThis
  const fell = new Set<string>()
  let read = 0
  for (const [name, call] of calls) {
    const ask = async () => call(...(args[name] ?? []))
    const failureOf = () =>
      ask().then(
        () => undefined,
        error => error,
      )
    let answers: Heard[] = []
    for (const who of [amina, youssef]) {
      be(who)
      const heard: Heard[] = []
      vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
        const response = await fetch(url, init)
        const body = response.clone().json()
        heard.push({url, body: await body.catch(() => null)})
        return response
      })
      const failure = await failureOf()
      const isMore = JSON.stringify(heard).length > JSON.stringify(answers).length
      if (!failure && isMore) answers = heard
    }
    if (answers.length) read++
    for (const [at, {body}] of answers.entries()) {
      for (const way of placesIn(body?.data, ['data'])) {
        for (const value of ODD) {
          let next = 0
          vi.stubGlobal('fetch', async () => {
            const now = next++
            return Response.json(now === at ? changed(body, way, value) : answers[now]?.body)
          })
          const error = await failureOf()
          const isTold = error instanceof MirvakApiError || error?.constructor === Error
          if (!error || (isTold && !isOneOfMany(body, way))) continue
          fell.add(`${name}: ${way.join('.')} = ${JSON.stringify(value)}: ${error}`)
        }
      }
    }
  }
  vi.unstubAllGlobals()
  expect([...fell]).toEqual([])
  expect(read).toBeGreaterThan(200)
})
