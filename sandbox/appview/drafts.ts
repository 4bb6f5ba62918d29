/*
 * Stores drafts for each account of a world, starting from those begun beforehand. Lists are kept
 * latest first under the account's DID; creating and deleting put a new array in place of the old,
 * while updating changes a view inside it.
 */
import {randomUUID} from 'node:crypto'
import type {Draft} from '@/atproto/lexicon/draft'
import {XrpcError} from '../http/errors'
import {account, type Call, type Family} from '../http/xrpc'
import {pageBy} from '../world/paging'
import {perWorld} from '../world/per-world'
import {begunDrafts} from './begun-drafts'

const MOST_DRAFTS = 100

const kept = perWorld(begunDrafts)
/**
 * The empty fallback is not stored, so a change must be written back with set.
 */
const draftsOf = ({world, viewer}: Call) => kept(world).get(viewer) ?? []

const getDrafts = account(call => {
  const page = pageBy(draftsOf(call), call.input, ({id}) => id)
  return {drafts: page.items, cursor: page.cursor}
})

const createDraft = account(call => {
  const draft = call.input.record('draft') as unknown as Draft
  // With 99 drafts one more is accepted; with 100 it is refused before anything is stored.
  if (draftsOf(call).length >= MOST_DRAFTS) {
    throw new XrpcError('DraftLimitReached', 'Too many drafts')
  }
  const at = new Date().toISOString()
  const view = {id: randomUUID(), draft, createdAt: at, updatedAt: at}
  kept(call.world).set(call.viewer, [view, ...draftsOf(call)])
  return {id: view.id}
})

const updateDraft = account(call => {
  const {id, draft} = call.input.record('draft') as {id?: string; draft?: Draft}
  const found = draftsOf(call).find(one => one.id === id)
  if (!found || !draft) throw new XrpcError('InvalidRequest', 'Draft not found')
  // Changes the stored view itself, so the draft keeps its id, its createdAt and its place in the
  // list.
  Object.assign(found, {draft, updatedAt: new Date().toISOString()})
})

const deleteDraft = account(call => {
  const id = call.input.text('id')
  // An unknown id leaves the same drafts and raises no error.
  kept(call.world).set(
    call.viewer,
    draftsOf(call).filter(one => one.id !== id),
  )
})

export const drafts: Family = {
  'app.zudi.draft.getDrafts': getDrafts,
  'app.zudi.draft.createDraft': createDraft,
  'app.zudi.draft.updateDraft': updateDraft,
  'app.zudi.draft.deleteDraft': deleteDraft,
}
