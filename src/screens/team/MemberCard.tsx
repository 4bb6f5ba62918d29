import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {Pressable, View} from 'react-native'
import {Alert} from '@/components/Alert/Alert'
import {Button, ButtonText} from '@/components/Button/Button'
import {WeeklyAvailabilityEditor} from '@/components/bookings/hours/editors'
import {DateOverridesEditor} from '@/components/bookings/hours/time-off-editors'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {ChevronTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ChevronTop'
import {useReading} from '@/components/kit/reading'
import {AtRest} from '@/components/layer/Layer'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {CallRow} from '@/components/studio-kit/CallRow'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {upperFirst} from '@/lib/strings/text'
import type {Duty} from '@/lib/team/duty'
import {type AccessRole, isOwner, presetOf, type TeamMember} from '@/lib/team/members'
import {summarizeWeek} from '@/lib/team/week'
import {accessSummaryLabel, attachmentSummary, statusChip} from '@/lib/team/words'
import {bookedWithWords, tellBookedWith, useBookedWith} from '@/state/bookings/booked-then'
import {useAvailabilityRulesQuery} from '@/state/bookings/queries/services/hours'
import {useResourceQuery} from '@/state/bookings/queries/services/resources'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {
  useInviteToTeamMutation,
  useRemoveFromTeamMutation,
  useSetResourceDutiesMutation,
  useTeamAccessMutation,
} from '@/state/team/queries/team'
import {AccessChips, DutyChips} from './chips'
import {Field} from './pieces'

interface Props {
  member: TeamMember
  /** The account at this phone. */
  ownDid?: string
  canManage: boolean
}

/** One of the team. It unfolds to what whoever runs the store decides. */
export function MemberCard({member, ownDid, canManage}: Props) {
  const {t, i18n} = useLingui()
  const {listed, rtl, row, textStart} = useReading()
  const {atoms} = useTheme()
  const [isOpen, setOpen] = useState(false)
  const owns = isOwner(member)
  const {displayName, avatar, isBookable, resourceId, status, storeDid} = member
  const {data: rules} = useAvailabilityRulesQuery(isBookable && resourceId ? resourceId : '')
  // Nobody books whoever said no from the first: who is booked has worked here.
  const left = useBookedWith(storeDid, canManage && status === 'declined' ? resourceId : null)
  const translate = i18n._.bind(i18n)
  const {label, tone} = left
    ? {label: t({message: 'Has left', context: 'Somebody in a team'}), tone: 'negative' as const}
    : statusChip(member, owns, member.memberDid === ownDid, translate)
  const week = summarizeWeek(rules, translate, rtl)
  // Until the hours are there nobody can say that there are none, and until somebody has said yes nobody books them.
  const isNotYet = status === 'invited' || (!!resourceId && !rules)
  const told = isNotYet ? {...member, isBookable: false} : member
  const summary = left
    ? translate(bookedWithWords(left))
    : attachmentSummary(told, owns, week, translate, rtl)
  const canOpen = canManage && (!owns || !!resourceId)
  const Chevron = isOpen ? Up : Down
  return (
    <View
      testID={`teamMember-${member.id}`}
      style={[a.rounded_lg, a.overflow_hidden, atoms.bg_contrast_25]}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={listed([displayName, label, summary])}
        accessibilityHint={canOpen ? t`Shows what they may do` : undefined}
        aria-expanded={canOpen ? isOpen : undefined}
        disabled={!canOpen}
        onPress={() => setOpen(!isOpen)}
        style={({pressed}) => [
          row,
          a.align_center,
          a.gap_md,
          a.p_lg,
          pressed && atoms.bg_contrast_50,
        ]}
      >
        <UserAvatar size={44} avatar={avatar ?? undefined} name={displayName} />
        <View style={[a.flex_1, a.gap_2xs]}>
          <View style={[row, a.flex_wrap, a.align_center, {columnGap: 8}]}>
            <Text
              emoji
              numberOfLines={1}
              style={[a.flex_shrink, a.text_md, a.font_semi_bold, textStart]}
            >
              {displayName}
            </Text>
            <Status label={label} tone={tone} />
          </View>
          <Text style={[a.text_sm, a.leading_snug, textStart]}>{summary}</Text>
        </View>
        {canOpen && <Chevron size="sm" fill={atoms.text_contrast_low.color} />}
      </Pressable>
      {isOpen && canOpen && <Unfolded member={member} />}
    </View>
  )
}

function Unfolded({member}: {member: TeamMember}) {
  const {t, i18n} = useLingui()
  const {rtl, row} = useReading()
  const navigation = useNavigationDeduped()
  const duties = useSetResourceDutiesMutation()
  const access = useTeamAccessMutation()
  const invite = useInviteAgain(member)
  const remove = useRemove(member)
  const {id, displayName, resourceId, hasAccount, isBookable, accessRole, status, storeDid} = member
  const {phone} = useResourceQuery(resourceId ?? undefined).data ?? {}
  const {data: store} = useStoreProfileQuery(storeDid, !!phone)
  const owns = isOwner(member)
  const isChanging = useRef(false)
  const changeDuties = (next: Duty[], reset: () => void) => {
    // Two taps within a frame: the second list doesn't know of the first.
    if (isChanging.current || !resourceId) return
    isChanging.current = true
    void duties
      .mutateAsync({resourceId, duties: next})
      .catch(failure => Toast.showError(failure))
      .finally(() => {
        isChanging.current = false
        reset()
      })
  }
  const changeAccess = (role: AccessRole | null) =>
    void access.mutateAsync({id, role}).catch(failure => Toast.showError(failure))
  const opened = accessSummaryLabel(accessRole, t)
  return (
    <View style={[a.px_lg, a.pb_lg, a.gap_xl]}>
      {!owns && <CallRow showsNumber name={displayName} phone={phone} country={store?.country} />}
      {resourceId && (
        <Field
          label={t`Duties`}
          note={
            hasAccount
              ? t`Orders can be given to them for these`
              : t`Orders can only be given to people with an account`
          }
          isRTL={rtl}
        >
          <DutyChips
            duties={member.duties}
            busy={duties.isPending}
            isRTL={rtl}
            onChange={changeDuties}
          />
        </Field>
      )}
      {hasAccount && !owns && (
        <Field
          label={t`Access`}
          note={opened ? upperFirst(opened, i18n.locale) : t`What they see of your shop`}
          isRTL={rtl}
        >
          {/* The words above can take a line more. */}
          <AtRest of={[accessRole]}>
            <AccessChips
              value={accessRole}
              busy={access.isPending}
              isRTL={rtl}
              onChange={changeAccess}
            />
          </AtRest>
        </Field>
      )}
      {isBookable && resourceId && (
        <>
          <Field label={t`Hours`} note={t`When customers can book them`} isRTL={rtl}>
            <WeeklyAvailabilityEditor resourceId={resourceId} />
          </Field>
          <Field label={t`Days off`} isRTL={rtl}>
            <DateOverridesEditor resourceId={resourceId} sellerDid={storeDid} />
          </Field>
        </>
      )}
      <View style={[row, a.flex_wrap, a.gap_sm]}>
        {!owns && hasAccount && status !== 'accepted' && (
          <Action label={t`Invite again`} isBusy={invite.isPending} onPress={invite.run} />
        )}
        {resourceId && (
          <Action label={t`Edit`} onPress={() => navigation.push('AddTeamMember', {resourceId})} />
        )}
        {!owns && <Action label={t`Remove`} color="negative_subtle" onPress={remove} />}
      </View>
    </View>
  )
}

interface ActionProps {
  label: string
  color?: 'secondary' | 'negative_subtle'
  isBusy?: boolean
  onPress: () => void
}

const Action = ({label, color = 'secondary', isBusy = false, onPress}: ActionProps) => (
  <Button label={label} color={color} size="small" disabled={isBusy} onPress={onPress}>
    <ButtonText>{label}</ButtonText>
  </Button>
)

function useInviteAgain({memberDid, displayName, preset, storeDid}: TeamMember) {
  const {t} = useLingui()
  const {mutateAsync, isPending} = useInviteToTeamMutation()
  const isSending = useRef(false)
  const run = () => {
    if (!memberDid || isSending.current) return
    isSending.current = true
    mutateAsync({displayName, preset: presetOf(preset), handleOrDid: memberDid, storeDid})
      .then(
        () => Toast.show(t`Invited again`),
        failure => Toast.showError(failure),
      )
      .finally(() => {
        isSending.current = false
      })
  }
  return {run, isPending}
}

/** Asks first, in other words where nobody works here yet. */
function useRemove({id, displayName: name, status, hasAccount, resourceId, storeDid}: TeamMember) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {mutateAsync, isPending} = useRemoveFromTeamMutation()
  const isInvitation = status === 'invited'
  const remove = () => {
    if (isPending) return
    haptic('Light')
    // The list can be there before the answer, without this card: it is told all the same.
    mutateAsync({id, resourceId}).then(
      ({jobsHandedBack: count = 0}) => {
        if (count > 0) {
          const back = plural(count, {
            one: '# job is open again',
            other: '# jobs are open again',
          })
          Toast.show(t`Removed: ${back}`)
        } else Toast.show(isInvitation ? t`Invitation withdrawn` : t`Removed from the team`)
        if (resourceId) void tellBookedWith({sellerDid: storeDid, resourceId})
      },
      failure => Toast.showError(failure),
    )
  }
  return () => {
    if (isInvitation) {
      Alert.alert(t`Withdraw ${name}’s invitation?`, t`They can’t say yes any more.`, [
        {text: t`Keep it`, style: 'cancel'},
        {text: t`Withdraw`, style: 'destructive', onPress: remove},
      ])
      return
    }
    const body = hasAccount
      ? t`They no longer see your shop. Their open jobs come back to you.`
      : t`They can’t be booked any more. Their open jobs come back to you.`
    // Whoever has left by themselves has no part in the shop, and no jobs.
    Alert.alert(t`Remove ${name}?`, status === 'declined' ? undefined : body, [
      {text: t`Cancel`, style: 'cancel'},
      {text: t`Remove`, style: 'destructive', onPress: remove},
    ])
  }
}
