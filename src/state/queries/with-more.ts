type With<Answer, More> = Answer extends unknown ? Omit<Answer, keyof More> & More : never

/**
 * An answer, and what was made of it. A copy would read each of its fields, and whoever shows it would be drawn
 * anew with every one that changes, also those that nobody asks for.
 */
export function withMore<Answer extends object, More extends object>(answer: Answer, more: More) {
  const holderOf = (name: PropertyKey) => (Object.hasOwn(more, name) ? more : answer)
  return new Proxy(answer, {
    get: (_, name) => Reflect.get(holderOf(name), name),
    // Whoever does copy it gets all of it.
    ownKeys: () => [...new Set([...Reflect.ownKeys(answer), ...Reflect.ownKeys(more)])],
    getOwnPropertyDescriptor: (_, name) =>
      Reflect.getOwnPropertyDescriptor(Object.hasOwn(answer, name) ? answer : more, name),
  }) as object as With<Answer, More>
}
