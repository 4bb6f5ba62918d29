import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import type {CreatedPerson} from '@/lib/distribution/api/types'
import {
  EMPTY_FORM,
  hasName,
  isEmptied,
  nextForm,
  type PersonForm,
  personOf,
} from '@/lib/distribution/person-form'
import {useSend} from '@/screens/distribution/kit/useSend'
import {useDistributionMe} from '@/state/distribution/me'
import {useCreatePerson} from '@/state/distribution/queries/mutations'
import {syncLocalPeople} from '@/state/distribution/sync'
import {catchSecondTap} from '@/state/shell/layers'
import {useIsOwnAnswer} from '../import/useIsOwnAnswer'

/** One person after another is registered with it. `onAnswer` hears whenever there is something to read. */
export function usePersonForm(targetAgentId: string | undefined, onAnswer: () => void) {
  const {t} = useLingui()
  const {data: me} = useDistributionMe()
  const isOwn = useIsOwnAnswer()
  const {mutateAsync: create} = useCreatePerson()
  const {isBusy, error, setError, send} = useSend()
  const [form, setForm] = useState(EMPTY_FORM)
  const [saved, setSaved] = useState<CreatedPerson>()

  const refuse = (why: string) => {
    setError(why)
    onAnswer()
  }
  const register = async (agentId: string) => {
    setSaved(await create(personOf(agentId, form)))
    setForm(nextForm)
    // The button is free again, over an empty form.
    catchSecondTap()
    // Who has left the page by now finds the person in the list, too.
    if (isOwn()) void syncLocalPeople(me?.agent.id)
  }
  const save = () => {
    if (!hasName(form)) return refuse(t`Enter a first name or a last name.`)
    if (!targetAgentId) return refuse(t`Choose an agent first.`)
    send({
      failed: t`The person could not be saved.`,
      act: () => register(targetAgentId).finally(onAnswer),
    })
  }
  const set = (change: Partial<PersonForm>) => setForm(now => ({...now, ...change}))
  return {form, set, isDirty: !isEmptied(form), saved, error, isBusy, save}
}
