import {useLingui} from '@lingui/react/macro'
import type {ListView} from '@/atproto/lexicon/graph'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {CircleBanSign_Stroke2_Corner0_Rounded as Ban} from '@/components/icons/CircleBanSign'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {Loader} from '@/components/Loader/Loader'
import * as Menu from '@/components/Menu'
import * as Prompt from '@/components/Prompt'
import {useSubscription} from '@/state/lists/useSubscription'
import {useRequireAuth} from '@/state/session'

/** Mutes or blocks everybody on a moderation list, and ends what is in force. */
export function SubscribeMenu({list}: {list: ListView}) {
  const {t} = useLingui()
  const requireAuth = useRequireAuth()
  const question = Prompt.usePromptControl()
  const {isBusy, isMuted, isBlocked, ...to} = useSubscription(list)
  if (isMuted || isBlocked) {
    const label = isBlocked ? t`Unblock` : t`Unmute`
    return (
      <Button
        testID={isBlocked ? 'unblockBtn' : 'unmuteBtn'}
        label={label}
        size="small"
        color="secondary"
        disabled={isBusy}
        onPress={isBlocked ? to.unblock : to.unmute}
      >
        {isBusy && <ButtonIcon icon={Loader} position="left" />}
        <ButtonText>{label}</ButtonText>
      </Button>
    )
  }
  return (
    <>
      <Menu.Root>
        <Menu.Trigger label={t`Subscribe to this list`}>
          {({props}) => <SubscribeButton {...props} isBusy={isBusy} />}
        </Menu.Trigger>
        <Menu.Outer showCancel>
          <Menu.Group>
            <Menu.Item label={t`Mute accounts`} onPress={() => requireAuth(to.mute)}>
              <Menu.ItemText>{t`Mute accounts`}</Menu.ItemText>
              <Menu.ItemIcon icon={Mute} />
            </Menu.Item>
            <Menu.Item label={t`Block accounts`} onPress={() => requireAuth(question.open)}>
              <Menu.ItemText>{t`Block accounts`}</Menu.ItemText>
              <Menu.ItemIcon icon={Ban} />
            </Menu.Item>
          </Menu.Group>
        </Menu.Outer>
      </Menu.Root>
      <Prompt.Basic
        control={question}
        title={t`Block everybody on this list?`}
        description={t`They can’t reply to you, mention you or write to you, and you don’t see each other’s posts. Others can see whom you block.`}
        confirmButtonCta={t`Block`}
        confirmButtonColor="negative"
        onConfirm={to.block}
      />
    </>
  )
}

type Trigger = Parameters<Parameters<typeof Menu.Trigger>[0]['children']>[0]['props']

function SubscribeButton({isBusy, accessibilityLabel, ...trigger}: Trigger & {isBusy: boolean}) {
  const {t} = useLingui()
  return (
    <Button
      {...trigger}
      testID="subscribeBtn"
      label={accessibilityLabel}
      size="small"
      color="primary_subtle"
      disabled={isBusy}
    >
      {isBusy && <ButtonIcon icon={Loader} position="left" />}
      <ButtonText>{t`Subscribe`}</ButtonText>
    </Button>
  )
}
