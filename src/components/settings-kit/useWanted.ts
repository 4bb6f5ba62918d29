import {useState} from 'react'
import * as Toast from '@/components/Toast'

/** What was chosen shows at once, and goes back to what is stored when it could not be kept. */
export function useWanted<T>(stored: T, save: (value: T) => Promise<unknown>) {
  const [wanted, setWanted] = useState<{value: T}>()
  const choose = async (value: T) => {
    const mine = {value}
    setWanted(mine)
    try {
      await save(value)
    } catch (error) {
      Toast.showError(error)
    }
    setWanted(now => (now === mine ? undefined : now))
  }
  return [wanted ? wanted.value : stored, choose] as const
}
