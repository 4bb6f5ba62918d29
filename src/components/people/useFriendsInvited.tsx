import {plural} from '@lingui/core/macro'
import {Trans, useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import * as Toast from '@/components/Toast'
import type {Invite} from '@/lib/messages/invites'
import type {Friend} from '@/state/games/start'
import {inviteOnce} from '@/state/messages/invited'

const LONG_MS = 8000

/** Asks the people for whom a table or a live was opened, as soon as there is one to ask them to. */
export function useFriendsInvited(
  people: readonly Friend[] = [],
  invite: Invite | undefined,
  words: string,
) {
  const ask = useEffectEvent(async (into: Invite) => {
    const arrived = await Promise.all(people.map(person => inviteOnce(person, into, words)))
    const missing = arrived.filter(isThere => !isThere).length
    if (!missing) return
    const again = () => void ask(into)
    Toast.show(<NotSent count={missing} onAgain={again} />, {type: 'error', duration: LONG_MS})
  })
  const place = invite && (invite.to === 'live' ? invite.streamId : invite.code)
  useEffect(() => {
    if (invite && place) void ask(invite)
  }, [place])
}

function NotSent({count, onAgain}: {count: number; onAgain: () => void}) {
  const {t} = useLingui()
  return (
    <Toast.Outer>
      <Toast.Icon />
      <Toast.Text>
        {t`${plural(count, {one: 'An invite was not sent', other: '# invites were not sent'})}`}
      </Toast.Text>
      <Toast.Action label={t`Send the invites again`} onPress={onAgain}>
        <Trans>Try again</Trans>
      </Toast.Action>
    </Toast.Outer>
  )
}
