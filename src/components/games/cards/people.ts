/*
 * Builds the picture on a court card as a flat list of shapes, where each later shape covers the
 * earlier ones. personOf starts with the ground and the mantle in the colours of the suit, then
 * adds what the builder for the rank returns. Parts that are the same in every suit are constants,
 * and those that take its colours are functions of a Cloth. They share the card's coordinates,
 * with the middle at x 50, so moving one part alone pulls it away from its neighbours.
 */
import {T} from '@/lib/games/look/table'
import type {Rank, Suit} from '@/lib/mariass/deck'
import {circle, diamond, rays, type Shape, star} from './shape'

/**
 * Who lives on the court cards: a king with a white turban, a queen in a long veil, and a young man whose
 * turban covers his mouth. Drawn in the card's own box of 100 by 140, to be cut off at their niche.
 */

export interface Cloth {
  /**
   * The mantle and the sleeve, and also the queen's veil and the jack's turban.
   */
  cloth: string
  /** Folds and hems. */
  light: string
  /** Behind the person, and the rays in it. */
  ground: string
  ray: string
}

/** What the people of each suit wear. */
const CLOTHS: Readonly<Record<Suit, Cloth>> = {
  H: {cloth: '#C3313A', light: '#F0705A', ground: '#4A0E22', ray: '#7C1E2E'},
  S: {cloth: '#2559A8', light: '#5E9BE8', ground: '#0B1B3C', ray: '#15325C'},
  C: {cloth: '#137A62', light: '#46B892', ground: '#06302A', ray: '#0F4B40'},
  D: {cloth: '#E07B1E', light: '#FFB65A', ground: '#4A1F0E', ray: '#7A3A16'},
}

const {gold: GOLD, goldBright: BRIGHT, goldDeep: DEEP} = T
const SKIN = '#C08253'
const SHADE = '#9C5F3C'
const HAIR = '#1B1018'
const LINEN = '#FFF8E6'
const LINEN_SHADE = '#F6EAD0'
const LEAF = '#3FA36A'

/** The side that is turned from the light. */
const dark = (path: string, opacity = 0.17): Shape => ({path, fill: '#000000', opacity})

/**
 * The rectangle is larger than the niche that Court cuts it to, so no gap shows at the edge.
 */
const ground = ({ground, ray}: Cloth): Shape[] => [
  {path: 'M18 12H82V128H18Z', fill: ground},
  {path: rays(50, 44, 60, 20), fill: ray},
]

/**
 * The whole mantle comes first, then its right half from x 50 again in thin black. That way one
 * shade works for all four cloths.
 */
const mantle = ({cloth}: Cloth): Shape[] => [
  {
    path: 'M20 130V75C20 66 28 61.5 36 59C42 57 45 56 46 53H54C55 56 58 57 64 59C72 61.5 80 66 80 75V130Z',
    fill: cloth,
  },
  dark('M50 130V56H54C55 56 58 57 64 59C72 61.5 80 66 80 75V130Z'),
]

/** The front of the shirt, which bears the rank and the suit. */
const SHIRT: Shape[] = [
  {
    path: 'M42 56.5C36.5 58 33.6 59.5 33 65C32.5 84 32.3 104 32.2 124H67.8C67.7 104 67.5 84 67 65C66.4 59.5 63.5 58 58 56.5Q50 60 42 56.5Z',
    fill: LINEN,
  },
  {
    path: 'M50 58.2Q54 58 58 56.5C63.5 58 66.4 59.5 67 65C67.5 84 67.7 104 67.8 124H50Z',
    fill: LINEN_SHADE,
  },
  {
    path: 'M42 56.5C36.5 58 33.6 59.5 33 65C32.5 84 32.3 104 32.2 124M58 56.5C63.5 58 66.4 59.5 67 65C67.5 84 67.7 104 67.8 124',
    stroke: GOLD,
    width: 1.8,
  },
  {path: 'M38 88.6H47M53 88.6H62', stroke: GOLD, width: 0.7},
  {path: diamond(50, 88.6, 1.5, 2.2), fill: GOLD},
]

/**
 * The order matters: skin, the shaded half, the whites of the eyes, the pupils, and the lids over
 * them. Brows and mouth are left out, because they differ from person to person.
 */
const FACE: Shape[] = [
  {path: 'M43 41C42.6 49 45.6 55 50 55C54.4 55 57.4 49 57 41Q50 34 43 41Z', fill: SKIN},
  {
    path: 'M50 37V45.5L51.2 49.2L50 49.7V55C54.4 55 57.4 49 57 41Q54 37 50 37Z',
    fill: SHADE,
    opacity: 0.6,
  },
  {
    path: 'M44.8 45.4C45.9 44 47.5 44.1 48.5 45.5C47.3 46.4 45.8 46.3 44.8 45.4ZM51.5 45.5C52.5 44.1 54.1 44 55.2 45.4C54.2 46.3 52.7 46.4 51.5 45.5Z',
    fill: '#FFF4E0',
  },
  {path: circle(46.7, 45.2, 0.8) + circle(53.3, 45.2, 0.8), fill: HAIR},
  {
    path: 'M44.4 45.2C45.7 43.5 47.4 43.6 48.6 45.3M51.4 45.3C52.6 43.6 54.3 43.5 55.6 45.2',
    stroke: HAIR,
    width: 0.65,
  },
]

/**
 * Apart from FACE because the king's are pale, while the queen and the jack have them in the
 * colour of their hair.
 */
const brows = (stroke: string): Shape => ({
  path: 'M44.4 42.7C45.6 41.6 47.5 41.7 48.7 42.6M51.3 42.6C52.5 41.7 54.4 41.6 55.6 42.7',
  stroke,
  width: 0.8,
})

/**
 * It has to come after FACE: its lower edge runs at about y 39.8 in the middle, and the face
 * reaches up to 37.5, so the turban hides the top of it. The king's is pale with gold folds, the
 * jack's takes both colours from his cloth.
 */
const turban = (fill: string, fold: string): Shape[] => [
  {
    path: 'M40.2 42.5C34.5 34 40 24.4 50 24.4C60 24.4 65.5 34 59.8 42.5C55 38.9 45 38.9 40.2 42.5Z',
    fill,
  },
  dark('M50 24.4C60 24.4 65.5 34 59.8 42.5C57.4 40.7 53.7 39.8 50 39.8Z'),
  {
    path: 'M38.4 36.5C42 30 54 26.5 61 31M40.6 29.8C45 26 54 25.4 58 27.6M39.5 40.5C46 33.5 55 33 61.4 36.8',
    stroke: fold,
    width: 0.6,
  },
]

/** On the forehead of each. */
const STAR: Shape = {path: star(50, 33.36, 7.36), fill: DEEP, stroke: BRIGHT, width: 0.9}

/** Closed around what is held upright, above a wide sleeve. */
const hand = (x: number, {cloth, light}: Cloth): Shape[] => [
  {
    path: `M${x - 3.4} 92H${x + 3.4}C${x + 3.8} 102 ${x + 5} 112 ${x + 6} 124H${x - 6}C${x - 5} 112 ${x - 3.8} 102 ${x - 3.4} 92Z`,
    fill: cloth,
  },
  {
    path: `M${x - 1.2} 97C${x - 1.4} 105 ${x - 2} 112 ${x - 2.6} 120M${x + 1.4} 99C${x + 1.8} 106 ${x + 2.4} 112 ${x + 3} 120`,
    stroke: light,
    width: 0.6,
  },
  {
    path: `M${x - 3} 85C${x - 3} 82.6 ${x + 3} 82.6 ${x + 3} 85V89.5C${x + 3} 91.8 ${x - 3} 91.8 ${x - 3} 89.5Z`,
    fill: SKIN,
  },
  {
    path: `M${x - 2.8} 86.3H${x + 2.8}M${x - 2.8} 88.3H${x + 2.8}`,
    stroke: SHADE,
    width: 0.6,
  },
  {path: `M${x - 3.6} 91.2H${x + 3.6}V93.8H${x - 3.6}Z`, fill: GOLD},
]

/**
 * The staff stands at x 29.8, the same x that king passes to hand. The hand is drawn later and
 * covers the staff from about y 83 down, so it seems to grip it. Change both numbers together.
 */
const SCEPTRE: Shape[] = [
  {path: 'M29.8 54V116', stroke: GOLD, width: 1.8},
  {path: diamond(29.8, 49.4, 5.6, 3.2), fill: BRIGHT},
  {path: 'M29.8 43.8L33 49.4L29.8 55Z', fill: GOLD},
]

/**
 * The stem stands at x 70.6, where queen places her hand, and ends at y 88 behind the fingers. The
 * flower comes last and covers the top of the stem.
 */
const ROSE: Shape[] = [
  {path: 'M70.6 63V88', stroke: LEAF, width: 1.3},
  {
    path: 'M70.6 77Q74.4 75 74.2 71Q70.9 71.6 70.6 77ZM70.6 73Q66.8 71.4 67 67.5Q70.3 68 70.6 73Z',
    fill: LEAF,
  },
  {
    path: 'M70.6 52.5C74.2 52.5 75.6 55.4 75 58C74.4 61.4 72.6 63.4 70.6 63.4C68.6 63.4 66.8 61.4 66.2 58C65.6 55.4 67 52.5 70.6 52.5Z',
    fill: '#FFD9D0',
  },
  {
    path: 'M66.3 57Q68.6 59.8 70.6 57Q72.6 59.8 74.9 57M68.9 55.2Q70.6 56.8 72.3 55.2',
    stroke: '#D8574C',
    width: 0.7,
  },
]

/**
 * The darker half lies over the right side of the blade and gives it a ridge. The gold collar
 * comes last, to hide the joint at y 57. The shaft shares x 29.8 with the jack's hand.
 */
const SPEAR: Shape[] = [
  {path: 'M29.8 57V116', stroke: '#A9713A', width: 1.6},
  {path: 'M29.8 43C32.8 48 33 52 31.4 57H28.2C26.6 52 26.8 48 29.8 43Z', fill: '#E6EBF0'},
  {path: 'M29.8 43C32.8 48 33 52 31.4 57H29.8Z', fill: '#AEB8C2'},
  {path: 'M27.6 57H32V59H27.6Z', fill: GOLD},
]

/**
 * The beard lies over the chin and the collar, down to y 59.4, so it follows SHIRT and FACE, and
 * the mouth is painted on top of it. STAR needs the turban beneath it, and the hand closes the
 * list so that it covers the sceptre.
 */
const king = (cloth: Cloth): Shape[] => [
  ...SHIRT,
  ...FACE,
  brows('#D9CFC0'),
  {
    path: 'M42.9 45C43.6 48.6 46 49.6 48 49.3Q50 48.7 52 49.3C54 49.6 56.4 48.6 57.1 45C57.9 51 55.6 55.6 50 59.4C44.4 55.6 42.1 51 42.9 45Z',
    fill: '#F1EADD',
  },
  {
    path: 'M50 49V59.4C55.6 55.6 57.9 51 57.1 45C56.4 48.6 54 49.6 52 49.3Z',
    fill: '#C8BEB2',
  },
  {path: 'M48 51.4Q50 50.6 52 51.4Q50 53 48 51.4Z', fill: '#8A3A34'},
  ...turban('#FBF3E4', DEEP),
  STAR,
  ...SCEPTRE,
  ...hand(29.8, cloth),
]

/**
 * Her veil, her hair and her neck come before the shirt and the face, since they lie behind them.
 * The hair over the forehead and the gold hem of the veil follow after FACE, because they lie in
 * front. She holds her flower on the right, so her hand stands at 70.6 and not at 29.8.
 */
const queen = (cloth: Cloth): Shape[] => [
  {
    path: 'M50 23.5C39.5 23.5 36 32 36.6 42C37 51 34 58 24 66H76C66 58 63 51 63.4 42C64 32 60.5 23.5 50 23.5Z',
    fill: cloth.cloth,
  },
  dark('M50 23.5C60.5 23.5 64 32 63.4 42C63 51 66 58 76 66H50Z'),
  {path: 'M42 40C40 48 42 55 45.5 58H54.5C58 55 60 48 58 40C56 32 44 32 42 40Z', fill: HAIR},
  {path: 'M46.5 50H53.5V56L50 59L46.5 56Z', fill: SHADE},
  ...SHIRT,
  ...FACE,
  brows(HAIR),
  {
    path: 'M42.7 44.5C42.5 38.5 46 36.5 50 35.5C54 36.5 57.5 38.5 57.3 44.5C59 38 55.5 33 50 33C44.5 33 41 38 42.7 44.5Z',
    fill: HAIR,
  },
  {path: 'M48 51.6C49.2 50.7 50.8 50.7 52 51.6C50.9 53.2 49.1 53.2 48 51.6Z', fill: '#B5343C'},
  {
    path: 'M40.2 57.6C42.5 53 39.5 47 40 40.5C40.3 33.5 44 29.5 50 29.5C56 29.5 59.7 33.5 60 40.5C60.5 47 57.5 53 59.8 57.6',
    stroke: GOLD,
    width: 1.3,
  },
  {path: circle(42.6, 50.5, 1.1) + circle(57.4, 50.5, 1.1), fill: BRIGHT},
  {path: circle(42.6, 53.4, 1.5) + circle(57.4, 53.4, 1.5), fill: GOLD},
  STAR,
  ...ROSE,
  ...hand(70.6, cloth),
]

/**
 * No mouth is drawn, as the cloth covers the face from about y 47 down and leaves the eyes at y 45
 * free. The loose end at the right comes after the turban, so that it seems to hang from it.
 */
const jack = (cloth: Cloth): Shape[] => [
  ...SHIRT,
  ...FACE,
  brows(HAIR),
  {
    path: 'M41.6 46.8C45 48.9 55 48.9 58.4 46.8C59.6 53 56 57.6 50 60C44 57.6 40.4 53 41.6 46.8Z',
    fill: cloth.cloth,
  },
  dark('M50 48.4C54 48.4 57 47.7 58.4 46.8C59.6 53 56 57.6 50 60Z'),
  {
    path: 'M41.8 50C46 52.2 54 52.2 58.2 50M43 53.7C47 55.4 53 55.4 57 53.7',
    stroke: cloth.light,
    width: 0.6,
  },
  ...turban(cloth.cloth, cloth.light),
  {
    path: 'M59.5 39.5C63.5 43 64.5 50 62.5 57L58.5 55.5C60.5 50 60 45 58.5 41.5Z',
    fill: cloth.cloth,
  },
  {path: 'M61 43C62.8 47.5 62.5 52 61 55.5', stroke: cloth.light, width: 0.6},
  STAR,
  ...SPEAR,
  ...hand(29.8, cloth),
]

/**
 * A number rank has no builder here, so personOf gives it the ground and the mantle alone. The
 * builders are constants, so this table has to stand below them.
 */
const PEOPLE: Partial<Record<Rank, (cloth: Cloth) => Shape[]>> = {J: jack, Q: queen, K: king}

/** The person of a court card, before the colours of the suit. */
export function personOf(rank: Rank, suit: Suit): Shape[] {
  const cloth = CLOTHS[suit]
  // The queen of hearts gets two shapes of ground, two of the red mantle, then her own. The list
  // is new on each call, but the shapes from SHIRT, FACE and the other constants are shared
  // between cards, so a caller must not change them.
  return [...ground(cloth), ...mantle(cloth), ...(PEOPLE[rank]?.(cloth) ?? [])]
}
