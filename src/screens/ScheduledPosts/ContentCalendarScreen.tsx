export function ContentCalendarScreen() {
  return null
}
