import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Bell2Off_Filled_Corner0_Rounded as BellOff} from '@/components/icons/Bell2Off'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {formatLastSeen} from '@/lib/messages/times'
import {useTickEveryMinute} from '@/state/device/tick'
import {usePresenceStatusQuery} from '@/state/messages/online-presence'
import {useConversationPlatform} from '@/state/people/queries/own-users/platform'
import {useSession} from '@/state/session'

interface Props {
  otherUserDid: string
  isMuted: boolean
}

/** The line under the other's name. The network's chat knows nobody's presence. */
export function MirvakPresenceOrHandle({isMirvak, ...props}: Props & {isMirvak: boolean}) {
  const did = useSession().currentAccount?.did ?? ''
  const {platform} = useConversationPlatform(isMirvak ? [] : [did, props.otherUserDid])
  if (isMirvak || platform === 'mirvak-enhanced') return <PresenceStatus {...props} />
  return props.isMuted ? <MutedIndicator /> : null
}

/** Whether somebody is there, or since when they are not. */
export function usePresenceWords(did: string) {
  const {t} = useLingui()
  const {i18n} = useI18n()
  const {isOnline = false, lastActiveAt} = usePresenceStatusQuery(did).data ?? {}
  const now = useTickEveryMinute()
  const lastSeen = lastActiveAt && formatLastSeen(lastActiveAt, i18n, 'long', now)
  const words = isOnline
    ? t({message: 'Online', context: 'A person'})
    : lastSeen && t`Last seen: ${lastSeen}`
  return {isOnline, words: words || undefined}
}

export function PresenceStatus({otherUserDid, isMuted}: Props) {
  const {atoms, palette} = useTheme()
  const reading = useReading()
  const {isOnline, words} = usePresenceWords(otherUserDid)
  if (!words) return isMuted ? <MutedIndicator /> : null
  return (
    <View style={[reading.row, a.align_center, a.gap_xs]}>
      {isOnline && (
        <View
          style={{width: 7, height: 7, borderRadius: 4, backgroundColor: palette.positive_500}}
        />
      )}
      <Text numberOfLines={1} style={[a.text_xs, atoms.text_contrast_medium]}>
        {words}
        {isMuted && <MutedDot />}
      </Text>
    </View>
  )
}

/** After the presence of somebody whose messages make no sound. */
export function MutedDot() {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text style={[a.text_xs, text_contrast_medium]}>
      {' · '}
      <BellOff size={12} fill={text_contrast_medium.color} />
    </Text>
  )
}

export function MutedIndicator() {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text numberOfLines={1} style={[a.text_xs, text_contrast_medium]}>
      <BellOff size={12} fill={text_contrast_medium.color} /> {t`Muted`}
    </Text>
  )
}
