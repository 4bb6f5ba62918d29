import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {ModelStatus} from '@/state/assistant/model/state'

/** Where the assistant on this phone stands, in a few words. */
export function engineNote(
  status: ModelStatus,
  translate: (message: MessageDescriptor) => string,
): string {
  switch (status) {
    case 'ready':
    case 'loading':
      return translate(msg`Answers on this phone`)
    case 'downloading':
    case 'verifying':
      return translate(msg`Is being downloaded`)
    case 'off':
      return translate(msg`Turned off on this phone`)
    case 'unsupported':
    case 'web':
      return translate(msg`Answers from our servers`)
    case 'needs-update':
      return translate(msg`Needs a newer version of the app`)
    default:
      return translate(msg`Not on this phone yet`)
  }
}
