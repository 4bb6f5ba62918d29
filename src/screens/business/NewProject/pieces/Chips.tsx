import {SheetChips} from '@/components/MirvakSheet'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props<Option extends string> {
  label: string
  options: readonly Option[]
  /** How an option is written; as it is without it. */
  wordOf?: (option: Option) => string
  value: Option
  onPick: (option: Option) => void
}

/** A choice among a few words. */
export function Chips<Option extends string>({
  label,
  options,
  wordOf,
  value,
  onPick,
}: Props<Option>) {
  const haptic = useHaptics()
  return (
    <SheetChips
      label={label}
      options={options.map(option => ({value: option, label: wordOf?.(option) ?? option}))}
      value={value}
      onPick={option => {
        haptic('Light')
        onPick(option)
      }}
    />
  )
}
