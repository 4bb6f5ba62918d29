import {useEffect, useEffectEvent} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {KIND_PLAYBOOKS, type ProjectDraft} from '@/lib/business/draft/draft'
import {draftFromPlaybook, type RoomWords, withPlaybook} from '@/lib/business/draft/playbook'
import {questionWithOffers} from '@/lib/business/draft/questions'
import {withRoomCount} from '@/lib/business/sentence/reading'
import {
  getBusiness,
  setBusinessDraft,
  setBusinessLoading,
  setBusinessPendingRooms,
  useBusiness,
} from '@/state/business/business'
import {lacksPlaybook} from '@/state/business/make/wizard'

/** The playbook that could not be loaded. */
const failed = createStore<string | null>(null)
export const useFailedPlaybook = () => failed.useValue()
export const getFailedPlaybook = failed.get

const loads = createLatest()
/** What was loaded last, and for which business: one that offers nothing is not asked for again. */
let asked = ''
const askFor = ({requestKey}: ProjectDraft, playbook: string) => `${requestKey} ${playbook}`

registerAccountReset('business playbook', () => {
  loads.cancel()
  failed.set(null)
})

/** The rooms or offers of a new business: they are asked for unless another question is still open. */
const openOffers = (change: (draft: ProjectDraft) => ProjectDraft) => {
  const {draft, editing} = getBusiness()
  const next = change(draft)
  setBusinessDraft(() => next, questionWithOffers(next, editing))
}

/** Fills the new business from a ready-made one. The latest call counts. */
export async function loadPlaybook(playbook: string, placeRoomWords: RoomWords) {
  const {draft} = getBusiness()
  const {kind} = draft
  asked = askFor(draft, playbook)
  const isLatest = loads.start()
  failed.set(null)
  setBusinessLoading(true)
  const fields = await draftFromPlaybook(playbook).catch(() => null)
  if (!isLatest()) return
  const now = getBusiness().draft
  // Another sentence may have told meanwhile what they do.
  const isWanted = !now.ownOffers && (now.playbook ?? playbook) === playbook
  if (now.kind === kind && isWanted) {
    if (fields) openOffers(old => withPlaybook(old, playbook, fields, placeRoomWords))
    else setBusinessDraft(old => ({...old, playbook}))
  }
  if (!fields) failed.set(playbook)
  setBusinessLoading(false)
}

/** What a new business gets without being asked, while its questions are open. */
export function useDraftDefaults(placeRoomWords: RoomWords) {
  const {draft, loading, pendingRooms} = useBusiness()
  const {kind, playbook} = draft
  const first = playbook ?? (kind && KIND_PLAYBOOKS[kind][0])
  const isMissing = playbook === null || (lacksPlaybook(draft) && asked !== askFor(draft, playbook))
  const wanted = !loading && isMissing ? first : undefined
  const load = useEffectEvent((key: string) => void loadPlaybook(key, placeRoomWords))
  useEffect(() => {
    if (wanted) load(wanted)
  }, [wanted])

  const hasRooms = draft.rooms.length > 0
  useEffect(() => {
    if (pendingRooms === null || !hasRooms) return
    setBusinessPendingRooms(null)
    openOffers(old => withRoomCount(old, pendingRooms))
  }, [pendingRooms, hasRooms])
}
