import {Pressable, View} from 'react-native'
import {asWritten} from '@/base/values'
import {SEMANTIC} from '@/components/assistant/tokens'
import {useQuietGround} from '@/components/Button/context'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, themes, useStatusColors, useTheme} from '@/components/theme'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {asRecords} from '@/lib/assistant/cards/fields'
import {answerVornQuestion, useVornQuestionHaptic} from '@/state/assistant/cards/question'
import {CardShell, CardTitle, Hairline, Part} from './kit'

/** A question with the answers that there are to it. Who asked it notes which one was chosen. */
export function VornQuestionCard({card}: {card: AnswerCard}) {
  const playHaptic = useVornQuestionHaptic()
  const answered = asWritten(card.answered)
  const isStale = card.stale === true
  const options = asRecords(card.options)
  return (
    <CardShell>
      <Part>
        <CardTitle>{asWritten(card.question)}</CardTitle>
      </Part>
      {options.length > 0 && (
        <>
          <Hairline />
          <View style={[a.p_md, a.gap_sm]}>
            {options.map((option, at) => {
              const label = asWritten(option.label)
              const isChosen = !!answered && label === answered
              return (
                <Option
                  key={`${at}:${label}`}
                  label={label}
                  description={asWritten(option.description)}
                  isChosen={isChosen}
                  isFaint={isStale || (!!answered && !isChosen)}
                  disabled={isStale || !!answered}
                  onPress={() => {
                    playHaptic()
                    answerVornQuestion(label)
                  }}
                />
              )
            })}
          </View>
        </>
      )}
    </CardShell>
  )
}

interface OptionProps {
  label: string
  description: string
  isChosen: boolean
  isFaint: boolean
  disabled: boolean
  onPress: () => void
}

function Option({label, description, isChosen, isFaint, disabled, onPress}: OptionProps) {
  const theme = useTheme()
  const {row} = useReading()
  const {success} = useStatusColors()
  // The ground of the chosen one is light in every theme.
  const {text, text_contrast_medium} = (isChosen ? themes.light : theme).atoms
  const {border_contrast_medium} = theme.atoms
  const held = useQuietGround()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={description}
      aria-selected={isChosen}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.px_md,
        a.py_sm,
        a.border,
        border_contrast_medium,
        {minHeight: 44, borderRadius: 14},
        pressed && !isChosen && held,
        isChosen && {borderColor: success, backgroundColor: SEMANTIC.positiveSubtle},
        isFaint && {opacity: 0.45},
      ]}
    >
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text style={[a.text_md, a.font_medium, a.leading_snug, text]}>{label}</Text>
        {!!description && (
          <Text style={[a.text_sm, a.leading_snug, text_contrast_medium]}>{description}</Text>
        )}
      </View>
      {isChosen && <Text style={[a.text_md, a.font_bold, {color: SEMANTIC.positive}]}>✓</Text>}
    </Pressable>
  )
}
