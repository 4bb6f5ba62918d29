/*
 * Shows a block of code with its language and a copy button above it. The code lies in a
 * horizontal scroller, so that a long line runs on sideways instead of breaking. The text on show
 * and the text that is copied are the same string, without the language name.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, ScrollView, View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Copy} from '@/components/icons/SquareBehindSquare4'
import {Text, UITextView} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {copyText} from '@/platform/clipboard'
import {MONO, RADIUS, themeColors} from '../tokens'

/** Code runs from left to right in every language, and its lines don't wrap. */
export function CodeBlock({content, lang}: {content: string; lang?: string}) {
  // The header is a plain flex_row and the code has writingDirection fixed to ltr; neither asks
  // for the reading direction, unlike the rest of an answer.
  const {t} = useLingui()
  const ground = useQuietGround()
  const {text, subtle} = themeColors(useTheme())
  // The toast waits for the copy to end, so it doesn't claim one that threw.
  const copy = async () => {
    await copyText(content)
    Toast.show(t`Copied`)
  }
  return (
    <View style={[a.overflow_hidden, ground, {borderRadius: RADIUS.sm}]}>
      <View style={[a.flex_row, a.align_center, a.justify_between, a.pl_md]}>
        <Text style={[a.text_2xs, a.font_medium, {color: subtle}]}>{lang}</Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t`Copy the code`}
          accessibilityHint=""
          hitSlop={6}
          onPress={() => void copy()}
          style={({pressed}) => [a.p_sm, {opacity: pressed ? 0.5 : 0.7}]}
        >
          <Copy size="sm" fill={text} />
        </Pressable>
      </View>
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        <UITextView
          selectable
          style={[
            a.px_md,
            a.pb_md,
            {color: text, fontFamily: MONO, fontSize: 13, lineHeight: 19, writingDirection: 'ltr'},
          ]}
        >
          {content}
        </UITextView>
      </ScrollView>
    </View>
  )
}
