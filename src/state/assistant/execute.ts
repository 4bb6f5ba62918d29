import {flag, having, orNone, row, text} from '@/atproto/lexicon/read'
import {MirvakApiError, promised} from '@/lib/api/mirvak/client'
import {apiCall} from '@/lib/api/mirvak/request'
import type {CardConfirmRequest} from '@/lib/assistant/cards/card'
import {isRefusal} from '@/lib/bookings/made'
import {noteAnswered} from '@/state/assistant/card-runs'
import {queryClient} from '@/state/queries/client'

const TIMEOUT_MS = 30_000

interface Executed {
  success: true
  message?: string
}

/**
 * Has the backend's assistant do something. Only ever on a press of the user: what to do can come with an
 * answer. It fails when the backend refuses, with the backend's own words where it has any.
 */
export async function executeAction(
  action: string,
  args: Record<string, unknown>,
  {requestKey}: {requestKey?: string} = {},
): Promise<Executed> {
  const body = {action, args, ...(requestKey && {requestKey})}
  const note = (isAnswered: boolean) => requestKey && noteAnswered(requestKey, isAnswered)
  const reply = await apiCall('POST', '/api/v1/ai/execute', body, {timeoutMs: TIMEOUT_MS})
    .then(
      promised(
        orNone(having({success: flag, message: text, error: row({message: text, code: text})})),
      ),
    )
    .catch(error => {
      note(isRefusal(error))
      throw error
    })
    // The backend alone knows what an action has touched of the user's shop, also when its answer is lost.
    .finally(() => {
      void queryClient.invalidateQueries({predicate: ({queryKey}) => isOfAShop(queryKey[0])})
    })
  note(true)
  if (reply?.success !== true) {
    const {message = reply?.message ?? '', code} = reply?.error ?? {}
    throw new MirvakApiError(message, 400, code)
  }
  return {success: true, message: reply.message}
}

const isOfAShop = (scope: unknown) => scope === 'bookings' || String(scope).startsWith('commerce-')

/** Does what a card asks for. */
export const confirmCard = (request: CardConfirmRequest, options?: {requestKey?: string}) =>
  executeAction(
    request.method || request.mutation || 'unknown',
    request.args ?? {...request},
    options,
  )
