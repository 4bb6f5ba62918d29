import {useLingui as useI18n} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import type {StyleProp, TextStyle} from 'react-native'
import {createStaticClick, InlineLinkText} from '@/components/Link/Link'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {ConvoItem} from '@/lib/messages/items'
import {messageTime} from '@/lib/messages/times'
import {useTickEveryMinute} from '@/state/device/tick'

export type MessageItemOf = Extract<ConvoItem, {type: 'message' | 'pending-message'}>

/** When a message was sent, and why it was not. */
export function MessageItemMetadata({
  item,
  style,
}: {
  item: MessageItemOf
  style?: StyleProp<TextStyle>
}) {
  const {t} = useLingui()
  const {i18n} = useI18n()
  const {atoms, palette} = useTheme()
  const now = useTickEveryMinute()
  const pending = item.type === 'pending-message' ? item : undefined
  const waits = pending?.waits
  const hasFailed = pending?.failed && !waits
  const retry = pending?.retry
  return (
    <Text style={[a.text_xs, a.my_2xs, a.tabular, atoms.text_contrast_medium, style]}>
      {messageTime(i18n, item.message.sentAt, now)}
      {waits && ` · ${t`Waiting for the network`}`}
      {hasFailed && (
        <>
          {' · '}
          <Text style={{color: palette.negative_400}}>{t`Not sent`}</Text>
        </>
      )}
      {pending?.failed && retry && (
        <>
          {' · '}
          <InlineLinkText
            label={t`Send the message again`}
            style={a.text_xs}
            {...createStaticClick(() => retry())}
          >
            {t`Try again`}
          </InlineLinkText>
        </>
      )}
    </Text>
  )
}
