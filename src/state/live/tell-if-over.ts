import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {activeLive} from '@/state/live/active'
import * as Toast from '@/state/shell/toasts'

/** Whoever wanted to go on with a live that has ended in the meantime sees no room of it. */
export function tellIfOver(wasThere: unknown) {
  if (wasThere === false && activeLive.get().phase === 'idle')
    Toast.show(i18n._(msg`The live is over`), {type: 'info'})
}
