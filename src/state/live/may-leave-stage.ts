import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createOnce} from '@/base/once'
import {showNotice} from '@/state/shell/notices'

/** A page that opens over somebody else's live takes whoever talks along off the stage: they are asked before. */
export const mayLeaveStage = createOnce(async () => {
  const answer = await showNotice({
    title: i18n._(msg`Leave the stage?`),
    body: i18n._(
      msg`On another page nobody hears you. To talk again, come back and raise your hand.`,
    ),
    actions: [
      {key: 'leave', label: i18n._(msg`Leave the stage`), tone: 'strong'},
      {key: 'stay', label: i18n._(msg`Stay`)},
    ],
  })
  return answer === 'leave'
})
