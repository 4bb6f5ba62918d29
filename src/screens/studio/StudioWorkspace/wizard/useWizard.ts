/*
 * Keeps the draft of a new project and the rules for moving through its steps. The view reads the
 * returned fields and calls the methods; each edit goes through change, and the last next runs
 * make, which creates the project and reports it to onMade.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {useWhyNot} from '@/components/business/why-not'
import type {Capability} from '@/lib/business/api/projects'
import {randomUUID} from '@/platform/random'
import {useCreatePlainProject} from '@/state/business/make/plain'
import {getsShop, type ProjectTypeId, ticked, typeOf} from './types'

export const LAST_STEP = 4

/**
 * A function, so that each fresh draft draws its own request key. Edits and failed tries keep that
 * key.
 */
const blank = () => ({
  step: 1,
  type: null as ProjectTypeId | null,
  name: '',
  capabilities: [] as readonly Capability[],
  /** One for each project, however often it is tried. */
  requestKey: randomUUID(),
  problem: '',
})

/** The questions that lead to a new project. It begins anew each time it is opened. */
export function useWizard(onMade: (projectId: string, name: string) => void) {
  const {t} = useLingui()
  const whyNot = useWhyNot()
  const {isBusy, once} = useOnce()
  const {mutateAsync: create} = useCreatePlainProject()
  const [draft, setDraft] = useState(blank)
  const {step, type, name, capabilities, requestKey} = draft
  // The old problem is cleared before next is spread, so any edit removes the message while make
  // can still set a new one.
  const change = (next: Partial<typeof draft>) => setDraft(now => ({...now, problem: '', ...next}))
  const chosen = typeOf(type)
  const title = name.trim()
  const canGoOn = !isBusy && (step === 1 ? !!chosen : !!title)

  const make = async () => {
    if (!chosen) return
    const {vertical} = chosen
    const wanted = {
      title,
      requestKey,
      capabilities: [...capabilities],
      ...(vertical && {vertical}),
    }
    try {
      const {id} = await create({wanted, sells: getsShop(chosen, capabilities)})
      onMade(id, title)
    } catch (error) {
      change({problem: whyNot(error, t`The project could not be made. Please try again.`)})
    }
  }
  return {
    ...draft,
    chosen,
    isBusy,
    canGoOn,
    // Choosing another type replaces the ticks with its preset; pressing the same type again keeps
    // the user's own.
    choose: (id: ProjectTypeId) =>
      change({type: id, ...(id !== type && {capabilities: ticked(typeOf(id)!)})}),
    rename: (words: string) => change({name: words}),
    toggle: (capability: Capability) =>
      change({
        capabilities: capabilities.includes(capability)
          ? capabilities.filter(one => one !== capability)
          : [...capabilities, capability],
      }),
    next() {
      if (!canGoOn) return
      if (step === LAST_STEP) once(make)
      else change({step: step + 1})
    },
    /** Gives false on the first step. */
    back() {
      // True without moving: the press counts as handled while the project is being made.
      if (isBusy) return true
      if (step > 1) change({step: step - 1})
      return step > 1
    },
    begin: () => setDraft(blank()),
  }
}

export type WizardState = ReturnType<typeof useWizard>
