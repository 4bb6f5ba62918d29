/*
 * Draws a card with a sender, one line of text and a row of ready answers, or nothing at all when
 * IS_MIRVAK_V1 is set. The card holds no state: a press hands the chosen answer to the caller, who
 * passes it back as the sent one. That value then locks the row and marks the choice.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Times} from '@/components/icons/TimesLarge'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_MIRVAK_V1} from '@/env/scope'

/**
 * The card's fixed height, without the margin of 8 below it. The padding takes 16 and the answers
 * 30, which leaves 38 for the two lines of text.
 */
export const ARRIVAL_H = 84

/**
 * The answers serve as React keys and are compared with the sent one by their text, so two equal
 * strings in one card would clash.
 */
interface Props {
  sender: string
  text: string
  /** What can be answered by one press. */
  replies: readonly string[]
  /** The one that was: the others fade. */
  sent?: string
  /**
   * Gets the answer's own text, not its index.
   */
  onReply: (reply: string) => void
  onClose: () => void
}

/** For an edition whose bar tells what has just come. */
export const SpineArrival = (props: Props) => (IS_MIRVAK_V1 ? null : <Arrival {...props} />)

/**
 * With the answers "Yes" and "No" and "Yes" as the sent one, both are disabled, "Yes" is filled
 * and "No" drops to an opacity of 0.4. The test is against undefined, so even an empty string
 * would count as sent.
 */
function Arrival({sender, text, replies, sent, onReply, onClose}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  return (
    <View style={[styles.card, atoms.bg_contrast_25]}>
      <View style={[row, a.gap_sm]}>
        <View style={a.flex_1}>
          <Text numberOfLines={1} style={[styles.sender, textStart]}>
            {sender}
          </Text>
          <Text numberOfLines={1} style={[styles.text, textStart, atoms.text_contrast_medium]}>
            {text}
          </Text>
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Close`}
          hitSlop={11}
          onPress={onClose}
          style={styles.close}
        >
          <Times size="xs" style={atoms.text_contrast_medium} />
        </Pressable>
      </View>
      <View style={[row, styles.replies]}>
        {replies.map(reply => (
          <Pressable
            key={reply}
            accessibilityRole="button"
            disabled={sent !== undefined}
            onPress={() => onReply(reply)}
            style={({pressed}) => [
              styles.reply,
              atoms.border_contrast_low,
              reply === sent && {backgroundColor: SPINE_PRIMARY},
              sent !== undefined && reply !== sent && {opacity: 0.4},
              pressed && {opacity: 0.6},
            ]}
          >
            <Text style={[styles.word, reply === sent && {color: '#fff'}]}>{reply}</Text>
          </Pressable>
        ))}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    height: ARRIVAL_H,
    marginBottom: 8,
    paddingHorizontal: 12,
    paddingVertical: 8,
    justifyContent: 'space-between',
    borderRadius: 18,
    overflow: 'hidden',
  },
  sender: {fontSize: 14, fontWeight: '600', letterSpacing: -0.2},
  text: {fontSize: 13, lineHeight: 17},
  close: {width: 22, height: 22, alignItems: 'center', justifyContent: 'center'},
  replies: {gap: 6},
  reply: {
    height: 30,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 15,
    borderWidth: StyleSheet.hairlineWidth,
  },
  word: {fontSize: 13, fontWeight: '500'},
})
