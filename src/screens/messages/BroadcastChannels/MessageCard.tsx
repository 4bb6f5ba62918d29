/*
 * Shows a message as a card with its text, its time and its number of readers, and reports it as
 * read once the card is mounted, unless it is the reader's own. The text is searched for links on
 * the way to `RichText`. The time is worded against a clock that ticks each minute, so the card
 * draws itself again without new data.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {View} from 'react-native'
import {RichText as Value} from '@/atproto/rich-text/rich-text'
import {Eye_Stroke2_Corner0_Rounded as Eye} from '@/components/icons/Eye'
import {useRow} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {RichText} from '@/components/RichText/RichText'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {BroadcastMessageRecord} from '@/lib/messages/api/channels'
import {formatMessageTime} from '@/lib/messages/message-time'
import {useTickEveryMinute} from '@/state/device/tick'
import {tellRead} from '@/state/messages/queries/readings'

interface Props {
  message: BroadcastMessageRecord
  /** Nobody reads their own messages. */
  isOwn: boolean
}

/** One message of a channel, and how many have read it. */
export function MessageCard({message, isOwn}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const row = useRow()
  // Passed to `formatMessageTime`, so that a time told in relation to now does not grow stale
  // while the card stays on the screen.
  const now = useTickEveryMinute()
  const {id, text, created_at, read_count} = message
  // Bound to the id and to `isOwn`, so the redraw of each minute does not report the message
  // again, while a card that is given another message reports that one.
  useEffect(() => {
    if (!isOwn) tellRead(id)
  }, [id, isOwn])
  // Shared by the time and the count.
  const quiet = [a.text_sm, a.tabular, atoms.text_contrast_medium]
  return (
    <View style={[a.px_lg, {paddingBottom: 10}]}>
      <View
        testID={`message-${id}`}
        style={[
          a.p_lg,
          a.gap_md,
          a.curve_continuous,
          atoms.bg_contrast_25,
          {borderRadius: RADIUS.surface},
        ]}
      >
        <RichText value={withLinks(text)} selectable />
        <View style={[row, a.align_center, a.justify_between]}>
          <Text style={quiet}>{formatMessageTime(created_at, now, i18n)}</Text>
          <View
            accessible
            accessibilityLabel={t`${plural(read_count, {one: 'Read by # person', other: 'Read by # people'})}`}
            style={[row, a.align_center, a.gap_xs]}
          >
            <Eye size="sm" fill={atoms.text_contrast_medium.color} />
            <Text testID="readCount" style={quiet}>
              {i18n.number(read_count)}
            </Text>
          </View>
        </View>
      </View>
    </View>
  )
}

/**
 * Detection writes the links into `value` itself and gives nothing back, hence the separate steps.
 * Without resolution no handle is looked up over the network, so the result is there at once and
 * can be used while rendering.
 */
function withLinks(text: string) {
  const value = new Value({text})
  value.detectFacetsWithoutResolution()
  return value
}
