/*
 * Gives back a function that asks the owner to confirm, then tries to send the call, and explains
 * with a toast if it did not go out. The match can move on while the question is open, so the
 * state is read through `newest()` after the answer and not taken from the render.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnce} from '@/base/once'
import * as Toast from '@/components/Toast'
import {askAtyar} from '@/components/voz/pills/ask-atyar'
import {atyarMayStart} from '@/lib/voz/engine/atyar'
import {atyarSayLate, atyarSendIfStill} from '@/lib/voz/table/atyar'
import {errorWords} from '@/lib/voz/table/end-words'
import type {VozTableHook} from '@/state/voz/online/useSigTable'

/** The owner's call in the middle of a match, once they are sure of it. */
export function useAtyarCall({newest, atyarNow}: VozTableHook) {
  const {i18n} = useLingui()
  // Made in a lazy initialiser so that the same guard survives re-renders. A guard made anew in
  // the body would know nothing of a question that is still open.
  const [once] = useState(() => createOnce((call: () => Promise<void>) => call()))
  return () =>
    void once(async () => {
      const translate = i18n._.bind(i18n)
      const yes = await askAtyar(translate)
      if (!yes || atyarSendIfStill(newest, atyarNow)()) return
      const state = newest()
      if (!state) return
      // The line is down.
      if (atyarMayStart(state)) Toast.show(translate(errorWords('not_done')!), {type: 'error'})
      else atyarSayLate(translate, state, words => Toast.show(words, {type: 'info'}))
    })
}
