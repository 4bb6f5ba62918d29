/*
 * Draws a titled radio row of samples, and two small signs: a tick and a three-coloured dot.
 * `Pick` holds no state: it marks the option that equals `value` and reports a tap through
 * `onPick`, so the caller has to hand back the new value before the mark moves.
 */
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Svg, {Circle, Path} from 'react-native-svg'
import {useReading} from '@/components/kit/reading'
import {SHEET, type SheetInk} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {SFONT, SRADIUS} from '@/lib/voz/look/look'
import {useHaptics} from '@/state/preferences/useHaptics'

/**
 * `Id` ties the value and the callback to the ids of the options, so a caller can't mix up two
 * kinds of things.
 */
interface Props<Id extends string> {
  title: string
  /**
   * This is TypeScript's built-in `Pick`. The component below shares the name without a clash,
   * because a function declares a value and no type.
   */
  ink: Pick<SheetInk, 'quiet' | 'on' | 'rule' | 'button' | 'ink'>
  options: readonly {id: Id; label: string; swatch: ReactNode}[]
  value: Id
  onPick: (id: Id) => void
  /** The samples stand beside their words, where there is little height. */
  flat?: boolean
}

/** One titled row of things to choose from. */
export function Pick<Id extends string>(props: Props<Id>) {
  const {title, ink, options, value, onPick, flat = false} = props
  const {t} = useLingui()
  const {row, textStart} = useReading()
  const haptics = useHaptics()
  return (
    <View style={[styles.pick, flat && styles.close]}>
      <Text style={[styles.title, textStart, {color: ink.quiet}]}>{title}</Text>
      <View role="radiogroup" accessibilityLabel={title} style={[styles.options, row]}>
        {options.map(({id, label, swatch}) => {
          const isChosen = id === value
          return (
            <Pressable
              key={id}
              testID={`sigPick-${id}`}
              role="radio"
              aria-checked={isChosen}
              accessibilityLabel={label}
              accessibilityHint={t`Chooses this for: ${title}`}
              onPress={() => {
                // The chosen option stays silent, so `onPick` is called only for a change.
                if (isChosen) return
                haptics('Light')
                onPick(id)
              }}
              style={({pressed}) => [
                styles.option,
                flat && [styles.flat, row],
                {borderColor: isChosen ? ink.on : ink.rule},
                isChosen && {backgroundColor: ink.button},
                pressed && {opacity: 0.7},
              ]}
            >
              {swatch}
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={1.3}
                style={[styles.label, {color: isChosen ? ink.ink : ink.quiet}]}
              >
                {label}
              </Text>
            </Pressable>
          )
        })}
      </View>
    </View>
  )
}

/**
 * The mark is one open line, hence no fill: SVG would otherwise fill the triangle between its
 * ends.
 */
export const Tick = ({color}: {color: string}) => (
  <Svg width={14} height={14} viewBox="0 0 14 14">
    <Path
      d="M3 7.4L5.8 10L11 4"
      fill="none"
      stroke={color}
      strokeWidth={2.2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
)

/** Three colours of a thing in one sign. */
export const Dot = ({a, b, c}: {a: string; b: string; c: string}) => (
  <Svg width={24} height={24} viewBox="0 0 24 24">
    <Circle cx={12} cy={12} r={11} fill={b} />
    <Circle cx={10.5} cy={10.5} r={8} fill={a} />
    <Circle cx={12} cy={12} r={11} fill="none" stroke={c} strokeWidth={1.5} />
  </Svg>
)

/**
 * `flat` and `close` come later in the style lists and win over the base: an option's least height
 * drops from 64 to 44, and the row's padding from 8 to 4.
 */
const styles = StyleSheet.create({
  pick: {gap: 8, paddingHorizontal: SHEET.SIDE, paddingVertical: 8},
  close: {gap: 4, paddingVertical: 4},
  title: {fontSize: SFONT.body, lineHeight: 17, fontWeight: '600'},
  options: {gap: 8},
  option: {
    flex: 1,
    minHeight: 64,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 5,
    paddingHorizontal: 4,
    borderRadius: SRADIUS.tile,
    borderCurve: 'continuous',
    borderWidth: 1.5,
  },
  flat: {minHeight: 44, gap: 7},
  label: {fontSize: SFONT.small, lineHeight: 15, fontWeight: '600', textAlign: 'center'},
})
