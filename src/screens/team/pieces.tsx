/*
 * Small pieces for the pages about a team: a heading, a control set under such a heading, and what
 * stands where a list has nobody else to show. None of them holds state. Direction, rights and
 * what a button does come in as props, so moving on to another screen is up to the caller.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, View} from 'react-native'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {readingOf} from '@/components/kit/reading'
import {Empty} from '@/components/notes/Empty'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface HeadingProps {
  title: string
  /**
   * An empty one counts as none. The `!!` below turns it into false, as React Native does not take
   * a bare string outside a Text.
   */
  hint?: string
  isRTL: boolean
}

export function SectionHeading({title, hint, isRTL}: HeadingProps) {
  const {textStart} = readingOf(isRTL)
  const {text_contrast_medium} = useTheme().atoms
  return (
    <View style={a.gap_2xs}>
      <Text accessibilityRole="header" style={[a.text_sm, a.font_bold, textStart]}>
        {title}
      </Text>
      {!!hint && <Text style={[a.text_xs, textStart, text_contrast_medium]}>{hint}</Text>}
    </View>
  )
}

interface FieldProps {
  label: string
  note?: string
  isRTL: boolean
  children: ReactNode
}

/** A control under its name. */
export function Field({label, note, isRTL, children}: FieldProps) {
  return (
    <View style={a.gap_sm}>
      <SectionHeading title={label} hint={note} isRTL={isRTL} />
      {children}
    </View>
  )
}

interface EmptyProps {
  canAdd: boolean
  onInvite: () => void
  onQuickStart: () => void
}

/** A team of one. */
export function TeamEmpty({canAdd, onInvite, onQuickStart}: EmptyProps) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  // Without the right to add there is a sentence and no button, so neither handler can be called.
  if (!canAdd) return <Empty icon={People} sentence={t`Nobody else works here yet.`} page />
  // The second button is drawn up by 48 points towards the first, so its place depends on the
  // space that Empty keeps at its lower end.
  return (
    <View>
      <Empty
        icon={People}
        sentence={t`Give somebody the packing, the deliveries or the bookings, and do the rest yourself.`}
        action={{label: t`Invite somebody`, primary: true, onPress: onInvite}}
        page
      />
      <Pressable
        testID="teamQuickStart"
        accessibilityRole="button"
        accessibilityLabel={t`Add somebody without an account`}
        accessibilityHint={t`For people who don’t use the app`}
        hitSlop={10}
        onPress={onQuickStart}
        style={({pressed}) => [a.self_center, pressed && {opacity: 0.6}, {marginTop: -48}]}
      >
        <Text style={[{fontSize: 13}, a.font_semi_bold, text_contrast_medium]}>
          {t`Add somebody without an account`}
        </Text>
      </Pressable>
    </View>
  )
}
