/*
 * Finds the conversation with one account and goes to it. A press runs through requireAuth, then
 * once, then open, and while once is busy the icon is a loader. An error from the lookup ends in a
 * toast.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {Loader} from '@/components/Loader/Loader'
import * as Toast from '@/components/Toast'
import {canBeMessaged} from '@/lib/messages/permission'
import {useGetConvoForMembers} from '@/state/messages/queries/people'
import {useRequireAuth} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'

/** Opens the conversation with an account, for those who may write to it. */
export function MessageProfileButton({profile}: {profile: AnyProfileView}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const isHere = useIsHere(useIsInSight())
  const requireAuth = useRequireAuth()
  const {mutateAsync: findNetworkConvo} = useGetConvoForMembers()
  const {isBusy, once} = useOnce()
  // The hooks stand above, so that they run whether or not the account can be messaged.
  if (!canBeMessaged(profile)) return null
  const open = async () => {
    try {
      const {convo} = await findNetworkConvo([profile.did])
      // Asked after the await, not before: the lookup takes time, and a late answer must not pull
      // somebody to the conversation who has moved on meanwhile.
      if (isHere()) navigation.navigate('MessagesConversation', {conversation: convo.id})
    } catch (error) {
      Toast.showError(error)
    }
  }
  return (
    <Button
      testID="dmBtn"
      label={t`Message`}
      size="small"
      color="secondary"
      shape="round"
      onPress={() => requireAuth(() => once(open))}
    >
      <ButtonIcon icon={isBusy ? Loader : Message} />
    </Button>
  )
}
