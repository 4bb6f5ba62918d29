import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {useSheetTones} from '@/components/sheet-tiles/tones'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ReportCategory, ReportOption} from './state'

interface CardProps {
  label: string
  testID: string
  title: string
  description?: string
  onPress?: () => void
}

function Card({label, testID, title, description, onPress}: CardProps) {
  const {atoms} = useTheme()
  const {fill, line} = useSheetTones()
  const {state: isHovered, onIn, onOut} = useInteractionState()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={description}
      testID={testID}
      disabled={!onPress}
      onPress={onPress}
      onHoverIn={onIn}
      onHoverOut={onOut}
      style={({pressed}) => [styles.card, {backgroundColor: pressed || isHovered ? line : fill}]}
    >
      <Text style={[a.text_md, a.font_semi_bold]}>{title}</Text>
      {description && (
        <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{description}</Text>
      )}
    </Pressable>
  )
}

export function CategoryCard({
  option,
  onSelect,
}: {
  option: ReportCategory
  onSelect?: (option: ReportCategory) => void
}) {
  const {t} = useLingui()
  const title = t(option.title)
  return (
    <Card
      label={t`Report as ${title}`}
      testID={`report:category:${title}`}
      title={title}
      description={t(option.description)}
      onPress={onSelect && (() => onSelect(option))}
    />
  )
}

export function OptionCard({
  option,
  onSelect,
}: {
  option: ReportOption
  onSelect?: (option: ReportOption) => void
}) {
  const {t} = useLingui()
  const title = t(option.title)
  return (
    <Card
      label={t`Report as ${title}`}
      testID={`report:option:${title}`}
      title={title}
      onPress={onSelect && (() => onSelect(option))}
    />
  )
}

export const OptionCardSkeleton = () => (
  <View style={[styles.card, {height: 48, backgroundColor: useSheetTones().fill}]} />
)

const styles = StyleSheet.create({
  card: {
    minHeight: 48,
    justifyContent: 'center',
    gap: 2,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderRadius: 14,
    borderCurve: 'continuous',
  },
})
