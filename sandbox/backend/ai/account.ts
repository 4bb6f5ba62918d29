import type {Fields} from '../../http/fields'
import {perWorld} from '../../world/per-world'
import {refused} from '../commerce/requests'

/** What the assistant knows of each account beside its records. */
export const talksOf = perWorld(() => {
  const asked = new Map<string, number>()
  const languages = new Map<string, string>()
  return {
    /** Counts a question. */
    count(did: string) {
      const queriesUsed = (asked.get(did) ?? 0) + 1
      asked.set(did, queriesUsed)
      return {queriesUsed}
    },
    /** In which language somebody asked last. */
    languageOf: (did: string) => languages.get(did) ?? 'en',
    speaks: (did: string, language: string) => languages.set(did, language),
  }
})

/** The fields that both ways of asking have, checked as a real assistant would. */
export function questionOf(body: Fields) {
  const query = body.text('query')
  const context = body.record('context')
  for (const turn of body.list('history') as {role?: unknown; text?: unknown}[]) {
    if (typeof turn.role !== 'string' || typeof turn.text !== 'string') {
      throw refused('"history" must hold turns')
    }
  }
  if (typeof context.source !== 'string') throw refused('"context" must name its source')
  return {query, language: String(context.language ?? 'en'), source: context.source}
}
