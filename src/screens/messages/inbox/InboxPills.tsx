import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {ToldCount} from '@/components/studio-kit/Count'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import type {ChatFilter} from '@/lib/messages/merge'
import {useInboxCounts} from '@/state/messages/inbox-counts'
import {useFilterNames} from './filters'

interface Props {
  active: ChatFilter
  onSelect: (filter: ChatFilter) => void
}

const ORDER: readonly ChatFilter[] = ['all', 'requests', 'groups', 'pinned', 'archived']

const GAMES = {on: '#FFFFFF', off: 'rgba(255, 255, 255, 0.65)'}

/**
 * The same choice for small places. It also tells how many people ask to write. No page of the app
 * has one by now.
 */
export function InboxPills({active, onSelect}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const names = useFilterNames()
  const {requests, hasMoreRequests} = useInboxCounts()
  return (
    <View style={[reading.row, a.flex_wrap, a.gap_sm]}>
      {ORDER.map(filter => {
        const name = names[filter]
        const isChosen = filter === active
        const count = filter === 'requests' ? requests : 0
        const ink = isChosen ? atoms.text : atoms.text_contrast_medium
        return (
          <Pressable
            key={filter}
            testID={`inboxPill-${filter}`}
            accessibilityRole="button"
            aria-selected={isChosen}
            accessibilityLabel={
              count === 0
                ? name
                : hasMoreRequests
                  ? t`${name}, more than ${count} waiting`
                  : t`${name}, ${count} waiting`
            }
            accessibilityHint={t`Shows these chats: ${name}`}
            hitSlop={{top: 6, bottom: 6}}
            onPress={() => onSelect(filter)}
            style={({pressed}) => [
              reading.row,
              a.align_center,
              a.gap_xs,
              a.rounded_full,
              a.px_md,
              isChosen ? atoms.bg_contrast_100 : atoms.bg_contrast_25,
              {height: 34, opacity: pressed ? 0.7 : 1},
            ]}
          >
            <Text
              style={[
                a.text_sm,
                a.font_semi_bold,
                IS_GAMES_APP ? {color: isChosen ? GAMES.on : GAMES.off} : ink,
              ]}
            >
              {name}
            </Text>
            <ToldCount count={count} isMore={hasMoreRequests} />
          </Pressable>
        )
      })}
    </View>
  )
}
