import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {Pressable, ScrollView, type ScrollViewInstance, StyleSheet} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Count} from '@/components/studio-kit/Count'
import {Text} from '@/components/Text/Text'
import {atoms as a, useAlf, useTheme} from '@/components/theme'
import type {ChatFilter} from '@/lib/messages/merge'
import {useInboxCounts} from '@/state/messages/inbox-counts'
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
  const reading = useReading()
  const names = useFilterNames()
  const tint = useTint('strong')
  const {requests} = useInboxCounts()
  const row = useRef<ScrollViewInstance>(null)
  const isTouched = useRef(false)
  // People who ask to write stand at the end. Those who come later move nothing.
  const [showsEnd] = useState(requests > 0 || activeFilter === 'requests')
  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      onScrollBeginDrag={() => {
        isTouched.current = true
      }}
      onContentSizeChange={() => {
        if (isTouched.current) return
        // Reading begins at the right where the row is reversed.
        if (reading.rtl === showsEnd) row.current?.scrollTo({x: 0, animated: false})
        else row.current?.scrollToEnd({animated: false})
      }}
      style={[styles.line, {borderBottomColor: tint.backgroundColor}]}
      contentContainerStyle={[reading.row, a.flex_grow, a.gap_sm, a.px_lg, a.pb_md]}
    >
      {FILTERS.map(filter => (
        <Pill
          key={filter}
          filter={filter}
          name={names[filter]}
          isChosen={filter === activeFilter}
          count={filter === 'requests' ? requests : 0}
          onSelect={onSelect}
        />
      ))}
    </ScrollView>
  )
}

interface PillProps extends Pick<Props, 'onSelect'> {
  filter: ChatFilter
  name: string
  isChosen: boolean
  /** So many wait there. */
  count: number
}

function Pill({filter, name, isChosen, count, onSelect}: PillProps) {
  const {t} = useLingui()
  const {themeName} = useAlf()
  const {atoms} = useTheme()
  const reading = useReading()
  const tint = useTint('strong')
  const isDark = themeName === 'dark' || themeName === 'dim'
  const {color, ...ground} = LOOK[isDark ? 'dark' : 'light']
  return (
    <Pressable
      testID={`filterPill-${filter}`}
      accessibilityRole="button"
      accessibilityLabel={count > 0 ? t`${name}, ${count} waiting` : name}
      accessibilityHint={t`Shows these chats: ${name}`}
      aria-selected={isChosen}
      hitSlop={{top: 6, bottom: 6}}
      onPress={() => onSelect(filter)}
      style={({pressed}) => [
        reading.row,
        styles.pill,
        isChosen ? ground : tint,
        pressed && {opacity: 0.7},
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, isChosen ? {color} : atoms.text_contrast_medium]}>
        {name}
      </Text>
      <Count count={count} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  line: {flexGrow: 0, borderBottomWidth: StyleSheet.hairlineWidth},
  pill: {height: 34, borderRadius: 17, paddingHorizontal: 14, alignItems: 'center', gap: 6},
})
