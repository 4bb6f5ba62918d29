/*
 * A round glass button that shows the close mark from the press on and goes back to the lines when
 * its screen has focus again.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useState} from 'react'
import {GlassCircle} from '@/components/glass/buttons'
import {DoorMark} from '@/components/glass/DoorMark'

/** The door from one's own profile to the page of all that is one's own. */
export function DrawerBurgerSlot({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const isFocused = useIsFocused()
  const [isOpen, setOpen] = useState(false)
  const [wasFocused, setWasFocused] = useState(isFocused)
  // Setting state during the render lets React start over before the old mark is painted. The
  // comparison ends the loop after one turn. Losing focus leaves the mark as it is.
  if (isFocused !== wasFocused) {
    setWasFocused(isFocused)
    if (isFocused) setOpen(false)
  }
  return (
    <GlassCircle
      testID="profileStickyDrawerBtn"
      label={t`Your page`}
      hint={t`Opens your saved things and your settings`}
      onPress={() => {
        setOpen(true)
        onPress()
      }}
    >
      <DoorMark face={isOpen ? 'close' : 'lines'} />
    </GlassCircle>
  )
}
