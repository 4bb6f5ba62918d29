import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createOnce} from '@/base/once'
import {endOwnLive, isHosting} from '@/state/live/active'
import {showNotice} from '@/state/shell/notices'

/** Nobody is in two lives at a time. Who has one of their own on air is asked before it ends. */
export const mayLeaveOwn = createOnce(async (body: string, yes: string) => {
  if (!isHosting()) return true
  const answer = await showNotice({
    title: i18n._(msg`You are live yourself`),
    body,
    actions: [
      {key: 'end', label: yes, tone: 'strong'},
      {key: 'stay', label: i18n._(msg`Stay live`)},
    ],
  })
  if (answer !== 'end') return false
  await endOwnLive()
  return true
})
