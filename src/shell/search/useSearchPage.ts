import {useLingui} from '@lingui/react/macro'
import type {PostView} from '@/atproto/lexicon/feed'
import * as Toast from '@/components/Toast'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {askToDrop} from '@/screens/assistant/ask/recent/ask-to-drop'
import {dropFromHistory} from '@/state/assistant/conversations/history'
import {setAskResults} from '@/state/home/explore/ask'
import {beginRide} from '@/state/home/explore/begin'
import {flyToBar, type WordPlace} from '@/state/home/explore/word-flight'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSearchHistory} from '@/state/search/history'
import {setSpineSearch} from '@/state/search/search'
import {closeStripSearch, rememberHandedOn} from '@/state/search/strip-search'
import {navigate} from '@/state/shell/navigation/ref'
import {openPlusSheet} from '@/state/shell/plus-sheet/plus-store'
import {openAsk, openAskSurface} from '@/state/shell/spine/claims'
import {getStage} from '@/state/shell/spine/stage'
import type {Act} from './Ideas'

interface Options {
  onLeaveUnder: () => void
  clip?: PostView
}

/** What the search page does with what is typed or pressed on it. */
export function useSearchPage({onLeaveUnder, clip}: Options) {
  const {t, i18n} = useLingui()
  const haptic = useHaptics()
  const {remember} = useSearchHistory()

  /** Goes on to something else, and leaves what lies under the page, too. */
  const leave = () => {
    dismissKeyboard()
    closeStripSearch()
    onLeaveUnder()
  }
  const search = (text: string, from?: WordPlace) => {
    const q = text.trim()
    if (!q) return
    haptic('Light')
    remember(q)
    leave()
    // Only the explore page shows what is handed to the stage.
    if (!getStage().here) return navigate('MirvakSearchResults', {q})
    rememberHandedOn('search', q)
    const words = {query: q, submitted: q}
    setSpineSearch({open: true, inline: true, focused: false, scope: 'Top', ...words})
    setAskResults({query: q})
    if (from) flyToBar(q, from)
  }
  const ask = (text: string) => {
    const words = text.trim()
    if (!words) return
    haptic('Light')
    leave()
    rememberHandedOn('ask', words)
    openAskSurface(clip)
    openAsk()?.ask(words, t`I could not find an answer. Please try again.`)
  }
  const act = (wanted: Act) => {
    if (wanted.kind === 'search') return search(wanted.words)
    if ('words' in wanted) return ask(wanted.words)
    leave()
    if (wanted.kind === 'ride') beginRide(wanted.to)
    if (wanted.kind === 'sell') openPlusSheet({name: 'new-project'})
    if (wanted.kind === 'list') navigate('EditProduct', {productId: 'new'})
  }

  const drop = (chat: VornChatSummary) =>
    void dropFromHistory(chat).catch(error => Toast.showError(error))
  return {
    search,
    ask,
    act,
    leave,
    openChat({id}: VornChatSummary) {
      leave()
      navigate('AskMirvak', {conversation: id})
    },
    /** What goes on because of a conversation is worth a question. */
    removeChat: (chat: VornChatSummary) =>
      chat.action ? askToDrop(chat, drop, i18n._.bind(i18n)) : drop(chat),
  }
}
