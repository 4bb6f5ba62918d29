import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {useReading} from '@/components/kit/reading'
import {api} from '@/components/Toast'
import {IS_GAMES_APP, IS_NATIVE} from '@/env'
import {followerProfile, sigFollowPush} from '@/lib/notifications/push/voz-follow'
import {isolated} from '@/lib/strings/text'
import {SIG_TABLES} from '@/lib/voz/screen/editions'
import {getCurrentState} from '@/platform/app-state'
import {onPushReceived} from '@/platform/push'
import {useSession} from '@/state/session'
import {openSigProfile} from '@/state/voz/profile-target'
import {Banner} from './Banner'

export const FOLLOW_BANNER_MS = 6000

type Follower = NonNullable<ReturnType<typeof sigFollowPush>>

export const followBannerId = ({did}: Pick<Follower, 'did'>) => `sig-follow-${did}`

interface FollowBannerWords {
  follows: string
  view: string
  hint: string
}

export function showFollowBanner(follower: Follower, words: FollowBannerWords, open: () => void) {
  const id = followBannerId(follower)
  const onOpen = () => {
    api.dismiss(id)
    open()
  }
  api.custom(<FollowBanner follower={follower} words={words} onOpen={onOpen} />, {
    id,
    duration: FOLLOW_BANNER_MS,
    position: 'top-center',
  })
}

interface BannerProps {
  follower: Follower
  words: FollowBannerWords
  onOpen: () => void
}

const FollowBanner = ({follower, words: {follows, view, hint}, onOpen}: BannerProps) => (
  <Banner
    testID="sigFollowBanner"
    person={{...follower, name: follower.name || '·'}}
    title={follows}
    act={view}
    hint={hint}
    onPress={onOpen}
  />
)

/** Tells of a new follower while the app is in front; otherwise the phone does. */
export function useSigFollowBanner({
  gamesApp = IS_GAMES_APP,
  native = IS_NATIVE,
  tables = SIG_TABLES,
} = {}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const {hasSession} = useSession()
  const isOn = gamesApp && native && tables && hasSession
  const show = useEffectEvent((follower: Follower) => {
    const name = isolated(follower.name || '·')
    const words = {
      follows: inLine(t`${name} follows you`),
      view: t`View`,
      hint: t`Opens their profile`,
    }
    showFollowBanner(follower, words, () => openSigProfile(followerProfile(follower)))
  })
  useEffect(() => {
    if (!isOn) return
    return onPushReceived(({request: {content, trigger}}) => {
      if (getCurrentState() !== 'active') return
      const payload = (trigger as {payload?: unknown} | null)?.payload
      const follower = sigFollowPush(content.data) ?? sigFollowPush(payload)
      if (follower) show(follower)
    })
  }, [isOn])
}
