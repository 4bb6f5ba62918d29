import {Trans} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, type StyleProp, View, type ViewStyle} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type ShownCause, useModerationCauseDescription} from './cause-description'
import {ModerationDetailsDialog} from './ModerationDetailsDialog'

export type PillSize = 'sm' | 'lg'

interface RowProps {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
  size?: PillSize
}

/** A wrapping row of moderation pills. */
export function Row({children, style, size = 'sm'}: RowProps) {
  const reading = useReading()
  return (
    <View style={[reading.row, a.flex_wrap, {gap: size === 'sm' ? 3 : 5}, style]}>{children}</View>
  )
}

const PAD = {
  sm: {paddingHorizontal: 6, paddingVertical: 3},
  lg: {paddingHorizontal: 8, paddingVertical: 5},
}

interface LabelProps {
  cause: ShownCause
  size?: PillSize
  noBg?: boolean
}

/** Names one reason for care; pressed, it explains it. */
export function Label({cause, size = 'sm', noBg = false}: LabelProps) {
  const {atoms} = useTheme()
  const reading = useReading()
  const control = useDialogControl()
  const {icon: Icon, name} = useModerationCauseDescription(cause)
  return (
    <>
      <Pressable
        role="button"
        accessibilityLabel={name}
        hitSlop={{top: 8, bottom: 8}}
        onPress={event => {
          event.preventDefault()
          event.stopPropagation()
          control.open()
        }}
        style={({pressed}) => [
          reading.row,
          a.align_center,
          a.gap_xs,
          a.rounded_full,
          a.max_w_full,
          PAD[size],
          noBg ? {paddingHorizontal: 3} : atoms.bg_contrast_50,
          pressed && {opacity: 0.6},
        ]}
      >
        <Icon width={size === 'sm' ? 12 : 16} style={atoms.text_contrast_medium} />
        <Text
          style={[
            size === 'sm' ? a.text_xs : a.text_sm,
            a.font_medium,
            a.leading_tight,
            a.flex_shrink,
            atoms.text_contrast_medium,
          ]}
        >
          {name}
        </Text>
      </Pressable>
      <ModerationDetailsDialog control={control} cause={cause} />
    </>
  )
}

export function FollowsYou(_props: {size?: PillSize}) {
  const {atoms} = useTheme()
  return (
    <View style={[a.rounded_full, a.justify_center, atoms.bg_contrast_50, PAD.sm]}>
      <Text style={[a.text_xs, a.leading_tight]}>
        <Trans>Follows you</Trans>
      </Text>
    </View>
  )
}
