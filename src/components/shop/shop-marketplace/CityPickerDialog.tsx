import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {PinLocation_Stroke2_Corner0_Rounded as Place} from '@/components/icons/PinLocation'
import {useRow} from '@/components/kit/row'
import {LoadError} from '@/components/List/LoadError'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useCitiesQuery} from '@/state/shop/queries/store'

interface Props {
  control: Dialog.DialogControl
  city: string | null
  onChoose: (city: string | null) => void
}

/** Whose shops to show: those of one city, or all. */
export function CityPickerDialog({control, ...choice}: Props) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={control} testID="cityPicker">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Choose a city`} contentContainerStyle={a.px_0}>
        <Cities {...choice} />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

function Cities({city, onChoose}: Omit<Props, 'control'>) {
  const {t} = useLingui()
  const {close} = Dialog.useDialogContext()
  const {data: cities, isPending, refetch} = useCitiesQuery()
  const choose = (chosen: string | null) => close(() => onChoose(chosen))
  return (
    <View>
      <Text accessibilityRole="header" style={[a.text_xl, a.font_bold, a.px_xl, a.pb_md]}>
        {t`Where do you want to shop?`}
      </Text>
      <CityRow
        label={t`All cities`}
        sublabel={t`Every shop there is`}
        active={!city}
        onPress={() => choose(null)}
      />
      {cities ? (
        cities.map(({name, stallCount: count = 0}) => (
          <CityRow
            key={name}
            label={name}
            sublabel={count ? t`${plural(count, {one: '# shop', other: '# shops'})}` : ''}
            active={name === city}
            onPress={() => choose(name)}
          />
        ))
      ) : isPending ? (
        <View style={a.px_xl}>
          <Loading rows={5} subtitle />
        </View>
      ) : (
        <LoadError
          variant="row"
          sentence={t`The cities could not be loaded.`}
          onRetry={() => void refetch()}
        />
      )}
    </View>
  )
}

interface RowProps {
  label: string
  sublabel: string
  active: boolean
  onPress: () => void
}

export function CityRow({label, sublabel, active, onPress}: RowProps) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const row = useRow()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={t`Shows the shops there`}
      aria-selected={active}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.row,
        (active || pressed) && atoms.bg_contrast_25,
        pressed && {opacity: 0.7},
      ]}
    >
      <Place width={20} fill={atoms.text_contrast_medium.color} />
      <View style={a.flex_1}>
        <Text numberOfLines={1} style={[a.text_md, a.font_bold, a.leading_snug]}>
          {label}
        </Text>
        {!!sublabel && (
          <Text
            numberOfLines={1}
            style={[a.text_sm, a.leading_snug, a.tabular, atoms.text_contrast_medium]}
          >
            {sublabel}
          </Text>
        )}
      </View>
      {active && <Check width={20} fill={palette.primary_500} />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: 60, paddingHorizontal: 20, paddingVertical: 8, gap: 12, alignItems: 'center'},
})
