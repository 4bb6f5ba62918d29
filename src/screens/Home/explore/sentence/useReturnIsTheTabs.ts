import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import * as Toast from '@/components/Toast'
import {talkToAction} from '@/state/ai/conversations/talk-to-action'
import {isTabListening} from '@/state/explore/typed'
import {usePlaceMemory} from '@/state/places/memory'
import {editSlot, getAction, setSlots} from '@/state/shell/explore/action'
import {type ExploreTab, ownsTab} from '@/state/shell/explore/tabs'
import {getSpineSearch, setSpineSearch, useSpineSearch} from '@/state/shell/spine/search'
import {useStage} from '@/state/shell/spine/stage'

/** What is sent from the bar fills the sentence of the tab in front. */
export function useReturnIsTheTabs(tab: ExploreTab) {
  const {submitted} = useSpineSearch()
  const isListening = useStage(isTabListening)
  const {city, setCity} = usePlaceMemory()
  const {t} = useLingui()
  const take = useEffectEvent(() => {
    // An open conversation hears it, too, and may have been faster.
    const name = getSpineSearch().submitted.trim()
    const action = getAction()
    if (!name || !action || !ownsTab(action, tab)) return
    const {key, editing} = action
    if (key === 'eat') {
      // The grid was looked through for them.
      if (!editing) editSlot('what')
      const answer = talkToAction(name, t`I did not catch that. Say it another way?`)
      if (answer) Toast.show(answer)
    } else if (editing === 'where') {
      const value = key === 'stay' ? {name} : {name, city: name}
      setSlots({where: {value, weak: false}})
      editSlot(null)
      if (!city) setCity(name)
    } else if (key === 'do') {
      setSlots({what: {value: name, weak: false}})
      editSlot(null)
    } else {
      // It goes on looking through the grid.
      return setSpineSearch({submitted: ''})
    }
    setSpineSearch({query: '', submitted: ''})
  })
  useEffect(() => {
    if (submitted && isListening) take()
  }, [submitted, isListening])
}
