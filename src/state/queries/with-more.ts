type With<Answer, More> = Answer extends unknown ? Omit<Answer, keyof More> & More : never

/**
 * An answer, and what was made of it. A copy would read each of its fields, and whoever shows it would be drawn
 * anew with every one that changes, also those that nobody asks for.
 */
export const withMore = <Answer extends object, More extends object>(answer: Answer, more: More) =>
  new Proxy(answer, {
    get: (_, name) => Reflect.get(Object.hasOwn(more, name) ? more : answer, name),
  }) as object as With<Answer, More>
