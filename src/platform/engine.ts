/**
 * What the app takes for granted of a list, for phones whose script engine has not learnt it. What the
 * engine lacks besides, the linter refuses (`phone-engine.grit`).
 */
const methods = {
  findLast(this: unknown[], test: (item: unknown, at: number, all: unknown[]) => unknown) {
    return this[methods.findLastIndex.call(this, test)]
  },
  findLastIndex(this: unknown[], test: (item: unknown, at: number, all: unknown[]) => unknown) {
    let at = this.length - 1
    while (at >= 0 && !test(this[at], at, this)) at--
    return at
  },
  toReversed(this: unknown[]) {
    return [...this].reverse()
  },
  toSorted(this: unknown[], compare?: (one: unknown, other: unknown) => number) {
    return [...this].sort(compare)
  },
  toSpliced(this: unknown[], ...change: [start: number, count: number, ...items: unknown[]]) {
    const copy = [...this]
    copy.splice(...change)
    return copy
  },
  with(this: unknown[], at: number, item: unknown) {
    const copy = [...this]
    copy[at < 0 ? this.length + at : at] = item
    return copy
  },
}

for (const [name, value] of Object.entries(methods)) {
  if (name in Array.prototype) continue
  Object.defineProperty(Array.prototype, name, {value, configurable: true, writable: true})
}

export {}
