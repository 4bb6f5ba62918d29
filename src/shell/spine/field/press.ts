import {closeStayMap} from '@/state/actions/sentence/stay-map'
import {getAction} from '@/state/home/explore/action'
import {getSpineSearch, setSpineSearch} from '@/state/search/search'
import {forgetHandedOn, openStripSearch} from '@/state/search/strip-search'
import {businessOwnsBar, openAsk, openAskSurface} from '@/state/shell/spine/claims'
import {getStage, setTabTalk} from '@/state/shell/spine/stage'

const focusField = () => setSpineSearch({open: true, focused: true, inline: true})

/** A press on the bar opens its field in whichever way the moment calls for. */
export function pressBar() {
  if (openAsk() || businessOwnsBar()) return focusField()
  const action = getAction()
  if (action) {
    closeStayMap()
    if (action.inTab) setTabTalk(true)
    return focusField()
  }
  const {here, conversing, hold} = getStage()
  // What is typed answers the assistant that has just greeted.
  if (here && (conversing || hold === 'ask')) return focusField()
  if (here) return openStripSearch({mode: 'ask'})

  const {open, inline, query} = getSpineSearch()
  if (open && inline && query.trim()) return setSpineSearch({focused: true})
  forgetHandedOn()
  openAskSurface()
  setSpineSearch({open: true, focused: true, inline: true, query: '', submitted: ''})
}
