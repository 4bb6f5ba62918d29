import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {type ReactNode, type Ref, useState} from 'react'
import {type LayoutChangeEvent, StyleSheet, View} from 'react-native'
import {GestureDetector} from 'react-native-gesture-handler'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import {
  type Gatherings,
  gameAt,
  gatheringSpot,
  PLACES,
  type Place,
  type PlaceKind,
  type Spot,
} from '@/lib/games/places'
import {useDedupe} from '@/state/shell/navigation/dedupe'
import {EdgeMarks, MARKS_H} from './EdgeMarks'
import {Fire} from './Fire'
import {Gathering} from './Gathering'
import {CAMP, lookAt, SLOPE, scaleFor} from './ground'
import {Light} from './Light'
import {PlaceMark} from './PlaceMark'
import {farPlaces, isFar, world} from './pictures'
import type {WorldHandle} from './runs'
import {Sand} from './Sand'
import {useWalker} from './useWalker'
import {Walker} from './Walker'

interface Props {
  ref: Ref<WorldHandle>
  /** Nothing moves while nobody looks. */
  isActive: boolean
  places: readonly Place[]
  gatherings: Gatherings
  nameOf: (id: string) => string
  /** How many wait at a place. */
  countOf: (id: string) => number
  /** The walker stands before a place that was tapped. */
  onArrive: (id: string) => void
  /** What lies over the ground above and below. */
  top: number
  bottom: number
}

/** The camp and the desert around it. A drag leads the walker, a tap sends it to a place. */
export function WorldView(props: Props) {
  const [size, setSize] = useState<{width: number; height: number}>()
  const measure = ({nativeEvent: {layout}}: LayoutChangeEvent) => {
    const {width, height} = layout
    // A tab that is hidden measures nothing.
    if (width && height) setSize({width, height})
  }
  return (
    <View testID="world" style={styles.world} onLayout={measure}>
      {size && <Ground {...props} {...size} />}
    </View>
  )
}

/** Who goes in there is not seen any more. */
const HIDES: PlaceKind[] = ['tent', 'caravanserai', 'emirCamp']
const GATHERING_REACH = 2.4
/** At this scale gatherings have room enough. */
const FACES_AT = 9.7

/** How large a place is to the finger; its name stands at its foot. */
const IN_CAMP: Partial<Record<PlaceKind, {wide: number; high: number}>> = {
  sandCircle: {wide: 14, high: 10.4},
  tent: {wide: 15, high: 13},
  tea: {wide: 10, high: 7},
  fire: {wide: 9, high: 8.6},
}

function Ground({
  ref,
  isActive,
  places,
  gatherings,
  nameOf,
  countOf,
  onArrive,
  top,
  bottom,
  width,
  height,
}: Props & {width: number; height: number}) {
  const head = top + MARKS_H
  const free = Math.max(200, height - head - bottom)
  const scale = scaleFor({width, height: free})
  const middleX = width / 2
  const middleY = head + free / 2
  // Faces and names are as large on a small phone.
  const spread = Math.max(1, FACES_AT / scale)
  const seats = [...gatherings].map(([id, entry], index) => ({
    id,
    entry,
    at: gatheringSpot(index, spread),
  }))

  const find = (id: string) => {
    const place = places.find(one => one.id === id)
    if (place) return {...place, hides: HIDES.includes(place.kind)}
    const seat = seats.find(one => one.id === id)
    return seat && {at: seat.at, radius: GATHERING_REACH, hides: false}
  }
  const {x, z, shown, haze, pan, goTo} = useWalker({ref, isActive, find})
  const look = useDerivedValue(() => lookAt({x: x.get(), z: z.get()}))
  const feet = useDerivedValue(() => {
    const middle = look.get()
    return {
      x: middleX + (x.get() - middle.x) * scale,
      y: middleY + (z.get() - middle.z) * scale * SLOPE,
    }
  })
  const hazy = useAnimatedStyle(() => ({opacity: haze.get()}))

  // The marks change places as the walker sets out: a second tap would meet another one.
  const dedupe = useDedupe()
  const open = (id: string) =>
    dedupe(async () => {
      if (await goTo(id)) onArrive(id)
    })
  const ground = {look, scale, middleX, middleY}
  const far = places.filter(({kind}) => isFar(kind))
  // The fire is the way back to the camp.
  const distant = places
    .filter(({kind}) => isFar(kind) || kind === 'fire')
    .sort((one, other) => one.at.x - other.at.x)
  return (
    <GestureDetector gesture={pan}>
      <View style={StyleSheet.absoluteFill}>
        <Sand look={look} scale={scale} width={width} height={height} />
        {far.map(place => (
          <FarPlace key={place.id} {...ground} place={place} width={width}>
            {inside => (
              <PlaceMark
                {...inside}
                id={place.id}
                name={nameOf(place.id)}
                game={gameAt(place.id, gatherings)}
                onPress={() => open(place.id)}
              />
            )}
          </FarPlace>
        ))}
        <Camp {...ground} isActive={isActive}>
          {places.map(({id, kind, at}) => {
            const size = IN_CAMP[kind]
            return (
              size && (
                <PlaceMark
                  key={id}
                  {...inCamp(at, scale)}
                  id={id}
                  name={nameOf(id)}
                  count={countOf(id)}
                  game={gameAt(id, gatherings)}
                  wide={size.wide * scale}
                  high={size.high * scale * SLOPE}
                  onPress={() => open(id)}
                />
              )
            )
          })}
          {seats.map(({id, entry, at}) => (
            <PlaceMark
              key={id}
              {...inCamp(at, scale)}
              id={id}
              name={nameOf(id)}
              isNarrow
              wide={60}
              high={54}
              onPress={() => open(id)}
            >
              <Gathering entry={entry} />
            </PlaceMark>
          ))}
        </Camp>
        <Animated.View style={[StyleSheet.absoluteFill, styles.haze, hazy]}>
          <LinearGradient colors={DUST} style={StyleSheet.absoluteFill} />
        </Animated.View>
        <Walker feet={feet} x={x} z={z} shown={shown} />
        <EdgeMarks
          places={distant}
          look={look}
          scale={scale}
          seen={{width, height: free}}
          top={top}
          nameOf={nameOf}
          onPress={open}
        />
      </View>
    </GestureDetector>
  )
}

/** From the ground to the picture of the camp. */
const inCamp = ({x, z}: Spot, scale: number) => ({
  x: (x - CAMP.west) * scale,
  y: (z - CAMP.north) * scale * SLOPE,
})

/** What the feet whirl up on a long way. */
const DUST = ['#2A2344', '#6A5478', '#3A2E54', '#272040'] as const

interface Spread {
  look: SharedValue<Spot>
  scale: number
  /** The point of the window that looks at `look`. */
  middleX: number
  middleY: number
}

/** A piece of the ground that moves as one. Whatever is tapped lies within its bounds. */
function usePlaced({look, scale, middleX, middleY}: Spread, corner: Spot) {
  const west = corner.x
  const north = corner.z
  return useAnimatedStyle(() => {
    const {x, z} = look.get()
    return {
      transform: [
        {translateX: middleX + (west - x) * scale},
        {translateY: middleY + (north - z) * scale * SLOPE},
      ],
    }
  })
}

const [FIRE] = PLACES.filter(({kind}) => kind === 'fire')
/** Gatherings sit south of what the picture shows. */
const MORE = 30

function Camp({isActive, children, ...spread}: Spread & {isActive: boolean; children: ReactNode}) {
  const {scale} = spread
  const placed = usePlaced(spread, {x: CAMP.west, z: CAMP.north})
  const width = CAMP.wide * scale
  const deep = scale * SLOPE
  const fire = inCamp(FIRE.at, scale)
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.piece, {width, height: (CAMP.deep + MORE) * deep}, placed]}
    >
      {LIGHTS.map(({at, wide}) => (
        <Light key={at.x} {...inCamp(at, scale)} wide={wide * scale} />
      ))}
      <Fire {...fire} scale={scale} isActive={isActive}>
        <Image source={world.camp} style={[styles.picture, {width, height: CAMP.deep * deep}]} />
      </Fire>
      {children}
    </Animated.View>
  )
}

const LIGHTS = [
  {at: {x: -10, z: 0}, wide: 24},
  {at: {x: 14, z: 6}, wide: 26},
  {at: {x: -4, z: 8}, wide: 20},
]

interface FarProps extends Spread {
  place: Place
  width: number
  children: (inside: {x: number; y: number; wide: number; high: number}) => ReactNode
}

const FAR = {wide: 760, high: 640, middle: 0.6}

function FarPlace({place, width, children, ...spread}: FarProps) {
  const wide = Math.min(width, 430)
  const high = (wide * FAR.high) / FAR.wide
  const corner = {
    x: place.at.x - wide / 2 / spread.scale,
    z: place.at.z - (high * FAR.middle) / spread.scale / SLOPE,
  }
  const placed = usePlaced(spread, corner)
  const middle = {x: wide / 2, y: high * FAR.middle}
  return (
    <Animated.View
      pointerEvents="box-none"
      style={[styles.piece, {width: wide, height: high}, placed]}
    >
      <Light {...middle} wide={wide} />
      {isFar(place.kind) && (
        <Image
          source={farPlaces[place.kind]}
          style={[styles.picture, {width: wide, height: high}]}
        />
      )}
      {children({x: wide / 2, y: high * 0.48, wide: wide * 0.8, high: high * 0.8})}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  world: {...StyleSheet.absoluteFill, overflow: 'hidden', backgroundColor: '#272040'},
  piece: {position: 'absolute', left: 0, top: 0},
  // A mouse would drag the picture away in place of the walker.
  picture: {position: 'absolute', left: 0, top: 0, pointerEvents: 'none'},
  haze: {pointerEvents: 'none'},
})
