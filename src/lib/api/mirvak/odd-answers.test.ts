/*
 * Runs the reading calls of the API modules against a sandbox backend, records what each one hears
 * through `fetch`, and replays those answers with one field changed or taken out. The top-level
 * awaits must keep their order: settings, then imports, then `argsOf` to find or make the records,
 * then one `trialOf` for each call. The tests send nothing to the sandbox themselves, as they
 * replay through `again`. All of it shares one signed-in client and one global `fetch`, so nothing
 * here may run side by side.
 */
import {globSync} from 'node:fs'
import {afterAll, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

/**
 * Port 0 lets the system pick a free port. The settings must be on `globalThis` before any module
 * that reads them is evaluated, which is why those below come by `await import`: a static import
 * would run ahead of this assignment.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
afterAll(() => sandbox.close())

const {getMirvakApiClient, MirvakApiError} = await import('./client')
const {getDistributionApiClient} = await import('@/lib/distribution/api/client')
const client = getMirvakApiClient()
const {amina, youssef} = sandbox.accounts

type Call = (...args: unknown[]) => unknown

/** They ask the network, or the phone. */
const OTHERS = /test\.ts$|\/feeds\/|distribution\/api\/(?!requests)/
/**
 * The pattern wants one folder between `lib` and `api`. Of the files right under
 * `distribution/api/`, `OTHERS` leaves only those whose names begin with `requests`.
 */
const files = globSync('src/lib/*/api/**/*.ts').filter(file => !OTHERS.test(file))
const modules: Record<string, Call>[] = await Promise.all(
  files.map(file => import(/* @vite-ignore */ `/${file}`)),
)
/**
 * Pairs of export name and value. Two modules may export the same name: both pairs stay in the
 * list, but arguments are looked up by name alone.
 */
const all = modules.flatMap(module => Object.entries(module))
/** All that read an answer of the backend. Readers of a single record come with its fields. */
const calls = all.filter(
  ([name, call]) =>
    /^(get|list|read|search|find|ask|sync)[A-Z]/.test(name) &&
    typeof call === 'function' &&
    !('fields' in call),
)
/**
 * Gives the first export of that name. The `!` hides a missing one, which then fails as soon as it
 * is called.
 */
const callOf = (name: string) => all.find(([known]) => known === name)![1]

/**
 * The client is shared, so whatever is called next goes out as the account set here last.
 */
async function be({did}: {did: string}) {
  client.setAuth(did, backendToken(did))
  await getDistributionApiClient().checkAgentStatus(did)
}

/** The first row of what a call gives, to ask for more of it. */
async function firstOf(name: string, ...args: unknown[]): Promise<Record<string, never>> {
  // Works on bare answers and on those wrapped as `{success, data}`. From `{items: [{id: 'a'}],
  // cursor: 'x'}` it takes the first property that is a list and gives `{id: 'a'}`. An empty list
  // gives `{}`, so the id read from it is undefined and the failure shows up only in the call that
  // uses it.
  const answer = (await callOf(name)(...args)) as object
  const data = 'success' in answer && 'data' in answer ? (answer.data as object) : answer
  return (Array.isArray(data) ? data : Object.values(data).find(Array.isArray))?.[0] ?? {}
}

/** What the calls need to find something. Those that are not here find it by themselves. */
async function argsOf(): Promise<Record<string, unknown[]>> {
  // The ids down to the basket line are read as youssef, the rest as amina. Moving a line across
  // the second `be` changes whose records it finds.
  await be(youssef)
  const {id: stream} = await firstOf('getLiveStreams')
  const {id: service, sellerDid: keeper} = await firstOf('searchServices', {q: 'a'})
  const {id: product, sellerDid: seller, postUri} = await firstOf('getFeaturedProducts')
  const {slug} = await firstOf('getLibraryDocuments')
  const {id: sound} = await firstOf('getTrendingSounds')
  const {id: order} = await firstOf('getSellerOrders')
  const {id: channel} = await firstOf('getBroadcastChannels')
  const {did} = youssef
  // A product that counts variants is passed over, since only an id is given to the basket here.
  // Adding must come before `getBasket`, so that there is a line to read.
  const products = (await callOf('getFeaturedProducts')()) as {id: string; variantCount?: number}[]
  await callOf('addToBasket')(products.find(({variantCount}) => !variantCount)!.id)
  await callOf('trackProductView')(product)
  const {id: line} = await firstOf('getBasket')
  await be(amina)
  const rate = {rateName: 'Post', rateType: 'flat', rateAmount: 30, currency: 'MAD'}
  const days = {estimatedDaysMin: 2, estimatedDaysMax: 4}
  const zone = {zoneName: 'Home', isRestOfWorld: false, countries: ['MA']}
  // Made before any trial runs, so that `getShippingRates` can ask about 'MA' with a zone that
  // covers it.
  await callOf('createShippingZone')({...zone, rates: [{...rate, ...days}]})
  const {id: convo} = await firstOf('listConversations')
  const {id: booking} = await firstOf('listBookings')
  const {id: own} = await firstOf('getSellerProducts', amina.did)
  const {id: collection} = await firstOf('getSellerCollections', amina.did)
  const {id: resource} = await firstOf('listResources')
  const {id: theme} = await firstOf('listThemes')
  const {id: project} = await firstOf('getProjects')
  const {id: list} = await firstOf('getStoryLists')
  const book = {title: 'Glazes', price: 5, currency: 'MAD', stock: 1, condition: 'digital'}
  const made = (await callOf('createProduct')({...book, deliveryMethod: 'digital'})) as {id: string}
  // The new digital product gets a file, so that `listDigitalAssets` has a row. No content type is
  // set by hand: `fetch` adds the multipart one with its boundary, which the server needs to split
  // the form.
  const form = new FormData()
  form.append('file', new File(['Ash'], 'glazes.txt'))
  const headers = {Authorization: `Bearer ${client.getJwtToken()}`}
  const files = `/api/v1/commerce/products/${made.id}/digital-assets`
  await fetch(client.baseUrl + files, {method: 'POST', headers, body: form})
  // Keyed by the name of the export; a call that is not here runs without arguments. The awaits
  // inside run in the order written, still as amina.
  return {
    getStream: [stream],
    getChatMessages: [stream],
    getGuests: [stream],
    listGoals: [stream],
    getActivePoll: [stream],
    getModerationInfo: [stream],
    getModerators: [stream],
    getBlockedKeywords: [stream],
    getPinnedComment: [stream],
    getLiveShoppingPins: [stream],
    getLivePurchaseEvents: [stream],
    getProductQueue: [stream],
    getTopGifters: [stream],
    getGuestSettings: [stream],
    getViewerCount: [stream],
    getService: [service],
    getServiceReviews: [service],
    getServiceReviewSummary: [service],
    listResourcesForService: [service],
    listPublicStaffServices: [keeper],
    listPublicServicesForSeller: [keeper],
    getBookableSummary: [keeper],
    searchServices: [{q: 'a'}],
    getResource: [resource],
    listResourceSkills: [resource],
    listAvailability: [resource],
    listExceptions: [resource],
    getProduct: [product],
    getProductVariants: [product],
    getProductReviews: [product],
    getProductLabels: [own],
    getInventoryLevels: [own],
    getProductTags: [postUri],
    listDigitalAssets: [made.id],
    getCollectionProducts: [collection],
    getShippingRates: [[line], 'MA'],
    getStoreProfile: [seller],
    getSellerReviews: [seller],
    getStoreDiscounts: [seller],
    getShopsOf: [seller],
    getShop: [(await firstOf('getShopsOf', seller)).id],
    searchProducts: [{q: '__browse__'}],
    getLibraryDocument: [slug],
    getDocumentQuotes: [slug],
    getDocumentEntities: [slug],
    getDocumentTimestamps: [slug],
    getLibraryAuthor: [(await firstOf('getFollowedAuthors')).slug],
    searchLibrary: ['a'],
    searchLibraryPassages: [{q: 'a'}],
    getLibraryPicks: [{}],
    getSound: [sound],
    getSoundPosts: [sound],
    getSoundStatus: [sound],
    getOrder: [order],
    getOrderTimeline: [order],
    getShippingLabel: [order],
    getCustomerDetail: [(await firstOf('getCustomers')).id],
    getDisputes: ['seller'],
    getDispute: [(await firstOf('getDisputes', 'seller')).id],
    getReturns: ['seller'],
    getReturn: [(await firstOf('getReturns', 'seller')).id],
    getBroadcastChannel: [channel],
    getBroadcastMessages: [channel],
    getConversation: [convo],
    getMessages: [convo],
    searchMessagesInConversation: [convo, 'a'],
    searchMirvakUsers: ['a', 5],
    searchAllMessages: [{query: 'a'}],
    searchUsersForStaff: ['a'],
    searchPlayers: ['a'],
    getBooking: [booking],
    listQuoteRequests: [{role: 'customer'}],
    getQuoteRequest: [(await firstOf('listQuoteRequests', {role: 'customer'})).id],
    searchMirvak: ['a', {tab: 'top'}],
    getPlaylistsByDid: [did],
    getPinnedPosts: [did],
    getPublicMilestones: [did],
    getVerificationBadge: [did],
    getAuthorStories: [did],
    getStoryFeed: [client, {}],
    getStoryListDetail: [list],
    getSubscriptionTiers: [did],
    getPlayer: [did],
    getLeaderboard: ['xp'],
    getGameRooms: ['sig'],
    getThemePage: [theme, 'home'],
    getProject: [project],
    getProjectPages: [project],
    getRoomTypes: [project],
    getBookingPolicy: [project],
    readFoodMenu: ['kitchen'],
    findFoodNear: [{lat: 33.6, lng: -7.6}],
    readSupply: [{lat: 33.6, lng: -7.6}],
    getContentCalendar: [{start: '2020-01-01', end: '2040-01-01'}],
    getPlaybook: ['stay'],
    getAnalyticsOverview: ['30d'],
    getAudienceInsights: ['30d'],
    getProfileViewers: [{period: '30d', limit: 5}],
    getContentPerformance: [{sort: 'views', limit: 5}],
    getConversionFunnel: [30],
    getRevenueAnalytics: [30],
  }
}

/**
 * The steps from the top of an answer down to one value, such as `['data', 'items', '0',
 * 'title']`.
 */
type Way = string[]

/**
 * `Object.entries` gives the positions of a list as strings, so a step of digits alone is taken
 * for a row.
 */
const isIndex = (step: string) => /^\d+$/.test(step)

/** Every place of an answer. Of the rows of a list, each field is taken once, where it first stands. */
function placesIn(value: unknown, way: Way = [], seen = new Set<string>()): Way[] {
  // `data.items.0.title` and `data.items.1.title` both become `data.items.*.title`, so only the
  // first is kept. Later rows are still walked through, which finds a field that the first row
  // lacks.
  const kind = way.map(step => (isIndex(step) ? '*' : step)).join('.')
  const own = way.length && !seen.has(kind) ? [way] : []
  seen.add(kind)
  if (typeof value !== 'object' || value === null) return own
  return own.concat(
    Object.entries(value).flatMap(([name, part]) => placesIn(part, [...way, name], seen)),
  )
}

function changed(answer: unknown, way: Way, value: unknown) {
  // The recorded answer serves many changes, so each one is made on a copy. With `undefined` as
  // the value the key stays in the copy, but it is gone once the answer is turned into JSON.
  const copy = structuredClone(answer)
  const last = way.slice(0, -1).reduce((part, name) => (part as never)[name], copy) as Record<
    string,
    unknown
  >
  last[way.at(-1)!] = value
  return copy
}

/**
 * A number field meets one value that fits, 7, and three that don't; a text field likewise fits
 * only 'odd'.
 */
const ODD = [null, 7, 'odd', []]

interface Heard {
  url: string
  body: {data?: unknown} | null
}

/** Whether others stand beside the row that is changed: they must stay. */
const isOneOfMany = (answer: unknown, way: Way) => {
  // `isMany` is read before the step is taken, so it tells of the list being stepped into. With
  // three items, `data.items.0.title` gives true; `data.items.0` gives false, since the last step
  // is cut off and replacing a whole row doesn't count.
  let part = answer as Record<string, unknown>
  return way.slice(0, -1).some(name => {
    const isMany = Array.isArray(part) && part.length > 1
    part = part[name] as typeof part
    return isMany
  })
}

/** A call as it goes through for one of the two, with every answer that it heard. */
interface Trial {
  name: string
  answers: Heard[]
  /** What the call gives, or its failure, when one answer is another. */
  again: (at: number, body: unknown) => Promise<{result?: unknown; error?: Error}>
}

async function trialOf([name, call]: [string, Call], args: unknown[]): Promise<Trial> {
  // The real `fetch` is kept before anything is stubbed. It is put back ahead of each `be`, so
  // that signing in is not recorded as part of the call.
  const {fetch} = globalThis
  const ask = async () => {
    // Failures come back as values, so the lines that restore `fetch` after `ask` are reached
    // either way.
    try {
      return {result: await call(...args)}
    } catch (error) {
      return {error: error as Error}
    }
  }
  let answers: Heard[] = []
  // The call is tried as both accounts and the longer recording wins, as it has more fields to
  // change. A failed run is dropped, and on equal length amina's stays. If neither run counts,
  // `answers` stays empty and the tests have nothing to change for this call.
  for (const who of [amina, youssef]) {
    vi.stubGlobal('fetch', fetch)
    await be(who)
    const heard: Heard[] = []
    vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
      const response = await fetch(url, init)
      // A body can be read only once, so the recording reads a clone and the caller gets the
      // original unread.
      const body = response.clone().json()
      heard.push({url, body: await body.catch(() => null)})
      return response
    })
    const {error} = await ask()
    const isMore = JSON.stringify(heard).length > JSON.stringify(answers).length
    if (!error && isMore) answers = heard
  }
  vi.stubGlobal('fetch', fetch)
  const again = async (at: number, body: unknown) => {
    let next = 0
    vi.stubGlobal('fetch', async () => {
      // Answers are matched by position, not by address: the first request gets `answers[0]`, the
      // second `answers[1]`. Each comes back with status 200. A request beyond the recorded ones
      // is rejected, because `Response.json` throws on undefined, and the call sees that as a
      // failed fetch.
      const now = next++
      return Response.json(now === at ? body : answers[now]?.body)
    })
    const outcome = await ask()
    vi.stubGlobal('fetch', fetch)
    return outcome
  }
  return {name, answers, again}
}

const args = await argsOf()
const trials: Trial[] = []
// One after another on purpose: each trial swaps the global `fetch` and the signed-in account, and
// two at once would record each other's answers.
for (const call of calls) trials.push(await trialOf(call, args[call[0]] ?? []))

test('there is something to change', () => {
  // The loops below pass without checking anything when no answers were recorded, so this guards
  // them.
  expect(trials.filter(({answers}) => answers.length).length).toBeGreaterThan(200)
})

test('whatever stands in one field of an answer, each call still gives the rest', async () => {
  // Failures are gathered and compared at the end, so that one run shows them all.
  const fell = new Set<string>()
  for (const {name, answers, again} of trials) {
    for (const [at, {body}] of answers.entries()) {
      for (const way of placesIn(body?.data, ['data'])) {
        for (const value of ODD) {
          const {error} = await again(at, changed(body, way, value))
          // A `TypeError` is an `Error` too, but its constructor is another, so a crash on an odd
          // value doesn't pass as a told failure.
          const isTold = error instanceof MirvakApiError || error?.constructor === Error
          // A told failure is accepted only where no other rows are lost with it. A bad title in a
          // list of three must not fail the call; in a list of one it may.
          if (!error || (isTold && !isOneOfMany(body, way))) continue
          fell.add(`${name}: ${way.join('.')} = ${JSON.stringify(value)}: ${error}`)
        }
      }
    }
  }
  expect([...fell]).toEqual([])
})

/** How many rows a call gives, wherever they stand. */
function rowsIn(value: unknown): number {
  // Lists within lists count too: `{items: [{tags: ['a', 'b']}, {}]}` gives 2 for the items and 2
  // for the tags, 4 in all.
  if (typeof value !== 'object' || value === null) return 0
  const own = Array.isArray(value) ? value.length : 0
  return Object.values(value).reduce((sum: number, part) => sum + rowsIn(part), own)
}

/** What names a thing: it can't be opened or told apart without. */
const NAMES_IT = /^(_?id|did|uri|slug|code|host)$|(_id|Id|_did|Did|_uri|Uri|_slug|Key)$/

/** Without one of these there is nothing to show, or to act upon. Whatever else is missing takes no row with it. */
const NEEDED: [calls: RegExp, ...fields: string[]][] = [
  [/Products?$|Marketplace$/, 'title', 'price'],
  [/Basket$/, 'product', 'title', 'price'],
  [/ProductTags/, 'price', 'x', 'y'],
  [/Variants$/, 'optionName', 'value'],
  [/Pins$/, 'price'],
  [/QuoteRequest$/, 'quote_request'],
  [/Service/, 'title'],
  [/Shops|Categories|Cities/, 'name'],
  [/SellerReviews/, 'rating'],
  [/Orders?$/, 'status'],
  [/Bookings?$/, 'starts_at'],
  [/Duties/, 'duty'],
  [/Domains/, 'domain'],
  // Taken for an empty page, it would be saved as one.
  [/ThemePage/, 'sections'],
  [/OwnAgent/, 'agent'],
  // A balance that is half told is none.
  [/Wallet/, 'coins', 'diamonds', 'totalEarnedDiamonds'],
  [/Purse$/, 'chips'],
  [/CoinPurchases/, 'coins'],
  [/GiftCatalog/, 'coinCost'],
  [/getCatalog/, 'slot'],
  [/PayoutHistory/, 'diamondsAmount', 'usdAmount'],
  [/SellerPayouts|PayoutRecovery|InventoryDashboard|BasketSummary/, 'amount'],
  [/Onboarding/, 'url'],
  [/Kyc/, 'status'],
  // What a report counts, and of what.
  [/Revenue|Attribution|Audience/, 'date'],
  [/Channel$|Attribution/, 'source'],
  [/Audience/, 'followers', 'share'],
  [/Segments/, 'segment'],
  [/SearchAnalytics/, 'query'],
  [/Cohorts/, 'month'],
  [/HealthScore/, 'score'],
  [/getLeaderboard/, 'rank'],
  [/Supply/, 'supply'],
  // Whose it is, and when it was said.
  [/Messages(InConversation)?$/, 'sender', 'createdAt', 'created_at', 'type'],
  [/Messages$|Conversations?$/, 'members'],
  [/AuthorStories/, 'mediaType'],
  [/searchMirvak$/, 'post'],
  [/Poll$/, 'endsAt'],
  [/SoundStatus$/, 'status'],
  [/Schedules/, 'startsAt'],
  [/SavedPlaces/, 'lat', 'lng'],
  [/Quotes?$/, 'text_en'],
  [/Entities/, 'text_in_doc'],
  [/Timestamps/, 'text', 'start_sec'],
  [/SigInvites/, 'from', 'to', 'state', 'at'],
  [/SigOpenTables/, 'tables'],
]

test('whichever field an answer lacks, its row still stands there', async () => {
  const fell = new Set<string>()
  // Holds each pair of rule and field until a missing field calls for it. What is left at the end
  // is a rule that excuses nothing, and that fails the test as well.
  const unused = new Set(
    NEEDED.flatMap(([calls, ...fields]) => fields.map(one => `${calls} ${one}`)),
  )
  for (const {name, answers, again} of trials) {
    for (const [at, {body}] of answers.entries()) {
      // The measure is a replay of the unchanged answer, so both counts come about in the same
      // way.
      const {result: whole} = await again(at, structuredClone(body))
      for (const way of placesIn(body?.data, ['data'])) {
        const field = way.at(-1)!
        // Skips `data` itself, whole rows, and the fields that name a thing.
        if (way.length === 1 || isIndex(field) || NAMES_IT.test(field)) continue
        // Rows inside the removed value may go with it. If the whole gives 10 rows and the field
        // held a list of 3 words, 7 are enough; for a plain text all 10 must stand.
        const left = way.reduce((part, step) => (part as never)[step], body as unknown)
        const {result, error} = await again(at, changed(body, way, undefined))
        if (!error && rowsIn(result) >= rowsIn(whole) - rowsIn(left)) continue
        // Only the first rule that fits is ticked off. A later one for the same call and field
        // stays in `unused` unless another call needs it.
        const needed = NEEDED.find(
          ([calls, ...fields]) => calls.test(name) && fields.includes(field),
        )
        if (needed) unused.delete(`${needed[0]} ${field}`)
        else fell.add(`${name}: ${way.join('.')}`)
      }
    }
  }
  expect([[...fell], [...unused]]).toEqual([[], []])
})
