import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import * as Menu from '@/components/Menu'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {makeProfileLink} from '@/lib/links/makers'
import type {ChatMember, MirvakConversation} from '@/lib/messages/api/types'
import {useChatName} from '@/state/messages/chat-name'
import {useGroupChange} from '@/state/messages/queries/group'

/** What an admin does with a member. One menu serves all rows: a group has hundreds. */
export function useMemberMenu({id}: MirvakConversation): {
  openMenu: (member: ChatMember) => void
  /** Whom a change is on its way for. */
  busyDid?: string
  menu: ReactNode
} {
  const {t} = useLingui()
  const control = Menu.useMenuControl({loadsLater: true})
  const removing = Prompt.usePromptControl()
  const [member, setMember] = useState<ChatMember>()
  const chatName = useChatName()
  const [busyDid, setBusyDid] = useState<string>()
  const {changeRole, removeMember} = useGroupChange(id)
  const change = async (did: string, act: () => Promise<unknown>) => {
    setBusyDid(did)
    try {
      await act()
    } catch (error) {
      Toast.showError(error, t`The group could not be changed.`)
    }
    setBusyDid(undefined)
  }
  const openMenu = (which: ChatMember) => {
    setMember(which)
    control.open()
  }
  if (!member) return {openMenu, busyDid, menu: null}
  const {did, role} = member
  const isAdmin = role === 'admin'
  const name = chatName(member)
  const roleText = isAdmin ? t`No longer an admin` : t`Make an admin`
  return {
    openMenu,
    busyDid,
    menu: (
      <>
        <Menu.Root control={control}>
          <Menu.Outer>
            <Menu.Group>
              <Menu.Item label={t`Open the profile`} href={makeProfileLink(member)}>
                <Menu.ItemText>{t`Open the profile`}</Menu.ItemText>
                <Menu.ItemIcon icon={Person} />
              </Menu.Item>
              <Menu.Item
                label={roleText}
                onPress={() =>
                  void change(did, () => changeRole(did, isAdmin ? 'member' : 'admin'))
                }
              >
                <Menu.ItemText>{roleText}</Menu.ItemText>
                <Menu.ItemIcon icon={Shield} />
              </Menu.Item>
            </Menu.Group>
            <Menu.Group>
              <Menu.Item label={t`Remove from the group`} onPress={removing.open}>
                <Menu.ItemText>{t`Remove from the group`}</Menu.ItemText>
                <Menu.ItemIcon icon={PersonX} />
              </Menu.Item>
            </Menu.Group>
          </Menu.Outer>
        </Menu.Root>
        <Prompt.Basic
          control={removing}
          title={t`Remove ${name}?`}
          description={t`What is said from now on won’t reach them.`}
          confirmButtonCta={t`Remove`}
          confirmButtonColor="negative"
          onConfirm={() => void change(did, () => removeMember(did))}
        />
      </>
    ),
  }
}
