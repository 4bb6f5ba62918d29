/** Stands for any number of picks where a group of options is stored. */
export const FOOD_ANY_NUMBER = 99

interface Bounds {
  required: boolean
  min: number
  max: number
}

/** How many options of a group one takes at least and at most. */
export function groupPickBounds({required, min, max}: Bounds) {
  const most = max > 0 && max < FOOD_ANY_NUMBER ? max : Number.POSITIVE_INFINITY
  return {min: Math.min(most, Math.max(required ? 1 : 0, min)), max: most}
}
