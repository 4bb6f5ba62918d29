/** Whether a reader can see the change that led to this state and count. */
export function decideShouldRoll(isSet: boolean, count: number): boolean {
  if (!isSet && count === 1) return true
  if (count > 1 && count < 1000) return true
  if (count <= 0) return false
  return count % 100 === (isSet ? 0 : 99)
}
