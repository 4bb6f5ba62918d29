import {useLingui} from '@lingui/react/macro'
import {useRef} from 'react'
import {Pressable, ScrollView, type ScrollViewInstance, StyleSheet} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useAlf, useTheme} from '@/components/theme'
import type {ChatFilter} from '@/lib/messages/merge'
import {FILTERS, useFilterNames} from './filters'
import {useTint} from './tint'

interface Props {
  activeFilter: ChatFilter
  onSelect: (filter: ChatFilter) => void
}

const LOOK = {
  dark: {backgroundColor: '#fff', color: '#000'},
  light: {backgroundColor: '#000', color: '#fff'},
}

/** Which of the chats the list shows. */
export function FilterPills({activeFilter, onSelect}: Props) {
  const {t} = useLingui()
  const {themeName} = useAlf()
  const {atoms} = useTheme()
  const reading = useReading()
  const names = useFilterNames()
  const tint = useTint('strong')
  const row = useRef<ScrollViewInstance>(null)
  const isDark = themeName === 'dark' || themeName === 'dim'
  const {color, ...ground} = LOOK[isDark ? 'dark' : 'light']
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      // Reading begins at the right where the row is reversed.
      onContentSizeChange={() => {
        if (reading.rtl) row.current?.scrollToEnd({animated: false})
      }}
      style={[styles.line, {borderBottomColor: tint.backgroundColor}]}
      contentContainerStyle={[reading.row, a.flex_grow, a.gap_sm, a.px_lg, a.pb_md]}
    >
      {FILTERS.map(filter => {
        const name = names[filter]
        const isChosen = filter === activeFilter
        return (
          <Pressable
            key={filter}
            testID={`filterPill-${filter}`}
            accessibilityRole="button"
            accessibilityLabel={name}
            accessibilityHint={t`Shows these chats: ${name}`}
            aria-selected={isChosen}
            hitSlop={{top: 6, bottom: 6}}
            onPress={() => onSelect(filter)}
            style={({pressed}) => [
              styles.pill,
              isChosen ? ground : tint,
              pressed && {opacity: 0.7},
            ]}
          >
            <Text
              style={[a.text_sm, a.font_semi_bold, isChosen ? {color} : atoms.text_contrast_medium]}
            >
              {name}
            </Text>
          </Pressable>
        )
      })}
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  line: {flexGrow: 0, borderBottomWidth: StyleSheet.hairlineWidth},
  pill: {height: 34, borderRadius: 17, paddingHorizontal: 14, justifyContent: 'center'},
})
