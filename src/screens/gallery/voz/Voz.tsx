import {Coach} from './Coach'
import {Match} from './Match'
import {Menus} from './Menus'
import {Players} from './Players'
import {Scenes} from './Scenes'
import {Seats} from './Seats'
import {Words} from './Words'

/** Voz: who sits round its board, and what the table says. */
export const Voz = () => (
  <>
    <Match />
    <Seats />
    <Words />
    <Coach />
    <Players />
    <Menus />
    <Scenes />
  </>
)
