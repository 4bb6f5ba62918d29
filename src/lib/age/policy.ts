/*
 * Holds the states of age assurance and the rules of the own policy, which is in force except in
 * the games app. The state is derived from the backend's `isAdult` alone, and its access is then
 * checked together with that flag before adult content is shown. The parsers turn stored or
 * received text into enum values and log what matches none.
 */
import {IS_GAMES_APP} from '@/env'
import {Logger} from '@/logger'
import {MIRVAK_MIN_AGE} from './limits'

export const logger = Logger.create(Logger.Context.AgeAssurance)

/** The own age policy is in force: the own backend says who is an adult. */
export const MIRVAK_AGE_POLICY = !IS_GAMES_APP

export enum AgeAssuranceStatus {
  Unknown = 'unknown',
  Pending = 'pending',
  Assured = 'assured',
  Blocked = 'blocked',
}

/** Only `Full` lets adult content through. */
export enum AgeAssuranceAccess {
  Unknown = 'unknown',
  None = 'none',
  Safe = 'safe',
  Full = 'full',
}

export interface AgeAssuranceState {
  status: AgeAssuranceStatus
  access: AgeAssuranceAccess
  lastInitiatedAt?: string
  error?: 'config'
}

export function signupMinAccessAge(regionAge: number): number {
  return MIRVAK_AGE_POLICY ? MIRVAK_MIN_AGE : regionAge
}

/**
 * An answer that is null or undefined is treated like false: access stays `Safe` until `isAdult`
 * is true.
 */
export function mirvakAgeAssuranceState(isAdult: boolean | null | undefined): AgeAssuranceState {
  const access = isAdult ? AgeAssuranceAccess.Full : AgeAssuranceAccess.Safe
  return {status: AgeAssuranceStatus.Unknown, access}
}

export function mirvakAdultContentDisabled(
  isAdult: boolean | null | undefined,
  access: AgeAssuranceAccess,
): boolean {
  return access !== AgeAssuranceAccess.Full || isAdult !== true
}

export function parseStatusFromString(text: string): AgeAssuranceStatus {
  // Compares with the enum's values, not its member names, and case counts: 'assured' matches,
  // 'Assured' does not.
  const status = Object.values(AgeAssuranceStatus).find(value => value === text)
  if (!status) logger.error(`parseStatusFromString: unknown status value: ${text}`)
  return status ?? AgeAssuranceStatus.Unknown
}

export function parseAccessFromString(text: string): AgeAssuranceAccess {
  const access = Object.values(AgeAssuranceAccess).find(value => value === text)
  if (!access) logger.error(`parseAccessFromString: unknown access value: ${text}`)
  return access ?? AgeAssuranceAccess.Full
}
