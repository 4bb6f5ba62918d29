import {isRecord} from '@/base/values'
import {whole} from '@/lib/games/stored'
import {HOUSE_LEVELS, type HouseLevel} from '@/lib/mariass/house/levels'
import type {MariassRules} from '@/lib/mariass/types'
import {useStorage} from '@/storage'
import {mariassStore} from './store'

/** How a local table is played. */
export interface MariassSettings
  extends Pick<MariassRules, 'mode' | 'target' | 'emji' | 'sleepCard' | 'teisEndsMatch'> {
  /** How well the house plays on the player's side, and on the other. */
  partner: HouseLevel
  rivals: HouseLevel
  /** House players plant a wrong card now and then, where one may be called out. */
  sly: boolean
  /** The cloth from above, or from one's own chair. */
  view: 'over' | 'seat'
  sound: boolean
}

const SETTINGS = ['settings']
const DEFAULTS: MariassSettings = {
  mode: 'billet',
  target: 101,
  emji: true,
  sleepCard: true,
  teisEndsMatch: true,
  partner: 'normal',
  rivals: 'normal',
  sly: true,
  view: 'over',
  sound: true,
}

/** Complete settings, whatever is stored. */
export function readSettings(raw: unknown): MariassSettings {
  const stored = isRecord(raw) ? raw : {}
  const flag = (name: 'emji' | 'sleepCard' | 'teisEndsMatch' | 'sly' | 'sound') =>
    typeof stored[name] === 'boolean' ? stored[name] : DEFAULTS[name]
  return {
    mode: stored.mode === 'turnike' ? 'turnike' : DEFAULTS.mode,
    target: whole(stored.target, 0, 1000) || DEFAULTS.target,
    emji: flag('emji'),
    sleepCard: flag('sleepCard'),
    teisEndsMatch: flag('teisEndsMatch'),
    partner: isLevel(stored.partner) ? stored.partner : DEFAULTS.partner,
    rivals: isLevel(stored.rivals) ? stored.rivals : DEFAULTS.rivals,
    sly: flag('sly'),
    view: stored.view === 'seat' ? 'seat' : DEFAULTS.view,
    sound: flag('sound'),
  }
}

const isLevel = (value: unknown): value is HouseLevel =>
  typeof value === 'string' && Object.hasOwn(HOUSE_LEVELS, value)

export const getSettings = () => readSettings(mariassStore.get(SETTINGS))

export const setSettings = (patch: Partial<MariassSettings>) =>
  mariassStore.set(SETTINGS, {...getSettings(), ...patch})

export function useTableSettings(): MariassSettings {
  const [stored] = useStorage(mariassStore, SETTINGS)
  return readSettings(stored)
}

/** The rules of a new table, here or online. */
export const rulesFrom = ({mode, target, emji, sleepCard, teisEndsMatch}: MariassSettings) => ({
  mode,
  target,
  emji,
  sleepCard: emji && sleepCard,
  teisEndsMatch,
})
