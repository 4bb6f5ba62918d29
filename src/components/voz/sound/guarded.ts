/** What a player can't do leaves the table silent, and nothing more. */
export function guarded(task: () => void) {
  try {
    task()
  } catch {}
}
