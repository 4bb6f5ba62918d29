import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnceEach} from '@/base/once'
import * as Toast from '@/components/Toast'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'

interface Words {
  title: string
  message: string
  /** The deed, where nothing is deleted. */
  yes?: string
  done: string
  failed?: string
}

/** Deletes one record of a seller's list, after a question. Two taps ask once. */
export function useRemove(remove: (id: string) => Promise<unknown>) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const [once] = useState(() => createOnceEach<void>())
  return (id: string | undefined, {title, message, yes, done, failed}: Words) => {
    if (!id) return
    void once(id, async () => {
      const answers = {no: t`Cancel`, yes: yes ?? t`Delete`, isDestructive: true}
      if (!(await askFirst({title, message, ...answers}))) return
      playHaptic('Medium')
      try {
        await remove(id)
        Toast.show(done, {type: 'success'})
      } catch (error) {
        Toast.showError(error, failed)
      }
    })
  }
}
