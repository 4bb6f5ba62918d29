import {useLingui} from '@lingui/react/macro'
import {AtRest} from '@/components/layer/Layer'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import type {CreatorSubscription} from '@/lib/subscriptions/api/subscriptions'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useMySubscriptionsQuery} from '@/state/subscriptions/queries/creators'
import {SubscriptionsPane} from './SubscriptionsPane'

/** All that somebody pays for regularly: people first, then what shops send. */
export function YourSubscriptions({searchQuery}: {searchQuery?: string}) {
  const {data: people = []} = useMySubscriptionsQuery()
  return (
    <AtRest of={people.map(({id}) => id)} style={a.gap_md}>
      {people.length > 0 && <Supported people={people} />}
      <SubscriptionsPane searchQuery={searchQuery} />
    </AtRest>
  )
}

function Supported({people}: {people: readonly CreatorSubscription[]}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {data} = useProfilesQuery({handles: people.flatMap(({creatorDid}) => creatorDid ?? [])})
  return (
    <Surface>
      {people.map(({id, creatorDid}) => {
        const profile = data?.profiles.find(({did}) => did === creatorDid)
        const name = profile && createSanitizedDisplayName(profile)
        return (
          <Row
            key={id}
            testID={`supported-${id}`}
            leading={<UserAvatar size={44} avatar={profile?.avatar} name={name} />}
            title={name ?? t`You support somebody`}
            subtitle={t`The star on their profile leads to your subscription.`}
            subtitleLines="all"
            accessibilityHint={creatorDid && t`Opens the profile`}
            chevron={!!creatorDid}
            onPress={creatorDid ? () => navigation.push('Profile', {name: creatorDid}) : undefined}
          />
        )
      })}
    </Surface>
  )
}
