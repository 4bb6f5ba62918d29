/*
 * Draws the round button in a profile's header and the menu behind it. ProfileMenu compares the
 * signed-in account with the profile and picks one of two menus: sharing alone for one's own
 * profile or when nobody is signed in, the full set of actions for somebody else's. The press that
 * opens the menu also mounts it, so the queries and dialogs of the full menu don't run before
 * that. Plain functions build the rows, and the prompts stand beside the menu, opened through
 * controls that the rows call.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {AtUri} from '@/atproto/ids/at-uri'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ListViewBasic} from '@/atproto/lexicon/graph'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {type DialogControl, useDialogControl} from '@/components/Dialog'
import {ArrowOutOfBoxModified_Stroke2_Corner2_Rounded as ShareIcon} from '@/components/icons/ArrowOutOfBoxModified'
import {BulletList_Stroke2_Corner0_Rounded as ListIcon} from '@/components/icons/BulletList'
import {CircleCheck_Stroke2_Corner0_Rounded as CheckIcon} from '@/components/icons/CircleCheck'
import {CircleX_Stroke2_Corner0_Rounded as CrossIcon} from '@/components/icons/CircleX'
import {DotGrid_Stroke2_Corner0_Rounded as Dots} from '@/components/icons/DotGrid'
import {Flag_Stroke2_Corner0_Rounded as Flag} from '@/components/icons/Flag'
import {Mute_Stroke2_Corner0_Rounded as MuteIcon} from '@/components/icons/Mute'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {SpeakerVolumeFull_Stroke2_Corner0_Rounded as Speaker} from '@/components/icons/SpeakerVolumeFull'
import type {IconComponent} from '@/components/icons/template'
import * as Menu from '@/components/Menu'
import {BlockPrompt} from '@/components/moderation/BlockPrompt'
import {ReportDialog} from '@/components/moderation/report/ReportDialog'
import {makeListLink} from '@/lib/links/makers'
import {VerificationCreatePrompt} from '@/screens/people/Profile/verification/VerificationCreatePrompt'
import {VerificationRemovePrompt} from '@/screens/people/Profile/verification/VerificationRemovePrompt'
import {useMuteAndBlock} from '@/state/moderation/useMuteAndBlock'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {roleOf} from '@/state/people/verification'
import {useSession} from '@/state/session'
import {openProfileIsland} from '@/state/shell/islands/requests'
import {openModal} from '@/state/shell/modals'

interface Props {
  profile: ProfileViewDetailed
}

/** Whatever else can be done with an account. The menu is made with the first press. */
export function ProfileMenu({profile}: Props) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  // The first press calls open() before the menu has been mounted, and loadsLater tells the
  // control to expect that.
  const control = Menu.useMenuControl({loadsLater: true})
  // Turns true once and is not set back, so the menu stays mounted after it closes.
  const [wasOpened, setOpened] = useState(false)
  // Undefined when nobody is signed in, which falls on the same side as one's own profile: a
  // visitor gets ShareMenu.
  const isOthers = currentAccount && currentAccount.did !== profile.did
  const MenuOf = isOthers ? OthersMenu : ShareMenu
  return (
    <>
      <Button
        testID="profileHeaderDropdownBtn"
        label={t`More`}
        size="small"
        color="secondary"
        shape="round"
        onPress={() => {
          // Mounts the menu on the first press; on later ones the state is true already and only
          // open() has an effect.
          setOpened(true)
          control.open()
        }}
      >
        <ButtonIcon icon={Dots} />
      </Button>
      {wasOpened && <MenuOf control={control} profile={profile} />}
    </>
  )
}

interface MenuProps extends Props {
  control: DialogControl
}

function ShareMenu({control, profile}: MenuProps) {
  const {t} = useLingui()
  return (
    <Menu.Root control={control}>
      <Menu.Outer>
        <Menu.Group>{shareRow(t`Share`, profile.did)}</Menu.Group>
      </Menu.Outer>
    </Menu.Root>
  )
}

/**
 * The prompts are siblings of Menu.Root and not children of it, so what they show doesn't hang on
 * the menu's own content. Each has its own control, which a row opens.
 */
function OthersMenu({control, profile}: MenuProps) {
  const {t} = useLingui()
  const blockControl = useDialogControl()
  const reportControl = useDialogControl()
  const verifying = useVerifying(profile)
  const {isMuted, isBlocked, toggleMute} = useMuteAndBlock(profile)
  const {did, handle, displayName, viewer} = profile
  // A list goes before the user's own setting: with mutedByList set, the mute row gives way to a
  // link to that list, whatever isMuted says, and blocking works alike. Without a viewer neither
  // is set, and the plain rows appear.
  const {mutedByList, blockingByList} = viewer ?? {}
  return (
    <>
      <Menu.Root control={control}>
        <Menu.Outer>
          <Menu.Group>
            {shareRow(t`Share`, did)}
            {row({
              testID: 'profileHeaderDropdownListAddRemoveBtn',
              icon: ListIcon,
              text: t`Add to lists`,
              onPress: () =>
                openModal({name: 'user-add-remove-lists', subject: did, handle, displayName}),
            })}
            {verifying.canVerify &&
              row({
                icon: verifying.own.length ? CrossIcon : CheckIcon,
                text: verifying.own.length ? t`Remove your verification` : t`Verify this account`,
                onPress: verifying.control.open,
              })}
          </Menu.Group>
          <Menu.Group>
            {mutedByList
              ? listRow(MuteIcon, mutedByList, list => t`Muted by “${list}”`)
              : row({
                  testID: 'profileHeaderDropdownMuteBtn',
                  icon: isMuted ? Speaker : MuteIcon,
                  text: isMuted ? t`Unmute account` : t`Mute account`,
                  // The row doesn't wait for the change; void drops the result on purpose.
                  onPress: () => void toggleMute(),
                })}
            {blockingByList
              ? listRow(PersonX, blockingByList, list => t`Blocked by “${list}”`)
              : row({
                  testID: 'profileHeaderDropdownBlockBtn',
                  icon: isBlocked ? Person : PersonX,
                  text: isBlocked ? t`Unblock account` : t`Block account`,
                  onPress: blockControl.open,
                })}
            {row({
              testID: 'profileHeaderDropdownReportBtn',
              icon: Flag,
              text: t`Report account`,
              onPress: reportControl.open,
            })}
          </Menu.Group>
        </Menu.Outer>
      </Menu.Root>
      <BlockPrompt control={blockControl} profile={profile} />
      <ReportDialog
        control={reportControl}
        subject={{...profile, $type: 'app.zudi.actor.defs#profileViewDetailed'}}
      />
      {verifying.canVerify &&
        (verifying.own.length ? (
          <VerificationRemovePrompt
            control={verifying.control}
            profile={profile}
            verifications={verifying.own}
          />
        ) : (
          <VerificationCreatePrompt control={verifying.control} profile={profile} />
        ))}
    </>
  )
}

/** Only those whom the app trusts are offered to vouch for others. */
function useVerifying({did, verification}: ProfileViewDetailed) {
  // One control is enough for two prompts, as OthersMenu mounts either the removing or the
  // creating one, depending on whether own has entries.
  const control = useDialogControl()
  const ownDid = useSession().currentAccount?.did
  // Asks for the user's own profile, not the one on screen, and takes just the role from it. Until
  // it has loaded the role is undefined, so the verification row is missing at first.
  const {data: ownRole} = useProfileQuery({did: ownDid, select: roleOf})
  const canVerify = ownRole === 'verifier' && ownDid !== did
  // Keeps what the user issued, since only that can be taken back from here. With verifications by
  // A, the user and B, one is left and the row offers removal; with none, or without any
  // verification data, the list is empty and the row offers to verify.
  const written = verification?.verifications.filter(({issuer}) => issuer === ownDid) ?? []
  return {control, canVerify, own: written}
}

/**
 * A row either acts through onPress or leads somewhere through href; those built here set one of
 * the two. Whatever is not icon or text goes on to Menu.Item as it is.
 */
interface Row {
  testID?: string
  icon: IconComponent
  text: string
  onPress?: () => void
  href?: string
}

/** No component: a group takes nothing but items. */
const row = ({icon, text, ...rest}: Row) => (
  <Menu.Item label={text} {...rest}>
    <Menu.ItemText>{text}</Menu.ItemText>
    <Menu.ItemIcon icon={icon} />
  </Menu.Item>
)

/**
 * Takes its text already translated, because a plain function can't call useLingui itself.
 */
const shareRow = (text: string, did: string) =>
  row({
    testID: 'profileHeaderDropdownShareBtn',
    icon: ShareIcon,
    text,
    onPress: () => openProfileIsland({did, show: 'share'}),
  })

/** What a list has done can be undone there alone. */
function listRow(icon: IconComponent, {uri, name}: ListViewBasic, say: (list: string) => string) {
  const {host, rkey} = new AtUri(uri)
  return row({icon, text: say(name), href: makeListLink(host, rkey)})
}
