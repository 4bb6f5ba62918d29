import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {PLACED, useOnce} from '@/base/useOnce'
import * as Toast from '@/components/Toast'
import type {ServiceStatus} from '@/lib/bookings/api/services/record'
import {
  archetypeInput,
  listPriceOf,
  type ServiceProblem,
  serviceInput,
  serviceProblems,
  streetOf,
} from '@/lib/bookings/service-form'
import {logger} from '@/logger'
import {useIsPicking} from '@/platform/picking'
import {hasTimes} from '@/state/bookings/has-times'
import {
  useSaveServiceArchetypeMutation,
  useUpdateServiceMutation,
} from '@/state/bookings/queries/services/services'
import {useListingAutoPost} from '@/state/shop/listing-post/auto-post'
import type {ServiceEditor} from './editor'

interface Options {
  editor: ServiceEditor
  /** Brings the first part of the form into sight in which something is wrong. */
  scrollToFirst: (problems: ServiceProblem[]) => void
}

/** Saves a service in two steps, and keeps the post that announces it in step. */
export function useSave({editor, scrollToFirst}: Options) {
  const {t} = useLingui()
  const saveShape = useSaveServiceArchetypeMutation()
  const update = useUpdateServiceMutation()
  const {syncListingPost} = useListingAutoPost()
  const isPicking = useIsPicking()
  const {isBusy, once} = useOnce()
  const [wanted, setWanted] = useState<ServiceStatus>()
  const {service} = editor
  const {id, postUri} = service

  const submit = async (status: ServiceStatus, leave: () => void) => {
    const {form, uploading} = editor.now.get()
    if (isPicking || uploading.length) {
      return Toast.show(t`The photos are still on their way.`)
    }
    const problems = serviceProblems(form, service)
    editor.show(problems)
    if (problems.length) return scrollToFirst(problems)
    setWanted(status)
    try {
      await saveShape.mutateAsync({id, input: archetypeInput(form)})
      const isSold = service.status === 'active' && form.bookingUnit === editor.opened.bookingUnit
      const input = serviceInput(form, service, status)
      await update.mutateAsync({id, input, isSold, street: streetOf(form)})
    } catch (error) {
      logger.warn('EditService: update failed', {safeMessage: String(error)})
      return Toast.showError(error)
    }
    if (postUri) {
      void syncListingPost({
        kind: 'service',
        listingId: id,
        postUri,
        title: form.title.trim(),
        description: form.description.trim() || null,
        price: listPriceOf(form, service),
        currency: form.currency,
        images: form.images,
        mediaChanged: JSON.stringify(form.images) !== JSON.stringify(service.images),
      })
    }
    // Where there is none, the list of services says what is missing.
    const isOpen = status === 'active' && (await hasTimes(service.sellerDid))
    Toast.show(isOpen ? t`Saved. People can book it.` : t`Saved`)
    leave()
    return PLACED
  }

  return {
    /** The status that it is being saved with. */
    busy: isBusy ? wanted : undefined,
    /** `leave`: the page has done its work. */
    submit: (status: ServiceStatus, leave: () => void) => once(() => submit(status, leave)),
  }
}
