import {waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {DAY, HOUR} from '@/base/time'
import {kindOf} from '@/lib/errors/kinds'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

sandbox.shows.get('stream-khadija').poll = undefined

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useScheduledPostsFlat, useSureCreateScheduledPostMutation} = await import(
  '@/state/composer/queries/plans'
)
const {useSavedAddressesQuery, useSureCreateAddressMutation} = await import(
  '@/state/orders/queries/addresses'
)
const {useQuoteRequestsQuery, useSureCreateQuoteRequestMutation} = await import(
  '@/state/quotes/queries/quotes'
)
const {useInventoryLevelsQuery, useSureTransferInventoryMutation} = await import(
  '@/state/shop/queries/inventory'
)
const {useMakeProduct, useProductQuery, useSellerProductsQuery} = await import(
  '@/state/shop/queries/products'
)
const {useStoreExceptionsQuery, useSureCreateStoreExceptionMutation} = await import(
  '@/state/bookings/queries/services/hours'
)
const {useSureCreateResourceMutation} = await import('@/state/bookings/queries/services/resources')
const {useRestockMutation} = await import('@/state/studio/duties/restock')
const basket = await import('@/state/orders/queries/basket')
const bookings = await import('@/state/bookings/queries/bookings')
const channels = await import('@/state/messages/queries/channels')
const groups = await import('@/state/messages/groups/create')
const {useArea} = await import('@/state/distribution/testing')
const {useAvailabilityQuery} = await import('@/state/bookings/queries/services/availability')
const {useLocalPeopleSearch} = await import('@/state/distribution/people')
const {useMirvakConversationsQuery} = await import('@/state/messages/own/conversations')
const {useSureCreatePerson} = await import('@/state/distribution/queries/mutations')
const places = await import('@/state/places/saved')
const polls = await import('@/state/live/queries/polls')
const returns = await import('@/state/orders/queries/returns')
const reviews = await import('@/state/shop/queries/reviews')
const schedule = await import('@/state/live/queries/schedule')
const visits = await import('@/state/bookings/queries/services/reviews')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

interface Row<Wish> {
  /** Amina, where it needs nobody else. */
  who?: keyof typeof sandbox.accounts
  /** What sends it, and what stands of it: nothing as long as that isn't known. */
  use: () => {make: (wish: Wish) => Promise<unknown>; stands: unknown}
  /** Where it is sent: POST, unless another method stands before it. */
  to: string
  sent: Wish
  corrected: Wish
  /** Where the first one can't be changed: what its writer reads. */
  told?: string
  /** Where nothing but the key tells the backend that it has it already. */
  hasKeys?: boolean
  /** What stands in the end; of a list each row. */
  gives: unknown
}
const inAWeek = (hours: number) =>
  new Date((Math.ceil(Date.now() / DAY) + 7) * DAY + hours * HOUR).toISOString()
const jugs = {
  productId: 'left-jug',
  fromLocationId: `location-${sandbox.accounts.amina.did.slice(-6)}`,
  toLocationId: 'location-workshop',
  seen: 7,
}
const RABAT = {name: 'Samir', city: 'Rabat', country: 'MA', phone: '0612345678'}

/** A day on which everybody works, and its first free times at Amina's wheel. */
const monday = new Date(Date.now() + (14 + ((8 - new Date().getDay()) % 7)) * DAY).toISOString()
let free: {startsAt: string; endsAt: string}[] | undefined
const plate = sandbox.orders.find(
  ({buyerDid, productId}) => buyerDid === sandbox.accounts.kenza.did && productId === 'small-plate',
)!
/** With five stars, days ago. */
const TOM_SAID = 'It doesn’t. I tried for a week.'
const DOOR = {kind: 'other', label: 'Rue Oued Ziz 12', lat: 34, lng: -6.85}
const inRegister = {commune: 'Rabat', lastName: 'Zaki'}
const useBooked = (name: string) =>
  bookings
    .useBookingsQuery({role: 'seller', limit: 100})
    .data?.bookings.filter(
      one => one.customerName?.startsWith(name) && !/cancelled|rescheduled/.test(one.status),
    )

const row = <Wish,>(name: string, {use, ...rest}: Row<Wish>) =>
  [name, {...rest, use: use as Row<never>['use']} as Row<never>] as const

test.each([
  row('stock that comes in', {
    use: () => ({
      make: useRestockMutation().mutateAsync,
      stands: useProductQuery('tea-bowl').data?.stock,
    }),
    to: 'PATCH */products/tea-bowl',
    sent: {productId: 'tea-bowl', quantity: 12, seen: 3},
    corrected: {productId: 'tea-bowl', quantity: 10, seen: 3},
    gives: 13,
  }),
  row('stock that goes to another place', {
    use: () => ({
      make: useSureTransferInventoryMutation().mutateAsync,
      stands: useInventoryLevelsQuery('left-jug').data?.map(({onHand}) => ({onHand})),
    }),
    to: '*/inventory/transfer',
    sent: {...jugs, quantity: 2},
    corrected: {...jugs, quantity: 3},
    gives: [{onHand: 4}, {onHand: 3}],
  }),
  row('closed days', {
    use: () => ({
      make: useSureCreateStoreExceptionMutation().mutateAsync,
      stands: useStoreExceptionsQuery().data?.filter(({reason}) => reason === 'Wedding'),
    }),
    to: '*/store-closures',
    sent: {startsAt: inAWeek(0), endsAt: inAWeek(24), reason: 'Wedding'},
    corrected: {startsAt: inAWeek(24), endsAt: inAWeek(48), reason: 'Wedding'},
    gives: [{startsAt: inAWeek(24)}],
  }),
  row('an address', {
    who: 'samir',
    use: () => ({
      make: useSureCreateAddressMutation().mutateAsync,
      stands: useSavedAddressesQuery().data,
    }),
    to: '*/addresses',
    sent: {...RABAT, line1: 'Rue Suika 5', line2: 'Left', isDefault: true},
    corrected: {...RABAT, line1: 'Rue Souika 5', isDefault: false},
    gives: [{line1: 'Rue Souika 5', line2: '', isDefault: true}],
  }),
  row('a listing', {
    use: () => ({
      make: useMakeProduct(),
      stands: useSellerProductsQuery(sandbox.accounts.amina.did, 'draft').data?.pages.flatMap(
        ({products}) => products.filter(({title}) => title.startsWith('A green')),
      ),
    }),
    to: '*/commerce/products',
    sent: {title: 'A green jgu', price: 12, currency: 'MAD', status: 'draft'},
    corrected: {title: 'A green jug', price: 120, currency: 'MAD', status: 'draft'},
    gives: [{title: 'A green jug', price: 120}],
  }),
  row('a planned post', {
    use: () => {
      const {data, posts} = useScheduledPostsFlat('scheduled')
      return {
        make: useSureCreateScheduledPostMutation().mutateAsync,
        stands: data && posts.filter(({text}) => text.startsWith('Open')),
      }
    },
    to: '*/schedule/posts',
    sent: {text: 'Open on Sudnay', scheduled_at: inAWeek(9), status: 'scheduled'},
    corrected: {text: 'Open on Sunday', scheduled_at: inAWeek(10), status: 'scheduled'},
    gives: [{text: 'Open on Sunday', scheduled_at: inAWeek(10)}],
  }),
  row('a price that is asked for', {
    who: 'leila',
    use: () => ({
      make: useSureCreateQuoteRequestMutation().mutateAsync,
      stands: useQuoteRequestsQuery({role: 'customer'}).data?.filter(
        ({description, status}) => description.startsWith('A ceiling') && status === 'requested',
      ),
    }),
    to: '*/quote-requests',
    sent: {serviceId: 'murals', input: {description: 'A ceiling with cars'}},
    corrected: {serviceId: 'murals', input: {description: 'A ceiling with stars'}},
    gives: [{description: 'A ceiling with stars'}],
  }),
  row('somebody at the counter', {
    use: () => ({
      make: bookings.useSureCreateWalkInBookingMutation().mutateAsync,
      stands: useBooked('Madame'),
    }),
    to: '*/bookings/walk-in',
    sent: {serviceId: 'wheel', startsAt: monday, customerName: 'Madame Idrisi'},
    corrected: {serviceId: 'wheel', startsAt: monday, customerName: 'Madame Idrissi'},
    gives: [{customerName: 'Madame Idrissi'}],
  }),
  row('somebody who wants a board for the day', {
    who: 'karim',
    use: () => ({
      make: bookings.useSureCreateWalkInBookingMutation().mutateAsync,
      stands: useBooked('Madame'),
    }),
    to: '*/bookings/walk-in',
    sent: {serviceId: 'board-hire', startsAt: monday, customerName: 'Madame Idrisi'},
    corrected: {serviceId: 'board-hire', startsAt: monday, customerName: 'Madame Idrissi'},
    gives: [{customerName: 'Madame Idrissi'}],
  }),
  row('a booking that is moved', {
    use: () => {
      const times = useAvailabilityQuery({serviceId: 'wheel', date: monday.slice(0, 10)}).data
      free ??= times
      const move = bookings.useSureRescheduleBookingMutation()
      const booked = useBooked('Houda')
      return {
        make: (at: number) => move.mutateAsync({id: 'booking-wheel', ...free![at]!}),
        stands:
          free &&
          booked?.map(one => ({at: free!.findIndex(({startsAt}) => startsAt === one.startsAt)})),
      }
    },
    to: '*/reschedule',
    sent: 0,
    corrected: 1,
    gives: [{at: 1}],
  }),
  row('a poll', {
    who: 'khadija',
    use: () => {
      const poll = polls.useActivePollQuery('stream-khadija').data
      return {
        make: polls.useSureCreatePollMutation('stream-khadija').mutateAsync,
        stands: poll === undefined ? undefined : [{question: poll?.question}],
      }
    },
    to: '*/polls',
    sent: {streamId: 'stream-khadija', question: 'Mint or sgae?', options: ['a', 'b'], seconds: 60},
    corrected: {
      streamId: 'stream-khadija',
      question: 'Mint or sage?',
      options: ['a', 'b'],
      seconds: 60,
    },
    gives: [{question: 'Mint or sage?'}],
  }),
  row('a planned live', {
    use: () => ({
      make: schedule.useSureCreateScheduledStreamMutation().mutateAsync,
      stands: schedule.useScheduledStreamsQuery(sandbox.accounts.amina.did).data,
    }),
    to: '*/api/v1/schedule',
    sent: {title: 'Glazing', startsAt: inAWeek(9)},
    corrected: {title: 'Glazing', startsAt: inAWeek(10)},
    gives: [{startsAt: inAWeek(10)}],
  }),
  row('a group', {
    use: () => ({
      make: groups.useSureCreateGroup(),
      stands: useMirvakConversationsQuery()
        .data?.filter(({name}) => name?.startsWith('Wheel'))
        .map(({name, members}) => ({name, people: members.length})),
    }),
    to: '*/convo/group',
    sent: {name: 'Wheelers', description: '', members: [sandbox.accounts.youssef]},
    corrected: {
      name: 'Wheel',
      description: 'On Mondays',
      members: [sandbox.accounts.youssef, sandbox.accounts.salma],
    },
    gives: [{name: 'Wheel', people: 3}],
  }),
  row('a channel', {
    use: () => ({
      make: channels.useSureCreateBroadcastChannelMutation().mutateAsync,
      stands: channels
        .useBroadcastChannelsQuery('my')
        .data?.filter(({name}) => /^Kiln n/.test(name)),
    }),
    to: '*/broadcast/channels',
    sent: {name: 'Kiln nwes', description: ''},
    corrected: {name: 'Kiln news', description: 'When it opens'},
    gives: [{name: 'Kiln news', description: 'When it opens'}],
  }),
  row('a message in a channel', {
    who: 'youssef',
    use: () => {
      const {data, messages} = channels.useBroadcastMessagesFlat('channel-youssef')
      return {
        make: channels.useSureSendBroadcastMessageMutation('channel-youssef').mutateAsync,
        stands: data && messages.filter(({text}) => text.startsWith('Lunch')),
      }
    },
    to: '*/channel-youssef/messages',
    sent: {channelId: 'channel-youssef', text: 'Lunch at non'},
    corrected: {channelId: 'channel-youssef', text: 'Lunch at noon'},
    told: 'Your first message is out',
    gives: [{text: 'Lunch at non'}],
  }),
  row('pieces in the basket', {
    who: 'karim',
    use: () => ({
      make: basket.useAddToBasketMutation().mutateAsync,
      stands: basket.useBasketQuery().data?.items,
    }),
    to: '*/commerce/basket',
    hasKeys: true,
    sent: {productId: 'pierced-lamp', quantity: 2},
    corrected: {productId: 'pierced-lamp', quantity: 3},
    told: '2 of these are in your basket already',
    gives: [{quantity: 2}],
  }),
  row('stars for a thing', {
    who: 'samir',
    use: () => {
      const {data, reviews: all} = reviews.useProductReviewsFlat('teapot')
      return {
        make: reviews.useSureCreateReviewMutation().mutateAsync,
        stands: data && all.map(({rating}) => ({rating})),
      }
    },
    to: '*/commerce/reviews',
    sent: {productId: 'teapot', rating: 1, text: TOM_SAID},
    corrected: {productId: 'teapot', rating: 5, text: TOM_SAID},
    told: 'You have reviewed this already',
    gives: [{rating: 1}, {rating: 5}],
  }),
  row('stars for a visit', {
    use: () => ({
      make: visits.useSureCreateServiceReviewMutation().mutateAsync,
      stands: visits
        .useServiceReviewsQuery('surf-lesson')
        .data?.reviews.filter(({bookingId}) => bookingId === 'booking-surf'),
    }),
    to: '*/surf-lesson/reviews',
    sent: {serviceId: 'surf-lesson', bookingId: 'booking-surf', rating: 1},
    corrected: {serviceId: 'surf-lesson', bookingId: 'booking-surf', rating: 5},
    told: 'You have reviewed this already',
    gives: [{rating: 1}],
  }),
  row('why something goes back', {
    who: 'kenza',
    use: () => ({
      make: returns.useSureCreateReturnMutation().mutateAsync,
      stands: returns
        .useReturnsQuery('buyer')
        .data?.pages.flatMap(page => page.returns?.filter(one => one.orderId === plate.id)),
    }),
    to: '*/commerce/returns',
    sent: {orderId: plate.id, reason: 'Too big', reasonCategory: 'other'},
    corrected: {orderId: plate.id, reason: 'Too small', reasonCategory: 'defective'},
    gives: [{reasonCategory: 'other'}],
  }),
  row('a place of one’s own', {
    use: () => ({
      make: places.useSavePlace().mutateAsync,
      stands: places.useSavedPlaces().filter(({kind}) => kind === 'other'),
    }),
    to: '*/places/saved',
    sent: {...DOOR, name: 'The stduio'},
    corrected: {...DOOR, name: 'The studio'},
    told: 'This place is already saved',
    gives: [{name: 'The stduio'}],
  }),
  row('somebody in the register', {
    use: () => {
      const {agentKey, people} = useArea()
      const {mutateAsync} = useSureCreatePerson(agentKey)
      const found = useLocalPeopleSearch('Zaki Zohra')
      return {
        make: (phone: string) =>
          mutateAsync({...inRegister, targetAgentId: agentKey!, firstName: 'Zohra', phone}),
        stands: agentKey && people.state === 'idle' ? found : undefined,
      }
    },
    to: '*/people',
    sent: '0612345678',
    corrected: '0612345679',
    told: 'This person is in the register already, with the code',
    gives: [{phone: '0612345678'}],
  }),
])(
  '%s: what is corrected after lost answers stands once, as it was wished last',
  async (_, {who = 'amina', use, to, sent, corrected, told, hasKeys = false, gives}) => {
    const app = await openApp(sandbox.accounts[who], () => {
      useBackend()
      return use()
    })
    await app.find(({stands}) => stands !== undefined)
    const [path = '', method = 'POST'] = to.split(' ').reverse()
    const times = Number.POSITIVE_INFINITY
    sandbox.faults.ignoresKeys = !hasKeys
    const sending = sandbox.faults.hold(path, {lose: true, method, times})
    const first = app.now.make(sent)
    await sending.arrived
    // Nor can anybody look.
    sandbox.faults.next('*', {drop: true, method: 'GET', times})
    sending.letGo()
    expect(kindOf(await first.catch(error => error))).toBe('offline')
    sandbox.faults.clear()
    sandbox.faults.ignoresKeys = !hasKeys
    const second = app.now.make(corrected)
    await (told ? expect(second).rejects.toThrow(told) : second)
    await waitFor(() =>
      expect(app.now.stands).toEqual(
        Array.isArray(gives) ? gives.map(one => expect.objectContaining(one)) : gives,
      ),
    )
  },
)

test.each([
  [
    'listings',
    () => useMakeProduct(),
    '*/commerce/products',
    {title: 'A rug', price: 700, currency: 'MAD', status: 'draft'},
    {title: 'A rug', price: 900, currency: 'MAD', status: 'draft'},
  ],
  [
    'members of a team',
    () => useSureCreateResourceMutation().mutateAsync,
    '*/resources',
    {name: 'Hassan', resourceType: 'staff'},
    {name: 'Hassan', resourceType: 'staff', capacity: 2},
  ],
] as const)(
  'the second of two %s with one name is refused aloud',
  async (_, use, path, one, other) => {
    const app = await openApp(sandbox.accounts.amina, () => {
      useBackend()
      return {make: use() as (wish: object) => Promise<unknown>}
    })
    await app.now.make(one)
    sandbox.faults.next(path, {method: 'POST', status: 500})
    await expect(app.now.make(other)).rejects.toMatchObject({status: 500})
  },
)
