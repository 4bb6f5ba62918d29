import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Lane} from '@/lib/shop/market/lanes'
import {useHaptics} from '@/state/preferences/useHaptics'
import {CHIP, GUTTER} from './metrics'

const NAMES: Record<Lane, MessageDescriptor> = {
  all: msg({message: 'All', context: 'A part of the market'}),
  goods: msg({message: 'Goods', context: 'A part of the market'}),
  food: msg({message: 'Food', context: 'A part of the market'}),
  stays: msg({message: 'Stays', context: 'A part of the market'}),
  services: msg({message: 'Services', context: 'A part of the market'}),
  digital: msg({message: 'Digital', context: 'A part of the market'}),
  deals: msg({message: 'Deals', context: 'A part of the market'}),
}

export const laneName = (lane: string, translate: (message: MessageDescriptor) => string) =>
  Object.hasOwn(NAMES, lane) ? translate(NAMES[lane as Lane]) : undefined

interface Props {
  lanes: readonly Lane[]
  active: Lane
  onChange: (lane: Lane) => void
  trailing?: ReactNode
}

/** The parts of the market, one chip each. */
export function Lanes({lanes, active, onChange, trailing}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {marginStart} = useReading()
  const playHaptic = useHaptics()
  return (
    <DraggableScrollView
      role="tablist"
      current={lanes.indexOf(active)}
      contentContainerStyle={[a.align_center, {paddingHorizontal: GUTTER, gap: 8}]}
    >
      {lanes.map(lane => {
        const isActive = lane === active
        return (
          <Pressable
            key={lane}
            role="tab"
            aria-selected={isActive}
            accessibilityLabel={laneName(lane, message => t(message))}
            accessibilityHint={t`Shows only these`}
            onPress={() => {
              if (isActive) return
              playHaptic('Light')
              onChange(lane)
            }}
            style={[
              a.justify_center,
              a.px_lg,
              {height: CHIP, borderRadius: CHIP / 2},
              isActive ? {backgroundColor: atoms.text.color} : atoms.bg_contrast_25,
            ]}
          >
            <Text style={[a.text_xs, a.font_semi_bold, isActive && atoms.text_inverted]}>
              {laneName(lane, message => t(message))}
            </Text>
          </Pressable>
        )
      })}
      {trailing && <View style={marginStart(4)}>{trailing}</View>}
    </DraggableScrollView>
  )
}
