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
import {CREATOR_QUERY_KEYS, PAGE} from '@/state/queries/creator/keys'
import {withMore} from '@/state/queries/with-more'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {rowsOf, useCommercePages} from '@/state/trade/queries/pages'

const {channelDetail, channelMessages, myChannels, subscribedChannels} = CREATOR_QUERY_KEYS
/** Somebody's own channels. The studio's own list shows the same. */
const OWN = [myChannels, ['focused', 'broadcast']]

/** The channels that somebody writes in, or those that they have joined. */
export const useBroadcastChannelsQuery = (list: 'my' | 'subscribed') =>
  useCommerceQuery(
    [list === 'my' ? myChannels : subscribedChannels],
    async () => (await getBroadcastChannels(list))?.channels ?? [],
    {isOwn: true},
  )

const NEWS_EVERY_MS = 10_000

/** While somebody has it open, it is asked for again and again: it tells when something was written. */
export const useBroadcastChannelQuery = (channelId: string | undefined, isOpen = false) =>
  useCommerceQuery([channelDetail, channelId], () => getBroadcastChannel(channelId!), {
    enabled: !!channelId,
    refetchInterval: isOpen ? NEWS_EVERY_MS : undefined,
  })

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

export const useCreateBroadcastChannelMutation = () =>
  useCommerceMutation(createKeyed(createBroadcastChannel, keepIntent('channel')), OWN, {
    waits: true,
  })

export const useUpdateBroadcastChannelMutation = () =>
  useCommerceMutation(
    updateBroadcastChannel,
    ({channelId}) => [...OWN, [channelDetail, channelId]],
    {waits: true},
  )

export const useJoinBroadcastChannelMutation = () =>
  useCommerceMutation((channelId: string) => joinBroadcastChannel(channelId), [subscribedChannels])

export const useLeaveBroadcastChannelMutation = () =>
  useCommerceMutation((channelId: string) => leaveBroadcastChannel(channelId), [subscribedChannels])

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

export const useSendBroadcastMessageMutation = () =>
  useCommerceMutation(
    createKeyed(
      ({seen: _, ...message}: Message) => sendBroadcastMessage(message),
      keepIntent('channel message'),
      ({channelId}) => channelId,
    ),
    ({channelId}) => [[channelMessages, channelId], ...OWN],
  )
