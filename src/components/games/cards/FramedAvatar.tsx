/*
 * Sets a coloured ring, and a glow if the frame has one, around a player's picture. frameLook
 * turns the id into colours, and an empty list of ring colours leaves the picture bare. The outer
 * box measures size by size, and Ring hangs outside it by negative offsets, so a frame doesn't
 * shift what stands beside it. Ring comes first and so lies beneath the picture.
 */
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {Circle, Defs, LinearGradient, RadialGradient, Stop} from 'react-native-svg'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {useDrawingKey} from '@/components/star/drawing'
import {atoms as a} from '@/components/theme'
import {type FrameLook, frameLook} from '@/lib/games/look/looks'

/**
 * A stroke lies half on each side of its path, so Ring draws its circle at size / 2 + RING / 2.
 * For a size of 40 the band then covers 20 to 23 from the middle and begins just where the picture
 * ends.
 */
const RING = 3
/** How far the glow reaches beyond the ring. */
const GLOW = 7

interface Props {
  /** The id of a frame. */
  frame: string | undefined
  size: number
  avatar?: string | null
  name?: string
  /** In place of the picture. */
  children?: ReactNode
}

/** A player's face in the frame that they wear. The frame lies outside, and takes no room. */
export function FramedAvatar({frame, size, avatar, name, children}: Props) {
  const look = frameLook(frame)
  return (
    <View style={{width: size, height: size}}>
      {look.ring.length > 0 && <Ring {...look} size={size} />}
      {children ?? (
        <UserAvatar type="user" noBorder size={size} avatar={avatar ?? undefined} name={name} />
      )}
    </View>
  )
}

function Ring({ring, glow, size}: FrameLook & {size: number}) {
  const key = useDrawingKey()
  const reach = RING + GLOW
  // For a size of 40 the drawing is 60 wide, with 10 to spare on each side.
  const side = size + 2 * reach
  const middle = side / 2
  // Gradient offsets are shares of the radius. For a size of 40 this is 23 / 30, about 0.77: the
  // glow keeps its full colour up to the ring's outer edge and fades from there.
  const edge = (size / 2 + RING) / middle
  return (
    <View style={[a.pointer_events_none, styles.around, {top: -reach, left: -reach}]}>
      <Svg width={side} height={side}>
        <Defs>
          <LinearGradient id={`${key}ring`} x1="0" y1="0" x2="1" y2="1">
            {ring.map((color, index) => (
              <Stop key={color} offset={index / (ring.length - 1)} stopColor={color} />
            ))}
          </LinearGradient>
          {glow && (
            <RadialGradient id={`${key}glow`} cx="50%" cy="50%" r="50%">
              <Stop offset={edge} stopColor={glow} />
              <Stop offset={1} stopColor={glow} stopOpacity={0} />
            </RadialGradient>
          )}
        </Defs>
        {glow && <Circle cx={middle} cy={middle} r={middle} fill={`url(#${key}glow)`} />}
        <Circle
          cx={middle}
          cy={middle}
          r={size / 2 + RING / 2}
          fill="none"
          stroke={`url(#${key}ring)`}
          strokeWidth={RING}
        />
      </Svg>
    </View>
  )
}

const styles = StyleSheet.create({around: {position: 'absolute'}})
