/*
 * Holds the five pages of the text panel, each with the controls for one part of a text's style.
 * The pages keep no state of their own: they read the style from their props and call update with
 * a patch of what changes, and the choice shown as active follows from the style that comes back.
 * Chips give the haptic of a press themselves, while the swatches and toggles are plain Pressables
 * and give it in their own handlers.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import type {ReactNode} from 'react'
import {Text as PlainText, Pressable, StyleSheet, View} from 'react-native'
import {SimpleSlider} from '@/components/controls/SimpleSlider'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {atoms as a} from '@/components/theme'
import type {EditorTextStyle, TextAnimation} from '@/lib/video-editor/composition'
import {C, S, TEXT_COLORS, TYPE} from '@/lib/video-editor/constants'
import {useHaptics} from '@/state/preferences/useHaptics'
import {BoldIcon, ItalicIcon, ShadowIcon, StrokeIcon, UnderlineIcon} from '../frame/icons'
import {lettersOf} from '../preview/CanvasText'
import {ToolText} from '../ToolText'
import {Chip} from './Chip'
import {
  AlignCenterIcon,
  AlignLeftIcon,
  AlignRightIcon,
  BounceIcon,
  DownIcon,
  FadeInIcon,
  FadeOutIcon,
  GrowIcon,
  SpinIcon,
  StillIcon,
  UpIcon,
} from './icons'

/**
 * update takes only the fields that change; those left out of the patch stay as they are.
 */
export interface PageProps {
  style: EditorTextStyle
  update: (patch: Partial<EditorTextStyle>) => void
}

/**
 * The content is at least as wide as the view, so a short row still fills it and a long one
 * scrolls.
 */
const Sideways = ({children}: {children: ReactNode}) => (
  <DraggableScrollView contentContainerStyle={styles.sideways}>{children}</DraggableScrollView>
)

interface Font {
  name: MessageDescriptor
  /** Without one, the app's own. */
  family?: string
  /**
   * The weight that comes with choosing this font. Left out, the text keeps the weight it has.
   */
  bold?: boolean
}

const FONTS: Font[] = [
  {name: msg`Modern`},
  {name: msg`Round`, family: 'Vazirmatn'},
  {name: msg`Classic`, family: 'serif', bold: false},
  {name: msg`Typewriter`, family: 'monospace', bold: false},
]

export function FontPage({style, update}: PageProps) {
  const {t} = useLingui()
  return (
    <Sideways>
      {FONTS.map(({name, family = '', ...font}) => {
        // Choosing Typewriter writes bold as false into the style. Going on to Round, which has no
        // weight of its own, then keeps that false: the earlier bold doesn't come back.
        const bold = font.bold ?? style.bold
        const isActive = family === style.fontFamily
        // The name is drawn as a sample in the text's own style, but at size 16, so a text of size
        // 120 doesn't swell the chips. Later entries of the style list win, so the line height and
        // colour given below replace those that letters may bring.
        const letters = lettersOf({...style, fontFamily: family, fontSize: 16, bold}, t(name), 1)
        return (
          <Chip
            key={family}
            label={t(name)}
            isActive={isActive}
            onPress={() => update({fontFamily: family, bold})}
          >
            <PlainText
              style={[
                letters,
                styles.fontName,
                {color: isActive ? C.textPrimary : C.textSecondary},
              ]}
            >
              {t(name)}
            </PlainText>
          </Chip>
        )
      })}
    </Sideways>
  )
}

/** What a screen reader calls them, in the order of the colours. */
const COLOR_NAMES = [
  msg`White`,
  msg`Black`,
  msg`Red`,
  msg`Orange`,
  msg`Yellow`,
  msg`Green`,
  msg`Turquoise`,
  msg`Blue`,
  msg`Purple`,
  msg`Pink`,
]

/**
 * Names are found by index, so a colour added to TEXT_COLORS needs a name at the same place in
 * COLOR_NAMES. Without one, t would be given undefined.
 */
export function ColorPage({style, update}: PageProps) {
  const {t} = useLingui()
  const haptics = useHaptics()
  return (
    <Sideways>
      {TEXT_COLORS.map((color, index) => {
        // The strings have to be equal: '#FFF' would not be taken for '#FFFFFF', and then no
        // swatch would be marked.
        const isActive = color === style.color
        return (
          <Pressable
            key={color}
            role="button"
            accessibilityLabel={t(COLOR_NAMES[index]!)}
            aria-selected={isActive}
            hitSlop={4}
            onPress={() => {
              haptics('Light')
              update({color})
            }}
            style={[styles.ring, isActive && {borderColor: C.accentBlue}]}
          >
            <View style={[styles.swatch, {backgroundColor: color}]} />
          </Pressable>
        )
      })}
    </Sideways>
  )
}

/**
 * The fields that a press can flip. StylePage negates them by name, so each has to be a boolean in
 * EditorTextStyle.
 */
type Flag = 'bold' | 'italic' | 'underline' | 'stroke' | 'shadow'

const TOGGLES: {flag: Flag; label: MessageDescriptor; Icon: IconComponent}[] = [
  {flag: 'bold', label: msg`Bold`, Icon: BoldIcon},
  {flag: 'italic', label: msg`Italic`, Icon: ItalicIcon},
  {flag: 'underline', label: msg`Underline`, Icon: UnderlineIcon},
  {flag: 'stroke', label: msg`Outline`, Icon: StrokeIcon},
  {flag: 'shadow', label: msg`Shadow`, Icon: ShadowIcon},
]

/**
 * Bounds of the font size on the slider. It moves in steps of 1 and its value is rounded too, so
 * the sizes it writes are whole numbers, as the narrow label beside it expects.
 */
const SMALLEST = 8
const LARGEST = 120

export function StylePage({style, update}: PageProps) {
  const {t} = useLingui()
  const haptics = useHaptics()
  const {row, textEnd} = useReading()
  return (
    <View style={styles.stylePage}>
      <View style={[row, a.gap_sm]}>
        {TOGGLES.map(({flag, label, Icon}) => {
          const isActive = style[flag]
          return (
            <Pressable
              key={flag}
              role="button"
              accessibilityLabel={t(label)}
              aria-selected={isActive}
              onPress={() => {
                haptics('Light')
                // The key is computed, so only one flag is in the patch: pressing Bold while it is
                // on sends {bold: false} and leaves the others alone.
                update({[flag]: !isActive})
              }}
              style={[styles.toggle, isActive && {backgroundColor: C.bgInput}]}
            >
              <Icon size={20} fill={isActive ? C.textPrimary : C.textSecondary} />
            </Pressable>
          )
        })}
      </View>
      <View style={[row, a.align_center, a.gap_sm]}>
        <ToolText style={[styles.size, {color: C.textSecondary}]}>{t`Size`}</ToolText>
        <SimpleSlider
          label={t`Size`}
          minimumValue={SMALLEST}
          maximumValue={LARGEST}
          step={1}
          value={style.fontSize}
          onValueChange={fontSize => update({fontSize: Math.round(fontSize)})}
          style={styles.slider}
        />
        <ToolText style={[styles.size, a.tabular, textEnd, {color: C.textPrimary, width: 28}]}>
          {style.fontSize}
        </ToolText>
      </View>
    </View>
  )
}

/**
 * The type of value comes from the style itself, so an alignment the style doesn't know fails to
 * compile.
 */
const ALIGNMENTS: {
  value: EditorTextStyle['alignment']
  label: MessageDescriptor
  Icon: IconComponent
}[] = [
  {value: 'left', label: msg`Left`, Icon: AlignLeftIcon},
  {value: 'center', label: msg`Centre`, Icon: AlignCenterIcon},
  {value: 'right', label: msg`Right`, Icon: AlignRightIcon},
]

export function AlignmentPage({style, update}: PageProps) {
  const {t} = useLingui()
  return (
    // Left is left in every language.
    <View style={[a.flex_row, a.justify_center, styles.sideways]}>
      {ALIGNMENTS.map(({value, label, Icon}) => {
        const isActive = value === style.alignment
        return (
          <Chip
            key={value}
            label={t(label)}
            isActive={isActive}
            onPress={() => update({alignment: value})}
          >
            <Icon size={20} fill={isActive ? C.textPrimary : C.textSecondary} />
            <ToolText
              style={[styles.alignment, {color: isActive ? C.textPrimary : C.textTertiary}]}
            >
              {t(label)}
            </ToolText>
          </Chip>
        )
      })}
    </View>
  )
}

/**
 * Each type but 'none' has its own case in getTextAnimationStyle. 'none' falls to the default
 * there, which leaves the text opaque and in its place. A type added here without a case would
 * stand still in the same way.
 */
const ANIMATIONS: {type: TextAnimation; label: MessageDescriptor; Icon: IconComponent}[] = [
  {type: 'none', label: msg`Still`, Icon: StillIcon},
  {type: 'fade-in', label: msg`Fade in`, Icon: FadeInIcon},
  {type: 'fade-out', label: msg`Fade out`, Icon: FadeOutIcon},
  {type: 'slide-up', label: msg`Rise`, Icon: UpIcon},
  {type: 'slide-down', label: msg`Drop`, Icon: DownIcon},
  {type: 'scale', label: msg`Grow`, Icon: GrowIcon},
  {type: 'bounce', label: msg`Bounce`, Icon: BounceIcon},
  {type: 'rotate', label: msg`Spin`, Icon: SpinIcon},
]

export function AnimationPage({style, update}: PageProps) {
  const {t} = useLingui()
  return (
    <Sideways>
      {ANIMATIONS.map(({type, label, Icon}) => {
        const isActive = type === style.animation
        // One colour for icon and label, so that they change together.
        const color = isActive ? C.textPrimary : C.textSecondary
        return (
          <Chip
            key={type}
            label={t(label)}
            isActive={isActive}
            onPress={() => update({animation: type})}
          >
            <Icon size={18} fill={color} />
            <ToolText numberOfLines={1} style={[TYPE.toolLabel, {color}]}>
              {t(label)}
            </ToolText>
          </Chip>
        )
      })}
    </Sideways>
  )
}

/**
 * A ring is 42 wide: the swatch of 32, twice 3 of padding and twice 2 of border. Its radius of 22
 * is more than half of that, which makes it a circle. The border is transparent until a colour is
 * chosen, so choosing one moves nothing.
 */
const styles = StyleSheet.create({
  sideways: {...a.align_center, minWidth: '100%', gap: S.sm, paddingHorizontal: S.lg},
  fontName: {lineHeight: 24, textAlign: 'center'},
  ring: {padding: 3, borderWidth: 2, borderColor: 'transparent', borderRadius: 22},
  swatch: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: C.textTertiary,
  },
  stylePage: {...a.flex_1, ...a.justify_center, gap: S.xs, paddingHorizontal: S.lg},
  toggle: {
    ...a.flex_1,
    ...a.align_center,
    ...a.justify_center,
    height: 40,
    borderRadius: S.md,
    backgroundColor: C.bgElevated,
  },
  size: {fontSize: 12},
  slider: {...a.flex_1, height: 40, marginHorizontal: S.sm},
  alignment: {fontSize: 9, fontWeight: '500'},
})
