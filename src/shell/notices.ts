import {useEffect} from 'react'
import {answerNotice, currentNotice, registerHost} from '@/state/shell/notices'
import {onDemand} from './on-demand'

/** Runs before any screen can ask: questions wait for the sheet that draws them. */
export const useAwaitedNotices = () => useEffect(registerHost, [])

export const Notices = onDemand(
  () => {
    const {notice} = currentNotice.useValue()
    // A link leaves questions open, as it does when they are drawn.
    return notice !== null && (why => why === 'back' && answerNotice(notice.id, null))
  },
  () => import('@/components/NoticeSheet'),
  'NoticeSheetHost',
)
