/**
 * Draws the games' pictures into `assets/games/`: `node --import tsx scripts/game-art.mts [name …]`.
 * Run it after a drawing in `scripts/pictures/` has changed.
 */
import {drawPictures} from './pictures/draw'
import {mariass} from './pictures/mariass'
import {ronda} from './pictures/ronda'
import {mariassTile, rondaTile, sigTile, sticks} from './pictures/tiles'
import {voz} from './pictures/voz'
import * as world from './pictures/world'

const card = {width: 900, height: 1125}
const tile = {width: 336, height: 336}
/**
 * The name becomes the path under assets/games/, without its ending, and is also what the command
 * line asks for. The world's drawings bring their own sizes.
 */
const ALL = [
  {name: 'sig', svg: voz, ...card},
  {name: 'mariass', svg: mariass, ...card},
  {name: 'ronda', svg: ronda, ...card},
  {name: 'sig-tile', svg: sigTile, ...tile},
  {name: 'mariass-tile', svg: mariassTile, ...tile},
  {name: 'ronda-tile', svg: rondaTile, ...tile},
  {name: 'sticks', svg: sticks, width: 304, height: 264},
  {name: 'world/sand', ...world.sand},
  {name: 'world/light', ...world.light},
  {name: 'world/flames', ...world.flames},
  {name: 'world/camp', ...world.camp},
  {name: 'world/well', ...world.well},
  {name: 'world/souk', ...world.souk},
  {name: 'world/caravanserai', ...world.caravanserai},
  {name: 'world/pillars', ...world.pillars},
  {name: 'world/emir', ...world.emir},
]

/**
 * Without names everything is drawn. A name has to match in full: sig draws the card but not
 * sig-tile, world/sand needs its folder, and one that matches nothing is passed over without a
 * word.
 */
const wanted = process.argv.slice(2)
await drawPictures(
  ALL.filter(({name}) => !wanted.length || wanted.includes(name)).map(({name, ...drawing}) => ({
    ...drawing,
    file: `assets/games/${name}.webp`,
  })),
)
