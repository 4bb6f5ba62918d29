import {useLingui} from '@lingui/react/macro'
import {type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState} from 'react'
import {View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {MapPage} from '@/components/places/map/PointMap'
import {atoms as a, useTheme} from '@/components/theme'
import {
  type Corners,
  type MapZone,
  readZoneMessage,
  UNAVAILABLE,
  type ZoneMessage,
  zonesMapHtml,
} from '@/lib/distribution/zones-map'
import type {Point} from '@/lib/places/geocode'
import type {WebPageHandle} from '@/platform/web-page'

export interface ZonesMapHandle {
  undo: () => void
  /** The shape comes as a message, or the reason why there is none. */
  finish: () => void
}

interface Props {
  ref: Ref<ZonesMapHandle>
  /** Its middle as long as there is no zone to show. */
  at: Point
  zones: MapZone[]
  /** The zone whose corners a finger sets. */
  drawnId?: string
  /** Those that are set. A page that begins anew goes on from them. */
  corners: Corners
  onSaid: (message: ZoneMessage) => void
}

/** The map of the zones, on which they can be chosen and drawn. */
export function ZonesMap(props: Props) {
  const dark = useTheme().name !== 'light'
  const [life, setLife] = useState(0)
  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      <Live
        // The other look, and another try, are a new page.
        key={`${dark} ${life}`}
        {...props}
        dark={dark}
        onRetry={() => setLife(life + 1)}
      />
    </View>
  )
}

type LiveProps = Props & {dark: boolean; onRetry: () => void}

function Live({ref, at, zones, drawnId, corners, onSaid, dark, onRetry}: LiveProps) {
  const {t} = useLingui()
  const page = useRef<WebPageHandle>(null)
  const [html] = useState(() => zonesMapHtml(at, dark))
  const [isReady, setReady] = useState(false)
  const [isUnavailable, setUnavailable] = useState(false)
  const run = (name: string, value: unknown = null) => page.current?.run(name, value)
  useImperativeHandle(ref, () => ({undo: () => run('__undo'), finish: () => run('__finish')}))
  const said = JSON.stringify(zones)
  useEffect(() => {
    if (isReady) page.current?.run('__zones', JSON.parse(said))
  }, [isReady, said])
  const draw = useEffectEvent(() => {
    if (drawnId === undefined) run('__stop')
    else run('__draw', {id: drawnId, corners})
  })
  useEffect(() => {
    if (isReady) draw()
  }, [isReady, drawnId])
  const hear = (text: string) => {
    const message = readZoneMessage(text)
    if (message?.type === 'error' && message.message === UNAVAILABLE) setUnavailable(true)
    else if (message) onSaid(message)
  }
  if (isUnavailable)
    return <LoadError variant="page" sentence={t`The map can’t be shown.`} onRetry={onRetry} />
  return <MapPage ref={page} html={html} onText={hear} onReady={setReady} onRetry={onRetry} />
}
