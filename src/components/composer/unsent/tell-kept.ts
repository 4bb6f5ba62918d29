import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import * as Toast from '@/components/Toast'

/** For what was posted without a network. */
export const tellKept = () =>
  Toast.show(i18n._(msg`It will be sent as soon as you are online`), {duration: 4000})
