/** What `change` changes is drawn once. React waits for the end of a task by itself. */
export const batchedUpdates = (change: () => void) => change()

type Listener<News> = (news: News) => void

/** News by subject: an account's DID or a post's address. Only who listens to that subject hears them. */
export function createChannels<News>() {
  const listeners = new Map<string, Set<Listener<News>>>()
  return {
    tell(subject: string, news: News) {
      for (const listener of [...(listeners.get(subject) ?? [])]) listener(news)
    },
    listen(subject: string, listener: Listener<News>) {
      const mine = listeners.get(subject) ?? new Set()
      listeners.set(subject, mine.add(listener))
      return () => {
        mine.delete(listener)
        if (!mine.size && listeners.get(subject) === mine) listeners.delete(subject)
      }
    },
  }
}
