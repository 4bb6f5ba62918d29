import type {QueryClient} from '@tanstack/react-query'
import type {Agent} from '@/atproto/agent'
import type {Status, StatusView} from '@/atproto/lexicon/actor'
import {createSerial} from '@/base/serial'
import {logger} from '@/logger'
import {updateProfileShadow} from '@/state/cache/profile-shadow'

export const LIVE_MINUTES = 120

/** A quick end must not be overtaken by the beginning. */
const inTurn = createSerial()

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error))

/** How a status looks to others, before the network has said so itself. */
export const statusView = (record: Omit<Status, '$type'>): StatusView => ({
  $type: 'app.zudi.actor.defs#statusView',
  status: record.status,
  isActive: true,
  expiresAt: new Date(
    Date.parse(record.createdAt) + (record.durationMinutes ?? LIVE_MINUTES) * 60_000,
  ).toISOString(),
  record: {$type: 'app.zudi.actor.status', ...record},
})

/** Tells the network that somebody is live, or no longer. It never fails: the live goes on without it. */
export function setLiveStatus(agent: Agent, queryClient: QueryClient, isOn: boolean) {
  const {did} = agent
  if (!did) return Promise.resolve()
  return inTurn(did, async () => {
    try {
      if (!isOn) {
        await agent.deleteRecord(`at://${did}/app.zudi.actor.status/self`)
        updateProfileShadow(queryClient, did, {status: undefined})
        return
      }
      const record = {
        createdAt: new Date().toISOString(),
        status: 'app.zudi.actor.status#live',
        durationMinutes: LIVE_MINUTES,
      }
      await agent.putStatus(record)
      updateProfileShadow(queryClient, did, {status: statusView(record)})
    } catch (error) {
      logger.warn('live: status record not written', {safeMessage: messageOf(error)})
    }
  })
}
