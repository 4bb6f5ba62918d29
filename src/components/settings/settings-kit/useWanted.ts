import {useState} from 'react'
import * as Toast from '@/components/Toast'

/**
 * What was chosen shows at once, and goes back to what is stored when it could not be kept. Once it is kept
 * it shows until something newer was read, which can fail or take a while.
 */
export function useWanted<T>(stored: T, save: (value: T) => Promise<unknown>) {
  const [wanted, setWanted] = useState<{value: T; before: T; isKept: boolean}>()
  if (wanted?.isKept && wanted.before !== stored) setWanted(undefined)

  const choose = async (value: T) => {
    const mine = {value, before: stored, isKept: false}
    setWanted(mine)
    const isKept = await save(value).then(
      () => true,
      error => {
        Toast.showError(error)
        return false
      },
    )
    setWanted(now => (now !== mine ? now : isKept ? {...mine, isKept} : undefined))
  }
  return [wanted ? wanted.value : stored, choose] as const
}
