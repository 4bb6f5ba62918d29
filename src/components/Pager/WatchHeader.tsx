import {useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {usePagerHeaderContext} from './header-context'

interface Props {
  /** So far below the top of the header ends what is watched. */
  end: number
  onChange: (isGone: boolean) => void
}

/** In a pager's header: tells when a name has scrolled away, so that the bar above can show it. */
export function WatchHeader({end, onChange}: Props) {
  const {scrollY} = usePagerHeaderContext()
  useAnimatedReaction(
    () => scrollY.get() > end,
    (isGone, before) => {
      if (isGone !== before) scheduleOnRN(onChange, isGone)
    },
  )
  return null
}
