import camp from '@/../assets/games/world/camp.webp'
import caravanserai from '@/../assets/games/world/caravanserai.webp'
import emirCamp from '@/../assets/games/world/emir.webp'
import flames from '@/../assets/games/world/flames.webp'
import light from '@/../assets/games/world/light.webp'
import pillars from '@/../assets/games/world/pillars.webp'
import sand from '@/../assets/games/world/sand.webp'
import souk from '@/../assets/games/world/souk.webp'
import well from '@/../assets/games/world/well.webp'

/** What the world is made of. `scripts/game-art.mts` draws it. */
export const world = {camp, flames, light, sand}

/** The places that lie far from the camp have pictures of their own: their middle is at 0.5, 0.6. */
export const farPlaces = {well, souk, caravanserai, pillars, emirCamp}
type FarKind = keyof typeof farPlaces
export const isFar = (kind: string): kind is FarKind => kind in farPlaces
