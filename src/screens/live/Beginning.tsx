import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {LIVE} from '@/components/live/look'
import * as Toast from '@/components/Toast'
import {useActiveStreamQuery, useStopStreamMutation} from '@/state/live/queries/streams'
import {endPlan} from '@/state/live/session/on-server'
import {tellLiveStatus} from '@/state/live/status'
import {ledTalk} from '@/state/talks/led'
import {BeforeStart, type Choice} from './BeforeStart'
import {Cover} from './Cover'

interface Props {
  title?: string
  onStart: (choice: Choice) => void
  /** Goes on with the one that runs. */
  onResume: () => void
  onClose: () => void
}

/**
 * A live of one's own that still runs, on this phone or another, comes before a new one. It goes on where it
 * was led: two phones in one room would hear each other.
 */
export function Beginning({title, onStart, onResume, onClose}: Props) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  // Without an answer a new one is begun, which takes its place.
  const {data, isFetchedAfterMount} = useActiveStreamQuery()
  const {mutateAsync: stopStream, isSuccess: isEnded} = useStopStreamMutation()
  const running = isFetchedAfterMount && !isEnded ? data?.stream : undefined
  const isShow = running?.status === 'live' && running.kind !== 'space'
  const led = ledTalk()
  const stop = (id: string) =>
    once(async () => {
      try {
        await stopStream(id)
        void tellLiveStatus(false)
        if (led?.id === id) void endPlan(led.planId)
      } catch (error) {
        Toast.showError(error)
      }
    })

  if (!running || !isShow) return <BeforeStart title={title} onStart={onStart} onClose={onClose} />
  const close = {label: t`Close`, onPress: onClose}
  const end = {
    label: isBusy ? t`Ending…` : t`End it`,
    testID: 'liveStop',
    onPress: () => stop(running.id),
  }
  const resume = {label: t`Continue with your live`, testID: 'liveResume', onPress: onResume}
  return (
    <View style={{flex: 1, backgroundColor: LIVE.night}}>
      <Cover
        testID="liveRunning"
        title={t`You are still live`}
        line={running.title}
        ways={led?.id === running.id ? [close, end, resume] : [end, close]}
      />
    </View>
  )
}
