/*
 * Shows interests as a row of tabs that scrolls sideways, with one of them chosen. The choice
 * belongs to the parent: a press only reports the interest, and the tab is highlighted when
 * selectedInterest comes back changed.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  interests: readonly string[]
  /**
   * Expected to be one of interests. For any other value indexOf gives -1 and no tab is marked.
   */
  selectedInterest: string
  onSelectTab: (interest: string) => void
  /**
   * An interest without an entry is shown under its own key.
   */
  interestsDisplayNames: Record<string, string>
  /**
   * Dims the whole row and stops presses, but the chosen tab stays marked.
   */
  disabled?: boolean
}

/** What people write about, to choose one. The chosen tab is kept in sight. */
export function InterestTabs({
  interests,
  selectedInterest,
  onSelectTab,
  interestsDisplayNames,
  disabled = false,
}: Props) {
  return (
    <DraggableScrollView
      role="tablist"
      current={interests.indexOf(selectedInterest)}
      contentContainerStyle={[a.gap_sm, a.px_lg]}
      style={[a.w_full, disabled && {opacity: 0.4}]}
    >
      {interests.map(interest => (
        <Tab
          key={interest}
          name={interestsDisplayNames[interest] ?? interest}
          isActive={interest === selectedInterest}
          disabled={disabled}
          onPress={() => onSelectTab(interest)}
        />
      ))}
    </DraggableScrollView>
  )
}

interface TabProps {
  name: string
  isActive: boolean
  disabled: boolean
  onPress: () => void
}

/**
 * The pill is 34 high, and hitSlop adds 6 above and 6 below, so it can be pressed over a height of
 * 46. A pressed tab takes the same fill as the chosen one, which answers the touch before the
 * parent has changed the selection.
 */
function Tab({name, isActive, disabled, onPress}: TabProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  return (
    <Pressable
      role="tab"
      aria-selected={isActive}
      accessibilityLabel={isActive ? t`${name}, chosen` : t`People for ${name}`}
      disabled={disabled}
      hitSlop={{top: 6, bottom: 6}}
      onPress={onPress}
      style={({pressed}) => [
        a.justify_center,
        a.px_md,
        a.rounded_full,
        a.border,
        {height: 34},
        {borderColor: palette.contrast_100},
        (isActive || pressed) && atoms.bg_contrast_100,
      ]}
    >
      <Text
        numberOfLines={1}
        style={[a.text_xs, a.font_semi_bold, isActive ? atoms.text : atoms.text_contrast_medium]}
      >
        {name}
      </Text>
    </Pressable>
  )
}
