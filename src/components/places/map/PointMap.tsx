import {useLingui} from '@lingui/react/macro'
import {type Ref, useEffect, useImperativeHandle, useRef, useState} from 'react'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import Animated, {FadeOut} from 'react-native-reanimated'
import {Button, ButtonText} from '@/components/Button/Button'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {MAP_ASSETS, MAP_URL, type MapMessage, readMapMessage} from '@/lib/places/map/page'
import {rideMapHtml} from '@/lib/places/map/ride-map'
import {openOutside} from '@/platform/links'
import {WebPage, type WebPageHandle} from '@/platform/web-page'

const FILES = {folder: MAP_ASSETS, address: MAP_URL}
/** A map that takes longer is not waited for in silence. */
const PATIENCE_MS = 10_000

export interface PointMapHandle {
  /** Moves the map, so that this point lies under the pin. */
  center: (point: Point) => void
}

interface Props {
  ref?: Ref<PointMapHandle>
  /** Where the map opens. From then on it is moved by fingers and by `center`. */
  at: Point
  /** The map has come to rest, with this point under the pin. */
  onMoved: (point: Point) => void
  /** People see the map, or no longer. Nothing can be picked on one that they don't see. */
  onReady?: (isReady: boolean) => void
  /** So much of its foot is covered by what floats over it. */
  foot?: number
  style?: StyleProp<ViewStyle>
}

/** A map under a pin. A finger on it moves the map alone, wherever it stands. */
export function PointMap({ref, at, onMoved, onReady, foot, style}: Props) {
  const {name} = useTheme()
  const [start, setStart] = useState(at)
  const [life, setLife] = useState(0)
  const dark = name !== 'light'
  return (
    <View style={[a.flex_1, a.overflow_hidden, style]}>
      <LiveMap
        // The other look, and another try, are a new page at the same place.
        key={`${dark} ${life}`}
        handle={ref}
        start={start}
        dark={dark}
        foot={foot}
        onMoved={point => {
          setStart(point)
          onMoved(point)
        }}
        onReady={onReady}
        onRetry={() => setLife(life + 1)}
      />
    </View>
  )
}

/** A credit of the map. Its address can hold where one looks, so that it stands in no record. */
function follow(address: string) {
  if (/^https?:/i.test(address)) openOutside(address).catch(() => {})
}

interface LiveProps extends Pick<Props, 'onMoved' | 'onReady' | 'foot'> {
  handle?: Ref<PointMapHandle>
  start: Point
  dark: boolean
  onRetry: () => void
}

function LiveMap({handle, start, dark, foot, onMoved, onReady, onRetry}: LiveProps) {
  const page = useRef<WebPageHandle>(null)
  const [html] = useState(() => rideMapHtml(start.lng, start.lat, dark, foot))
  useImperativeHandle(handle, () => ({center: point => page.current?.run('__center', point)}))
  const hear = (message: MapMessage) => {
    if (message.type === 'moved') onMoved(message.at)
  }
  return <MapPage ref={page} html={html} onSaid={hear} onReady={onReady} onRetry={onRetry} />
}

interface PageProps {
  ref: Ref<WebPageHandle>
  html: string
  onSaid?: (message: MapMessage) => void
  /** All that it says, as it says it: for a page that says more than the others do. */
  onText?: (text: string) => void
  onReady?: (isReady: boolean) => void
  /** Draws another one in its place. */
  onRetry: () => void
}

/** The page of a map, behind a sign of life until it is drawn. */
export function MapPage({ref, html, onSaid, onText, onReady, onRetry}: PageProps) {
  const {t} = useLingui()
  const [isReady, setReady] = useState(false)
  useEffect(() => () => onReady?.(false), [])
  const hear = (text: string) => {
    onText?.(text)
    const message = readMapMessage(text)
    if (message) onSaid?.(message)
    if (message?.type !== 'ready') return
    setReady(true)
    onReady?.(true)
  }
  return (
    <>
      <WebPage
        ref={ref}
        title={t`Map`}
        html={html}
        files={FILES}
        onMessage={hear}
        onLink={follow}
        onGone={onRetry}
      />
      {!isReady && <Waiting onRetry={onRetry} />}
    </>
  )
}

function Waiting({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const [isLate, setLate] = useState(false)
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [])
  return (
    <Animated.View
      testID={isLate ? 'mapLate' : 'mapWaiting'}
      exiting={FadeOut.duration(160)}
      style={[StyleSheet.absoluteFill, styles.waiting, atoms.bg_contrast_25]}
    >
      {isLate ? (
        <>
          <Text accessibilityLiveRegion="polite" style={[a.text_md, a.text_center, a.leading_snug]}>
            {t`The map could not be loaded. Check your connection.`}
          </Text>
          <Button label={t`Try again`} color="secondary" size="small" onPress={onRetry}>
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </>
      ) : (
        <Loader size="lg" />
      )}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  waiting: {alignItems: 'center', justifyContent: 'center', gap: 14, padding: 20},
})
