import {getMirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {applyPlaybookSetup, getPlaybook} from '@/lib/business/api/playbooks'
import {
  choosePostsSite,
  makeProjectStore,
  type Project,
  saveProject,
  saveProjectStore,
  toggleCapabilities,
} from '@/lib/business/api/projects'
import type {ProjectDraft} from '@/lib/business/draft/draft'
import {detailsOf, type SetupStep} from '@/lib/business/setup/plan'
import {playbookSetupOf, type SetUp, setUpOf} from '@/lib/business/setup/playbook'
import {deviceCountry} from '@/lib/places/town'
import {zoneOfCountry} from '@/locale/zones'
import {logger} from '@/logger'
import {readTimeZone} from '@/platform/locales'
import {type AgeRefusal, ageRefusalOf, opensShop} from '@/state/age/dob-gate'

export interface SetupResult {
  rooms: number | null
  services: number | null
  /** The steps that did not go through, in their order. */
  failed: SetupStep[]
  /** The owner's age keeps the store closed. */
  ageRefusal: AgeRefusal | null
}

const asOwner = <T>(call: () => Promise<T>) => opensShop(getMirvakApiClient(), call)

async function applyPlaybook(projectId: string, draft: ProjectDraft): Promise<SetUp> {
  const playbook = await getPlaybook(draft.playbook ?? '')
  const {country, sure} = draft.place ?? {}
  // Its hours are those of its town, also when it is opened from elsewhere.
  const timezone = (sure && country && zoneOfCountry(country)) || readTimeZone()
  const around = {projectId, timezone, country: deviceCountry()}
  const request = playbookSetupOf(draft, playbook, around)
  return setUpOf(draft, await asOwner(() => applyPlaybookSetup(request)))
}

/** Both records are tried, whatever becomes of the other. `refusal`: the store can't be opened. */
export async function keepDetails(projectId: string, draft: ProjectDraft, refusal?: unknown) {
  const {store, project} = detailsOf(draft) ?? {}
  const writes = await Promise.allSettled([
    store && (refusal ? Promise.reject(refusal) : saveProjectStore(projectId, store)),
    project && saveProject(projectId, project),
  ])
  const failed = writes.find(({status}) => status === 'rejected') as
    | PromiseRejectedResult
    | undefined
  if (failed) throw failed.reason
}

/** Runs the steps one after the other. One that fails keeps none of the others from running. */
export async function runSetup(
  {id}: Pick<Project, 'id'>,
  draft: ProjectDraft,
  steps: SetupStep[],
): Promise<SetupResult> {
  const client = getMirvakApiClient()
  const owner = client.getCurrentDid()
  const result: SetupResult = {rooms: null, services: null, failed: [], ageRefusal: null}
  let refusal: unknown

  const run = async (step: SetupStep) => {
    // What comes now would be sent as somebody else.
    if (client.getCurrentDid() !== owner)
      throw new MirvakApiError('The account was changed', 0, 'ACCOUNT_SWITCH_ABORT')
    if (step === 'posts') {
      await toggleCapabilities(id, {enable: ['blog']})
      await choosePostsSite(id)
      return
    }
    if (step === 'details') return keepDetails(id, draft, refusal)
    // Asked once for their birth date, nobody is asked again by the same press.
    if (refusal) throw refusal
    if (step === 'store') return asOwner(() => makeProjectStore(id, draft.name.trim()))
    const {rooms, services, complete} = await applyPlaybook(id, draft)
    Object.assign(result, {rooms, services})
    if (!complete) result.failed.push('setup')
  }

  for (const step of steps) {
    try {
      await run(step)
    } catch (error) {
      const ageRefusal = ageRefusalOf(error)
      if (ageRefusal) {
        refusal = error
        result.ageRefusal = ageRefusal
      }
      const safeMessage = error instanceof Error ? error.message : String(error)
      logger.warn('A step of a new project did not go through', {step, safeMessage})
      result.failed.push(step)
    }
  }
  return result
}
