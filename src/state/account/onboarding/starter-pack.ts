import type {Agent} from '@/atproto/agent'
import type {StarterPackView} from '@/atproto/lexicon/graph'
import {addSavedFeeds} from '@/atproto/preferences/change'
import {STARTER_PACK_MAX_SIZE} from '@/lib/starter-packs/limits'

/** Everybody in the pack, and whoever made it. */
export async function membersOf(agent: Agent, {creator, list}: StarterPackView): Promise<string[]> {
  const dids = new Set([creator.did])
  let cursor: string | undefined
  while (list && dids.size < STARTER_PACK_MAX_SIZE) {
    const {data} = await agent.call('app.zudi.graph.getList', {list: list.uri, limit: 100, cursor})
    for (const {subject} of data.items) dids.add(subject.did)
    cursor = data.cursor
    if (!cursor || !data.items.length) break
  }
  return [...dids]
}

export async function pinFeedsOf(agent: Agent, {feeds = []}: StarterPackView) {
  if (!feeds.length) return
  await agent.updatePreferences(
    addSavedFeeds(feeds.map(({uri}) => ({type: 'feed', value: uri, pinned: true}))),
  )
}
