export function ScheduledPostsScreen() {
  return null
}
