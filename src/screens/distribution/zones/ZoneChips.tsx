import {View} from 'react-native'
import {Button} from '@/components/Button/Button'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Neighborhood} from '@/lib/distribution/api/types'
import {useDir} from '@/screens/distribution/kit/dir'
import {zoneColor} from './zoneColor'

interface Props {
  zones: readonly Neighborhood[]
  chosenId?: string
  onChoose: (id: string) => void
}

/** All zones in one row, each in its colour: a ring where nothing is drawn yet. */
export function ZoneChips({zones, chosenId, onChoose}: Props) {
  const theme = useTheme()
  const {row} = useDir()
  const {atoms} = theme
  const current = zones.findIndex(({id}) => id === chosenId)
  return (
    <DraggableScrollView
      current={current < 0 ? undefined : current}
      contentContainerStyle={[a.gap_sm, a.px_lg]}
    >
      {zones.map(({id, name, color, polygon}) => {
        const isChosen = id === chosenId
        const paint = zoneColor(color, theme)
        return (
          <Button
            key={id}
            label={name}
            aria-selected={isChosen}
            style={[row, CHIP, isChosen ? atoms.bg_contrast_975 : atoms.bg_contrast_50]}
            onPress={() => onChoose(id)}
          >
            <View style={[DOT, {borderColor: paint}, polygon && {backgroundColor: paint}]} />
            <Text
              numberOfLines={1}
              style={[a.text_sm, a.font_semi_bold, isChosen ? atoms.text_inverted : atoms.text]}
            >
              {name}
            </Text>
          </Button>
        )
      })}
    </DraggableScrollView>
  )
}

const CHIP = {...a.rounded_full, ...a.px_md, ...a.gap_sm, minHeight: 44, maxWidth: 240} as const
const DOT = {width: 12, height: 12, borderRadius: 6, borderWidth: 2}
