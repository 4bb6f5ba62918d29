/*
 * Keeps the draft of one person in state and sends it off as a new one for the agent given. A save
 * first checks the draft, then `act` creates the person and moves the form on with `nextForm`,
 * while `done` syncs the local people and tells the caller.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useSend} from '@/components/distribution/useSend'
import type {CreatedPerson} from '@/lib/api/distribution/types'
import {
  EMPTY_FORM,
  hasName,
  isEmptied,
  nextForm,
  type PersonForm,
  personOf,
} from '@/lib/distribution/person-form'
import {useDistributionMe} from '@/state/distribution/me'
import {syncLocalPeople} from '@/state/distribution/sync'
import {useCreatePerson} from '@/state/queries/distribution/mutations'

/** One person after another is registered with it. `onSaved` hears of each. */
export function usePersonForm(targetAgentId: string | undefined, onSaved: () => void) {
  const {t} = useLingui()
  const {data: me} = useDistributionMe()
  const {mutateAsync: create} = useCreatePerson()
  const {isBusy, error, setError, send} = useSend()
  const [form, setForm] = useState(EMPTY_FORM)
  const [saved, setSaved] = useState<CreatedPerson>()

  const save = () => {
    // An old message goes before the checks, so that a corrected form does not keep it.
    setError(undefined)
    if (!hasName(form)) return setError(t`Write a first name or a last name.`)
    if (!targetAgentId) return setError(t`Choose an agent first.`)
    send({
      failed: t`The person could not be saved.`,
      async act() {
        setSaved(await create(personOf(targetAgentId, form)))
        setForm(nextForm)
      },
      done() {
        void syncLocalPeople(me?.agent.id)
        onSaved()
      },
    })
  }
  // Merges into the newest state, so that two changes within one render both survive.
  const set = (change: Partial<PersonForm>) => setForm(now => ({...now, ...change}))
  return {form, set, isDirty: !isEmptied(form), saved, error, isBusy, save}
}
