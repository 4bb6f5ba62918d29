/*
 * Draws a player at a given point of the table: the face, a ring that pulses in their turn, the
 * name, the backs of their cards and what they called. The root view is exactly as large as the
 * face and centred on `at`; everything else is placed relative to it and reaches beyond its edges.
 * `Backs` lays out the hidden cards according to the side of the table.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut, useAnimatedStyle} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {cap, FONT} from '@/lib/games/look/table'
import {R, RONDA_RATIO} from '@/lib/ronda/look'
import {FadeInBack} from '../games/card-table/seat/FadeInBack'
import {Thinking} from '../games/card-table/seat/Thinking'
import {useTurnPulse} from '../games/card-table/seat/useTurnPulse'
import {CardBack} from './art/CardFace'
import {type At, CALL} from './layout/layout'

interface Props {
  seat: number
  place: number
  at: At
  size: number
  name: string
  avatar?: string | null
  isTurn: boolean
  thinking: boolean
  isUs: boolean
  /** Held cards; the player's own lie in the fan. */
  count: number
  backCard: number
  /** When each back arrives, in milliseconds. */
  arriving?: readonly number[]
  /** What was called there, and where that stands on the table. */
  call?: {words: string; line?: string; won: boolean; at: At}
  /** How wide the name can be. */
  room: number
  /** The name begins with the face, and is not centred under it. */
  runsOn: boolean
  zoom: number
}

/** One player at Ronda's table. */
export function Seat(props: Props) {
  // Used for the label of the face, which joins the name, the turn and the call. The written name
  // is hidden from screen readers, so it isn't read twice.
  const {listed} = useReading()
  const {seat, place, at, size, name, avatar, isTurn, thinking, isUs, count, backCard} = props
  // `room` is a width on the table, but the plate is scaled by `zoom` after its layout. Hence the
  // division: a room of 90 at a zoom of 1.5 allows a width of 60, which is drawn 90 wide.
  const {arriving, call, room, runsOn, zoom} = props
  const {t} = useLingui()
  const pulse = useTurnPulse(isTurn)
  // The ring is always mounted, and its opacity follows the pulse.
  const lit = useAnimatedStyle(() => ({opacity: pulse.get()}))
  const color = isUs ? R.us : R.them
  // Goes with the offset of -4 in `halo`: a face of 48 gets a ring of 56, 4 points out on all
  // sides. The border takes 3 of them and leaves a gap of 1.
  const ring = {width: size + 8, height: size + 8, borderRadius: cap(size + 8)}
  // The call's place is given on the table, so it is converted to this view, whose corner is half
  // a face away from `at`. With `at.x` 100, a size of 40 and a call at 130, `left` is 50: the view
  // begins at 80, and 80 + 50 is 130 again.
  return (
    <View
      testID={`rondaSeat-${seat}`}
      style={[
        styles.seat,
        {left: at.x - size / 2, top: at.y - size / 2, width: size, height: size},
      ]}
    >
      {place !== 0 && (
        <Backs place={place} count={count} card={backCard} size={size} arriving={arriving} />
      )}
      <Animated.View style={[styles.halo, ring, {borderColor: color}, lit]} />
      <View accessible accessibilityLabel={listed([name, isTurn && t`To play`, call?.words])}>
        {avatar ? (
          <UserAvatar avatar={avatar} size={size} noBorder />
        ) : (
          <InitialFace name={name} skin={seat} size={size} />
        )}
      </View>
      <View
        style={[
          styles.plate,
          {maxWidth: room / zoom, transform: [{scale: zoom}]},
          runsOn && styles.running,
        ]}
      >
        <Text
          aria-hidden
          numberOfLines={1}
          maxFontSizeMultiplier={1.3}
          style={[styles.name, {color: isTurn ? color : R.text}]}
        >
          {name}
        </Text>
      </View>
      {call && (
        <Animated.View
          entering={FadeIn.duration(160)}
          exiting={FadeOut.duration(160)}
          style={[
            styles.call,
            call.won && styles.won,
            {transform: [{scale: zoom}]},
            {left: call.at.x - at.x + size / 2, top: call.at.y - at.y + size / 2},
          ]}
        >
          <Text
            numberOfLines={1}
            adjustsFontSizeToFit
            maxFontSizeMultiplier={1.1}
            style={[styles.callWords, call.won && {color: R.ink}]}
          >
            {call.words}
          </Text>
          {!!call.line && (
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={1.1}
              style={[styles.callLine, call.won && {color: R.ink}]}
            >
              {call.line}
            </Text>
          )}
        </Animated.View>
      )}
      {thinking && <Thinking size={size} top={-14} />}
    </View>
  )
}

interface BacksProps {
  place: number
  count: number
  card: number
  size: number
  arriving?: readonly number[]
}

/**
 * Not used for place 0, whose cards are face up elsewhere. A count of 0 draws nothing.
 */
function Backs({place, count, card, size, arriving}: BacksProps) {
  const height = card * RONDA_RATIO
  return Array.from({length: count}, (_, i) => {
    // Place 2 gets a fan, centred under the face. Three backs of width 20 under a face of 40 are
    // 34.4 wide, so they start at 2.8, 10 and 17.2, turned by -4, 0 and 4 degrees. The other
    // places get a column that grows downwards by 0.17 of a card's height, with the backs lying on
    // their sides, turned one way for place 1 and the other way otherwise.
    const at =
      place === 2
        ? {
            left: size / 2 - (card + (count - 1) * 0.36 * card) / 2 + 0.36 * card * i,
            top: size + 22,
            turn: (i - (count - 1) / 2) * 4,
          }
        : {
            left: size / 2 - card / 2,
            top: size + 26 + 0.17 * height * i,
            turn: place === 1 ? 90 : -90,
          }
    // Without `arriving` no time is passed on at all; with it, a back that has no entry gets 0.
    return (
      <FadeInBack
        key={i}
        arrives={arriving && (arriving[i] ?? 0)}
        fade={140}
        style={{left: at.left, top: at.top, transform: [{rotate: `${at.turn}deg`}]}}
      >
        <CardBack width={card} />
      </FadeInBack>
    )
  })
}

/**
 * `running` moves the origin of the scaling to the left edge, so a zoomed name grows to the right
 * and its start stays in line with the face.
 */
const styles = StyleSheet.create({
  seat: {position: 'absolute'},
  halo: {position: 'absolute', left: -4, top: -4, borderWidth: 3, pointerEvents: 'none'},
  plate: {
    position: 'absolute',
    height: 20,
    justifyContent: 'center',
    alignSelf: 'center',
    bottom: -16,
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: R.glassDeep,
    pointerEvents: 'none',
  },
  running: {left: 0, transformOrigin: 'left center'},
  name: {fontSize: FONT.micro, lineHeight: 15, fontWeight: '700', textAlign: 'center'},
  call: {
    position: 'absolute',
    width: CALL.width,
    minHeight: CALL.height,
    zIndex: 30,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 12,
    backgroundColor: R.glassDeep,
    borderWidth: 1,
    borderColor: R.goldEdge,
  },
  won: {backgroundColor: R.gold},
  callWords: {color: R.goldBright, fontSize: FONT.mid, lineHeight: 18, fontWeight: '900'},
  callLine: {color: R.textSoft, fontSize: FONT.micro, lineHeight: 14},
})
