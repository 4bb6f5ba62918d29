import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import * as Toast from '@/components/Toast'

/** For what was posted without a network. */
export const tellKept = () =>
  Toast.show(i18n._(msg`It will be sent once you are online and Mirvak is open`), {duration: 4000})
