/*
 * Describes the age rules of countries and regions and picks the entry that holds for a place.
 * findAgeRegion returns that entry with its rules but doesn't evaluate them.
 */
import type {Nothing, Procedure, Query} from './method'

/**
 * With Extra left at unknown the intersection adds nothing, so such a rule has just $type and
 * access.
 */
type Rule<Name extends string, Extra = unknown> = {
  $type: `app.zudi.ageassurance.defs#${Name}`
  access: AgeAccess
} & Extra

export type AgeAccess = 'unknown' | 'none' | 'safe' | 'full' | (string & {})

export type AgeRule =
  | Rule<'configRegionRuleDefault'>
  | Rule<'configRegionRuleIfDeclaredOverAge', {age: number}>
  | Rule<'configRegionRuleIfDeclaredUnderAge', {age: number}>
  | Rule<'configRegionRuleIfAssuredOverAge', {age: number}>
  | Rule<'configRegionRuleIfAssuredUnderAge', {age: number}>
  | Rule<'configRegionRuleIfAccountNewerThan', {date: string}>
  | Rule<'configRegionRuleIfAccountOlderThan', {date: string}>

export interface AgeRegion {
  countryCode: string
  regionCode?: string
  minAccessAge: number
  /** The first rule that holds gives the access. */
  rules: AgeRule[]
}

export interface AgeState {
  lastInitiatedAt?: string
  status: 'unknown' | 'pending' | 'assured' | 'blocked' | (string & {})
  access: AgeAccess
}

export interface AgeMethods {
  'app.zudi.ageassurance.getConfig': Query<Nothing, {regions: AgeRegion[]}>
  'app.zudi.ageassurance.getState': Query<
    {countryCode: string; regionCode?: string},
    {state: AgeState; metadata: {accountCreatedAt?: string}}
  >
  'app.zudi.ageassurance.begin': Procedure<
    {email: string; language: string; countryCode: string; regionCode?: string},
    AgeState
  >
}

/** The first region, in the list's order, that holds for a country and one of its regions. */
export function findAgeRegion(
  config: {regions: AgeRegion[]},
  place: {countryCode: string; regionCode?: string},
): AgeRegion | undefined {
  // An entry without a regionCode covers the whole country, so it has to come after the country's
  // regional entries: listed first, it would win for every region. A place without a regionCode
  // matches only such entries, and with no match the result is undefined.
  return config.regions.find(
    region =>
      region.countryCode === place.countryCode &&
      (!region.regionCode || region.regionCode === place.regionCode),
  )
}
