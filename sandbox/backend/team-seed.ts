import type {Duty} from '../../src/lib/team/duty'
import {didOf} from '../world/identities'
import type {Diary} from './bookings/diary'
import {newResource} from './bookings/rows'

const WORKDAYS = [1, 2, 3, 4, 5]
const ago = (days: number) => new Date(Date.now() - days * 24 * 3600_000).toISOString()

/** A potter with somebody who packs, two who were asked, and one who has no phone of her own. */
export function seedTeam(diary: Diary, duties: Map<string, Duty[]>) {
  const storeDid = didOf('amina')
  const add = (name: string, who?: string, skills: string[] = []) => {
    const did = who ? didOf(who) : null
    const id = `team-${name.toLowerCase()}`
    diary.resources.set(
      id,
      newResource({id, seller_did: storeDid, name, skills, staff_did: did, linked_did: did}),
    )
    return id
  }
  const members = [
    {
      who: 'youssef',
      name: 'Youssef',
      preset: 'custom',
      role: 'orders_manager',
      acceptedAt: ago(60),
    },
    {who: 'sami', name: 'Sami', preset: 'driver', role: 'none'},
    {who: 'ilyas', name: 'Ilyas', preset: 'freelancer', role: 'stylist', declinedAt: ago(9)},
  ]
  for (const {who, name, acceptedAt = null, ...told} of members) {
    diary.staff.push({
      id: `staff-amina-${who}`,
      storeDid,
      staffDid: didOf(who),
      displayName: name,
      isActive: true,
      acceptedAt,
      resourceId: add(name, who),
      ...told,
    })
  }
  duties.set('team-youssef', ['packing'])
  duties.set('team-sami', ['delivery', 'cash_collection'])
  const naima = add('Naima', undefined, ['wheel'])
  for (const resource_id of ['team-youssef', naima]) {
    for (const weekday of WORKDAYS) {
      diary.rules.push({
        id: `rule-${resource_id}-${weekday}`,
        seller_did: storeDid,
        resource_id,
        weekday,
        rule_type: 'weekly',
        override_date: null,
        start_time: '09:00:00',
        end_time: '17:00:00',
        valid_from: null,
        valid_until: null,
      })
    }
  }
}
