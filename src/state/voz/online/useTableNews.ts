/*
 * Turns two parts of the table's snapshot into words: `error` becomes a toast, `choice` a notice
 * whose answer runs `stay`, `go` or a step back. The effects watch just a key and a flag, and
 * effect events read the rest as it is then.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {atyarRefusalSaid} from '@/lib/voz/table/atyar'
import {errorWords} from '@/lib/voz/table/end-words'
import {isPlaying} from '@/lib/voz/table/record'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {showNotice} from '@/state/shell/notices'
import * as Toast from '@/state/shell/toasts'
import type {VozTableHook} from '@/state/voz/online/useSigTable'

/** Tells what the line has to say: refusals, and that the player still has a seat elsewhere. */
export function useTableNews({table, error, choice, newest, stay, go}: VozTableHook) {
  const {t, i18n} = useLingui()
  const goBack = useGoBack()
  const tell = useEffectEvent(() => {
    if (!error || error.code === 'not_here') return
    const {code, message} = error
    // Until the match begins, the title gives a refused name back to be changed.
    if (code === 'name_not_allowed' && !isPlaying(table)) return
    const show = (words: string) => Toast.show(words, {type: 'error'})
    const translate = i18n._.bind(i18n)
    // True here means `show` has had its words already; going on would put up a second toast.
    if (atyarRefusalSaid(translate, {code, message}, newest, show)) return
    const words = errorWords(code)
    show(words ? i18n._(words) : t`That did not work. Please try again.`)
  })
  // The key tells one refusal from the next: the same code under a new key is told again, a mere
  // render is not.
  const errorKey = error?.key
  useEffect(() => {
    if (errorKey !== undefined) tell()
  }, [errorKey])

  const isGone = useRef(false)
  useEffect(() => {
    // Strict Mode runs the cleanup once right after mounting; without this line the flag would
    // stay true and every answer be dropped.
    isGone.current = false
    return () => {
      isGone.current = true
    }
  }, [])
  const ask = useEffectEvent(async () => {
    if (!choice) return
    const answer = await showNotice({
      title: t`You still have a seat at another table`,
      actions: [
        {key: 'stay', label: t`Back to your table`, tone: 'strong'},
        {key: 'go', label: t`Go to the new one`},
      ],
    })
    // The notice can be answered after the view has gone, and must then steer nothing.
    if (isGone.current) return
    if (answer === 'stay') stay()
    else if (answer === 'go') go()
    else goBack()
  })
  const asks = !!choice
  useEffect(() => {
    if (asks) void ask()
  }, [asks])
}
