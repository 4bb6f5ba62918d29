/**
 * Renders nothing: whatever mounts it gets no output from it.
 */
export function BadgeRequestsScreen() {
  return null
}
