import {IS_GAMES_APP, IS_NATIVE} from './index'

/** The main edition, as against the games edition. */
export const IS_MIRVAK_V1 = IS_NATIVE && !IS_GAMES_APP
