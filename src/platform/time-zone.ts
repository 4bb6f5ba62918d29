/** The phone's time zone by its name ("Africa/Casablanca"). */
export function readTimeZone(): string {
  return Intl.DateTimeFormat().resolvedOptions().timeZone || 'UTC'
}
