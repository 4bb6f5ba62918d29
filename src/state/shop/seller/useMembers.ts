import {useState} from 'react'
import {attempt} from '@/base/attempt'
import {createOnceEach} from '@/base/once'
import * as Toast from '@/state/shell/toasts'
import {
  useAddToCollectionMutation,
  useRemoveFromCollectionMutation,
} from '@/state/shop/queries/collections'

/** Puts products into a collection, and takes them out: each one once at a time. */
export function useMembers(collectionId: string) {
  const add = useAddToCollectionMutation()
  const remove = useRemoveFromCollectionMutation()
  const [once] = useState(() => createOnceEach<void>())
  /** Those that are on their way in or out, and whether they will be in. */
  const [moving, setMoving] = useState<ReadonlyMap<string, boolean>>(new Map())
  const move = (productId: string, isIn: boolean) =>
    void once(productId, async () => {
      setMoving(now => new Map(now).set(productId, isIn))
      await attempt(
        () => (isIn ? add : remove).mutateAsync({collectionId, productId}),
        error => {
          Toast.showError(error)
          setMoving(now => new Map([...now].filter(([id]) => id !== productId)))
        },
      )
    })
  return {moving, move}
}

export type Members = ReturnType<typeof useMembers>
