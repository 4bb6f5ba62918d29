import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {LIVE} from '@/components/live/look'
import {Waiting} from '@/components/live/Waiting'
import * as Toast from '@/components/Toast'
import {useOpenForm} from '@/state/kept-forms'
import {activeLive, isOn} from '@/state/live/active'
import {useActiveStreamQuery, useStopStreamMutation} from '@/state/live/queries/streams'
import {endPlan} from '@/state/live/session/on-server'
import {tellLiveStatus} from '@/state/live/status'
import {useWhenCovered} from '@/state/shell/in-sight'
import {ledTalk} from '@/state/talks/led'
import {BeforeStart, type Choice} from './BeforeStart'
import {Cover} from './Cover'

interface Props {
  title?: string
  onStart: (choice: Choice) => void
  /** Begins a game, which asks for nothing before. */
  onPlay?: () => void
  /** Goes on with the one that runs. */
  onResume: (kind: 'space' | undefined) => void
  onClose: () => void
}

/**
 * A live of one's own that still runs, on this phone or another, comes before a new one. It goes on where it
 * was led: two phones in one room would hear each other.
 */
export function Beginning({title = '', onStart, onPlay, onResume, onClose}: Props) {
  const {t} = useLingui()
  const {isBusy, once} = useOnce()
  // Without an answer a new one is begun, which takes its place.
  const {data, isFetchedAfterMount, isFetching, refetch} = useActiveStreamQuery()
  const {mutateAsync: stopStream, isSuccess: isEnded} = useStopStreamMutation()
  const running = isFetchedAfterMount && !isEnded ? data?.stream : undefined
  const kind = running?.kind === 'space' ? 'space' : undefined
  const isLedHere = activeLive.useValue(state => state.role === 'host' && isOn(state))
  // A talk on this phone, and what runs here as a game begins, is asked about by what takes its place.
  const isInWay = running?.status === 'live' && !(isLedHere && (kind || onPlay))
  const led = ledTalk()
  const stop = (id: string) =>
    once(async () => {
      try {
        await stopStream(id)
        if (!kind) void tellLiveStatus(false)
        if (led?.id === id) void endPlan(led.planId)
      } catch (error) {
        Toast.showError(error)
      }
    })

  // Once: what has to end for the game is no longer led here, and for a moment still runs.
  const [isPlaying, setPlaying] = useState(false)
  if (onPlay && isFetchedAfterMount && !isInWay && !isPlaying) setPlaying(true)
  const play = useEffectEvent(() => onPlay?.())
  useEffect(() => {
    if (isPlaying) play()
  }, [isPlaying])

  const written = useOpenForm<Choice>('live', {title, medium: 'video'})
  // A press waits for the answer: it may say that something runs. On a page that has stood open, it asks once more.
  const [chosen, setChosen] = useState<Choice>()
  const press = (choice: Choice) => {
    setChosen(choice)
    if (isFetchedAfterMount) void refetch()
  }
  const isKnown = isFetchedAfterMount && !isFetching
  const start = useEffectEvent((choice: Choice) => {
    setChosen(undefined)
    if (!isInWay) onStart(choice)
  })
  useEffect(() => {
    if (chosen && isKnown) start(chosen)
  }, [chosen, isKnown])
  // Nobody is on air unawares.
  useWhenCovered(() => setChosen(undefined), !!chosen)

  if (isPlaying || !isInWay) {
    if (onPlay) return <Waiting busy />
    return <BeforeStart written={written} isBusy={!!chosen} onStart={press} onClose={onClose} />
  }
  const close = {label: t`Close`, onPress: onClose}
  const end = {
    label: isBusy ? t`Ending…` : t`End it`,
    testID: 'liveStop',
    onPress: () => stop(running.id),
  }
  const resume = {
    label: kind ? t`Continue with your talk` : t`Continue with your live`,
    testID: 'liveResume',
    onPress: () => onResume(kind),
  }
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
