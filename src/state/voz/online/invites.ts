import {useQuery, useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useRef} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {IS_NATIVE} from '@/env'
import {backendTime} from '@/lib/api/mirvak/clock'
import {acceptSigInvite, declineSigInvite, readSigInvites} from '@/lib/voz/api/invites'
import {type SigInvite, stateAt} from '@/lib/voz/table/invite'
import {sigInvitePush} from '@/lib/voz/table/invite-push'
import {arrivals, inviteRefusal, SIG_INVITE_POLL_MS, waitingForMe} from '@/lib/voz/table/invites'
import {onPushReceived} from '@/platform/push'

const KEY = (me: string | undefined) => ['sig-invites', me]
const NONE: readonly SigInvite[] = []

/** What this phone has answered; the list may still tell of it. */
const answered = createStore<readonly string[]>([])
/** For what asks once; the app's own road is `useSigInvites`. */
export const answeredHere = answered.get

interface Input {
  me: string | undefined
  enabled: boolean
  /** The list is looked at: it is asked for again and again. */
  live: boolean
}

function useInviteList({me, enabled, live}: Input) {
  return useQuery({
    queryKey: KEY(me),
    queryFn: readSigInvites,
    enabled: enabled && !!me,
    staleTime: SIG_INVITE_POLL_MS,
    refetchInterval: live && SIG_INVITE_POLL_MS,
    refetchOnWindowFocus: 'always',
  })
}

/** The invites that wait for the player. */
export function useSigInvites(input: Input) {
  const {data = NONE, dataUpdatedAt, isFetched} = useInviteList(input)
  const done = answered.useValue()
  return {
    waiting: waitingForMe(data, input.me, backendTime(dataUpdatedAt), done),
    loaded: isFetched,
  }
}

/** Those to one table, also the one that was taken. */
export function useSigInvitesAt({
  code,
  me,
  enabled,
}: {
  code: string | undefined
  me: string | undefined
  enabled: boolean
}): readonly SigInvite[] {
  const isOn = enabled && !!me && !!code
  const {data, dataUpdatedAt} = useInviteList({me, enabled: isOn, live: isOn})
  if (!isOn || !data) return NONE
  const at = backendTime(dataUpdatedAt)
  return data.filter(invite => {
    if (invite.code !== code || invite.to.did !== me) return false
    const state = stateAt(invite, at)
    return state === 'pending' || (state === 'accepted' && at < invite.expiresAt)
  })
}

/** Calls out each invite that was not there when the list was first seen. */
export function useInviteArrivals(
  invites: readonly SigInvite[],
  enabled: boolean,
  onArrival: (invite: SigInvite) => void,
) {
  const seen = useRef<Set<string>>(undefined)
  const arrive = useEffectEvent(onArrival)
  useEffect(() => {
    if (!enabled) return
    const known = seen.current
    if (!known) {
      seen.current = new Set(invites.map(({id}) => id))
      return
    }
    for (const invite of arrivals(known, invites)) {
      known.add(invite.id)
      arrive(invite)
    }
  }, [invites, enabled])
}

/** Hears of the invites that a push brings while the app is open. */
export function useInvitePushes(onPush: () => void, enabled: boolean, native = IS_NATIVE) {
  const hear = useEffectEvent(onPush)
  useEffect(() => {
    if (!enabled || !native) return
    return onPushReceived(({request: {content, trigger}}) => {
      const payload = (trigger as {payload?: unknown} | null)?.payload
      if (sigInvitePush(content.data) ?? sigInvitePush(payload)) hear()
    })
  }, [enabled, native])
}

/** Answers an invite, and with it the older ones to the same table. */
export function useAnswerInvite(me: string | undefined) {
  const queryClient = useQueryClient()
  const settle = ({id, code}: Pick<SigInvite, 'id' | 'code'>) => {
    const list = queryClient.getQueryData<SigInvite[]>(KEY(me)) ?? []
    const same = list.filter(other => other.code === code && other.to.did === me)
    const done = [id, ...same.map(other => other.id)]
    answered.set(ids => [...new Set([...ids, ...done])])
    return () => answered.set(ids => ids.filter(one => !done.includes(one)))
  }
  return {
    /** The card goes at once. It comes back when nobody could be told. */
    async accept(invite: Pick<SigInvite, 'id' | 'code'>) {
      const undo = settle(invite)
      try {
        await acceptSigInvite(invite.id)
      } catch (error) {
        if (['failed', 'too_many'].includes(inviteRefusal(error))) undo()
        throw error
      }
    },
    decline(invite: Pick<SigInvite, 'id' | 'code'>) {
      settle(invite)
      declineSigInvite(invite.id).catch(() => {})
    },
    refresh: () => queryClient.invalidateQueries({queryKey: KEY(me)}),
  }
}

registerAccountReset('sig invites', () => answered.set([]))
