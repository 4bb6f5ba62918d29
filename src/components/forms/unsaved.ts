import {createContext, useContext, useEffect, useEffectEvent, useState} from 'react'
import type {LeaveGuard} from '@/components/forms/header-actions'
import {useHold} from './hold'

/** Takes in what asks for a form, until it is given back. */
type Tell = (ask: LeaveGuard) => () => void

/**
 * For a screen with navigators of its own: it can be left while a form that isn't in front holds something
 * unsaved, and the form's own navigator hears nothing of that.
 */
const Unsaved = createContext<Tell>(() => () => {})
Unsaved.displayName = 'Unsaved'
export const UnsavedProvider = Unsaved.Provider

/** Tells the screen around as long as there is something to ask. */
export function useTellUnsaved(ask: LeaveGuard | null) {
  const tell = useContext(Unsaved)
  const latest = useEffectEvent<LeaveGuard>(go => (ask ? ask(go) : go()))
  const asks = ask !== null
  useEffect(() => (asks ? tell(go => latest(go)) : undefined), [asks, tell])
}

/** Lets the forms in a screen ask before the screen goes. Gives what its `UnsavedProvider` takes. */
export function useUnsaved(): Tell {
  const [forms, setForms] = useState<readonly LeaveGuard[]>([])
  const [tell] = useState(
    (): Tell => ask => {
      setForms(all => [...all, ask])
      return () => setForms(all => all.filter(other => other !== ask))
    },
  )
  // One answer counts for all of them.
  useHold(forms.length > 0, go => forms.at(-1)?.(go))
  return tell
}
