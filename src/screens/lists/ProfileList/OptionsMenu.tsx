/*
 * Builds the menu behind a list's "More options" button. Whether the signed-in account made the
 * list decides what is in it: owners can edit, add people and delete, everybody else can report,
 * and sharing is open to all. Editing and deleting only open a dialog or a prompt; the deletion
 * itself starts when the prompt is confirmed, and keeps the menu button busy until it ends.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import type {ListView} from '@/atproto/lexicon/graph'
import {useOnce} from '@/base/useOnce'
import {useDialogControl} from '@/components/Dialog'
import {ArrowOutOfBox_Stroke2_Corner0_Rounded as Share} from '@/components/icons/ArrowOutOfBox'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {PersonPlus_Stroke2_Corner2_Rounded as PersonPlus} from '@/components/icons/PersonPlus'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import type {IconComponent} from '@/components/icons/template'
import {CreateOrEditListDialog} from '@/components/lists/CreateOrEditListDialog'
import {createProfileListHref} from '@/components/lists/ListCard'
import * as Menu from '@/components/Menu'
import {MoreOptionsButton} from '@/components/Menu/MoreOptionsButton'
import {useGlobalReportDialogControl} from '@/components/moderation/report/ReportDialog'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {shareUrl} from '@/lib/links/share'
import {toZudiAppUrl} from '@/lib/links/urls'
import {useListDeleteMutation} from '@/state/lists/queries/mutations'
import {useRequireAuth, useSession} from '@/state/session'
import {useGoBack} from '@/state/shell/navigation/go-back'

interface Props {
  list: ListView
  onAddPeople: () => void
}

/** What one can do with a list: a reader shares or reports it, its owner changes it. */
export function OptionsMenu({list, onAddPeople}: Props) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  // Wraps reporting alone. Sharing asks for no account, and the owner's items show only to an
  // account that already matches.
  const requireAuth = useRequireAuth()
  const report = useGlobalReportDialogControl()
  const editing = useDialogControl()
  // Stands between the menu item and the deletion, which can't be undone.
  const deleting = Prompt.usePromptControl()
  const {isBusy, deleteList} = useDeleteList(list)
  const {name} = list
  // False when nobody is signed in, for then there is no did to match the creator's.
  const isOwner = list.creator.did === currentAccount?.did
  const share = () => void shareUrl(toZudiAppUrl(createProfileListHref({list})), name)
  // The $type tells what kind of thing is reported, since the report dialog is opened with a
  // subject and no other hint.
  const subject = {...list, $type: 'app.zudi.graph.defs#listView'}
  // The dialogs are siblings of the menu and not its children, so they don't depend on its content
  // staying mounted when it closes. Only an owner gets them at all.
  return (
    <>
      <Menu.Root>
        <Menu.Trigger label={t`More options`}>
          {({props}) => <MoreOptionsButton {...props} isBusy={isBusy} />}
        </Menu.Trigger>
        <Menu.Outer showCancel>
          {isOwner && (
            <Menu.Group>
              {item(t`Edit list details`, Pencil, editing.open)}
              {item(t`Add people`, PersonPlus, onAddPeople)}
            </Menu.Group>
          )}
          <Menu.Group>
            {item(t`Share`, Share, share)}
            {isOwner
              ? item(t`Delete list`, Trash, deleting.open)
              : item(t`Report list`, Flag, () => requireAuth(() => report.open({subject})))}
          </Menu.Group>
        </Menu.Outer>
      </Menu.Root>
      {isOwner && (
        <>
          <CreateOrEditListDialog control={editing} list={list} />
          <Prompt.Basic
            control={deleting}
            title={t`Delete this list?`}
            description={t`“${name}” will be gone for good, for everybody who uses it.`}
            confirmButtonCta={t`Delete`}
            confirmButtonColor="negative"
            onConfirm={deleteList}
          />
        </>
      )}
    </>
  )
}

/** A function and no component: the menu parts the items that it finds itself. */
const item = (label: string, icon: IconComponent, onPress: () => void) => (
  <Menu.Item label={label} onPress={onPress}>
    <Menu.ItemText>{label}</Menu.ItemText>
    <Menu.ItemIcon icon={icon} />
  </Menu.Item>
)

/**
 * Deletes the list, says so, and leaves its screen. A failure shows a toast and stays where it is,
 * so the reader can try again.
 */
function useDeleteList({uri}: ListView) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const goBack = useGoBack()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useListDeleteMutation()
  // Goes through once, which also supplies the isBusy shown on the menu button.
  const deleteList = () =>
    once(async () => {
      try {
        await mutateAsync({uri})
        Toast.show(t`The list was deleted`)
        // The deletion takes a while, and the reader may have moved on to another screen by then.
        // Going back without this check would close that one instead.
        if (navigation.isFocused()) goBack()
      } catch (error) {
        Toast.showError(error)
      }
    })
  return {isBusy, deleteList}
}
