/*
 * Lays out the icon catalogue as a wrapping grid for looking the icons over. The catalogue is
 * turned into pairs of name and component once, when the module loads, and each pair becomes a
 * sample with its name below.
 */
import type {ComponentType} from 'react'
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {catalogue} from './catalogue'

/** What every family of icons takes, each its own part of it. */
type AnyIcon = ComponentType<{
  size: number
  fill: string
  color: string
  /**
   * ShieldExclamation, for one, takes its colour from here and not from color.
   */
  style: {color: string}
  active?: boolean
}>

/**
 * The cast through unknown means that the compiler does not check whether an entry accepts these
 * props.
 */
const icons = Object.entries(catalogue as unknown as Record<string, AnyIcon>)

/** Every icon of the app by name, at 16, 24 and 32. */
export const IconSheet = () => (
  <View style={[a.flex_row, a.flex_wrap]}>
    {icons.map(([name, Icon]) => (
      <Sample key={name} name={name} Icon={Icon} />
    ))}
  </View>
)

/** Only these have a chosen form. */
const chosen = (name: string) => (name.startsWith('ProfileTab') ? {active: true} : undefined)

/**
 * Three samples of 33.3% make 99.9%, so they fit in one row. The text colour goes in by three
 * props, as the families read different ones.
 */
function Sample({name, Icon}: {name: string; Icon: AnyIcon}) {
  const {atoms} = useTheme()
  const {color} = atoms.text
  return (
    <View style={[a.gap_sm, a.py_md, a.pr_sm, {width: '33.3%'}]} testID={`icon-${name}`}>
      <View style={[a.flex_row, a.align_center, a.gap_md]}>
        {[16, 24, 32].map(size => (
          <Icon
            key={size}
            size={size}
            fill={color}
            color={color}
            style={{color}}
            {...chosen(name)}
          />
        ))}
      </View>
      <Text numberOfLines={2} style={[a.text_2xs, a.text_left, atoms.text_contrast_medium]}>
        {name.replaceAll('_', ' ')}
      </Text>
    </View>
  )
}
