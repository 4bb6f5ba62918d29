import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, ScrollView, StyleSheet} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useMirroredRow} from '@/components/sideways/useMirroredRow'
import {ToldCount} from '@/components/studio-kit/Count'
import {Text} from '@/components/Text/Text'
import {atoms as a, useAlf, useTheme} from '@/components/theme'
import type {ChatFilter} from '@/lib/messages/merge'
import {useInboxCounts} from '@/state/messages/inbox-counts'
import {useHeldBehind} from '@/state/queries/held-behind'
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
  const {requests, hasMoreRequests} = useInboxCounts(useHeldBehind())
  // People who ask to write stand at the end. Those who come later move nothing.
  const [showsEnd] = useState(requests > 0 || activeFilter === 'requests')
  const row = useMirroredRow(reading.rtl !== showsEnd)
  return (
    <ScrollView
      {...row}
      horizontal
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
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
          isMore={hasMoreRequests}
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
  isMore: boolean
}

function Pill({filter, name, isChosen, count, isMore, onSelect}: PillProps) {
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
      accessibilityLabel={
        count === 0
          ? name
          : isMore
            ? t`${name}, more than ${count} waiting`
            : t`${name}, ${count} waiting`
      }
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
      <ToldCount count={count} isMore={isMore} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  line: {flexGrow: 0, borderBottomWidth: StyleSheet.hairlineWidth},
  pill: {height: 34, borderRadius: 17, paddingHorizontal: 14, alignItems: 'center', gap: 6},
})
