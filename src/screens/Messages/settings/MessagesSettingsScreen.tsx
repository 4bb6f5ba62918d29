/*
 * Lets the signed-in reader choose who may write to them, and adds further privacy settings for
 * accounts that useIsMirvakUser accepts. The first choice is read from the reader's profile but
 * written through the actor declaration mutation, so reading and saving take different paths. The
 * privacy part loads and fails by itself, and neither part holds up the other.
 */
import {useLingui} from '@lingui/react/macro'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {PersonX_Stroke2_Corner0_Rounded_Large as Nobody} from '@/components/icons/PersonX'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Loading} from '@/components/studio-kit/Loading'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {type AllowIncoming, useUpdateActorDeclaration} from '@/state/queries/messages/declaration'
import {useIsMirvakUser} from '@/state/queries/own-users/own-users'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {Choice} from './Choice'
import {MirvakPrivacySettings} from './MirvakPrivacySettings'

type Props = ScreenProps<'MessagesSettings'>

/** Who may write, and what others learn of the reader. */
export const MessagesSettingsScreen = (props: Props) => <MessagesSettingsScreenInner {...props} />

export function MessagesSettingsScreenInner(_: Props) {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  const did = useSession().currentAccount?.did
  const isOwnUser = useIsMirvakUser(did)
  return (
    <Layout.Screen testID="messagesSettingsScreen">
      <Layout.ViewHeader title={t`Message settings`} noBottomBorder />
      <Layout.Content contentContainerStyle={[a.px_lg, a.gap_xl, {paddingBottom: bottom}]}>
        <WhoMayWrite did={did} />
        {isOwnUser && <MirvakPrivacySettings />}
      </Layout.Content>
    </Layout.Screen>
  )
}

function WhoMayWrite({did}: {did: string | undefined}) {
  const {t} = useLingui()
  const {data: profile, isError, refetch} = useProfileQuery({did})
  const {mutate} = useUpdateActorDeclaration({
    onError: error => Toast.showError(error, t`This setting could not be saved.`),
  })
  // Data is looked at before the error: a profile already at hand stays on screen when a later
  // fetch fails, and the error with its retry shows only when there is none.
  if (!profile) {
    return isError ? <LoadError onRetry={() => void refetch()} /> : <Loading rows={3} />
  }
  // A profile without a chat declaration counts as 'all', so Everyone is the value before anything
  // was chosen. The cast rests on the stored values being the same three as in the options;
  // another value would match none of them.
  return (
    <Choice<AllowIncoming>
      title={t`Who can write to me`}
      footnote={t`Chats that you have already go on, whatever you choose.`}
      value={(profile.associated?.chat?.allowIncoming as AllowIncoming | undefined) ?? 'all'}
      onChange={value => mutate(value)}
      options={[
        {value: 'all', label: t`Everyone`, icon: Globe},
        {value: 'following', label: t`People I follow`, icon: Group},
        {value: 'none', label: t`Nobody`, icon: Nobody},
      ]}
    />
  )
}
