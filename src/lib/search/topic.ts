/** A link may carry a topic encoded once more. What can't be decoded is meant as it stands. */
export function readTopic(topic: string): string {
  try {
    return decodeURIComponent(topic)
  } catch {
    return topic
  }
}
