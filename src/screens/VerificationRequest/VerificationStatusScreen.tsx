/**
 * Draws nothing and reads no state, wherever it is mounted.
 */
export function VerificationStatusScreen() {
  return null
}
