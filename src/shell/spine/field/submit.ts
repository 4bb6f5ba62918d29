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

/** Sends what is typed. Tells whether there was anything to send. */
export function submitWords(fallback: string): boolean {
  const words = getSpineSearch().query.trim()
  if (!words) return false
  const ask = openAsk()
  if (ask) {
    if (!ask.ask(words, fallback)) return false
    setSpineSearch({query: ''})
  } else if (isFollowed()) {
    setSpineSearch({query: words, submitted: words})
  } else {
    closeField()
    navigate('MirvakSearchResults', {q: words})
  }
  return true
}
