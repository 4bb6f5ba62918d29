import {type ApiEnvelope, MirvakApiError} from './client'

/** The thing that was asked for isn't there, or not any more. */
export const isMissing = (error: unknown) => error instanceof MirvakApiError && error.status === 404

/** There is one, and it is none of the caller's business, or not any more. */
export const isClosedOff = (error: unknown) =>
  error instanceof MirvakApiError && error.status === 403

/** Nothing for what isn't there. */
export const ifThere = <T>(reply: Promise<T>) =>
  reply.catch((error): undefined => {
    if (!isMissing(error)) throw error
  })

/** For what is taken away: what isn't there any more was taken before, and only the answer was lost. */
export const orGone = (removal: Promise<unknown>) =>
  removal.catch(error => {
    if (!isMissing(error)) throw error
  })

/** For what somebody may never have saved: some services answer that with a 404, others with nothing. */
export const orNothing = (reply: Promise<ApiEnvelope>): Promise<ApiEnvelope> =>
  reply.catch(error => {
    if (!isMissing(error)) throw error
    return {success: true}
  })
