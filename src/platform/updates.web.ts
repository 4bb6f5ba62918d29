/*
 * Answers questions about updates from `preview.updates`, read anew at each access, so a change
 * there shows at once. A download does nothing, and a reload loads the page again.
 */
import {preview} from './preview'

/** No update ever comes by itself. `preview.updates` can offer one. */
export const updateService = {
  get isEnabled(): boolean {
    return preview.updates.isEnabled
  },
  get channel(): string | undefined {
    return preview.updates.channel
  },
  async setParam(key: string, value: string): Promise<void> {
    preview.updates.params[key] = value
  },
  async isAvailable(): Promise<boolean> {
    return preview.updates.offer
  },
  async download(): Promise<void> {},
  async reload(): Promise<void> {
    window.location.reload()
  },
}
