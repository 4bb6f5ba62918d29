import {useLingui} from '@lingui/react/macro'
import {useContext, useEffect, useState} from 'react'
import {View} from 'react-native'
import {Button, InSurface} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {SquareBehindSquare4_Stroke2_Corner0_Rounded as Copy} from '@/components/icons/SquareBehindSquare4'
import {useNamed} from '@/components/kit/named'
import {Text} from '@/components/Text/Text'
import {atoms as a, useStatusColors, useTheme} from '@/components/theme'
import {announce} from '@/platform/accessibility'
import {copyText} from '@/platform/clipboard'

const TELL_MS = 2000

interface Props {
  /** What is copied, and shown. It is for machines: nothing in it is turned round. */
  value: string
  /** What it is, for a screen reader. */
  label: string
  testID?: string
}

/** A text to be taken elsewhere: a press copies it. */
export function CopyButton({value, label, testID}: Props) {
  const {t} = useLingui()
  const named = useNamed()
  const {atoms} = useTheme()
  const {success} = useStatusColors()
  const raised = useContext(InSurface)
  const [isCopied, setIsCopied] = useState(false)
  useEffect(() => {
    if (!isCopied) return
    const timer = setTimeout(() => setIsCopied(false), TELL_MS)
    return () => clearTimeout(timer)
  }, [isCopied])
  const copy = async () => {
    await copyText(value)
    setIsCopied(true)
    announce(t`Copied`)
  }
  return (
    <Button
      testID={testID}
      label={named(label, value)}
      accessibilityHint={t`Copies it`}
      onPress={() => void copy()}
      style={[
        a.w_full,
        a.justify_between,
        a.gap_md,
        a.p_md,
        a.rounded_md,
        raised ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
      ]}
      hoverStyle={raised ? atoms.bg_contrast_200 : atoms.bg_contrast_100}
    >
      <Text
        style={[
          a.flex_1,
          a.text_md,
          a.font_medium,
          a.leading_snug,
          a.text_left,
          // A long value goes on in the next line, and leaves room for the sign.
          {writingDirection: 'ltr', minWidth: 0},
        ]}
      >
        {value}
      </Text>
      <View style={a.flex_shrink_0}>
        {isCopied ? (
          <Check size="md" fill={success} />
        ) : (
          <Copy size="md" fill={atoms.text_contrast_medium.color} />
        )}
      </View>
    </Button>
  )
}
