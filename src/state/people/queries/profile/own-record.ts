import type {Agent} from '@/atproto/agent'
import type {Profile, ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {BlobRef} from '@/atproto/lexicon/repo'

const isBlank = (text: string | undefined) => !text?.trim()

/**
 * The account's own profile may reach the network's service late or in part. What is missing is filled
 * from the record as it stands on the account's data server.
 */
export async function overlaySelfPdsRecord(
  agent: Agent,
  actor: string,
  view: ProfileViewDetailed,
): Promise<ProfileViewDetailed> {
  const {did} = agent
  if (!did || (actor !== did && view.did !== did)) return view
  if (!isBlank(view.displayName) && view.avatar) return view
  try {
    const place = {repo: did, collection: 'app.zudi.actor.profile', rkey: 'self'}
    const {data} = await agent.call('com.atproto.repo.getRecord', place)
    const record = data.value as Profile | undefined
    if (!record) return view
    return {
      ...view,
      displayName: (isBlank(view.displayName) && record.displayName) || view.displayName,
      description: view.description || record.description,
      avatar: view.avatar || blobAddress(agent, did, record.avatar),
      banner: view.banner || blobAddress(agent, did, record.banner),
    }
  } catch {
    return view
  }
}

function blobAddress(agent: Agent, did: string, blob: BlobRef | undefined): string | undefined {
  if (!blob?.ref) return
  const base = agent.dispatchUrl.toString().replace(/\/$/, '')
  const cid = blob.ref.$link ?? String(blob.ref)
  return `${base}/xrpc/com.atproto.sync.getBlob?did=${did}&cid=${cid}`
}
