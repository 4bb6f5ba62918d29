import {textOf} from '@/lib/errors/texts'
import {DistributionApiError} from '../api/distribution/client'

/** What stands for a refusal without words. */
const NO_WORDS = /^HTTP \d+$/

/** Why something failed: as the backend wrote it, or what is known of it, or else the words given. */
export const failureText = (error: unknown, otherwise: string): string =>
  error instanceof DistributionApiError && error.status >= 400 && !NO_WORDS.test(error.message)
    ? error.message
    : textOf(error, otherwise)
