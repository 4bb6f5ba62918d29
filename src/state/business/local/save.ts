import {useMutation, useQueryClient} from '@tanstack/react-query'
import {createOnceEach} from '@/base/once'
import {getMirvakApiClient, MirvakApiError} from '@/lib/api/mirvak/client'
import {applyPlaybook, type Playbook} from '@/lib/business/api/playbooks'
import {createProject, type Project} from '@/lib/business/api/projects'
import {capabilityPreset, isVertical} from '@/lib/business/kind'
import {kindOf} from '@/lib/errors/kinds'
import {deviceCountry} from '@/lib/places/town'
import {getStoreProfile} from '@/lib/shop/api/store'
import {logger} from '@/logger'
import {readTimeZone} from '@/platform/locales'
import {opensShop} from '@/state/age/dob-gate'
import {CONVERSATIONS} from '@/state/assistant/conversations/keep'
import {RQKEY_MY_PROJECT, RQKEY_PROJECTS} from '@/state/business/queries/keys'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {queryClient} from '@/state/queries/client'
import {currentAccount, ownerNow} from '@/state/session/current-account'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {type Born, startProjectChat} from './first-chat'
import {type LocalProject, localIdOf, setLocalProjects} from './local'

interface SaveRequest {
  title: string
  goal: string
  playbook: Playbook | null
  vertical: string | null
}

type SavedProject = LocalProject & ({local: true} | {local: false; born: Born})

/** The backend did not say no: it was not reached, or its answer was not. */
const isUnreached = (error: unknown) =>
  !(error instanceof MirvakApiError) ||
  (error.status === 0 && error.code !== 'ACCOUNT_SWITCH_ABORT')

/** Whatever is sent after a change of the account would be sent as somebody else. */
const isStill = (did?: string) => currentAccount.get()?.did === did

/** What the playbook needs to open a shop, for whoever has none yet. */
async function newShop(did: string | undefined, {title, goal}: SaveRequest) {
  const profile = !did
    ? undefined
    : await queryClient
        .fetchQuery({
          queryKey: [COMMERCE_QUERY_KEYS.storeProfile, did],
          queryFn: () => getStoreProfile(did),
          staleTime: STALE.MINUTES.ONE,
        })
        .catch(() => undefined)
  if (profile?.storeName) return {}
  return {shopName: title, description: goal || undefined, country: deviceCountry()}
}

async function setUp({id}: Project, request: SaveRequest, did?: string): Promise<Born> {
  const {playbook} = request
  if (!playbook?.key) return {playbook: null}
  const {key: playbookKey, title = ''} = playbook
  try {
    const shop = await newShop(did, request)
    if (!isStill(did)) return {playbook: null}
    const input = {playbookKey, projectId: id, ownerTimezone: readTimeZone() || 'UTC', ...shop}
    const made = await opensShop(getMirvakApiClient(), () => applyPlaybook(input))
    return {
      playbook: playbookKey,
      playbookTitle: made.playbookTitle || title,
      services: made.createdServicesCount ?? made.services.length,
      products: made.createdProductIds.length,
      hours: made.weeklyHours.length > 0,
    }
  } catch (error) {
    const safeMessage = String(error)
    logger.warn('The playbook could not be applied to a new project', {safeMessage})
    return {playbook: null}
  }
}

async function save(request: SaveRequest): Promise<SavedProject> {
  const {title, goal, playbook} = request
  const did = currentAccount.get()?.did
  // Under the same key a project that is noted here, or pressed again after a restart, finds the one whose answer was lost.
  const {since, end} = keepIntent('idea')({title, goal})
  const requestKey = localIdOf(since)
  const wanted = playbook?.vertical || request.vertical
  const vertical = isVertical(wanted) ? wanted : undefined
  const kind = vertical && {vertical, capabilities: capabilityPreset(vertical)}
  let project: Project
  try {
    project = await createProject({title, description: goal, ...kind, requestKey})
    end()
  } catch (error) {
    if (kindOf(error) === 'refused') end()
    if (!did || !isStill(did) || !isUnreached(error)) throw error
    const local = {id: requestKey, title, goal, updatedAt: new Date().toISOString()}
    setLocalProjects(did, list => [local, ...list])
    end()
    return {...local, local: true}
  }
  const born = await setUp(project, request, did)
  const name = project.title || title
  const chat = isStill(did) ? await startProjectChat(project.id, name, born) : null
  return {
    id: project.id,
    title: name,
    goal: project.description ?? goal,
    local: false,
    updatedAt: project.updatedAt ?? new Date().toISOString(),
    born: {...born, chat},
  }
}

/** Each account's own: what the last one began may still wait for its answer. */
const saveOnce = createOnceEach<SavedProject>()

/** Makes a project of a name and a goal. Without a network it is kept here until there is one. */
export function useSavePlusProject() {
  const client = useQueryClient()
  return useMutation({
    mutationFn: (request: SaveRequest) => saveOnce(ownerNow(), () => save(request)),
    networkMode: 'always',
    onSuccess(saved) {
      if (saved.local) return
      void refresh(client, [
        RQKEY_PROJECTS,
        RQKEY_MY_PROJECT,
        CONVERSATIONS,
        'shops',
        ...(saved.born.playbook
          ? [COMMERCE_QUERY_KEYS.storeProfile, COMMERCE_QUERY_KEYS.sellerProducts, 'services']
          : []),
      ])
    },
  })
}
