import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {createStore} from '@/base/store'
import type {CreatedPerson} from '@/lib/distribution/api/types'
import {
  EMPTY_FORM,
  hasName,
  isEmptied,
  nextForm,
  type PersonForm,
  personOf,
} from '@/lib/distribution/person-form'
import {useDistributionMe} from '@/state/distribution/me'
import {dropPersonDraft, keepPersonDraft, readPersonDraft} from '@/state/distribution/person-draft'
import {useSureCreatePerson} from '@/state/distribution/queries/mutations'
import {syncLocalPeople} from '@/state/distribution/sync'
import {useSend} from '@/state/distribution/useSend'
import {useSession} from '@/state/session'
import {catchSecondTap} from '@/state/shell/layers'
import {useIsOwnAnswer} from './useIsOwnAnswer'

/**
 * Whose person is being saved. That goes on when somebody leaves the form: what is kept of it is no draft until it
 * has failed, and the next person, who would take its place, waits.
 */
const onItsWay = createStore<string | undefined>(undefined)

/**
 * One person after another is registered with it, for the agent `forAgent` or for oneself. What is typed outlives
 * the app. `onAnswer` hears whenever there is something to read.
 */
export function usePersonForm(forAgent: string | undefined, onAnswer: () => void) {
  const {t} = useLingui()
  const {data: me} = useDistributionMe()
  const isOwn = useIsOwnAnswer()
  const {mutateAsync: create} = useSureCreatePerson(me?.agent.id)
  const {isBusy, error, setError, send} = useSend()
  const did = useSession().currentAccount?.did ?? ''
  const isSaving = onItsWay.useValue() === did
  const [agentId = me?.agent.id, setAgentId] = useState(forAgent)
  const [form, setForm] = useState(EMPTY_FORM)
  const [saved, setSaved] = useState<CreatedPerson>()

  useEffect(() => {
    if (isSaving) return
    let isWanted = true
    const take = (draft: Awaited<ReturnType<typeof readPersonDraft>>) => {
      if (!isWanted || !draft) return
      // Whoever was faster than the phone keeps what they wrote.
      setForm(now => (now === EMPTY_FORM ? draft.form : now))
      if (draft.agentId) setAgentId(draft.agentId)
    }
    readPersonDraft(did, forAgent).then(take, () => {})
    return () => {
      isWanted = false
    }
  }, [did, forAgent, isSaving])
  useEffect(() => {
    if (form === EMPTY_FORM) return
    const kept = isEmptied(form)
      ? dropPersonDraft(did, forAgent)
      : keepPersonDraft(did, {form, agentId}, forAgent)
    // A phone without room keeps it as long as the page stands.
    kept.catch(() => {})
  }, [did, forAgent, form, agentId])
  const drop = () => dropPersonDraft(did, forAgent).catch(() => {})
  const failed = t`The person could not be saved.`

  const refuse = (why: string) => {
    setError(why)
    onAnswer()
  }
  const register = async (targetAgentId: string) => {
    onItsWay.set(did)
    // The code that shows is the last one's.
    setSaved(undefined)
    try {
      const created = await create(personOf(targetAgentId, form))
      await drop()
      setSaved(created)
    } finally {
      onItsWay.set(now => (now === did ? undefined : now))
    }
    setForm(nextForm)
    // The button is free again, over an empty form.
    catchSecondTap()
    // Who has left the page by now finds the person in the list, too.
    if (isOwn()) void syncLocalPeople(me?.agent.id)
  }
  const save = () => {
    if (!hasName(form)) return refuse(t`Enter a first name or a last name.`)
    if (!agentId) return refuse(t`Choose an agent first.`)
    send({failed, act: () => register(agentId).finally(onAnswer)})
  }
  const set = (change: Partial<PersonForm>) => setForm(now => ({...now, ...change}))
  const isDirty = !isEmptied(form)
  return {
    form,
    set,
    agentId,
    setAgentId,
    isDirty,
    saved,
    error,
    isBusy: isBusy || isSaving,
    save,
    giveUp: () => void drop(),
  }
}
