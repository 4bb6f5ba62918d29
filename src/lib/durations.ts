/** So many minutes as whole hours and what remains. Never below 0. */
export function hoursAndMinutes(minutes: number): {hours: number; minutes: number} {
  const whole = Math.max(0, Math.round(minutes)) || 0
  return {hours: Math.floor(whole / 60), minutes: whole % 60}
}
