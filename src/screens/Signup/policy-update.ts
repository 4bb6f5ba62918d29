import {logger} from '@/logger'
import {device} from '@/storage'

/** The notice of the terms in force. Who signs up agrees to them, and need not be told that they are new. */
const ACTIVE_UPDATE_ID = 'PolicyUpdate202508'

export function completeActivePolicyUpdate() {
  logger.debug('preemptively completing active policy update')
  device.set([ACTIVE_UPDATE_ID], true)
}
