import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {memo} from 'react'
import {useOnce} from '@/base/useOnce'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {Briefcase_Stroke2_Corner2_Rounded as Briefcase} from '@/components/icons/Briefcase'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Clock_Stroke2_Corner0_Rounded as Clock} from '@/components/icons/Clock'
import {DollarSign_Stroke2_Corner0_Rounded as Dollar} from '@/components/icons/DollarSign'
import {Live_Stroke2_Corner0_Rounded as Live} from '@/components/icons/Live'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Trophy_Stroke2_Corner0_Rounded as Trophy} from '@/components/icons/Trophy'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {MirvakNotification} from '@/lib/notifications/api/notifications'
import {isOf, textIn, timeAgo} from '@/lib/notifications/own-texts'
import {useTickEveryMinute} from '@/state/device/tick'
import {useMarkMirvakNotificationReadMutation} from '@/state/notifications/queries/own'
import {NewsFrame} from '../NewsFrame'
import {getMirvakNotificationDisplay} from './display'
import {JobActions} from './JobActions'
import {isChat, isLive, openNews} from './open'

export function iconOf(type: string): IconComponent {
  if (isOf(type, 'job')) return Briefcase
  if (isOf(type, 'order', 'return', 'dispute')) return Bag
  if (isOf(type, 'booking', 'appointment', 'quote')) return Calendar
  if (isOf(type, 'staff') || type === 'schedule_reminder') return Clock
  if (isOf(type, 'payout', 'payment')) return Dollar
  if (isOf(type, 'battle')) return Trophy
  if (isLive(type)) return Live
  if (isChat(type) || isOf(type, 'story')) return Message
  return Bell
}

interface Props {
  notification: MirvakNotification
  /** Lets it stand out for as long as it is unread. */
  highlightUnread?: boolean
}

/** A row of the own backend's news. The list redraws often, and the row seldom has something new to say. */
export const MirvakNotificationItem = memo(function MirvakNotificationItem({
  notification,
  highlightUnread = false,
}: Props) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigation()
  const now = useTickEveryMinute()
  const {mutate: markRead} = useMarkMirvakNotificationReadMutation()
  const {isBusy, once} = useOnce()
  const {id, type, payload, createdAt, readAt} = notification
  const {title, body, amount} = getMirvakNotificationDisplay(notification, t, i18n)
  const time = timeAgo(createdAt, t, now)
  const jobId = textIn(payload, 'job_id')

  const seen = () => {
    if (!readAt) markRead(id)
  }
  const open = () => {
    if (isBusy) return
    seen()
    openNews(navigation, notification)
  }
  return (
    <NewsFrame
      testID={`news-${id}`}
      icon={iconOf(type)}
      time={time}
      isUnread={highlightUnread && !readAt}
      accessibilityLabel={listed([title, body, amount, time])}
      onPress={open}
      head={
        <Text emoji style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {title}
        </Text>
      }
    >
      {!!body && (
        <Text
          emoji
          numberOfLines={2}
          style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}
        >
          {body}
        </Text>
      )}
      {!!amount && <Text style={[a.text_sm, a.font_semi_bold, a.tabular]}>{amount}</Text>}
      {!!jobId && <JobActions jobId={jobId} isBusy={isBusy} once={once} onDone={seen} />}
    </NewsFrame>
  )
})
