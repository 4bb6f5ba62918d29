type Refuse = (message: string) => Error

/** Reads the fields of a request and refuses those that a real server would refuse. */
export class Fields {
  constructor(
    readonly all: Record<string, unknown>,
    private readonly refuse: Refuse,
  ) {}

  has(name: string) {
    return this.all[name] !== undefined && this.all[name] !== null
  }

  text(name: string): string {
    const value = this.all[name]
    if (typeof value !== 'string') throw this.refuse(`"${name}" must be a string`)
    return value
  }

  textOr<T>(name: string, otherwise: T): string | T {
    return this.has(name) ? this.text(name) : otherwise
  }

  /** A number, also when it travels as the text of a query. */
  number(name: string, otherwise?: number): number {
    const value = this.all[name]
    if (!this.has(name) && otherwise !== undefined) return otherwise
    const number = typeof value === 'string' && value !== '' ? Number(value) : value
    if (typeof number !== 'number' || !Number.isFinite(number)) {
      throw this.refuse(`"${name}" must be a number`)
    }
    return number
  }

  /** A page size: 1 to `most`. */
  limit(otherwise = 50, most = 100): number {
    const limit = this.number('limit', otherwise)
    if (!Number.isInteger(limit) || limit < 1 || limit > most) {
      throw this.refuse(`"limit" must be an integer between 1 and ${most}`)
    }
    return limit
  }

  flag(name: string, otherwise = false): boolean {
    const value = this.all[name]
    if (!this.has(name)) return otherwise
    if (value === true || value === 'true') return true
    if (value === false || value === 'false') return false
    throw this.refuse(`"${name}" must be a boolean`)
  }

  list(name: string): unknown[] {
    const value = this.all[name]
    if (!Array.isArray(value)) throw this.refuse(`"${name}" must be an array`)
    return value
  }

  /** A list of texts; one value of a query counts as a list of one. */
  texts(name: string, most = Number.POSITIVE_INFINITY): string[] {
    const value = this.all[name]
    const list = typeof value === 'string' ? [value] : (value ?? [])
    if (!Array.isArray(list) || list.some(item => typeof item !== 'string')) {
      throw this.refuse(`"${name}" must be an array of strings`)
    }
    if (list.length > most) throw this.refuse(`"${name}" must not have more than ${most} elements`)
    return list
  }

  record(name: string): Record<string, unknown> {
    const value = this.all[name]
    if (!isRecord(value)) throw this.refuse(`"${name}" must be an object`)
    return value
  }
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value)
}

/** The parameters of a query: a name given several times is a list. */
export function queryFields(search: URLSearchParams): Record<string, unknown> {
  const fields: Record<string, unknown> = {}
  for (const name of new Set(search.keys())) {
    const values = search.getAll(name)
    fields[name] = values.length > 1 ? values : values[0]
  }
  return fields
}
