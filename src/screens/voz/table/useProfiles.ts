/*
 * Builds the targets for the profile sheet: oneself, another person, or a house player known just
 * by name. For another person it adds where they were met and, if allowed, the means to remove
 * them.
 */
import {useEffect, useRef} from 'react'
import {skinOf} from '@/components/people/InitialsFace/skin'
import type {SigPerson} from '@/lib/voz/table/record'
import type {VozTableHook} from '@/state/voz/online/useSigTable'
import {openSigProfile} from '@/state/voz/profile-target'

/** Opens whoever is at the table: a person, oneself, or a player of the house. */
export function useProfiles({table, heard, kick}: VozTableHook, me: string | null) {
  const latestHeard = useRef(heard)
  useEffect(() => {
    latestHeard.current = heard
  }, [heard])

  const openPerson = (person: SigPerson, departed = false) => {
    if (person.did === me) return openSigProfile({kind: 'me', atGame: 'table', table: table?.code})
    if (!table) return
    const {code, owner, quick} = table
    // Removal is offered to the owner alone, not at quick tables and not for somebody who has
    // already gone.
    const mayKick = owner === me && !quick && !departed
    openSigProfile({
      kind: 'person',
      did: person.did,
      name: person.name,
      avatar: person.avatar ?? null,
      at: {
        game: 'sig',
        code,
        owner: owner ?? null,
        departed,
        // A function over the ref, so a profile that stays open reads the present value and not
        // the one from when it was opened.
        heard: () => latestHeard.current,
        ...(mayKick && {kick}),
      },
    })
  }
  // How well the house plays there is nobody told.
  const openHouse = (name: string) =>
    openSigProfile({
      kind: 'house',
      table: table?.code,
      house: {name, level: -1, skin: skinOf(name)},
    })
  return {openPerson, openHouse}
}
