/*
 * Shows the warnings chosen for a post's pictures on a chip, and opens a sheet where they are
 * ticked on and off. The choice belongs to the parent: a press in the sheet works out a new list
 * from the current one and hands it up through onChange, and both the chip and the ticks follow
 * once it comes back as a prop. The only state kept here is whether the sheet is open.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useReading} from '@/components/kit/reading'
import {
  MirvakSheet,
  SheetGroup,
  SheetNoteText,
  SheetRow,
  SheetScroll,
  useSheetHead,
} from '@/components/MirvakSheet'
import {SELF_LABELS, toggleSelfLabel} from '@/lib/moderation/labels'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useGlobalLabelStrings} from '@/state/moderation/label-info'
import {SettingChip} from './SettingChip'

interface Props {
  labels: readonly string[]
  onChange: (labels: string[]) => void
  disabled: boolean
  style?: StyleProp<ViewStyle>
}

/** What the writer says of the pictures of a post, so that nobody sees them unwarned. */
export function ContentWarning({disabled, style, ...choice}: Props) {
  const {t} = useLingui()
  const {row, listed} = useReading()
  const strings = useGlobalLabelStrings()
  const [isOpen, setOpen] = useState(false)
  // A label without a known name is shown by its raw code, so that it still counts as said.
  const said = listed(choice.labels.map(label => strings[label]?.name ?? label))
  return (
    <View style={[row, style]}>
      <SettingChip
        testID="contentWarningBtn"
        icon={Warning}
        value={said || t`Add a content warning`}
        hint={t`Content warning`}
        disabled={disabled}
        onPress={() => {
          dismissKeyboard()
          setOpen(true)
        }}
      />
      <MirvakSheet
        open={isOpen}
        onClose={() => setOpen(false)}
        label={t`Content warning`}
        testID="contentWarningSheet"
      >
        <Choices {...choice} />
      </MirvakSheet>
    </View>
  )
}

/**
 * Has to be drawn inside MirvakSheet, as useSheetHead is called from here for the sheet's title.
 */
function Choices({labels, onChange}: Pick<Props, 'labels' | 'onChange'>) {
  const {t} = useLingui()
  // The rows read these strings with no fallback, unlike the chip. A label in SELF_LABELS
  // therefore needs an entry with a name and a description, or drawing the sheet throws.
  const strings = useGlobalLabelStrings()
  useSheetHead(t`Content warning`)
  return (
    <SheetScroll fit>
      <SheetNoteText>{t`Whoever has such pictures covered is warned before they see yours.`}</SheetNoteText>
      <SheetGroup>
        {SELF_LABELS.map(label => (
          <SheetRow
            key={label}
            testID={`warning-${label}`}
            label={strings[label]!.name}
            note={strings[label]!.description}
            checked={labels.includes(label)}
            many
            onPress={() => onChange(toggleSelfLabel(labels, label))}
          />
        ))}
      </SheetGroup>
    </SheetScroll>
  )
}
