/** Whether a birthday of this age has passed. */
export function isOlderThan(birthDate: string, years: number) {
  const birthday = new Date(birthDate)
  birthday.setFullYear(birthday.getFullYear() + years)
  return birthday.getTime() <= Date.now()
}
