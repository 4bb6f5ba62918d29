import {useEffect, useState} from 'react'
import {View} from 'react-native'
import Svg, {Circle} from 'react-native-svg'
import type {SigTableClock} from '@/lib/voz/api/line/types'
import {S} from '@/lib/voz/look/look'
import {lookOf} from '@/lib/voz/stage/lookups'
import type {SigStage} from '@/lib/voz/stage/types'

const TICK_MS = 200
const WARN_MS = 5000
const STROKE = 3

/** The time that is left to the seat whose turn it is, round its face. */
export function TurnRing({stage, clock}: {stage: SigStage; clock: SigTableClock}) {
  const {seat, endsAt, total} = clock
  const [now, setNow] = useState(Date.now)
  const runs = seat !== null && endsAt !== null
  useEffect(() => {
    if (!runs) return
    setNow(Date.now())
    const timer = setInterval(() => setNow(Date.now()), TICK_MS)
    return () => clearInterval(timer)
  }, [runs])
  const at = seat === null ? undefined : stage.seats[seat]
  if (!runs || !at) return null

  const size = lookOf(stage, seat).size + 10
  const left = Math.max(0, endsAt - now)
  const share = Math.min(1, left / Math.max(1, total))
  const radius = size / 2 - 2
  const around = 2 * Math.PI * radius
  const circle = {
    cx: size / 2,
    cy: size / 2,
    r: radius,
    fill: 'none',
    strokeWidth: STROKE,
  }
  return (
    <View
      testID="sigTurnRing"
      style={{
        position: 'absolute',
        left: at.x - size / 2,
        top: at.y - size / 2,
        pointerEvents: 'none',
      }}
    >
      <Svg width={size} height={size}>
        <Circle {...circle} stroke={S.glassLine} />
        <Circle
          {...circle}
          stroke={left <= WARN_MS ? S.ember : S.goldBright}
          strokeLinecap="round"
          strokeDasharray={[around * share, around]}
          transform={`rotate(-90 ${size / 2} ${size / 2})`}
        />
      </Svg>
    </View>
  )
}
