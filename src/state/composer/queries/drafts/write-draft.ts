import type {Agent} from '@/atproto/agent'
import type {Draft} from '@/atproto/lexicon/draft'
import {isXrpcError} from '@/atproto/xrpc'
import {kindOf} from '@/lib/errors/kinds'
import {Logger} from '@/logger'
import {extractLocalRefs} from '@/state/composer/drafts/restore'
import {dropUnanswered, keepUnanswered, unansweredDraft} from '@/state/composer/drafts/unanswered'

const logger = Logger.create(Logger.Context.Drafts)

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
  const did = agent.assertDid
  const lost = unansweredDraft(did, postId)
  const known = existingDraftId ?? (lost && (await findDraft(agent, lost, signal)))
  const draftId = known
    ? await updateDraft(agent, {id: known, draft}, postId, signal)
    : await createDraft(agent, draft, postId, signal)
  dropUnanswered(did, postId)
  return draftId
}

async function updateDraft(
  agent: Agent,
  {id, draft}: {id: string; draft: Draft},
  postId: string,
  signal?: AbortSignal,
): Promise<string> {
  logger.debug('updating existing draft on server', {draftId: id})
  try {
    await agent.call('app.zudi.draft.updateDraft', {draft: {id, draft}}, {signal})
    return id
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
  const did = agent.assertDid
  const mark = markOf(draft)
  // Before it goes out: whatever ends the app meanwhile, the next try knows of it.
  keepUnanswered(did, {postId, mark})
  try {
    const {data} = await agent.call('app.zudi.draft.createDraft', {draft}, {signal})
    logger.debug('created new draft', {draftId: data.id})
    return data.id
  } catch (error) {
    if (kindOf(error) === 'refused') {
      dropUnanswered(did, postId)
      throw error
    }
    const draftId = await findDraft(agent, mark, signal).catch(() => undefined)
    if (!draftId) throw error
    return draftId
  }
}

/** What tells a record from others. The fields come back in any order. */
const markOf = (draft: Draft) =>
  JSON.stringify([draft.deviceId, draft.posts.map(({text}) => text), ...extractLocalRefs(draft)])

/** The newest drafts come first. */
async function findDraft(agent: Agent, mark: string, signal?: AbortSignal) {
  const {data} = await agent.call('app.zudi.draft.getDrafts', {}, {signal})
  return data.drafts.find(view => markOf(view.draft) === mark)?.id
}
