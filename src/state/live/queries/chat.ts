import {useMutation, useQueryClient} from '@tanstack/react-query'
import {
  addBlockedKeyword,
  addModerator,
  blockViewer,
  deleteChatMessage,
  getBlockedKeywords,
  getChatMessages,
  getModerationInfo,
  getModerators,
  getPinnedComment,
  type LiveChatLine,
  muteViewer,
  pinComment,
  removeBlockedKeyword,
  removeModerator,
  sendChatMessage,
  sendReaction,
  unblockViewer,
  unmuteViewer,
  unpinComment,
} from '@/lib/live/api/streaming/chat'
import {STALE} from '@/state/queries'
import {useLiveMutation, useStreamPartQuery} from './hooks'
import {
  BLOCKED_KEYWORDS_RQKEY,
  CHAT_RQKEY,
  MODERATION_RQKEY,
  MODERATORS_RQKEY,
  PINNED_RQKEY,
} from './keys'

const {FIFTEEN, THIRTY} = STALE.SECONDS
const CHAT_FRESH_MS = 10_000

export const useChatMessagesQuery = (streamId: string | undefined, enabled = true) =>
  useStreamPartQuery(CHAT_RQKEY, streamId, id => getChatMessages(id), {
    staleTime: CHAT_FRESH_MS,
    every: FIFTEEN,
    enabled,
  })

/**
 * The app's own road is `useRoomLines`, which keeps the order and tries again. That of
 * `useSendReactionMutation` is `hearts.ts`.
 */
export const useSendChatMutation = (streamId: string) =>
  useLiveMutation((line: {message: string; clientId?: string}) => sendChatMessage(streamId, line))

export const useSendReactionMutation = (streamId: string) =>
  useLiveMutation((emoji: string) => sendReaction(streamId, emoji))

export function useDeleteChatMessageMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({streamId, messageId}: {streamId: string; messageId: string}) =>
      deleteChatMessage(streamId, messageId),
    onSuccess: (_, {streamId, messageId}) =>
      queryClient.setQueryData<LiveChatLine[]>(CHAT_RQKEY(streamId), (lines = []) =>
        lines.filter(({id}) => id !== messageId),
      ),
  })
}

/** The pinned comment changes by the calls below and by what the room is told, and so is never asked for again. */
export const usePinnedCommentQuery = (streamId: string | undefined) =>
  useStreamPartQuery(PINNED_RQKEY, streamId, id => getPinnedComment(id), {
    staleTime: STALE.INFINITY,
  })

export function usePinCommentMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({streamId, messageId}: {streamId: string; messageId: string}) =>
      pinComment(streamId, messageId),
    onSuccess: (pinned, {streamId}) => queryClient.setQueryData(PINNED_RQKEY(streamId), pinned),
  })
}

export function useUnpinCommentMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({streamId}: {streamId: string}) => unpinComment(streamId),
    onSuccess: (_, {streamId}) => queryClient.setQueryData(PINNED_RQKEY(streamId), null),
  })
}

export const useModerationInfoQuery = (streamId: string | undefined) =>
  useStreamPartQuery(MODERATION_RQKEY, streamId, id => getModerationInfo(id), {staleTime: THIRTY})

export const useBlockedKeywordsQuery = (streamId: string | undefined) =>
  useStreamPartQuery(BLOCKED_KEYWORDS_RQKEY, streamId, id => getBlockedKeywords(id), {
    staleTime: THIRTY,
  })

export const useModeratorsQuery = (streamId: string | undefined) =>
  useStreamPartQuery(MODERATORS_RQKEY, streamId, id => getModerators(id), {staleTime: THIRTY})

interface OfViewer {
  streamId: string
  did: string
}

type Listing = (streamId: string, value: string) => Promise<unknown>

const useViewerMutation = (change: Listing, key: (streamId: string) => unknown[]) =>
  useLiveMutation(
    ({streamId, did}: OfViewer) => change(streamId, did),
    ({streamId}) => [key(streamId)],
  )

export const useMuteViewerMutation = () => useViewerMutation(muteViewer, MODERATION_RQKEY)
export const useUnmuteViewerMutation = () => useViewerMutation(unmuteViewer, MODERATION_RQKEY)
export const useBlockViewerMutation = () => useViewerMutation(blockViewer, MODERATION_RQKEY)
/** For a list of whom a live has shut out; the app has none. */
export const useUnblockViewerMutation = () => useViewerMutation(unblockViewer, MODERATION_RQKEY)
export const useAddModeratorMutation = () => useViewerMutation(addModerator, MODERATORS_RQKEY)
export const useRemoveModeratorMutation = () => useViewerMutation(removeModerator, MODERATORS_RQKEY)

const useKeywordMutation = (change: Listing) =>
  useLiveMutation(
    ({streamId, keyword}: {streamId: string; keyword: string}) => change(streamId, keyword),
    ({streamId}) => [BLOCKED_KEYWORDS_RQKEY(streamId), MODERATION_RQKEY(streamId)],
  )

export const useAddBlockedKeywordMutation = () => useKeywordMutation(addBlockedKeyword)
export const useRemoveBlockedKeywordMutation = () => useKeywordMutation(removeBlockedKeyword)
