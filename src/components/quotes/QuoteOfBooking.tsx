/*
 * Shows the seller's note and the request's photos with a booking that came from a quote. It draws
 * nothing for a cancelled booking, nor while there is neither a note nor a photo, which includes
 * the time before the query has data.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import {useQuoteRequestQuery} from '@/state/quotes/queries/quotes'
import {QuotePhotoStrip} from './QuotePhotoStrip'

const PHOTO = 72

/** What was said with the price of a visit, and shown before it: what is included, and what the work looks like. */
export function QuoteOfBooking({booking, isBuyer}: {booking: Booking; isBuyer: boolean}) {
  const {t} = useLingui()
  const {quoteRequestId, status} = booking
  // Matches by the beginning, so each status that starts with this word counts.
  const isOff = status.startsWith('cancelled')
  // A hook has to run on every render, so the id is emptied here and the early return waits until
  // below.
  const {data} = useQuoteRequestQuery(isOff ? '' : (quoteRequestId ?? ''))
  // A note of blanks alone becomes empty and counts as none.
  const note = data?.quote?.note?.trim()
  const photos = data?.photos ?? []
  if (isOff || !(note || photos.length)) return null
  return (
    <View testID="quoteOfBooking" style={a.gap_md}>
      {note && (
        <Surface>
          <Row
            icon={Quote}
            title={note}
            titleLines={12}
            subtitle={isBuyer ? t`From the seller` : t`Your note`}
          />
        </Surface>
      )}
      <QuotePhotoStrip photos={photos} size={PHOTO} photoLabel={t`Photo of the request`} />
    </View>
  )
}
