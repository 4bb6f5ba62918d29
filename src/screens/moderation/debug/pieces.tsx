/*
 * Holds the small display parts of the debug screen: headings, sections that fold, a dump of raw
 * data and a table of what a decision says. The folding lives in SmallToggler; Toggler puts a
 * border around it, and DataView and ModerationUIView fill that with content.
 */
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import * as Toggle from '@/components/forms/Toggle'
import {ChevronBottom_Stroke2_Corner0_Rounded as Down} from '@/components/icons/ChevronBottom'
import {ChevronTop_Stroke2_Corner0_Rounded as Up} from '@/components/icons/ChevronTop'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

export function Heading({title, subtitle}: {title: string; subtitle?: string}) {
  const {atoms} = useTheme()
  return (
    <Text style={[a.text_3xl, a.font_bold]}>
      {title} {subtitle && <Text style={[a.text_3xl, atoms.text_contrast_low]}>{subtitle}</Text>}
    </Text>
  )
}

export const Spacer = () => <View style={{height: 24}} />

interface TogglerProps {
  label: string
  children?: ReactNode
}

/**
 * The size comes after the spread props, so a bordered section has the "small" button, while
 * SmallToggler alone falls back to "tiny".
 */
export function Toggler(props: TogglerProps) {
  const {atoms} = useTheme()
  return (
    <View style={[a.border, a.rounded_sm, a.p_xs, atoms.border_contrast_low]}>
      <SmallToggler {...props} size="small" />
    </View>
  )
}

/** Shows what belongs to it only while it is open. */
export function SmallToggler({
  label,
  children,
  size = 'tiny',
}: TogglerProps & {size?: 'small' | 'tiny'}) {
  // Starts closed. Closing unmounts the children and drops their state, so what must outlast it
  // belongs in the parent. The elements are still created by the caller while closed, so DataView
  // turns its data into text either way.
  const [isOpen, setOpen] = useState(false)
  return (
    <View>
      <View style={a.flex_row}>
        <Button
          label="Toggle visibility"
          variant="ghost"
          color="secondary"
          size={size}
          onPress={() => setOpen(!isOpen)}
        >
          <ButtonText>{label}</ButtonText>
          <ButtonIcon icon={isOpen ? Up : Down} />
        </Button>
      </View>
      {isOpen && children}
    </View>
  )
}

// biome-ignore lint/suspicious/noShadowRestrictedNames: it shows data, and no bytes are read here
export const DataView = ({label, data}: {label: string; data: unknown}) => (
  <Toggler label={label}>
    <Text selectable style={[a.text_xs, {fontFamily: 'monospace'}]}>
      {JSON.stringify(data, null, 2)}
    </Text>
  </Toggler>
)

/**
 * The places that a decision can be asked about, in the order of display. "as const" keeps the
 * exact strings, which mod.ui needs for its argument; a plain string[] would lose them.
 */
const CONTEXTS = [
  'profileList',
  'profileView',
  'avatar',
  'banner',
  'displayName',
  'contentList',
  'contentView',
  'contentMedia',
] as const
/**
 * Pairs of the field to read from the answer and the word to show beside its checkbox.
 */
const FLAGS = [
  ['filter', 'Filter'],
  ['blur', 'Blur'],
  ['alert', 'Alert'],
  ['inform', 'Inform'],
  ['noOverride', 'No-override'],
] as const

/** What a decision says in each place where it is asked. */
export const ModerationUIView = ({mod, label}: {mod: ModerationDecision; label: string}) => (
  <Toggler label={label}>
    {CONTEXTS.map(context => {
      // One decision can answer differently for each place, for example blur in "contentList" and
      // nothing in "avatar", hence a separate row of flags for each.
      const ui = mod.ui(context)
      return (
        <View key={context} style={[a.py_xs, a.gap_2xs]}>
          <Text style={[a.text_sm, a.font_semi_bold]}>{context}</Text>
          <View style={[a.flex_row, a.flex_wrap, a.gap_md]}>
            {FLAGS.map(([flag, name]) => (
              <Flag key={flag} v={ui[flag]} label={name} />
            ))}
          </View>
        </View>
      )
    })}
  </Toggler>
)

/**
 * Disabled because it reports a flag and can't change it.
 */
export const Flag = ({v, label}: {v: boolean; label: string}) => (
  <Toggle.Item name={label} type="checkbox" label={label} value={v} disabled>
    <Toggle.Checkbox />
    <Text style={a.text_xs}>{label}</Text>
  </Toggle.Item>
)
