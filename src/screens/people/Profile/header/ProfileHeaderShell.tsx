/*
 * Builds the frame for a profile's header: the banner, the face half over its lower edge with the
 * buttons beside it, then the children passed in. It also mounts the piece that tells the
 * assistant about the open profile, under the key of the route. The face weighs live state,
 * ownership and moderation to decide what a press does and which dialog is mounted; the two have
 * to agree, since they share one control.
 */
import {useLingui} from '@lingui/react/macro'
import {useRoute} from '@react-navigation/native'
import {type ReactNode, useRef} from 'react'
import {type HostInstance, Pressable, View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {useDialogControl} from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {Center} from '@/components/Layout'
import {late} from '@/components/late'
import {useOpenLive} from '@/components/live/useOpenLive'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {atoms as a, useTheme} from '@/components/theme'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useAnalytics} from '@/state/analytics/analytics'
import {useIsLiveNow, useLiveStreamOf} from '@/state/live/live-now'
import {useActorStatus} from '@/state/people/status'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useSession} from '@/state/session'
import {AskAboutProfile} from './AskAboutProfile'
import {Banner} from './Banner'
import {AVATAR, RING} from './measures'
import {useOpenImage} from './useOpenImage'

/**
 * The code of both live dialogs comes by dynamic import, so it need not be there when the header
 * is first drawn.
 */
const LiveStatusDialog = late(
  () => import('@/components/live/live-status/LiveStatusDialog'),
  'LiveStatusDialog',
)
/**
 * Rendered for the owner alone; visitors get the one above.
 */
const EditLiveDialog = late(
  () => import('@/components/live/live-status/EditLiveDialog'),
  'EditLiveDialog',
)

interface Props {
  profile: ProfileViewDetailed
  /**
   * One decision for the whole header: banner and avatar each take their own part of it through
   * ui().
   */
  moderation: ModerationDecision
  /** Beside the picture. */
  buttons: ReactNode
  children: ReactNode
}

/** What every profile begins with: its banner, with the picture half over its edge. */
export function ProfileHeaderShell({profile, moderation, buttons, children}: Props) {
  const open = useOpenImage()
  const reading = useReading()
  return (
    <View testID="profileHeader" style={useTheme().atoms.bg}>
      <Banner banner={profile.banner} moderation={moderation.ui('banner')} open={open} />
      <Center>
        <View
          style={[
            reading.row,
            a.px_lg,
            a.gap_sm,
            a.justify_between,
            {marginTop: -AVATAR / 2 - RING},
          ]}
        >
          <Face profile={profile} moderation={moderation} />
          <View
            style={[
              a.flex_1,
              reading.row,
              a.flex_wrap,
              // On a small phone, three of them just fit beside the picture, in French too.
              {columnGap: 6, rowGap: 8},
              {justifyContent: 'flex-end', paddingTop: AVATAR / 2 + RING + 12},
            ]}
          >
            {buttons}
          </View>
        </View>
        {children}
        <AskAboutProfile target={useRoute().key} profile={profile} />
      </Center>
    </View>
  )
}

/** The picture. Of somebody who is live elsewhere it tells where; else it is shown in full. */
function Face({profile, moderation}: Pick<Props, 'profile' | 'moderation'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {metric} = useAnalytics()
  const haptic = useHaptics()
  const open = useOpenImage()
  const frame = useRef<HostInstance>(null)
  // One control can serve two dialogs because at most one of them is rendered at a time.
  const liveControl = useDialogControl({loadsLater: true})
  const {isActive, embed, ...status} = useActorStatus(profile)
  const stream = useLiveStreamOf(profile.did)
  // A press hands the stream itself to openLive, so being live without a stream at hand does not
  // count. The hook stands first in the condition so that it runs on each render.
  const isStreaming = useIsLiveNow(profile) && !!stream
  const openLive = useOpenLive()
  const {did, avatar} = profile
  const isLabeler = !!profile.associated?.labeler
  const ui = moderation.ui('avatar')
  // A blurred avatar can still be opened, unless the blur allows no override.
  const canOpen = !!avatar && !(ui.blur && ui.noOverride)
  const name = createSanitizedDisplayName(profile, true)

  const isOwn = useSession().currentAccount?.did === did
  // Either kind of live will do: the owner gets the dialog for editing in both cases.
  const isOwnLive = isOwn && (isActive || isStreaming)

  // The order is the rule: one's own live, then a stream, then an active status, then the plain
  // picture. Somebody who streams and has an active status as well is shown by the stream. If none
  // applies the button is disabled, so a case added here has to be added to that condition too.
  const press = () => {
    if (isOwnLive) {
      haptic('Light')
      liveControl.open()
    } else if (isStreaming) {
      haptic('Light')
      openLive(stream)
    } else if (isActive) {
      haptic('Light')
      metric('live:card:open', {subject: did, from: 'profile'})
      // This opens LiveStatusDialog: isOwnLive is false and isActive true here, which is just when
      // that one is mounted.
      liveControl.open()
    } else if (canOpen) void open(avatar, frame, isLabeler ? 'rect-avi' : 'circle-avi')
  }
  return (
    <>
      <Pressable
        testID="profileHeaderAviButton"
        accessibilityRole="button"
        accessibilityLabel={t`${name}’s picture`}
        accessibilityHint={isStreaming && !isOwn ? t`Opens the live` : undefined}
        disabled={!isActive && !isStreaming && !canOpen}
        onPress={press}
        style={({pressed}) => [
          atoms.bg,
          a.rounded_full,
          a.self_start,
          {padding: RING},
          pressed && {opacity: 0.8},
        ]}
      >
        <View ref={frame} collapsable={false}>
          <UserAvatar
            size={AVATAR}
            type={isLabeler ? 'labeler' : 'user'}
            avatar={avatar}
            name={name}
            moderation={ui}
            live={isActive || isStreaming}
          />
        </View>
      </Pressable>
      {isOwnLive ? (
        <EditLiveDialog control={liveControl} status={status} embed={embed} />
      ) : (
        isActive && (
          <LiveStatusDialog control={liveControl} profile={profile} status={status} embed={embed} />
        )
      )}
    </>
  )
}
