/*
 * Supplies the fixed choices for an avatar that is built from a sign on a coloured ground. The
 * list of names is the source of the name type, and that type in turn forces the lookup table to
 * have an entry for each name. The table pairs a name with the icon component that draws it. All
 * of it is constant data, built once when the module loads.
 */
import {Alien_Stroke2_Corner0_Rounded as Alien} from '@/components/icons/Alien'
import {Apple_Stroke2_Corner0_Rounded as Apple} from '@/components/icons/Apple'
import {At_Stroke2_Corner0_Rounded as At} from '@/components/icons/At'
import {Atom_Stroke2_Corner0_Rounded as Atom} from '@/components/icons/Atom'
import {Celebrate_Stroke2_Corner0_Rounded as Celebrate} from '@/components/icons/Celebrate'
import {EmojiArc_Stroke2_Corner0_Rounded as EmojiArc} from '@/components/icons/EmojiArc'
import {EmojiHeartEyes_Stroke2_Corner0_Rounded as EmojiHeartEyes} from '@/components/icons/EmojiHeartEyes'
import {Explosion_Stroke2_Corner0_Rounded as Explosion} from '@/components/icons/Explosion'
import {GameController_Stroke2_Corner0_Rounded as GameController} from '@/components/icons/GameController'
import {Lab_Stroke2_Corner0_Rounded as Lab} from '@/components/icons/Lab'
import {Leaf_Stroke2_Corner0_Rounded as Leaf} from '@/components/icons/Leaf'
import {MusicNote_Stroke2_Corner0_Rounded as MusicNote} from '@/components/icons/MusicNote'
import {Rose_Stroke2_Corner0_Rounded as Rose} from '@/components/icons/Rose'
import {Shaka_Stroke2_Corner0_Rounded as Shaka} from '@/components/icons/Shaka'
import type {IconComponent} from '@/components/icons/template'
import {UFO_Stroke2_Corner0_Rounded as UFO} from '@/components/icons/UFO'
import {Zap_Stroke2_Corner0_Rounded as Zap} from '@/components/icons/Zap'

/** The signs and grounds of which an avatar can be made. */
export const emojiNames = [
  'at',
  'arc',
  'heartEyes',
  'alien',
  'apple',
  'atom',
  'celebrate',
  'gameController',
  'leaf',
  'musicNote',
  'rose',
  'shaka',
  'ufo',
  'zap',
  'explosion',
  'lab',
] as const

/**
 * The union 'at' | 'arc' | 'heartEyes' and so on. It depends on the "as const" above: without it
 * this would be plain string, and the table below would accept missing entries.
 */
export type EmojiName = (typeof emojiNames)[number]

/**
 * A name added to the list without an entry here does not compile, and neither does an entry under
 * an unlisted key. The inner name is only checked to be some EmojiName, so at: {name: 'leaf'}
 * would compile; keep key and name equal by hand.
 */
export const emojiItems: Record<EmojiName, {name: EmojiName; component: IconComponent}> = {
  at: {name: 'at', component: At},
  arc: {name: 'arc', component: EmojiArc},
  heartEyes: {name: 'heartEyes', component: EmojiHeartEyes},
  alien: {name: 'alien', component: Alien},
  apple: {name: 'apple', component: Apple},
  atom: {name: 'atom', component: Atom},
  celebrate: {name: 'celebrate', component: Celebrate},
  gameController: {name: 'gameController', component: GameController},
  leaf: {name: 'leaf', component: Leaf},
  musicNote: {name: 'musicNote', component: MusicNote},
  rose: {name: 'rose', component: Rose},
  shaka: {name: 'shaka', component: Shaka},
  ufo: {name: 'ufo', component: UFO},
  zap: {name: 'zap', component: Zap},
  explosion: {name: 'explosion', component: Explosion},
  lab: {name: 'lab', component: Lab},
}

/**
 * Typed as string[], not as literals like the names, so the compiler does not check a colour
 * against this list.
 */
export const avatarColors = ['#FE8311', '#FED811', '#73DF84', '#1185FE', '#EF75EA', '#F55454']
