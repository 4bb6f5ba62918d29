import {useLingui} from '@lingui/react/macro'
import {createOnce} from '@/base/once'
import {showNotice} from '@/components/NoticeSheet'
import {isOnAir} from '@/state/live/active'
import {useHaptics} from '@/state/preferences/useHaptics'
import type {RoomPiece} from './room'

/** One question at a time, however often the way out is pressed. */
const askOnce = createOnce(showNotice)

/** The one way out of the room, for its button and for the phone's. */
export function useExit({session, isHost, onDone}: RoomPiece & {onDone: () => void}) {
  const {t} = useLingui()
  const haptic = useHaptics()
  const {leaveBehind, end} = session
  return async () => {
    if (!isHost) {
      leaveBehind()
      return onDone()
    }
    if (!isOnAir(session)) {
      await end()
      return onDone()
    }
    const answer = await askOnce({
      title: t`End your live?`,
      body: t`Whoever is watching will see that it is over.`,
      actions: [
        {key: 'end', label: t`End`, tone: 'strong'},
        {key: 'stay', label: t`Stay`},
      ],
    })
    if (answer !== 'end') return
    haptic('Medium')
    await end()
  }
}
