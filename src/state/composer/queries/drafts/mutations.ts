import {type QueryClient, useMutation, useQueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {Draft} from '@/atproto/lexicon/draft'
import {isXrpcError} from '@/atproto/xrpc'
import {isNetworkError, kindOf} from '@/lib/errors/kinds'
import {Logger} from '@/logger'
import {type BesideDraft, keepBeside} from '@/state/composer/drafts/beside'
import {
  deleteMediaFromLocal,
  ensureMediaCachePopulated,
  mediaExists,
  saveMediaToLocal,
} from '@/state/composer/drafts/media/store'
import {composerStateToDraft, type LocalRefPaths} from '@/state/composer/drafts/record'
import {extractLocalRefs} from '@/state/composer/drafts/restore'
import type {ComposerState} from '@/state/composer/state'
import {withAdditions} from '@/state/composer/title'
import {isFileWritten} from '@/state/composer/written'
import {useAgent} from '@/state/session'
import {refreshDrafts, takeDraftFromList} from './query'
import {writeDraft} from './write-draft'

const logger = Logger.create(Logger.Context.Drafts)

export interface SavedDraft {
  draftId: string
  /** The files to keep, by their names in the record. */
  localRefPaths: LocalRefPaths
  /** What the draft had when it was opened. */
  originalLocalRefs?: ReadonlySet<string>
}

interface Saving {
  composerState: ComposerState
  existingDraftId?: string
  beside?: BesideDraft
  /**
   * Hears of the record before its files are kept: should that fail, the next try is to update it. Without
   * an answer, nobody is sure whether it was written.
   */
  onRecord?: (saved: SavedDraft, isSure: boolean) => void
  /** Ends the wait for the network. */
  signal?: AbortSignal
}

/** The account has as many drafts as it may. */
export const isDraftLimit = (error: unknown) => isXrpcError(error, 'DraftLimitReached')

/** Writes the record first, and keeps its pictures and films on this phone then. */
export function useSaveDraftMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()

  return useMutation({
    mutationFn: async ({composerState, existingDraftId, beside, onRecord, signal}: Saving) => {
      const did = agent.did ?? ''
      const {originalLocalRefs} = composerState
      const thread = withAdditions(composerState.thread, {title: beside?.title})
      const {draft, localRefPaths} = await composerStateToDraft({thread})
      logger.debug('saving draft', {
        existingDraftId,
        localRefPathCount: localRefPaths.size,
        originalLocalRefCount: originalLocalRefs?.size ?? 0,
      })
      const postId = thread.posts[0]?.id
      const options = {existingDraftId, postId, signal}
      const draftId = await writeDraft(agent, draft, options).catch(async error => {
        if (existingDraftId && kindOf(error) !== 'refused') {
          // The record may say this or what it said before: both find their files.
          onRecord?.({draftId: existingDraftId, localRefPaths, originalLocalRefs}, false)
          await keepFiles(localRefPaths)
        }
        throw error
      })
      const saved: SavedDraft = {draftId, localRefPaths, originalLocalRefs}
      keepBeside(did, draftId, beside)
      onRecord?.(saved, true)
      logger.debug('network save succeeded, processing local storage', {draftId})
      await keepFiles(localRefPaths)
      const orphans = [...(originalLocalRefs ?? [])].filter(path => !localRefPaths.has(path))
      await deleteFiles(did, orphans, 'deleting orphaned media file')
      return saved
    },
    onError: error => {
      if (isDraftLimit(error)) logger.error('Draft limit reached', {safeMessage: error.message})
      else if (!isNetworkError(error)) {
        logger.error('Could not create draft (reason unknown)', {safeMessage: error.message})
      }
    },
    // Also after a failure: the record may be there.
    onSettled: () => refreshDrafts(queryClient),
  })
}

async function keepFiles(localRefPaths: LocalRefPaths) {
  await ensureMediaCachePopulated()
  for (const [localRefPath, sourcePath] of localRefPaths) {
    if (mediaExists(localRefPath)) {
      logger.debug('skipping existing media file', {localRefPath})
      continue
    }
    logger.debug('saving new media file', {localRefPath})
    await saveMediaToLocal(localRefPath, sourcePath)
  }
}

/** What was set aside, or waits to be sent, may show the same pictures: they stay for it. */
async function deleteFiles(did: string, paths: Iterable<string>, why: string) {
  for (const localRefPath of paths) {
    if (isFileWritten(did, localRefPath)) continue
    logger.debug(why, {localRefPath})
    await deleteMediaFromLocal(localRefPath)
  }
}

/** Takes a draft away with all that was kept for it on this phone. */
export function useDeleteDraftMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: async ({draftId, draft}: {draftId: string; draft: Draft}) => {
      const did = agent.did ?? ''
      await agent.call('app.zudi.draft.deleteDraft', {id: draftId})
      keepBeside(did, draftId)
      takeDraftFromList(queryClient, draftId)
      await deleteFiles(did, extractLocalRefs(draft), 'deleting media file of deleted draft')
    },
    // Also after a failure: it may be gone.
    onSettled: () => refreshDrafts(queryClient),
  })
}

interface Published {
  draftId: string
  originalLocalRefs?: ReadonlySet<string>
}

/** For a draft whose posts are out. They stay out if it can't be taken away. */
export async function cleanUpPublishedDraft(
  agent: Agent,
  queryClient: QueryClient,
  {draftId, originalLocalRefs = new Set()}: Published,
) {
  const did = agent.did ?? ''
  const mediaFileCount = originalLocalRefs.size
  logger.debug('cleaning up published draft', {draftId, mediaFileCount})
  try {
    await agent.call('app.zudi.draft.deleteDraft', {id: draftId})
    logger.debug('deleted draft from server', {draftId})
    keepBeside(did, draftId)
    takeDraftFromList(queryClient, draftId)
    await deleteFiles(did, originalLocalRefs, 'deleting media file after publish')
    logger.debug('cleanup after publish complete')
  } catch (error) {
    logger.warn('Failed to clean up published draft', {safeMessage: (error as Error).message})
    throw error
  } finally {
    refreshDrafts(queryClient)
  }
}

export function useCleanupPublishedDraftMutation() {
  const agent = useAgent()
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: (published: Published) => cleanUpPublishedDraft(agent, queryClient, published),
  })
}
