import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useState} from 'react'
import {Pressable, View} from 'react-native'
import {PinLocation_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/PinLocation'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {ACCENT, atoms as a, useTheme} from '@/components/theme'
import {mapboxStaticMapUrl} from '@/lib/messages/map-url'
import {inAddress} from '@/lib/strings/text'
import {openOutside} from '@/platform/links'
import {HELD} from '../message/held'
import {type BubbleCorners, useChatBubbleColors} from '../message/look'
import {MediaSkeleton} from './MediaSkeleton'
import type {Place} from './media'

const MAP = {width: 240, height: 150}

/** The picture of a map, in a place of its final size. */
export function LocationMapWithSkeleton({
  mapUrl,
  width,
  height,
}: {
  mapUrl: string
  width: number
  height: number
}) {
  const [hasLoaded, setHasLoaded] = useState(false)
  return (
    <View style={{width, height}}>
      <Image
        accessibilityIgnoresInvertColors
        source={mapUrl}
        contentFit="cover"
        transition={250}
        onLoad={() => setHasLoaded(true)}
        style={{width, height}}
      />
      {!hasLoaded && <MediaSkeleton width={width} height={height} borderRadius={0} />}
    </View>
  )
}

const placeIn = ({latitude, longitude, name}: Place) => {
  const place = `${latitude},${longitude}`
  return `geo:${place}?q=${place}${name ? `(${inAddress(name)})` : ''}`
}

interface Props {
  place: Place
  /** What the message says below it. */
  text: string
  corners: BubbleCorners
  isPending: boolean
}

/** A place, which the phone's own map opens. */
export function LocationMessage({place, text, corners, isPending}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const colors = useChatBubbleColors()
  const {latitude, longitude, name, address} = place
  const mapUrl = mapboxStaticMapUrl(longitude, latitude, MAP)
  // The service puts the name under it where no words were written.
  const lines = [name, address].filter(line => line && line !== text)
  const open = () =>
    openOutside(placeIn(place)).catch(() =>
      Toast.show(t`No app on this phone shows maps.`, {type: 'error'}),
    )
  return (
    <Pressable
      {...HELD}
      accessibilityRole="button"
      accessibilityLabel={name ? t`Place: ${name}` : t`Place`}
      accessibilityHint={t`Opens it on the map`}
      onPress={() => void open()}
      style={[
        a.overflow_hidden,
        corners,
        {width: MAP.width, backgroundColor: colors.otherBubbleBg, opacity: isPending ? 0.7 : 1},
      ]}
    >
      {mapUrl ? <LocationMapWithSkeleton mapUrl={mapUrl} {...MAP} /> : <PlainTile />}
      {lines.length > 0 && (
        <View style={[a.px_md, a.py_sm, a.gap_2xs]}>
          {lines.map((line, index) => (
            <Text
              key={line}
              emoji
              numberOfLines={index ? 2 : 1}
              style={
                index ? [a.text_xs, atoms.text_contrast_medium] : [a.text_sm, a.font_semi_bold]
              }
            >
              {line}
            </Text>
          ))}
        </View>
      )}
    </Pressable>
  )
}

function PlainTile() {
  const {palette} = useTheme()
  return (
    <View style={[a.align_center, a.justify_center, MAP, {backgroundColor: palette.contrast_50}]}>
      <Pin size="xl" fill={ACCENT} />
    </View>
  )
}
