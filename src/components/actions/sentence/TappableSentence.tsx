import type {ReactNode} from 'react'
import {type AccessibilityActionInfo, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {HOME_TYPE} from './type'

interface Props {
  /** In the size of a tab's head. */
  compact?: boolean
  /** The whole sentence, as a screen reader says it. */
  label: string
  hint?: string
  /** What a tap on its words does, for who can't tap them. */
  actions?: readonly (AccessibilityActionInfo & {label: string})[]
  onAction?: (name: string) => void
  /** A face or a mark in front of the words. */
  before?: ReactNode
  children?: ReactNode
}

/** Before a text that begins with an Arabic name: the words of the sentence need it, too. */
const FROM_THE_LEFT = '\u200E'

/** A sentence in large letters, made of plain text and of `Word`s. */
export function TappableSentence({compact = false, label, hint, before, children, ...rest}: Props) {
  const {actions, onAction} = rest
  const {row, textStart} = useReading()
  return (
    <View style={[row, a.align_start, a.px_xl, {gap: 10}]}>
      {before}
      <Text
        accessible
        accessibilityRole="header"
        accessibilityLabel={label}
        accessibilityHint={hint}
        accessibilityActions={actions}
        onAccessibilityAction={event => onAction?.(event.nativeEvent.actionName)}
        style={[a.flex_shrink, textStart, compact ? HOME_TYPE.tabSentence : HOME_TYPE.question]}
      >
        {label.startsWith(FROM_THE_LEFT) && FROM_THE_LEFT}
        {children}
      </Text>
    </View>
  )
}
