/*
 * Offers one button for each other account that a push about this thing may have been for, and
 * hands the chosen account's did to followPushAs. The profiles only supply names, so the buttons
 * appear without waiting for them.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {atoms as a} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {followPushAs, useOthersOfPush} from '@/state/notifications/push/led'
import {useProfilesQuery} from '@/state/people/queries/profile/query'
import type {SessionAccount} from '@/state/session'

/** Below "this does not exist": the push that led here can be for another account on this phone. */
export function OpenAsOther({about}: {about: string}) {
  const others = useOthersOfPush(about)
  // Accounts is a component of its own so that its profile query runs only when there is somebody
  // to ask about.
  return others.length > 0 && <Accounts others={others} />
}

function Accounts({others}: {others: SessionAccount[]}) {
  const {t} = useLingui()
  const {data} = useProfilesQuery({handles: others.map(({did}) => did)})
  return (
    <View style={[a.gap_sm, a.mt_md]}>
      {others.map(account => {
        const profile = data?.profiles.find(({did}) => did === account.did)
        // Until the profiles arrive, or where one is missing from the answer, the name is made
        // from the session account.
        const name = createSanitizedDisplayName(profile ?? account)
        return (
          <Button
            key={account.did}
            testID={`openAs-${account.handle}`}
            label={t`Open as ${name}`}
            color="primary"
            size="small"
            onPress={() => followPushAs(account.did)}
          >
            <ButtonText>{t`Open as ${name}`}</ButtonText>
          </Button>
        )
      })}
    </View>
  )
}
