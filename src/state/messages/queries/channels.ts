import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  createBroadcastChannel,
  deleteBroadcastChannel,
  getBroadcastChannel,
  getBroadcastChannels,
  getBroadcastMessages,
  joinBroadcastChannel,
  leaveBroadcastChannel,
  muteBroadcastChannel,
  sendBroadcastMessage,
  updateBroadcastChannel,
} from '@/lib/messages/api/channels'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {CREATOR_QUERY_KEYS, PAGE} from '@/state/queries/creator/keys'
import {withMore} from '@/state/queries/with-more'
import {
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {rowsOf, useCommercePages} from '@/state/trade/queries/pages'
import {stands, useNewSince, useSureCreation} from '@/state/trade/queries/sure'

const {channelDetail, channelMessages, myChannels, subscribedChannels} = CREATOR_QUERY_KEYS
/** Somebody's own channels. The studio's own list shows the same. */
const OWN = [myChannels, ['focused', 'broadcast']]

type Which = 'my' | 'subscribed'
const keyOf = (list: Which) => [list === 'my' ? myChannels : subscribedChannels]
const readChannels = async (list: Which) => (await getBroadcastChannels(list))?.channels ?? []

/** The channels that somebody writes in, or those that they have joined. */
export const useBroadcastChannelsQuery = (list: Which) =>
  useCommerceQuery(keyOf(list), () => readChannels(list), {isOwn: true})

/** One channel. Where its answer doesn't tell what the reader is in it, the lists of their channels do. */
async function readChannel(queryClient: QueryClient, id: string) {
  const channel = await getBroadcastChannel(id)
  if (channel.is_owner !== undefined || channel.is_member !== undefined) return channel
  const isIn = async (list: Which) => {
    const query = {queryKey: keyOf(list), queryFn: () => readChannels(list)}
    const channels = await queryClient.fetchQuery({...query, staleTime: STALE.MINUTES.ONE})
    return channels.some(one => one.id === id)
  }
  const [is_owner, is_member] = await Promise.all([isIn('my'), isIn('subscribed')])
  return {...channel, is_owner, is_member}
}

const NEWS_EVERY_MS = 10_000

/** While somebody has it open, it is asked for again and again: it tells when something was written. */
export function useBroadcastChannelQuery(channelId: string | undefined, isOpen = false) {
  const queryClient = useQueryClient()
  return useCommerceQuery([channelDetail, channelId], () => readChannel(queryClient, channelId!), {
    enabled: !!channelId,
    refetchInterval: isOpen ? NEWS_EVERY_MS : undefined,
  })
}

const useBroadcastMessagesQuery = (channelId: string | undefined) =>
  useCommercePages(
    [channelMessages, channelId],
    cursor => getBroadcastMessages(channelId!, {cursor, limit: PAGE}),
    {enabled: !!channelId},
  )

/** What was written in a channel, the newest first. */
export function useBroadcastMessagesFlat(channelId: string | undefined) {
  const query = useBroadcastMessagesQuery(channelId)
  return withMore(query, {messages: rowsOf(query.data, ({messages = []}) => messages)})
}

const create = createKeyed(createBroadcastChannel, keepIntent('channel'))

export const useCreateBroadcastChannelMutation = () =>
  useCommerceMutation(create, OWN, {waits: true})

/** For the form that makes one. */
export function useSureCreateBroadcastChannelMutation() {
  const isNew = useNewSince(useBroadcastChannelsQuery('my').data)
  const {mutateAsync: change} = useUpdateBroadcastChannelMutation()
  return useSureCreation(
    'new channel',
    useCreateBroadcastChannelMutation(),
    create.looks(async ({name}, sentAt?: number) =>
      (await readChannels('my')).find(one => one.name === name && isNew(one, sentAt)),
    ),
    async ({id: channelId}, channel) => {
      await change({channelId, ...channel})
    },
    OWN,
  )
}

export const useUpdateBroadcastChannelMutation = () =>
  useCommerceMutation(
    updateBroadcastChannel,
    ({channelId}) => [...OWN, [channelDetail, channelId]],
    {waits: true},
  )

export const useJoinBroadcastChannelMutation = () =>
  useSettlingMutation(
    (channelId: string) => joinBroadcastChannel(channelId),
    () => [subscribedChannels],
  )

export const useLeaveBroadcastChannelMutation = () =>
  useSettlingMutation(
    (channelId: string) => leaveBroadcastChannel(channelId),
    () => [subscribedChannels],
  )

export const useMuteBroadcastChannelMutation = () =>
  useCommerceMutation(muteBroadcastChannel, ({channelId}) => [
    subscribedChannels,
    [channelDetail, channelId],
  ])

export const useDeleteBroadcastChannelMutation = () =>
  useCommerceMutation(
    (channelId: string) => deleteBroadcastChannel(channelId),
    [...OWN, subscribedChannels],
    {waits: true},
  )

type Message = Parameters<typeof sendBroadcastMessage>[0] & {
  /** The newest message when it was first sent: the same words after another one are a new message. */
  seen?: string
}

const send = createKeyed(
  ({seen: _, ...message}: Message) => sendBroadcastMessage(message),
  keepIntent('channel message'),
  ({channelId}) => channelId,
)

export const useSendBroadcastMessageMutation = () =>
  useCommerceMutation(send, ({channelId}) => [[channelMessages, channelId], ...OWN])

const OUT = msg`Your first message is out, and can’t be changed. Tap again to send this one, too.`

/** For the field that its owner writes in. */
export const useSureSendBroadcastMessageMutation = (channelId: string) =>
  useSureCreation(
    'written in a channel',
    useSendBroadcastMessageMutation(),
    send.looks(async ({text, seen}) => {
      const {messages = []} = (await getBroadcastMessages(channelId, {limit: PAGE})) ?? {}
      const known = messages.findIndex(({id}) => id === seen)
      return messages.slice(0, known < 0 ? PAGE : known).find(message => message.text === text)
    }),
    () => Promise.reject(stands(i18n._(OUT))),
    [[channelMessages, channelId], ...OWN],
  )
