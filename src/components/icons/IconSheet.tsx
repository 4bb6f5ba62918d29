import type {ComponentType} from 'react'
import {FlatList, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {catalogue} from './catalogue'

/** What every family of icons takes, each its own part of it. */
type AnyIcon = ComponentType<{
  size: number
  fill: string
  color: string
  style: {color: string}
  active: boolean
}>

const icons = Object.entries(catalogue as unknown as Record<string, AnyIcon>)

/** Every icon of the app by name, at 16, 24 and 32. */
export function IconSheet() {
  return (
    <FlatList
      data={icons}
      keyExtractor={([name]) => name}
      numColumns={2}
      initialNumToRender={24}
      renderItem={({item: [name, Icon]}) => <Sample name={name} Icon={Icon} />}
    />
  )
}

function Sample({name, Icon}: {name: string; Icon: AnyIcon}) {
  const theme = useTheme()
  const {color} = theme.atoms.text
  return (
    <View style={[a.flex_1, a.gap_sm, a.p_lg]} testID={`icon-${name}`}>
      <View style={[a.flex_row, a.align_center, a.gap_lg]}>
        {[16, 24, 32].map(size => (
          <Icon key={size} size={size} fill={color} color={color} style={{color}} active />
        ))}
      </View>
      <Text style={[a.text_2xs, theme.atoms.text_contrast_medium]}>
        {name.replaceAll('_', ' ')}
      </Text>
    </View>
  )
}
