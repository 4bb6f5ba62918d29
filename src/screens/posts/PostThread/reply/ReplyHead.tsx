/*
 * Draws the line over the field of an inline reply: whom it answers, how many characters are left
 * once they run short, and the buttons for drafts, for the larger composer and for closing.
 * Presses go out through callbacks; all it holds itself is the control of the drafts dialog. A
 * chosen draft travels from the dialog to `onDraft`, and an owner that leaves this callback out
 * takes the drafts button away with it.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {DraftsDialog} from '@/components/composer/drafts/DraftsDialog'
import {useDialogControl} from '@/components/Dialog'
import {ArrowsDiagonalOut_Stroke2_Corner0_Rounded as Expand} from '@/components/icons/ArrowsDiagonalOut'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {DraftSummary} from '@/state/composer/drafts/summary'

interface Props {
  /** Whose post is answered. */
  name: string
  /** How many characters still fit in. */
  left: number
  /**
   * Stops the drafts and expand buttons; closing works all the same.
   */
  disabled: boolean
  /** Puts a draft into the field; nothing while there is something written. */
  onDraft?: (draft: DraftSummary) => Promise<void>
  onExpand: () => void
  onClose: () => void
}

/**
 * The count shows only below this number: at 40 left there is none, from 39 down to 0 it is muted,
 * and from -1 on it takes the negative colour.
 */
const WARN_FROM = 40

/** What is answered, and the ways on from the field. */
export function ReplyHead({name, left, disabled, onDraft, onExpand, onClose}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  // The dialog below is mounted whether or not its button is shown, so `onSelect` has to bear a
  // missing `onDraft`: it then resolves with nothing done.
  const drafts = useDialogControl()
  const fill = atoms.text_contrast_medium.color
  return (
    <View style={[row, a.align_center, a.gap_sm, a.pb_sm]}>
      <Text numberOfLines={1} style={[a.flex_1, a.text_sm, atoms.text_contrast_medium]}>
        {t`Replying to ${name}`}
      </Text>
      {left < WARN_FROM && (
        <Text
          style={[
            a.text_sm,
            a.tabular,
            left < 0 ? {color: palette.negative_500} : atoms.text_contrast_medium,
          ]}
        >
          {left}
        </Text>
      )}
      {onDraft && (
        <Pressable
          testID="replyDrafts"
          accessibilityRole="button"
          disabled={disabled}
          hitSlop={HITSLOP_10}
          onPress={() => drafts.open()}
          style={({pressed}) => [a.px_sm, pressed && {opacity: 0.6}]}
        >
          <Text style={[a.text_sm, a.font_semi_bold, {color: palette.primary_600}]}>
            {t`Drafts`}
          </Text>
        </Pressable>
      )}
      <Pressable
        testID="expandReply"
        accessibilityRole="button"
        accessibilityLabel={t`Add pictures and more`}
        disabled={disabled}
        hitSlop={HITSLOP_10}
        onPress={onExpand}
        style={a.px_sm}
      >
        <Expand size="sm" fill={fill} />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t`Close the reply`}
        hitSlop={HITSLOP_10}
        onPress={onClose}
      >
        <Close size="sm" fill={fill} />
      </Pressable>
      <DraftsDialog control={drafts} onSelect={async draft => onDraft?.(draft)} />
    </View>
  )
}
