import {textOf} from '@/lib/errors/texts'
import {DistributionApiError} from './api/client'

/** What stands for a refusal without words. */
const NO_WORDS = /^HTTP \d+$/

/** What was to be changed is no longer there: an answer that was lost had done it, or somebody else. */
export const isGone = (error: unknown) =>
  error instanceof DistributionApiError && error.status === 404

/** Why something failed: as the backend wrote it, or what is known of it, or else the words given. */
export const failureText = (error: unknown, otherwise: string): string =>
  error instanceof DistributionApiError && error.status >= 400 && !NO_WORDS.test(error.message)
    ? error.message
    : textOf(error, otherwise)
