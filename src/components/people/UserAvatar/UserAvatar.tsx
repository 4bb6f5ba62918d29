import {Image} from 'expo-image'
import {useState} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {BulletList_Stroke2_Corner0_Rounded as List} from '@/components/icons/BulletList'
import {EyeSlash_Stroke2_Corner0_Rounded as EyeSlash} from '@/components/icons/EyeSlash'
import {Hashtag_Stroke2_Corner0_Rounded as Hashtag} from '@/components/icons/Hashtag'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {Shield_Stroke2_Corner0_Rounded as Shield} from '@/components/icons/Shield'
import {LiveIndicator} from '@/components/live/live-status/LiveIndicator'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {skinOf} from '@/components/people/InitialsFace/skin'
import {atoms as a, STATUS_FILL, useTheme} from '@/components/theme'

export type AvatarType = 'user' | 'labeler' | 'algo' | 'list'

export interface UserAvatarProps {
  avatar?: string | null
  /** The length of its edge in points. */
  size: number
  type?: AvatarType
  /** What moderation says of the picture. */
  moderation?: {blur: boolean; alert?: boolean}
  live?: boolean
  hideLiveBadge?: boolean
  hasStory?: boolean
  noBorder?: boolean
  /** Whose it is: without a picture, or where it can't be loaded, the first letter stands for it. */
  name?: string
  style?: StyleProp<ViewStyle>
}

const icons = {user: Person, labeler: Shield, algo: Hashtag, list: List}

/** Feeds and lists are rounded squares, people are round. */
export const avatarRadius = (type: AvatarType, size: number) =>
  type === 'algo' || type === 'list' ? (size > 32 ? 8 : 3) : size / 2

export function UserAvatar({
  avatar,
  size,
  type = 'user',
  moderation,
  live = false,
  hideLiveBadge = false,
  hasStory = false,
  noBorder = false,
  name,
  style,
}: UserAvatarProps) {
  const {atoms, palette} = useTheme()
  const borderRadius = avatarRadius(type, size)
  const frame = {width: size, height: size, borderRadius}
  const [lost, setLost] = useState<string>()
  const picture = moderation?.blur ? undefined : avatar
  const isLost = picture !== undefined && picture === lost
  const ring = live ? STATUS_FILL.danger : palette.primary_500
  return (
    <View style={[frame, style]}>
      {(!picture || isLost) && (
        <Faceless type={type} size={size} name={name} hidden={!!moderation?.blur} />
      )}
      {/* One that did not come stays asked for: the phone tries again when it has a network. */}
      {picture && (
        <Image
          accessibilityIgnoresInvertColors
          source={picture}
          recyclingKey={picture}
          onLoad={() => setLost(undefined)}
          onError={() => setLost(picture)}
          style={[frame, isLost ? StyleSheet.absoluteFill : atoms.bg_contrast_100]}
        />
      )}
      {picture && !noBorder && <View style={[styles.border, {borderRadius}]} />}
      {(live || hasStory) && (
        <View style={[styles.ring, {borderRadius: borderRadius + 4, borderColor: ring}]} />
      )}
      {live && !hideLiveBadge && size >= 32 && (
        <LiveIndicator size={size < 40 ? 'tiny' : size < 80 ? 'small' : 'large'} />
      )}
      {moderation?.alert && (
        <View style={[styles.alert, {borderColor: atoms.bg.backgroundColor}]} />
      )}
    </View>
  )
}

interface FacelessProps {
  type: AvatarType
  size: number
  name?: string
  hidden: boolean
}

function Faceless({type, size, name, hidden}: FacelessProps) {
  const {atoms} = useTheme()
  const borderRadius = avatarRadius(type, size)
  if (name && !hidden && type === 'user') {
    return <InitialFace name={name} skin={skinOf(name)} size={size} />
  }
  const Icon = hidden ? EyeSlash : icons[type]
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        atoms.bg_contrast_100,
        {width: size, height: size, borderRadius},
      ]}
    >
      <Icon width={Math.round(size * 0.5)} style={atoms.text_contrast_medium} />
    </View>
  )
}

const styles = StyleSheet.create({
  border: {
    ...StyleSheet.absoluteFill,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(128,134,144,0.35)',
    pointerEvents: 'none',
  },
  ring: {
    position: 'absolute',
    top: -4,
    left: -4,
    right: -4,
    bottom: -4,
    borderWidth: 2,
    pointerEvents: 'none',
  },
  alert: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 12,
    height: 12,
    borderRadius: 6,
    borderWidth: 2,
    backgroundColor: STATUS_FILL.danger,
    pointerEvents: 'none',
  },
})
