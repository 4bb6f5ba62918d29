/*
 * Shows who is in a group and lets the user search, mute or leave it and, as an admin, change it.
 * The screen loads the group by the route's id and hands it to a list: the header holds the
 * picture, the name and the actions, the rows are the members, and the footer is the way out.
 * Whether the user is an admin is worked out from the member list and passed down, and it decides
 * which controls are drawn. Changes go through hooks bound to the group, and dialogs and prompts
 * open by controls held in the component that renders them.
 */
import {Plural, useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {Camera_Stroke2_Corner0_Rounded as Camera} from '@/components/icons/Camera'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Search} from '@/components/icons/MagnifyingGlass'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Unmute} from '@/components/icons/SpeakerVolumeFull'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {List} from '@/components/List/List'
import {Loader} from '@/components/Loader/Loader'
import * as Menu from '@/components/Menu'
import * as Prompt from '@/components/Prompt'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import type {ChatMember, MirvakConversation} from '@/lib/messages/api/types'
import {membersInOrder} from '@/lib/messages/members-in-order'
import {useGroupPicture} from '@/state/messages/groups/picture'
import {useGroupChange, useGroupQuery} from '@/state/messages/queries/group'
import {openSearch} from '@/state/messages/search'
import {useChatOperations} from '@/state/messages/useChatOperations'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {GroupAvatarSmall} from '../head/GroupChatHead'
import {LeaveConvoPrompt} from '../requests/LeaveConvoPrompt'
import {LeaveIcon} from '../requests/LeaveIcon'
import {ActionRow, SectionCard, Separator} from '../settings/cards'
import {ActionButton} from './ActionButton'
import {AddMembersDialog} from './AddMembersDialog'
import {EditGroupDialog} from './EditGroupDialog'
import {GroupError} from './GroupError'
import {MemberRow} from './MemberRow'
import {useMemberMenu} from './useMemberMenu'

/** Who is in a group, and all that its members can do with it. */
export function GroupDetailsScreen({route}: ScreenProps<'GroupDetails'>) {
  const {t} = useLingui()
  const theme = useTheme()
  const {group, error, retry} = useGroupQuery(route.params.conversation)
  // In light mode the screen is tinted so that the white action buttons stand out from it; in dark
  // mode it is the plain background and the buttons carry the tint.
  const ground = theme.scheme === 'dark' ? theme.atoms.bg : theme.atoms.bg_contrast_50
  return (
    <Layout.Screen testID="groupDetailsScreen" style={ground}>
      <Layout.ViewHeader title={t`Group details`} />
      {group ? (
        <Details group={group} />
      ) : error ? (
        <GroupError error={error} onRetry={retry} />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={6} leading="face" subtitle />
        </View>
      )}
    </Layout.Screen>
  )
}

function Details({group}: {group: MirvakConversation}) {
  const {t} = useLingui()
  const {scheme} = useTheme()
  const {rtl: isRTL} = useReading()
  const bottom = useBottomBarOffset(24)
  const userDid = useSession().currentAccount?.did ?? ''
  const leaving = Prompt.usePromptControl()
  const isDark = scheme === 'dark'
  // Read from the user's own entry among the members, so it follows the group: when a refetch
  // brings another role, the buttons and menus change with it.
  const isAdmin = group.members.some(({did, role}) => did === userDid && role === 'admin')
  // The rows go by this order and this length; isFirst and isLast would round the wrong corners if
  // they were worked out from another list than the one given as data.
  const members = membersInOrder(group.members, userDid)
  // One menu serves all rows: openMenu takes the member it is for, busyDid marks the row that
  // shows a loader, and menu is the element that has to be rendered once, beside the list.
  const {openMenu, busyDid, menu} = useMemberMenu(group)
  // With three members, index 0 gets the round top and no line, index 1 a line and square corners,
  // index 2 a line and the round bottom. An admin gets the menu on the rows of others; on the own
  // row, and for members who are no admins, onMenu is undefined and no button shows.
  const renderItem = ({item, index}: {item: ChatMember; index: number}) => (
    <Slice isFirst={index === 0} isLast={index === members.length - 1} isDark={isDark}>
      {index > 0 && <Separator isDark={isDark} isRTL={isRTL} />}
      <MemberRow
        member={item}
        isMe={item.did === userDid}
        isBusy={item.did === busyDid}
        onMenu={isAdmin && item.did !== userDid ? () => openMenu(item) : undefined}
      />
    </Slice>
  )
  // The rows depend on busyDid, which is not part of data, so extraData names it; without that the
  // list may keep its old rows and show no loader. The menu and the prompt stand outside the list,
  // so scrolling cannot unmount them.
  return (
    <>
      <List
        data={members}
        keyExtractor={({did}) => did}
        renderItem={renderItem}
        extraData={busyDid}
        contentContainerStyle={{paddingBottom: bottom}}
        ListHeaderComponent={<Top group={group} isAdmin={isAdmin} />}
        ListFooterComponent={
          <SectionCard isDark={isDark} style={a.mt_xl}>
            <ActionRow
              destructive
              icon={LeaveIcon}
              label={t`Leave the group`}
              isDark={isDark}
              isRTL={isRTL}
              onPress={leaving.open}
            />
          </SectionCard>
        }
      />
      {menu}
      <LeaveConvoPrompt control={leaving} own={group} currentScreen="details" />
    </>
  )
}

interface SliceProps {
  isFirst: boolean
  isLast: boolean
  isDark: boolean
  children: ReactNode
}

/** One row of a card that is as long as the group is large. */
function Slice({isFirst, isLast, isDark, children}: SliceProps) {
  // Square corners where a row meets its neighbour make the separate cards look like one. In a
  // group with a single member both flags are true, joined is empty and the card keeps all its
  // corners.
  const joined = {
    ...(!isFirst && {borderTopLeftRadius: 0, borderTopRightRadius: 0}),
    ...(!isLast && {borderBottomLeftRadius: 0, borderBottomRightRadius: 0}),
  }
  return (
    <SectionCard isDark={isDark} style={joined}>
      {children}
    </SectionCard>
  )
}

interface TopProps {
  group: MirvakConversation
  isAdmin: boolean
}

function Top({group, isAdmin}: TopProps) {
  const {t} = useLingui()
  const {atoms, scheme, palette} = useTheme()
  const reading = useReading()
  const navigation = useNavigationDeduped()
  // Both controls are made for everyone, since hooks may not be conditional; whoever is no admin
  // does not get the buttons that open them.
  const editing = Prompt.usePromptControl()
  const adding = Prompt.usePromptControl()
  const {rename} = useGroupChange(group.id)
  // The mute button names what a press will do and not the present state: a muted group offers
  // Unmute, and the press passes the opposite of isMuted.
  const {isMuted, mute} = useChatOperations({own: group})
  const {id, name, description, members} = group
  const color = scheme === 'dark' ? palette.contrast_50 : palette.white
  return (
    <View style={[a.align_center, a.px_lg, a.pt_sm, a.pb_2xl]}>
      <Picture group={group} isAdmin={isAdmin} />
      <View style={[reading.row, a.align_center, a.gap_xs, a.pt_lg, a.max_w_full]}>
        <Text
          emoji
          accessibilityRole="header"
          // A long one is there to be read, too.
          style={[
            (name?.length ?? 0) > 40 ? a.text_xl : a.text_3xl,
            a.font_bold,
            a.text_center,
            a.leading_tight,
            a.flex_shrink,
          ]}
        >
          {name || t`Group`}
        </Text>
        {isAdmin && (
          <Button
            testID="editGroup"
            label={t`Change name and description`}
            size="small"
            shape="round"
            variant="ghost"
            color="secondary"
            style={a.bg_transparent}
            onPress={editing.open}
          >
            <ButtonIcon icon={Pencil} size="md" />
          </Button>
        )}
      </View>
      <Text style={[a.text_sm, a.pt_2xs, atoms.text_contrast_medium]}>
        <Plural value={members.length} one="# member" other="# members" />
      </Text>
      {!!description && (
        <Text
          emoji
          style={[
            a.text_md,
            a.leading_snug,
            a.text_center,
            a.pt_md,
            atoms.text_contrast_high,
            {maxWidth: 340},
          ]}
        >
          {description}
        </Text>
      )}
      <View style={[reading.row, a.gap_md, a.pt_xl]}>
        {isAdmin && (
          <ActionButton icon={PersonPlus} label={t`Add`} color={color} onPress={adding.open} />
        )}
        <ActionButton
          icon={Search}
          label={t`Search`}
          color={color}
          onPress={() => {
            // Asks for the search first, under the same id that the conversation is then opened
            // with, so the request is already made when that screen comes up.
            openSearch(id)
            navigation.popTo('GroupConversation', {conversation: id})
          }}
        />
        <ActionButton
          icon={isMuted ? Unmute : Mute}
          label={isMuted ? t`Unmute` : t`Mute`}
          color={color}
          onPress={() => mute(!isMuted)}
        />
      </View>
      <EditGroupDialog control={editing} group={group} onSave={rename} />
      <AddMembersDialog control={adding} group={group} />
    </View>
  )
}

/** The group's face, which its admins change by a press on it. */
function Picture({group: {id, avatarUrl}, isAdmin}: TopProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const menu = Menu.useMenuControl()
  // Removing and choosing are separate operations. While either runs, the picture takes no press
  // and a loader stands where the camera was, so a press cannot start a second change over the
  // first.
  const {removePicture, isPending: isRemoving} = useGroupChange(id)
  const {mutate: choose, isPending: isChoosing} = useGroupPicture(id)
  const face = <GroupAvatarSmall avatar={avatarUrl} size={96} />
  // Comes after the hooks because isAdmin can change while the picture is mounted, and React needs
  // the same hooks in each render.
  if (!isAdmin) return face
  // Handles its own failure with a toast, which is why the menu item can drop the promise.
  const remove = () =>
    removePicture().catch(error => Toast.showError(error, t`The picture could not be removed.`))
  // With a picture set, a press opens the menu to choose or remove; without one there is nothing
  // to remove, so it goes straight to choosing.
  return (
    <Menu.Root control={menu}>
      <Pressable
        testID="groupPicture"
        role="button"
        accessibilityLabel={t`Change the picture`}
        disabled={isChoosing || isRemoving}
        onPress={() => (avatarUrl ? menu.open() : choose())}
        style={({pressed}) => ({opacity: pressed ? 0.7 : 1})}
      >
        {face}
        <View
          style={[
            a.absolute,
            a.align_center,
            a.justify_center,
            atoms.bg,
            {right: -2, bottom: -2, width: 34, height: 34, borderRadius: 17},
          ]}
        >
          {isChoosing || isRemoving ? (
            <Loader size="sm" />
          ) : (
            <Camera width={18} fill={palette.primary_500} />
          )}
        </View>
      </Pressable>
      <Menu.Outer>
        <Menu.Group>
          <Menu.Item label={t`Choose a picture`} onPress={() => choose()}>
            <Menu.ItemText>{t`Choose a picture`}</Menu.ItemText>
            <Menu.ItemIcon icon={Camera} />
          </Menu.Item>
          <Menu.Item label={t`Remove the picture`} onPress={() => void remove()}>
            <Menu.ItemText>{t`Remove the picture`}</Menu.ItemText>
            <Menu.ItemIcon icon={Trash} />
          </Menu.Item>
        </Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}
