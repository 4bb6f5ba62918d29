/*
 * One pressable line of an island: an icon or a face in front, then a label cut to a single line.
 * The press goes through the island's own press hook rather than straight to the Pressable.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  /**
   * Wins over the face when both are given; with neither, the label stands alone.
   */
  icon?: IconComponent
  /** In the place of an icon. */
  face?: ReactNode
  label: string
  hint?: string
  /** It takes something away. */
  destructive?: boolean
  onPress: () => void
}

export function IslandRow({icon: Icon, face, label, hint, destructive = false, onPress}: Props) {
  const {atoms, palette} = useTheme()
  const row = useRow()
  const press = useIslandPress()
  // Worked out once for the icon and the words, so that they turn red together. A face keeps its
  // own colours.
  const color = destructive ? palette.negative_500 : atoms.text.color
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      {...press(onPress)}
      style={({pressed}) => [styles.row, row, pressed && {opacity: 0.6}]}
    >
      {Icon ? <Icon size={22} style={{color}} /> : face}
      <Text emoji numberOfLines={1} style={[a.flex_1, a.text_lg, a.font_medium, {color}]}>
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: 50, alignItems: 'center', gap: 14, paddingHorizontal: 18},
})
