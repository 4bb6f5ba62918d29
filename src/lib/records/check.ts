/**
 * Whether a value says of itself that it is of this kind. Its other fields are not looked at, and may be
 * anything: it came from somebody else's repository.
 */
export function dangerousIsType<T>(
  value: unknown,
  check: (value: unknown) => value is T,
): value is T {
  return check(value)
}

/** Whether a value fits its kind in every field. */
export function validate(
  value: unknown,
  validator: (value: unknown) => {success: boolean},
): boolean {
  return validator(value).success
}
