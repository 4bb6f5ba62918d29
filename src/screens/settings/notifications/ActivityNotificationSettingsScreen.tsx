import {useLingui} from '@lingui/react/macro'
import {useEffect, useState} from 'react'
import {View} from 'react-native'
import type {ProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useDialogControl} from '@/components/Dialog'
import {BellPlus_Stroke2_Corner0_Rounded as BellPlus} from '@/components/icons/BellPlus'
import {PagedList} from '@/components/List/PagedList'
import {SubscribeProfileDialog} from '@/components/people/activity-subscription/SubscribeProfileDialog'
import {PeopleLoading} from '@/components/people/PeopleLoading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {MirvakSettingsScreen, useSettingsHeadHeight} from '@/components/settings/settings-kit'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {useActivitySubscriptionsQuery} from '@/state/notifications/queries/settings'
import {ACTIVITY} from './kinds'
import {KindSettings} from './NotificationTypePage'

/** Whether the posts of chosen people are told, and who they are. */
export function ActivityNotificationSettingsScreen() {
  const {t} = useLingui()
  const query = useActivitySubscriptionsQuery()
  const moderationOpts = useModerationOpts()
  const control = useDialogControl()
  const [chosen, setChosen] = useState<ProfileView>()
  const all = query.data?.pages.flatMap(({subscriptions}) => subscriptions) ?? []
  const accounts = [...new Map(all.map(account => [account.did, account])).values()]
  // The dialog of somebody else is there once it has been drawn.
  useEffect(() => {
    if (chosen) control.open()
  }, [chosen])
  return (
    <MirvakSettingsScreen
      title={t(ACTIVITY.title)}
      testID={ACTIVITY.testID}
      scroll={false}
      outside={
        chosen &&
        moderationOpts && (
          <SubscribeProfileDialog
            key={chosen.did}
            control={control}
            profile={chosen}
            moderationOpts={moderationOpts}
            includeProfile
          />
        )
      }
    >
      <PagedList
        items={accounts}
        keyOf={({did}) => did}
        renderItem={({item}) => (
          <Subscription
            profile={item}
            moderationOpts={moderationOpts}
            onPress={() => setChosen({...item})}
          />
        )}
        loading={<PeopleLoading />}
        emptyMessage={t`You have not tapped anybody’s bell yet.`}
        emptyIcon={BellPlus}
        top={<Top />}
        query={query}
      />
    </MirvakSettingsScreen>
  )
}

function Top() {
  const {t} = useLingui()
  const height = useSettingsHeadHeight()
  return (
    <View style={[a.px_lg, a.gap_xl, {paddingTop: height + 4}]}>
      <KindSettings name={ACTIVITY.name} about={t(ACTIVITY.about)} />
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold, a.px_xs]}>
        {t`Your bells`}
      </Text>
    </View>
  )
}

interface SubscriptionProps {
  profile: ProfileView
  moderationOpts?: ModerationOpts
  onPress: () => void
}

function Subscription({profile: cached, moderationOpts, onPress}: SubscriptionProps) {
  const {t} = useLingui()
  const profile = useProfileShadow(cached)
  const {post, reply} = profile.viewer?.activitySubscription ?? {}
  const moderation = moderationOpts && moderateProfile(profile, moderationOpts).ui('avatar')
  return (
    <View style={a.px_lg}>
      <Row
        testID={`subscription-${profile.handle}`}
        leading={
          <UserAvatar
            avatar={profile.avatar}
            size={40}
            type={profile.associated?.labeler ? 'labeler' : 'user'}
            moderation={moderation}
            name={profile.displayName}
          />
        }
        title={createSanitizedDisplayName(profile)}
        subtitle={post && reply ? t`Posts and replies` : reply ? t`Replies` : t`Posts`}
        accessibilityHint={t`Changes what you hear`}
        chevron
        onPress={onPress}
      />
    </View>
  )
}
