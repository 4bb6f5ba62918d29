import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {AtRest} from '@/components/layer/Layer'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {isBlockedOrBlocking} from '@/lib/records/relation'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {plainText} from '@/lib/strings/plain'
import type {CreatorSubscription} from '@/lib/subscriptions/api/subscriptions'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useMySubscriptionsQuery} from '@/state/subscriptions/queries/creators'
import {useCancelSubscribing} from '@/state/subscriptions/useSubscribing'
import {SubscriptionsPane} from './SubscriptionsPane'

/** All that somebody pays for regularly: people first, then what shops send. */
export function YourSubscriptions({searchQuery = ''}: {searchQuery?: string}) {
  const {data: people = []} = useMySubscriptionsQuery()
  const {data} = useProfilesQuery({handles: people.flatMap(({creatorDid}) => creatorDid ?? [])})
  const words = plainText(searchQuery)
  const found = people
    .map(one => ({...one, profile: data?.profiles.find(({did}) => did === one.creatorDid)}))
    .filter(({profile}) => !words || plainText(nameOf(profile) ?? '').includes(words))
  return (
    <AtRest of={found.map(({id}) => id)} style={a.gap_md}>
      {found.length > 0 && (
        <Surface>
          {found.map(one => (
            <Person key={one.id} {...one} isGone={data !== undefined} />
          ))}
        </Surface>
      )}
      <SubscriptionsPane searchQuery={searchQuery} hasOthers={found.length > 0} />
    </AtRest>
  )
}

const nameOf = (profile: AnyProfileView | undefined) =>
  profile && createSanitizedDisplayName(profile)

interface PersonProps extends CreatorSubscription {
  profile: AnyProfileView | undefined
  /** Without a profile, there is none any more. */
  isGone: boolean
}

function Person({id, creatorDid, profile, isGone}: PersonProps) {
  const {t} = useLingui()
  const {row, paddingEnd} = useReading()
  const navigation = useNavigationDeduped()
  const name = nameOf(profile)
  const {isBusy, cancel} = useCancelSubscribing(creatorDid ?? '', name)
  const isBlocked = !!profile && isBlockedOrBlocking(profile)
  const canOpen = !!creatorDid && !(profile ? isBlocked : isGone)
  return (
    <View style={[row, a.align_center, a.gap_md, paddingEnd(12)]}>
      <View style={a.flex_1}>
        <Row
          testID={`supported-${id}`}
          leading={<UserAvatar size={44} avatar={profile?.avatar} name={name} />}
          title={name ?? t`You support somebody`}
          subtitle={
            canOpen
              ? t`The star on their profile leads to your subscription.`
              : isBlocked
                ? t`You can’t see each other’s posts any more, and still pay.`
                : undefined
          }
          subtitleLines="all"
          accessibilityHint={t`Opens the profile`}
          onPress={canOpen ? () => navigation.push('Profile', {name: creatorDid}) : undefined}
        />
      </View>
      <Button
        testID={`cancelSupport-${id}`}
        label={name ? t`Cancel your subscription to ${name}` : t`Cancel the subscription`}
        color="negative_subtle"
        size="small"
        disabled={isBusy}
        onPress={() => cancel(id)}
      >
        <ButtonText>{t`Cancel`}</ButtonText>
      </Button>
    </View>
  )
}
