import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {InCard, InSurface} from '@/components/Button/context'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export {Row as MenuRow} from '@/components/studio-kit/Row'

interface HeaderProps {
  label: string
  action?: string
  onAction?: () => void
}

/** Stands above a group of the menu, with what can be done there. */
export function SectionHeader({label, action, onAction}: HeaderProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  return (
    <View style={[useRow(), a.align_center, a.justify_between, a.px_lg, a.pb_sm]}>
      <Text
        accessibilityRole="header"
        style={[
          a.text_xs,
          a.font_bold,
          atoms.text_contrast_medium,
          {letterSpacing: 1, textTransform: 'uppercase'},
        ]}
      >
        {label}
      </Text>
      {action && onAction && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={action}
          accessibilityHint={t`For: ${label}`}
          hitSlop={8}
          onPress={onAction}
        >
          <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}>{action}</Text>
        </Pressable>
      )}
    </View>
  )
}

/** A card of `MenuRow`s. No page of the app has one by now. */
export function MenuGroup({children}: {children: ReactNode}) {
  const {atoms} = useTheme()
  return (
    <View style={[a.mx_lg, styles.shadow, atoms.bg]}>
      <View style={[a.overflow_hidden, styles.group, atoms.bg, atoms.border_contrast_low]}>
        <InSurface.Provider value={true}>
          <InCard.Provider value={true}>{children}</InCard.Provider>
        </InSurface.Provider>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  shadow: {
    borderRadius: 16,
    shadowColor: '#000000',
    shadowOffset: {width: 0, height: 1},
    shadowOpacity: 0.04,
    shadowRadius: 3,
    elevation: 1,
  },
  group: {borderRadius: 16, borderWidth: 0.5},
})
