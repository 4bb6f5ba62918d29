/*
 * Gives a product page or a list its three changes: archive, activate and delete. Each hands its
 * ids and a one-product action to `change`, which runs the batch, ends the selection, shows a
 * toast and then has the lists read again. The actions mend the cached lists themselves as each
 * product is done, so rows change before that last reading. Deleting asks for confirmation first.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {createOnceEach} from '@/base/once'
import {useOnce} from '@/base/useOnce'
import {updateProduct} from '@/lib/shop/api/products'
import type {ProductStatus} from '@/lib/trade/api/types'
import {runBatch} from '@/lib/trade/batch'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAgent} from '@/state/session'
import {askFirst} from '@/state/shell/ask-first'
import * as Toast from '@/state/shell/toasts'
import {deleteWithPost, PRODUCT_LISTS, putProduct, takeProduct} from '@/state/shop/queries/products'
import {refresh} from '@/state/trade/queries/hooks'

type Ids = readonly string[]

/**
 * What a seller changes on one product or on several. The lists are asked for anew once, at the end. Those
 * that were chosen together are changed one batch at a time; a row by itself waits for no other.
 */
export function useProductChanges(selection: {isOn: boolean; end: () => void}) {
  const {t} = useLingui()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const playHaptic = useHaptics()
  // `isBusy` tells only of a change to a selection. A row changed by itself goes through
  // `onceEach`, and the question before deleting has its own guard, so neither sets it.
  const {isBusy, once} = useOnce()
  const asking = useOnce()
  const [onceEach] = useState(() => createOnceEach<void>())

  const change = (
    what: string,
    ids: Ids,
    act: (id: string) => Promise<unknown>,
    wordsFor: (done: number) => string,
  ) => {
    const run = async () => {
      playHaptic('Medium')
      const {done, isLeft, failure} = await runBatch(ids, act)
      // A batch that was left ends here: no toast, no new reading, and the selection stays as it
      // is.
      if (isLeft) return
      if (selection.isOn) selection.end()
      // The failure is told only when nothing was done. If two of three products went through, the
      // toast counts 2.
      if (done) Toast.show(wordsFor(done), {type: 'success'})
      else Toast.showError(failure)
      await refresh(queryClient, PRODUCT_LISTS)
    }
    // For a row the key joins action and ids, as in `archive left-jug`, so archiving and deleting
    // the same product are told apart.
    if (selection.isOn) once(run)
    else void onceEach(`${what} ${ids}`, run)
  }

  const setStatus = (status: ProductStatus) => async (id: string) =>
    putProduct(queryClient, await updateProduct(id, {status}))

  const remove = async (id: string) => {
    // Set once the product itself is deleted. An error before that is thrown on and counts against
    // the batch; a later one is swallowed, and the product counts as deleted.
    let isGone = false
    try {
      await deleteWithPost(agent, queryClient, id, () => {
        isGone = true
        takeProduct(queryClient, id)
      })
    } catch (error) {
      // Its post alone may have stayed.
      if (!isGone) throw error
    }
  }

  return {
    isBusy,
    archive: (ids: Ids) =>
      change(
        'archive',
        ids,
        setStatus('archived'),
        done => t`${plural(done, {one: '# product archived', other: '# products archived'})}`,
      ),
    activate: (ids: Ids) =>
      change(
        'activate',
        ids,
        setStatus('active'),
        done =>
          t`${plural(done, {one: '# product is on sale now', other: '# products are on sale now'})}`,
      ),
    remove: (ids: Ids) =>
      asking.once(async () => {
        const count = ids.length
        // With nothing chosen there is no question to ask.
        if (!count) return
        const isSure = await askFirst({
          title: t`${plural(count, {one: 'Delete # product?', other: 'Delete # products?'})}`,
          message: t`They are gone for good, and so are the posts that announce them.`,
          no: t`Cancel`,
          yes: t`Delete`,
          isDestructive: true,
        })
        if (!isSure) return
        // Not awaited: the guard around the question is released while the deletion goes on under
        // the guards of `change`.
        change(
          'delete',
          ids,
          remove,
          done => t`${plural(done, {one: '# product deleted', other: '# products deleted'})}`,
        )
      }),
  }
}

export type ProductChanges = ReturnType<typeof useProductChanges>
