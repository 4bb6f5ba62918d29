/**
 * Returns null on each render and takes no props.
 */
export function VerificationRequestScreen() {
  return null
}
