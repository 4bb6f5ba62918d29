import {
  type AgeAccess,
  type AgeRegion,
  type AgeRule,
  findAgeRegion,
} from '@/atproto/lexicon/ageassurance'
import {row, text} from '@/atproto/lexicon/read'
import {MIN_ACCESS_AGE} from './limits'

export interface AgeConfig {
  regions: AgeRegion[]
}

export interface Place {
  countryCode?: string
  regionCode?: string
}

export const readPlace = row<Place>({countryCode: text, regionCode: text})

/** What is known of an account's age without a verification. */
export interface AgeData {
  accountCreatedAt?: string
  /** Whole years. */
  declaredAge?: number
  birthdate?: string
}

/** Holds wherever the configuration names no region. */
export const DEFAULT_REGION: AgeRegion = {
  countryCode: '*',
  regionCode: undefined,
  minAccessAge: MIN_ACCESS_AGE,
  rules: [
    {
      $type: 'app.zudi.ageassurance.defs#configRegionRuleIfDeclaredOverAge',
      age: MIN_ACCESS_AGE,
      access: 'full',
    },
    {$type: 'app.zudi.ageassurance.defs#configRegionRuleDefault', access: 'none'},
  ],
}

export const findRegion = (config: AgeConfig | undefined, {countryCode = '', regionCode}: Place) =>
  config && findAgeRegion(config, {countryCode, regionCode})

export const getAgeAssuranceRegionConfigWithFallback = (
  config: AgeConfig | undefined,
  place: Place,
): AgeRegion => findRegion(config, place) ?? DEFAULT_REGION

/** Rules on an assured age never hold: only the network knows that one. */
function holds(rule: AgeRule, {accountCreatedAt, declaredAge}: AgeData): boolean {
  const created = accountCreatedAt ? Date.parse(accountCreatedAt) : Number.NaN
  switch (rule.$type) {
    case 'app.zudi.ageassurance.defs#configRegionRuleDefault':
      return true
    case 'app.zudi.ageassurance.defs#configRegionRuleIfDeclaredOverAge':
      return declaredAge !== undefined && declaredAge >= rule.age
    case 'app.zudi.ageassurance.defs#configRegionRuleIfDeclaredUnderAge':
      return declaredAge !== undefined && declaredAge < rule.age
    case 'app.zudi.ageassurance.defs#configRegionRuleIfAccountNewerThan':
      return created >= Date.parse(rule.date)
    case 'app.zudi.ageassurance.defs#configRegionRuleIfAccountOlderThan':
      return created < Date.parse(rule.date)
    default:
      return false
  }
}

/** The access that the first rule to hold gives; nothing when none does. */
export const accessIn = (region: AgeRegion, data: AgeData): AgeAccess | undefined =>
  region.rules.find(rule => holds(rule, data))?.access

/** A birth date for somebody who only said to be that old. */
export function getBirthdateStringFromAge(age: number): string {
  const today = new Date()
  return new Date(today.getFullYear() - age, today.getMonth(), today.getDate() - 1).toISOString()
}

/** Old versions stored the day of sign-up as the date of birth. */
export const isLegacyBirthdateBug = (birthdate?: string) =>
  ['2023', '2024', '2025'].some(year => birthdate?.startsWith(year))
