import {useEffect, useRef, useState} from 'react'
import {View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import type {Point} from '@/lib/places/geocode'
import {type MapPin, pinsMapHtml} from '@/lib/places/map/pins-map'
import type {WebPageHandle} from '@/platform/web-page'
import {MapPage} from './PointMap'

interface Props {
  /** Its middle as it opens. Another one is another map. */
  at: Point
  pins: readonly MapPin[]
  onPin: (id: string) => void
  /** So much of its foot is covered by what floats over it. */
  foot?: number
}

/** A map with pins that can be tapped. */
export function PinsMap({at, ...props}: Props) {
  const dark = useTheme().name !== 'light'
  const [life, setLife] = useState(0)
  const key = `${dark} ${life} ${at.lat} ${at.lng}`
  return (
    <View style={[a.flex_1, a.overflow_hidden]}>
      <Live key={key} at={at} dark={dark} onRetry={() => setLife(life + 1)} {...props} />
    </View>
  )
}

function Live({
  at,
  dark,
  pins,
  onPin,
  foot,
  onRetry,
}: Props & {dark: boolean; onRetry: () => void}) {
  const page = useRef<WebPageHandle>(null)
  const [html] = useState(() => pinsMapHtml(at, dark, foot))
  const [isReady, setReady] = useState(false)
  const said = JSON.stringify(pins)
  useEffect(() => {
    if (isReady) page.current?.run('__pins', JSON.parse(said))
  }, [isReady, said])
  return (
    <MapPage
      ref={page}
      html={html}
      onSaid={message => message.type === 'pin' && onPin(message.id)}
      onReady={setReady}
      onRetry={onRetry}
    />
  )
}
