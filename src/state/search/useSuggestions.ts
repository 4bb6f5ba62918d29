import {suggest} from '@/lib/search/suggest'
import {useCorpus} from '@/state/search/corpus'
import {useSearchHistory} from '@/state/search/history'

/** What the typed words may become, without the words themselves where there are none. */
export function useSuggestions(typed: string): string[] {
  const corpus = useCorpus()
  const {terms} = useSearchHistory()
  const found = suggest(typed.trim(), corpus, terms)
  return found[0] ? found : found.slice(1)
}
