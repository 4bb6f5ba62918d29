import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {useEffect, useState} from 'react'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {FadeInDown, useAnimatedStyle} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {BAR_H} from '@/components/home/handover'
import {BulletList_Stroke2_Corner0_Rounded as List} from '@/components/icons/BulletList'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {useReading} from '@/components/kit/reading'
import {spinePillSurface} from '@/components/kit/tokens'
import {PinsMap} from '@/components/places/map/PinsMap'
import {Rating} from '@/components/stays/Rating'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsDark, useTheme} from '@/components/theme'
import {type ActionPlace, townOf} from '@/lib/actions/action'
import {pointIn} from '@/lib/places/label'
import type {StaySpot} from '@/lib/stays/stay'
import {isolated} from '@/lib/strings/text'
import {useLastKnownPoint} from '@/state/actions/sentence/last-point'
import {
  closeStayMap,
  openStayMap,
  stayMapK,
  useStayMapOpen,
  useStayWhereStep,
} from '@/state/actions/sentence/stay-map'
import {editSlot, setSlots, useAction} from '@/state/home/explore/action'
import {exploreContentTop, exploreScrollY, exploreTabsY} from '@/state/home/explore/scroll'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useStayCityPoint, useStaySpots} from '@/state/stays/queries/around'

/** So much lower it lies as it begins to open. */
const RISE = 28

/** The map of the places to sleep, over the step that asks a stay's sentence for its place. */
export function StayMapLayer() {
  const isAsked = useStayWhereStep()
  const isOpen = useStayMapOpen()
  const {height} = useWindowDimensions()
  const {bg} = useTheme().atoms
  useEffect(() => {
    if (!isAsked) closeStayMap()
  }, [isAsked])
  const place = useAnimatedStyle(() => {
    const top = exploreContentTop.get() + exploreTabsY.get() + BAR_H - exploreScrollY.get()
    return {
      top,
      height: Math.max(0, height - top),
      opacity: stayMapK.get(),
      transform: [{translateY: RISE * (1 - stayMapK.get())}],
    }
  })
  // The map is a page of its own: it comes with the first look, and stays as long as the step does.
  const [wasOpen, setWasOpen] = useState(false)
  const isDrawn = isAsked && (isOpen || wasOpen)
  if (isDrawn !== wasOpen) setWasOpen(isDrawn)
  if (!isAsked) return null
  return (
    <Animated.View
      testID="stayMap"
      aria-hidden={!isOpen}
      style={[styles.layer, bg, place, {pointerEvents: isOpen ? 'auto' : 'none'}]}
    >
      {isDrawn && <StayMap />}
    </Animated.View>
  )
}

/** The button at the end of the row of tabs that opens the map, and closes it. */
export function StayMapControls() {
  const {t} = useLingui()
  const isAsked = useStayWhereStep()
  const isOpen = useStayMapOpen()
  const haptic = useHaptics()
  const {atoms} = useTheme()
  const {row, atEnd} = useReading()
  const place = useAnimatedStyle(() => ({
    top: exploreContentTop.get() + exploreTabsY.get() - exploreScrollY.get(),
  }))
  if (!isAsked) return null
  const label = isOpen ? t({message: 'List', context: 'In place of the map'}) : t`Map`
  const Icon = isOpen ? List : Pin
  return (
    <Animated.View style={[styles.controls, atEnd(8), place]}>
      <Pressable
        testID="stayMapButton"
        role="button"
        accessibilityLabel={label}
        accessibilityHint={isOpen ? t`Closes the map` : t`Shows places to sleep`}
        onPress={() => {
          haptic('Light')
          if (isOpen) closeStayMap()
          else openStayMap()
        }}
        style={({pressed}) => [row, styles.button, pressed && {opacity: 0.6}]}
      >
        <Icon size="sm" style={atoms.text} />
        <Text style={[a.text_md, a.font_semi_bold, atoms.text]}>{label}</Text>
      </Pressable>
    </Animated.View>
  )
}

function StayMap() {
  const {t} = useLingui()
  const action = useAction()
  const here = useLastKnownPoint() ?? undefined
  const bottom = useBottomBarOffset()
  // It stays where it opened, whatever is typed meanwhile.
  const [slots] = useState(() => action?.slots ?? {})
  const town = townOf(slots)
  const known = pointIn(slots.where?.value)
  const city = useStayCityPoint(town, true, known)
  const at = city.data ?? (town ? undefined : here)
  const spots = useStaySpots(at)
  const [chosen, setChosen] = useState<string>()
  const spot = spots.data?.find(({id}) => id === chosen)
  if (!at) {
    const name = town && isolated(town)
    return city.isLoading ? (
      <Said text={t`Looking for the town…`} />
    ) : name ? (
      <Said text={t`The map did not find ${name}.`} onRetry={() => void city.refetch()} />
    ) : (
      <Said text={t`Choose a town from the list first, and the map will open there.`} />
    )
  }
  const pins = (spots.data ?? []).map(({id, name, lat, lng}) => ({
    id,
    name,
    lat,
    lng,
    chosen: id === chosen,
  }))
  return (
    <>
      <PinsMap at={at} pins={pins} onPin={setChosen} foot={bottom + 4} />
      <View style={[styles.foot, {bottom: bottom + 28}]}>
        {spot ? (
          <SpotCard key={spot.id} spot={{...spot, city: spot.city ?? town ?? null}} />
        ) : spots.isError ? (
          <Hint text={t`The places could not be loaded.`} onRetry={() => void spots.refetch()} />
        ) : (
          spots.data?.length === 0 && (
            <Hint text={t`The map doesn’t know any place to sleep here.`} />
          )
        )}
      </View>
    </>
  )
}

function Said({text, onRetry}: {text: string; onRetry?: () => void}) {
  const {t} = useLingui()
  return (
    <View style={[a.align_center, a.gap_lg, {padding: 32}]}>
      <Text accessibilityLiveRegion="polite" style={[a.text_md, a.text_center, a.leading_snug]}>
        {text}
      </Text>
      {onRetry && (
        <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

function useCardSurface() {
  const isDark = useIsDark()
  const {atoms} = useTheme()
  return [spinePillSurface(!isDark), styles.card, isDark ? atoms.bg_contrast_25 : atoms.bg]
}

function Hint({text, onRetry}: {text: string; onRetry?: () => void}) {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <View style={[useCardSurface(), row, a.align_center, a.gap_md]}>
      <Text accessibilityLiveRegion="polite" style={[a.flex_1, a.text_md, a.leading_snug]}>
        {text}
      </Text>
      {onRetry && (
        <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
          <ButtonText>{t`Try again`}</ButtonText>
        </Button>
      )}
    </View>
  )
}

function placeOfSpot({id, name, city, lat, lng, phone}: StaySpot): ActionPlace {
  return {id, name, lat, lng, specific: true, ...(city && {city}), ...(phone && {phone})}
}

/** What the map knows of a place, and the way to look for beds there. */
function SpotCard({spot}: {spot: StaySpot}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {row} = useReading()
  const haptic = useHaptics()
  const take = () => {
    haptic('Light')
    setSlots({where: {value: placeOfSpot(spot), weak: false}})
    editSlot(null)
  }
  return (
    <Animated.View entering={FadeInDown.duration(180)} testID="staySpot">
      <View style={[useCardSurface(), row, a.align_center, a.gap_md]}>
        <View style={styles.picture}>
          {spot.photos.length ? (
            <Image source={spot.photos[0]} contentFit="cover" style={StyleSheet.absoluteFill} />
          ) : (
            <LinearGradient colors={spot.gradient} style={StyleSheet.absoluteFill} />
          )}
        </View>
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
            {spot.name}
          </Text>
          {!!spot.address && (
            <Text emoji numberOfLines={1} style={[a.text_sm, text_contrast_medium]}>
              {spot.address}
            </Text>
          )}
          <Rating value={spot.rating ?? 0} />
        </View>
        <Button
          testID="staySpotTake"
          label={t`Here`}
          accessibilityHint={t`Puts it into the sentence`}
          color="primary"
          size="small"
          onPress={take}
        >
          <ButtonText>{t`Here`}</ButtonText>
        </Button>
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  layer: {position: 'absolute', left: 0, right: 0, zIndex: 3},
  controls: {position: 'absolute', zIndex: 3},
  button: {height: BAR_H, alignItems: 'center', gap: 6, paddingHorizontal: 12},
  foot: {position: 'absolute', left: 12, right: 12, pointerEvents: 'box-none'},
  card: {padding: 12, borderRadius: 24},
  picture: {width: 64, height: 64, borderRadius: 14, overflow: 'hidden'},
})
