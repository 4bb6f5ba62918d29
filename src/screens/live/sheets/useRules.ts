import {useLingui} from '@lingui/react/macro'
import {Mic_Stroke2_Corner0_Rounded as Talk} from '@/components/icons/Mic'
import {Mute_Stroke2_Corner0_Rounded as Mute} from '@/components/icons/Mute'
import {PersonX_Stroke2_Corner0_Rounded_Large as PersonX} from '@/components/icons/PersonX'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {useTheme} from '@/components/theme'
import {isOnStage} from '@/lib/live/api/streaming/guests'
import {isolated} from '@/lib/strings/text'
import {
  useAddModeratorMutation,
  useBlockViewerMutation,
  useModerationInfoQuery,
  useModeratorsQuery,
  useMuteViewerMutation,
  useRemoveModeratorMutation,
  useUnmuteViewerMutation,
} from '@/state/live/queries/chat'
import {useInviteGuestMutation, useStreamGuestsQuery} from '@/state/live/queries/guests'

interface Options {
  did: string
  name: string
  handle: string
  streamId: string | undefined
  isHost: boolean
}

/** What the host, and those whom the host trusts, can do with somebody in the room. */
export function useRules({did, name: called, handle, streamId = '', isHost}: Options) {
  const {t} = useLingui()
  const {palette} = useTheme()
  const {data: guests = []} = useStreamGuestsQuery(streamId)
  const {data: {muted} = {muted: [] as string[]}} = useModerationInfoQuery(streamId)
  const {data: moderators = []} = useModeratorsQuery(streamId)
  const {mutateAsync: invite} = useInviteGuestMutation()
  const {mutateAsync: mute} = useMuteViewerMutation()
  const {mutateAsync: unmute} = useUnmuteViewerMutation()
  const {mutateAsync: block} = useBlockViewerMutation()
  const {mutateAsync: trust} = useAddModeratorMutation()
  const {mutateAsync: distrust} = useRemoveModeratorMutation()

  const name = isolated(called)
  const person = {streamId, did}
  const doing = (act: () => Promise<unknown>, done: string) => async () => {
    try {
      await act()
      Toast.show(done)
    } catch (error) {
      Toast.showError(error)
    }
  }
  const remove = async () => {
    const answer = await showNotice({
      title: t`Remove ${name} from the live?`,
      body: t`They can’t come back to it.`,
      actions: [
        {key: 'remove', label: t({message: 'Remove', context: 'from a live'}), tone: 'strong'},
        {key: 'keep', label: t`Not now`},
      ],
    })
    if (answer === 'remove') await doing(() => block(person), t`${name} was removed`)()
  }

  const guest = guests.find(({guestDid}) => guestDid === did)
  const isAsked = !!guest && (isOnStage(guest) || guest.status === 'invited')
  const isMuted = muted.includes(did)
  const isTrusted = moderators.includes(did)
  return [
    !isAsked && {
      key: 'invite',
      icon: Talk,
      label: t`Invite to talk`,
      act: doing(
        () => invite({streamId, guestDid: did, guestHandle: handle}),
        t`${name} was invited to talk`,
      ),
    },
    isMuted
      ? {
          key: 'unmute',
          icon: Mute,
          label: t`Let them write again`,
          act: doing(() => unmute(person), t`${name} can write again`),
        }
      : {
          key: 'mute',
          icon: Mute,
          label: t`Mute in the chat`,
          act: doing(() => mute(person), t`${name} can’t write any more`),
        },
    isHost &&
      (isTrusted
        ? {
            key: 'distrust',
            icon: Shield,
            label: t`No longer a moderator`,
            act: doing(() => distrust(person), t`${name} is no longer a moderator`),
          }
        : {
            key: 'trust',
            icon: Shield,
            label: t`Make a moderator`,
            note: t`They can pin, delete, mute and remove.`,
            act: doing(() => trust(person), t`${name} is a moderator now`),
          }),
    {
      key: 'remove',
      icon: PersonX,
      label: t`Remove from the live`,
      tint: palette.negative_500,
      act: remove,
    },
  ].filter(row => !!row)
}
