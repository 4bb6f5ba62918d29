import {useLingui} from '@lingui/react/macro'
import {isForbidden} from '@/lib/live/forbidden'
import {openAppSettings} from '@/platform/app-settings'
import {Cover} from '@/screens/live/Cover'
import {useStreamQuery} from '@/state/live/queries/streams'
import {live, quitLive} from '@/state/live/session/own'
import type {SpaceState} from '@/state/talks/space'

/** Why the room is silent, and what can be done about it. */
export function SpaceFailed({state: {space, error, reason}}: {state: SpaceState}) {
  const {t} = useLingui()
  const {data} = useStreamQuery(space?.id)
  const isOver = data?.stream?.status === 'ended'
  const isOff = isForbidden(error)
  const retry = {
    label: t`Try again`,
    testID: 'spaceRetry',
    onPress: () => void live.retry(),
  }
  const settings = {label: t`Open settings`, onPress: () => void openAppSettings()}
  const [title, line] = isOver
    ? [t`This talk is over`]
    : isOff
      ? [t`The microphone is off`, t`Allow it in your phone’s settings to talk.`]
      : [t`The talk could not be opened`, reason || t`Check your connection and try again.`]
  return (
    <Cover
      testID="spaceFailed"
      title={title!}
      line={line}
      ways={[
        {label: t`Close`, testID: 'spaceClose', onPress: quitLive},
        ...(isOff ? [settings] : []),
        ...(isOver ? [] : [retry]),
      ]}
    />
  )
}
