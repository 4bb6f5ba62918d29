import {useState} from 'react'
import * as Toast from '@/components/Toast'

/** What a query answers when it is asked again: a failure, too, is an answer. */
interface Asked {
  error?: unknown
}

/** Pulling a list down asks for it anew. Where that fails the old rows stay, so people are told. */
export function usePull(ask: () => Promise<Asked | readonly Asked[]>) {
  const [refreshing, setRefreshing] = useState(false)
  const pull = async () => {
    setRefreshing(true)
    const failed = [await ask()].flat().find(({error}) => error)
    setRefreshing(false)
    if (failed) Toast.showError(failed.error)
  }
  return {refreshing, onRefresh: () => void pull()}
}
