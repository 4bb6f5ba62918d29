import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {createOnceEach} from '@/base/once'
import {askFirst} from '@/components/Alert/ask-first'
import {useHaptics} from '@/components/controls/useHaptics'
import * as Toast from '@/components/Toast'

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
