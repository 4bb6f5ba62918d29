import {isSearchOnly} from '@/state/assistant/consent'
import {getAction} from '@/state/home/explore/action'
import {closeField, getSpineSearch, setSpineSearch} from '@/state/search/search'
import {navigate} from '@/state/shell/navigation/ref'
import {openAsk} from '@/state/shell/spine/claims'
import {getStage, isStageTaken} from '@/state/shell/spine/stage'

/** Somebody in front follows what is sent from the bar. */
const isFollowed = () => {
  const stage = getStage()
  return stage.here || isStageTaken(stage) || stage.business !== '' || getAction() !== undefined
}

/** Leads from the bar to all that fits the words. */
export function searchFor(words: string) {
  closeField()
  navigate('MirvakSearchResults', {q: words})
}

/** Sends what is typed. Tells whether there was anything to send. */
export function submitWords(fallback: string): boolean {
  const words = getSpineSearch().query.trim()
  if (!words) return false
  const ask = openAsk()
  if (ask && !isSearchOnly()) {
    if (!ask.ask(words, fallback)) return false
    setSpineSearch({query: ''})
  } else if (!ask && isFollowed()) {
    setSpineSearch({query: words, submitted: words})
  } else {
    searchFor(words)
  }
  return true
}
