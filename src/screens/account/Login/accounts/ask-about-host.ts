import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {displayHandle} from '@/lib/strings/handles'
import type {OtherHost} from '@/state/session/agent/create'
import {showNotice} from '@/state/shell/notices'

/** Whoever answers for a saved account gets its password from then on: only its owner can tell if that is right. */
export async function askAboutHost({handle, saved, answering}: OtherHost): Promise<boolean> {
  const name = displayHandle(handle)
  const answer = await showNotice({
    title: i18n._(msg`Has ${name} moved?`),
    body: i18n._(
      msg`On this phone the account belongs to ${saved}. Now ${answering} says that it has it. Continue only if you moved it there yourself.`,
    ),
    actions: [
      {key: 'move', label: i18n._(msg`Yes, use ${answering}`)},
      {key: 'keep', label: i18n._(msg`No, keep ${saved}`), tone: 'strong'},
    ],
  })
  return answer === 'move'
}
