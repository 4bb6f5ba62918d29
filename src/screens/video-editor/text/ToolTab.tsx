/*
 * Draws one tab of a row: a mark above a caption of one line. The mark is a dot if colorDot is
 * given, otherwise the icon, and with neither the caption stands alone. An active tab colours its
 * caption and icon, but only the border of its dot, because the dot's fill is itself the value
 * shown.
 */
import {Pressable, StyleSheet, View} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {atoms as a} from '@/components/theme'
import {C, S, TYPE} from '@/lib/video-editor/constants'
import {ToolText} from '../ToolText'

interface Props {
  Icon?: IconComponent
  caption: string
  isActive: boolean
  onPress: () => void
  /** Shown in the place of the icon. */
  colorDot?: string
}

export function ToolTab({Icon, caption, isActive, onPress, colorDot}: Props) {
  const color = isActive ? C.accentBlue : C.textSecondary
  return (
    <Pressable
      role="button"
      accessibilityLabel={caption}
      aria-selected={isActive}
      onPress={onPress}
      style={({pressed}) => [styles.tab, pressed && {opacity: 0.6}]}
    >
      {colorDot !== undefined ? (
        <View
          style={[
            styles.dot,
            {backgroundColor: colorDot, borderColor: isActive ? C.accentBlue : C.bgInput},
          ]}
        />
      ) : (
        Icon && <Icon size={18} fill={color} />
      )}
      <ToolText numberOfLines={1} style={[TYPE.toolLabel, {color}]}>
        {caption}
      </ToolText>
    </Pressable>
  )
}

/**
 * The dot is as wide as the icon, 18 with its border, so captions stay level across the row.
 */
const styles = StyleSheet.create({
  tab: {...a.flex_1, ...a.align_center, ...a.justify_center, gap: S.xs, height: 48},
  dot: {width: 18, height: 18, borderRadius: 9, borderWidth: 2},
})
