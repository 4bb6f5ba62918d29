/*
 * Lets the user search for people and put them into one list or take them out again. The dialog
 * loads the memberships once for all rows, and each row looks up its own person in them to choose
 * between adding, removing and waiting. A press runs the matching mutation, and only its success
 * reaches `onChange`. Failures of a mutation are told by a toast, while a failed loading of the
 * memberships takes the place of the whole search.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ListView} from '@/atproto/lexicon/graph'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {attempt} from '@/base/attempt'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {ErrorMessage} from '@/components/feeds/errors/ErrorMessage'
import {Loader} from '@/components/Loader/Loader'
import * as ProfileCard from '@/components/people/ProfileCard'
import {SearchablePeopleList} from '@/components/people/SearchablePeopleList'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {
  getMembership,
  type Membership,
  useDangerousListMembershipsQuery,
  useListMembershipAddMutation,
  useListMembershipRemoveMutation,
} from '@/state/lists/queries/memberships'
import {useModerationOpts} from '@/state/moderation/options'

interface Props {
  list: ListView
  /** Somebody has come into the list, or left it. */
  onChange?: (change: 'add' | 'remove', profile: AnyProfileView) => void
}

/** Looks for people, and puts them into a list. */
export const ListAddRemoveUsersDialog = ({
  control,
  ...rest
}: Props & {control: Dialog.DialogControl}) => (
  <Dialog.Outer
    control={control}
    testID="listAddRemoveUsersDialog"
    nativeOptions={{bottomInset: 0}}
  >
    <DialogInner {...rest} />
  </Dialog.Outer>
)

function DialogInner({list, onChange}: Props) {
  const {t} = useLingui()
  const moderationOpts = useModerationOpts()
  const {data: memberships, error, refetch} = useDangerousListMembershipsQuery()
  // An error matters only as long as there are no memberships. If a later fetch fails, the ones at
  // hand still serve and the search stays open.
  if (error && !memberships) {
    return (
      <Dialog.ScrollableInner label={t`Add people to the list`}>
        <ErrorMessage message={cleanError(error)} onPressTryAgain={() => void refetch()} />
      </Dialog.ScrollableInner>
    )
  }
  // The search can be used while the memberships still load, because the rows then show a loader
  // in place of their button. A row renders nothing until the moderation options are there, since
  // its avatar and name need them.
  return (
    <SearchablePeopleList
      title={t`Add people to the list`}
      withAll
      renderProfileCard={({profile}) =>
        moderationOpts ? (
          <UserResult
            profile={profile}
            list={list}
            memberships={memberships}
            moderationOpts={moderationOpts}
            onChange={onChange}
          />
        ) : null
      }
    />
  )
}

interface ResultProps extends Props {
  profile: AnyProfileView
  /**
   * Undefined until they have loaded, which a row must not take for an empty list.
   */
  memberships?: Membership[]
  moderationOpts: ModerationOpts
}

/** Somebody who can be added, or is in the list already. */
function UserResult({profile, list, memberships, moderationOpts, onChange}: ResultProps) {
  const {t} = useLingui()
  // Belongs to one row, so a running change blocks only that person's button and others can be
  // pressed meanwhile.
  const {isBusy, once} = useOnce()
  // Shared by both mutations, so adding and removing report a failure in the same way.
  const onError = (error: Error) => Toast.showError(error)
  const add = useListMembershipAddMutation({onError})
  const remove = useListMembershipRemoveMutation({onError})
  // Has three outcomes: undefined means not known yet, another empty value means not in the list,
  // and otherwise it is the address of the membership, which the removal needs.
  const membership = getMembership(memberships, list.uri, profile.did)
  const who = {listUri: list.uri, actorDid: profile.did}
  const toggle = async () => {
    // The comparison has to be with undefined: a plain test for truth would also stop here for
    // people who aren't in the list, and nobody could be added.
    if (membership === undefined) return
    // Catches the rejection of `mutateAsync`, which would otherwise go unhandled, as `once` is
    // called without a catch.
    await attempt(
      async () => {
        if (membership) await remove.mutateAsync({...who, membershipUri: membership})
        else await add.mutateAsync(who)
        // Reached only when the mutation has succeeded. `membership` is still the value from the
        // render of the press, so it tells what was done even if the row has been drawn anew
        // since.
        onChange?.(membership ? 'remove' : 'add', profile)
      },
      () => {
        // Told by the mutation's own toast.
      },
    )
  }
  const shown = {profile, moderationOpts}
  // Names what a press would do, not the present state: a member's row says Remove. While the
  // membership is unknown this is Add, but then the button is disabled and shows a loader.
  const label = membership ? t`Remove` : t`Add`
  return (
    <View testID={`person-${profile.handle}`} style={[a.px_lg, a.py_sm]}>
      <ProfileCard.Header>
        <ProfileCard.Avatar {...shown} disabledPreview size={42} />
        <ProfileCard.NameAndHandle {...shown} />
        <Button
          testID={`user-${profile.handle}-addBtn`}
          label={label}
          size="small"
          color={membership ? 'secondary' : 'primary_subtle'}
          disabled={isBusy || membership === undefined}
          onPress={() => once(toggle)}
        >
          {isBusy || membership === undefined ? (
            <ButtonIcon icon={Loader} />
          ) : (
            <ButtonText>{label}</ButtonText>
          )}
        </Button>
      </ProfileCard.Header>
    </View>
  )
}
