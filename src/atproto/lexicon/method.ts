/** A read: its parameters go into the query, where a list repeats its name. */
export interface Query<Params, Output> {
  kind: 'query'
  input: Params
  output: Output
}

/** A write: its input is the body. */
export interface Procedure<Input, Output = void> {
  kind: 'procedure'
  input: Input
  output: Output
}

// biome-ignore lint/complexity/noBannedTypes: a call without parameters also takes an empty record
export type Nothing = {}

export interface Paging {
  limit?: number
  cursor?: string
}
