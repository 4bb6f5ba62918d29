/*
 * Draws the small pictures and blocks that the store is put together from: the preview of a look,
 * a pile of chips and a titled section. A preview is chosen by the slot of the look, and a frame
 * is shown around the signed-in person's own avatar.
 */
import {LinearGradient} from 'expo-linear-gradient'
import type {ReactNode} from 'react'
import {StyleSheet, View} from 'react-native'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {FramedAvatar} from '@/components/games/cards/FramedAvatar'
import {CardBackArt} from '@/components/games/looks/CardBackArt'
import {Text} from '@/components/Text/Text'
import type {LookSlot} from '@/lib/games/api/purse'
import {G, GS, GT} from '@/lib/games/look/hub'
import {backLook, feltLook} from '@/lib/games/look/looks'
import {useMirvakUserQuery} from '@/state/people/queries/own-users/own-users'
import {useSession} from '@/state/session'

/** How a look will look. */
export function ItemPreview({id, slot}: {id: string; slot: LookSlot}) {
  // Card backs and felts are picked out by name; whatever slot is left falls through to the frame.
  if (slot === 'cardBack') return <CardBackArt look={backLook(id)} width={46} id={id} />
  if (slot === 'felt') {
    const {high, mid, low} = feltLook(id)
    return (
      <LinearGradient
        colors={[high, mid, low]}
        start={{x: 0.2, y: 0.1}}
        end={{x: 0.8, y: 1}}
        style={styles.felt}
      />
    )
  }
  return <Framed id={id} />
}

/**
 * A component of its own, so that the session and the user are asked for only when a frame is
 * previewed.
 */
function Framed({id}: {id: string}) {
  const {currentAccount} = useSession()
  const {data} = useMirvakUserQuery(currentAccount?.did)
  // While no user has arrived both fields are undefined, and the handle stands in for the name, as
  // it does for an empty display name.
  const {avatar, displayName} = data?.user ?? {}
  return (
    <FramedAvatar
      avatar={avatar}
      name={displayName || currentAccount?.handle}
      frame={id}
      size={52}
    />
  )
}

/**
 * Left and top of each chip, in the order in which they are laid. The pairs also serve as keys, so
 * no two may be equal.
 */
const PLACES = [
  [0, 0],
  [16, 2],
  [8, 9],
  [-8, 6],
  [22, 12],
] as const
const CHIP = 26

/** A small pile of chips, five at most. */
export function ChipStack({count}: {count: number}) {
  // Without the lower bound a negative count would make slice cut from the end and still show
  // chips.
  const places = PLACES.slice(0, Math.max(0, count))
  const lefts = places.map(([left]) => left)
  // The pile is moved right by its leftmost chip, so nothing sticks out. Four chips have lefts 0,
  // 16, 8 and -8: first is -8, last is 16, the width is 16 + 8 + 26 = 50, and the chip at -8 lands
  // at 0. With no chips the zeros keep the width at 26.
  const first = Math.min(0, ...lefts)
  const last = Math.max(0, ...lefts)
  return (
    <View style={[styles.pile, {width: last - first + CHIP}]}>
      {places.map(([left, top]) => (
        <View key={`${left} ${top}`} style={{position: 'absolute', left: left - first, top}}>
          <ChipIcon size={CHIP} />
        </View>
      ))}
    </View>
  )
}

export function Section({
  title,
  line,
  children,
}: {
  title: string
  line?: string
  children: ReactNode
}) {
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      {!!line && <Text style={styles.line}>{line}</Text>}
      {children}
    </View>
  )
}

const styles = StyleSheet.create({
  felt: {width: 64, height: 64, borderRadius: 14},
  pile: {height: 40},
  section: {marginTop: GS.section, gap: 4},
  title: {color: G.text, fontSize: GT.head, fontWeight: '700'},
  line: {color: G.textQuiet, fontSize: GT.small},
})
