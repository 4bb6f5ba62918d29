import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {createTyped, whileSamePerson} from '@/base/account-scope'
import {isSame} from '@/base/same'
import {keepTyped} from './kept-typed'
import {currentAccount} from './session/current-account'

type Changes = Readonly<Record<string, unknown>>

/** By what each form is about: only what differs from it as it was opened, so that news in the rest still show. */
const written = createTyped<{[about: string]: Changes | undefined}>(() => ({}))
keepTyped('forms', written, {isWorthKeeping: () => true})

const formOf = <Form extends object>(opened: Form, changes?: Changes): Form =>
  changes ? {...opened, ...changes} : opened

const NO_WORDS = {words: ''}

/** The form as it was left. */
export const readKeptForm = <Form extends object>(about: string, opened: Form) =>
  formOf(opened, written.get()[about])

/** Once it was sent, or thrown away. */
export const forgetForm = (about: string) => {
  if (written.get()[about]) written.set(({[about]: _gone, ...others}) => others)
}

/** What differs from the form as it was opened waits for its writer. */
export function keepForm<Form extends object>(about: string, opened: Form, form: Form) {
  const changed = Object.entries(form).filter(
    ([name, value]) => !isSame(value, opened[name as keyof Form]),
  )
  if (!changed.length) return forgetForm(about)
  const changes = Object.fromEntries(changed)
  if (isSame(changes, written.get()[about])) return
  written.set(({[about]: _before, ...others}) => ({...others, [about]: changes}))
}

/**
 * For a page that holds its form itself, and begins it with `readKeptForm`: keeps it up to date here, for as long as its
 * writer has the phone.
 */
export function useKeeping<Form extends object>(about: string, opened: Form, form: Form) {
  const [isWriters] = useState(whileSamePerson)
  // Once it was sent or thrown away, only what is typed anew brings it back.
  const last = useRef(form)
  const keep = useEffectEvent(() => {
    if (!isWriters() || isSame(form, last.current)) return
    last.current = form
    keepForm(about, opened, form)
  })
  useEffect(() => keep(), [form])
}

/**
 * A form's text and choices, in place of `useState`. They wait for their writer, whatever closes the page: another
 * account, the end of the session or of the app. So whoever sends the form or throws it away calls `discard`. No
 * passwords, and nothing of how people are paid.
 */
export function useKeptForm<Form extends object>(about: string, first: Form | (() => Form)) {
  const [opened] = useState(first)
  const changes = written.useValue(all => all[about])
  const writer = currentAccount.useValue(now => now?.did)
  // An answer that comes late belongs to whoever asked, not to the next one's form of that name.
  const isWriters = () => !writer || writer === currentAccount.get()?.did
  // Whoever leaves a form that is being sent can begin the next one before the answer: that one is not thrown away.
  const isOver = useRef(false)
  return {
    form: formOf(opened, changes),
    isChanged: changes !== undefined,
    change(next: Partial<Form> | ((now: Form) => Partial<Form>)) {
      if (!isWriters()) return
      isOver.current = false
      const now = readKeptForm(about, opened)
      keepForm(about, opened, {...now, ...(typeof next === 'function' ? next(now) : next)})
    },
    discard() {
      if (!isWriters() || isOver.current) return
      isOver.current = true
      forgetForm(about)
    },
  }
}

/** The words of a field that stands alone, and what changes them. The empty text ends it. */
export function useKeptWords(about: string) {
  const {form, change} = useKeptForm(about, NO_WORDS)
  return [form.words, (words: string) => change({words})] as const
}

/**
 * For a form that is thrown away when its page or sheet is closed, as most are: it waits only when its writer was
 * interrupted.
 */
export function useOpenForm<Form extends object>(about: string, first: Form | (() => Form)) {
  // What it is about can end while it is written. What is typed stays, as in `useState`.
  const [name] = useState(about)
  const form = useKeptForm(name, first)
  const [isWriters] = useState(whileSamePerson)
  const isGone = useRef(false)
  useEffect(() => {
    isGone.current = false
    return () => {
      isGone.current = true
      if (isWriters()) forgetForm(name)
    }
  }, [name, isWriters])
  const change: typeof form.change = next => {
    // A photo that arrives late would stand in the next form of that name.
    if (!isGone.current) form.change(next)
  }
  return {...form, change}
}

/** One value of such a form, in place of `useState`. */
export function useOpenState<Value>(about: string, first: Value | (() => Value)) {
  const {form, change} = useOpenForm(about, () => ({
    value: typeof first === 'function' ? (first as () => Value)() : first,
  }))
  const set = (next: Value | ((now: Value) => Value)) =>
    change(now => ({
      value: typeof next === 'function' ? (next as (now: Value) => Value)(now.value) : next,
    }))
  return [form.value, set] as const
}
