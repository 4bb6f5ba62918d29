import {MirvakApiError} from './client'

/** The thing that was asked for isn't there, or not any more. */
export const isMissing = (error: unknown) => error instanceof MirvakApiError && error.status === 404
