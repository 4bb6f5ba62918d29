import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {useProfileQuery} from '@/state/queries/profile/query'
import {useSession} from '@/state/session'

interface Props {
  /** An account, or "you". */
  did: string
  /** The picture of the latest story; without one the account's own. */
  thumb?: string
  /** The diameter of the ring around it. */
  ring: number
  seen?: boolean
  /** Nothing to watch: neither seen nor unseen. */
  plain?: boolean
}

const borderOf = (ring: number) => Math.max(2, Math.floor(ring / 44 + 0.5))

/** A round face with its ring, blue while there is something new. */
export function StoryFace({did, thumb, ring, seen = false, plain = false}: Props) {
  const {atoms, palette} = useTheme()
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
      {thumb ? (
        <Image
          accessibilityIgnoresInvertColors
          source={thumb}
          recyclingKey={thumb}
          contentFit="cover"
          style={[atoms.bg_contrast_100, {width: size, height: size, borderRadius: size / 2}]}
        />
      ) : (
        <OwnPicture did={did} size={size} />
      )}
      <View style={[StyleSheet.absoluteFill, {borderRadius: ring / 2}, look]} />
    </View>
  )
}

function OwnPicture({did, size}: {did: string; size: number}) {
  const {currentAccount} = useSession()
  const {data} = useProfileQuery({did: did === 'you' ? currentAccount?.did : did})
  return <UserAvatar avatar={data?.avatar} size={size} noBorder />
}
