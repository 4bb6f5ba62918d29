/*
 * Draws a heading with an icon and a cross above a strip of whatever pieces it is given. The cross
 * hides nothing by itself: it opens the prompt, and only confirming there calls `onHide`. No state
 * here remembers that the row was hidden, so whoever renders it has to store the choice and stop
 * rendering it.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import * as Prompt from '@/components/Prompt'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  title: string
  /**
   * The cross has an icon and no text, so this is what names the button.
   */
  hideLabel: string
  /** Asked before the row goes away for good. */
  question: string
  /**
   * The row stays drawn after this has run unless the caller's own state changes. The topics and
   * the videos do it by setting a disabled flag, which the component around them reads before it
   * renders the strip.
   */
  onHide: () => void
  /** The pieces of the strip. */
  children: ReactNode
}

/** Among the posts: a strip that runs sideways, and that the reader can do without. */
export function StripRow({icon: Icon, title, hideLabel, question, onHide, children}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const prompt = Prompt.usePromptControl()
  const row = useRow()
  return (
    <View style={[a.py_md, a.gap_sm, a.border_t, atoms.border_contrast_low]}>
      <View style={[row, a.align_center, a.gap_sm, a.px_lg]}>
        <Icon size="md" fill={palette.primary_500} />
        <Text accessibilityRole="header" style={[a.flex_1, a.text_md, a.font_semi_bold]}>
          {title}
        </Text>
        <Button
          label={hideLabel}
          size="tiny"
          shape="round"
          color="secondary"
          variant="ghost"
          hitSlop={8}
          onPress={() => prompt.open()}
        >
          <ButtonIcon icon={Cross} />
        </Button>
      </View>
      <DraggableScrollView contentContainerStyle={[a.gap_sm, a.px_lg]}>
        {children}
      </DraggableScrollView>
      <Prompt.Basic
        control={prompt}
        title={question}
        description={t`You can have them back in the settings, under “What you read”.`}
        confirmButtonCta={t`Hide`}
        onConfirm={onHide}
      />
    </View>
  )
}
