import type {SigState} from '../engine/types'
import {sayName} from '../table/say-name'
import {houseNameIn} from '../words/house-names'

interface Named {
  state: Pick<SigState, 'seats'>
  names: readonly string[]
  held: readonly (string | null)[]
}

/** By seat, as this phone writes them: the host's may write players of the house in another script. */
export const hostedNames = ({state, names, held}: Named, arabic: boolean) =>
  state.seats.map(({house}, at) => {
    const name = names[at] ?? ''
    return (house && !held[at] && houseNameIn(name, arabic)) || sayName(name)
  })
