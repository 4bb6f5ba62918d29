/*
 * Lends the shared bar to the create mode while the screen has focus, isActive holds and the mode
 * is 'create'. Those three make isOpen, which steers the back button, the cross and the reading of
 * submitted lines.
 */
import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {usePlaceRoomWords} from '@/screens/business/NewProject/words'
import {leaveBusinessCreate, useBusiness} from '@/state/business/business'
import {readBusinessLine} from '@/state/business/make/line'
import {closeField, useSpineSearch, useWordsOfPage} from '@/state/search/search'
import {useBackButton} from '@/state/shell/layers'
import {bindBusinessDoor, setStage} from '@/state/shell/spine/stage'

function leave() {
  closeField()
  leaveBusinessCreate()
}

/** While a new business is asked about, the bar belongs to it: its words are read, its cross leads back. */
export function useCreateDoor(isActive: boolean) {
  const {mode} = useBusiness()
  const words = usePlaceRoomWords()
  const isOpen = useIsFocused() && isActive && mode === 'create'
  useBackButton(leave, isOpen)
  useWordsOfPage(mode === 'create', isOpen)
  // The cleanup runs when isOpen turns false and on unmount, so the cross and its binding go
  // together.
  useEffect(() => {
    if (!isOpen) return
    setStage({business: 'cross'})
    const unbind = bindBusinessDoor(leave)
    return () => {
      setStage({business: ''})
      unbind()
    }
  }, [isOpen])

  const submitted = useSpineSearch(search => search.submitted)
  const take = useEffectEvent(() => {
    closeField()
    void readBusinessLine(submitted, words)
  })
  // Blank lines are passed over. Reading words through the effect event keeps a new words value
  // from sending the same line twice.
  useEffect(() => {
    if (isOpen && submitted.trim()) take()
  }, [isOpen, submitted])
}
