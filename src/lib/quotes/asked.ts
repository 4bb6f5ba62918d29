import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {
  createQuoteRequest,
  listQuoteRequests,
  type QuoteRequest,
  type QuoteRequestInput,
} from '@/lib/api/mirvak/quotes/quotes'
import {isRefusal} from '@/lib/bookings/made'

/** The phone's clock and the backend's may differ by so much. */
const CLOCKS_MS = 60_000

/**
 * Asks a seller for a price, once: the answer of an earlier try can have been lost although the seller got
 * it. One of these serves one form, from its first try to the one that is heard.
 */
export function createQuoteAsk(client?: MirvakApiClient) {
  let unheardSince: number | undefined

  async function findAsked(serviceId: string, {description}: QuoteRequestInput) {
    const since = (unheardSince ?? Number.POSITIVE_INFINITY) - CLOCKS_MS
    const requests = await listQuoteRequests({role: 'customer', limit: 50}, client)
    return requests.find(
      one =>
        one.serviceId === serviceId &&
        one.description === description &&
        Date.parse(one.createdAt) >= since,
    )
  }

  return async (serviceId: string, input: QuoteRequestInput): Promise<QuoteRequest> => {
    const heard = unheardSince && (await findAsked(serviceId, input))
    if (heard) return heard
    unheardSince ??= Date.now()
    try {
      return await createQuoteRequest(serviceId, input, client)
    } catch (error) {
      if (isRefusal(error)) throw error
      const made = await findAsked(serviceId, input).catch(() => undefined)
      if (!made) throw error
      return made
    }
  }
}
