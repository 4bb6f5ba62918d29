import {useLingui} from '@lingui/react/macro'
import {callOf} from '@/components/live/Speaker'
import {liveGameOf} from '@/lib/live/api/streaming/streams'
import {mayLeaveOwn} from '@/state/live/may-leave-own'
import type {Wish} from '@/state/live/session/engine'
import {live} from '@/state/live/session/own'
import {tellIfOver} from '@/state/live/tell-if-over'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useGoBack} from '@/state/shell/navigation/go-back'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {resumeHosting} from '@/state/talks/ActiveSpace'
import {startSpace} from '@/state/talks/start'
import {Beginning} from './Beginning'

/** From where one goes live. The room itself lies over the app, whatever page is open. */
export function LiveBroadcastScreen({route: {params}}: ScreenProps<'LiveBroadcast'>) {
  const {t} = useLingui()
  const close = useGoBack()
  const {currentAccount} = useSession()
  const {data: own} = useProfileQuery({did: currentAccount?.did})
  const game = liveGameOf(params?.game)

  const begin = async (wish: Wish) => {
    const body = t`To begin another, end this one first.`
    if (!(await mayLeaveOwn(body, t`End it and begin`))) return false
    close()
    void live.start(wish)
    return true
  }
  const play = async () => {
    const name = callOf(own ?? currentAccount)
    const title = params?.title ?? (name ? t`${name}’s live` : '')
    if (!(await begin({title, media: 'audio', game, friends: params?.inviteTo}))) close()
  }
  return (
    <Beginning
      title={params?.title}
      onStart={async ({title, medium}) => {
        const planId = params?.planId
        if (medium === 'video') await begin({title, media: 'video', planId})
        else if (await startSpace({title, planId})) close()
      }}
      onPlay={game && play}
      onResume={kind => {
        close()
        void (kind ? resumeHosting() : live.resume().then(tellIfOver))
      }}
      onClose={close}
    />
  )
}
