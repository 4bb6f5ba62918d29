import type {QueryClient} from '@tanstack/react-query'
import {Agent} from '@/atproto/agent'
import type {Status, StatusView} from '@/atproto/lexicon/actor'
import {isRecordMissing} from '@/atproto/xrpc'
import {createSerial} from '@/base/serial'
import {createSlot} from '@/base/slot'
import {toThumb} from '@/lib/api/resolve'
import {messageOf} from '@/lib/errors/log'
import type {LinkMeta} from '@/lib/link-meta/link-meta'
import {LIVE_MINUTES} from '@/lib/live/limits'
import {logger} from '@/logger'
import {updateProfileShadow} from '@/state/cache/profile-shadow'
import {uploadImage} from '@/state/people/queries/profile/upload-image'

const COLLECTION = 'app.zudi.actor.status'

/** A quick end must not be overtaken by the beginning. */
const inTurn = createSerial()

/** How a status looks to others, before the network has said so itself. */
export const statusView = (record: Omit<Status, '$type'>): StatusView => ({
  $type: 'app.zudi.actor.defs#statusView',
  status: record.status,
  isActive: true,
  expiresAt: new Date(
    Date.parse(record.createdAt) + (record.durationMinutes ?? LIVE_MINUTES) * 60_000,
  ).toISOString(),
  record: {$type: COLLECTION, ...record},
})

const liveNow = () => ({
  createdAt: new Date().toISOString(),
  status: 'app.zudi.actor.status#live',
  durationMinutes: LIVE_MINUTES,
})

/** For who goes on air, whatever page is open. */
export const tellLiveStatus = createSlot<[isOn: boolean, isAgain?: boolean], Promise<unknown>>(
  'tellLiveStatus',
  Promise.resolve(),
)

/** Tells the network that somebody is live, or no longer. It never fails: the live goes on without it. */
export function setLiveStatus(
  agent: Agent,
  queryClient: QueryClient,
  isOn: boolean,
  /** It was told before: a link that was written by hand meanwhile stays. */
  isAgain = false,
) {
  const {did} = agent
  if (!did) return Promise.resolve()
  const speaker = speakerOf(agent)
  return inTurn(did, async () => {
    try {
      if (!isOn) {
        const isGone = await deleteOwn(speaker, did)
        if (isGone) updateProfileShadow(queryClient, did, {status: undefined})
        return
      }
      if (isAgain && (await readOwn(agent, did))?.value.embed) return
      const record = liveNow()
      await agent.putStatus(record)
      updateProfileShadow(queryClient, did, {status: statusView(record)})
    } catch (error) {
      logger.warn('live: status record not written', {safeMessage: messageOf(error)})
    }
  })
}

/**
 * The agent, or one that still speaks for its account once that is left. It renews no tokens: the account
 * goes on with the stored ones.
 */
function speakerOf(agent: Agent): () => Agent {
  const last = new Agent({service: agent.serviceUrl})
  last.pdsUrl = agent.pdsUrl
  last.session = agent.session && {...agent.session, refreshJwt: ''}
  return () => (agent.hasSession ? agent : last)
}

/** Tells whether there is none any more: one with a link was written by hand, and stays. */
async function deleteOwn(speaker: () => Agent, did: string) {
  const own = await readOwn(speaker(), did)
  if (own?.value.embed) return false
  const place = {repo: did, collection: COLLECTION, rkey: 'self'}
  if (own) await speaker().call('com.atproto.repo.deleteRecord', {...place, swapRecord: own.cid})
  return true
}

async function readOwn(agent: Agent, did: string) {
  const place = {repo: did, collection: COLLECTION, rkey: 'self'}
  try {
    const {data} = await agent.call('com.atproto.repo.getRecord', place)
    return {cid: data.cid, value: data.value as Partial<Status>}
  } catch (error) {
    if (!isRecordMissing(error)) throw error
  }
}

/** Whatever was begun before is done first. */
export const removeLiveStatus = (agent: Agent, did: string) =>
  inTurn(did, () => agent.deleteRecord(`at://${did}/${COLLECTION}/self`))

/** Says that somebody is live at another place, with the card of its page. */
export const writeLiveStatus = (agent: Agent, did: string, link: LinkMeta): Promise<StatusView> =>
  inTurn(did, async () => {
    const {url: uri, title = '', description = '', image} = link
    const picture = await toThumb(image)
    // The card does without a picture that can't be sent.
    const thumb = picture && (await uploadImage(agent, picture.source).catch(() => undefined))
    const record = {
      ...liveNow(),
      embed: {
        $type: 'app.zudi.embed.external',
        external: {uri, title, description, thumb},
      } as const,
    }
    await agent.putStatus(record)
    return {
      ...statusView(record),
      embed: {
        $type: 'app.zudi.embed.external#view',
        external: {uri, title, description, thumb: thumb && image},
      },
    }
  })
