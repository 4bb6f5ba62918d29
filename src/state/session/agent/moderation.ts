/*
 * Sets whose labels count: a list for the whole app, and on each agent the labelers its account
 * subscribes to. An account starts from the guest's list, and its own labelers come from storage.
 */
import type {Agent} from '@/atproto/agent'
import {getAppLabelers, setAppLabelers} from '@/atproto/labelers'
import {IS_TEST_USER, MIRVAK_LABELER_DID, RIZAZAD_MOD_SERVICE_HEADERS} from '@/atproto/services'
import {setting} from '@/env/settings'
import {logger} from '@/logger'
import {asyncStore} from '@/platform/async-store'
import type {SessionAccount} from '@/state/persisted'

/** The network's own labeler is the service that takes its reports. */
const [NETWORK_LABELER] = RIZAZAD_MOD_SERVICE_HEADERS['atproto-proxy'].split('#')
const TEST_NETWORK_LABELER = setting('TEST_LABELER_HANDLE')

const key = (did: string) => `agent-labelers:${did}`

/** The labelers that the account subscribes to, for the next start: by then none has answered yet. */
export async function saveLabelers(did: string, dids: string[]): Promise<void> {
  try {
    await asyncStore.setItem(key(did), JSON.stringify(dids))
  } catch (e) {
    logger.error('session: failed to save labelers', {safeMessage: String(e)})
  }
}

export async function readLabelers(did: string): Promise<string[] | undefined> {
  const text = await asyncStore.getItem(key(did))
  // Broken text throws here; `configureModerationForAccount` takes that for nothing saved.
  const dids = text ? JSON.parse(text) : undefined
  return Array.isArray(dids) ? dids : undefined
}

export function configureModerationForGuest() {
  // Replaces the whole list, so it must come before the call that adds to it.
  setAppLabelers([NETWORK_LABELER])
  configureAdditionalModerationAuthorities()
}

export async function configureModerationForAccount(agent: Agent, account: SessionAccount) {
  configureModerationForGuest()
  if (IS_TEST_USER(account.handle)) await adoptTestLabeler(agent)
  const labelers = await readLabelers(account.did).catch(() => undefined)
  // The network's labeler is left out because the app's list covers it. With nothing saved, the
  // agent's labelers stay untouched.
  if (labelers) agent.labelers = labelers.filter(did => did !== NETWORK_LABELER)
}

/** The own labeler holds for everybody, like the network's. */
export function configureAdditionalModerationAuthorities() {
  setAppLabelers([...getAppLabelers(), MIRVAK_LABELER_DID])
}

async function adoptTestLabeler(agent: Agent) {
  try {
    const {data} = await agent.resolveHandle({handle: TEST_NETWORK_LABELER})
    // This drops the own labeler too, hence the next call. If the handle can't be resolved, the
    // guest's list stays.
    setAppLabelers([data.did])
    configureAdditionalModerationAuthorities()
  } catch {}
}
