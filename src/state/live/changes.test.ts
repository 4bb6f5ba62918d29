/*
 * Checks when changes in a room lead to a new look while the app is in the background: at once for
 * somebody whose microphone is taken, otherwise after the app is seen again.
 */
import {QueryClient} from '@tanstack/react-query'
import {expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {GOALS_RQKEY, GUESTS_RQKEY} from '@/state/live/queries/keys'
import {takeMicrophone} from '@/state/microphone'
import {onRoomChanged} from './changes'

test('in a pocket only who is heard learns what the room changed', async () => {
  const client = new QueryClient()
  const look = vi.spyOn(client, 'invalidateQueries')
  preview.appState.set('background')
  // Comes before the microphone is taken, because a look checks that once and then waits.
  onRoomChanged(client, 'goals', 'tea')
  const handBack = takeMicrophone()
  onRoomChanged(client, 'guests', 'tea')
  await vi.waitFor(() => expect(look).toHaveBeenCalled())
  expect(look.mock.calls).toEqual([[{queryKey: GUESTS_RQKEY('tea')}]])
  handBack()
  preview.appState.set('active')
  await vi.waitFor(() => expect(look).toHaveBeenCalledTimes(2))
  expect(look).toHaveBeenLastCalledWith({queryKey: GOALS_RQKEY('tea')})
})
