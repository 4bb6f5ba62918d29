import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useRef, useState} from 'react'
import {listResources} from '@/lib/bookings/api/resources/resources'
import {shopZoneOf} from '@/lib/bookings/place-zone'
import type {StaffCandidate, StaffInvite} from '@/lib/team/api/staff'
import {getTeam} from '@/lib/team/api/team'
import {useTeamZone} from '@/state/bookings/queries/services/place-zone'
import {
  useResourceSkillsMutation,
  useSureCreateResourceMutation,
  useUpdateResourceMutation,
} from '@/state/bookings/queries/services/resources'
import {useInviteStaffMutation} from '@/state/bookings/queries/staff'
import {useSession} from '@/state/session'
import * as Toast from '@/state/shell/toasts'
import {askStoreProfile} from '@/state/shop/queries/store'
import {useTeamAccessMutation} from '@/state/team/queries/team'

export interface MemberForm {
  way: 'mirvak' | 'plain'
  account?: StaffCandidate
  name: string
  phone: string
  role: StaffInvite['role']
  color: string
  services: readonly string[]
}

/** Who was added by a try that did not get to its end. */
interface Added {
  who?: string
  role?: StaffInvite['role']
  resourceId?: string
  services: Set<string>
}

interface Options {
  /** Who is edited. */
  resourceId?: string
  /** The services that they have now. */
  current?: readonly string[]
}

/**
 * Adds somebody to the team, or changes them. Whoever was added stays so when their services are refused:
 * the next try only attaches those.
 */
export function useSaveMember({resourceId, current}: Options) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const create = useSureCreateResourceMutation().mutateAsync
  const update = useUpdateResourceMutation().mutateAsync
  const invite = useInviteStaffMutation().mutateAsync
  const setAccess = useTeamAccessMutation().mutateAsync
  const skills = useResourceSkillsMutation()
  const {did: owner = ''} = useSession().currentAccount ?? {}
  const teamZone = useTeamZone()
  const [isSaving, setSaving] = useState(false)
  const isRunning = useRef(false)
  const added = useRef<Added>(undefined)

  /** It stays theirs: where the shop can't be read, nobody is added by the clocks of wherever the phone is. */
  const askZone = async () =>
    shopZoneOf(await listResources(), await askStoreProfile(owner)) ?? teamZone

  /** Each is counted as it goes through: those that failed are tried again. */
  const attach = async (services: readonly string[]) => {
    const {resourceId: to, services: done} = added.current!
    if (!to) return
    const missing = services.filter(id => !done.has(id))
    const results = await Promise.allSettled(
      missing.map(async serviceId => {
        await skills.add.mutateAsync({resourceId: to, serviceId})
        done.add(serviceId)
      }),
    )
    const refused = results.find(({status}) => status === 'rejected')
    if (refused) throw (refused as PromiseRejectedResult).reason
  }

  const change = async (id: string, {name, phone, color, services}: MemberForm) => {
    await update({id, input: {name, phone: phone || null, color}})
    const had = current ?? []
    const wentTo = await Promise.all([
      ...services
        .filter(one => !had.includes(one))
        .map(serviceId => skills.add.mutateAsync({resourceId: id, serviceId})),
      ...had
        .filter(one => !services.includes(one))
        .map(serviceId => skills.remove.mutateAsync({resourceId: id, serviceId})),
    ])
    return wentTo.includes(id) ? t`Saved. What nobody else does stays yours.` : t`Saved`
  }

  const add = async ({account, name, phone, role, color, services}: MemberForm) => {
    // Somebody else is meant by now.
    if (added.current && added.current.who !== account?.did) added.current = undefined
    if (account) {
      const {did, displayName, handle} = account
      const shown = displayName || handle
      const resource = {createResource: true, resourceName: shown, resourceColor: color}
      if (!added.current) {
        const made = await invite({
          staffDid: did,
          role,
          displayName: shown,
          ...resource,
          resourceTimezone: await askZone(),
        })
        added.current = {who: did, role, resourceId: made.resourceId, services: new Set()}
      } else if (added.current.role !== role) {
        // Something else was chosen since they were invited.
        const member = (await getTeam()).find(({memberDid}) => memberDid === did)
        if (member) await setAccess({id: member.id, role})
        added.current.role = role
      }
      await attach(services)
      return t`Invited. They can say yes now.`
    }
    if (!added.current) {
      const timezone = await askZone()
      const input = {kind: 'staff', name, phone: phone || null, color, timezone}
      added.current = {resourceId: (await create(input)).id, services: new Set()}
    } else if (added.current.resourceId) {
      const input = {name, phone: phone || null, color}
      await update({id: added.current.resourceId, input})
    }
    await attach(services)
    return t`Added to the team`
  }

  const save = async (form: MemberForm, onDone: () => void) => {
    if (isRunning.current) return
    const account = form.way === 'mirvak' && !resourceId ? form.account : undefined
    const typed = {...form, account, name: form.name.trim(), phone: form.phone.trim()}
    if (!account && !typed.name) {
      Toast.show(t`Type a name`, {type: 'error'})
      return
    }
    isRunning.current = true
    setSaving(true)
    try {
      Toast.show(await (resourceId ? change(resourceId, typed) : add(typed)))
      void queryClient.invalidateQueries({queryKey: ['resources', 'skills']})
      void queryClient.invalidateQueries({queryKey: ['team']})
      onDone()
    } catch (failure) {
      Toast.showError(failure)
    } finally {
      isRunning.current = false
      setSaving(false)
    }
  }
  return {save, isSaving}
}
