/*
 * Holds the small pieces that the domain screens are built from: a tinted message, a numbered step
 * of the help, and a DNS record whose parts can be copied. They keep no state and draw what their
 * props say. DnsRecord passes name and value on to the copy buttons unchanged, so the caller has
 * to give them just as they must be entered at the provider.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {CopyButton} from '@/components/controls/CopyButton'
import {useReading} from '@/components/kit/reading'
import {Row} from '@/components/studio-kit/Row'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, statusTint, useTheme} from '@/components/theme'

interface NoteProps {
  /**
   * Picks both the tint behind the text and the colour of its letters.
   */
  role: 'success' | 'danger' | 'info'
  text: string
}

/** How a name stands, in its colour. */
export function InfoBox({role, text}: NoteProps) {
  const theme = useTheme()
  return (
    <View
      style={[a.w_full, a.p_sm, a.rounded_sm, {backgroundColor: statusTint(theme, role)}]}
      accessibilityLiveRegion="polite"
    >
      <Text emoji style={[a.text_sm, a.leading_snug, {color: statusColors(theme)[role]}]}>
        {text}
      </Text>
    </View>
  )
}

export function HelpStep({n, text}: {n: number; text: string}) {
  const {i18n} = useLingui()
  const {atoms} = useTheme()
  const number = (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.rounded_full,
        atoms.bg_contrast_100,
        {width: 24, height: 24},
      ]}
    >
      <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium]}>
        {i18n.number(n)}
      </Text>
    </View>
  )
  return (
    <Row leading={number}>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>{text}</Text>
    </Row>
  )
}

interface RecordProps {
  type: 'CNAME' | 'TXT'
  name: string
  value: string
}

/** One record to create where the name is managed. A tap copies either part of it. */
export function DnsRecord({type, name, value}: RecordProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {listed, alignStart} = useReading()
  // Each label is also the React key of its part, so the two words must differ in every language.
  // The copy buttons add the record type to it, which tells the name of the CNAME record from that
  // of the TXT record.
  const parts = [
    [t({message: 'Name', context: 'Of a thing'}), name],
    [t({message: 'Value', context: 'Of a record'}), value],
  ]
  return (
    <View style={a.gap_sm}>
      <View style={alignStart}>
        <Text style={[a.text_sm, a.font_semi_bold]}>{t`${type} record`}</Text>
      </View>
      {parts.map(([label, text]) => (
        <View key={label} style={a.gap_2xs}>
          <Text style={[a.text_xs, atoms.text_contrast_medium]}>{label}</Text>
          <CopyButton label={listed([type, label])} value={text} />
        </View>
      ))}
    </View>
  )
}
