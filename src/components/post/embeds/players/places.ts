const KEPT = 30

/** Where videos were left, in seconds: they go on from there in the thread, and back in the feed. */
const places = new Map<string, number>()

export const placeOf = (playlist: string) => places.get(playlist) ?? 0

export function keepPlace(playlist: string, seconds: number) {
  places.delete(playlist)
  places.set(playlist, seconds)
  if (places.size > KEPT) places.delete(places.keys().next().value ?? '')
}
