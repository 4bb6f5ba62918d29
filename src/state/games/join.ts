import type {WaitingInvite} from '@/lib/games/invites'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useJoinVozInvite} from '@/state/voz/online/useJoinVozInvite'

/** Follows an invite to where it leads; one that leads nowhere opens the chat that it came by. */
export function useJoinInvite() {
  const navigation = useNavigationDeduped()
  const sitDown = useJoinVozInvite()
  return ({invite, convoId, asked}: Pick<WaitingInvite, 'invite' | 'convoId' | 'asked'>) => {
    if (asked) return void sitDown(asked)
    if (invite.to !== 'live') {
      return navigation.push(invite.to === 'table' ? 'Mariass' : 'SigRoom', {code: invite.code})
    }
    const {streamId, roomId, title, hostDid, game} = invite
    if (!roomId) return navigation.push('MessagesConversation', {conversation: convoId})
    navigation.push('LiveViewer', {
      streamId,
      roomId,
      ...(title && {title}),
      ...(hostDid && {broadcasterDid: hostDid}),
      ...(game && game !== 'duo' && {type: 'audio'}),
    })
  }
}
