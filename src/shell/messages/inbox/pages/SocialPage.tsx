import {useLingui} from '@lingui/react/macro'
import {CommonActions} from '@react-navigation/native'
import {parseAtUri} from '@/atproto/ids/at-uri'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {authorsOf} from '@/components/notifications/authors'
import {getMirvakNotificationDisplay} from '@/components/notifications/own/display'
import {iconOf} from '@/components/notifications/own/MirvakNotificationItem'
import {openNews} from '@/components/notifications/own/open'
import {useSentence} from '@/components/notifications/sentences'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {NotificationItem} from '@/lib/notifications/group'
import {matches} from '@/lib/strings/find'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import {closeSpineInbox, INBOX} from '@/state/messages/inbox-island/inbox'
import {
  type InboxNews,
  type InboxNewsList,
  textOf,
  threadOf,
} from '@/state/messages/inbox-island/news'
import {useModerationOpts} from '@/state/moderation/options'
import {useMarkMirvakNotificationReadMutation} from '@/state/notifications/queries/own'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {navigationRef} from '@/state/shell/navigation/ref'
import type {PageProps} from './InboxPage'
import {Figure, Line, NewDot} from './Line'
import {AVATAR, ListState, MarkCircle, Page, REST_LINES} from './Page'

/** What people did that concerns the user. */
export function SocialPage({news, query}: Omit<PageProps, 'data'> & {news: InboxNewsList}) {
  const {t} = useLingui()
  const opts = useModerationOpts()
  const rows = news.rows.filter(row => matches(query, ...namesIn(row)))
  const lines = [
    ...(opts
      ? rows.map(row =>
          row.item ? (
            <SocialLine key={row.key} item={row.item} isUnread={row.isUnread} opts={opts} />
          ) : (
            <OwnLine key={row.key} row={row} />
          ),
        )
      : []),
    <Line
      key="all"
      testID="inboxAllNews"
      face={<MarkCircle icon={Bell} />}
      title={t`All notifications`}
      hint={t`Opens the notifications`}
      onPress={() => openFromIsland(INBOX, 'Notifications')}
    />,
    <Line
      key="settings"
      testID="inboxNewsSettings"
      face={<MarkCircle icon={Gear} />}
      title={t`Notification settings`}
      hint={t`Opens the settings`}
      onPress={() => openFromIsland(INBOX, 'NotificationSettings')}
    />,
  ]
  return (
    <Page
      index={1}
      rows={rows}
      rest={
        <>
          <ListState
            {...news}
            count={rows.length}
            failed={t`Some of it could not be loaded.`}
            empty={
              query
                ? t`Nothing from anybody with this name.`
                : t`Likes, replies and new followers appear here.`
            }
          />
          {lines.slice(0, REST_LINES)}
        </>
      }
      more={lines.slice(REST_LINES)}
    />
  )
}

function namesIn({item, ...row}: InboxNews): (string | undefined)[] {
  if (!item) {
    const {actor} = row as Extract<InboxNews, {item?: undefined}>
    return [actor?.displayName, actor?.handle]
  }
  return [item.notification, ...(item.additional ?? [])].flatMap(({author}) => [
    author.displayName,
    author.handle,
  ])
}

interface SocialProps {
  item: NotificationItem
  isUnread: boolean
  opts: ModerationOpts
}

function SocialLine({item, isUnread, opts}: SocialProps) {
  const {t} = useLingui()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const authors = authorsOf(item, opts)
  const {before, who, after} = useSentence(item, authors)
  const {profile, moderation} = authors[0]!
  return (
    <Line
      face={
        <UserAvatar
          size={AVATAR}
          avatar={profile.avatar}
          name={profile.displayName || profile.handle}
          moderation={moderation.ui('avatar')}
        />
      }
      title={
        <>
          {before}
          <Text emoji style={a.font_bold}>
            {who}
          </Text>
          {after}
        </>
      }
      lines={2}
      second={textOf(item.subject?.record)}
      isNew={isUnread}
      end={
        <>
          <Figure>{timeAgo(item.notification.indexedAt, now, {format: 'short'})}</Figure>
          {isUnread && <NewDot />}
        </>
      }
      hint={t`Opens what it is about`}
      onPress={() => openSubject(item)}
    />
  )
}

/** A post with its answers, a feed, a starter pack; else whoever did it. */
function openSubject({type, notification, subjectUri}: NotificationItem) {
  const {author, uri, reasonSubject} = notification
  const isOwnWord = type === 'reply' || type === 'mention' || type === 'quote'
  const about = isOwnWord ? uri : type === 'starterpack-joined' ? reasonSubject : subjectUri
  const found = parseAtUri(about)
  const kept = found?.rkey ? {name: found.host, rkey: found.rkey} : undefined
  const thread = found?.collection === 'app.zudi.feed.post' && threadOf(about)
  if (thread) openFromIsland(INBOX, thread.screen, thread.params)
  else if (kept && type === 'feedgen-like') openFromIsland(INBOX, 'ProfileFeed', kept)
  else if (kept && type === 'starterpack-joined') openFromIsland(INBOX, 'StarterPack', kept)
  else openFromIsland(INBOX, 'Profile', {name: author.did})
}

/** News open as on their own page: screens from the island, and tabs in its place. */
const navigation = {
  navigate(name: string, params?: object) {
    if (!name.endsWith('Tab')) return openFromIsland(INBOX, name as never, params as never)
    closeSpineInbox()
    navigationRef.dispatch(CommonActions.navigate(name, params))
  },
}

function OwnLine({row}: {row: Extract<InboxNews, {item?: undefined}>}) {
  const {t, i18n} = useLingui()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const {mutate: markRead} = useMarkMirvakNotificationReadMutation()
  const {own, actor, isUnread} = row
  const {title, body, amount} = getMirvakNotificationDisplay(own, t, i18n)
  const name = actor?.displayName || actor?.handle
  return (
    <Line
      testID={`inboxNews-${own.id}`}
      face={
        actor ? (
          <UserAvatar size={AVATAR} avatar={actor.avatar} name={name} />
        ) : (
          <MarkCircle icon={iconOf(own.type)} />
        )
      }
      title={
        <Text emoji style={a.font_bold}>
          {title}
        </Text>
      }
      lines={2}
      second={body || amount}
      isNew={isUnread}
      end={
        <>
          {own.createdAt && <Figure>{timeAgo(own.createdAt, now, {format: 'short'})}</Figure>}
          {isUnread && <NewDot />}
        </>
      }
      hint={t`Opens what it is about`}
      onPress={() => {
        if (isUnread) markRead(own.id)
        openNews(navigation as never, own)
      }}
    />
  )
}
