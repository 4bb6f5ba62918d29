/*
 * Draws the menu of a starter pack and the question asked before a deletion. Edit and delete are
 * offered to the maker, report to everybody else. Choosing delete merely opens the prompt, and
 * deletePack runs on its confirmation. The prompt stands beside the menu and not inside it, so it
 * does not depend on the menu's content staying mounted. During the deletion the trigger is marked
 * as busy.
 */
import {useLingui} from '@lingui/react/macro'
import {AtUri} from '@/atproto/ids/at-uri'
import type {StarterPack, StarterPackView} from '@/atproto/lexicon/graph'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {Pencil_Stroke2_Corner0_Rounded as Pencil} from '@/components/icons/Pencil'
import {Trash_Stroke2_Corner0_Rounded as Trash} from '@/components/icons/Trash'
import type {IconComponent} from '@/components/icons/template'
import * as Menu from '@/components/Menu'
import {MoreOptionsButton} from '@/components/Menu/MoreOptionsButton'
import {useGlobalReportDialogControl} from '@/components/moderation/report/ReportDialog'
import * as Prompt from '@/components/Prompt'
import {useRequireAuth, useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useDeletePack} from '@/state/starter-packs/useDeletePack'

/** A maker changes their pack; anybody else can report it. */
export function OptionsMenu({starterPack}: {starterPack: StarterPackView}) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const requireAuth = useRequireAuth()
  const report = useGlobalReportDialogControl()
  const question = Prompt.usePromptControl()
  const {uri, creator, list} = starterPack
  const {name} = starterPack.record as StarterPack
  // An AT URI runs authority, collection, record key. The key alone is what the wizard route and
  // the deletion take.
  const {rkey} = new AtUri(uri)
  // The list is a record apart from the pack, so its URI is handed over as well; it is undefined
  // when the pack has no list.
  const {isDeleting, deletePack} = useDeletePack({rkey, listUri: list?.uri})
  // For a guest this is false, so Report is offered to them too, with requireAuth in front of the
  // dialog.
  const isMine = useSession().currentAccount?.did === creator.did
  // $type says which kind of view is being reported. It is written after the spread so that it
  // wins over a $type that the view may carry.
  const subject = {...starterPack, $type: 'app.zudi.graph.defs#starterPackView'}
  return (
    <>
      <Menu.Root>
        <Menu.Trigger label={t`More options`}>
          {({props}) => <MoreOptionsButton {...props} isBusy={isDeleting} />}
        </Menu.Trigger>
        <Menu.Outer showCancel>
          <Menu.Group>
            {isMine
              ? [
                  item(t`Edit starter pack`, Pencil, () =>
                    navigation.push('StarterPackWizard', {rkey}),
                  ),
                  item(t`Delete starter pack`, Trash, question.open),
                ]
              : item(t`Report starter pack`, Flag, () => requireAuth(() => report.open({subject})))}
          </Menu.Group>
        </Menu.Outer>
      </Menu.Root>
      <Prompt.Basic
        control={question}
        title={t`Delete this starter pack?`}
        description={t`“${name}” will be gone for good. Those who followed its people still will.`}
        confirmButtonCta={t`Delete`}
        confirmButtonColor="negative"
        onConfirm={deletePack}
      />
    </>
  )
}

/** A function and no component: the menu parts the items that it finds itself. */
const item = (label: string, icon: IconComponent, onPress: () => void) => (
  <Menu.Item key={label} label={label} onPress={onPress}>
    <Menu.ItemText>{label}</Menu.ItemText>
    <Menu.ItemIcon icon={icon} />
  </Menu.Item>
)
