/** How many have rated a thing, and how well, from how often each number of stars was given. */
export function ratingOf(distribution: Record<string, number> = {}) {
  const grades = Object.entries(distribution)
  const count = grades.reduce((sum, [, people]) => sum + people, 0)
  const points = grades.reduce((sum, [grade, people]) => sum + Number(grade) * people, 0)
  return {count, grade: count && points / count}
}
