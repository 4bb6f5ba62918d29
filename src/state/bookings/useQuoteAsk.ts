import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import type {ServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {buildExtras, type Draft} from '@/lib/bookings/booking-draft'
import {textOf} from '@/lib/errors/texts'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {type DraftPhoto, uploadDraftPhotos} from '@/lib/quotes/drafts'
import {toE164} from '@/lib/strings/phone-number'
import {forgetTypedBooking} from '@/state/bookings/typed'
import {useSureCreateQuoteRequestMutation} from '@/state/quotes/queries/quotes'
import {navigate} from '@/state/shell/navigation/ref'
import {useTellFailure} from '@/state/shell/tell-failure'
import * as Toast from '@/state/shell/toasts'

interface Options {
  service: Service
  /** Of the place. */
  timeZone: string
  archetype: ServiceArchetype
  draft: Draft
  /** With whom, or what of several things, in words: a request has no field for it. */
  wish?: string
  setPhotos: (photos: DraftPhoto[]) => void
}

/** Asks the seller what a job would cost. */
export function useQuoteAsk({service, timeZone, archetype, draft, wish, setPhotos}: Options) {
  const {t} = useLingui()
  const {id: serviceId, title} = service
  const {isBusy, once} = useOnce({of: `quote ${serviceId}`})
  const {isHere, fail} = useTellFailure(words => Toast.show(words, {type: 'error'}), {
    title,
    open: () => navigate('BookService', {serviceId}),
  })
  const {mutateAsync: create} = useSureCreateQuoteRequestMutation()
  const [request, setRequest] = useState<QuoteRequest>()

  const onRequestQuote = () =>
    once(async () => {
      let photos = draft.photos
      try {
        photos = await uploadDraftPhotos(photos, setPhotos)
      } catch (error) {
        return fail(error, t`A photo could not be sent. Please try again.`)
      }
      const {address, partySize, details, dateFrom, dateTo} = buildExtras(draft, archetype)
      const {slot, from, day, name, email, phone} = draft
      const urls = photos.flatMap(({url}) => url || [])
      await attempt(
        async () => {
          const made = await create({
            serviceId,
            input: {
              description: [draft.description.trim(), wish].filter(Boolean).join('\n'),
              ...(urls.length && {photos: urls}),
              ...(address && {address}),
              preferredAt: slot,
              preferredDate: from ?? day,
              timezone: timeZone,
              partySize,
              ...(details && {details}),
              dateFrom,
              dateTo,
              customerName: name.trim(),
              customerEmail: email.trim(),
              customerPhone: toE164(phone) ?? undefined,
            },
          })
          if (isHere()) setRequest(made)
          else Toast.show(t`Your request is on its way`, {type: 'success'})
          forgetTypedBooking(serviceId)
        },
        error => fail(error, textOf(error, t`Your request could not be sent.`)),
      )
    })
  return {isAsking: isBusy, request, onRequestQuote}
}
