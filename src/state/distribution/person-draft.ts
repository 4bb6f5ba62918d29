import {id, need, or, row, text} from '@/atproto/lexicon/read'
import {jsonOf} from '@/base/values'
import {registerStoreOf} from '@/lib/distribution/api/kept'
import type {PersonForm} from '@/lib/distribution/person-form'
import {openSealedStore} from '@/platform/sealed-store'

/** Each agent's page has a draft of its own. */
const keyOf = (forAgent: string | undefined) => (forAgent ? `new-person ${forAgent}` : 'new-person')

/** Whom somebody has begun to write down, and for which agent. */
interface PersonDraft {
  form: PersonForm
  agentId?: string
}

const words = or(text, '')
const readForm = row<PersonForm>({
  cin: words,
  firstName: words,
  lastName: words,
  phone: words,
  commune: words,
  neighborhood: words,
})
const readDraft = row<PersonDraft>({form: need(readForm), agentId: id})

/** The draft lies with the register, and goes with it. */
const open = (did: string) => openSealedStore(registerStoreOf(did))

export async function readPersonDraft(
  did: string,
  forAgent?: string,
): Promise<PersonDraft | undefined> {
  const kept = (await open(did)).get(keyOf(forAgent))
  return kept === undefined ? undefined : readDraft(jsonOf(kept))
}

export async function keepPersonDraft(did: string, draft: PersonDraft, forAgent?: string) {
  ;(await open(did)).set(keyOf(forAgent), JSON.stringify(draft))
}

/** The person is saved, or given up. */
export async function dropPersonDraft(did: string, forAgent?: string) {
  ;(await open(did)).remove(keyOf(forAgent))
}
