import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, StyleSheet, View} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {useIslandPress} from '@/components/island/press'
import {circleTint} from '@/components/island/tint'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {useMirroredRow} from '@/components/sideways/useMirroredRow'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {nameAndMore} from '@/lib/sentences/left'
import {countsAsSearch} from '@/lib/strings/limits'
import type {StripPick} from '@/state/messages/inbox-island/pick'
import type {SentenceSlot} from '@/state/messages/inbox-island/sentence'
import {useFoundPlaces} from '@/state/places/find'
import {usePicks} from './usePicks'

const MOST = 6
/** For who does not say where they are. */
const SOMEWHERE: Point = {lat: 23.6941, lng: -15.9422}

/** Places for what is typed, as they stand over the field. */
function usePlacePicks(words: string, isSearching: boolean, here?: Point | null) {
  const near = here ?? SOMEWHERE
  const {places, isPending} = useFoundPlaces(isSearching ? words : '', {limit: MOST, near})
  const found = places.map(
    ({label, lat, lng, area}, index): StripPick => ({
      key: `found-${index}`,
      label,
      pin: true,
      value: {label, lat, lng, isTown: area},
    }),
  )
  return {found, isPending}
}

interface Props {
  slot: Pick<SentenceSlot, 'kind'>
  /** What stands in the slot so far. */
  typed: string
  /** Behind a place it may say when, and for how many. */
  isStay: boolean
  here?: Point | null
  onPick: (pick: StripPick) => void
}

/** What can fill the slot that the caret stands in. */
export function AskStrip({slot, typed, isStay, here, onPick}: Props) {
  const {t} = useLingui()
  const [words] = nameAndMore(typed, isStay)
  const isSearching = slot.kind === 'place' && countsAsSearch(words)
  const {found, isPending} = usePlacePicks(words, isSearching, here)
  const picks = usePicks({slot, isSearching, found, here})
  if (!picks.length && !isPending) return null
  return (
    <Strip>
      {isPending && (
        <View style={{paddingHorizontal: 6}}>
          <Loader size="sm" />
        </View>
      )}
      {picks.map(pick => (
        <Pill
          key={pick.key}
          pick={pick}
          hint={pick.opens ? t`Opens the map` : t`Puts it into the sentence`}
          onPress={() => onPick(pick)}
        />
      ))}
    </Strip>
  )
}

/** The row over the field. */
export function Strip({children}: {children: React.ReactNode}) {
  const {row, rtl} = useReading()
  // Other picks begin at the start again, wherever the last ones were dragged to.
  const {onScrollBeginDrag: _, ...strip} = useMirroredRow(rtl)
  return (
    <ScrollView
      {...strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="always"
      style={{flexGrow: 0}}
      contentContainerStyle={[styles.strip, row]}
    >
      {children}
    </ScrollView>
  )
}

interface PillProps {
  pick: Pick<StripPick, 'key' | 'label' | 'pin' | 'opens'>
  hint: string
  onPress: () => void
}

export function Pill({pick, hint, onPress}: PillProps) {
  const theme = useTheme()
  const {atoms} = theme
  const reading = useReading()
  const press = useIslandPress()
  const {key, label, pin, opens} = pick
  return (
    <Animated.View entering={FadeIn.duration(140)}>
      <Pressable
        testID={`askStrip-${key}`}
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityHint={hint}
        hitSlop={{top: 7, bottom: 7}}
        {...press(onPress)}
        style={({pressed}) => [
          styles.pill,
          reading.row,
          {backgroundColor: circleTint(theme)},
          pressed && {opacity: 0.6},
        ]}
      >
        {(pin || opens) && <Pin size="xs" style={atoms.text_contrast_medium} />}
        <Text numberOfLines={1} style={[styles.label, reading.textStart]}>
          {label}
        </Text>
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  strip: {minWidth: '100%', alignItems: 'center', gap: 6, paddingHorizontal: 14, paddingBottom: 8},
  pill: {
    height: 30,
    maxWidth: 220,
    paddingHorizontal: 11,
    borderRadius: 15,
    alignItems: 'center',
    gap: 5,
    borderCurve: 'continuous',
  },
  label: {flexShrink: 1, fontSize: 13.5, lineHeight: 18, fontWeight: '500'},
})
