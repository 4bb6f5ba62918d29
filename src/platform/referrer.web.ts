/*
 * Answers with the preview's install referrer, or undefined when it is empty.
 */
import {preview} from './preview'

export const Referrer = {
  async getGooglePlayReferrerInfoAsync(): Promise<{installReferrer: string} | undefined> {
    const {installReferrer} = preview
    return installReferrer ? {installReferrer} : undefined
  },
}
