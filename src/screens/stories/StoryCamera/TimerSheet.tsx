/*
 * A sheet that sets the countdown before a shot and what follows it, a photo or a video of some
 * length. It keeps no choice of its own: each tap sends a copy of timing with one field replaced
 * to onChange, and the control moves once the caller passes that copy back. Start sends nothing
 * along, so the caller starts with the timing it holds, and closing the sheet then is up to
 * onStart.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as SegmentedControl from '@/components/forms/SegmentedControl'
import {MirvakSheet, SHEET, SheetButton, SheetScroll, useSheetHead} from '@/components/MirvakSheet'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** What stands before a shot, and how long it films: 0 takes a photo. In seconds. */
export interface Timing {
  count: number
  length: number
}

/**
 * Tools compares with this, too: its timer button shows a number in place of the clock as soon as
 * the count differs.
 */
export const FIRST_COUNT = 3
const COUNTS = [3, 5, 10]
/**
 * The 0 has to stay first, because slice(1) drops it for a camera that only films.
 */
const LENGTHS = [0, 15, 30, 60]

interface Props {
  timing: Timing
  /** A camera that takes photos alone asks for no length, and one that films alone for nothing else. */
  takes: 'photos' | 'videos' | 'both'
  onChange: (timing: Timing) => void
  onStart: () => void
}

/**
 * Choices is a component of its own, so that useSheetHead is called below MirvakSheet in the tree
 * and not beside it.
 */
export function TimerSheet({open, onClose, ...rest}: Props & {open: boolean; onClose: () => void}) {
  const {t} = useLingui()
  return (
    <MirvakSheet open={open} onClose={onClose} label={t`Timer`} testID="timerSheet">
      <Choices {...rest} />
    </MirvakSheet>
  )
}

function Choices({timing, takes, onChange, onStart}: Props) {
  const {t} = useLingui()
  useSheetHead(t`Timer`)
  // The # stands for the number itself, so 3 reads as "3 seconds".
  const seconds = (count: number) => t`${plural(count, {one: '# second', other: '# seconds'})}`
  return (
    <SheetScroll fit>
      <View style={[a.gap_xl, {paddingHorizontal: SHEET.SIDE, paddingBottom: 20}]}>
        <Choice
          title={t`Countdown`}
          values={COUNTS}
          chosen={timing.count}
          nameOf={seconds}
          onChoose={count => onChange({...timing, count})}
        />
        {takes !== 'photos' && (
          <Choice
            title={t`Then`}
            values={takes === 'videos' ? LENGTHS.slice(1) : LENGTHS}
            chosen={timing.length}
            nameOf={length => {
              // Worked out for 0 as well, but used only for a video: 15 becomes "A video of 15
              // seconds", while 0 is named as a photo.
              const duration = seconds(length)
              return length ? t`A video of ${duration}` : t`A photo`
            }}
            onChoose={length => onChange({...timing, length})}
          />
        )}
      </View>
      <SheetButton tone="strong" label={t`Start`} onPress={onStart} />
    </SheetScroll>
  )
}

interface ChoiceProps {
  title: string
  values: number[]
  chosen: number
  nameOf: (value: number) => string
  onChoose: (value: number) => void
}

/**
 * The control deals in strings, so numbers go in through String and come back through Number. A
 * value of 0 is labelled as a photo, which suits both rows only as long as COUNTS holds no 0.
 */
function Choice({title, values, chosen, nameOf, onChoose}: ChoiceProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  return (
    <View style={a.gap_sm}>
      <Text style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium]}>{title}</Text>
      <SegmentedControl.Root
        label={title}
        type="radio"
        value={String(chosen)}
        onChange={value => onChoose(Number(value))}
      >
        {values.map(count => (
          <SegmentedControl.Item key={count} value={String(count)} label={nameOf(count)}>
            <SegmentedControl.ItemText>
              {count ? t({message: `${count}s`, context: 'seconds'}) : t`Photo`}
            </SegmentedControl.ItemText>
          </SegmentedControl.Item>
        ))}
      </SegmentedControl.Root>
    </View>
  )
}
