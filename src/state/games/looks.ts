import {createStore} from '@/base/store'
import {IS_GAMES_APP} from '@/env'
import {chosenBack, chosenFelt} from '@/lib/games/look/looks'
import {useEconomyLive, usePlayerFace, usePurse} from '@/state/games/queries/purse'
import {type TableLooks, useLooks} from './looks-context'

/** Whether there are chips to win and looks to wear. */
export const useEconomyOn = () => useEconomyLive() && IS_GAMES_APP

const stakesOff = createStore(false)

/**
 * Nobody plays for chips any more, until the app starts anew. For a backend that ends all stakes while
 * people play; nothing tells the app so.
 */
export const markStakesOff = () => stakesOff.set(true)

export function useStakesOn(): boolean {
  const areOff = stakesOff.useValue()
  return useEconomyOn() && !areOff
}

/** What a table gives to its `LooksContext`. */
export function useTableLooks(): TableLooks | undefined {
  const isOn = useEconomyOn()
  const {data: purse} = usePurse()
  if (!isOn || !purse) return undefined
  const {cardBack, felt, frame} = purse.equipped ?? {}
  return {back: chosenBack(cardBack), felt: chosenFelt(felt), frame: frame || undefined}
}

/** The frame around the face at a seat; `mine` is the seat of the player at the phone. */
export function useSeatFrame(did: string | undefined, mine: boolean): string | undefined {
  const looks = useLooks()
  const {data: face} = usePlayerFace(looks && !mine ? did : undefined)
  return mine ? looks?.frame : (looks && face?.frame) || undefined
}
