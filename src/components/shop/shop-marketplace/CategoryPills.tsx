import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet} from 'react-native'
import {useRow} from '@/components/kit/row'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Category} from '@/lib/trade/api/types'
import {useHaptics} from '@/state/preferences/useHaptics'

/** A row of pills that scrolls sideways, from where reading begins. */
export const PillRail = ({children}: {children: ReactNode}) => (
  <DraggableScrollView contentContainerStyle={[a.px_lg, a.gap_sm, a.align_center]}>
    {children}
  </DraggableScrollView>
)

interface Props {
  category: Category
  isSelected: boolean
  /** Takes the category's slug. */
  onPress: (slug: string) => void
}

export function CategoryPill({category, isSelected, onPress}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  const playHaptic = useHaptics()
  const {id, slug, name, iconUrl, icon} = category
  return (
    <Pressable
      role="button"
      accessibilityLabel={name}
      accessibilityHint={isSelected ? t`Shows everything again` : t`Shows only this category`}
      aria-selected={isSelected}
      hitSlop={{top: 4, bottom: 4}}
      onPress={() => {
        playHaptic('Light')
        onPress(slug)
      }}
      style={({pressed}) => [
        row,
        styles.pill,
        atoms.bg,
        isSelected ? {borderColor: atoms.text.color} : atoms.border_contrast_low,
        pressed && {opacity: 0.7},
      ]}
    >
      {iconUrl ? (
        <Image
          accessibilityIgnoresInvertColors
          source={iconUrl}
          recyclingKey={id}
          contentFit="contain"
          style={styles.icon}
        />
      ) : (
        !!icon && (
          <Text emoji style={a.text_sm}>
            {icon}
          </Text>
        )
      )}
      <Text
        numberOfLines={1}
        style={[a.text_sm, a.font_semi_bold, !isSelected && atoms.text_contrast_medium]}
      >
        {name}
      </Text>
      {isSelected && <Text style={[a.text_xs, a.font_bold]}>✕</Text>}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  pill: {
    height: 38,
    paddingHorizontal: 12,
    gap: 6,
    alignItems: 'center',
    borderRadius: 10,
    borderWidth: 2,
  },
  icon: {width: 16, height: 16},
})
