import {Image} from 'expo-image'
import type {ReactNode, Ref} from 'react'
import {type HostInstance, StyleSheet, View} from 'react-native'
import {moderateProfile} from '@/atproto/moderation/decide'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {atoms as a, useTheme} from '@/components/theme'
import {rememberAspect} from '@/lib/media/aspects'
import {useModerationOpts} from '@/state/moderation/options'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {useSession} from '@/state/session'
import {useStoryPicture} from '@/state/stories/ready'

interface Props {
  /** An account, or "you". */
  did: string
  /** The picture with which the stories open; without one it is the service's, or the account's own. */
  thumb?: string
  /** The account's own picture, where it is known already and nothing covers it. */
  avatar?: string
  /** The diameter of the ring around it. */
  ring: number
  seen?: boolean
  /** Nothing to watch: neither seen nor unseen. */
  plain?: boolean
  /** The picture inside the ring. */
  pictureRef?: Ref<HostInstance>
  /** Stands in the place of the ring. */
  children?: ReactNode
}

const borderOf = (ring: number) => Math.max(2, Math.floor(ring / 44 + 0.5))

/** A round face with its ring, blue while there is something new. */
export function StoryFace({
  did,
  thumb,
  avatar,
  ring,
  seen = false,
  plain = false,
  pictureRef,
  children,
}: Props) {
  const {atoms, palette} = useTheme()
  const {currentAccount} = useSession()
  const account = did === 'you' ? currentAccount?.did : did
  const known = useStoryPicture(plain || thumb ? undefined : account)
  const picture = plain ? undefined : (thumb ?? known)
  const border = borderOf(ring)
  const size = ring - 3 * border
  const look = plain
    ? {borderWidth: 1, borderColor: 'rgba(128,128,128,0.2)'}
    : seen
      ? {borderWidth: StyleSheet.hairlineWidth, borderColor: atoms.text_contrast_low.color}
      : {borderWidth: border, borderColor: palette.primary_500}
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        atoms.bg,
        {width: ring, height: ring, borderRadius: ring / 2},
      ]}
    >
      <View ref={pictureRef} collapsable={false} style={{width: size, height: size}}>
        {picture ? (
          <Image
            accessibilityIgnoresInvertColors
            source={picture}
            recyclingKey={picture}
            contentFit="cover"
            onLoad={({source}) => rememberAspect(picture, source.width, source.height)}
            style={[atoms.bg_contrast_100, {width: size, height: size, borderRadius: size / 2}]}
          />
        ) : avatar ? (
          <UserAvatar avatar={avatar} size={size} noBorder />
        ) : (
          <OwnPicture did={account} size={size} />
        )}
      </View>
      {children ?? <View style={[StyleSheet.absoluteFill, {borderRadius: ring / 2}, look]} />}
    </View>
  )
}

function OwnPicture({did, size}: {did: string | undefined; size: number}) {
  const {data} = useProfileQuery({did})
  const opts = useModerationOpts()
  const moderation = data && opts && moderateProfile(data, opts).ui('avatar')
  return <UserAvatar avatar={data?.avatar} moderation={moderation} size={size} noBorder />
}
