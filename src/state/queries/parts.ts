/** The network answers for so many posts or accounts at a time. */
const MAX_SUBJECTS = 25

/** Asks for a list in as many parts as it takes, at the same time, and joins the answers in order. */
export async function inParts<Item, Answer>(
  items: Item[],
  ask: (part: Item[]) => Promise<Answer[]>,
): Promise<Answer[]> {
  const parts: Promise<Answer[]>[] = []
  for (let i = 0; i < items.length; i += MAX_SUBJECTS) {
    parts.push(ask(items.slice(i, i + MAX_SUBJECTS)))
  }
  return (await Promise.all(parts)).flat()
}
