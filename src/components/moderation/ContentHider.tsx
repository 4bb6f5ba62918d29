import {Trans, useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Pressable, type StyleProp, View, type ViewStyle} from 'react-native'
import type {ModerationUI} from '@/atproto/moderation/decision'
import {useDialogControl} from '@/components/Dialog'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isJustAMute} from '@/lib/moderation/causes'
import {useModerationCauseDescription} from './cause-description'
import {ModerationDetailsDialog} from './ModerationDetailsDialog'

type Covering = Pick<ModerationUI, 'filters' | 'blurs' | 'noOverride'>

interface Props {
  testID?: string
  modui: Covering | undefined
  /** A mere mute does not cover: where one came to see just this. */
  ignoreMute?: boolean
  style?: StyleProp<ViewStyle>
  activeStyle?: StyleProp<ViewStyle>
  childContainerStyle?: StyleProp<ViewStyle>
  children?: ReactNode | ((state: {active: boolean}) => ReactNode)
}

export const isCovered = (modui: Covering | undefined, ignoreMute = false): modui is Covering =>
  !!modui?.blurs.length && !(ignoreMute && isJustAMute(modui))

/** Lays a cover over what moderation says the reader may not want to see. */
export function ContentHider({
  testID,
  modui,
  ignoreMute,
  style,
  activeStyle,
  childContainerStyle,
  children,
}: Props) {
  const active = isCovered(modui, ignoreMute)
  const content = typeof children === 'function' ? children({active}) : children
  if (!active) {
    return (
      <View testID={testID} style={style}>
        {content}
      </View>
    )
  }
  return (
    <Cover
      testID={testID}
      modui={modui}
      style={[style, activeStyle]}
      childContainerStyle={childContainerStyle}
    >
      {content}
    </Cover>
  )
}

type CoverProps = Pick<Props, 'testID' | 'style' | 'childContainerStyle'> & {
  modui: Covering
  children: ReactNode
}

function Cover({testID, modui, style, childContainerStyle, children}: CoverProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  const control = useDialogControl()
  const [isRevealed, setRevealed] = useState(false)
  const [cause] = modui.blurs
  const {icon: Icon, name} = useModerationCauseDescription(cause)
  const row = reading.row
  const toggles = !modui.noOverride
  return (
    <View testID={testID} style={[a.mt_xs, style]}>
      <View style={[row, a.align_center, a.gap_sm, a.rounded_lg, atoms.bg_contrast_25, a.px_md]}>
        <Pressable
          role="button"
          accessibilityLabel={name}
          accessibilityHint={t`Explains why this is covered`}
          onPress={event => {
            event.stopPropagation()
            control.open()
          }}
          style={({pressed}) => [
            row,
            a.flex_1,
            a.align_center,
            a.gap_sm,
            a.py_md,
            pressed && {opacity: 0.6},
          ]}
        >
          <Icon width={18} style={atoms.text_contrast_medium} />
          <Text numberOfLines={2} style={[a.flex_1, a.text_sm, a.font_medium, a.leading_snug]}>
            {name}
          </Text>
        </Pressable>
        {toggles && (
          <Pressable
            role="button"
            aria-expanded={isRevealed}
            hitSlop={{top: 4, bottom: 4, left: 8, right: 8}}
            onPress={event => {
              event.stopPropagation()
              setRevealed(!isRevealed)
            }}
            style={({pressed}) => [a.py_md, pressed && {opacity: 0.6}]}
          >
            <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_high]}>
              {isRevealed ? <Trans>Hide</Trans> : <Trans>Show</Trans>}
            </Text>
          </Pressable>
        )}
      </View>
      {isRevealed && toggles && <View style={childContainerStyle}>{children}</View>}
      <ModerationDetailsDialog control={control} cause={cause} />
    </View>
  )
}
