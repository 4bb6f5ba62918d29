import * as Crypto from 'expo-crypto'

/** Bytes that nobody can guess. */
export function randomBytes(length: number): Uint8Array {
  return Crypto.getRandomBytes(length)
}

/** A new UUID of version 4. */
export function randomUUID(): string {
  return Crypto.randomUUID()
}
