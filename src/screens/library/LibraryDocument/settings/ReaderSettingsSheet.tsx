/*
 * Shows the sheet in which one chooses letter size, typeface, line spacing and paper. The choices
 * keep no state of their own: they read the reader settings and write each press straight back to
 * them, so there is nothing to confirm and closing the sheet undoes nothing. The shade behind is
 * faint and the sheet doesn't expand, which leaves the text in view as the preview.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {BackdropProps} from '@/components/BottomSheet/BottomSheet'
import * as Dialog from '@/components/Dialog'
import {SheetShade} from '@/components/Dialog/SheetShade'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {SERIF} from '@/lib/library/look'
import {
  changeReaderSettings,
  LINE_HEIGHTS,
  READER_THEMES,
  TEXT_SIZES,
  useReaderSettings,
} from '@/state/library/reader-settings'
import {Divider, Pill, RoundButton, SettingsSection, SpacingOption, ThemeCircle} from './controls'

/** How texts are set, and on which paper. Each choice shows at once behind the sheet. */
export function ReaderSettingsSheet({control}: {control: Dialog.DialogControl}) {
  const {t} = useLingui()
  return (
    <Dialog.Outer
      control={control}
      testID="readerSettings"
      nativeOptions={{preventExpansion: true, Backdrop: FaintShade}}
    >
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Letters and paper`} contentContainerStyle={a.gap_lg}>
        <Choices />
      </Dialog.ScrollableInner>
      <Dialog.Close />
    </Dialog.Outer>
  )
}

/** The text stays as it is: one looks at it while choosing. */
const FaintShade = (props: BackdropProps) => <SheetShade {...props} depth={0.1} />

/**
 * Subscribes to the settings by itself, so a choice draws these controls anew and not the dialog
 * around them.
 */
function Choices() {
  const {t} = useLingui()
  const {row} = useReading()
  const {size, lineHeight, face, theme} = useReaderSettings()
  // The size has to be one of TEXT_SIZES, for the buttons move by its index and not by points.
  const at = TEXT_SIZES.indexOf(size)
  // Makes the handler for a step of -1 or 1. It checks no bounds: at either end the button that
  // would step outside the list is disabled, and without that the size would become undefined.
  const resize = (step: number) => () => changeReaderSettings({size: TEXT_SIZES[at + step]})
  // Matched to LINE_HEIGHTS by index, so both must keep the same order and length, or an option is
  // read out under the wrong name. Each option also draws its spacing as bars, fewer the wider it
  // is: with three heights they are 4, 3 and 2.
  const spacings = [t`Close lines`, t`Normal lines`, t`Wide lines`]
  // The keys are what is stored as the theme; as const keeps them literal, so that they fit both
  // the setting and READER_THEMES. 'auto' is no paper of its own and has no colour to look up: its
  // circle gets undefined and draws two halves instead. The contexts let translators tell a light
  // paper from other uses of the word.
  const papers = [
    {key: 'auto', label: t`Like the app`},
    {key: 'light', label: t({message: 'Light', context: 'Paper'})},
    {key: 'sepia', label: t`Sepia`},
    {key: 'dark', label: t({message: 'Dark', context: 'Paper'})},
  ] as const
  return (
    <>
      <SettingsSection label={t`Letters`}>
        <View style={[row, a.align_center, a.justify_between]}>
          <RoundButton label={t`Smaller letters`} disabled={at === 0} onPress={resize(-1)}>
            <Text style={[a.text_sm, a.font_semi_bold]}>
              {t({message: 'A', context: 'Letter size'})}
            </Text>
          </RoundButton>
          <Text accessibilityLiveRegion="polite" style={[a.text_lg, a.font_semi_bold, a.tabular]}>
            {size}
          </Text>
          <RoundButton
            label={t`Larger letters`}
            disabled={at === TEXT_SIZES.length - 1}
            onPress={resize(1)}
          >
            <Text style={[a.text_2xl, a.font_semi_bold]}>
              {t({message: 'A', context: 'Letter size'})}
            </Text>
          </RoundButton>
        </View>
        <View style={[row, a.gap_sm]}>
          <Pill
            label={t`Serif`}
            fontFamily={SERIF}
            active={face === 'serif'}
            onPress={() => changeReaderSettings({face: 'serif'})}
          />
          <Pill
            label={t({message: 'Plain', context: 'Typeface'})}
            active={face === 'plain'}
            onPress={() => changeReaderSettings({face: 'plain'})}
          />
        </View>
      </SettingsSection>
      <Divider />
      <SettingsSection label={t`Line spacing`}>
        <View style={[row, a.gap_sm]}>
          {LINE_HEIGHTS.map((height, index) => (
            <SpacingOption
              key={height}
              lines={LINE_HEIGHTS.length + 1 - index}
              label={spacings[index]}
              active={lineHeight === height}
              onPress={() => changeReaderSettings({lineHeight: height})}
            />
          ))}
        </View>
      </SettingsSection>
      <Divider />
      <SettingsSection label={t`Paper`}>
        <View style={row}>
          {papers.map(({key, label}) => (
            <ThemeCircle
              key={key}
              themeKey={key}
              color={key === 'auto' ? undefined : READER_THEMES[key].bg}
              label={label}
              active={theme === key}
              onPress={() => changeReaderSettings({theme: key})}
            />
          ))}
        </View>
      </SettingsSection>
    </>
  )
}
