import type {Agent} from '@/atproto/agent'
import type {Draft} from '@/atproto/lexicon/draft'
import {isXrpcError} from '@/atproto/xrpc'
import {createTyped} from '@/base/account-scope'
import {kindOf} from '@/lib/errors/kinds'
import {Logger} from '@/logger'
import {extractLocalRefs} from '@/state/composer/drafts/restore'

const logger = Logger.create(Logger.Context.Drafts)

/** New drafts that got no answer, by the id of their first post. Each may be there all the same. */
const unanswered = createTyped(() => new Map<string, Draft>())

interface Options {
  existingDraftId?: string
  /** By which a second try is known. */
  postId?: string
  signal?: AbortSignal
}

/** Writes the record once, however many tries it takes, and gives its id. */
export async function writeDraft(
  agent: Agent,
  draft: Draft,
  {existingDraftId, postId = '', signal}: Options,
): Promise<string> {
  const lost = unanswered.get().get(postId)
  const draftId = existingDraftId ?? (lost && (await findDraft(agent, lost, signal)))
  if (!draftId) return createDraft(agent, draft, postId, signal)
  logger.debug('updating existing draft on server', {draftId})
  try {
    await agent.call('app.zudi.draft.updateDraft', {draft: {id: draftId, draft}}, {signal})
    return draftId
  } catch (error) {
    // Deleted meanwhile, as on another phone: what was written since is kept anew.
    if (!isXrpcError(error, 'InvalidRequest')) throw error
    return createDraft(agent, draft, postId, signal)
  }
}

async function createDraft(
  agent: Agent,
  draft: Draft,
  postId: string,
  signal?: AbortSignal,
): Promise<string> {
  logger.debug('creating new draft on server')
  try {
    const {data} = await agent.call('app.zudi.draft.createDraft', {draft}, {signal})
    logger.debug('created new draft', {draftId: data.id})
    unanswered.get().delete(postId)
    return data.id
  } catch (error) {
    if (kindOf(error) === 'refused') throw error
    unanswered.get().set(postId, draft)
    const draftId = await findDraft(agent, draft, signal).catch(() => undefined)
    if (!draftId) throw error
    return draftId
  }
}

/** What tells a record from others. The fields come back in any order. */
const markOf = (draft: Draft) =>
  JSON.stringify([draft.deviceId, draft.posts.map(({text}) => text), ...extractLocalRefs(draft)])

/** The newest drafts come first. */
async function findDraft(agent: Agent, draft: Draft, signal?: AbortSignal) {
  const {data} = await agent.call('app.zudi.draft.getDrafts', {}, {signal})
  const mark = markOf(draft)
  return data.drafts.find(view => markOf(view.draft) === mark)?.id
}
