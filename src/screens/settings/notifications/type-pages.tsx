/*
 * Turns the notification kinds into screens, each passing one kind's name and translated texts to
 * the shared page. Most go through KindPage; the screen for everything else calls the shared page
 * itself because it needs two further settings.
 */
import {useLingui} from '@lingui/react/macro'
import {
  FOLLOW,
  type Kind,
  LIKE,
  LIKE_VIA_REPOST,
  MENTION,
  OTHER,
  QUOTE,
  REPLY,
  REPOST,
  REPOST_VIA_REPOST,
} from './kinds'
import {NotificationTypePage} from './NotificationTypePage'

/**
 * Here `t` is called as a function on a descriptor, at render, so the texts follow the active
 * language.
 */
function KindPage({kind: {name, testID, title, about}}: {kind: Kind}) {
  const {t} = useLingui()
  return <NotificationTypePage name={name} testID={testID} title={t(title)} about={t(about)} />
}

export const ReplyNotificationSettingsScreen = () => <KindPage kind={REPLY} />
export const MentionNotificationSettingsScreen = () => <KindPage kind={MENTION} />
export const QuoteNotificationSettingsScreen = () => <KindPage kind={QUOTE} />
export const LikeNotificationSettingsScreen = () => <KindPage kind={LIKE} />
export const RepostNotificationSettingsScreen = () => <KindPage kind={REPOST} />
export const NewFollowerNotificationSettingsScreen = () => <KindPage kind={FOLLOW} />
export const LikesOnRepostsNotificationSettingsScreen = () => <KindPage kind={LIKE_VIA_REPOST} />
export const RepostsOnRepostsNotificationSettingsScreen = () => (
  <KindPage kind={REPOST_VIA_REPOST} />
)

/**
 * Saves every change under three names, and drops the in-app toggle. Where pushes are not offered
 * either, the group of toggles disappears altogether.
 */
export function MiscellaneousNotificationSettingsScreen() {
  const {t} = useLingui()
  const {name, testID, title, about} = OTHER
  return (
    <NotificationTypePage
      name={name}
      syncOthers={['verified', 'unverified']}
      allowDisableInApp={false}
      testID={testID}
      title={t(title)}
      about={t(about)}
    />
  )
}
