/*
 * Reads Kotlin sources with patterns, not a real parser, and checks values from JavaScript against
 * the types found there. The constructor gathers enums and record classes by name; fault then
 * walks a type and its value together, through lists and nested records, and stops at the first
 * thing that doesn't fit. A type that it doesn't know is let through, so silence means that no
 * fault was found, not that the value was fully checked.
 */
import type {Any} from '../engine/realm'

interface Field {
  name: string
  type: string
  isNeeded: boolean
}

const SIMPLE: Record<string, string> = {
  Boolean: 'boolean',
  Double: 'number',
  Float: 'number',
  Int: 'number',
  Long: 'number',
  Number: 'number',
  String: 'string',
  Uri: 'string',
  URL: 'string',
  URI: 'string',
}

/** The text between a bracket and the one that closes it. */
export function inside(text: string, from: number) {
  // The character at the start decides which pair is counted; anything but a round bracket is
  // taken for a curly one.
  const [open, close] = text[from] === '(' ? '()' : '{}'
  let depth = 0
  for (let at = from; at < text.length; at++) {
    if (text[at] === open) depth++
    // The depth makes inner pairs part of the text: for "a(b(c)d)" from 1 it goes 1, 2, 1, 0 and
    // gives "b(c)d".
    if (text[at] === close && --depth === 0) return text.slice(from + 1, at)
  }
  return text.slice(from + 1)
}

const FIELD =
  /((?:@\w+(?:\([^)]*\))?\s*)*@Field(?:\([^)]*\))?\s*(?:@\w+\s*)*)(?:\w+\s+)*va[lr] (\w+)\s*:\s*([\w.]+(?:<[^=\n]*>)?\??)/g

/** Records and choices that one library's Kotlin knows: it takes an argument only if all of it fits. */
export class KotlinTypes {
  private readonly choices = new Map<string, (string | number)[]>()
  private readonly records = new Map<string, Field[]>()

  constructor(texts: string[]) {
    for (const text of texts) {
      for (const [, name, , body] of text.matchAll(
        /\benum class (\w+)\s*(\([^)]*\))?[^{]*\{([\s\S]*?)(?:;|\n\s*\})/g,
      )) {
        const words = [
          ...body.matchAll(
            /^\s*([A-Z]\w*)\s*(?:\(\s*(?:\w+\s*=\s*)?("[^"]*"|-?\d+)?[^\n]*)?,?\s*$/gm,
          ),
        ]
        // A constant stands for its first argument if that is a text or a whole number, else for
        // its own name: LOW("low") gives "low", HIGH(2) gives 2, and AUTO gives "AUTO".
        this.choices.set(
          name,
          words.map(([, word, value]) => (value ? JSON.parse(value) : word)),
        )
      }
      for (const {0: whole, 1: name, index} of text.matchAll(/\bclass (\w+)\s*/g)) {
        // This place moves on past the name, the constructor with its two brackets and the
        // parents, to where the body may open. Fields can stand in the constructor or the body, so
        // both are searched together.
        let at = index + whole.length
        const given = text[at] === '(' ? inside(text, at) : ''
        if (given) at += given.length + 2
        const parents = /^\s*:([^{\n]*)/.exec(text.slice(at, at + 300))
        if (!parents?.[1].includes('Record')) continue
        at += parents[0].length
        const body = given + (text[at] === '{' ? inside(text, at) : '')
        const fields = [...body.matchAll(FIELD)]
        this.records.set(
          name,
          fields.map(([, marks, field, type]) => ({
            name: /key\s*=\s*"(\w+)"/.exec(marks)?.[1] ?? field,
            type,
            isNeeded: marks.includes('@Required'),
          })),
        )
      }
    }
  }

  /** What doesn't fit, with the way to it. */
  fault(type: string, value: Any, path: string): string | undefined {
    const plain = type.replace(/\?$/, '').trim()
    if (value === null || value === undefined) {
      return type.trim().endsWith('?') ? undefined : `${path} of type ${type} can't be ${value}`
    }
    const simple = SIMPLE[plain]
    if (simple) {
      // An address may come as an object that turns into a text.
      const fits = typeof value === simple || (/^UR/i.test(plain) && typeof value === 'object')
      return fits ? undefined : `${path} must be ${plain}, not ${typeof value}`
    }
    const [, outer, inner] = /^(\w+)<(.*)>$/.exec(plain) ?? []
    if (/^(List|Array|Set)$/.test(outer ?? '')) {
      if (!Array.isArray(value)) return `${path} must be a list`
      // The path grows on the way down: List<Int> with [1, "a"] at "sizes" gives "sizes[1] must be
      // Int, not string".
      return value.map((one, at) => this.fault(inner, one, `${path}[${at}]`)).find(Boolean)
    }
    const words = this.choices.get(plain)
    // An enum whose constants couldn't be read has an empty list, and accepts any value.
    if (words?.length)
      return words.includes(value) ? undefined : `${path}: ${plain} has no ${JSON.stringify(value)}`
    for (const {name, type, isNeeded} of this.records.get(plain) ?? []) {
      // Leaving a field out is a fault only if it is required, whereas null goes on to the check
      // below and needs a type with "?". Fields that the record doesn't know aren't looked at.
      if (value[name] === undefined) {
        if (isNeeded) return `${path}.${name} is missing`
        continue
      }
      const fault = this.fault(type, value[name], `${path}.${name}`)
      if (fault) return fault
    }
  }
}
